/*
 * Checks value filters, a light grid, beat and gauge views, timed effects and small switches by
 * driving them and reading the state they end up in. Most subjects come from OpenStage, which
 * loads and starts a whole scene, or from Make, which builds a fragment of markup on an object of
 * its own. The tests then call methods directly or let time pass with Seconds and Until, so the
 * order of calls and waits is part of what is checked.
 */
using System.Numerics;
using MusicSync.Spectrum;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using VAY;
using Vay;

namespace Tempolane.Tests.Live;

/// <summary>The small pieces that stages and displays are decorated with.</summary>
public sealed class StageOrnamentTests : ScreenFixture
{
    /// <summary>
    /// Inputs are successive frames, so later outputs depend on earlier ones. Plain rounding sends
    /// halves to the even number (2.5 to 2, 3.5 to 4), while RoundUp lifts even a whole 2 to 3.
    /// Truncating -3 in steps of 2 gives -1.5, cut to -1, hence -2. A delay of length 3 lags two
    /// frames, since the current one counts. MeanFilter takes missing history as zero: (0 + 2) / 2
    /// = 1.
    /// </summary>
    [Theory]
    [InlineData("""<Step/>""", new[] { 2.5f, 3.5f }, new[] { 2f, 4 })]
    [InlineData("""<Step m_Quantize="RoundUp"/>""", new[] { 2, 2.2f }, new[] { 3f, 3 })]
    [InlineData("""<Step m_Quantize="Truncate" m_Step="2"/>""", new[] { -3f }, new[] { -2f })]
    [InlineData("""<Delay m_Length="3"/>""", new[] { 5f, 6, 7, 8 }, new[] { 0f, 0, 5, 6 })]
    [InlineData("""<Delay m_DryGain="1" m_WetGain="0.5" m_IIR="true"/>""", new[] { 4f, 0, 0 }, new[] { 4f, 2, 1 })]
    [InlineData("""<MeanFilter m_Length="2"/>""", new[] { 2f, 4, 8 }, new[] { 1f, 3, 6 })]
    [InlineData("""<SmoothDecay m_Decay="0.5" m_Attack="0.5"/>""", new[] { 8f, 0, 0, 6 }, new[] { 8f, 4, 2, 4 })]
    [InlineData("""<SmoothDecay m_Decay="0.5" m_Sustain="0.04"/>""", new[] { 8f, 0, 0, 0 }, new[] { 8f, 8, 8, 4 })]
    public void Filters_shape_a_value_frame_by_frame(string filter, float[] input, float[] output)
    {
        var shaper = Make<FilterBase>(filter);
        // The context carries what a filter remembers between frames, so one context serves the
        // whole row. Select runs lazily and feeds it in order while Assert.Equal reads the
        // results.
        var context = shaper.InitContext();
        Assert.Equal(output, input.Select(value => shaper.Input(value, context)));
    }

    [Fact]
    public void The_music_moves_every_animator_of_the_sample_stage()
    {
        var scene = OpenStage();
        var animators = scene.Roots.SelectMany(root => root.GetAllInChildren<AnimatorBase>()).ToList();
        // RemoveAll does its work inside the condition, and its count is never below 0. An
        // animator leaves the list once it has been seen above 0.02, so they need not all be loud
        // at the same moment.
        Until(() => animators.RemoveAll(animator => animator.currentValue > 0.02f) >= 0 && animators.Count == 0, "every animator to hear the music");
        Seconds(3);
        Assert.True(scene.FindObject("Jumper")!.Transform.Position.Y > 1);
        Assert.True(scene.FindObject("Ball")!.Transform.Position.X > 1);
        Assert.True(scene.Find<SceneLight>()!.Intensity > 0.6f);
        Assert.NotEqual(new Vector3(2, 2, 0), scene.FindObject("Moth")!.Transform.Position);
        Assert.Equal(1, scene.FindObject("Upright")!.Transform.Up.Y, 0.02f);
        Assert.Equal(116, scene.Find<LineGraphic>()!.Points.Count);
        Assert.Equal(0, scene.Find<MultiBandMeter>()!.GetPower(3, isNormalized: true));
        Picture("stage-ornaments");
    }

