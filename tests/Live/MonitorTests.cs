/*
 * Runs a real stage and checks what its monitor, side screens and effects show. Load sets the
 * graphic level, builds the stage with its floor and waits until it is initialized; At then moves
 * the stage to a second of the music and names the shader on the screen. Jacket and graphics can
 * be read at once, while videos need frames to prepare. Configuration is set before Load, because
 * the stage takes it up while it is being set up. The video tests at the end use Video and a
 * controller without a stage.
 */
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>The real stage of Tidepool Radio: jacket from 0, video from 10.4, graphics from 20.9 and 31.3.</summary>
public sealed class MonitorTests : ModelsFixture
{
    private BackgroundPlayer _stage = null!;

    private ScreenContentsController Monitor => _stage.ScreenContentsController!;

    private Renderer Screen => _stage.Transform.FindBelow("Screen")!.Get<Renderer>()!;

    /// <summary>
    /// The shader's name stands for what is shown. A renderer that is switched off counts as
    /// nothing, whatever material it still has.
    /// </summary>
    private string Shown => Screen.Enabled ? Screen.SharedMaterial!.Shader.Name : "nothing";

    [Fact]
    public void Entries_follow_the_music_and_come_back_after_what_covered_them()
    {
        Load(level: 2);
        Assert.Equal("nothing", Shown);
        Assert.Equal("MonitorJacket", At(0));
        At(11);
        // The video needs some frames to prepare, so the answer of At is not used here and the
        // switch is awaited.
        RunFrames.Until(() => Shown == "ScreenSwitcher", "the video");
        Assert.Equal("MonitorGraphic_5_Scroll", At(21));
        // The graphic has taken over the screen, so the hidden video must not go on playing.
        Assert.False(Screen.Get<VideoPlayer>()!.IsPlaying);

        Monitor.ActivateCharaCamera();
        // The tuple is evaluated from left to right, so the switch is read after the move to 32.
        // The graphic due from 31.3 stays covered by the camera and appears once the camera is
        // given up.
        Assert.Equal(("ScreenSwitcher", 1), (At(32), Screen.SharedMaterial!.GetInt("_ScreenCameraSwitch")));
        Monitor.DeactivateCharaCamera();
        Assert.Equal("MonitorGraphic_3", Shown);

        // After a jump back the director makes the monitor seek.
        Assert.Equal("MonitorGraphic_5_Scroll", At(21));
    }

    [Fact]
    public void All_screens_wear_the_song_s_colour()
    {
        Load(level: 2);
        At(21);
        var own = Assets.Get<StageMonitorDataAsset>("Song_100200_Monitor")!.gl_JacketGridColor;
        var (graphic, side) = (Screen.SharedMaterial!.GetColor("_SongColor"), Assets.Get<Material>("SideScreen")!.GetColor("_Ground"));
        // The graphic carries its own alpha, so it is set to 1 before the colours are compared,
        // and the alpha is checked apart.
        Assert.Equal((own, own), (graphic.WithAlpha(1), side));
        Assert.True(graphic.A > 0.5f);
    }

    [Fact]
    public void The_song_s_page_shows_the_level_that_is_chosen_while_it_hangs_there()
    {
        Load(level: 2);
        var level = _stage.Object.GetInChildren<IngameScreenSongInfoController>(includeInactive: true)!.Transform.FindBelow("SongLevel")!.Get<RichText>()!;
        Monitor.ActivateSongInfo_Songinfo();
        // The page is already on the screen when the new terms arrive, so Begin must refresh the
        // text and not leave it to the next activation.
        Monitor.Begin(new LiveTerms { Difficulty = ChartPlayer.Difficulty.VeryHard });
        Assert.Equal($"{MasterManager.SongInfoMaster.GetSongLevel(100200, ChartPlayer.Difficulty.VeryHard, is2DMode: false)}", level.PlainText);
    }

    [Fact]
    public void A_fixed_jacket_shuts_out_entries_and_the_camera_until_it_is_released()
    {
        // Level 0 fixes the jacket. Without that, 32 would show the camera that was asked for, or
        // else the graphic from 31.3.
        Load(level: 0);
        Monitor.ActivateCharaCamera();
        Assert.Equal("MonitorJacket", At(32));
        Assert.Equal("Jacket_100200", Screen.SharedMaterial!.GetTexture("_Tex_Jacket")?.Name);
        Monitor.FroceChangeMonitorJacket(false);
        // After the release the graphic is shown and not the camera, so the request made while the
        // jacket was fixed has had no effect.
        Assert.Equal("MonitorGraphic_3", At(32));
    }

