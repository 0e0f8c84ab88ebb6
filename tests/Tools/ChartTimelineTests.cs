/*
 * Drives the chart builder's timeline as its user would: clips are created, moved and bound to
 * records, Update or Output brings both sides into agreement, and the result is compared with the
 * preview or with the live. The constructor sets the tempo map before it opens the chart, since
 * opening converts between beats and seconds. Hold, Curve and Preset make the clips that several
 * tests need, and Graph builds the live's lane path from written lanes, so that it can be measured
 * against the preview's positions. Edits to a clip or record show in the other only after the next
 * Update or Output.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Live;
using Vay;
using Vay.BeatSync;
using Vay.ChartBuilder;
using Vay.Ingame;
using HandleType = Vay.LaneData.BezierCurveHandleType;
using Note = Vay.ChartBuilder.BuilderNoteData.PitchSetting.Note;
using Octave = Vay.ChartBuilder.BuilderNoteData.PitchSetting.Octave;
using Pitch = Vay.TempoCodeAsset.Pitch;

namespace Tempolane.Tests.Tools;

/// <summary>The song has 120 beats a minute up to second 4 (beat 8), then 60.</summary>
public sealed class ChartTimelineTests : LiveFixture
{
    private readonly ChartTimeline _chart;
    /// <summary>
    /// The authoring scene object. It supplies the lane preview, the timeline and video players and
    /// the preset editor that the tests look up in it.
    /// </summary>
    private readonly SceneObject _tool;

    public ChartTimelineTests()
    {
        var tempo = new TempoCodeAsset { tempoCodeList = [new TempoCode(120, 0, 0, 4, 4, 0), new TempoCode(60, 4, 0, 4, 4, 0)] };
        // Works out the map's beats and measures before the clock receives it.
        tempo.CalculateTempoMapBeatMeasure();
        BeatSyncManager.Instance!.SetTempoMap(tempo);
        _tool = Assets.Get<SceneTemplate>("ChartBuilder")!.Instantiate();
        _chart = new(new() { noteTracks = [new()], commentTracks = [new()] }, new()) { LanePreview = _tool.GetInChildren<LaneSetsContainer>() };
    }

    [Fact]
    public void The_live_plays_a_hold_across_a_tempo_change_on_a_curve_and_a_preset()
    {
        // Slightly off the grid on purpose: second 2.02 is beat 4.04, which snaps to beat 4 and so
        // to second 2.
        _chart.Notes[0].CreateClip(2.02);
        // Two beats before the change and two after it: beat 6 to beat 10, though three seconds
        // long.
        Hold(3, seconds: 3);
        _chart.Notes[0].CreateClip(7);
        _chart.JudgementPoints.CreateClip(5).Asset.BuilderAssetData.pitch = Pitch.C6;
        Curve(0);
        // The segment lasts 4 seconds at 2 units a second, so the preset's 1 + 3 units are
        // doubled: 2 units ahead, then 6 to the side after the turn of 90 degrees. That is the (6,
        // 0, 2) expected below.
        var preset = Preset(4, new() { lanes = [new() { Length = 1 }, new() { Length = 3, rotation = new(0, 90, 0) }] });
        var end = _chart.Lanes.CreateClip(8).Asset;
        _chart.Lanes.LaneSetting.referenceSpeed = 2;
        _chart.SnapBeat(16, 16);
        var (notes, lanes) = _chart.Output();

        var hold = notes.tracks[0].notes[1];
        Assert.Equal((2f, 6f, 4f, Pitch.C6), (notes.tracks[0].notes[0].second, hold.beat, hold.length, Assert.Single(hold.longNoteJudgementTimes).pitch));
        Near(new(6, 0, 2), end.MyStartPosition - preset.MyStartPosition);

        var player = Live(notes, lanes);
        // The keys follow the snapped notes: a tap at 2, a hold from 3 to 6, and a tap at 7.
        Play(player, 60, Hands("2 F, 3 F+, 6 F-, 7 J"), until: 9);
        Assert.Matches("^P, PP+, P$", Grades(player));

        // The live's lane passes through the joints that the preview showed.
        var graph = Graph(lanes);
        Near(preset.MyStartPosition, graph.GetWorldPosition(4));
        // One second after the preset's start the path has covered its first lane, 2 units long,
        // and stands at the turn.
        Near(preset.MyStartPosition + new Vector3(0, 0, 2), graph.GetWorldPosition(5));
        Assert.InRange(preset.MyStartPosition.X, 1, 8);
    }

    [Fact]
    public void A_note_keeps_its_beats_when_moved_and_obeys_the_rules_of_its_kind()
    {
        var clip = Hold(0, seconds: 1);
        var note = clip.Asset.BuilderAssetData;
        note.isSkillJudgement = note.isAd_lib = true;
        _chart.Update();
        // Moves the hold from 120 beats a minute to 60. Second 5 is beat 9; the length stays at 2
        // beats, so the duration grows from one second to two. Both flags are cleared, as a hold
        // may carry neither.
        clip.Start = 5;
        _chart.Update();
        Assert.Equal((9f, 2f, 2d, 7f, false, false), (note.beat, note.length, clip.Duration, note.EndSecond, note.isSkillJudgement, note.isAd_lib));

        // Shorter than the least length of 0.25 beats, which is also 0.25 seconds at this tempo.
        clip.Duration = 0.01;
        _chart.Update();
        Assert.Equal((0.25f, 0.25d, "0_NotePlayableAsset"), (note.length, clip.Duration, clip.DisplayName));

        (note.type, note.isSkillJudgement, note.isAd_lib, clip.Duration) = (NoteData.Type.Tap, true, true, 3);
        // A tap takes back its fixed duration whatever the clip was stretched to. It may keep the
        // skill judgement but not the ad lib.
        _chart.Update();
        Assert.Equal((0.25d, true, false), (clip.Duration, note.isSkillJudgement, note.isAd_lib));
        Assert.Equal(new Color(0.25f, 1, 0, 1), clip.Asset.GetBackGroundColor());
    }

    [Fact]
    public void Bound_records_move_their_clips_and_new_clips_fill_their_records()
    {
        // Only 0.1 seconds long. The least length of 0.25 beats moves the end to 4.25, as a beat
        // lasts one second here.
        _chart.Depth.Bind([new() { startTime = 4, endTime = 4.1f }]);
        _chart.Comments[0].Bind([new() { comment = "drop", start = 3, duration = 2 }]);
        // A new clip brings its own duration: half a second for the fade, five seconds for the
        // fever, which therefore ends at 7.
        _chart.Fades.CreateClip(1);
        _chart.Fever.CreateClip(2);
        _chart.Fever.CostumeChangeSecond = 3;
        _chart.Pictures.CreateClip(7);
        // Created after the later picture, to show that the output sorts by time and not by order
        // of creation.
        _chart.Pictures.CreateClip(3);
        var lanes = _chart.Output().Lanes;

        Assert.Equal((4.25f, 1.5f, 7f, 3f), (lanes.depthEnableSettings[0].endTime, lanes.fadeSettings[0].endTime, lanes.FeverEndTime, lanes.costumeChangeSecond));
        Assert.Equal([3f, 7f], lanes.flatModelList.Select(picture => picture.StartViewTime));
        Assert.Equal((5d, "drop"), (_chart.Comments[0].Clips[0].End, _chart.Comments[0].Clips[0].DisplayName));
        // Beat 8 opens a measure of four beats, so its marker is a measure marker; it stands at
        // second 4, where the tempo changes.
        var marker = _chart.ToTimeline().Tracks[^1].Markers.Find(marker => marker.Name == "BeatMarker_8");
        Assert.Equal(4, Assert.IsType<MeasureMarker>(marker).Time);
    }

    /// <summary>The hold ends at second 2.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Opening_a_chart_keeps_its_change_of_costumes_and_the_points_that_only_their_note_lists(float second)
    {
        // The point is listed in the note but has no clip on the judgement track, so opening has
        // to make one. The second case puts it exactly on the hold's end, which still belongs to
        // the hold.
        var hold = new BuilderNoteData { type = NoteData.Type.Hold, length = 4, editLongNoteSettings = [new() { judgementTime = second }] };
        var (notes, lanes) = new ChartTimeline(new() { noteTracks = [new() { notes = [hold] }] }, new() { costumeChangeSecond = 3 }).Output();

        Assert.Equal(second, Assert.Single(notes.tracks[0].notes[0].longNoteJudgementTimes).judgementTime);
        Assert.Equal(3, lanes.costumeChangeSecond);
    }

    [Fact]
    public void Chosen_pitches_reach_the_next_output()
    {
        var hold = Hold(0, seconds: 2).Asset.BuilderAssetData;
        var (middle, end) = (_chart.JudgementPoints.CreateClip(1).Asset.BuilderAssetData, _chart.JudgementPoints.CreateClip(2).Asset.BuilderAssetData);
        (middle.pitch, end.pitch) = (Pitch.C6, Pitch.A2);
        // The last pitch of the note repeats that of the point at its end, here A2. The head has
        // none yet.
        Assert.Equal("NonePitch C6 A2 A2", Pitches());

        // In the note's list, on the timeline, and of the note itself.
        hold.editLongNoteSettings[1].pitchSetting.SetPitchData((int)Note.D, (int)Octave.Plus3);
        Assert.Equal("NonePitch C6 D3 D3", Pitches());
        middle.pitchSetting.SetPitchData((int)Note.E, (int)Octave.Plus4);
        hold.headPitchSetting.SetPitchData((int)Note.G, (int)Octave.Plus2);
        // This later change on the timeline replaces the D3 that was chosen in the note's list,
        // and the note's last pitch follows it to NonePitch.
        end.pitch = Pitch.NonePitch;
        Assert.Equal("G2 E4 NonePitch NonePitch", Pitches());

        // Each call writes the chart, so it also applies the choices made since the previous one;
        // the comparisons can't be reordered freely.
        string Pitches()
        {
            var note = _chart.Output().Notes.tracks[0].notes[0];
            return string.Join(' ', [note.pitch, .. note.longNoteJudgementTimes.Select(point => point.pitch), note.lastPitch]);
        }
    }

    [Fact]
    public void A_point_that_was_deleted_after_its_hold_became_a_tap_stays_deleted()
    {
        var (notes, stage) = (new ChartBuilderDataAsset { noteTracks = [new()] }, new ChartBuilderCameraDataAsset());
        var chart = new ChartTimeline(notes, stage);
        var hold = chart.Notes[0].CreateClip();
        (hold.Asset.BuilderAssetData.type, hold.Duration) = (NoteData.Type.Hold, 2);
        var point = chart.JudgementPoints.CreateClip(1);
        chart.Output();
        // A tap has no use for judgement points, yet the clip stays on its track and can be
        // deleted later.
        hold.Asset.BuilderAssetData.type = NoteData.Type.Tap;
        chart.Output();
        chart.JudgementPoints.DeleteClip(point);
        chart.Output();

        // Opens the same records again. As opening makes clips from the points that a note lists,
        // an entry left behind in the former hold would bring the deleted point back.
        Assert.Empty(new ChartTimeline(notes, stage).JudgementPoints.Clips);
    }

    [Fact]
    public void A_chart_keeps_its_beats_when_it_is_opened_without_a_tempo_map()
    {
        var note = new BuilderNoteData { beat = 4, second = 2 };
        using var clock = BuilderClock.Use(new TempoCodeAsset());
        // Without tempos no beat can be turned into a second. Opening must fail before it touches
        // the notes, or their beats would be overwritten and lost.
        Assert.Throws<InvalidOperationException>(() => new ChartTimeline(new() { noteTracks = [new() { notes = [note] }] }, new()));
        Assert.Equal(4, note.beat);
    }

    [Fact]
    public void A_voice_sounds_once_for_each_forward_pass_while_playing()
    {
        var voice = _chart.Voices.CreateClip(2).Asset;
        voice.BuilderAssetData.defaultCueIdList = ["Go"];
        _chart.Update();
        // Second 2 reaches the voice and 3 has already passed it. Going back to 1 is silent but
        // arms it again, so the jump to 3 sounds it once more.
        float[] times = [1, 2, 3, 1, 3];

        Assert.Equal(["", "Go", "", "", "Go"], times.Select(time => voice.UpdateAsset(time, PreviewPlayState.Playing, null)));
        Assert.All(times, time => Assert.Empty(voice.UpdateAsset(time, PreviewPlayState.Paused, null)));
    }

    [Fact]
    public void Scrubbing_shows_the_movies_frame_and_afterwards_the_clip_decides_the_times()
    {
        var (player, video) = (_tool.Get<TimelinePlayer>()!, _tool.GetInChildren<VideoPlayer>()!);
        _chart.Movies.Bind([new() { Start = 2 }]);
        var clip = _chart.Movies.BuilderClips.Single();
        (clip.Asset.videoPlayer, clip.Asset.videoClip) = ("Screen", Assets.Get<VideoClip>("Pen"));
        player.SetReference("Screen", video);
        player.Asset = _chart.ToTimeline();
        // This is half a second more than one full run after the clip's start at 2, so the movie
        // has begun again and shows second 0.5.
        player.Time = 2.5 + clip.Asset.videoClip!.Length;
        player.Evaluate();
        Assert.Equal(0.5, video.Time, 3);

        (clip.Start, clip.Asset.BuilderAssetData.Duration) = (3, 1);
        // The clip's start and its length of 60 win over the duration of 1 written to the record:
        // after binding, the clip is what counts.
        var movie = Assert.Single(_chart.Output().Lanes.movieModelList);
        Assert.Equal((3f, 60f), (movie.Start, movie.Duration));
    }

    [Fact]
    public void A_movie_runs_with_the_timeline_also_after_scrubbing_and_can_be_prepared_ahead()
    {
        var (player, video) = (_tool.Get<TimelinePlayer>()!, _tool.GetInChildren<VideoPlayer>()!);
        var movie = new FlatModeMoviePlayableBehaviour { videoPlayer = video, videoClip = Assets.Get<VideoClip>("Pen"), clipInTime = 0.25 };
        movie.PrepareVideo();
        // Preparing takes some frames. It has to end on the frame at clipInTime, with the video
        // standing still.
        RunFrames.Until(() => video.IsPrepared, "the first frame");
        Assert.Equal((0.25, false), (video.Time, video.IsPlaying));

        var clip = _chart.Movies.CreateClip();
        (clip.Asset.videoPlayer, clip.Asset.videoClip) = ("Screen", movie.videoClip);
        player.SetReference("Screen", video);
        player.Asset = _chart.ToTimeline();
        // Scrubs first, so that playing has to pick up from a video that was placed by hand.
        player.Time = 0.5;
        player.Evaluate();
        player.Play();
        RunFrames.Until(() => player.Time > 1, "half a second");
        Assert.True(video.IsPlaying);
        // The clip starts at 0, so both times should agree; 0.11 seconds of lag are allowed.
        Assert.Equal(player.Time, video.Time, 0.11);

        player.Pause();
        Assert.False(video.IsPlaying);
    }

    [Fact]
    public void A_dragged_end_bends_the_lane_or_aims_it_and_the_arc_survives_a_change_of_mode()
    {
        var lane = _chart.Lanes.CreateClip(0).Asset;
        var far = _chart.Lanes.CreateClip(15).Asset;
        _chart.Update();
        var start = lane.MyStartPosition;
        // The lane is 15 units long, one for each second. A target 40 units away is out of its
        // reach, so the lane stays straight, points there and ends after 15.
        lane.OverrideEndPosition(start + new Vector3(0, 0, -40));
        _chart.Update();
        Near(start + new Vector3(0, 0, -15), lane.MyEndPosition);

        // This target is about 10.2 units away, nearer than the lane is long, so the lane bends
        // into an arc that ends exactly there.
        lane.OverrideEndPosition(start + new Vector3(6, 2, 8));
        _chart.Update();
        lane.BuilderAssetData.CircleParams_FixesAngle = true;
        _chart.Update();
        Near(start + new Vector3(6, 2, 8), far.MyStartPosition);

        // At second 0 the first lane is the current one, so its set is shown and that of the lane
        // from second 15 is hidden.
        _chart.Preview(0, PreviewPlayState.Paused);
        Assert.Equal(("Set_000_Circle", true, false), (lane.LaneSet!.Name, lane.LaneSet.Object.ActiveSelf, far.LaneSet!.Object.ActiveSelf));
    }

    /// <summary>
    /// The expected vector is the outgoing handle after the incoming one was dragged to 0.3
    /// upwards. FixAll mirrors direction and length, FixRotation turns the partner but leaves its
    /// length of 0.1, and Free leaves it alone.
    /// </summary>
    [Theory]
    [InlineData(HandleType.FixAll, 0, -0.3f, 0)]
    [InlineData(HandleType.FixRotation, 0, -0.1f, 0)]
    [InlineData(HandleType.Free, 0, 0, -0.1f)]
    public void A_dragged_handle_takes_its_partner_along_by_its_type(HandleType type, float x, float y, float z)
    {
        var lane = Curve(0);
        lane.BuilderAssetData.BezierCurveParams_InEditMode = true;
        _chart.Update();
        var data = lane.BuilderAssetData.BezierCurveParams_Points[1] = new() { point = Vector3.One, handleType = type };
        // Brings the preview's joints in line with the replaced record before one is moved. The
        // next Update goes the other way and reads the moved joint back into the record.
        _chart.Update();
        var point = ((LaneTypeBezierCurveComp)lane.LaneSet!.LaneTypeComp!).Points[1];
        (point.InHandle.Transform.LocalPosition, point.Transform.LocalPosition) = (new(0, 0.3f, 0), new(5, 0, 0));
        _chart.Update();

        Near(new(0, 0.3f, 0), data.InHandle);
        Near(new(x, y, z), data.OutHandle);
        Assert.Equal((new Vector3(5, 0, 0), "1_In_Handle"), (data.point, point.InHandle.Name));
    }

    [Fact]
    public void A_curve_keeps_its_length_when_its_record_changes()
    {
        var curve = Curve(0);
        _chart.Lanes.CreateClip(4);
        // The end point is set short of the segment's 4 units and then beyond them. Both times the
        // curve is scaled to end at 4, so the next lane stays where it is.
        foreach (var way in (float[])[3, 6])
        {
            curve.BuilderAssetData.BezierCurveParams_Points[1].point = new(0, 0, way);
            _chart.Update();
            Near(new(0, 0, 4), curve.MyEndPosition - curve.MyStartPosition);
        }
    }

    /// <summary>The segment is 8 units long, at 2 a second.</summary>
    [Fact]
    public void A_segment_follows_its_preset_whatever_lanes_that_gains_or_loses()
    {
        var preset = new LanePresetAsset { lanes = [new() { Length = 1 }, new() { Length = 3 }] };
        _chart.Lanes.LaneSetting.referenceSpeed = 2;
        var segment = Preset(0, preset);
        var next = _chart.Lanes.CreateClip(4).Asset;
        Runs(new(0, 0, 8));

        // The lanes now add up to 8 units and need no scaling; before, 4 units were doubled.
        preset.lanes.Add(new() { Length = 4 });
        Runs(new(0, 0, 8));
        // What remains is 4 units to the side and 4 ahead. The second lane goes straight ahead, so
        // a lane's rotation is its own and isn't passed on to the next.
        preset.lanes[0] = new() { Length = 4, rotation = new(0, 90, 0) };
        preset.lanes.RemoveAt(1);
        Runs(new(4, 0, 4));

        // Nobody has scaled what stands inside a preset, and the curve is still being edited.
        var curve = Curve(9).BuilderAssetData;
        // Only the record of this curve is wanted, so its clip leaves the lane track again before
        // the preset takes the record in.
        _chart.Lanes.DeleteClip(_chart.Lanes.BuilderClips.Last());
        (curve.Length, curve.BezierCurveParams_Points[1].point) = (4, new(0, 0, 3));
        preset.lanes = [curve, new() { type = LaneData.Type.Preset, Length = 4, PresetParams_PresetAsset = new() { lanes = [new() { Length = 1, rotation = new(0, 90, 0) }] } }];
        Runs(new(4, 0, 4));
        // An empty preset has no way to go, so the path stands still for the whole segment instead
        // of failing.
        preset.lanes.Clear();
        Runs(default);

        // Writes the chart first, which also refreshes the preview, and then compares the two. The
        // 40 steps of 0.1 seconds must each cover 0.2 units, so the speed stays even across joints
        // and scaled parts.
        void Runs(Vector3 way)
        {
            var graph = Graph(_chart.Output().Lanes);
            Near(way, next.MyStartPosition - segment.MyStartPosition);
            Near(next.MyStartPosition, graph.GetWorldPosition(4));
            var steps = Enumerable.Range(0, 40).Select(i => Vector3.Distance(graph.GetWorldPosition(i / 10f), graph.GetWorldPosition((i + 1) / 10f)));
            Assert.All(steps, step => Assert.Equal(way == default ? 0 : 0.2, step, 0.01));
        }
    }

    [Fact]
    public void A_preset_that_contains_itself_is_drawn_once_refused_by_the_output_and_mended_by_the_editor()
    {
        var preset = new LanePresetAsset { lanes = [new() { Length = 2 }] };
        // Closes the circle through a second preset, so that a check of direct containment alone
        // would miss it.
        var detour = new LanePresetAsset { lanes = [new() { type = LaneData.Type.Preset, PresetParams_PresetAsset = preset }] };
        preset.lanes.Add(new() { type = LaneData.Type.Preset, PresetParams_PresetAsset = detour });
        Preset(0, preset);
        Assert.Throws<InvalidOperationException>(() => _chart.Output());

        var editor = _tool.GetInChildren<LanePresetEditor>()!;
        (editor.PresetAsset, editor.Lanes) = (preset, preset.lanes);
        // Handing the preset to the editor cuts the link that leads back and leaves the 2 units of
        // the plain lane, after which the output accepts the chart.
        Assert.Equal((null, 2f), (preset.lanes[1].PresetParams_PresetAsset, editor.AllLength));
        Assert.Single(_chart.Output().Lanes.lanes);
    }

    private static LaneGraph Graph(CameraDataAsset lanes)
    {
        var graph = new LaneGraph();
        // The curves' analysis data is computed before the graph is built from the lanes.
        lanes.CacheBezierCurveAnalysisData();
        graph.Init(lanes.laneSetting, lanes.lanes, null, 0);
        return graph;
    }

    /// <summary>
    /// Compares by distance, as scaled and rotated positions carry rounding errors that exact
    /// equality wouldn't forgive.
    /// </summary>
    private static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.005f, $"{actual} is not {expected}");

    /// <summary>
    /// Type and duration are set together before any Update, which would cut the clip back to a
    /// tap's duration if it were still a tap.
    /// </summary>
    private BuilderClip<NotePlayableAsset> Hold(double start, double seconds)
    {
        var clip = _chart.Notes[0].CreateClip(start);
        (clip.Asset.BuilderAssetData.type, clip.Duration) = (NoteData.Type.Hold, seconds);
        return clip;
    }

    /// <summary>
    /// The handle at the far end is turned by 180 degrees to point back along the curve. The points
    /// give a shape; its size follows from the clip's time and the reference speed.
    /// </summary>
    private LanePlayableAsset Curve(double start)
    {
        var lane = _chart.Lanes.CreateClip(start).Asset;
        lane.BuilderAssetData.primitiveType = LaneData.PrimitiveType.BezierCurve;
        lane.BuilderAssetData.BezierCurveParams_Points =
            [new() { outHandleLength = 1, outHandleRotation = default }, new() { point = new(1, 0, 3), inHandleLength = 1, inHandleRotation = new(0, 180, 0) }];
        return lane;
    }

    private LanePlayableAsset Preset(double start, LanePresetAsset preset)
    {
        var lane = _chart.Lanes.CreateClip(start).Asset;
        (lane.BuilderAssetData.type, lane.BuilderAssetData.PresetParams_PresetAsset) = (LaneData.Type.Preset, preset);
        return lane;
    }
}
