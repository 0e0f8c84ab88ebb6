/*
 * Presses through the debug menu and checks what that does to models, settings, a running stage
 * and the files on disk. OpenMenu goes to the boot menu and presses F1; StartLive presses F1 again
 * to close the menu and lets PlayHardest3 bring a song to the playing state. As the same key opens
 * and closes the menu, a test must keep track of which state it is in. Cell finds a row by its
 * place in a panel's column, so the indices used here depend on the order of those rows.
 */
using System.Text;
using MLProfiling;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>The debug menu and its panels, pressed as a developer would.</summary>
public sealed class DeveloperToolsTests : ScreenFixture
{
    [Fact]
    public void A_player_has_no_developer_tools()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Press(Key.F1);
        // F1 opens the menu from the boot menu, but on a player's home screen it must not even
        // load the tools.
        Assert.False(DeveloperTools.IsLoaded);
    }

    [Fact]
    public void Every_panel_opens_and_the_back_key_closes_it()
    {
        OpenMenu();
        foreach (var name in (string[])["Stories", "Web", "GameConfig", "GraphicLevels", "StageItems", "Latency", "Fps", "Resolution", "Quality", "Fog", "Volumes", "Device", "Haptics", "Purchases", "Store"])
        {
            Tap("Show" + name);
            // Boot is a button of the menu underneath, so whether it can be tapped tells if a
            // panel covers the menu. The name goes into the assertion to show which panel failed.
            Assert.False(CanTap("Boot"), name);
            Picture("Dev" + name);
            Back();
            Assert.True(CanTap("Boot"), name);
        }
    }

    [Fact]
    public void Cells_wrap_around_and_cope_with_a_stored_value_outside_their_list()
    {
        OpenMenu();
        var model = DebugGameConfigModel.Get();
        model.IngamePlayMode = ChartPlayer.PlayMode.Auto;
        Tap("ShowGameConfig");
        var cell = Cell("GameConfig", 5);
        Assert.Equal(("(Auto)", ChartPlayer.PlayMode.Auto), (Text("ValueText", cell), model.IngamePlayMode));
        // Auto is not in the cell's list, so the first press enters the list at its start, Casual.
        // Three more presses reach FCFAuto, the last, and the fifth wraps around to Casual.
        foreach (var mode in (ChartPlayer.PlayMode[])[ChartPlayer.PlayMode.Casual, ChartPlayer.PlayMode.APAuto, ChartPlayer.PlayMode.UpDown, ChartPlayer.PlayMode.FCFAuto, ChartPlayer.PlayMode.Casual])
        {
            Tap(cell.Find("UpButton")!);
            Assert.Equal(mode, model.IngamePlayMode);
        }

        // Down from Casual, the first value, wraps to FCFAuto, the last. That is the value saved
        // here and expected again after the restart.
        Tap(cell.Find("DownButton")!);
        Tap("GameConfig/Save");
        Picture("DevSaved");
        Back();
        Tap("ShowGraphicLevels");
        var level = model.GraphicLevels[4];
        Tap(Cell("GraphicLevels", 4).Find("GraphicLevelButton")!);
        // The levels run from 0 to 4, so a press on 4 leads back to 0.
        Assert.Equal((level + 1) % 5, model.GraphicLevels[4]);

        Restart();
        Assert.Equal(ChartPlayer.PlayMode.FCFAuto, DebugGameConfigModel.Get().IngamePlayMode);
    }

    [Fact]
    public void Views_apply_what_is_chosen_and_follow_changes_made_elsewhere()
    {
        OpenMenu();
        Tap("ShowFps");
        Tap("Fps30");
        Assert.Equal(30, GameTime.TargetFrameRate);
        Back();

        Tap("ShowQuality");
        Assert.Equal(2, QualityLevels.Current);
        TapText("Ultra");
        Assert.Equal(5, QualityLevels.Current);
        // Changed from outside while the panel is open. The view has to notice this by itself, so
        // a little time passes before its chosen toggle is read.
        QualityLevels.Current = 0;
        Seconds(0.1);
        Assert.Equal("VeryLow", Text("Label", Find<ToggleGroup>("Quality").Chosen!.Object));
        Back();

        Tap("ShowFog");
        Tap("FogSwitch");
        Assert.False(Surroundings.ShowsFog);
        Back();

        Tap("ShowVolumes");
        // The volume is a share from 0 to 1 and the label a percentage, so 0.25 has to appear as
        // 25.
        AudioSystem.Current.SetVolume("MUSIC_LIVE", 0.25f);
        Seconds(0.1);
        Assert.Equal("25", Text("ValueText", Cell("Volumes", 0)));
        Back();

        Tap("ShowWeb");
        Tap("Sample3");
        Tap("LoadHtml");
        Assert.IsType<WebViewDialog>(TopDialog);
        Assert.False(IsShown("Boot"));
    }

    [Fact]
    public void The_timing_view_and_a_volume_slider_store_what_they_show()
    {
        OpenMenu();
        var clock = BeatSyncManager.Instance!;
        Tap("ShowLatency");
        Tap("Latency/Use");
        Drag("Latency/Offset", 600, 0);
        Tap("Latency/Up");
        Tap("Latency/Down");
        Assert.Equal((true, 99, "99"), (clock.UseDebugTimingAdjustmentValue, clock.DebugTimingAdjustmentValue, Text("Latency/Amount")));
        Back();

        // Changed while the panel is closed. Opened again, it must read the clock anew and not
        // show the 99 it had before.
        clock.DebugTimingAdjustmentValue = -3;
        Tap("ShowLatency");
        Assert.Equal("-3", Text("Latency/Amount"));
        Back();

        Tap("ShowVolumes");
        // The tap lands in the middle of the slider, which gives about half the volume.
        Tap("ValueSlider", Cell("Volumes", 2));
        Assert.Equal(0.5, AudioSystem.Current.GetVolume("BGM"), 0.01);
        Assert.Equal("50", Text("ValueText", Cell("Volumes", 2)));
    }

    [Theory]
    [InlineData("Small", 640, 360)]
    [InlineData("Medium", 960, 540)]
    [InlineData("Original", 1280, 720)]
    public void A_size_button_resizes_the_window(string button, int width, int height)
    {
        OpenMenu();
        Tap("ShowResolution");
        var control = Find<Button>("Sizes/" + button);
        Offscreen.Borrow((window, _) =>
        {
            // None of the three expected sizes is 800 by 600, so a button that does nothing makes
            // the test fail.
            window.SetSize(800, 600);
            control.Clicked.Raise();
            Assert.Equal((width, height), (window.Width, window.Height));
        });
    }

    [Fact]
    public void The_game_config_and_the_sliders_change_a_running_live()
    {
        OpenMenu();
        var chart = StartLive();
        var stage = chart.BgPlayer!;
        Press(Key.F1);
        Tap("ShowGameConfig");
        (int Cell, Func<object> Effect, object Before, object After)[] switches =
        [
            (0, () => IsShown("DebugButton"), true, false),
            (1, () => DeveloperTools.FindAll<Camera>().Single(camera => camera.Name == "Note3DCamera").LayerMask == 0, false, true),
            (2, () => DeveloperTools.FindAll<IngameUIAvatarController>().Count, 1, 0),
            (3, () => IsShown("ScoreText"), true, false),
            (5, () => chart.PlayModeInUserAutoButtonOff, ChartPlayer.PlayMode.Casual, ChartPlayer.PlayMode.APAuto),
            (6, () => DeveloperTools.FindAll<SpringBone>().Select(bone => (int)bone.UpdateRate).Distinct().Single(), 90, 120),
            (7, () => chart.EnableDebugFever, false, true),
        ];
        // One press of Up in each listed row has to turn the first value into the second. The
        // effects are functions, so each reading looks at the running stage afresh, and the row
        // number in the tuple shows which switch failed. In row 5, for example, the mode goes from
        // Casual to APAuto, the same step as in the cell's cycle.
        foreach (var (cell, effect, before, after) in switches)
        {
            Assert.Equal((cell, before), (cell, effect()));
            Tap(Cell("GameConfig", cell).Find("UpButton")!);
            Assert.Equal((cell, after), (cell, effect()));
        }

        Back();
        Tap("ShowResolution");
        Tap("RenderScale");
        Back();
        // RenderScale was tapped in its middle, hence a scale of about 0.5 on the stage that is
        // already running.
        Assert.Equal(0.5, stage.RenderTargetScaler!.ScreenScale, 0.01);

        Tap("ShowPostEffects");
        var bloom = DeveloperTools.FindAll<PostVolume>()[0].UsedProfile!.Find<Bloom>()!;
        // The row is found by its caption, so this check does not depend on the order of the
        // effects in the column.
        var row = Find<Transform>("PostEffects/Column").Children.Single(child => Text("CategoryText", child.Object) == "Bloom").Object;
        // Whether bloom starts on depends on the profile in use, so the test only asks that the
        // switch reverses it.
        var wasOn = bloom.active;
        Tap("ValueSlider", row);
        Tap("Switch", row);
        Assert.Equal(0.255, bloom.resolutionScale.Value, 0.01);
        Assert.NotEqual(wasOn, bloom.active);
    }

    [Theory]
    [InlineData(0, 24, 1)]
    [InlineData(2, 12, 0.5)]
    [InlineData(3, 0, 0)]
    public void Stage_items_thin_the_lights_of_the_next_live(int steps, int beams, double penLights)
    {
        OpenMenu();
        Tap("ShowStageItems");
        // Rows 0 and 1 are stepped together, one for the beams and one for the pen lights. No step
        // leaves 24 beams and a full share, two steps halve both, and three bring both to zero.
        // The steps come before the song starts, since they are meant for the next live.
        for (var step = 0; step < steps; step++)
        {
            Tap(Cell("StageItems", 0).Find("UpButton")!);
            Tap(Cell("StageItems", 1).Find("UpButton")!);
        }

        Back();
        var stage = StartLive().BgPlayer!;
        Seconds(3);
        Picture($"DevStageItems{steps}");
        // Lights are recognised by the name of their parent. Inactive ones are collected too, and
        // the count below then goes by each light's own switch.
        var lights = stage.Object.GetAllInChildren<Transform>(includeInactive: true).FindAll(one => one.Parent?.Name is "FloorBeams" or "TopBeams" or "HouseBeams" or "Lasers");
        Assert.Equal(beams, lights.Count(light => light.Object.ActiveSelf));
        Assert.Equal(penLights, DeveloperTools.FindAll<AudienceRows>()[0].SharedMaterial!.GetFloat("_LightShare"));
    }

    [Fact]
    public void The_store_viewer_masks_secrets_and_shows_markup_as_text()
    {
        OpenMenu();
        // One document holds all the cases: a token to hide, a tag that is never closed, two keys
        // with the same time value, and a nested list.
        ServerDataSave.WriteJson("""{"token":"secret","playerName":"<b>Kit","boostPointRecoveryDt":"1677816727","regDt":"1677816727","a":{"list":[{"x":1},{"x":2}]}}""", "PlayerLogin");
        Tap("ShowStore");
        var rows = Text("StoreViewer/Rows");
        Assert.DoesNotContain("secret", rows);
        Assert.Contains("<b>Kit", rows);
        // The two keys hold the same number, but only regDt is turned into a readable date; this
        // one is shown as it is stored.
        Assert.Contains("BP回復時間 : 1677816727", rows);
        Assert.Contains("獲得時刻 : " + ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(1677816727), rows);
        TapText("list");
        TapText("list");
        Assert.Equal("x : 1 \nx : 2", Text("StoreViewer/Rows").TrimEnd());
    }

    [Fact]
    public void Unlocking_everything_asks_first_and_keeps_a_copy()
    {
        OpenMenu();
        var before = ServerDataSave.GetJson("Card");
        Tap("Complete");
        TapText("Cancel");
        // Cancel must leave the cards untouched, which also keeps the text read at the start valid
        // for the comparisons after OK.
        Assert.Equal(before, ServerDataSave.GetJson("Card"));

        Tap("Complete");
        TapText("OK");
        Until(() => MainScene is not BootMenuController, "the restart");
        Assert.NotEqual(before, ServerDataSave.GetJson("Card"));
        // The backup has to hold the cards as they were before the unlocking, character for
        // character.
        Assert.Equal(before, File.ReadAllText(Path.Combine(DataFolder.Path, "SavedServerData.backup1", "Card.json")));
    }

    [Fact]
    public void Deleting_the_local_data_restarts_with_the_defaults()
    {
        OpenMenu();
        Tap("ShowGameConfig");
        // A value other than the default is saved first. Without it the last check would pass even
        // if nothing had been deleted.
        Tap(Cell("GameConfig", 1).Find("UpButton")!);
        Tap("GameConfig/Save");
        Back();
        Tap("Delete");
        TapText("OK");
        Until(() => MainScene is not BootMenuController, "the restart");
        // Starting once more makes the model load again, so the check sees what is left on disk
        // and not a value still in memory.
        Restart();
        Assert.True(DebugGameConfigModel.Get().ShowIngameNoteObjects);
    }

    [Fact]
    public void The_touch_overlay_marks_a_finger_until_it_lifts()
    {
        OpenMenu();
        Tap("TouchSwitch");
        Assert.Equal("Hide DebugTapEffect", Text("TouchSwitch/Label"));
        var at = new System.Numerics.Vector2(200, 100);
        // The press is put in by hand, without its release, so that the finger stays down while
        // the marks are examined.
        Input.Add(new InputEvent(InputKind.PointerDown, GameTime.RealNow) { Position = at });
        Seconds(0.05);
        var marks = DebugEffectDrawer.Instance!.Object.GetAllInChildren<DebugEffectBase>();
        Assert.Equal(2, marks.Count);
        Assert.All(marks, mark => Assert.Equal(at.X, mark.Transform.Position.X, 0.01));
        Picture("DevTouches");
        Input.Add(new InputEvent(InputKind.PointerUp, GameTime.RealNow) { Position = at });
        Seconds(0.3);
        // These are the same objects that were collected while the finger was down, so the check
        // is that they were switched off.
        Assert.DoesNotContain(marks, mark => mark.Object.IsActive);
    }

    [Fact]
    public void A_live_is_profiled_and_its_panel_ends_it_with_a_forced_rank()
    {
        OpenMenu();
        Tap("ShowProfiler");
        Tap("Menu/CloseButton");
        Tap("LogSwitch");
        // The menu was closed with its own button, so the song is started directly; StartLive
        // would press F1 and open the menu again.
        PlayHardest3();
        Tap("DebugButton");
        Seconds(2.5);
        Picture("DevLivePanel");
        Assert.StartsWith("Sec:", Text("SecText"));
        Assert.Equal("Counting...", Text("Profiler/Average"));

        Press(Key.F1);
        Tap("ShowPostEffects");
        Picture("DevPostEffects");
        Assert.Contains("Bloom", Texts());
        Press(Key.F1);

        Tap("RankChoice");
        Tap(Find<Transform>("Dropdown List").Object.GetAllInChildren<Toggle>()[1].Object);
        Assert.Equal(10000, IngameDebugManager.Instance!.GetDebugDummyRankData().Score);
        // Taken before the result is forced, to show afterwards that a forced rank neither changes
        // the stored scores nor counts as a new record.
        var scores = ServerDataSave.GetJson("PlayerAssetScore");
        Tap("DebugResult");
        Until(() => Text("Profiler/Average").StartsWith("FPS Average:", StringComparison.Ordinal), "the end of the live");
        // The log may still be on its way to the disk when the average appears, so the data folder
        // has to be idle before the file is read.
        Finish(DataFolder.WhenIdle());
        // Exactly one log is allowed, and it holds a single row of whole numbers, each followed by
        // a comma.
        Assert.Matches(@"^(\d+,)+$", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(DataFolder.Path, "logs"), "*_FpsLog*.csv"))));
        Until(() => IsShown("Rank/S"), "the forced rank");
        Picture("DevForcedRank");
        Assert.Equal((scores, false), (ServerDataSave.GetJson("PlayerAssetScore"), IsShown("NewRecord")));

        Press(Key.F2);
        Until(() => MainScene is BootMenuController && CanTap("Samples"), "the boot menu");
    }

    [Fact]
    public void A_live_during_which_the_profiler_was_hidden_leaves_no_log()
    {
        OpenMenu();
        Tap("ShowProfiler");
        Press(Key.F1);
        Tap("LogSwitch");
        Press(Key.F1);
        // The same button hides the profiler again. This comes after logging was switched on and
        // before the live begins, so there is nothing to measure although a log was asked for.
        Tap("ShowProfiler");
        // The start and end of a live are reported by hand, so no song has to be played.
        ProfilingUI.IngameStarted();
        Seconds(2);
        ProfilingUI.IngameFinished();
        Tap("ShowProfiler");
        Assert.Equal("Nothing was measured in the last live", Text("Profiler/Average"));
        // A write still waiting would make the missing folder prove nothing, so the data folder
        // must be idle first.
        Finish(DataFolder.WhenIdle());
        Assert.False(Directory.Exists(Path.Combine(DataFolder.Path, "logs")));
    }

    [Fact]
    public void Switches_reach_a_running_live_and_its_panel_restarts_it()
    {
        OpenMenu();
        var stage = StartLive().BgPlayer!;
        var live = MainScene!;
        Tap("DebugButton");
        Tap("NetTest");
        Assert.True(IsShown("NetLamp"));
        Array.ForEach(["PacketScore", "PacketSkill", "PacketFever", "ComboSwitch"], name => Tap(name));
        Assert.True(IngameDebugManager.Instance!.IsComboNotePos);
        // The lamp only flashes, so the test first sees it lit and then waits until it has gone
        // out by itself.
        Until(() => !IsShown("NetLamp"), "the end of the flash");

        Press(Key.F1);
        Tap("ShowResolution");
        Tap("Resolution/Quarter");
        Back();
        Assert.Equal(0.25f, stage.RenderTargetScaler!.ScreenScale);

        Tap("ShowGraphicLevels");
        Tap(Cell("GraphicLevels", 0).Find("UpButton")!);
        var (graphics, monitor, floors) = (stage.GraphicLevelController!, stage.ScreenContentsController!, DeveloperTools.FindAll<PlaneReflection>());
        Func<bool>[] effects =
        [
            () => graphics.BGPostProcessProfile!.Find<Bloom>()!.active,
            () => graphics.CharaPostProcessProfile!.Find<ColorGrading>()!.active,
            () => graphics.CharaPostProcessProfile!.Find<Flare>()!.active,
            () => graphics.CharaPostProcessProfile!.Find<DepthOfField>()!.active,
            () => graphics.NotePostProcessProfile!.Find<Bloom>()!.active,
            () => !monitor.FixedJacket,
            () => floors.Exists(floor => floor.Enabled),
        ];
        // Effect 0 belongs to row 1, effect 1 to row 2, and so on to row 7. In the first round one
        // press must turn each effect off, and in the second round another press must turn it on
        // again.
        foreach (var isOn in (bool[])[false, true])
        {
            foreach (var (index, isShown) in effects.Index())
            {
                Tap(Cell("GraphicLevels", index + 1).Find("UpButton")!);
                Assert.Equal((index, isOn), (index, isShown()));
            }
        }

        // The sizes themselves are not checked, only that each changes, so both are read right
        // before the two presses.
        var (monitorScale, sceneScale) = (monitor.ScreenScaleFactor, stage.RenderTargetScaler.FixedScale);
        Tap(Cell("GraphicLevels", 8).Find("UpButton")!);
        Tap(Cell("GraphicLevels", 9).Find("UpButton")!);
        Assert.NotEqual(monitorScale, monitor.ScreenScaleFactor);
        Assert.NotEqual(sceneScale, stage.RenderTargetScaler.FixedScale);
        Back();
        Tap("FeverSwitch");
        Tap("UiSwitch");
        Assert.Equal((false, false), (IngameSettingsAsset.UseAsset!.FeverModeActive, DeveloperTools.FindAll<Camera>().Single(camera => camera.Name == "UICamera").Enabled));
        Tap("FeverSwitch");
        Tap("UiSwitch");
        Press(Key.F1);
        Tap("DebugRetry");
        // The scene noted at the start is compared too, so that the choice has to come from a new
        // scene and not from the live that was running.
        Until(() => MainScene != live && TopScene == "MatchingMenu", "the choice of a difficulty");
    }

    /// <summary>
    /// A sixtieth of a second is 16.6667 ms, which rounding would turn into 16.667 and cutting
    /// leaves at 16.666. The second case shows that three decimals are written even when the last
    /// is a zero.
    /// </summary>
    [Theory]
    [InlineData(1 / 60f, "16.666")]
    [InlineData(0.00105f, "1.050")]
    public void Milliseconds_are_cut_not_rounded(float seconds, string text) => Assert.Equal(text, new StringBuilder().AddMsecFromSec(seconds).ToString());

    [Fact]
    public void Kinds_of_cell_that_no_panel_places_step_through_their_values_too()
    {
        OpenMenu();
        Tap("ShowStageItems");
        // Any cell will do as the view. The presenters are attached to this one in turn, and its
        // label shows the result of each.
        var cell = Cell("StageItems", 0).Get<DebugGameConfigCellView>()!;
        Assert.Equal("AutoJust", Last(new DebugGameConfigCellPresenter_NoteSEPlayMethod()));
        Assert.Equal("QB2", Last(new DebugGameConfigCellPresenter_HoldNoteEndTiming()));
        Assert.Equal("1", Last(new DebugGameConfigCellPresenter_NoteLineOffset()));
        Assert.Equal(FormattableString.Invariant($"{ZRNConfigSceneAsset.Instance!.BlackModeAlphaList[^1]}"), Last(new DebugGameConfigCellPresenter_BlackScreenAlphaIndex()));

        string Last<T>(DebugGameConfigCellPresenterGenericsBase<T> presenter)
        {
            // A presenter starts at its first value here, so one step down wraps to the last one.
            // The alpha case spells this out by expecting the final entry of its list.
            presenter.Init(cell, default!, "", null, false, null, 0, 0, null);
            presenter.OnDownButtonClicked();
            return Text("ValueText", cell.Object);
        }
    }

    private void OpenMenu()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        Press(Key.F1);
    }

    /// <summary>Closes the debug menu and starts a song on the 3D stage.</summary>
    private ChartPlayer StartLive()
    {
        // The debug menu has to be open when this is called, since F1 would otherwise open it
        // instead of closing it.
        Press(Key.F1);
        PlayHardest3();
        return MainScene!.Get<ChartPlayer>()!;
    }

    private void PlayHardest3()
    {
        Tap("Hardest3");
        // The state alone is not enough: the button must also be within reach before it is tapped.
        // The wait after the tap makes sure that callers find a song which is already playing.
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.DifficultySelect } && CanTap("Decide"), "the choice of the difficulty");
        Tap("Decide");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the live");
    }

    /// <summary>
    /// Rows count from 0 in the order of the column, so a row added or moved in a panel shifts the
    /// indices used by the tests.
    /// </summary>
    private SceneObject Cell(string panel, int index) => Find<Transform>(panel + "/Column").Children[index].Object;
}