    /// <summary>
    /// The first video can be prepared but is overtaken by a jacket in the meantime; the second
    /// cannot be prepared at all. In both cases the jacket must stay and nothing may play.
    /// </summary>
    [Theory]
    [InlineData("Clockwork", true)]
    [InlineData("NoSuchVideo", false)]
    public void A_video_that_is_late_or_fails_does_not_replace_what_is_shown(string video, bool isOvertaken)
    {
        Load(level: 2);
        At(0);
        Monitor.ActivateVideo(new VideoData { filePath = video });
        if (isOvertaken)
        {
            Monitor.ActivateJacket(null);
        }

        // Either outcome ends the wait. A missing handler matches neither pattern, so the wait
        // also covers the time before there is one.
        RunFrames.Until(() => Monitor.VideoHandler is { isPrepared: true } or { HasFailed: true }, "the end of preparing");
        // One more frame gives the monitor the chance to react to the end of preparing, which is
        // when a wrong switch would show.
        Loop.Current.RunFrame();
        Assert.Equal(("MonitorJacket", false), (Shown, Screen.Get<VideoPlayer>()!.IsPlaying));
    }

    [Fact]
    public void A_song_that_begins_with_a_video_that_fails_shows_its_jacket()
    {
        Load(level: 2);
        // No jacket was put up before, unlike in the test above, so the failure has to bring one
        // itself or the screen would stay dark.
        Monitor.ActivateVideo(new VideoData { filePath = "NoSuchVideo" });
        RunFrames.Until(() => Shown == "MonitorJacket", "the jacket");
    }

    [Fact]
    public void A_graphic_waits_for_its_own_material_and_never_fills_another_family_s()
    {
        var screen = new SceneObject("Screen").Add<ShapeRenderer>();
        var handler = new ScreenGraphicsHandler(screen, [new(13, 0, "MT_MonitorGraphic_8_Spawn"), new(12, 1, "MT_MonitorGraphic_10_Generic")]);
        var loading = handler.Initialize();
        handler.Activate();
        // The look is set before loading has finished, so the handler must keep it and apply it
        // when its material arrives. Its index 1 picks the second set.
        handler.SetMaterialParam(new GraphicData { graphicType = GraphicData.GraphicType._10_Generic, type_10_index = 1, mat10 = { _Intensity = 0.7f } });
        Finish(loading);
        // The handler was given no material for this family. The request must leave both the
        // shader and the intensity of the former look as they were.
        handler.SetMaterialParam(new GraphicData { graphicType = GraphicData.GraphicType._2 });
        Assert.Equal(("MonitorGraphic_10_Generic", 0.7f), (screen.SharedMaterial!.Shader.Name, screen.SharedMaterial.GetFloat("_Intensity")));
    }

    [Fact]
    public void The_side_screens_keep_a_scheduled_look_when_the_default_arrives_late_and_show_pen_lights_in_the_fever()
    {
        Load(level: 2);
        var (sides, material) = (_stage.SideScreenController!, Assets.Get<Material>("SideScreen")!);
        sides.Initialize([new SideMonitorData { graphicData = Assets.Get<SideGraphicData>("SideLookCat") }]);
        sides.UpdateByBeatSync(0);
        // The schedule has already put up the cat when the default settings arrive, and they must
        // not replace it. The explicit call below does.
        Finish(Assets.Load<DefaultSideMonitorSettingAsset>("DefaultSideMonitorSettingsAsset").Task);
        Assert.Equal((1, "MonitorCat"), (material.GetInt("_ShowsSheet"), material.GetTexture("_SpriteSheet")!.Name));
        sides.SetupDefaultSideMonitor();
        Assert.Equal((0, "SideMountains"), (material.GetInt("_ShowsSheet"), material.GetTexture("_Moutain")!.Name));

        var lights = _stage.Object.GetInChildren<PenLightVideoPlayerController>()!;
        lights.Setup(null);
        lights.OnFeverStarted();
        Assert.Equal((1, Assets.Get<Material>("GlowStick")!.GetColor("_Color_1st")), (material.GetInt("_FeverSwitch"), material.GetColor("_PenLightColor")));
        _stage.Object.DestroyNow();
        // The material is a shared asset and outlives the stage, so destroying the stage must
        // switch the fever off, or the next one would begin with it.
        Assert.Equal(0, material.GetInt("_FeverSwitch"));
    }

