/*
 * Drives the event screens, the mission and present panels, the pop-ups of the home and the
 * ranking helpers, with no server behind them. Most tests open a scene by its key, sometimes with
 * a query that sets the case, then tap or go back and wait with Until for the next screen before
 * they look at it. Where a test needs a certain state, it writes it straight into the game's
 * models before the step that reads it. The last two tests open no scene and check pure
 * calculations.
 */
using PBCommonMission;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>Events, missions, presents and the level-up without a server.</summary>
public sealed class EventScreenTests : ScreenFixture
{
    [Fact]
    public void The_event_leads_to_the_songs_and_they_lead_back_to_it()
    {
        Open<ZRNEventSceneController>("ZRNEvent");
        Tap("SongSelectButton");
        Assert.Equal((SceneKeyDef.HomeMenu, true), (TopScene, CanTap("SelectedSong/SelectButton")));
        Back();
        Until(() => CanTap("SongSelectButton"), "the event");
        Assert.Equal(SceneKeyDef.Event, TopScene);
        Back();
        Until(() => CanTap("ToSongSelect"), "the home");

        // From the home, the songs lead home again.
        Tap("ToSongSelect");
        Back();
        Until(() => CanTap("ToSongSelect"), "the home again");
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
    }

    [Fact]
    public void Whoever_has_played_for_the_event_finds_the_way_back_to_it()
    {
        Open<ZRNEventSceneController>("ZRNEvent");
        // The terms of the last live and the wish to return must both be set before the change of
        // scene. Back then leads from the songs to the event, not to the home.
        VolatileContext.Instance.Terms = new LiveTerms { EventId = EventModel.GetCurrent().Id };
        GameInstance.Instance!.ReturnSongSelect = true;
        GameInstance.Instance.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        Until(() => CanTap("SelectedSong/SelectButton"), "the songs");
        Back();
        Until(() => CanTap("SongSelectButton"), "the event");
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void Escape_leaves_the_rules_and_turns_those_that_a_newcomer_must_see(bool isFirstVisit, int presses)
    {
        // With "first=true" the rules come up by themselves; otherwise the test opens them with
        // the button.
        Open<ZRNEventSceneController>(isFirstVisit ? "ZRNEvent?first=true" : "ZRNEvent");
        if (!isFirstVisit)
        {
            Tap("HowToButton");
        }

        Until(() => TopDialog is IntroductionDialog, "the rules");
        Seconds(0.5);
        for (var i = 0; i < presses; i++)
        {
            // Checked before each press, so for a newcomer the first Back must leave the dialog
            // open and the second must close it.
            Assert.IsType<IntroductionDialog>(TopDialog);
            Back();
            Seconds(0.5);
        }

        Assert.IsNotType<IntroductionDialog>(TopDialog);
        Assert.Equal(SceneKeyDef.Event, TopScene);
    }

    [Fact]
    public void Enter_on_the_rankings_result_waits_for_the_rewards()
    {
        Open<ZRNEventRankingResultSceneController>("ZRNEventRankingResult?rank=2");
        Until(() => CanTap("RankingOk"), "the rank");
        Press(Key.Return);
        Seconds(0.4);
        Player.Key(Key.Return).Seconds(0.1);
        // The second Return comes 0.4 s after the first, between the rank and the rewards. Neither
        // a dialog nor the rewards' button may be there yet, so this press must not skip anything.
        Assert.Equal((null, false), (TopDialog, CanTap("RewardOk")));
        Until(() => CanTap("RewardOk"), "the rewards");
        Press(Key.Return);
        Until(() => TopScene == SceneKeyDef.HomeMenu, "the home");
    }

    [Fact]
    public void The_banner_leads_to_the_event_with_its_hero_and_story_and_back()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        PlayerInfoModel.Get().ShowedEventId = EventModel.GetCurrent().Id;
        Tap("EventBannerButton");
        Until(() => TopDialog != null, "the period message");
        TapText("Close");
        var screen = SceneSystem.Instance!.GetExistingScene<ZRNEventSceneController>()!;
        Until(() => screen.Character3DModel.IsLoaded, "the hero");
        Assert.Equal("-", Text("RankWell/Ranking"));
        Assert.Equal(10, RowCount("PointList"));
        Tap("Actions/StoryButton");
        Assert.True(Find<UIButton>("StoryList/ReadButton").Interactable);
        // The first Back closes just the story list and shows the points again; the second leaves
        // the event.
        Back();
        Assert.True(IsShown("PointPanel"));
        Back();
        Until(() => TopScene == SceneKeyDef.HomeMenu, "the home");
        Assert.True(CanTap("Missions"));
    }

    [Fact]
    public void A_tap_interrupts_the_hero_who_only_idles()
    {
        Open<ZRNEventSceneController>("ZRNEvent");
        var hero = SceneSystem.Instance!.GetExistingScene<ZRNEventSceneController>()!.Character3DModel;
        Until(() => hero is { IsLoaded: true, IsProcessingFacial: true }, "the greeting");
        // The lengths make the last check mean something: an idle scene would run for 8 s and a
        // reaction for 0.2 s. If the face is at rest 2 s after the tap, the idle scene was broken
        // off.
        Script(ExcelAsset.HeroVoicePattern.SceneType.EventTap, 200);
        Script(ExcelAsset.HeroVoicePattern.SceneType.HeroWait, 8000);
        Until(() => !hero.IsProcessingFacial, "the end of the greeting");

        // This reaction is over before the hero begins to idle.
        Tap("HeroImage");
        Until(() => !hero.IsProcessingFacial, "the end of the first reaction");
        Until(() => hero.IsProcessingFacial, "an idle one");
        Tap("HeroImage");
        Seconds(2);
        Assert.False(hero.IsProcessingFacial);

        // Every chain of the type gets the same single record, so the length does not depend on
        // which chain the hero picks.
        void Script(ExcelAsset.HeroVoicePattern.SceneType type, int milliseconds) => hero.CharacterFacial!.FacialDatas[type].ForEach(chain => chain.TranslateFrom(new ExcelAsset.CharacterFacialEntity
        {
            Records = [new ExcelAsset.CharacterFacialRecord { time = milliseconds, command = Vay.FacialData.Command.Face }],
        }));
    }

