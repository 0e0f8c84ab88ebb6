using PBAApiInformationRead;
using PBAApiInfoRotationTable;
using PBAApiNoticeImage;
using PBAApiNoticeImageOne;
using PBCommonInformation;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.HomeBanner;
using Vay.Network;

namespace Tempolane.Tests.Screens;

public sealed class HomeOnlineTests : OnlineScreenFixture
{
    [Fact]
    public void Who_goes_on_without_a_lost_server_is_asked_once()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Until(() => Server.Connections(SocketProtocol.Home).Count > 0 && CanTap("ToSongSelect"), "the square");
        // Taken before the cut, so that only requests caused by it add to the count. Nine failures
        // are lined up, yet after Cancel the 15 seconds may show just one request more than
        // before.
        var questions = Server.Received<PBAApiHomePrep.PBAApiHomePrepReq>().Count;
        Server.Fail<PBAApiHomePrep.PBAApiHomePrepReq>(Fault.Cut, 9);
        Server.Connections(SocketProtocol.Home)[0].Cut();
        Until(() => TopDialog != null && Texts(TopDialog.Object).Exists(text => text.StartsWith(MasterManager.GetText("TXT_ERR@HomePrep_Text"), StringComparison.Ordinal)), "the question");
        Seconds(0.5);
        Picture("home server away");
        TapText("TXT_ERR@Button_Cancel");
        Seconds(15);
        Assert.Equal((null, true, questions + 1), (TopDialog, CanTap("ToSongSelect"), Server.Received<PBAApiHomePrep.PBAApiHomePrepReq>().Count));
    }

    [Fact]
    public void The_banners_stand_still_while_the_keyboard_is_on_one()
    {
        var banners = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu).Object.GetInChildren<ZRNHomeBannerManager>()!;
        Until(() => CanTap("ToSongSelect"), "the home");
        var shown = banners.CurrentIndex;
        KeyboardFocus.Set(banners.Object.GetAllInChildren<ZRNHomeBannerItem>().First(banner => FocusTargets.TouchPoint(banner.Object) != null).Object);
        KeyboardFocus.Show();
        // Twenty seconds without a change mean something only because the same banners do move on
        // once the focus is hidden, as the last step shows.
        Seconds(20);
        Assert.Equal(shown, banners.CurrentIndex);

        KeyboardFocus.Hide();
        Until(() => banners.CurrentIndex != shown, "the next banner");
    }

    [Fact]
    public void A_server_that_refuses_every_list_of_the_home_keeps_nobody_out()
    {
        Type[] lists =
        [
            typeof(PBAApiFollowList.PBAApiFollowListReq), typeof(PBAApiBlockList.PBAApiBlockListReq), typeof(PBAApiScoreRankingHighScore.PBAApiScoreRankingHighScoreReq),
            typeof(PBAApiInfoRotationTableReq), typeof(PBAApiEventProgress.PBAApiEventProgressReq),
        ];
        Array.ForEach(lists, list => Server.Fail(list, Fault.ReplaceResponse, int.MaxValue));
        GameInstance.GotoInitializeScene(isCacheClear: false);
        foreach (var list in lists)
        {
            // Any open dialog satisfies this wait; the type only names the step if it times out.
            // Five refused requests must therefore give five questions, each of which Cancel gets
            // past.
            Until(() => TopDialog != null, $"the question about {list.Name}");
            TapText("TXT_ERR@Button_Cancel");
        }

        Until(() => CanTap("ToSongSelect"), "the home");
    }

    [Fact]
    public void Who_gives_up_a_failed_request_stays_at_the_song()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Tap("ToSongSelect");
        Press(Key.Down);
        GiveUpAndTryAgain<PBAApiSongFavorite.PBAApiSongFavoriteReq>("FavoriteButton");
        GiveUpAndTryAgain<PBAApiSongConfigGet.PBAApiSongConfigGetReq>("SelectButton");
        GiveUpAndTryAgain<PBAApiDeckRecommend.PBAApiDeckRecommendReq>("ByPower");
        // One favourite shows that the cancelled tap left the song as it was and the repeated tap
        // added it.
        Assert.Single(Account.FavoriteSongs);
        Tap("ToLiveOrPrimeButton");
        Until(() => MainScene is Vay.Ingame.IngameControllerBase, "the live");

        void GiveUpAndTryAgain<TRequest>(string button) where TRequest : Google.Protobuf.IMessage
        {
            // The fault is meant for the first tap alone: that one ends in the question, and the
            // second tap of the same button has to get through, which the steps after each call
            // rely on.
            Server.Fail<TRequest>(Fault.Cut);
            Tap(button);
            TapText("TXT_ERR@Button_Cancel");
            Tap(button);
        }
    }

    [Fact]
    public void Pop_ups_come_one_at_a_time_and_not_again_on_the_next_run()
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu?popups=true");
        Until(() => TopDialog != null || TopScene != SceneKeyDef.HomeMenu, "the first pop-up");
        // A second call while the first pop-up is up must not put another beside it. The loop
        // checks this in each round through ShowingDialogCount.
        home.PopUps.OpenSubScenesAsync().Forget();
        var seen = new List<Type>();
        // Each round waits a second and then dismisses what is on top, a dialog with Back and a
        // full screen with Return. The limit of 60 keeps a pop-up that won't close from holding
        // the test forever.
        for (var turn = 0; turn < 60 && !IsShown("HighlightScreen"); turn++)
        {
            Seconds(1);
            Assert.True(NewDialogManager.I.ShowingDialogCount <= 1);
            if (TopDialog is { } dialog)
            {
                seen.Add(dialog.GetType());
                Picture("home " + dialog.GetType().Name);
                Back();
            }
            else if (TopScene != SceneKeyDef.HomeMenu)
            {
                Press(Key.Return);
            }
        }

        // One entry is added per round, so a dialog that came twice in a row would fill both of
        // the last places. Earlier dialogs are left unchecked.
        Assert.Equal([typeof(IntroductionDialog), typeof(ZRNUserdataAttentionDialog)], seen.TakeLast(2));
        Back();
        Seconds(1);
        Assert.Equal((null, ZRNHomeMenuController.HomeSeq.Idle, 1), (TopDialog, home.HomeSequence, Server.Received<PBAApiNoticeImageReq>().Count));

        // The other tabs still have news, but they have opened by themselves once.
        home.PopUps.OpenSubScenesAsync().Forget();
        Seconds(1);
        Assert.Equal((null, false), (TopDialog, IsShown("HighlightScreen")));

        // On another day, with a copy of the data, nothing is left to say.
        PlayerInfoModel.Get().LastViewedUserdataAttentionDt = 0;
        ServerDataSave.UpdateLastServerDataSave();
        home.PopUps.OpenSubScenesAsync().Forget();
        Seconds(1);
        Assert.Null(TopDialog);
    }

    [Fact]
    public void A_new_level_waits_until_the_hub_is_left_to_which_a_replay_leads_back()
    {
        // Replay mode makes the home open the replays by itself above the hub, so it takes Back
        // twice to reach the home. The level gained is pending all the while.
        VolatileContext.Instance.IsReplayMode = true;
        PlayerInfoModel.Get().AddLevel = 1;
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Until(() => TopScene == SceneKeyDef.ReplayMenu, "the replays");
        Back();
        Until(() => TopScene == SceneKeyDef.FriendMenu, "the hub");
        // Gives the chain time to open the level-up too early, which the next line would catch.
        Seconds(2);
        Assert.False(SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.PlayerLevelUp));
        Back();
        Until(() => TopScene == SceneKeyDef.PlayerLevelUp, "the new level");
        Until(() => CanTap("Window/CloseButton"), "its button");
    }

    [Fact]
    public void The_events_gauge_fills_from_one_reward_to_the_next_and_shines_when_one_is_reached()
    {
        Assert.True(Finish(GameInstance.Instance!.SendAPI_PlayerAssetsUpdateAsync()));
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var (banner, current) = (MainScene!.Object.GetInChildren<HomeEventBanner>()!, EventModel.GetCurrent());
        // With 0 points NextPointReward is the first step, whose points are needed below.
        current.SetRank(1, 0);
        var first = current.NextPointReward.Point;
        // Having exactly the points of a reward counts as reaching it, so the gauge must shine at
        // equality.
        current.SetRank(1, first);
        banner.EventBannerLocalRefresh();
        Assert.True(IsShown("ShiningGauge"));
        Assert.Equal("Reward ready!", Text("ShiningGauge/Ready"));
        Assert.StartsWith("×", Text("ShiningAmount"));

        // NextPointReward is now the second step, and the points are set midway between the two.
        // With steps at 100 and 300 that is 200, and the gauge shows (200 - 100) / (300 - 100) =
        // 0.5; counted from zero it would show 0.67.
        current.SetRank(1, (first + current.NextPointReward.Point) / 2);
        Finish(banner.SetupEventBanner(returnFromEventScene: true));
        Assert.False(IsShown("ShiningGauge"));
        Assert.Equal(0.5f, Find<Slider>("EventNextGauge").Value, 0.01f);
        // The last reward's points complete the event, and one point fewer leaves it open. The
        // open case runs second on purpose, because the checks after the loop need the panel for
        // the next reward and several rewards reached.
        foreach (var isComplete in (bool[])[true, false])
        {
            current.SetRank(1, current.PointRewards[^1].Point - (isComplete ? 0 : 1));
            Finish(banner.SetupEventBanner(returnFromEventScene: true));
            Assert.Equal((isComplete, !isComplete), (IsShown("EventCompletePanel"), IsShown("EventNextPanel")));
        }

        banner.EventBannerLocalRefresh();
        Assert.Matches("^[2-9] rewards ready!$", Assert.Single(Texts(Find("ShiningGauge"))));
        // The expected maximum is the last step already reached, leaving out those marked IsPrime.
        Assert.Equal(CountText.Of(current.PointRewards.FindLast(step => !step.IsPrime && step.Point <= current.MyRanking.PointTotal)!.Point), Text("EventNextGauge/MaxValueText"));
        Picture("home event rewards");
        Tap("EventNextPanel");
        Until(() => TopScene == SceneKeyDef.Event, "the event");
    }

    [Fact]
    public void The_next_reward_leaves_an_open_home_when_the_events_points_no_longer_count()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Until(() => IsShown("EventNextPanel"), "the next reward");
        // Moves the clock to EndDt itself, the first second at which points no longer count. The
        // banner stays usable while the panel for the next reward goes, and the home has to notice
        // this without being reopened.
        GameHttp.I.UpdateServerTime(EventModel.GetCurrent().EndDt.ToUnixTimeSeconds());
        Seconds(3);
        Assert.Equal((true, false), (CanTap("EventBannerButton"), IsShown("EventNextPanel")));
    }

    [Fact]
    public void The_next_event_comes_to_an_open_home()
    {
        // One minute before StartPrevDt there is nothing to tap yet. The clock then moves to
        // StartPrevDt and later to StartDt with the home left open, so each change has to come
        // from the home's own refresh.
        GameHttp.I.UpdateServerTime(EventModel.Get(2).StartPrevDt.ToUnixTimeSeconds() - 60);
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Assert.False(CanTap("EventBannerButton"));
        GameHttp.I.UpdateServerTime(EventModel.Get(2).StartPrevDt.ToUnixTimeSeconds());
        Until(() => CanTap("EventBannerButton"), "the announcement");
        Tap("EventBannerButton");
        Assert.Contains(Texts(), text => text.Contains(ServerDateTime.ToLocalMinuteString(EventModel.Get(2).StartDt.ToUnixTimeSeconds()), StringComparison.Ordinal));
        Picture("home event announced");
        Back();
        GameHttp.I.UpdateServerTime(EventModel.Get(2).StartDt.ToUnixTimeSeconds());
        Until(() => IsShown("EventNextPanel"), "the next event");
        Assert.True(CanTap("EventBannerButton"));
    }

    /// <summary>
    /// The amounts grow with the levels gained: at level 4, one level gives 30 and 60, while three
    /// give 3 × 30 = 90 and 3 × 60 = 180.
    /// </summary>
    [Theory]
    [InlineData(4, 1, "30", "60")]
    [InlineData(4, 3, "90", "180")]
    [InlineData(6, 3, "60", "100", "180")]
    [InlineData(5, 4, "100", "90", "240")]
    [InlineData(11, 10, "240", "3", "100", "600")]
    [InlineData(21, 20, "480", "6", "100", "100", "1200")]
    public void The_presents_of_several_levels_are_added_up(int level, int gained, string count, params string[] others)
    {
        Open<ZRNPlayerLevelUpSceneController>($"ZRNPlayerLevelUp?level={level}&gained={gained}");
        Assert.Equal(count, Text("NormalRewardView/Count/Amount"));
        // TryParse drops the labels and keeps the bare numbers. The comparison is ordered, so the
        // normal reward has to come first.
        Assert.Equal([count, .. others], Texts(Find("Rewards")).Where(text => int.TryParse(text, out _)));
        // The scale changes the drawn size but not Rect, so the two are multiplied before
        // comparing with the parent. An icon 100 wide at scale 0.5 takes up 50.
        Assert.All(Find("Rewards").GetAllInChildren<RewardIcon>(), icon => Assert.True(icon.Object.Rect.Width * icon.Transform.LocalScale.X < icon.Transform.Parent!.Object.Rect.Width));
        Picture($"level up {level} {gained}");
    }

    [Fact]
    public void A_tab_of_the_news_is_reported_as_read_once_and_the_mark_goes_with_the_last()
    {
        Assert.True(Finish(GameInstance.Instance!.SendAPI_PlayerAssetsUpdateAsync()));
        MasterManager.CommonUrlInfoMaster.Records["OFFICIAL_TWITTER_TIMELINE_HTML"].Edit(nameof(CommonUrlInfoMasterRecord.URL), "https://example.org/");
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Assert.True(IsShown("News/Notice"));
        Tap("News");
        Until(() => IsShown("Items") && Find<UIImage>("Banner", Row("Items", 1)).Sprite != null, "the news");
        // The second row carries a banner picture and has to be taller than the first; the wait
        // above makes sure that the picture is there.
        Assert.True(Row("Items", 1).Rect.Height > Row("Items", 0).Rect.Height);
        Assert.Equal((false, true), (IsShown("GameToggleNew"), IsShown("EventToggleNew")));
        Seconds(0.5);
        Picture("home news");
        // The news open on the Game tab, which is read at once, so tapping it again must not
        // report it again. The last tab adds no report either, which leaves three for four taps.
        foreach (var tab in (string[])["EventToggle", "GameToggle", "OtherToggle", "TwitterToggle"])
        {
            Tap(tab);
        }

        Picture("home news official");
        Back();
        Assert.Equal([InfoCategory.Game, InfoCategory.Event, InfoCategory.Other], Server.Received<PBAApiInformationReadReq>().Select(request => request.InfoCategory));
        Assert.False(IsShown("News/Notice"));
    }

    [Fact]
    public void A_present_that_came_meanwhile_is_marked_when_the_home_is_back()
    {
        var (home, player) = (Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu), PlayerController.Player.PlayerInfoUseCase);
        // Sets a known start, with no present and the mark refreshed by hand. Later the count
        // changes while the cards are open, and there the return to the home has to refresh the
        // mark without such a call.
        player.PresentBoxCount = 0;
        home.UpdateNoticeMark();
        Assert.False(IsShown("Presents/Notice"));
        Tap("ToMemberList");
        Until(() => home.MenuState == ZRNGrandMenuEnum.CardList && TransitionManager.LastTransition == null, "the cards");
        player.PresentBoxCount = 1;
        Back();
        Until(() => CanTap("ToSongSelect"), "the home");
        Assert.True(IsShown("Presents/Notice"));
    }

    [Fact]
    public void A_banner_in_the_news_leads_to_its_draw_or_ranking_which_the_news_do_not_cover()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Tap("News");
        Until(() => IsShown("Items"), "the news");
        Tap("Banner", Row("Items", 1));
        Until(() => home.MenuState == ZRNGrandMenuEnum.Gacha && TransitionManager.LastTransition == null, "the draws");
        // The controller is looked for in all loaded scenes, as the draws have a scene of their
        // own. It must show the draw that the banner names, with the news closed.
        Assert.Equal((1, false), (Scene.All.Select(scene => scene.Find<ZRNGachaSceneController>()).First(found => found != null)!.CurrentGachaId, IsShown("HighlightScreen")));

        Back();
        Until(() => CanTap("ToSongSelect"), "the home");
        Tap("News");
        Tap("EventToggle");
        Tap("Banner", Row("Items", 0));
        TapText("TXT_UI@News_ToRanking");
        Until(() => home.MenuState == ZRNGrandMenuEnum.SongSelect && TransitionManager.LastTransition == null, "the ranking");
        Assert.False(IsShown("HighlightScreen"));
    }

    [Fact]
    public void An_accepted_invitation_closes_the_open_panel()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        foreach (var button in (string[])["Missions", "Presents", "News", "Timeline"])
        {
            Tap("SubMenu/" + button);
            // The invitation has to meet an open panel, and a covered ToSongSelect shows that it
            // is open. The same button becoming tappable again then proves that the panel has
            // closed.
            Until(() => !CanTap("ToSongSelect"), button);
            Finish(home.Invites.FollowInviteAsync(ZRNIDRoomInviteNotice.NoticeType.IDRoom, liveGroupIndex: 0));
            Until(() => CanTap("ToSongSelect"), "the home after " + button);
        }
    }

    [Fact]
    public void News_that_open_by_themselves_begin_where_something_is_new()
    {
        Assert.True(Finish(GameInstance.Instance!.SendAPI_PlayerAssetsUpdateAsync()));
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var seen = new List<InfoCategory>();
        // One visit more than there are categories with news: the fourth must open nothing, or the
        // list would have a fourth entry.
        for (var visit = 0; visit < 4; visit++)
        {
            Finish(home.News.OpenHighLightScreenAsync(default, isHighLightAutoOpen: true));
            if (IsShown("HighlightScreen"))
            {
                seen.Add(Find<ZRNHighlightScreenController>("HighlightScreen").SelectedCategory);
                Back();
            }
        }

        Assert.Equal([InfoCategory.Game, InfoCategory.Event, InfoCategory.Other], seen);
    }

    [Fact]
    public void Banners_rotate_and_wrap_and_a_tap_makes_the_data_copy()
    {
        // Three follows give the copy friends to fetch, which the progress text counts further
        // below.
        Server.Edit(() => Account.Follows.UnionWith(Server.Players.MadeUp.Take(3).Select(player => player.Id)));
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var banners = Find<ZRNHomeBannerManager>("Banners");
        // Starts from banner 0 and ends there again, so the step from 3 to 0 shows the wrap.
        foreach (var index in (int[])[1, 2, 3, 0])
        {
            Until(() => banners.CurrentIndex == index, $"banner {index}");
        }

        Seconds(1);
        // Dragging to the right goes back one banner, and from 0 that wraps to 3.
        Drag("Banners/Strip", 200, 0);
        Seconds(1);
        Assert.Equal(3, banners.CurrentIndex);
        Picture("home online");
        Tap(Find<ListScroller>("Banners/Strip").GetCellViewAtDataIndex(3)!.Object);
        Assert.True(IsShown("NotCreateTextObj"));
        Player.Tap("CreateButton");
        Until(() => Text("ProgressText") == "2 of 3 friends", "the last friend");
        Picture("home copy on its way");
        Until(() => IsShown("CreateDateText"), "the copy");
        Picture("home copy");
        Assert.Equal((true, "Copy again"), (CanTap("CloseButton"), Text("CreateButton/Label")));
    }

    [Fact]
    public void A_copy_that_could_not_be_saved_has_no_date()
    {
        ExpectError("could not be saved");
        NewDialogManager.I.OpenUserdataCreateDialog();
        // A folder now has the name that the save needs for its file, so writing fails. Once it is
        // deleted, the same button has to succeed without the dialog being reopened.
        var obstacle = Directory.CreateDirectory(Path.Combine(Folder, "journal.new"));
        Tap("CreateButton");
        Until(() => IsShown("FailedTextObj"), "the failure");
        Assert.True(IsShown("NotCreateTextObj"));
        obstacle.Delete();
        Tap("CreateButton");
        Until(() => IsShown("CreateDateText"), "the copy");
    }

    [Fact]
    public void Of_many_banners_only_the_near_ones_are_loaded_and_a_dozen_have_lights()
    {
        Server.Replace<PBAApiInfoRotationTableReq>(_ => new PBAApiInfoRotationTableResp
        {
            InfoRotationList =
            {
                Enumerable.Range(0, 30).Select(index => new InfoRotationTableData
                {
                    InfoRotationId = index + 1, ViewOrder = -index, EndDt = long.MaxValue >> 24, BannerUrl = $"banners/HomeSquare/Number_{index}.png",
                }),
            },
            InfoRotationTableResult = InfoRotationTableResult.Success,
        });
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var banners = Find<ZRNHomeBannerManager>("Banners");
        var lights = Find<Transform>("Banners/Lights");
        // The lights show one group of twelve banners at a time. Of 30 banners, 0 to 11 and 12 to
        // 23 fill all twelve lights, and 24 to 29 leave six. Banner 23 is thus the last with
        // twelve, 24 the first with six, and the light at index 2 in that group leads to 24 + 2 =
        // 26.
        Assert.Equal(12, Lights());
        Until(() => Pictures() == 3, "the first picture and its neighbours");

        banners.JumpToBanner(23);
        Seconds(1);
        Assert.Equal(12, Lights());
        Picture("home many banners");
        banners.JumpToBanner(24);
        Seconds(1);
        Assert.Equal(6, Lights());
        Tap(lights.Children[2].Object);
        Seconds(1);
        Assert.Equal(26, banners.CurrentIndex);
        // The default sprite would mean that the picture of the banner jumped to has not been
        // loaded.
        Assert.NotEqual("HomeBannerDefault", Find<ListScroller>("Banners/Strip").GetCellViewAtDataIndex(26)!.Object.Get<Image>()!.Sprite!.Name);
        // Jumping across the strip may load the pictures around each stop, but must stay far below
        // all 30.
        Assert.InRange(Pictures(), 3, 12);

        // Lights that are not needed remain as inactive children, so counting the children alone
        // would be wrong.
        int Lights() => lights.Children.Count(light => light.Object.IsActive);
        // Counts the files in the cache folder, and so what has been fetched rather than what is
        // on screen.
        static int Pictures() => Directory.GetFiles(Path.Combine(DataFolder.Path, "Cache01"), "Number_*").Length;
    }

    [Fact]
    public void A_finale_banner_that_is_switched_on_replaces_the_event_and_offers_the_data_copy()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Assert.Equal((true, false), (IsShown("Column/Event"), IsShown("Finale")));
        // The finale banner starts switched off, so the test switches it on by hand. The event's
        // column gives way only when the event banner is refreshed after that.
        home.Transform.FindBelow("Finale")!.Object.SetActive(true);
        home.EventBanner.EventBannerRefresh();
        Settle();
        Assert.False(IsShown("Column/Event"));
        Picture("home finale");
        Tap("Finale");
        Assert.IsType<ZRNUserdataCreateDialog>(TopDialog);

        // Enter makes one copy and then closes.
        Seconds(1);
        Press(Key.Return);
        Until(() => ZRNUserdataCreateDialog.LastCopyTime != 0 && CanTap("CloseButton"), "the copy");
        Press(Key.Return);
        Assert.Null(TopDialog);
    }

    [Fact]
    public void The_end_of_the_membership_is_told_once_before_and_once_after_and_leads_to_the_store()
    {
        // The membership ends in an hour, which makes the notice before the end due. Further down
        // the clock goes one second past the end for the other notice, which offers
        // RegisPrimeButton in place of ExtendButton.
        var end = Server.Now + TimeSpan.SecondsPerHour;
        PlayerInfoModel.Get().PrimeEndDt = end;
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu?popups=true");
        ClosePopUpsUntil(() => TopDialog is PrimeNoticeDialog);
        Picture("home prime ends");
        Tap("ExtendButton");
        Until(() => TopScene == SceneKeyDef.Store, "the store");
        Seconds(1);
        Assert.Null(TopDialog);
        Picture("home prime store");
        Assert.True(Find<Toggle>("CategoryTabs/Tab3").IsOn);
        Back();
        ClosePopUpsUntil(() => home.HomeSequence == ZRNHomeMenuController.HomeSeq.Idle && CanTap("ToSongSelect"));

        GameHttp.I.UpdateServerTime(end + 1);
        VisitStories();
        ClosePopUpsUntil(() => TopDialog is PrimeNoticeDialog);
        Assert.Equal((true, false), (CanTap("RegisPrimeButton"), IsShown("ExtendButton")));
        Picture("home prime ended");
        Back();
        ClosePopUpsUntil(() => CanTap("ToSongSelect"));
        // This visit needs no assertion of its own: ClosePopUpsUntil fails if the notice comes a
        // second time.
        VisitStories();
        ClosePopUpsUntil(() => CanTap("ToSongSelect"));
    }

    [Fact]
    public void A_review_is_asked_for_after_a_good_moment_once_a_run_and_once_a_week()
    {
        var services = new FakeServices();
        OutsideServices.Current = services;
        var context = VolatileContext.Instance;
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Assert.Equal(0, services.ReviewRequests);
        // Days are counted from the row before, and requests are the total so far. Six days after
        // the first request nothing is added, one more makes the week full and brings the second,
        // and eight further days bring none because the run is the same.
        foreach (var (days, isNewRun, requests) in ((int, bool, int)[])[(0, true, 1), (6, true, 1), (1, true, 2), (8, false, 2)])
        {
            GameHttp.I.UpdateServerTime(GameHttp.I.UtcNowSeconds + days * TimeSpan.SecondsPerDay);
            context.IsFullCombo = true;
            // For a new run this clears the flag; otherwise it keeps its value, so it is never set
            // here.
            context.IsStoreReviewManagerSended &= !isNewRun;
            VisitStories();
            Assert.Equal(requests, services.ReviewRequests);
        }
    }

    [Fact]
    public void Each_notice_has_its_own_cache_entry_and_an_unknown_one_shows_nothing()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        foreach (var (id, title) in ((string, string?)[])[("1", "TXT_GEN@News_1_Title"), ("2", "TXT_GEN@News_3_Title"), ("1", "TXT_GEN@News_1_Title"), ("9", null), ("x", null)])
        {
            home.BannerActions.BannerActionSet((int)BannerActionType.ScoreRankingEvent, id);
            Settle();
            Seconds(0.5);
            Assert.Equal(title != null, TopDialog != null);
            if (title != null)
            {
                Assert.Contains(MasterManager.GetText(title), Texts(TopDialog!.Object));
                Back();
            }
        }

        // Five calls make three requests: the second use of 1 is answered from the cache, and x is
        // no number, so it is not asked for. 9 is asked for but has no notice to show.
        Assert.Equal([1, 2, 9], Server.Received<PBAApiNoticeImageOneReq>().Select(request => request.NoticeId));
    }

    private void VisitStories()
    {
        Tap("ToStory");
        Back();
        // Leaves time for what the return to the home sets off, such as pop-ups or a review
        // request.
        Seconds(1);
    }

    /// <summary>Fails on a membership notice that the condition does not ask for.</summary>
    private void ClosePopUpsUntil(Func<bool> condition) => Until(() =>
    {
        // Waiting comes first, so that a pop-up just closed can go and the next one can appear
        // before the condition is judged.
        Seconds(1);
        if (condition())
        {
            return true;
        }

        // Stands after the condition, so a notice that the caller waits for has already ended the
        // loop and only an unwanted one fails here.
        Assert.IsNotType<PrimeNoticeDialog>(TopDialog);
        if (TopDialog != null || IsShown("HighlightScreen"))
        {
            Back();
        }
        else if (TopScene != SceneKeyDef.HomeMenu)
        {
            Press(Key.Return);
        }

        return false;
    }, "the next pop-up");
}
