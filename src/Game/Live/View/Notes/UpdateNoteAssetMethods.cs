/*
 * Works out which animator state a note is in at a music second and how far into it.
 * UpdateNoteAssets finds the second to hit and the lead before it, UpdateNoteAnim hides the note
 * or picks Lead or Just, and Pose sets the animator there. No state is kept between calls, so a
 * jump in time is posed correctly.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Poses a note by the music second: it comes in ahead of its time, and waits or goes out after it.</summary>
public sealed class UpdateNoteAssetMethods
{
    private static readonly int Lead = Animator.Hash("Lead");
    private static readonly int Just = Animator.Hash("Just");

    public void UpdateNoteAssets(float currentTime, Animator noteAnim, NoteData noteData, float inSecondDuration, float outSecondDuration, bool isEndPoint)
    {
        var just = isEndPoint ? noteData.EndSecond : noteData.second;
        // Without a clock or settings the lead is 0, so the note appears at its just second and
        // skips the Lead state.
        var lead = BeatSyncManager.Instance.Alive()?.CurrentMusicTime is { } clock ? IngameSettingsAsset.UseAsset?.GetLeadTimeSecond(clock) ?? 0 : 0;
        UpdateNoteAnim(currentTime, noteAnim, just, just - lead, noteData, inSecondDuration, outSecondDuration);
    }

    public void UpdateNoteAnim(float currentTime, Animator noteAnim, float justSecond, float leadSecond, NoteData noteData, float inSecondDuration, float outSecondDuration)
    {
        if (currentTime < leadSecond)
        {
            noteAnim.Object.SetActive(false);
            return;
        }

        noteAnim.Object.SetActive(true);
        if (currentTime < justSecond)
        {
            Pose(noteAnim, Lead, currentTime - leadSecond, inSecondDuration);
        }
        else
        {
            // A note played as a point holds its Just pose at time 0 instead of going out.
            var waits = noteData.Played == NoteData.Play.Point;
            Pose(noteAnim, Just, waits ? 0 : currentTime - justSecond, outSecondDuration);
        }
    }

    private static void Pose(Animator animator, int state, float since, float duration)
    {
        // 0.1 s into a duration of 0.4 gives 0.25; without a duration the state is shown at its
        // end.
        var progress = duration > 0 ? Math.Clamp(since / duration, 0, 1) : 1;
        animator.PlayAt(state, progress * NoteAssetBase.NormalizedNoteAnimationLength);
    }
}
