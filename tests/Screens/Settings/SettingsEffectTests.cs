/*
 * Changes settings, mostly through their screen, and measures the effect where a player would meet
 * it: in a live, at the home, on the loading screen and in a story. Most tests take a reading with
 * the usual settings first and compare it with one taken afterwards, so they do not rest on
 * absolute values. StartLive enters a song directly, while LookOfLive goes through the menus to a
 * chart with sides. Where the game offers no public value, Field reads a private one by name.
 */
using System.Reflection;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>What the settings do to the rest of the game, and the ways into and out of their screen.</summary>
public sealed class SettingsEffectTests : StoryFixture
{
    private static ConfigDataModel Config => ConfigDataModel.Get();

    [Fact]
    public void The_next_live_follows_the_settings()
    {
        (Action Change, string Name, Func<ChartPlayer, object> Read)[] cases =
        [
            (() => Config.NoteSize = 150, "note size", chart => chart.NoteScale),
            (() => Config.NoteShapePattern = 2, "look", _ => NoteShapes.ChooseIndex()),
            (() => Config.JudgementSEType = ConfigDataEntity.JudgementSEType.Classic, "hit sounds", chart => chart.NoteSEPlayMethod),
            (() => Config.MelodySE = false, "melody", chart => chart.NoteSEController.IsJudgementPitchEnable),
            (() => Config.IngameHeroVoice = false, "voices", chart => Field(Field(chart, "_cues"), "_playableHeroVoiceByPlayerConfig")),
            (() => Config.RailPosition = true, "shifted lane", chart => PlaceInPicture(((LaneObjects)Field(chart, "_lane")).Graph)),
            (() => Config.JudgmentText = true, "grades at the marker", chart => Field(chart.NotesEffectPooler!, "_isMoveEffect")),
            (() => Config.InfoSettingFps = 0, "frame rate", _ => GameTime.TargetFrameRate),
        ];
        // The first live supplies the usual values. The settings are changed while it runs, but
        // they are read from a second live, as that is the one that has to follow them.
        var chart = StartLive();
        // ToList reads the values now. A lazy query would run after the changes, against whatever
        // chart holds by then.
        var before = cases.Select(one => one.Read(chart)).ToList();

        Array.ForEach(cases, one => one.Change());
        chart = StartLive();
        // Collects the names of settings whose reading stayed the same, so a failure lists the
        // ones without effect.
        Assert.Empty(cases.Where((one, index) => one.Read(chart).Equals(before[index])).Select(one => one.Name));
    }

    /// <summary>Lane and camera may both move: what counts is where the player sees a note, here in shares of the picture.</summary>
    private static float PlaceInPicture(LaneGraph lane)
    {
        var view = Assets.Get<SceneTemplate>("LaneView")!.Instantiate();
        view.Get<LaneFlight>()!.Place(lane, 10);
        // Rounded to a tenth of the picture: a shift too small to matter counts as no change.
        var height = MathF.Round(view.GetInChildren<Camera>()!.ToViewport(lane.GetWorldPosition(10)).Y, 1);
        view.DestroyNow();
        return height;
    }

    [Fact]
    public void The_live_shows_the_dividing_line_larger_lane_dots_and_no_timing_rings_as_chosen()
    {
        // Taken before the settings are touched, as the dot size is judged only by its ratio to
        // this one. Ten steps up must make the dots 1.5 times as large.
        var usual = LookOfLive("settings-live-usual");
        Open<ZRNConfigSceneController>(SceneKeyDef.Config);
        Tap("Border/Yes");
        Tap("NotRingEffect/Yes");
        Array.ForEach(new int[10], _ => Tap("RouteSize/PlusButton"));
        Back();
        var chosen = LookOfLive("settings-live-chosen");

        Assert.Equal((false, true), (usual.HasLine, usual.HasRings));
        Assert.Equal((true, false), (chosen.HasLine, chosen.HasRings));
        Assert.Equal(1.5f, chosen.DotSize / usual.DotSize, 0.01f);
    }

