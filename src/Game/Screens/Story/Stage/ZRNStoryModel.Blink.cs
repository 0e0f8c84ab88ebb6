using Tempolane.Engine;

namespace Vay;

public sealed partial class ZRNStoryModel
{
    private const string HalfEye = "fc_halfeye";
    private const float ShortestBlinkInterval = 5;
    private const float LongestBlinkInterval = 10.5f;

    private static readonly (string Clip, float Seconds)[] BlinkSteps = [(HalfEye, 0.008f), ("fc_blink", 0.04f), (HalfEye, 0.015f)];

    private bool blinkAct;
    private string blinkBeforeFace = "fc_default";
    private float countTime;
    private float blinkTriggerTime = ShortestBlinkInterval;
    private FixedStep _blinkClock;

    private string FaceClip => _characterControllerBase?.Animator.State(CharaFacialController.FaceLayer).ClipName ?? "";

    protected override void OnUpdate()
    {
        if (!blinkAct || (countTime += _blinkClock.Advance(GameTime.Delta) * FixedStep.Seconds) <= blinkTriggerTime)
        {
            return;
        }

        (countTime, blinkTriggerTime) = (0, float.Lerp(ShortestBlinkInterval, LongestBlinkInterval, Chance.Shared.NextSingle()));
        blinkBeforeFace = FaceClip;
        if (blinkBeforeFace != HalfEye && _charaFacialController?.CanBlink(ModelId, blinkBeforeFace) == true)
        {
            BlinkAsync().Forget();
        }
    }

    private async Task BlinkAsync()
    {
        foreach (var (clip, seconds) in BlinkSteps)
        {
            PlayFace(clip);
            await Wait.Seconds(seconds, DestroyToken);

            // The script has set another face meanwhile.
            if (FaceClip != clip)
            {
                return;
            }
        }

        PlayFace(blinkBeforeFace);
    }

    private void PlayFace(string clip) => _characterControllerBase?.Animator.Play("face." + clip, CharaFacialController.FaceLayer);
}
