/*
 * Runs the blink as a small state machine on the animator's face layer. Each update first moves a
 * running blink on when the time of its step is over, then asks the clock whether a new one
 * starts. ShowBlinkStep plays one face and notes when it ends.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Blinks at random intervals by playing face states.</summary>
public sealed partial class Character3DModel
{
    /// <summary>Screens switch the blinking on after a load.</summary>
    public bool blinkAct;

    private readonly BlinkClock _blinkClock = new();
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

        if (blinkAct && _blinkClock.Advance())
        {
            // Read before step 0 plays, because from then on the layer holds a blink face and the
            // one to return to would be lost.
            BlinkBeforeFace = animator.State(CharaFacialController.FaceLayer).ClipName ?? "";
            if (facial.CanBlink(HeroModel?.Id ?? 0, BlinkBeforeFace))
            {
                ShowBlinkStep(animator, 0);
            }
        }
    }

    private void ShowBlinkStep(Animator animator, int step)
    {
        // Steps count from 0, so with three faces step 3 is past the end: it opens the eyes and
        // stops the blink.
        if (step == BlinkClock.Faces.Count)
        {
            animator.Play(BlinkBeforeFaceChange ? BlinkBeforeFaceHash : Animator.Hash(BlinkBeforeFace), CharaFacialController.FaceLayer);
            StopBlink();
            return;
        }

        (PlayBlinkFlag, _blinkStep, _blinkStepEnd) = (true, step, GameTime.Now + BlinkClock.Faces[step].Seconds);
        animator.Play(BlinkClock.Faces[step].State, CharaFacialController.FaceLayer);
    }

    /// <summary>
    /// Clearing the change flag too makes a chain's chosen face count for one blink only.
    /// </summary>
    private void StopBlink() => (PlayBlinkFlag, BlinkBeforeFaceChange) = (false, false);
}
