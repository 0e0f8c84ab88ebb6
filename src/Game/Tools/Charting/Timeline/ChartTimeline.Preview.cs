/*
 * Gathers the chart's tracks into a timeline that can be played, and passes the playhead's
 * position to the lane, judgement point and voice clips. ToTimeline adds a grid of four markers a
 * beat, which stays empty while there is no music clock.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.ChartBuilder;

public sealed partial class ChartTimeline
{
    private const int MarkersPerBeat = 4;

    /// <summary>The tracks for a <see cref="TimelinePlayer"/>, with a beat grid up to their end.</summary>
    public TimelineAsset ToTimeline()
    {
        var timeline = new TimelineAsset { Tracks = [.. Tracks.Cast<TimelineTrack>()] };
        var grid = new MarkerTrack();
        // The index of the last marker, as a fraction: 2.6 beats give 10.4, so i ends at 10, which
        // is beat 2.5.
        var last = BuilderClock.SecToBeat((float)timeline.Duration) * MarkersPerBeat;
        for (var i = 0; i <= last && BuilderClock.Current is { } clock; i++)
        {
            var beat = (float)i / MarkersPerBeat;
            // Odd steps are quarters, so i = 1 is beat 0.25; i = 2 is the half at 0.5. Whole beats
            // such as i = 4 become measure lines where the clock gives a whole measure.
            var marker = i % 2 == 1 ? new QuarterBeatMarker()
                : i % MarkersPerBeat != 0 ? new HalfBeatMarker()
                : clock.BeatToMeasure(beat) % 1 == 0 ? new MeasureMarker() : new BeatMarker();
            marker.Setup(clock, beat);
            grid.Markers.Add(marker);
        }

        timeline.Tracks.Add(grid);
        return timeline;
    }

    /// <summary>Moves the playhead: shows the lanes around it and plays the voices that it passes.</summary>
    public void Preview(float second, PreviewPlayState state, BackgroundPlayer? stage = null)
    {
        foreach (var clip in Lanes.BuilderClips)
        {
            clip.Asset.UpdateAsset(second);
        }

        foreach (var clip in JudgementPoints.BuilderClips)
        {
            clip.Asset.UpdateAsset(second, state);
        }

        foreach (var clip in Voices.BuilderClips)
        {
            clip.Asset.UpdateAsset(second, state, stage);
        }
    }
}
