/*
 * Plays short charts on the live lane and reads what comes of it in the scene: positions, scales,
 * texts, glyph values and what is switched on. The constructor fixes the settings and makes the
 * lane; a test then calls Begin with a chart, GoTo to move the song forward, and Shown to collect
 * components from the lane. _player and _second are shared by these helpers, so GoTo needs a Begin
 * before it and cannot go back. Other tests call a component directly, such as the end of a
 * scratch, the pool of messages or the scaler of the stage.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>What notes look like as the song comes to them and leaves them, at a unit of the lane a second.</summary>
public sealed class NoteLookTests : LiveFixture
{
    /// <summary>
    /// The lane that songs are played in and that Shown searches. It outlives a second Begin in the
    /// same test.
    /// </summary>
    private readonly SceneObject _live;
    private ChartPlayer _player = null!;
    private float _second;

    public NoteLookTests()
    {
        // A size of 100 is a scale of 1, so the tests can compare with plain numbers unless they
        // choose another size.
        var config = Player.ConfigDataUseCase.Model!;
        (config.NoteSize, config.LaneDotSize) = (100, 100);
        // The expected moments follow from these values: a note of second 5 comes in at 5 - 2 = 3
        // and its ring starts to close at 5 - 1 = 4.
        IngameSettingsAsset.UseAsset = (IngameSettingsAsset)DataFile.Make(SceneText.Parse("""
            <IngameSettingsAsset asSecond="true" leadTime="2" timerCircleShrinkTiming="1" timerCircleLineWidth="2" repeatedlyNoteGradeCountThreshold_Perfect="4"/>
            """));
        Context.SelectedDifficulty = ChartPlayer.Difficulty.VeryHardPlus; // honours sides
        _live = Assets.Get<SceneTemplate>("LiveLane")!.Instantiate();
    }

    [Fact]
    public void A_tap_comes_in_ahead_of_its_time_and_its_ring_closes_on_it()
    {
        Begin("Tap 5 left");
        GoTo(2.5f);
        var note = Assert.Single(Shown<TapNoteAsset>());
        // At 2.5 the note can already be found in the lane, but its look stays off until the lead
        // time of 2 s begins at 3.
        Assert.False(note.NoteAnimator.Object.ActiveSelf);
        GoTo(3);
        Assert.True(note.NoteAnimator.Object.ActiveSelf);
        Assert.Equal(new Vector3(0, 0, 5), note.Transform.Position);

        var ring = note.Object.Find("Look/Ring")!.Get<LaneGlyph>()!;
        GoTo(3.75f);
        Assert.Equal(0, ring.Extra);
        GoTo(4.5f);
        // The ring closes from 4 to 5, so half of it is left at 4.5. Extra is now the line width
        // of 2 from the settings; before the ring started it was 0.
        Assert.Equal((0.5f, 2), (ring.Amount, ring.Extra));
        Assert.True(note.Object.Find("Look/Left")!.IsActive);
        GoTo(5.25f);
        Assert.Empty(Shown<TapNoteAsset>());
        Assert.Equal("PERFECT", Assert.Single(Shown<NoteEffectController>()).Word!.Text);
    }

    [Theory]
    [InlineData("left", "Left")]
    [InlineData("right", "Right")]
    [InlineData("both", "Both")]
    public void All_of_a_note_that_calls_a_skill_stands_on_the_side_of_its_hand(string hand, string look)
    {
        Begin($"Tap 5 skill {hand}");
        GoTo(4.5f);
        var note = Assert.Single(Shown<SkillTapNoteAsset>()).Object.Find("Look")!;
        // Distinct leaves one value only if the sign of the hand, the ring and the star have
        // exactly the same shift, so one part that stays in the middle fails the test.
        Assert.Single(((string[])[look, "Ring", "Star"]).Select(part => note.Find(part)!.Get<LaneGlyph>()!.Shift).Distinct());
    }

    [Theory]
    [InlineData(100, 1.2f)]
    [InlineData(200, 1.51f)]
    public void Notes_have_the_size_that_the_player_chose_and_large_ones_push_the_grade_away(int size, float distance)
    {
        Player.ConfigDataUseCase.Model!.NoteSize = size;
        Begin("Tap 5");
        GoTo(4);
        Assert.Equal(size / 100f, Assert.Single(Shown<TapNoteAsset>()).Transform.LocalScale.X, 0.001f);
        GoTo(5.25f);
        Loop.Current.RunFrame();
        Loop.Current.RunFrame(0.2);
        var word = Assert.Single(Shown<NoteEffectController>()).Word!.Transform.Position;
        // The distance grows from 1.2 to 1.51 when the size doubles, so it is not simply in
        // proportion to the note.
        Assert.Equal(distance, Vector3.Distance(NoteMarker.Current!.Transform.Position, word), 0.01f);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 3)]
    public void The_place_grows_warm_for_whoever_only_watches(bool isWatched, int combo)
    {
        Context.IsWatchMode = isWatched;
        Begin("Tap 1, Tap 2, Tap 3, Tap 9");
        // This has to follow Begin, which sets APAuto and would overwrite it. In Casual with no
        // input, the three taps before second 4 count only for a watcher; the tap at 9 is not yet
        // due.
        _player.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.Casual;
        GoTo(4);
        Assert.Equal(combo, _player.NoteMarker!.Combo);
    }

    [Fact]
    public void A_hold_loses_its_head_and_keeps_its_end()
    {
        Begin("Hold 5 2");
        GoTo(5.5f);
        var note = Assert.Single(Shown<HoldNoteAsset>());
        Assert.False(note.NoteAnimator.Object.ActiveSelf);
        // The end stands at 5 + 2 = 7 on the lane while the head is already switched off.
        Assert.Equal(new Vector3(0, 0, 7), Assert.Single(Shown<HoldNoteEndAsset>()).Transform.Position);
        GoTo(7.25f);
        Assert.Empty(Shown<HoldNoteEndAsset>());

        // Taken off the stage in the middle, it leaves nothing behind.
        Begin("Hold 15 2");
        // _second still stands at 7.25 from the first song. This hold lies later in its chart, so
        // the clock only has to run on.
        GoTo(15.5f);
        Assert.Single(Shown<HoldNoteEndAsset>());
        _player.NotesClear();
        Assert.Empty(Shown<HoldNoteEndAsset>());
    }

    [Fact]
    public void A_note_of_many_taps_counts_down_swells_and_rides_on_the_marker()
    {
        Begin("Repeatedly 5 2");
        GoTo(4.5f);
        var note = Assert.Single(Shown<RepeatedlyNoteAsset>());
        var (count, body) = (note.Object.GetInChildren<SpaceText>(true)!, note.Object.Find("Look/Trembling")!.Transform);
        Assert.Equal(("8", 1), (count.Text, body.LocalScale.X));
        GoTo(6);
        Loop.Current.RunFrame(0.001);
        Assert.Equal("3", count.Text);
        // One second into the note 5 of its 8 taps are made: the text shows the 3 that are left
        // and the body has grown by 5/8. M11 of the world matrix carries the scale in x, with that
        // of the parents included.
        Assert.Equal(1 + 5 / 8f, body.ToWorld.M11, 0.001f);
        Assert.Equal(note.Transform.Position, _player.NoteMarker!.Transform.Position);

        // The arguments are the taps made and the taps wanted. Past the wanted number the text
        // turns from what is left to the surplus: 10 of 8 gives +2, and 1 of 0 gives +1.
        note.OnTapCountChanged(10, 8);
        Assert.Equal("+2", count.Text);
        note.OnTapCountChanged(1, 0);
        Assert.Equal("+1", count.Text);
    }

    [Fact]
    public void Effects_follow_the_marker_and_a_long_note_until_it_ends()
    {
        Begin("Hold 5 2");
        GoTo(5.5f);
        var tracer = SceneText.Template("<Tracer><NoteMarkerTracer/></Tracer>").Instantiate();
        var effect = SceneText.Template("<Sparks><LongNoteQBEffectController/><ParticleSystem/></Sparks>").Instantiate<LongNoteQBEffectController>();
        effect.PlayEffect(Assert.Single(Shown<HoldNoteAsset>()), endSecond: 7, updatePosition: true, noteScale: 1);
        Loop.Current.RunFrame(0.001);
        Assert.Same(_player.NoteMarker!.Transform, tracer.Transform.Parent);
        // The song is at 5.5, but the effect stands at 5, where the note of that second lies on
        // the lane.
        Assert.Equal((new Vector3(0, 0, 5), true), (effect.Transform.Position, effect.Get<ParticleSystem>()!.IsEmitting));
        GoTo(7);
        Loop.Current.RunFrame(0.001);
        // Second 7 is the endSecond handed to PlayEffect, and at that moment the particles must
        // already have stopped.
        Assert.False(effect.Get<ParticleSystem>()!.IsEmitting);
    }

    [Fact]
    public void A_scratch_brings_its_end_whose_middle_changes_in_the_fever()
    {
        SceneText.Template("""
            <End><ScratchNoteEndAsset _noteAnimator="Look" _noteCenterColorController="."/><NoteCenterColorController/>
              <Look><Animator controller="NoteStates"/></Look><CenterObject/><FeverObject/></End>
            """, "ScratchEnd");
        SceneText.Template("""
            <Scratch><ScratchNoteAsset _noteAnimator="Look" _rangeNoteEndAssetPrefab="@ScratchEnd"/><Look><Animator controller="NoteStates"/></Look></Scratch>
            """).Instantiate(_live.Transform);
        // Only the scratch was instantiated, so an end that is found in the lane was brought along
        // by it. It may still be switched off, hence the search among inactive objects.
        var end = _live.GetInChildren<ScratchNoteEndAsset>(includeInactive: true)!;
        end.Setup(Chart("Scratch 5 2").tracks[0].notes[0], noteScale: 1, isFlat: true, _ => true);
        // The last value returns to false so that the middle has to change back as well as forth.
        foreach (var inFever in new[] { false, true, false })
        {
            end.UpdateAsset(active: true, currentTime: 6, noteScale: 1, inFever, inSecondDuration: 2, outSecondDuration: 1, updatesComponents: false, _ => true);
            Assert.Equal((!inFever, inFever), (end.Object.Find("CenterObject")!.IsActive, end.Object.Find("FeverObject")!.IsActive));
        }
    }

    [Theory]
    [InlineData(2, 2, "RepeatedlyTapEffect")]
    [InlineData(3, 2, "RepeatedlyExtraTapEffect")]
    public void Taps_beyond_what_a_note_wants_look_different(int taps, int wanted, string effect)
    {
        Begin("Tap 5");
        _player.NoteMarker!.PlayRepeatedlyTapEffect(taps, wanted);
        // The search takes in effects that are switched off, so the filter keeps just the one that
        // the call has turned on. Two taps of two wanted still count as plain; the third is extra.
        var shown = _player.NoteMarker.Object.GetAllInChildren<RepeatedlyTapEffect>(includeInactive: true).Where(one => one.Object.ActiveSelf);
        Assert.StartsWith(effect, Assert.Single(shown).Object.Name, StringComparison.Ordinal);
    }

    [Fact]
    public void The_trails_hand_over_around_the_fever()
    {
        Begin("Tap 5");
        var marker = _player.NoteMarker!;
        var (plain, fever) = (marker.Object.Find("Trail")!, marker.Object.Find("FeverTrail")!);

        // A song without a fever never shows its burst.
        foreach (var second in new[] { -1, 0.1f })
        {
            // A start and an end of 0 stand for no fever. The seconds lie on both sides of 0,
            // where a fever taken at its word would begin and end.
            marker.UpdateAsset(-2, 100, second, inFever: false, clearsFeverCondition: true, 0, 0, _ => true);
        }

        Assert.False(marker.Object.Find("Burst")!.ActiveSelf);
        // The trails change a little after the fever's borders of 10 and 20: at 10.05 the plain
        // one is still on and at 20.2 the fever's is, while at 10.6 and 20.6 the change is done.
        Assert.Equal("plain, plain, fever, fever, fever, plain", string.Join(", ", new[] { 9.9f, 10.05f, 10.6f, 19.9f, 20.2f, 20.6f }.Select(At)));
        Assert.Equal((10, 20), marker.Fever);

        // Updates the marker to a second and tells which trail is on. The plain one is asked
        // first, so a moment with both on reads as plain.
        string At(float second)
        {
            marker.UpdateAsset(0, 100, second, second is > 10 and < 20, clearsFeverCondition: true, 10, 20, _ => true);
            return plain.ActiveSelf ? "plain" : fever.ActiveSelf ? "fever" : "none";
        }
    }

    [Theory]
    [InlineData(1200, 1.5f, "+1200 (×1.5)")]
    [InlineData(1200, 1, "+1200")]
    [InlineData(0, 0, "+0")]
    [InlineData(-50, 1, "-50")]
    public void Points_are_written_with_their_sign(int score, float factor, string text)
    {
        Span<char> written = stackalloc char[64];
        // Write returns how many characters it has put into the span, and only that part is
        // compared; the rest of the 64 is not text. Of the factors here only 1.5 is written out,
        // and a score of 0 gets a plus.
        Assert.Equal(text, written[..ScoreMessagePooler.Write(written, score, factor)].ToString());
    }

    [Fact]
    public void Points_that_follow_others_are_readable_in_their_first_frame()
    {
        var pooler = SceneText.Template("""<Score><ScoreMessagePooler _messageObject="@ScoreMessage" _num="2"/></Score>""").Instantiate().Get<ScoreMessagePooler>()!;
        pooler.CreateTextMessagePool(Assets.Get<SceneTemplate>("ScoreMessage")!.Instantiate().Get<MessageTextMeshObject>(), ScoreMessagePooler.MessageType.Normal);
        // A tuple is evaluated from left to right, so the first value belongs to the message that
        // has none before it and starts unseen at 0. The second follows it and must be at full
        // alpha at once.
        Assert.Equal((0, 1), (AlphaOfNext(), AlphaOfNext()));

        float AlphaOfNext() => pooler.GetObject(ScoreMessagePooler.MessageType.Normal, 100, 1, isFeverNow: false)!.Object.GetInChildren<RichText>()!.Alpha;
    }

    /// <summary>
    /// The scale is kept between 0.01 and 1 of a full size of 2172 by 1062, and fractions are cut
    /// off. So 0.6 gives 1303.2 by 637.2 and thus 1303 by 637; 7 counts as 1; -1 counts as 0.01,
    /// which gives 21.72 by 10.62 and thus 21 by 10.
    /// </summary>
    [Theory]
    [InlineData(0.6f, 1303, 637)]
    [InlineData(7, 2172, 1062)]
    [InlineData(-1, 21, 10)]
    public void The_stage_is_drawn_at_an_allowed_size(float fixedScale, int width, int height)
    {
        var stage = SceneText.Template("""
            <Stage><RenderTargetScaler _mainCamera="Eye" _subCameras="Notes, Front" _backBufferMaterial="StageCopy"/>
              <Eye><Camera depth="3"/></Eye><Notes><Camera/></Notes><Front><Camera/></Front></Stage>
            """).Instantiate();
        var (scaler, eye, front) = (stage.Get<RenderTargetScaler>()!, stage.Find("Eye")!.Get<Camera>()!, stage.Find("Front")!.Get<Camera>()!);
        scaler.FixedScale = fixedScale;
        scaler.Setup();
        Assert.Equal((width, height), (eye.Target!.Width, eye.Target.Height));
        Assert.Same(eye.Target, front.Target);
        // Depths count up from the main camera's 3 in the order of _subCameras: Front is the
        // second and gets 5. The camera that copies the picture has 6, so it draws after them.
        Assert.Equal((5, 6), (front.Depth, stage.Find("Eye/BackBufferCamera")!.Get<Camera>()!.Depth));
        scaler.ScreenScale = 2;
        // Setting ScreenScale replaces the size at once, without another Setup, and keeps to the
        // same limits: 2 reads back as 1, and 0 below as 0.01.
        Assert.Equal((1, 2172), (scaler.ScreenScale, eye.Target.Width));
        scaler.ScreenScale = 0;
        Assert.Equal((0.01f, 21), (scaler.ScreenScale, eye.Target.Width));
        stage.Get<RenderTargetScaler>()!.DestroyComponent();
        Loop.Current.RunFrame(0.01);
        // A destroyed scaler must not leave the camera drawing into its target, or nothing would
        // reach the screen.
        Assert.Null(eye.Target);
    }

    /// <summary>
    /// Starts a chart on _live, played by APAuto in place of hands. The clock in _second is not set
    /// back, so a second song in a test goes on from where the first one stood.
    /// </summary>
    private void Begin(string chart)
    {
        // A length of 100 up to second 100 makes one unit a second, which is why a note's z equals
        // its second in the tests.
        _player = Live(Chart(chart), new CameraDataAsset { lanes = [new LaneData { Length = 100 }, new LaneData { second = 100 }] }, _live);
        _player.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.APAuto;
        for (var i = 0; i < 40; i++)
        {
            // The pools switch each object on once.
            Loop.Current.RunFrame(0.01);
        }
    }

    /// <summary>
    /// Walks the song forward in quarters of a second, so that notes pass through their states in
    /// turn instead of jumping. A target that is no multiple of 0.25 is overshot to the next one,
    /// and an earlier target only shows the present second again.
    /// </summary>
    private void GoTo(float second)
    {
        for (; _second < second; _second += 0.25f)
        {
            Show();
        }

        // The loop ends before it has shown the second it arrived at, so that one is shown here.
        Show();

        void Show()
        {
            // The clock is set before the update, which would otherwise run on the second of the
            // step before.
            Clock.ApplySecond(_second);
            _player.UpdateChartPlayer();
        }
    }

    /// <summary>
    /// Objects that are switched off are left out, so a note that has gone back to its pool shows
    /// up as an empty list.
    /// </summary>
    private List<T> Shown<T>() where T : Component => _live.GetAllInChildren<T>();
}
