/*
 * Checks the arithmetic under a chart: moving pitches, reading the side of a note, measuring arcs
 * and curves of a lane, the time window of a note, and the conversion between seconds and beats.
 * Most cases call pure functions with hand-made values. The window test also needs a clock and
 * settings, which it puts into shared statics and takes out again.
 */
using System.Numerics;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;
using Xunit;
using Pitch = Vay.TempoCodeAsset.Pitch;

namespace Tempolane.Tests.Live;

public class ChartDataTests
{
    /// <summary>
    /// C1 and C6 are the ends of the range. A move beyond them gives NonePitch instead of wrapping
    /// or stopping at the end, so B5 moves up by 1 to C6, but not by 2.
    /// </summary>
    [Theory]
    [InlineData(Pitch.DSharp3, 12, Pitch.DSharp4)]
    [InlineData(Pitch.B5, 1, Pitch.C6)]
    [InlineData(Pitch.B5, 2, Pitch.NonePitch)]
    [InlineData(Pitch.C6, 1, Pitch.NonePitch)]
    [InlineData(Pitch.C1, -1, Pitch.NonePitch)]
    [InlineData(Pitch.E2, -5, Pitch.B1)]
    [InlineData(Pitch.NonePitch, 3, Pitch.NonePitch)]
    [InlineData(Pitch.C6, -24, Pitch.C4)]
    public void Pitches_move_by_semitones(Pitch pitch, int semitones, Pitch expected) =>
        Assert.Equal(expected, NoteData.Modulate(pitch, semitones));

    [Fact]
    public void Sides_count_only_where_the_difficulty_honours_them()
    {
        // The side is set to Left but reads as Either while ValidInputLR is false. Both is not
        // masked that way, and a copy has to keep it.
        var note = new NoteData { InputType = InputType.Left, ValidInputLR = false };
        Assert.Equal(InputType.Either, note.InputType);
        note.InputType = InputType.Both;
        Assert.Equal(InputType.Both, note.InputType);
        Assert.Equal(InputType.Both, note.CopyStored().InputType);
    }

    [Theory]
    [InlineData(1f, 0f, 0f, 0f)]
    [InlineData(0f, 0f, 4f, 0f)]
    [InlineData(6.2831855f, 1f, 0f, 360f)]
    public void An_arc_turns_by_its_length(float length, float radius, float heightPerLap, float angle)
    {
        // The two functions must undo each other. A length of 2π at radius 1 is one full turn, and
        // radius 0 must give 0 instead of a failed division.
        Assert.Equal(angle, LaneData.CalculateCircleAngle(radius, length, heightPerLap), 3);
        Assert.Equal(radius, LaneData.CalculateCircleRadius(angle, length, heightPerLap), 3);
    }

    [Fact]
    public void A_curve_is_measured_in_steps_that_follow_its_length()
    {
        // Handles of length 0 keep the pieces straight, so they measure 0.5 and 3.27. The expected
        // 10 and 32 steps fit ten per unit, rounded down, with no fewer than ten.
        var curve = LaneData.CreateBezierCurveAnalysisData([Point(0), Point(0.5f), Point(3.77f)])!;

        Assert.Equal([10, 32], curve.Segments.Select(piece => piece.DividedSegmentLengths.Count));
        Assert.Equal(3.77f, curve.CurvesLength, 3);
        Assert.Equal(1, curve.SegmentsLengthRates[^1], 5);
        Assert.Equal(0, LaneData.CreateBezierCurveAnalysisData([Point(1)])!.CurvesLength);

        static LaneData.BezierCurvePointData Point(float z) =>
            new() { point = new Vector3(0, 0, z), inHandleLength = 0, outHandleLength = 0 };
    }

    [Fact]
    public void A_note_is_in_its_window_from_before_it_appears_to_its_end()
    {
        // Both statics are shared with other code, so they are kept here and put back in the
        // finally block even when an assertion fails.
        var (clocks, settings) = (BeatSyncManager.Instance, IngameSettingsAsset.UseAsset);
        try
        {
            BeatSyncManager.Instance = new BeatSyncManager();
            IngameSettingsAsset.UseAsset = new IngameSettingsAsset();
            BeatSyncManager.Instance.CurrentMusicTime.Initialize(0, 120, 4, 4);
            var note = new NoteData { type = NoteData.Type.Hold, beat = 20, second = 10, length = 2 };

            // At 120 beats a minute two beats last one second, so the hold ends at 11. The window
            // includes both of its edges, 8.5 and 11.
            Assert.Equal(11, note.EndSecond);
            Assert.Equal(8.5f, note.PreSpawnTimeSecond);
            Assert.Equal([false, true, true, false], new[] { 8.49f, 8.5f, 11, 11.01f }.Select(note.IsInTimeWindow));
        }
        finally
        {
            (BeatSyncManager.Instance, IngameSettingsAsset.UseAsset) = (clocks, settings);
        }
    }

    [Fact]
    public void A_tempo_change_keeps_seconds_and_beats_together()
    {
        // Two seconds at 120 make 4 beats, then each beat lasts a second: second 3 is beat 5.
        // Measures have 4 beats first and 3 afterwards, so beat 7 opens measure 2, counted from 0.
        // Before the start the first tempo holds, hence -2 beats at second -1.
        var asset = new TempoCodeAsset { tempoCodeList = [new(120, 0, 0, 4, 4, 0), new(60, 2, 0, 3, 4, 0)] };
        asset.CalculateTempoMapBeatMeasure();
        var map = new TempoMap();
        map.Initialize(asset.tempoCodeList);

        Assert.Equal(5, map.GetBeatBySecond(3));
        Assert.Equal(3, map.GetSecondByBeat(5));
        Assert.Equal([0.5f, 1f], [map.GetSecondByBeat(1, 1), map.GetSecondByBeat(5, 1)]);
        Assert.Equal(2, map.BeatToMeasure(7));
        Assert.Equal(-2, map.GetBeatBySecond(-1));
    }
}