    [Fact]
    public void A_note_of_the_light_grid_walks_along_its_row_and_is_judged_at_the_end()
    {
        var grid = OpenStage().Find<LightarianGridController>()!;
        using var log = new LogRecorder();
        // Reading the sequence is what plays the beats 5 to 8, one character per figure. The blue
        // note stands on the first figure at 6, on the second at 7, and is gone at 8. Both
        // sequences must be read before the log is compared.
        Assert.Equal(["--", "B-", "-B", "--"], Enumerable.Range(5, 4).Select(BluesAt));
        Assert.Equal(["--", "--", "--"], Enumerable.Range(18, 3).Select(BluesAt));
        Assert.Equal(["Failed", "Success"], log.Lines);

        string BluesAt(int beat)
        {
            grid.OnBeat(beat);
            return string.Concat(grid.Object.Find("Blues")!.GetAllInChildren<Lightarian>()
                .Select(figure => figure.Object.Find("Head")!.Get<Renderer>()!.SharedMaterial!.GetColor(Lightarian.VECTOR_NAME) == VAYColor.Blue ? 'B' : '-'));
        }
    }

    /// <summary>A result that stays open goes on counting beats.</summary>
    [Fact]
    public void The_light_grid_of_the_3D_stage_judges_nothing()
    {
        var grid = Assets.Get<SceneTemplate>("ShowSet")!.Instantiate().GetInChildren<LightarianGridController>()!;
        using var log = new LogRecorder();
        for (var beat = 0; beat < 2000; beat++)
        {
            grid.OnBeat(beat);
        }

        Assert.Empty(log.Lines);
    }

    [Fact]
    public void The_sketch_is_white_and_takes_a_diagonal_line()
    {
        var sketch = OpenStage().Find<ImageDrawLine>()!;
        sketch.LineTo(new Vector3(150, 150, 0), new Vector3(170, 170, 0), Color.Black);
        // The line runs along x = y, so (155, 155) lies on it and (155, 150), five pixels off,
        // must keep the white ground.
        Assert.Equal((Color.Black, Color.White), (sketch.texture[155, 155], sketch.texture[155, 150]));
        Tap("Sketch");
        // Searching a block of three by three pixels around (120, 80) leaves room for a pixel of
        // rounding in where the tap lands.
        Assert.Contains(Enumerable.Range(119, 3).SelectMany(x => Enumerable.Range(79, 3).Select(y => sketch.texture[x, y])), color => color == Color.Black);
    }

    [Fact]
    public void The_beat_view_counts_a_bar_and_fills_its_gauges_in_quarters()
    {
        var view = Make<BeatViewManager>("""<BeatViewManager beatViewer="A, B, C, D" beatMarkerShader="A, B" beatMarker="IconStar"/><A><Image/></A><B><Image/></B><C/><D/>""");
        // Beat 5 opens the next bar and shows one marker again. Negative beats count by their
        // size, so -1 shows one marker and -4 shows four.
        Assert.Equal([1, 2, 3, 4, 1, 1, 4], new[] { 1, 2, 3, 4, 5, -1, -4 }.Select(beat =>
        {
            view.OnBeat(beat);
            Seconds(0.05);
            return view.beatViewer.Count(marker => marker.ActiveSelf);
        }));
        // Each gauge holds four quarters and the first fills before the second: 5 is 4 + 1, hence
        // 1 and 0.25. The wait lets the filling finish.
        view.SetActiveIcon(5);
        Seconds(0.3);
        Assert.Equal([1, 0.25f], view.beatMarkerShader.Select(gauge => gauge.FillAmount));
    }

    [Theory]
    [InlineData("<DisableEffectController/>")]
    [InlineData("""<DestroyEffect fTime="0.5"/>""")]
    public void An_effect_hides_itself_after_each_showing(string component)
    {
        var effect = Make<SelfHidingEffect>(component).Object;
        for (var i = 0; i < 2; i++)
        {
            effect.SetActive(true);
            // The two waits bracket the hiding: still visible after 0.4 seconds, gone after 0.55.
            // The second round shows that the timer starts afresh when the object is switched on
            // again.
            Seconds(0.4);
            Assert.True(effect.ActiveSelf);
            Seconds(0.15);
            Assert.False(effect.ActiveSelf);
        }
    }