    [Fact]
    public void Its_notice_names_the_songs_that_earn_more()
    {
        var notice = File.ReadAllText(Assets.FindFile("event_comets.html")!);
        Assert.All(EventModel.GetCurrent().SongInfoList.Values, entry => Assert.Contains(entry.Song.Title, notice));
    }

    [Theory]
    [InlineData("Missions", "No missions tonight")]
    [InlineData("Presents", "No presents are waiting")]
    public void An_empty_panel_says_so_and_can_be_opened_again(string button, string words)
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        // The second visit shows that closing the panel leaves it fit to open again, and that its
        // words come back.
        for (var visit = 0; visit < 2; visit++)
        {
            Tap(button);
            Seconds(0.6);
            Assert.Contains(words, Texts());
            Back();
            Seconds(0.4);
            Assert.DoesNotContain(words, Texts());
        }
    }

    [Theory]
    [InlineData(2999, "2,999", 2)]
    [InlineData(3000, "Complete", 3)]
    public void The_count_of_all_players_is_complete_with_its_last_reward(int count, string shown, int reached)
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        // The three missions get the same count. At 2999 two steps are reached and the number is
        // shown; at 3000 the third is reached and "Complete" takes the number's place.
        MissionModel.TranslateFromServerData(((int[])[9001, 9002, 9003]).Select(id => new MissionInfo { MissionInfoId = id, MissionCount = count }));
        // The view is built from its template beside the home's "Missions" object, and SetUp has
        // to finish before its text and steps are read.
        var gauge = Assets.Get<SceneTemplate>("WholeMissionView")!.Instantiate(home.Transform.FindBelow("Missions")!.Parent!).Get<ZRNWholeMissionView>()!;
        Finish(gauge.SetUp());
        Assert.Equal((shown, reached), (Text("WholeMissionView/ValueText"), gauge.Object.GetAllInChildren<WholeMissionRewardStep>().Count(step => step.Object.Find("Reached")!.ActiveSelf)));
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(999, false)]
    public void The_level_up_shows_no_reward_offline_and_nothing_for_an_unknown_level(int level, bool isShown)
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        (PlayerInfoModel.Get().Level, PlayerInfoModel.Get().AddLevel) = (level, 1);
        var home = SceneSystem.Instance!.GetExistingScene<ZRNHomeMenuController>()!;
        var popUps = home.PopUps.OpenSubScenesAsync();
        // The pop-ups have been started with the level of the case, and whatever runs from here on
        // finds 12 again. For 999 no level-up may appear, so the test goes straight on to the
        // home.
        PlayerInfoModel.Get().Level = 12;
        Finish(popUps);
        if (isShown)
        {
            Until(() => CanTap("LevelUp/CloseButton"), "the level-up");
            Assert.Equal("12", Text("LevelValueText"));
            Assert.False(IsShown("NormalRewardView"));
            Back();
        }

        Until(() => TopScene == SceneKeyDef.HomeMenu && CanTap("Missions"), "the home");
    }

    [Fact]
    public void Ranks_count_down_in_steps_that_never_pass_the_rank()
    {
        // The steps shrink as the rank comes near: 25000 to 14999 is 10001, 4998 to 3997 is 1001,
        // 994 to 893 is 101, and 85 to 84 is 1.
        Assert.Equal([25000, 14999, 4998, 3997, 2996, 1995, 994, 893, 792, 691, 590, 489, 388, 287, 186, 85, 84], RankCount.Ranks(25000, 2, 500, 100).Take(17));
        // The last value is the rank itself, also at both ends, 1 and 25000.
        Assert.All((int[])[1, 101, 500, 501, 12345, 25000], rank => Assert.Equal(rank, RankCount.Ranks(25000, rank, 500, 100).Last()));
        // The filter cuts out the place where the steps change, from 100 (700 to 600) to 1 (600 to
        // 599).
        Assert.Equal([700, 600, 599], RankCount.Percentages(523).Where(value => value is <= 700 and >= 599));
        Assert.Empty(RankCount.Percentages(10001));
        // Digits are cut off, not rounded: 529 gives 5.2, not 5.3. A value of 1 is still shown as
        // 0.1 and not as zero.
        Assert.Equal(("5.2", "0.1"), (RankCount.PercentText(529), RankCount.PercentText(1)));
    }

    /// <summary>
    /// The list begins two rows above the player, 9 - 2 = 7. With 11 rows it begins at 6 at the
    /// latest, and a distance of 2 or -1 gives the first row, 0.
    /// </summary>
    [Theory]
    [InlineData(9, 30, 7)]
    [InlineData(9, 11, 6)]
    [InlineData(2, 30, 0)]
    [InlineData(-1, 30, 0)]
    public void The_ranking_starts_near_the_player(int distance, int rows, int first) => Assert.Equal(first, EventRankingDialog.SelfJumpIndex(distance, rows));
}
