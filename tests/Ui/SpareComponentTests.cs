/*
 * Builds small object trees from scene markup and checks how the components in them behave. Make
 * puts the markup into a box on a canvas, and Root leaves it bare; a test then calls the component
 * or lets time run with Seconds, and reads the objects it acts on. The constructor registers the
 * SpareStates controller first, so that it is there when markup names it. A dot as a path in the
 * markup means the component's own object.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;
using Vay.Ingame;
using Vay.Timeline;

namespace Tempolane.Tests.Ui;

/// <summary>Components that authors can use and that no shipped scene holds.</summary>
public sealed class SpareComponentTests : ScreenFixture
{
    /// <summary>
    /// Idle leaves for Even when click is triggered. Even and Odd have no transitions, so a state
    /// once reached stays, which lets tests look at it after a wait.
    /// </summary>
    private const string States = """
        <AnimatorController>
          <States>
            <State name="Idle"><Clip length="4" loop="true"/><Transitions><To to="Even" when="click"/></Transitions></State>
            <State name="Even"><Clip length="4"/></State>
            <State name="Odd"><Clip length="4"/></State>
          </States>
        </AnimatorController>
        """;

    public SpareComponentTests() => Assets.Put("SpareStates", (AnimatorController)DataFile.Make(SceneText.Parse(States)));

    [Fact]
    public void Files_that_name_components_without_behaviour_load_and_run()
    {
        string[] names =
        [
            "SLAEditorController", "SLAEditorKeyInputController", "SLAEditorMaintenance", "SLAEditorMediator", "SLAEditorModeControllerMediator", "SLAEditorSetting",
            "SLAEditorVolatile", "SLALightTypeColorSet", "SLAPositionObject", "SLAPositionObjectContainer", "SLAPreviewPlayer", "EditModeController", "ActivationMode",
            "ArtSpotMode", "CharaColorMode", "FogMode", "GimmickMode", "MonitorMode", "MusicItemMode", "OverlayMode", "PenLightMode", "StageLightMode",
            "CharacterSpotLightDataAsset", "CharaCheckBackgroundPlayer", "Character2DImageView", "CheckHealth", "FromServerTime", "MatchingDisplayController",
            "TestCompression", "DirectSceneOpener", "GameServerRequestHandler", "ResultRandomRateBonus", "CommonDialogError", "ResultTimelineScene", "ZRNSplashScreenController",
            "TimelineAccessorForResult start='none' good='none' bad='none' fromStartSignal='none' fromGoodSignal='none' fromBadSignal='none'",
        ];
        // Each component gets a holder of its own, so the holders' last components, in order, must
        // match the names. Split cuts off the attributes that the last name carries.
        var made = Make(string.Concat(names.Select(name => $"<Holder><{name}/></Holder>")));
        Assert.Equal(names.Select(name => name.Split(' ')[0]), made.Transform.Children.Select(child => child.Object.Components[^1].GetType().Name));
    }

    [Fact]
    public void Small_helpers_act_when_their_object_appears()
    {
        // The recorder has to listen before Make, because the checker writes its line when its
        // object appears.
        using var log = new LogRecorder();
        var made = Make("""
            <Shadow><UIImage/><ZRNAvatarShadow _color="#00000080"/><ObjectExistChecker/></Shadow>
            <Ball><MeshRenderer mesh="Sphere"/><DisableFrustomCulling/></Ball>
            <Scaled><Canvas scaleRule="Plain"/><CanvasInitializer/></Scaled>
            """);
        Assert.Equal(Color.Parse("#00000080"), made.Find("Shadow")!.Get<UIImage>()!.Color);
        Assert.Contains(log.Lines, line => line.Contains("Name:Shadow", StringComparison.Ordinal));
        Assert.True(made.Find("Ball")!.Get<MeshRenderer>()!.Mesh!.Radius > 50);
        Assert.Equal(ScaleRule.Expand, made.Find("Scaled")!.Get<Canvas>()!.ScaleRule);
    }

    [Fact]
    public void Kept_objects_outlive_their_scene_and_there_is_one_set_of_sample_players()
    {
        var scene = MainScene!.Transform;
        var (plain, kept) = (Root("", scene), Root("<DontDestroyObject/>", scene));
        var (first, second) = (Root("<MatchingClientDummyManager/>", scene), Root("<MatchingClientDummyManager/>"));
        // Opening the home menu ends the old main scene. plain goes with it, while kept and first
        // live on; second is gone although it never hung under that scene, because first was
        // already the instance.
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Assert.Equal([false, true, true, false], new[] { plain, kept, first, second }.Select(made => made.IsAlive()));
        Assert.Same(first, MatchingClientDummyManager.Instance!.Object);
    }

    [Fact]
    public void An_invisible_viewport_takes_touches_only_while_there_is_something_to_scroll()
    {
        var made = Make("""<NonRenderGraphic/><ScrollAutoRaycastFlag _viewportRt="." _contentRt="Content" _viewportRaycast="."/><Content size="100"/>""");
        Seconds(1.1);
        Assert.False(CanTap("Made"));
        // At a height of 100 the content fitted into the 500 of Made; at 900 it overflows, so
        // there is something to scroll.
        made.Find("Content")!.Rect.SizeDelta = new Vector2(100, 900);
        Seconds(1.1);
        Assert.True(CanTap("Made"));
    }

    [Fact]
    public void An_open_drop_down_repeats_its_choice()
    {
        var made = Make("""
            <Choice template="KitDropDown"><ZRNRichTextDropdown replaces="DropDown" caption="Caption" list="List" item="Item"/><List><ZRNCaptionLabel height="40"><RichText/></ZRNCaptionLabel></List></Choice>
            """);
        var choice = made.GetInChildren<ZRNRichTextDropdown>()!;
        choice.Options = [new DropDownOption { Text = "Left" }, new DropDownOption { Text = "Right" }];
        choice.Value = 1;
        Tap("Choice");
        Assert.Equal("Right", Text("ZRNCaptionLabel"));
    }

    [Fact]
    public void An_animator_shown_late_falls_into_step()
    {
        const string blinker = """<Animator controller="SpareStates"/><SyncAnimator _syncId="Blink" _animator="."/>""";
        var made = Make($"""<Early>{blinker}</Early><Late active="false">{blinker}</Late>""");
        Seconds(1);
        made.Find("Late")!.SetActive(true);
        Seconds(0.2);
        // Without the shared _syncId, Late would lag by the time it was hidden, about 0.26 of the
        // 4-second clip. The tolerance of 0.01 allows 0.04 seconds.
        Assert.Equal(made.Find("Early")!.Get<Animator>()!.State(0).NormalizedTime, made.Find("Late")!.Get<Animator>()!.State(0).NormalizedTime, 0.01);
    }

    [Fact]
    public void Beats_play_an_animators_states_in_turn()
    {
        var animator = Make("""
            <MSPlayAnimator reactOnBeat="true"><beatTargetAnimationController><Target animationController="SpareStates" animationName="Even, Odd"/></beatTargetAnimationController></MSPlayAnimator>
            <Dancer><Animator controller="SpareStates"/></Dancer>
            """).GetInChildren<Animator>()!;
        // Beat numbers run through the names in a ring: with two names, beat 2 is Even again. The
        // event is raised by hand, and 0.05 seconds let the animator take up the state.
        foreach (var (beat, state) in new[] { (0, "Even"), (1, "Odd"), (2, "Even") })
        {
            BeatSyncManager.Instance!.Event_OnBeat!(beat);
            Seconds(0.05);
            Assert.True(animator.State(0).Is(state));
        }
    }

    [Fact]
    public void The_prototypes_result_turns_a_card_and_leads_to_the_boot_menu()
    {
        var made = Make("""
            <CardManager effectObject="Glow" cardClickAni="Card"/><ResultController/>
            <Glow/><Card><Animator controller="SpareStates"/></Card><RestartButton template="KitButton" text="Again"/>
            """);
        made.Get<CardManager>()!.InitEffect();
        // The click on the card sets off the trigger that leads its animator from Idle to Even.
        made.Get<CardManager>()!.On_Click_CardClick(0);
        Seconds(0.5);
        Assert.True(!made.Find("Glow")!.ActiveSelf && made.Find("Card")!.Get<Animator>()!.State(0).Is("Even"));
        Tap("RestartButton");
        Until(() => TopScene == SceneKeyDef.BootMenu, "the boot menu");
    }

    [Fact]
    public void A_timeline_of_three_levels_starts_at_their_marks()
    {
        var made = Root("""<TimelinePlayer/><JumpReceiver/><SPManager _playableDirector="." _jumpReceiver="."/>""");
        var (player, levels) = (made.Get<TimelinePlayer>()!, made.Get<SPManager>()!);
        player.Asset = new TimelineAsset
        {
            Length = 20,
            Tracks = [new MarkerTrack { Markers = [new DestinationMarker { Name = "Lv2_Start", Time = 5 }, new DestinationMarker { Name = "Lv3_Start", Time = 10 }] }],
        };
        // Each start jumps to its mark, 0, 5 or 10, and plays on, so one second later the time is
        // 1, 6 or 11. The player is not stopped in between, so the later jumps are made from a
        // running level.
        foreach (var (start, second) in new (Action, int)[] { (levels.StartD1, 1), (levels.StartD2, 6), (levels.StartD3, 11) })
        {
            start();
            Seconds(1);
            Assert.Equal(second, player.Time, 0.1);
        }
    }

    [Theory]
    [InlineData("<ComboEffectCount _count='100'/>")]
    [InlineData("<ComboEffectFull/>")]
    public void A_combo_effect_shows_until_its_animation_ends(string component)
    {
        var effect = Make(component).Get<ComboEffectBase>()!;
        // The calls follow the order of an effect's life, and each step relies on the one before
        // it: Play has to show an object that Init has hidden.
        foreach (var (step, shows) in new (Action, bool)[] { (effect.Init, false), (effect.Play, true), (effect.OnAnimFinished, false) })
        {
            step();
            Assert.Equal(shows, effect.Object.ActiveSelf);
        }
    }

    [Fact]
    public void A_meteor_ends_in_two_steps_and_comes_back_whole()
    {
        var made = Make("""<MeteoEffectController/><RootA/><RootB/>""");
        made.Get<MeteoEffectController>()!.DisableRootA();
        // RootA goes at once while RootB stays, and the whole object follows within 0.6 seconds.
        // Activating it again must restore RootA, or a reused meteor would lack a part.
        Assert.Equal((false, true), (made.Find("RootA")!.IsActive, made.Find("RootB")!.IsActive));
        Seconds(0.6);
        Assert.False(made.ActiveSelf);
        made.SetActive(true);
        Assert.True(made.Find("RootA")!.IsActive);
    }

    [Theory]
    [InlineData("line")]
    [InlineData("leftCurve")]
    [InlineData("rightCurve")]
    public void A_spark_flies_to_the_score_and_hides(string way)
    {
        var made = Root($"""<From position="0 10 0"/><To position="50 0 0"/><Spark><NoteNormalEffectOutController isRandom="false" type="{way}" speed="6" _scorePos="50 0 0"/></Spark>""");
        var spark = made.GetInChildren<NoteNormalEffectOutController>()!;
        spark.Initialize(made.Find("From")!, made.Find("To")!);
        Seconds(0.1);
        // The first look finds the spark under way, whatever its curve. After 1.6 seconds in all
        // it must stand on the score, still before it hides.
        Assert.InRange(spark.Transform.Position.X, 1, 49);
        Seconds(1.5);
        Assert.InRange(Vector3.Distance(new Vector3(50, 0, 0), spark.Transform.Position), 0, 0.1f);
        Seconds(0.5);
        Assert.False(spark.Object.ActiveSelf);
    }

    [Fact]
    public void Lane_particles_are_silent_until_they_are_told_to_emit()
    {
        var made = Root("""<ParticleSystem maxParticles="40" radius="2"/><LaneEffect _rootParticleSystem="."/>""");
        var particles = made.Get<ParticleSystem>()!;
        // LaneEffect has set the limit of 40 to zero but remembers it. Emitting brings the 40
        // back, and the scale multiplies the radius, 2 × 3 = 6.
        Assert.Equal(0, particles.MaxParticles);
        made.Get<LaneEffect>()!.UpdateAsset(Vector3.UnitZ, scale: 3, emits: true, lifetime: 1);
        Assert.Equal((40, 6f, Vector3.UnitZ), (particles.MaxParticles, particles.Radius, made.Transform.Position));
    }

    [Fact]
    public void A_trails_end_shows_a_point_of_the_stage_on_the_canvas()
    {
        var eye = Root("<Camera/><FieldOfViewController/>");
        var end = Make("<End size='10'><TrailEndPoint/></End>").GetInChildren<TrailEndPoint>()!;
        end.SetupScalePosition3D(1, new Vector3(1, 0, 10), persWeakness: 0);
        end.UpdateScaleAndPositionForLate(eye.Get<Camera>()!, eye.Get<FieldOfViewController>()!, 0);
        // The point lies at the camera's height and to one side, so Y stays 0 and X alone grows,
        // here in units of the canvas.
        Assert.True(end.Transform.LocalPosition is { X: > 50, Y: 0 });
    }

    /// <param name="first">Where the text stands when its first letter is to be read, as a share of what does not fit.</param>
    [Theory]
    [InlineData("Left", 0)]
    [InlineData("Center", 0.5f)]
    public void A_text_that_is_too_long_slides_from_its_first_letter_to_its_last(string align, float first)
    {
        var words = Make($"""<Words size="100 40"><UIText align="{align}" wrap="false" text="There and back again, and always from the beginning"/><TextScroller _width="100" _speed="2000" _wait="0.1"/></Words>""").Find("Words")!;
        // The part of the text that the 100-wide box cannot hold. Dividing by it makes the
        // positions independent of the font: Left runs from 0 to -1, while centred text overhangs
        // by half on each side and so runs from 0.5 to -0.5.
        var hidden = words.Get<UIText>()!.PreferredWidth - 100;
        var places = new List<float>();
        // 60 steps of 0.02 seconds give 1.2 seconds, in which both ends must be reached exactly,
        // as the comparison has no tolerance.
        for (var i = 0; i < 60; i++)
        {
            Seconds(0.02);
            places.Add(words.Transform.LocalPosition.X / hidden);
        }

        Assert.Equal((first, first - 1), (places.Max(), places.Min()));
    }

    /// <summary>
    /// Lets no time run, so the caller sees the objects as they are right after Instantiate. With a
    /// parent they hang under it and can end with its scene.
    /// </summary>
    private static SceneObject Root(string inside, Transform? parent = null) => SceneText.Template($"<Root>{inside}</Root>").Instantiate(parent);

    private static SceneObject Make(string inside)
    {
        // Returns Made and not the outer Ui, so paths in the tests start inside the box. The order
        // of 5000 puts the canvas above those of lower order, and the short wait lets the
        // components start.
        var made = SceneText.Template($"""<Ui><Canvas order="5000"/><Made anchor="center" size="500">{inside}</Made></Ui>""").Instantiate().Find("Made")!;
        Seconds(0.05);
        return made;
    }
}