    [Fact]
    public void Names_at_the_home_take_turns_with_labels_until_they_are_always_shown()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        // Proves first that labels do take turns with names by default. Without this, the loop
        // below could pass at a home that has no labels.
        Until(() => HidesAName(), "a label in place of a name");
        Picture("settings-names-usual");
        Tap("OutgameHeader/ConfigButton");
        Tap("SystemTab");
        Picture("settings-system");
        Tap("NameLabel/Yes");
        Back();
        // Forty looks, 0.25 s apart, cover ten seconds, so that a label's turn would be caught.
        for (var i = 0; i < 40; i++)
        {
            Seconds(0.25);
            Assert.False(HidesAName());
        }

        Picture("settings-names-chosen");

        // A name counts as hidden when it is not fully opaque while the label of the same frame
        // is.
        static bool HidesAName() => DeveloperTools.FindAll<ZRNAvatarFrame>().Exists(frame => ((AlphaGroup)Field(frame, "_canvasName")).Alpha < 1 && ((AlphaGroup)Field(frame, "_canvasLabel")).Alpha == 1);
    }

    [Theory]
    [InlineData("Yes", true)]
    [InlineData("No", false)]
    public void A_click_on_a_loading_tip_shows_the_next_or_keeps_it(string choice, bool turns)
    {
        Open<ZRNConfigSceneController>("ZRNConfig?tab=System");
        Tap("FanArt/" + choice);
        Back();
        Open<ZRNLoadingController>(SceneKeyDef.LoadingScene);
        var first = Tip();
        // Waits for a change that needs no click, so the tip read next has just appeared and its
        // own time has only begun.
        Until(() => Tip() is { } next && next != first, "a tip that comes by itself");

        var shown = Tip();
        Player.Tap(Canvas.ScreenSize / 2);
        // Half a second is meant to be too short for a change that comes by itself, so a new tip
        // must come from the click. With the setting off, the clicked tip has to last for 25 s.
        Seconds(turns ? 0.5 : 25);
        // A tip that has vanished would also differ from the one shown and pass for the next one.
        Assert.NotNull(Tip());
        Assert.Equal(turns, Tip() != shown);

        static string? Tip() => Texts(Find("TipsRoot")).LastOrDefault();
    }

    [Fact]
    public void The_next_story_types_at_the_chosen_speed()
    {
        var (slow, fast) = (SecondsToType("ScrollSpeed0"), SecondsToType("ScrollSpeed2"));
        Assert.True(slow > fast * 1.5, $"A line took {slow} s at the lowest speed and {fast} s at the highest");

        double SecondsToType(string speed)
        {
            const string line = "A line that is long enough to take its time.";
            Open<ZRNConfigSceneController>("ZRNConfig?tab=Story");
            Tap(speed);
            Back();
            Play("> " + line);
            // The message already holds the full text while its letters are still appearing, so
            // the clock starts here and stops when the window is idle.
            Until(() => Message.PlainText == line, "the line");
            var start = GameTime.RealNow;
            Until(Window.IsIdle, "the last letter");
            var seconds = GameTime.RealNow - start;
            // Finishes the story and returns to the home, so that the second measurement starts
            // under the same conditions as the first.
            Read(line);
            TapStory();
            WaitForHome();
            return seconds;
        }
    }

    [Fact]
    public void The_header_the_song_list_and_a_story_open_the_settings_and_go_on_afterwards()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Tap("OutgameHeader/ConfigButton");
        Assert.True(IsShown("LiveView"));
        Back();
        Tap("ToSongSelect");
        Tap("StreamerModeButton");
        Tap("LiveStream/Yes");
        Tap("Settings/BackButton");
        Assert.Equal((true, true), (Config.StreamerMode, CanTap("StreamerModeButton")));

        // Two lines, so that the story is still going on at the first one when the settings are
        // opened from its menu.
        Play("> a;> b");
        Read("a");
        Settle();
        Tap("MenuButton");
        Tap("Menu/ConfigButton");
        Tap("Settings/Auto/Yes");
        Back();
        Assert.Equal(SceneKeyDef.StoryPlay, TopScene);
        // The choice was made in the settings screen, and the story's own menu must show it
        // without a restart.
        Assert.True(Find<Toggle>("Menu/Auto").IsOn);
    }

    [Fact]
    public void Freeing_space_and_the_tutorial_live_both_lead_home_and_keep_the_settings()
    {
        Open<ZRNConfigSceneController>("ZRNConfig");
        Tap("NotesSize/PlusButton");
        Tap("OtherTab");
        Tap("ClearCache");
        TapText("OK");
        WaitForNextHome();
        Tap("OutgameHeader/ConfigButton");
        Tap("NotesSize/PlusButton");
        Tap("OtherTab");
        Tap("LiveTutorial");
        TapText("TXT_UI@General_YesButton");
        DebugGameConfigModel.Get().IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        Until(() => MainScene is IngameTutorialStageController, "the tutorial live");
        // Return is pressed every 0.7 s, as the tutorial and its result stop at points that wait
        // for the player. The condition itself lets time pass and ends at the home.
        Until(() =>
        {
            Player.Key(Key.Return);
            Seconds(0.7);
            return IsHome;
        }, "the end of the tutorial");

        // Enter may have left the result by its own button, which leads to the home's song list.
        Until(() => CanTap("OutgameHeader/ConfigButton"), "the header");
        Settle();
        Assert.Equal(0, ZRNTutorialHomeController.CheckTutorial());
        Restart();
        // The size was raised once before freeing space and once after it. From 100, two steps of
        // 5 give 110, so losing either one would show here.
        Assert.Equal(110, Config.NoteSize);
    }

    private static void WaitForNextHome()
    {
        Until(() => IsHome && TopScene == SceneKeyDef.HomeMenu && CanTap("ToSongSelect"), "the home");
        Settle();
    }

    /// <summary>
    /// Finds non-public instance fields by name. Private fields of a base class are not found
    /// through the derived type, and renaming a field breaks the callers at run time, not when
    /// compiling.
    /// </summary>
    private static object Field(object owner, string name) => owner.GetType().GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner)!;

    /// <summary>Chooses a chart with sides as a player does, and looks at its first notes.</summary>
    private (bool HasLine, bool HasRings, float DotSize) LookOfLive(string picture)
    {
        Config.LiveMode = 0;
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Tap("ToSongSelect");
        Tap("SelectedSong/SelectButton");
        Tap("ToLiveOrPrimeButton");
        Until(() => CanTap("Select/Decide"), "the difficulties");
        Tap("VeryHard");
        if (IsShown("SidesOn"))
        {
            Tap("SidesOn");
        }

        Tap("Select/Decide");
        // Waits for more than three tap notes as well as for the playing state, because rings and
        // dots can be judged only when notes are on their way.
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing } && DeveloperTools.FindAll<TapNoteAsset>().Count > 3, "the first notes");
        var hasRings = false;
        // A ring is visible for moments at a time, so 30 looks over three seconds are combined:
        // one sighting is enough, and a single look could miss it.
        for (var i = 0; i < 30; i++)
        {
            Seconds(0.1);
            hasRings |= DeveloperTools.FindAll<LaneGlyph>().Exists(glyph => glyph is { Name: "Ring", Extra: > 0 });
        }

        Picture(picture);
        return (IsShown("NoteBorder"), hasRings, ((Transform)Field(DeveloperTools.FindAll<LaneDot>()[0], "_dotTransform")).LocalScale.X);
    }

    private static ChartPlayer StartLive()
    {
        var (context, last) = (VolatileContext.Instance, MainScene);
        context.SetSongSelectedInfoForLetsPlay(100100, SongSoundMaster.DefaultVocalIndex);
        (context.SelectedDifficulty, context.IngameSceneKey) = (ChartPlayer.Difficulty.Easy, SceneKeyDef.MVModeStage);
        context.Is2DMode = context.IsRetry = true;
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.MVModeStage, new VaySceneEntryParamBase());
        // A live that is already playing would meet the second condition at once, so the scene
        // must also differ from the one before. Otherwise the caller would get the old chart.
        Until(() => MainScene != last && MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
        return MainScene!.Get<ChartPlayer>()!;
    }
}
