/*
 * Makes the hero blink by playing short clips on the face layer. While blinkAct is set, OnUpdate
 * advances the clock; when that fires, it notes the current clip in blinkBeforeFace and may start
 * BlinkAsync. That plays each clip of BlinkClock.Faces for its time and then the noted one.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class ZRNStoryModel
{
    private readonly BlinkClock _blinkClock = new();
    private bool blinkAct;
    private string blinkBeforeFace = "fc_default";

    private string FaceClip => _characterControllerBase?.Animator.State(CharaFacialController.FaceLayer).ClipName ?? "";

    protected override void OnUpdate()
    {
        // The clock stands still while blinkAct is false, because the second operand is then not
        // evaluated.
        if (!blinkAct || !_blinkClock.Advance())
        {
            return;
        }

        blinkBeforeFace = FaceClip;
        if (blinkBeforeFace != BlinkClock.HalfEye && _charaFacialController?.CanBlink(ModelId, blinkBeforeFace) == true)
        {
            BlinkAsync().Forget();
        }
    }

    private async Task BlinkAsync()
    {
        foreach (var (clip, seconds) in BlinkClock.Faces)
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
