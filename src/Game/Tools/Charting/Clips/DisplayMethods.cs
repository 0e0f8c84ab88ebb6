/*
 * Maps a note's second, beat and length to the start and duration of its clip, with one strategy
 * for notes without a body and one for notes with a length. The strategies hold no state: the
 * caller passes in the note and its caches, and both are brought up to date in place. Snapping
 * changes only the beats of the note; the next clip update finds that they differ from the caches,
 * derives the seconds and moves the clip.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.ChartBuilder;

/// <summary>How a note maps to its clip.</summary>
public abstract class DisplayMethodBase
{
    protected const float ShortestBeats = 0.25f;
    private const float PreSpawnSeconds = 1;

    public abstract bool RequiresToSetInitialDuration { get; }

    public abstract void UpdateClip(TimelineClip clip, NoteData noteData, ref double cachedBeat, ref double cachedSecond, ref double cachedLengthBeat);

    public abstract bool IsInTimeWindow(float currentTime, NoteData noteData);

    public virtual float GetHitTiming(NoteData noteData) => noteData.second;

    public abstract void SnapBeat(NoteData noteData, int snapBeatInterval, int allowableBeat);

    protected static bool IsInWindow(float currentTime, NoteData note, float beats)
    {
        // Without a clock or settings the lead is 0, and a note at second 10 is then in its window
        // from second 9.
        var lead = BuilderClock.Current is { } clock ? IngameSettingsAsset.UseAsset?.GetLeadTimeSecond(clock) ?? 0 : 0;
        return currentTime >= note.second - (lead + PreSpawnSeconds) && currentTime <= note.second + BuilderClock.LengthToSec(note.beat, beats);
    }
}

/// <summary>A note without a body: its clip is always a quarter beat long.</summary>
public sealed class DisplayMethodPoint : DisplayMethodBase
{
    public override bool RequiresToSetInitialDuration => true;

    public override void UpdateClip(TimelineClip clip, NoteData noteData, ref double cachedBeat, ref double cachedSecond, ref double cachedLengthBeat)
    {
        // The caches go in second first, the reverse of this method's own order. Both are doubles,
        // so a swap would compile.
        BuilderPlayableAssetUtils.UpdateClipParams(clip, ref cachedSecond, ref cachedBeat, ref noteData.second, ref noteData.beat);
        // Has to follow the start, because the seconds in a quarter beat depend on the tempo
        // there. It also undoes a resize by hand.
        clip.Duration = BuilderClock.LengthToSec(noteData.beat, ShortestBeats);
    }

    public override bool IsInTimeWindow(float currentTime, NoteData noteData) => IsInWindow(currentTime, noteData, ShortestBeats);

    public override void SnapBeat(NoteData noteData, int snapBeatInterval, int allowableBeat) =>
        BuilderPlayableAssetUtils.SnapBeat(ref noteData.beat, snapBeatInterval, allowableBeat);
}

/// <summary>A note with a length. It keeps its beats when it is moved to where the tempo differs.</summary>
public sealed class DisplayMethodRange : DisplayMethodBase
{
    public override bool RequiresToSetInitialDuration => false;

    public override void UpdateClip(TimelineClip clip, NoteData noteData, ref double cachedBeat, ref double cachedSecond, ref double cachedLengthBeat)
    {
        // The length in seconds is not stored. Taken at the former start, it tells whether the clip was resized.
        var seconds = BuilderClock.LengthToSec((float)cachedBeat, (float)cachedLengthBeat);
        // Starts out equal to the seconds, so a new length can only show in the beats or in the
        // clip's duration.
        double cachedSeconds = seconds;
        BuilderPlayableAssetUtils.UpdateClipParamsWithLength(
            clip,
            ref cachedSecond, ref cachedBeat, ref cachedSeconds, ref cachedLengthBeat,
            ref noteData.second, ref noteData.beat, ref seconds, ref noteData.length,
            ShortestBeats);
        // Moving the start into another tempo keeps the beats but changes their seconds, so the
        // duration is taken again at the new start.
        clip.Duration = BuilderClock.LengthToSec(noteData.beat, noteData.length);
    }

    public override bool IsInTimeWindow(float currentTime, NoteData noteData) => IsInWindow(currentTime, noteData, noteData.length + ShortestBeats);

    public override void SnapBeat(NoteData noteData, int snapBeatInterval, int allowableBeat) =>
        BuilderPlayableAssetUtils.SnapBeatWithLength(ref noteData.beat, ref noteData.length, snapBeatInterval, allowableBeat);
}
