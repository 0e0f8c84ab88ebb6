/*
 * Drives the config screen by taps, wheel turns and keys, and checks what reaches ConfigDataModel,
 * the shown texts and the audio system. A test opens the scene by an address whose query may pick
 * a tab or the story variant, acts on controls by name and then reads Config or Volume. Where a
 * value has to outlive the session, the check comes after Restart.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class SettingsTests : ScreenFixture
{
    /// <summary>For each volume one category of sounds that it changes.</summary>
    private static readonly (string Slider, string Sound)[] Volumes =
    [
        ("LiveBGM", "MUSIC_LIVE"), ("LiveSE", "SE_NOTES"), ("LiveVoice", "V_CHARA_LIVE"),
        ("SystemBGM", "MUSIC_SYS"), ("SystemSE", "SE_SYS"), ("SystemVoice", "V_CHARA_SYS"), ("SystemSystemVoice", "V_Menu_"),
    ];

    /// <summary>
    /// Fetched anew at each use, so no test compares against a model it took before a Restart.
    /// </summary>
    private static ConfigDataModel Config => ConfigDataModel.Get();

    [Fact]
    public void Every_control_writes_its_setting_and_a_restart_keeps_it()
    {
        (string Tab, string Control, string Setting, object Value)[] cases =
        [
            ("Live", "Timing/MinusButton", "TimingAdjustment", -1), ("Live", "LiveMode2", "LiveMode", 2), ("Live", "Graphic4", "GraphicLevel", 4),
            ("Live", "NotesSize/PlusButton", "NoteSize", 105), ("Live", "RouteSize/MinusButton", "LaneDotSize", 95), ("Live", "BrackMode/PlusButton", "BlackMode", 1),
            ("Live", "Se1", "JudgementSEType", ConfigDataEntity.JudgementSEType.Classic), ("Live", "Melody/No", "MelodySE", false), ("Live", "CutIn/No", "CutIn", false),
            ("Live", "Voice/No", "IngameHeroVoice", false), ("Live", "Border/Yes", "BorderLine", true), ("Live", "RailPosition/Yes", "RailPosition", true),
            ("Live", "NotRingEffect/Yes", "NotRingEffect", true), ("Live", "JudgmentText/Yes", "JudgmentText", true), ("Live", "Cell3", "NoteShapePattern", 2),
            ("Sound", "LiveBGM/Bar", "LiveSoundVolBGM", 50), ("Sound", "LiveSE/Bar", "LiveSoundVolSE", 50), ("Sound", "LiveVoice/Bar", "LiveSoundVolVoice", 50),
            ("Sound", "SystemBGM/Bar", "SystemSoundVolBGM", 50), ("Sound", "SystemSE/Bar", "SystemSoundVolSE", 50), ("Sound", "SystemVoice/Bar", "SystemSoundVolVoice", 50),
            ("Sound", "SystemSystemVoice/Bar", "SystemSoundVolSysVoice", 50),
            ("System", "Fps0", "InfoSettingFps", 0), ("System", "NameLabel/Yes", "InfoSettingNameLabel", true), ("System", "FanArt/Yes", "ChangeFanArtTips", true),
            ("Story", "ScrollSpeed2", "StoryTextSpeed", 2), ("Story", "Auto/Yes", "StoryAutoMode", true),
        ];
        Open<ZRNConfigSceneController>("ZRNConfig");
        foreach (var (tab, control, _, _) in cases)
        {
            Tap($"{tab}Tab");
            // The wheel turns one way only, so a tab's cases should follow its list from top to
            // bottom. After ten turns the loop gives up and the Tap below is tried all the same.
            for (var turns = 0; !CanTap(control) && turns < 10; turns++)
            {
                Wheel($"{tab}List", -2);
            }

            Tap(control);
        }

        Back();
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
        Restart();

        // Values are compared as boxed objects, so a case must give the property's own type, such
        // as the enum member for JudgementSEType. A Setting that names no public property throws
        // here.
        Assert.Equal(cases.Select(one => (one.Setting, one.Value)), cases.Select(one => (one.Setting, typeof(ConfigDataModel).GetProperty(one.Setting)!.GetValue(Config)!)));
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Other");
        Assert.All(Volumes, one => Assert.Equal(0.5f, Volume(one.Sound)));

        Tap("Reset");
        TapText("OK");
        // The screen was opened on the Other tab, so the Live tab must be chosen before its texts
        // can be read.
        Tap("LiveTab");
        Assert.Equal(("0", "100", 0, 1f), (Text("Timing/ValueText"), Text("NotesSize/ValueText"), Config.NoteShapePattern, Volume("V_Menu_")));
    }

    [Fact]
    public void Each_volume_changes_its_own_sounds_at_once()
    {
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Sound");
        foreach (var (moved, (slider, _)) in Volumes.Index())
        {
            Tap($"{slider}/Bar");
            // Bars are not put back between rounds, so with moved = 1 the first two categories are
            // at 0.5 and the other five still at 1.
            Assert.Equal(Volumes.Select((_, index) => index <= moved ? 0.5f : 1), Volumes.Select(one => Volume(one.Sound)));

            // A song is heard while the live's music is set, and only then.
            Assert.Equal(slider == "LiveBGM", SoundManager.Instance!.IsCuePlaying("SongTest"));
        }
    }

    [Fact]
    public void The_keyboard_alone_changes_a_volume_and_leaves()
    {
        Open<ZRNConfigSceneController>("ZRNConfig");
        Press(Key.Right, Key.Return, Key.Down, Key.Left, Key.Left, Key.Escape);
        Assert.Equal((90, 0.9f, SceneKeyDef.HomeMenu), (Config.LiveSoundVolBGM, Volume("MUSIC_LIVE"), TopScene));
    }

    [Fact]
    public void All_five_tabs_work_by_keys_alone()
    {
        Open<ZRNConfigSceneController>("ZRNConfig");
        foreach (var name in (string[])["PlusButton", "LiveMode0", "SystemTab", "Fps0", "StoryTab", "ScrollSpeed2", "OtherTab", "Credit"])
        {
            PressByKeys(name);
        }

        Assert.NotNull(TopDialog);
        // The first Escape closes the dialog of Credit, the later one declines the reset: timing
        // ends at 1, where a reset would leave 0.
        Press(Key.Escape);
        PressByKeys("Reset");
        Press(Key.Escape);
        PressByKeys("BackButton");
        Assert.Equal((SceneKeyDef.HomeMenu, 1, 0, 0, 2), (TopScene, Config.TimingAdjustment, Config.LiveMode, Config.InfoSettingFps, Config.StoryTextSpeed));
    }

    [Fact]
    public void A_story_shows_only_its_tabs_and_a_song_may_forbid_the_streamer_mode()
    {
        Open<ZRNConfigSceneController>("ZRNConfig?story=true");
        Assert.Equal([false, true, false, true, false], ((string[])["Live", "Sound", "System", "Story", "Other"]).Select(tab => IsShown($"{tab}Tab")));
        Back();

        Open<ZRNConfigSceneController>("ZRNConfig?tab=System");
        // Cleared after the screen has opened, so the flag has to be looked at when Yes is tapped.
        VolatileContext.Instance.IsEnableStreamerModeOn = false;
        Tap("LiveStream/Yes");
        Assert.NotNull(TopDialog);
        Assert.Equal((false, 0), (Config.StreamerMode, Find<ZRNConfigSegmentedControl>("LiveStream").currentIndex));
    }

    [Fact]
    public void Offline_the_pages_open_and_what_needs_an_address_or_a_server_is_not_offered()
    {
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Other");
        foreach (var (button, words) in ((string, string)[])[("Help", "Kinds of note"), ("Terms", "time server"), ("Credit", "Open Sans"), ("DownloadCache", "already here")])
        {
            Tap(button);
            Assert.Contains(Texts(TopDialog!.Object), text => text.Contains(words));
            Picture($"settings-{button}");
            // Position 1 is the top of the scroll area; dialogs of other types skip this check.
            Assert.True(TopDialog is not WebViewDialog || Find<ScrollArea>("Web/Scroll").VerticalPosition > 0.99f, $"{button} does not begin at its top");
            Back();
        }

        Assert.DoesNotContain((string[])["Inquiry", "RestoreData", "RMinquiry", "PlatformSaveGroup", "RefundSupport"], name => IsShown(name));
        Assert.False(Find<UIButton>("Takeover").Interactable);
    }

    [Fact]
    public void Stored_values_outside_their_range_are_clamped()
    {
        (Config.TimingAdjustment, Config.GraphicLevel, Config.LiveSoundVolSE, Config.BlackMode, Config.StoryTextSpeed) = (999, 77, -5, 9, -1);
        // Out-of-range values are stored and read back after the restart, where the nearest limit
        // replaces them: 999 becomes 50, 77 becomes 4 and -5 becomes 0.
        ConfigDataModel.SaveLocalData();
        Restart();
        Assert.Equal((50, 4, 0, 3, 0), (Config.TimingAdjustment, Config.GraphicLevel, Config.LiveSoundVolSE, Config.BlackMode, Config.StoryTextSpeed));
    }

    /// <summary>
    /// A megabyte is 1,048,576 bytes: 1,500,000 gives 1.4305, shown as 1.43. 3,000 bytes are 0.003
    /// and would round to 0.00, but a small download must still show 0.01.
    /// </summary>
    [Theory]
    [InlineData(1_500_000, "1.43")]
    [InlineData(3_000, "0.01")]
    public void Downloads_are_announced_in_megabytes(long bytes, string shown) => Assert.Equal(shown, ZRNConfigOtherView.Megabytes(bytes));

    /// <summary>
    /// Asks the audio system, not the settings; 1 is full volume and a slider at 50 gives 0.5.
    /// </summary>
    private static float Volume(string category) => AudioSystem.Current.GetVolume(category);
}