    /// <summary>
    /// Level 0 has no effects, a smaller scale and a fixed jacket. A level beyond the highest, such
    /// as 99, behaves like 4.
    /// </summary>
    [Theory]
    [InlineData(0, "", 0.75f)]
    [InlineData(1, "", 1)]
    [InlineData(2, "DepthOfField Bloom Floor", 1)]
    [InlineData(3, "DepthOfField ColorGrading Bloom Floor", 1)]
    [InlineData(4, "Bloom DepthOfField ColorGrading Flare Bloom Floor", 1)]
    [InlineData(99, "Bloom DepthOfField ColorGrading Flare Bloom Floor", 1)]
    public void The_graphic_level_decides_effects_floor_and_scale(int level, string expected, float scale)
    {
        Load(level);
        var look = _stage.GraphicLevelController!;
        // The effects of the three profiles are joined in this order, background, characters,
        // notes, so a name such as Bloom can appear twice.
        var effects = new[] { look.BGPostProcessProfile!, look.CharaPostProcessProfile!, look.NotePostProcessProfile! }
            .SelectMany(profile => profile.Effects).Where(effect => effect.active && effect.IsEnabledAndSupported()).Select(effect => effect.GetType().Name);
        Assert.Equal(expected, string.Join(' ', _stage.Object.GetInChildren<PlaneReflection>()!.Enabled ? effects.Append("Floor") : effects));
        Assert.Equal((scale, level == 0), (_stage.RenderTargetScaler!.ScreenScale, Monitor.FixedJacket));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void The_players_dimming_sets_the_filter_at_every_level(int level)
    {
        ZRNConfigSceneAsset.Instance = Assets.Get<ZRNConfigSceneAsset>("PlayerDefaults");
        // Black mode 2 must reach the filter as 0.5 in W. The lowest and the highest level are
        // tried because the dimming must not depend on the level.
        ConfigDataModel.Get().BlackMode = 2;
        Load(level);
        Assert.Equal(0.5f, _stage.PostProcessProfile!.Find<ColorFilter>()!.FilterColor.Value.W);
    }

    [Fact]
    public void Debug_switches_overrule_the_level_and_the_result_restores_only_effects_that_are_on()
    {
        var debug = DebugGameConfigModel.Get();
        (debug.Priority_UseGraphicLevelSetting, debug.ShowGL_DOF, debug.ShowGL_Flare) = (UseGraphicLevelType.Debug, true, false);
        // Level 0 alone would switch both effects off. The debug settings take precedence and turn
        // the depth of field on, while the flare stays off.
        Load(level: 0);
        var profile = _stage.GraphicLevelController!.CharaPostProcessProfile!;
        var (focus, radius) = (profile.Find<DepthOfField>()!.focusDistance, profile.Find<Flare>()!.Radius);
        var authored = focus.Value;
        focus.Override(77);
        radius.Override(77);
        _stage.PlayResultTimeline();
        // The depth of field is on, so it gets its authored distance back. The flare is off and
        // keeps the 77.
        Assert.Equal((authored, 77f), (focus.Value, radius.Value));
    }

    [Fact]
    public void The_video_is_left_alone_within_a_frame_of_the_song_and_brought_back_beyond()
    {
        var (controller, player) = Video("");
        player.Time = 1;
        // The song is 0.01 s ahead, less than a frame, so the video is not moved even though a
        // restart is asked for. Seeking for so little would make the picture stutter.
        controller.SetTime(1.01f, restart: true);
        Assert.Equal(1, player.Time);
        // Half a second is too far, so the video is set to the song's time. With restart false it
        // stands still there, although Video had started it.
        controller.SetTime(1.5f, restart: false);
        Assert.Equal((1.5, false), (player.Time, player.IsPlaying));
    }

    [Fact]
    public void A_section_goes_on_looping_after_a_jump_forwards()
    {
        // While the music is between 5 and 9 s, the film repeats its part from 1 to 1.5 s.
        var (controller, player) = Video("""<_loopSettings><S loopStartMusicSecond="5" loopEndMusicSecond="9" loopStartMovieSecond="1" loopEndMovieSecond="1.5"/></_loopSettings>""");
        // Second 4 lies before the section, so the film is left where it is, still before 1.
        controller.CheckLoop(4);
        Assert.True(player.Time < 1);
        // The first round enters the section by a jump from 4 to 6. The second finds the film at
        // the section's end and must bring it back to 1.
        for (var round = 0; round < 2; round++)
        {
            controller.CheckLoop(6);
            Assert.Equal(1, player.Time);
            RunFrames.Until(() => player.Time >= 1.5, "the section's end");
        }
    }

    /// <summary>
    /// Gives back a controller that is prepared and already playing. The settings are put as markup
    /// inside its element; an empty string leaves it without sections. Both components sit on one
    /// object, so the player is found from the controller.
    /// </summary>
    private static (VideoPlayerController, VideoPlayer) Video(string settings)
    {
        var controller = SceneText.Template($"""<V><VideoPlayer/><VideoPlayerController _videoPlayer="." isLoop="true">{settings}</VideoPlayerController></V>""")
            .Instantiate<VideoPlayerController>();
        controller.Setup("Video/Tide.mp4");
        RunFrames.Until(() => controller.isPrepared, "the video");
        controller.Play();
        return (controller, controller.Get<VideoPlayer>()!);
    }

    /// <summary>
    /// No frame is run between the move and the reading, so this gives what the monitor shows at
    /// once.
    /// </summary>
    private string At(float second)
    {
        _stage.UpdateByMusicSecond(second);
        return Shown;
    }

    /// <summary>
    /// The order matters: the level is set before the stage exists, and the floor hangs below the
    /// stage before it is set up, so that the setup can find it. Initialized comes some frames
    /// later, and until then the monitor is not ready for At.
    /// </summary>
    private void Load(int level)
    {
        Object.Add<VolatileContext>();
        ConfigDataModel.Get().GraphicLevel = level;
        _stage = Assets.Get<SceneTemplate>("LivePlaneStage")!.Instantiate<BackgroundPlayer>();
        Assets.Get<SceneTemplate>("StageFloor")!.Instantiate(_stage.Transform);
        _stage.SetupInitializing(100200, 100);
        RunFrames.Until(() => _stage.Initialized, "the stage");
    }
}
