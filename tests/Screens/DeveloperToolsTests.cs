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
        Assert.False(DeveloperTools.IsLoaded);
    }

    [Fact]
    public void Every_panel_opens_and_the_back_key_closes_it()
    {
        OpenMenu();
        foreach (var name in (string[])["Stories", "Web", "GameConfig", "GraphicLevels", "StageItems", "Latency", "Fps", "Resolution", "Quality", "Fog", "Volumes", "Device", "Haptics", "Purchases", "Store"])
        {
            Tap("Show" + name);
            Assert.False(CanTap("Boot"), name);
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
        foreach (var mode in (ChartPlayer.PlayMode[])[ChartPlayer.PlayMode.Casual, ChartPlayer.PlayMode.APAuto, ChartPlayer.PlayMode.UpDown, ChartPlayer.PlayMode.FCFAuto, ChartPlayer.PlayMode.Casual])
        {
            Tap(cell.Find("UpButton")!);
            Assert.Equal(mode, model.IngamePlayMode);
        }

        Tap(cell.Find("DownButton")!);
        Tap("GameConfig/Save");
        Back();
        Tap("ShowGraphicLevels");
        var level = model.GraphicLevels[4];
        Tap(Cell("GraphicLevels", 4).Find("GraphicLevelButton")!);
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
        QualityLevels.Current = 0;
        Seconds(0.1);
        Assert.Equal("VeryLow", Text("Label", Find<ToggleGroup>("Quality").Chosen!.Object));
        Back();

        Tap("ShowFog");
        Tap("FogSwitch");
        Assert.False(Surroundings.ShowsFog);
        Back();

        Tap("ShowVolumes");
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
    public void The_store_viewer_masks_secrets_and_shows_markup_as_text()
    {
        OpenMenu();
        ServerDataSave.WriteJson("""{"token":"secret","playerName":"<b>Kit","boostPointRecoveryDt":"1677816727","regDt":"1677816727","a":{"list":[{"x":1},{"x":2}]}}""", "PlayerLogin");
        Tap("ShowStore");
        var rows = Text("StoreViewer/Rows");
        Assert.DoesNotContain("secret", rows);
        Assert.Contains("<b>Kit", rows);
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
        Assert.Equal(before, ServerDataSave.GetJson("Card"));

        Tap("Complete");
        TapText("OK");
        Until(() => MainScene is not BootMenuController, "the restart");
        Assert.NotEqual(before, ServerDataSave.GetJson("Card"));
        Assert.Equal(before, File.ReadAllText(Path.Combine(DataFolder.Path, "SavedServerData.backup1", "Card.json")));
    }

    [Fact]
    public void Deleting_the_local_data_restarts_with_the_defaults()
    {
        OpenMenu();
        Tap("ShowGameConfig");
        Tap(Cell("GameConfig", 1).Find("UpButton")!);
        Tap("GameConfig/Save");
        Back();
        Tap("Delete");
        TapText("OK");
        Until(() => MainScene is not BootMenuController, "the restart");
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
        Input.Add(new InputEvent(InputKind.PointerDown, GameTime.RealNow) { Position = at });
        Seconds(0.05);
        var marks = DebugEffectDrawer.Instance!.Object.GetAllInChildren<DebugEffectBase>();
        Assert.Equal(2, marks.Count);
        Assert.All(marks, mark => Assert.Equal(at.X, mark.Transform.Position.X, 0.01));
        Input.Add(new InputEvent(InputKind.PointerUp, GameTime.RealNow) { Position = at });
        Seconds(0.3);
        Assert.DoesNotContain(marks, mark => mark.Object.IsActive);
    }

    [Fact]
    public void A_live_is_profiled_and_its_panel_ends_it_with_a_forced_rank()
    {
        OpenMenu();
        Tap("ShowProfiler");
        Tap("Menu/CloseButton");
        Tap("LogSwitch");
        VolatileContext.Instance.IsRetry = true;
        Tap("Hardest3");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the live");
        Tap("DebugButton");
        Seconds(2.5);
        Assert.StartsWith("Sec:", Text("SecText"));
        Assert.Equal("Counting...", Text("Profiler/Average"));

        Press(Key.F1);
        Tap("ShowPostEffects");
        Assert.Contains("Bloom", Texts());
        Press(Key.F1);

        Tap("RankChoice");
        Tap(Find<Transform>("Dropdown List").Object.GetAllInChildren<Toggle>()[1].Object);
        Assert.Equal(10000, IngameDebugManager.Instance!.GetDebugDummyRankData().Score);
        Tap("DebugResult");
        Until(() => Text("Profiler/Average").StartsWith("FPS Average:", StringComparison.Ordinal), "the end of the live");
        Finish(DataFolder.WhenIdle());
        Assert.Matches(@"^(\d+,)+$", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(DataFolder.Path, "logs"), "*_FpsLog*.csv"))));

        Press(Key.F2);
        Until(() => MainScene is BootMenuController && CanTap("Samples"), "the boot menu");
    }

    [Fact]
    public void Switches_reach_a_running_live_and_its_panel_restarts_it()
    {
        OpenMenu();
        Press(Key.F1);
        VolatileContext.Instance.IsRetry = true;
        Tap("Hardest3");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the live");
        var live = MainScene!;
        var stage = live.Get<ChartPlayer>()!.BgPlayer!;
        Tap("DebugButton");
        Tap("NetTest");
        Assert.True(IsShown("NetLamp"));
        Array.ForEach(["PacketScore", "PacketSkill", "PacketFever", "ComboSwitch"], name => Tap(name));
        Assert.True(IngameDebugManager.Instance!.IsComboNotePos);
        Until(() => !IsShown("NetLamp"), "the end of the flash");

        Press(Key.F1);
        Tap("ShowResolution");
        Tap("Resolution/Quarter");
        Back();
        Assert.Equal(0.25f, stage.RenderTargetScaler!.ScreenScale);

        Tap("ShowGraphicLevels");
        Tap(Cell("GraphicLevels", 0).Find("UpButton")!);
        var floors = DeveloperTools.FindAll<PlaneReflection>();
        foreach (var isOn in (bool[])[false, true])
        {
            foreach (var effect in Enumerable.Range(1, 7))
            {
                Tap(Cell("GraphicLevels", effect).Find("UpButton")!);
            }

            Assert.Equal(isOn, floors.Exists(floor => floor.Enabled));
        }

        Back();
        Tap("FeverSwitch");
        Tap("UiSwitch");
        Assert.Equal((false, false), (IngameSettingsAsset.UseAsset!.FeverModeActive, DeveloperTools.FindAll<Camera>().Single(camera => camera.Name == "UICamera").Enabled));
        Tap("FeverSwitch");
        Tap("UiSwitch");
        Press(Key.F1);
        Tap("DebugRetry");
        Until(() => MainScene != live && TopScene == "MatchingMenu", "the choice of a difficulty");
    }

    [Theory]
    [InlineData(1 / 60f, "16.666")]
    [InlineData(0.00105f, "1.050")]
    public void Milliseconds_are_cut_not_rounded(float seconds, string text) => Assert.Equal(text, new StringBuilder().AddMsecFromSec(seconds).ToString());

    [Fact]
    public void Kinds_of_cell_that_no_panel_places_step_through_their_values_too()
    {
        OpenMenu();
        Tap("ShowStageItems");
        var cell = Cell("StageItems", 0).Get<DebugGameConfigCellView>()!;
        Assert.Equal("AutoJust", Last(new DebugGameConfigCellPresenter_NoteSEPlayMethod()));
        Assert.Equal("QB2", Last(new DebugGameConfigCellPresenter_HoldNoteEndTiming()));
        Assert.Equal("1", Last(new DebugGameConfigCellPresenter_NoteLineOffset()));
        Assert.Equal(FormattableString.Invariant($"{ZRNConfigSceneAsset.Instance!.BlackModeAlphaList[^1]}"), Last(new DebugGameConfigCellPresenter_BlackScreenAlphaIndex()));

        string Last<T>(DebugGameConfigCellPresenterGenericsBase<T> presenter)
        {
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

    private SceneObject Cell(string panel, int index) => Find<Transform>(panel + "/Column").Children[index].Object;
}
