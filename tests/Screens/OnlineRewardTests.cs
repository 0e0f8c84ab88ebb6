using Google.Protobuf;
using PBAApiEventTopView;
using PBAApiLogboReserveReg;
using PBAApiMissionRandomChange;
using PBAApiMissionRewardGet;
using PBAApiPlayerAssetsUpdate;
using PBCommon;
using PBCommonLogbo;
using PBCommonMission;
using PBCommonObject;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Screens;

/// <summary>Missions, presents, bonuses and events against the stand-in server.</summary>
public sealed class OnlineRewardTests : OnlineScreenFixture
{
    /// <summary>
    /// The free coins as the client knows them. Account.MoneyFree is the server's count, and
    /// comparing the two shows that a reward was both paid and reported.
    /// </summary>
    private static int Money => PlayerInfoModel.Get().MoneyFree;

    [Fact]
    public void Missions_are_claimed_singly_and_all_at_once_and_paid_once()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var missions = Server.Group<MissionEndpoints>().MissionsOf(Account);
        // Set on the server before the list opens, so the client learns of the three cleared
        // missions in the ordinary way.
        missions[1001].MissionState = missions[4002].MissionState = missions[5001].MissionState = MissionState.Clear;
        var before = Money;
        Tap("Missions");
        Seconds(0.4);
        Picture("Missions");
        Tap("Rows/Receive");
        CloseDialog();
        Assert.Equal(before + 20, Money);
        Tap("LimitedTab");
        Picture("MissionsLimited");
        Tap("AllButton");
        CloseDialog();
        // The single claim paid 20 and the button for all pays 230 more, 250 together. Paying the
        // first mission again would make 270.
        Assert.Equal(before + 20 + 100 + 30 + 100, Money);
        Assert.Equal(Account.MoneyFree, Money);
        Assert.Equal(Players.StartingSongTickets + 1, ItemModel.Get(SongTickets.NormalSongTicketItemId).count);
        Assert.False(CanTap("AllButton"));
        // A mission still being counted has to be left alone by the claim for all.
        Assert.Equal(MissionState.Counting, MissionModel.Get(3002).State);
    }

    [Fact]
    public void A_random_mission_can_be_changed_and_a_category_collapsed()
    {
        var screen = OpenMissions();
        var random = screen.Rows.Single(row => row.model?.IsRandom == true).ID;
        Tap("Rows/Change");
        Assert.NotEqual(random, screen.Rows.Single(row => row.model?.IsRandom == true).ID);
        // ID 0 marks a row that is no mission, such as a heading. Once Today is collapsed, 1001
        // and 1002 vanish and the next heading and 2001 move up.
        Assert.Equal([0, 0, 1001, 1002], screen.Rows.Take(4).Select(row => row.ID));
        TapText("Today");
        Assert.Equal([0, 0, 0, 2001], screen.Rows.Take(4).Select(row => row.ID));
        var refreshes = Server.Received<PBAApiPlayerAssetsUpdateReq>().Count;
        // Changed on the server alone, so the client can see it only after a refresh, which
        // pulling the list down has to cause.
        Server.Group<MissionEndpoints>().MissionsOf(Account)[2001].MissionState = MissionState.RewardGet;
        Drag("Rows", 0, -320);
        Seconds(1);
        // One more update request was sent, and 2001 has left its row, so the answer also reached
        // the list.
        Assert.Equal((refreshes + 1, -1), (Server.Received<PBAApiPlayerAssetsUpdateReq>().Count, screen.Rows[3].ID));
    }

    [Fact]
    public void A_new_day_replaces_the_random_mission_while_the_list_is_open()
    {
        var screen = OpenMissions();
        var yesterdays = screen.Rows.Single(row => row.model?.IsRandom == true).model!;
        var refreshes = Server.Received<PBAApiPlayerAssetsUpdateReq>().Count;
        // With 150 seconds left the remaining time is still shown; the second jump leaves 2, so
        // that the end passes while the list is open.
        GameHttp.I.UpdateServerTime(yesterdays.ClearLimitDate - 150);
        Seconds(1.5);
        Assert.Contains(ServerDateTime.GetRemainingTimeStringDayToMinute(yesterdays.ClearLimitDate), Texts(Find("Rows")));
        GameHttp.I.UpdateServerTime(yesterdays.ClearLimitDate - 2);
        // Now the old mission is over but the new ones are not fetched yet. In this gap neither a
        // change nor a claim may do anything.
        Until(() => yesterdays.IsOver, "the new day");
        Tap("Rows/Change");
        Assert.Null(TopDialog);
        yesterdays.State = MissionState.Clear;
        screen.Receive(yesterdays.Id);
        Settle();
        // The mission is still cleared and not received, and no refresh has been sent so far.
        Assert.Equal((refreshes, true), (Server.Received<PBAApiPlayerAssetsUpdateReq>().Count, yesterdays.IsCleared));
        Until(() => Server.Received<PBAApiPlayerAssetsUpdateReq>().Count > refreshes, "the new missions");
        Settle();
        var todays = screen.Rows.Single(row => row.model?.IsRandom == true).model!;
        Assert.NotEqual(yesterdays.Id, todays.Id);
        Tap("Rows/Change");
        Assert.NotEqual(todays.Id, screen.Rows.Single(row => row.model?.IsRandom == true).ID);
        // The new day costs exactly one refresh. The change that follows it uses a request of its
        // own.
        Assert.Equal(refreshes + 1, Server.Received<PBAApiPlayerAssetsUpdateReq>().Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_ranking_has_closed_the_event_names_the_place_only_when_it_is_certain(bool isServerBehind)
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        (PlayerInfoModel.Get().ShowedEventId, PlayerInfoModel.Get().IsShowEvocationEventDialog) = (2, true);
        // A single point is enough to have taken part, so that there is a place to name later.
        EventEndpoints.EntryOf(Account, 2).Points = 1;
        var end = EventModel.Get(2).EndDt;
        GameHttp.I.UpdateServerTime(end.ToUnixTimeSeconds() - 60);
        OpenPage();
        Picture("event-open");
        Assert.True(IsShown("PointList/NextWord"));

        // The page stays open while the ranking closes and its places become known, and is then opened anew.
        foreach (var (minutes, shown) in new[] { (30, "The points are being added up."), (90, "The result is here!"), (91, "The result is here!") })
        {
            // The minutes count from the end of the event: at 30 the places are not known yet, at
            // 90 they are, and at 91 the page is opened anew.
            if (isServerBehind)
            {
                // Just the next answer is early: before the hour it says the event still runs,
                // after it that the points are still being added up. The page has to ask again by
                // itself to get the right one.
                Server.Replace<PBAApiEventTopViewReq>(request => AnswerTooEarly(request, minutes < 60 ? EventTopViewResult.Success : EventTopViewResult.ErrAggregate), times: 1);
            }

            GameHttp.I.UpdateServerTime(end.AddMinutes(minutes).ToUnixTimeSeconds());
            if (minutes > 90)
            {
                Back();
                OpenPage();
            }

            Seconds(2);
            if (isServerBehind)
            {
                // The jump of 30 seconds brings on the page's next question to the server, which
                // is then answered normally.
                GameHttp.I.UpdateServerTime(GameHttp.I.UtcNowSeconds + 30);
                Seconds(2);
            }

            Picture($"event-closed-{minutes}");
            Assert.Equal((shown, false), (Text("EventAfterStatusText"), IsShown("PointList/NextWord")));
            // The place in the sentence must be the one in the ranking panel, so the two are
            // compared and no fixed number is expected.
            Assert.Equal(minutes < 60 ? "Please wait a little." : $"Your place: {Text("RankWell/Ranking")}", Text("EventAfterRankingText"));
            // The first pass ends by opening the story panel. It must survive the change at 90
            // minutes, and it is gone at 91 because the page was closed and opened again.
            Assert.Equal(minutes == 90, IsShown("StoryPanel"));
            if (minutes < 60)
            {
                Tap("Actions/StoryButton");
            }
        }

        PBAApiEventTopViewResp AnswerTooEarly(PBAApiEventTopViewReq request, EventTopViewResult result)
        {
            // The content is the real answer of the server; only the result code is replaced.
            var answer = Server.Group<EventEndpoints>().TopView(Account, request);
            answer.EventTopViewResult = result;
            return answer;
        }

        void OpenPage()
        {
            Open<ZRNEventSceneController>("ZRNEvent?event=2");
            // How many dialogs greet the player depends on the points and the time, so they are
            // closed until none is left.
            while (TopDialog != null)
            {
                CloseDialog();
            }
        }
    }

    [Fact]
    public void Presents_page_and_move_to_the_history_and_an_unknown_kind_loses_nothing()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var box = Account.State<PresentBox>();
        box.Presents.Clear();
        for (var i = 0; i < 130; i++)
        {
            // Present 120 has a kind the client does not know. It lies on the first page, since
            // the newest presents come first.
            box.Add(new CommonObject { ComIdType = i == 120 ? (ComIdType)99 : ComIdType.MoneyFree, ComCount = 1 }, "Thank you", 0);
        }

        var before = Money;
        Tap("Presents");
        Seconds(0.6);
        Picture("Presents");
        // A page of 100 presents and one further row that is no present.
        Assert.Equal(101, RowCount("Waiting"));
        Tap("AllButton");
        CloseDialog();
        // The 100 presents of the page are taken, but the unknown kind pays nothing, which makes
        // 99 coins. The other 30 presents and the further row leave 31.
        Assert.Equal(before + 99, Money);
        Assert.Equal(31, RowCount("Waiting"));
        Seconds(0.6);
        Tap("AllButton");
        CloseDialog();
        Assert.Equal(Account.MoneyFree, Money);
        Tap("HistoryToggle");
        Assert.Equal(100, RowCount("History"));
        Wheel("History", -200);
        // The first turn reaches the end of the loaded rows, and one more there fetches the
        // remaining 30.
        Wheel("History", -1);
        // All 130 are in the history, so the present of the unknown kind was moved there too and
        // not lost.
        Assert.Equal(130, RowCount("History"));
    }

    [Fact]
    public void A_present_is_new_once_and_the_history_begins_with_the_one_received_last()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var box = Account.State<PresentBox>();
        box.Presents.Clear();
        Send("First");
        Send("Second");
        Assert.Equal(["Second", "First"], NewOnes());
        // Opening the box once has used up the marks, so a second look finds none.
        Assert.Empty(NewOnes());
        Send("Third");
        Assert.Equal(["Third"], NewOnes());

        Tap("Presents");
        Seconds(0.6);
        // The box shows Third, Second, First. Row 1 takes Second, then row 0 takes Third and then
        // First, so the order of receipt differs from the order of sending and the history must
        // follow the former.
        foreach (var row in (int[])[1, 0, 0])
        {
            Tap("Accept", Row("Waiting", row));
            CloseDialog();
            Seconds(1);
        }

        Tap("HistoryToggle");
        Assert.Equal(["First", "Third", "Second"], Enumerable.Range(0, 3).Select(row => Text("Title", Row("History", row))));

        void Send(string title) => box.Add(new CommonObject { ComIdType = ComIdType.MoneyFree, ComCount = 1 }, title, 0);

        List<string> NewOnes()
        {
            Tap("Presents");
            Seconds(0.6);
            // Reads as many rows as the server holds presents, which leaves out the row that is no
            // present.
            var titles = Enumerable.Range(0, box.Presents.Count).Select(row => Row("Waiting", row)).Where(row => IsShown("NewMark", row)).Select(row => Text("Title", row)).ToList();
            Back();
            Seconds(0.6);
            return titles;
        }
    }

    [Fact]
    public void The_next_login_bonus_is_changed_in_the_present_box()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        // With no presents left, the texts found under Waiting can only belong to the row of the
        // next bonus.
        Account.State<PresentBox>().Presents.Clear();
        Tap("Presents");
        Seconds(0.6);
        TapText("Change");
        Seconds(0.3);
        Picture("NextLoginBonus");
        Tap("Second/Name");
        Tap("DecideButton");
        Seconds(0.3);
        // Single also proves that the choice was sent just once.
        Assert.Equal(LogboReserveRewardNo._2, Assert.Single(Server.Received<PBAApiLogboReserveRegReq>()).ReserveRewardNo);
        Assert.EndsWith("× 30", Text("Waiting/Description"), StringComparison.Ordinal);
        Assert.False(IsShown("DecideButton"));
    }

    [Fact]
    public void A_first_visit_shows_each_bonus_and_the_last_result_once()
    {
        // Must come before the update below, which brings the results of these rankings to the
        // client.
        TakePartInPastRankings();
        Finish(GameInstance.Instance!.SendAPI_PlayerAssetsUpdateAsync());

        // The opening gift goes to the present box without a word; others of its kind have a screen.
        MasterManager.LogboInfoMaster.Records[1].Edit("IsClientView", true);
        // Handed straight to the client's model, as if the server had sent it, because the account
        // itself gets no such bonus here.
        SingleLoginBonusModel.TranslateFromServerData(new LogboReward { LogboInfoId = 1, RewardCO = new CommonObject { ComIdType = ComIdType.Item, ComId = 30010, ComCount = 1 } });
        Open<ZRNHomeMenuController>("ZRNHomeMenu?popups=true");
        foreach (var view in (string[])["NormalView", "PeriodView", "SingleView"])
        {
            Until(() => CanTap(view + "/OkButton"), view);
            Seconds(0.7);
            if (view == "NormalView")
            {
                // The first choice for tomorrow is the one that stands.
                Assert.Equal([true, false, false], Find<ZRNLoginBonusNormalView>(view).Object.GetAllInChildren<ZRNLoginBonusItem>().Select(choice => choice.Toggle.IsOn));
            }
            else if (view == "PeriodView")
            {
                // Exactly one day may carry the mark for tomorrow.
                Assert.Single(Find<ZRNLoginBonusPeriodView>(view).Object.GetAllInChildren<ZRNLoginBonusDailyItem>(), day => day.Transform.FindBelow("Tomorrow")!.Object.ActiveSelf);
            }

            Back();
        }

        Until(() => IsShown("RankingPanel"), "the event's result");
        // The result counts up before its button can be tapped, so the test waits for the count
        // and then for the button.
        Seconds(5);
        Until(() => CanTap("RankingOk"), "the end of the count");
        Tap("RankingOk");
        Until(() => CanTap("RewardOk"), "the rewards");
        Picture("RankingRewards");
        Back();
        // The introduction of the current event has to come between the two ranking results; the
        // returned type proves the order.
        Assert.Equal(typeof(IntroductionDialog), CloseDialog());
        Until(() => IsShown("RankingPanel") && CanTap("RankingOk"), "the score ranking's result");
        Assert.Contains("12.3", Texts());
        Picture("ScoreRankingResult");
        Tap("RankingOk");
        Until(() => CanTap("RewardOk"), "its rewards");
        Back();
        Until(() => TopScene == SceneKeyDef.HomeMenu, "the home");
        Assert.Equal(400, Assert.Single(Account.State<PresentBox>().Presents, present => present.Title == "Score ranking reward").ComObj.ComCount);
        // Nothing waits to be shown any more, so another visit would not repeat the bonuses.
        Assert.Empty(LoginBonusModel.GetNeedsShows());
        Assert.Contains(Account.State<PresentBox>().Presents, present => present.ComObj.ComIdType == ComIdType.ProfLabel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_secret_mission_is_claimed_once_even_when_the_claim_fails(bool fails)
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        DismissFirstPopUps();
        // The assignment reaches both sides: the client must believe the mission is cleared to ask
        // for the reward, and the server must agree to pay it.
        MissionModel.Get(4501).State = Server.Group<MissionEndpoints>().MissionsOf(Account)[4501].MissionState = MissionState.Clear;
        var before = Money;
        if (fails)
        {
            Server.Fail<PBAApiMissionRewardGetReq>(Fault.Cut);
            // Without this handler the lost request opens no error dialog, and the test can watch
            // how the home itself goes on.
            GameHttp.I.OnFailedSend -= GameInstance.NetworkErrorHandling;
        }

        HomePopUps.SkipsServerPopUps = false;
        Finish(home.PopUps.OpenSubScenesAsync());
        if (!fails)
        {
            Until(() => CanTap("RewardView/CloseButton"), "the reward");
            Seconds(0.4);
            Picture("SecretMission");
            Back();
            CloseDialog();
        }

        Until(() => TopScene == SceneKeyDef.HomeMenu, "the home");
        // Leaves time for a repeated claim to show up, which the count of requests would then
        // reveal.
        Seconds(2);
        Assert.Single(Server.Received<PBAApiMissionRewardGetReq>());
        // A lost claim pays nothing on the client, and a successful one pays 300 once.
        Assert.Equal(before + (fails ? 0 : 300), Money);
    }

    [Fact]
    public void A_second_secret_mission_is_shown_on_the_same_home()
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        DismissFirstPopUps();
        HomePopUps.SkipsServerPopUps = false;
        Clear(4501);
        Finish(home.PopUps.OpenSubScenesAsync());
        foreach (var id in new[] { 4511, 4512 })
        {
            Until(() => CanTap("RewardView/CloseButton"), "the reward");
            // Cleared while the reward before it is still on the screen. It can only be claimed if
            // the home looks for further missions after that one closes.
            Clear(id);
            Seconds(0.4);
            Back();
            CloseDialog();
            // The last request names the new mission, so the home went on without being opened
            // again.
            Until(() => Server.Received<PBAApiMissionRewardGetReq>()[^1].MissionKeyInfoList.Single().MissionInfoId == id, "the next reward");
        }

        void Clear(int id) => MissionModel.Get(id).State = Server.Group<MissionEndpoints>().MissionsOf(Account)[id].MissionState = MissionState.Clear;
    }

    [Fact]
    public void A_refused_choice_of_the_next_bonus_closes_its_panel_and_changes_nothing()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        // A membership that ends tomorrow gives the higher bonus of 60 coins. The client learns of
        // it through the update in the next line.
        Account.PrimeEndAt = Server.Now + TimeSpan.SecondsPerDay;
        Finish(GameInstance.Instance!.SendAPI_PlayerAssetsUpdateAsync());
        Account.State<PresentBox>().Presents.Clear();
        Tap("Presents");
        Seconds(0.6);
        Assert.Contains("Coins × 60", Texts());
        TapText("Change");
        Seconds(0.6);
        Back();
        Seconds(0.6);
        // Leaving the panel by Back is the plain case: nothing was sent, so the bonus stays the
        // same.
        Assert.Equal((false, true), (IsShown("DecideButton"), Texts().Contains("Coins × 60")));
        TapText("Change");
        Seconds(0.6);

        // The membership has ended while the panel was open.
        Account.PrimeEndAt = 0;
        // The client has not heard of the end and still lets the third choice be made, so the
        // refusal has to come from the server.
        Find<ZRNSelectNextLogboController>("SelectNext").Object.GetAllInChildren<LoginBonusItem>()[2].Object.GetInChildren<Toggle>()!.IsOn = true;
        Tap("DecideButton");
        Until(() => TopDialog != null, "the refusal");
        Seconds(0.5);
        Picture("NextBonusRefused");
        CloseDialog();
        Seconds(0.6);
        // After the refusal the panel is closed and the earlier choice still stands, just as after
        // leaving by Back.
        Assert.Equal((false, true), (IsShown("DecideButton"), Texts().Contains("Coins × 60")));
        Back();
        Until(() => CanTap("Missions"), "the home");
    }

    [Fact]
    public void The_button_that_changes_a_mission_stays_for_all_changes_of_the_day_and_comes_back_the_next_day()
    {
        var screen = OpenMissions();
        for (var left = 3; left > 0; left--)
        {
            Tap("Rows/Change");
            // Three changes are allowed in a day: the button stays after the first and the second
            // and goes with the third.
            Assert.Equal(left > 1, IsShown("Rows/Change"));
        }

        Picture("MissionsChanged");
        // Fetching and building the list again must not bring the button back on the same day.
        Finish(screen.UpdateMissionList());
        screen.RebuildList();
        Assert.False(IsShown("Rows/Change"));
        // The assignment sets the server's clock and passes the same value to the client, so both
        // agree that a new day has begun.
        GameHttp.I.UpdateServerTime(Server.Now = screen.Rows.Single(row => row.model?.IsRandom == true).model!.ClearLimitDate + 10);
        Until(() => IsShown("Rows/Change"), "the changes of the new day");
        Tap("Rows/Change");
        // Three changes of the first day and one of the next.
        Assert.Equal(4, Server.Received<PBAApiMissionRandomChangeReq>().Count);
    }

    /// <summary>The daily missions of two days share their ids.</summary>
    [Fact]
    public void Receive_all_leaves_out_what_was_cleared_only_yesterday()
    {
        Server.Group<MissionEndpoints>().MissionsOf(Account)[1001].MissionState = MissionState.Clear;
        OpenMissions();
        TapText("This Week");
        Assert.True(MissionModel.Get(1001).IsCleared);
        GameHttp.I.UpdateServerTime(Server.Now = MissionModel.Get(1001).ClearLimitDate + 10);
        // The same id now stands for today's mission, so the cleared state has to disappear before
        // the claim is tested.
        Until(() => !MissionModel.Get(1001).IsCleared, "the missions of the new day");
        Tap("AllButton");
        CloseDialog();
        // Since the id is shared, claiming yesterday's mission would have marked today's as
        // received. That 3001 is received shows that the button did claim something.
        Assert.Equal((MissionState.Counting, MissionState.RewardGet), (MissionModel.Get(1001).State, MissionModel.Get(3001).State));
    }

    [Fact]
    public void The_missions_of_an_event_leave_an_open_list_at_its_end_and_an_earned_reward_stays()
    {
        const int open = 6001, cleared = 6002;
        Server.Group<MissionEndpoints>().MissionsOf(Account)[cleared].MissionState = MissionState.Clear;
        var screen = OpenMissions();
        Tap("LimitedTab");
        Assert.True(IsListed(open) && IsListed(cleared));
        // Both clocks reach the end of the event while the list stays open, so the list has to
        // drop the mission by itself.
        GameHttp.I.UpdateServerTime(Server.Now = EventModel.Get(2).EndDt.ToUnixTimeSeconds());
        Until(() => !IsListed(open), "the end of the event");
        Assert.True(IsListed(cleared));
        Tap("AllButton");
        CloseDialog();
        // An earned reward outlives its event only until it is claimed; then its row goes as well.
        Assert.False(IsListed(cleared));

        bool IsListed(int id) => screen.Rows.Any(row => row.ID == id);
    }

    [Fact]
    public void Whoever_leaves_for_the_start_after_a_lost_change_sends_nothing_more_from_the_list()
    {
        OpenMissions();
        Server.Fail<PBAApiMissionRandomChangeReq>(Fault.Cut);
        Tap("Rows/Change");
        TapText("TXT_ERR@Button_Title");
        Seconds(2);
        // Skips what came before the lost change and takes the request after it. If none followed,
        // the value is null, which also passes the check below.
        var next = Server.Received<IMessage>().SkipWhile(request => request is not PBAApiMissionRandomChangeReq).ElementAtOrDefault(1);
        Assert.IsNotType<PBAApiPlayerAssetsUpdateReq>(next);
    }

    [Fact]
    public void A_score_ranking_tells_what_its_places_win()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect");
        Tap("ScoreRankingToggle");
        Tap("ChallengeButton");
        Tap("WebButton");
        // Only the texts of the dialog are searched, so the same words on the screen behind it
        // would not count.
        Assert.Contains(Texts(TopDialog!.Object), text => text.Contains("900 coins", StringComparison.Ordinal));
    }

    [Fact]
    public void Event_rewards_come_in_order_and_the_ranking_lists_the_player()
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        (PlayerInfoModel.Get().ShowedEventId, PlayerInfoModel.Get().IsShowEvocationEventDialog) = (2, true);
        // Set on the server after the home has opened. Enough points for several rewards, whose
        // dialogs then come one after another when the event opens.
        EventEndpoints.EntryOf(Account, 2).Points = 16_000;
        Picture("HomeGauge");
        Tap("EventBannerButton");
        Assert.Equal([typeof(EventStartGetDialog), typeof(ItemGetAllDialog), typeof(StoryGetDialog), typeof(CostumeGetDialog)], Enumerable.Range(0, 4).Select(_ => CloseDialog()).ToList());
        Assert.Equal(Account.MoneyFree, Money);
        Assert.Equal("16,000", Text("PointWell/Point"));
        Picture("EventOnline");
        Tap("Actions/RankingButton");
        Until(() => IsShown("SelfCursor"), "the player's row");
        Seconds(0.5);
        Picture("EventRanking");
        Tap("FollowToggle");
        // The player is listed among the followed ones, which adds one row.
        Assert.Equal(1 + Account.Follows.Count, RowCount("Content/Rows"));
        Tap("TopToggle");
        Assert.Equal(Server.Players.All.Count(), RowCount("Content/Rows"));
        CloseDialog();
        Back();
        Until(() => TopScene == SceneKeyDef.HomeMenu, "the home");
    }

    [Fact]
    public void The_money_of_a_new_level_arrives_with_the_level_up()
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var before = Money;
        // The level rises on the server, so the client knows neither the level nor its coins until
        // the update in the next line.
        Account.AddExp(200);
        Finish(GameInstance.Instance!.SendAPI_PlayerAssetsUpdateAsync());
        Finish(home.PopUps.OpenSubScenesAsync());
        Until(() => CanTap("LevelUp/CloseButton"), "the level-up");
        Seconds(1);
        Picture("LevelUpOnline");
        Assert.False(Find<Graphic>("HeroImage").IsFaded);
        Assert.True(IsShown("NormalRewardView"));
        // Client and server must both have gained the 60 coins, and only once.
        Assert.Equal((before + 60, before + 60), (Money, Account.MoneyFree));
        Tap("PrimeInviteButton");
        ReturnFromStore("StoreOverLevelUp");
        Picture("LevelUpAfterStore");
        Tap("PrimeInviteButton");
        Until(() => CanTap("PurchaseButton"), "the membership");
        Tap("PurchaseButton");
        Tap("OkButton");
        ReturnFromStore("StoreMembership");
        // Who has just bought the membership is not invited again, although the level-up stayed
        // open beneath the store.
        Assert.False(IsShown("PrimeInviteButton"));
        Tap("LevelUp/CloseButton");
        Until(() => CanTap("Missions"), "the home");
    }

    [Fact]
    public void A_supported_member_who_comes_back_gets_the_comeback_prime_and_support_bonuses_once()
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        DismissFirstPopUps();
        Account.Level = FriendSupportConstant.SUPPORT_CODE_ISSUE_LEVEL;
        Finish(Vay.FriendSupportNet.ZRNFriendSupportReq.GetSupportIssuanceReq(default));
        // Thirty days, so that the membership outlasts the 14 days of absence and its bonus is
        // still due.
        Account.PrimeEndAt = Server.Now + 30 * TimeSpan.SecondsPerDay;

        // The comeback bonus greets who was away for 14 days.
        GameHttp.I.UpdateServerTime(Server.Now += 14 * TimeSpan.SecondsPerDay);
        Finish(GameInstance.Instance!.SendAPI_PlayerAssetsUpdateAsync());
        HomePopUps.SkipsServerPopUps = false;
        Finish(home.PopUps.OpenSubScenesAsync());
        var seen = new List<string>();
        // Counted once before anything is closed. A support bonus already on the screen is added
        // to those still waiting, as it is no longer among them.
        for (var left = LoginBonusModel.GetNeedsShows().Count + (IsShown("SingleView") && Texts().Contains(MasterManager.GetText("TXT_UI@PlayerSupportBonus")) ? 1 : 0); left > 0; left--)
        {
            Until(() => CanTap("OkButton"), "a bonus");
            Seconds(1);
            seen.AddRange(Texts());
            Picture($"Bonus{left}");
            Tap("OkButton");
        }

        // The texts were gathered from every bonus, so their order does not matter, only that none
        // of the three kinds was left out.
        Assert.All((string[])["TXT_GEN@LoginBonusTitle_Comeback", "TXT_UI@LoginBonus_PrimeLimited", "TXT_UI@PlayerSupportBonus"], id => Assert.Contains(MasterManager.GetText(id), seen));
        Finish(GameInstance.Instance.SendAPI_PlayerAssetsUpdateAsync());
        // A second update on the same day must not bring the bonuses again.
        Assert.Empty(LoginBonusModel.GetNeedsShows());
        Assert.Equal(30, Assert.Single(Account.State<PresentBox>().Presents, present => present.Title == "Support bonus").ComObj.ComCount);
    }

    [Fact]
    public void A_mission_of_the_second_table_pays_its_whole_group()
    {
        // Follows three players so that mission 7001 is reached. The list fetches the state when
        // it opens, so this has to come first.
        Account.Follows.UnionWith(Server.Players.MadeUp.Take(3).Select(player => player.Id));
        var screen = OpenMissions();
        var (money, items) = (Money, ItemModel.Get(100).count);
        // The position is searched by the mission's id, because headings and other missions shift
        // it.
        Tap("Receive", Row("Rows", screen.Rows.Index().Single(row => row.Item.ID == 7001).Index));
        Assert.Equal(typeof(ItemGetAllDialog), CloseDialog());
        // Both parts of the group arrive from one claim: 100 coins and one of item 100.
        Assert.Equal((money + 100, items + 1, true), (Money, ItemModel.Get(100).count, MissionModel.Get(7001).IsReceived));
        Picture("MissionsCareer");
        Tap("SongTab");
        Picture("MissionsSongs");
    }

    [Fact]
    public void The_prime_locks_of_present_box_and_event_lead_to_the_store_and_back()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        Account.State<PresentBox>().Presents.Clear();
        Tap("Presents");
        Seconds(0.6);
        TapText("Change");
        Tap("PrimeLockButton");
        Picture("PrimeAppeal");
        Tap("OkButton");
        ReturnFromStore("StoreOverPresents");
        // The panel is still open after the store, so the choice can be finished where it was
        // left.
        Tap("DecideButton");
        Seconds(0.6);
        Back();

        OpenEvent();
        // The index of the first membership reward also serves as the row, so the list has to show
        // the rewards in the model's order.
        var locked = EventModel.Get(2).PointRewards.FindIndex(reward => reward.IsPrime);
        Tap("LockButton", Row("PointList", locked));
        Tap("OkButton");
        ReturnFromStore("StoreOverEvent");
        Picture("EventAfterStore");
        Back();
        Until(() => TopScene == SceneKeyDef.HomeMenu && CanTap("Missions"), "the home");
    }

    [Fact]
    public void The_event_leads_to_its_missions_and_its_story_and_comes_back_to_the_story_list()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        EventEndpoints.EntryOf(Account, 2).Points = 40;
        OpenEvent();
        CloseDialog();
        Tap("Actions/MissionButton");
        Seconds(0.5);
        Assert.True(Find<Toggle>("LimitedTab").IsOn && CanTap("LimitedTab"));
        Back();
        Tap("Actions/StoryButton");
        Tap("StoryList/ReadButton");
        TapText("TXT_UI@General_YesButton");
        Until(() => IsShown("TitlePlate/TitleText"), "the title");
        Back();
        TapText("TXT_UI@Story_Button01");
        Until(() => IsShown("StoryPanel"), "the story list");
        Seconds(1);
        Picture("EventAfterStory");
        Assert.Single(Account.ReadStories);
        while (TopDialog != null)
        {
            CloseDialog();
        }

        // The first Escape closes the story list and the second leaves the event.
        Press(Key.Escape, Key.Escape);
        Until(() => TopScene == SceneKeyDef.HomeMenu && CanTap("Missions"), "the home");
    }

    [Fact]
    public void The_ranking_of_followed_players_pages_and_opens_their_cards()
    {
        for (var i = 0; i < 60; i++)
        {
            var fan = Server.Players.Create();
            (fan.Name, EventEndpoints.EntryOf(fan, 2).Points) = ("Fan", 100 + i);
            Account.Follows.Add(fan.Id);
        }

        // The client is started again after the follows were added on the server, so that it knows
        // them.
        Restart();
        EventEndpoints.EntryOf(Account, 2).Points = 1;
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        OpenEvent();
        Tap("Actions/RankingButton");
        Tap("FollowToggle");
        Row("Content/Rows", 50);
        Wheel("Content/Rows", -1);
        // The 60 fans and the player. Only scrolling down brings the rows of the later page.
        Assert.Equal(61, RowCount("Content/Rows"));
        // The fans have 100 to 159 points and the player has 1, so the player comes last and row
        // 55 is surely a fan.
        Tap("Ground", Row("Content/Rows", 55));
        Assert.Equal("Fan", Text("Card/PlayerName"));
        Tap("OtherButtonRoot/CancelButton");
        Assert.IsType<EventRankingDialog>(TopDialog);
    }

    [Fact]
    public void The_keyboard_alone_claims_a_mission_and_the_first_presents_with_their_membership()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        foreach (var panel in (string[])["Missions", "Presents"])
        {
            var before = Money;
            PressByKeys(panel);
            Seconds(0.6);
            PressByKeys("AllButton");
            CloseDialog();
            // Just a gain is asked for here, as the sums differ between the two panels. The
            // comparison with the account after the loop checks the amount.
            Assert.True(Money > before);
            Seconds(0.6);
            Back();
        }

        Assert.Equal((Account.MoneyFree, true), (Money, PrimeOffer.IsPrime));
    }

    private static void DismissFirstPopUps()
    {
        // Marks the waiting bonuses and the event's introduction as seen, so that afterwards only
        // the pop-ups a test causes itself can appear.
        LoginBonusModel.GetNeedsShows().ForEach(bonus => bonus.Showed());
        PlayerInfoModel.Get().IntroducedEventId = EventModel.GetCurrent().Id;
    }

    private void OpenEvent()
    {
        (PlayerInfoModel.Get().ShowedEventId, PlayerInfoModel.Get().IsShowEvocationEventDialog) = (2, true);
        // The visit is noted on the server as well as on the client, so the dialogs of a first
        // visit do not stand in the way of the ranking button.
        EventEndpoints.EntryOf(Account, 2).HasVisited = true;
        Tap("EventBannerButton");
        Until(() => IsShown("Actions/RankingButton"), "the event");
    }

    private void ReturnFromStore(string picture)
    {
        // To be called after the tap that leads to the store. It returns once the store has
        // closed, with the screen beneath on top again.
        Until(() => TopScene == SceneKeyDef.Store, "the store");
        Settle();
        Picture(picture);
        Back();
        Until(() => TopScene != SceneKeyDef.Store, "the store to close");
    }

    private ZRNMissionScreenController OpenMissions()
    {
        // The missions lie over the home, so the home's controller is what opens and the mission
        // screen is looked up afterwards.
        Open<ZRNHomeMenuController>("MissionScreen");
        Until(() => IsShown("Rows"), "the missions");
        Seconds(0.4);
        return Find<ZRNMissionScreenController>("MissionScreen");
    }

    private Type CloseDialog()
    {
        Until(() => TopDialog != null, "a dialog");
        var dialog = TopDialog!;
        // Gives the dialog time to finish opening before Back is pressed.
        Seconds(0.5);
        Back();
        // Waits for a different dialog or none, as the next of a row may open at once. The type
        // returned is that of the dialog just closed, which lets callers check an order.
        Until(() => TopDialog != dialog, "the dialog to close");
        Seconds(0.1);
        return dialog.GetType();
    }
}
