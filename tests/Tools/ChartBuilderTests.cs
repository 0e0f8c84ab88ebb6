/*
 * Checks the rules by which the chart builder's records become the data that the live reads:
 * snapping, keeping clip, second and beat in agreement, numbering notes, and writing notes and
 * lanes to their output assets. The tests call the utilities and data assets directly, without a
 * timeline or a scene. Those that convert between seconds and beats run inside WithClock, which
 * swaps the shared beat clock for one of a steady tempo and puts the old one back.
 */
using System.Numerics;
using Vay;
using Vay.ChartBuilder;
using Pitch = Vay.TempoCodeAsset.Pitch;
using PitchSetting = Vay.ChartBuilder.BuilderNoteData.PitchSetting;

namespace Tempolane.Tests.Tools;

public class ChartBuilderTests
{
    /// <summary>
    /// The grid has a line every 4 / interval beats, and a beat moves to the nearest one if it is
    /// within 4 / allowable beats of it. With 16 and 64 the lines are 0.25 apart and the reach is
    /// 0.0625: 1.2 is 0.05 away from 1.25 and snaps, 1.1 is 0.1 away from 1 and stays. A beat
    /// halfway between two lines, such as 1.125, goes up.
    /// </summary>
    [Theory]
    [InlineData(1.1f, 16, 16, 1f)]
    [InlineData(1.125f, 16, 16, 1.25f)]
    [InlineData(1.2f, 16, 16, 1.25f)]
    [InlineData(3f, 16, 16, 3f)]
    [InlineData(1.1f, 16, 64, 1.1f)]
    [InlineData(1.2f, 16, 64, 1.25f)]
    [InlineData(7.9f, 4, 16, 8f)]
    [InlineData(7.6f, 4, 16, 7.6f)]
    [InlineData(1f, 12, 12, 1f)]
    [InlineData(4f, 6, 48, 4f)]
    [InlineData(1.3f, 12, 48, 4 / 3f)]
    public void Beats_snap_to_the_grid_within_the_tolerance(float beat, int interval, int allowable, float expected) =>
        Assert.Equal(expected, BuilderPlayableAssetUtils.CalcSnapBeat(beat, interval, allowable));

    [Fact]
    public void A_changed_second_wins_over_a_beat_and_both_over_a_moved_clip() => WithClock(120, () =>
    {
        var clip = new NotesTrack().CreateClip();
        double cachedSecond = 0, cachedBeat = 0;
        float second = 3, beat = 99;
        // At 120 beats a minute a beat lasts half a second. The second differs from its cached
        // value, so it sets beat 6 and the clip's start, and the 99 is lost.
        Update();
        Assert.Equal((3f, 6f, 3d), (second, beat, clip.Start));

        // The second still equals its cached value, so the changed beat decides: beat 8 is second
        // 4, and the clip's move to 1 is undone.
        beat = 8;
        clip.Start = 1;
        Update();
        Assert.Equal((4f, 8f, 4d), (second, beat, clip.Start));

        // Neither number has changed since the last call, so the clip's new start is taken over
        // into both, and into the caches for the next comparison.
        clip.Start = 5;
        Update();
        Assert.Equal((5f, 10f, 5d), (second, beat, cachedSecond));

        // The caches outlive each call, because a value counts as changed only in comparison with
        // what the previous call left there.
        void Update() => BuilderPlayableAssetUtils.UpdateClipParams(clip, ref cachedSecond, ref cachedBeat, ref second, ref beat);
    });

    [Fact]
    public void A_range_keeps_its_least_length() => WithClock(120, () =>
    {
        var clip = new BuilderClip<FeverSettingPlayableAsset>(new()) { Start = 4, Duration = 1 };
        double startSecond = 4, startBeat = 8, endSecond = 5, endBeat = 10;
        // Only the end beat differs from its cached value. It lies 0.1 beats after the start, less
        // than the 0.25 allowed, so the end moves to beat 8.25, which is second 4.125.
        float dataStart = 4, dataStartBeat = 8, dataEnd = 5, dataEndBeat = 8.1f;
        BuilderPlayableAssetUtils.UpdateClipParams(
            clip, ref startSecond, ref startBeat, ref endSecond, ref endBeat,
            ref dataStart, ref dataStartBeat, ref dataEnd, ref dataEndBeat, 0.25f);

        Assert.Equal((8.25f, 4.125f, 0.125d), (dataEndBeat, dataEnd, clip.Duration));
    });