    [Fact]
    public void A_long_notes_gauges_empty_from_the_first_bar_on()
    {
        const string bar = """<Bar size="400 20"><LongNoteGaugeWidget _slider="." _lineBase="Line" _lineArea="."/><Slider/><Line anchor="left" size="2 20"><Image/></Line></Bar>""";
        var gauges = Make<LongNoteGaugeController>($"<LongNoteGaugeController/><A>{bar}</A><B>{bar}</B><C>{bar}</C>");
        // The span from 10 to 16 crosses a bar line at 12 when a bar has 4 beats, so its 6 beats
        // split into 2 and 4. At 13 the first part is used up and the second has 16 - 13 = 3 left.
        gauges.SetupGauges(6, 10, 16, Vector2.Zero, 4);
        Assert.Equal([2, 4], gauges.Object.GetAllInChildren<Slider>().Select(slider => slider.Value));
        gauges.UpdateGauges(13);
        Assert.Equal([0, 3], gauges.Object.GetAllInChildren<Slider>().Select(slider => slider.Value));
        // A bar 400 wide with 4 beats needs lines only at the inner quarters: 100, 200 and 300.
        Assert.Equal([100, 200, 300], gauges.Object.Find("C")!.GetAllInChildren<Image>().Where(line => line.Enabled).Select(line => line.Rect.AnchoredPosition.X));
    }

    [Fact]
    public void Small_effects_show_for_their_time_and_report_their_end_once()
    {
        var mark = Make<BasePosNoteEffectManager>("""<BasePosNoteEffectManager noteTypeForBaseMark="hold"/><HitEffectSet active="false"/><RendaEffectSet active="false"/><HoldEffectSet active="false"/><CenterPosMark/>""");
        var message = Make<MessageObject>("""<MessageObject _messageText="."/><RichText/>""");
        var sparks = Make<ParticleEndAction>("""<ParticleEndAction/><ParticleSystem loop="false" duration="0.1" lifetime="0.1 0.1"/>""");
        var ends = 0;
        sparks.SetAction(() => ends++);
        // The message ends at x 5, as given, but at y 210, which is 200 above the 10 passed in.
        message.Initialize_Fever("Hi", Color.White, 5, 10);
        Assert.Equal((true, false), (mark.HoldEffectSet.ActiveSelf, mark.CenterPosMark.ActiveSelf));

        Seconds(0.6);
        Assert.Equal((false, true, 1), (mark.HoldEffectSet.ActiveSelf, mark.CenterPosMark.ActiveSelf, ends));
        Assert.Equal((false, new Vector3(5, 210, 0)), (message.Object.ActiveSelf, message.Transform.LocalPosition));
        // The end has already been reported by now, so switching the object off must not raise the
        // count a second time.
        sparks.Object.SetActive(false);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Switches_and_placers_act_on_their_objects()
    {
        var sizes = Make<ComboHitEffectController>("""<ComboHitEffectController><_comboEFSets><ComboEFSet size="Small" obj="A"/><ComboEFSet size="Large" obj="B"/></_comboEFSets></ComboHitEffectController><A/><B/>""");
        sizes.Setup(ComboHitEffectController.Size.Large);
        Assert.Equal((false, true), (sizes.Object.Find("A")!.ActiveSelf, sizes.Object.Find("B")!.ActiveSelf));

        var judge = Make<JudgeEffectObject>("<JudgeEffectObject/>");
        judge.InitializeMiss(new Vector3(Canvas.ScreenSize.X / 2, Canvas.ScreenSize.Y, 0), 0);
        Assert.Equal(new Vector3(0, 100, 0), judge.Transform.LocalPosition);

        var placed = Make<RandomPositionManager>("""<RandomPositionManager positionType="1"/>""");
        placed.Object.SetActive(false);
        Assert.Equal(new Vector3(-374, 81, 0), placed.Transform.LocalPosition);

        var tab = Make<Toggle>("""<Toggle/><ResultTabPage _pageObject="Page"/><Page active="false"><Canvas/><DropDownSoringLayer/></Page>""");
        tab.IsOn = true;
        // The pattern asks for two things at once: the toggle has opened the page, which began
        // inactive, and the page's canvas sorts itself above order 0.
        Assert.True(tab.Object.Find("Page") is { ActiveSelf: true } page && page.Get<Canvas>() is { OverrideSorting: true, Order: > 0 });
    }

    private static Scene OpenStage()
    {
        var scene = SceneLoader.Load("StageOrnaments")!;
        scene.Start();
        Settle();
        return scene;
    }

    /// <summary>
    /// Component elements in the markup land on Made itself, where Get looks for T, and other
    /// elements become its children, to be found by name. The brief run gives the new objects a
    /// first moment of life before a test touches them.
    /// </summary>
    private static T Make<T>(string inside) where T : class
    {
        var made = SceneText.Template($"""<Ui><Canvas/><Made anchor="center" size="10">{inside}</Made></Ui>""").Instantiate().Find("Made")!.Get<T>()!;
        Seconds(0.01);
        return made;
    }
}
