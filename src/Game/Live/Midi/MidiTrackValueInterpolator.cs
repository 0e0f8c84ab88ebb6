/*
 * Follows one track of a MidiPlayer and eases Value towards the place of its highest sounding
 * note. OnUpdate checks that the track exists, UpdateToHighestActiveNote works out the target from
 * the player's active blocks, and UpdateValue moves towards it. With no player, track or fitting
 * note, the target is 0.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Midi.Interpolators;

/// <summary>Turns the highest sounding note of a track into a value that moves smoothly.</summary>
public sealed class MidiTrackValueInterpolator : Component
{
    [FromScene(Optional = true)] public MidiPlayer? MidiPlayer;
    [FromScene(Optional = true)] public float Value;
    [FromScene(Optional = true)] public Vector2 ValueRange = new(0, 1);
    [FromScene(Optional = true)] public float IncreasingValueInterpolationSpeed = 1;
    [FromScene(Optional = true)] public float DecreasingValueInterpolationSpeed = 1;
    [FromScene(Optional = true)] public Vector2 NoteFilterRange = new(0, 127);
    [FromScene(Optional = true)] public int TrackIndex;

    public void UpdateValue(float target)
    {
        var speed = Value < target ? IncreasingValueInterpolationSpeed : DecreasingValueInterpolationSpeed;
        // Moves by a share of the distance left: a delta of 0.02 at speed 1 covers 2 percent. The
        // clamp keeps a long frame from overshooting the target.
        Value += (target - Value) * Math.Clamp(GameTime.Delta * speed, 0, 1);
    }

    public void UpdateToHighestActiveNote()
    {
        // The player must be set and TrackIndex in range, which OnUpdate checks before calling.
        var progress = MidiPlayer!.ActiveTracks[TrackIndex];
        var highest = -1;
        foreach (var block in progress.ActiveBlocks)
        {
            if (block.Note >= NoteFilterRange.X && block.Note <= NoteFilterRange.Y)
            {
                highest = Math.Max(highest, block.Note);
            }
        }

        // Only the overlap of filter and track counts: with a filter of 0 to 127 and a track of 48
        // to 72, note 60 lies at 0.5.
        var (low, high) = (Math.Max(NoteFilterRange.X, progress.Track.MinNote), Math.Min(NoteFilterRange.Y, progress.Track.MaxNote));

        // A range of a single note gives the full value while that note sounds.
        UpdateValue(highest < 0 ? 0 : float.Lerp(ValueRange.X, ValueRange.Y, high > low ? (highest - low) / (high - low) : 1));
    }

    protected override void OnFirstFrame()
    {
        MidiPlayer ??= Get<MidiPlayer>();
        // With its ends the wrong way round the filter would match no note.
        if (NoteFilterRange.Y < NoteFilterRange.X)
        {
            NoteFilterRange = new Vector2(NoteFilterRange.Y, NoteFilterRange.X);
        }
    }

    protected override void OnUpdate()
    {
        if (MidiPlayer != null && TrackIndex >= 0 && TrackIndex < MidiPlayer.ActiveTracks.Count)
        {
            UpdateToHighestActiveNote();
        }
        else
        {
            UpdateValue(0);
        }
    }
}