    [Fact]
    public void Notes_are_numbered_in_play_order_and_muted_tracks_stay_behind()
    {
        var late = Note(2);
        // Shares beat 1 with the tap. The tap gets the lower number although its track comes
        // second.
        var flick = Note(1, NoteData.Type.Flick);
        var tap = Note(1);
        var chart = new ChartBuilderDataAsset
        {
            outputTraget = new ChartDataAsset { tracks = [new TrackData()] },
            noteTracks = [new() { notes = [late, flick] }, new() { notes = [tap], isMute = true }],
            playVoiceSettings = [new() { thresholds = [new() { value = 50 }, new() { value = 90 }, new() { value = 70 }] }],
        };
        chart.SortData();
        // Writing twice must not add the tracks a second time, and the track that the target had
        // at first is replaced too.
        chart.OutputAsset();
        chart.OutputAsset();

        Assert.Equal([0, 1, 2], [tap.id, flick.id, late.id]);
        // The muted tap is left out but keeps its number, so the written ids start at 1.
        Assert.Equal([1, 2], Assert.Single(chart.outputTraget.tracks).notes.Select(note => note.id));
        Assert.Equal([90, 70, 50], Assert.Single(chart.outputTraget.playVoiceDatas).thresholds.Select(entry => entry.value));
    }

    [Fact]
    public void Judgement_points_reach_the_live_with_their_edited_pitches()
    {
        var hold = Note(0, NoteData.Type.Hold);
        hold.editLongNoteSettings = [new() { judgementTime = 1, pitch = Pitch.A2 }, new() { judgementTime = 2 }];
        // Note and octave chosen here win over the pitch A2 in the output, while the edited record
        // itself keeps A2. The second point has neither and is written as NonePitch.
        hold.editLongNoteSettings[0].pitchSetting.SetPitchData((int)PitchSetting.Note.C, (int)PitchSetting.Octave.Plus3);
        var chart = new ChartBuilderDataAsset { outputTraget = new ChartDataAsset(), noteTracks = [new() { notes = [hold] }] };
        chart.OutputAsset();

        Assert.Equal([Pitch.C3, Pitch.NonePitch], chart.outputTraget.tracks[0].notes[0].longNoteJudgementTimes.Select(point => point.pitch));
        Assert.Equal(Pitch.A2, hold.editLongNoteSettings[0].pitch);
    }

    /// <summary>
    /// Octave 3 is shown as such, while the octaves 1 and 6 and a missing pitch fall back to Plus2.
    /// The indices must agree with the returned values, since SetPitchData takes the same numbers.
    /// </summary>
    [Theory]
    [InlineData(Pitch.CSharp3, PitchSetting.Note.CSharp, PitchSetting.Octave.Plus3)]
    [InlineData(Pitch.A1, PitchSetting.Note.A, PitchSetting.Octave.Plus2)]
    [InlineData(Pitch.C6, PitchSetting.Note.C, PitchSetting.Octave.Plus2)]
    [InlineData(Pitch.NonePitch, PitchSetting.Note.None, PitchSetting.Octave.Plus2)]
    public void A_pitch_is_shown_as_note_and_octave(Pitch pitch, PitchSetting.Note note, PitchSetting.Octave octave)
    {
        var setting = new PitchSetting();
        setting.Convert(pitch, out var shownNote, out var shownOctave);
        Assert.Equal((note, octave, (int)note, (int)octave), (shownNote, shownOctave, setting.noteIndex, setting.octaveIndex));
    }

    [Fact]
    public void Lanes_are_written_as_copies()
    {
        var point = new LaneData.BezierCurvePointData { point = new Vector3(1, 2, 3) };
        var lanes = new ChartBuilderCameraDataAsset
        {
            outputTarget = new CameraDataAsset { fadeSettings = [new FadeSetting()] },
            feverSettings = [new() { feverStartTime = 5, feverEndTime = 9 }, new() { feverStartTime = 20 }],
            lanes = [new() { second = 3, BezierCurveParams_Points = [point], PresetParams_PresetAsset = new LanePresetAsset { lanes = [new LaneData { Length = 4 }] } }],
        };
        lanes.OutputAsset();
        // Changes the source after the output; the target must still hold the old point, or later
        // edits would leak into a chart already written.
        point.point = default;
        var target = lanes.outputTarget;

        // The first of the two fever settings counts, and -1 is written when no change of costumes
        // was set.
        Assert.Equal((5f, -1f), (target.FeverStartTime, target.costumeChangeSecond));
        Assert.Empty(target.fadeSettings);
        Assert.Equal(new Vector3(1, 2, 3), target.lanes[0].BezierCurveParams_Points[0].point);
        Assert.Equal(4, target.lanes[0].PresetParams_PresetAsset!.lanes[0].Length);

        // Without any fever setting the times go back to 0 and don't keep the 5 and 9 of the
        // earlier output.
        lanes.feverSettings.Clear();
        lanes.OutputAsset();
        Assert.Equal((0f, 0f), (target.FeverStartTime, target.FeverEndTime));
    }

    private static BuilderNoteData Note(float beat, NoteData.Type type = NoteData.Type.Tap) => new() { beat = beat, type = type };

    /// <summary>
    /// The conversions read the clock from a static instance, so the previous one is restored even
    /// when the test fails.
    /// </summary>
    private static void WithClock(float tempo, Action test)
    {
        var before = BeatSyncManager.Instance;
        try
        {
            BeatSyncManager.Instance = new BeatSyncManager();
            BeatSyncManager.Instance.CurrentMusicTime.Initialize(0, tempo, 4, 4);
            test();
        }
        finally
        {
            BeatSyncManager.Instance = before;
        }
    }
}
