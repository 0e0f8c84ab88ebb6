using Tempolane.Engine;

namespace Vay;

/// <summary>Blinks at random intervals by playing face states.</summary>
public sealed partial class Character3DModel
{
    private const float ShortestBlinkInterval = 5;
    private const float LongestBlinkInterval = 10.5f;

    private static readonly (int State, float Seconds)[] BlinkSteps =
        [(Animator.Hash("face.fc_halfeye"), 0.008f), (Animator.Hash("face.fc_blink"), 0.04f), (Animator.Hash("face.fc_halfeye"), 0.015f)];

    /// <summary>Screens switch the blinking on after a load.</summary>
    public bool blinkAct;

    private FixedStep _blinkClock;
    private float countTime;
    private float blinkTriggerTime = ShortestBlinkInterval;
    private int _blinkStep;
    private double _blinkStepEnd;

    public string BlinkBeforeFace { get; private set; } = "fc_default";

    /// <summary>The face that a chain chose during a blink; the eyes open on it.</summary>
    public int BlinkBeforeFaceHash { get; set; }

    public bool BlinkBeforeFaceChange { get; set; }

    public bool PlayBlinkFlag { get; private set; }

    protected override void OnUpdate()
    {
        if (CharacterController?.Animator is not { } animator || CharacterFaicialController is not { } facial)
        {
            return;
        }

        if (PlayBlinkFlag && GameTime.Now >= _blinkStepEnd)
        {
            ShowBlinkStep(animator, _blinkStep + 1);
        }

        if (!blinkAct)
        {
            return;
        }

        countTime += _blinkClock.Advance(GameTime.Delta) * FixedStep.Seconds;
        if (countTime > blinkTriggerTime)
        {
            (countTime, blinkTriggerTime) = (0, float.Lerp(ShortestBlinkInterval, LongestBlinkInterval, Chance.Shared.NextSingle()));
            BlinkBeforeFace = animator.State(CharaFacialController.FaceLayer).ClipName ?? "";
            if (facial.CanBlink(HeroModel?.Id ?? 0, BlinkBeforeFace))
            {
                ShowBlinkStep(animator, 0);
            }
        }
    }

    private void ShowBlinkStep(Animator animator, int step)
    {
        if (step == BlinkSteps.Length)
        {
            animator.Play(BlinkBeforeFaceChange ? BlinkBeforeFaceHash : Animator.Hash(BlinkBeforeFace), CharaFacialController.FaceLayer);
            StopBlink();
            return;
        }

        (PlayBlinkFlag, _blinkStep, _blinkStepEnd) = (true, step, GameTime.Now + BlinkSteps[step].Seconds);
        animator.Play(BlinkSteps[step].State, CharaFacialController.FaceLayer);
    }

    private void StopBlink() => (PlayBlinkFlag, BlinkBeforeFaceChange) = (false, false);
}
