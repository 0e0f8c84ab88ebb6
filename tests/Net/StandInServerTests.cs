using System.Globalization;
using Google.Protobuf;
using HSTeamEntry;
using PBAApiAvatarBirthdayReg;
using PBAApiAvatarChange;
using PBAApiBoostPointBuy;
using PBAApiDeckRecommend;
using PBAApiFollowFavorite;
using PBAApiFollowReg;
using PBAApiFollowRemove;
using PBAApiFrameItemSet;
using PBAApiFriendCodeChange;
using PBAApiGachaPlay;
using PBAApiLogboReserveReg;
using PBAApiMatchingPrep;
using PBAApiPlayerAssetsUpdate;
using PBAApiPlayerNameChange;
using PBAApiPlayerNameReg;
using PBAApiPlayerParam;
using PBAApiPlayerSelfMessageReg;
using PBAApiPresentBoxOpen;
using PBAApiProfile;
using PBAApiProfileLabelSetting;
using PBAApiScoreRankingResult;
using PBAApiScoreRankingStart;
using PBAApiStoreGoodsBuy;
using PBAApiTweetList;
using PBCommon;
using PBCommonDeck;
using PBCommonLogbo;
using PBCommonObject;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

public sealed class StandInServerTests : OnlineScreenFixture
{
    /// <summary>
    /// Passed along with every request as the results to accept, so that a refusal such as
    /// ErrNotHave comes back as a response to compare.
    /// </summary>
    private static readonly int[] AnyResult = [.. Enumerable.Range(0, 20)];

    [Fact]
    public void A_profile_repeats_what_was_accepted_and_nothing_that_was_refused()
    {
        // Changes a copy, so that the new hair can get into the account only through the accepted
        // request.
        var avatar = Account.Avatar.Clone();
        avatar.HairAvPartsInfoId = 200008;
        Assert.Equal(AvatarChangeResult.Success, Send(new PBAApiAvatarChangeReq { AvatarInfo = avatar }).AvatarChangeResult);
        // A part the player does not own. The profile below must still show 200008.
        Assert.Equal(AvatarChangeResult.ErrNotHave, Send(new PBAApiAvatarChangeReq { AvatarInfo = new() { HairAvPartsInfoId = 7 } }).AvatarChangeResult);
        // The request has no year, so 29 February has to be accepted, while 30 February exists in
        // no year.
        Assert.Equal(AvatarBirthdayRegResult.ErrInvalidDt, Send(new PBAApiAvatarBirthdayRegReq { Month = 2, Day = 30 }).AvatarBirthdayRegResult);
        Assert.Equal(AvatarBirthdayRegResult.Success, Send(new PBAApiAvatarBirthdayRegReq { Month = 2, Day = 29 }).AvatarBirthdayRegResult);
        Assert.Equal(PlayerNameRegResult.ErrReged, Send(new PBAApiPlayerNameRegReq { PlayerName = "Again" }).PlayerNameRegResult);
        // One character more than the 12 that are allowed.
        Assert.Equal(PlayerNameChangeResult.ErrCharLenOver, Send(new PBAApiPlayerNameChangeReq { PlayerName = new string('x', 13) }).PlayerNameChangeResult);
        Assert.Equal(PlayerNameChangeResult.Success, Send(new PBAApiPlayerNameChangeReq { PlayerName = "Wren" }).PlayerNameChangeResult);
        // The change just before has used up the free one for now.
        Assert.Equal(PlayerNameChangeResult.ErrDtSpan, Send(new PBAApiPlayerNameChangeReq { PlayerName = "Too soon" }).PlayerNameChangeResult);
        Assert.Equal(FrameItemSetResult.Success, Send(new PBAApiFrameItemSetReq { FrameItemInfoId = 15002 }).FrameItemSetResult);
        Assert.Equal(FrameItemSetResult.ErrItemType, Send(new PBAApiFrameItemSetReq { FrameItemInfoId = 1010 }).FrameItemSetResult);
        Send(new PBAApiPlayerSelfMessageRegReq { SelfMessage = "Hello" });
        Send(new PBAApiProfileLabelSettingReq { ProfileLabelSettingInfoList = { new PBCommonProfile.ProfileLabelSettingInfo { SettingNo = 1, ProfileLabelInfoId = 3 } } });

        // Asks for the profile only now, after accepted and refused requests have alternated, so a
        // refused value that was stored anyway would show.
        var profile = Send(new PBAApiProfileReq { PlayerId = Account.Id }).ProfileInfo;
        Assert.Equal(("Wren", "Hello", "02/29"), (profile.PlayerName, profile.SelfMessage, profile.AvatarInfo.AvBirthday));
        Assert.Equal((200008, 15002, 3), (profile.AvatarInfo.HairAvPartsInfoId, profile.FavoInfo.FrameItemInfoId, profile.ProfileLabelSettingInfoList.Single().ProfileLabelInfoId));
        Assert.Equal("Marigold", Send(new PBAApiProfileReq { PlayerId = 900001 }).ProfileInfo.PlayerName);
    }

    [Theory]
    [InlineData("x", 2000, "xxxxxxxxxxxx")]
    [InlineData("one\ntwo\u2028three", 1, "one two thre")]
    [InlineData("\u200b", 2000, "?")]
    [InlineData("", 1, "")]
    [InlineData("e\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301", 1, "e\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301")]
    public void What_others_wrote_is_brought_to_what_this_game_allows(string part, int times, string shown)
    {
        foreach (var player in (ServerPlayer[])[Account, Server.Players.Find(900001)!])
        {
            // Written straight into the server's players, since the requests for it would refuse
            // such texts.
            player.Name = player.SelfMessage = string.Concat(Enumerable.Repeat(part, times));
        }

        var profile = Send(new PBAApiProfileReq { PlayerId = 900001 }).ProfileInfo;
        // The message is allowed 20 characters, so it may go on after the part that it shares with
        // the name.
        Assert.Equal((shown, true), (profile.PlayerName, profile.SelfMessage.StartsWith(shown, StringComparison.Ordinal) && profile.SelfMessage.Length <= 20));
        Assert.True(Finish(GameInstance.SendAPI_HomePrepAsync()));
        // The same name also arrives over the home socket, on a way of its own, and has to be cut
        // there as well.
        Assert.Equal(shown, Finish(HomeWebSocket.I.Send(new HSWSTeamEntryReq())).Resp!.PbTeamPlayerList.Single().PlayerName);
    }

    [Fact]
    public void A_post_keeps_its_lines_and_its_writers_name_has_one()
    {
        // Both fields get the same text, so the difference in the result comes from the field
        // alone.
        var post = PlayerTexts.Cut(new PBCommonTweet.TweetInfo { PlayerName = "one\ntwo", Message = "one\ntwo" });
        Assert.Equal(("one two", "one\ntwo"), (post.PlayerName, post.Message));
    }

    /// <summary>
    /// With 1 point of 5, 4 are missing. An item replaces one point and 10 money another: with 1
    /// item, 3 points cost 30 and leave 70 of 100; without items, 4 cost 40 and leave 60. With 39
    /// money nothing is bought and nothing taken. The points are still 5 after a success, so the
    /// preparation itself does not use them up.
    /// </summary>
    [Theory]
    [InlineData(false, 1, 100, MatchingPrepResult.ErrBpShort, 1, 100, 1)]
    [InlineData(true, 1, 100, MatchingPrepResult.Success, 0, 70, 5)]
    [InlineData(true, 0, 100, MatchingPrepResult.Success, 0, 60, 5)]
    [InlineData(true, 0, 39, MatchingPrepResult.ErrMoneyShort, 0, 39, 1)]
    public void Missing_boost_points_are_bought_with_items_then_money(bool buys, int items, int money, MatchingPrepResult result, int itemsLeft, int moneyLeft, int points)
    {
        (Account.BoostPoints, Account.Items[100], Account.MoneyFree, Account.MoneyStore) = (1, items, 30, money - 30);
        Assert.Equal(result, Send(new PBAApiMatchingPrepReq { UseBoostPoint = 5, IsBuyBoostPoint = buys }).MatchingPrepResult);
        Assert.Equal((itemsLeft, moneyLeft, points), (Account.Items[100], Account.MoneyFree + Account.MoneyStore, Account.BoostPoints));
    }

    [Fact]
    public void A_limited_article_is_sold_as_often_as_it_says_and_again_in_the_next_month()
    {
        // Plenty, so that the fourth purchase fails for the number sold and not for the price.
        Account.MoneyFree = 100_000;
        Assert.Equal([StoreGoodsBuyResult.Success, StoreGoodsBuyResult.Success, StoreGoodsBuyResult.Success, StoreGoodsBuyResult.ErrBuyCnt], Enumerable.Range(0, 4).Select(_ => Buy()));
        // No month is longer than 31 days, so this reaches the next one from any date.
        PassDays(31);
        Assert.Equal(StoreGoodsBuyResult.Success, Buy());

        static StoreGoodsBuyResult Buy() => Send(new PBAApiStoreGoodsBuyReq { GoodsId = 203 }).StoreGoodsBuyResult;
    }

    [Theory]
    [InlineData(1, PresentBoxOpenResult.Success, 5)]
    [InlineData(3, PresentBoxOpenResult.ErrRecvlimit, 0)]
    public void A_present_waits_for_its_days_and_no_longer(int days, PresentBoxOpenResult result, int received)
    {
        // The present can be opened for 2 days: after 1 day it brings its 5 money, after 3 days it
        // is refused and brings nothing.
        var box = Account.State<PresentBox>();
        box.Add(new() { ComIdType = ComIdType.MoneyFree, ComCount = 5 }, "Two days", Server.Now, days: 2);
        var money = Account.MoneyFree;
        PassDays(days);
        // Takes the present added last, as the box may hold others.
        Assert.Equal(result, Send(new PBAApiPresentBoxOpenReq { PresentSeqList = { box.Presents[^1].PresentSeq } }).PresentBoxOpenResultList.Single());
        Assert.Equal(received, Account.MoneyFree - money);
    }

    [Fact]
    public void Who_is_followed_again_is_no_favourite_any_more()
    {
        const long other = 900001;
        Send(new PBAApiFollowRegReq { FollowPlayerId = other });
        Send(new PBAApiFollowFavoriteReq { FollowPlayerId = other, IsFavorite = true });
        // Makes sure that the mark was set at all; otherwise its absence at the end would prove
        // nothing.
        Assert.True(Account.FollowInfoOf(Server.Players.Find(other)!).IsFavorite);
        Send(new PBAApiFollowRemoveReq { FollowPlayerId = other });
        Assert.False(Send(new PBAApiFollowRegReq { FollowPlayerId = other }).FollowInfo.IsFavorite);
    }

    [Fact]
    public void Only_a_better_try_counts_in_a_contest()
    {
        Account.BoostPoints = 100;
        // The answer carries the best score so far: 8000, then the better 9000, and still 9000
        // after a try of only 100.
        Assert.Equal([8000, 9000, 9000], ((int[])[8000, 9000, 100]).Select(score =>
        {
            Send(new PBAApiScoreRankingStartReq { ScoreRankingId = 200010, SongInfoId = 100900, VocalIndex = 100 });
            return Send(new PBAApiScoreRankingResultReq { Score = score, PerfectCount = 9 }).ScoreRankingData.Score;
        }));
    }

    [Theory]
    [InlineData(LogboReserveRewardNo._1, ComIdType.MoneyFree, 60)]
    [InlineData(LogboReserveRewardNo._2, ComIdType.Item, 30)]
    public void The_next_day_brings_the_login_bonus_that_was_chosen(LogboReserveRewardNo chosen, ComIdType type, int count)
    {
        // Counted before the day passes, so that the next login can be expected at one more.
        var days = LogIn().LoginInfo.TotalLoginCount;
        Send(new PBAApiLogboReserveRegReq { LogboReserveInfoId = 1, ReserveDay = 2, ReserveRewardNo = chosen });
        PassDays(1);
        var today = LogIn();
        var reward = today.LogboRewardInfo.LogboReserveRewardList.Single().RewardCO;
        // On the day after, the chosen reward comes alone, with the ordinary bonus list empty.
        Assert.Equal((type, count, days + 1, 0), (reward.ComIdType, reward.ComCount, today.LoginInfo.TotalLoginCount, today.LogboRewardInfo.LogboRewardList.Count));
        // After four more days the ordinary bonus is back, with a single entry.
        PassDays(4);
        Assert.Equal(2, Assert.Single(LogIn().LogboRewardInfo.LogboRewardList).LogboInfoId);
    }

    /// <summary>Whatever takes its time counts from now on again, and not from a day that is still to come.</summary>
    [Fact]
    public void Nothing_stands_still_after_the_clock_was_a_month_ahead()
    {
        PassDays(30);
        // Logs in and then uses what is limited by time while the clock is ahead, so that the
        // server stores dates which will lie in the future once the clock is set back.
        LogIn();
        Account.BoostPoints = 0;
        Assert.Equal(PlayerNameChangeResult.Success, Send(new PBAApiPlayerNameChangeReq { PlayerName = "Ahead" }).PlayerNameChangeResult);
        Assert.Equal(FriendCodeChangeResult.Success, Send(new PBAApiFriendCodeChangeReq()).FriendCodeChangeResult);
        Assert.Equal(GachaPlayResult.Success, Send(new PBAApiGachaPlayReq { GachaInfoId = 3, GachaCostNum = 1 }).GachaPlayResult);

        PassDays(-30);
        Restart();
        LogIn();
        // A free change needs some time since the last one. That one now lies a month ahead, and
        // must not block the player until then.
        Assert.Equal(PlayerNameChangeResult.Success, Send(new PBAApiPlayerNameChangeReq { PlayerName = "Back" }).PlayerNameChangeResult);
        Assert.Equal(FriendCodeChangeResult.Success, Send(new PBAApiFriendCodeChangeReq()).FriendCodeChangeResult);
        Assert.False(GachaModel.Get(3).CheckLotteryLimit(1));
        // A limit left over from the month ahead would lie beyond the seven days.
        Assert.All(Server.Group<MissionEndpoints>().MissionsOf(Account).Values, mission => Assert.InRange(mission.ClearLimitDt, 0, Server.Now + 7 * TimeSpan.SecondsPerDay));
        GameHttp.I.UpdateServerTime(GameHttp.I.UtcNowSeconds + 3600);
        Settle();
        // One hour brings 6 points, one for every 600 seconds, counted from now although the
        // points were last set a month ahead.
        Assert.Equal(6, Account.BoostPoints);
        PassDays(5);
        Assert.NotEmpty(LogIn().LogboRewardInfo.LogboRewardList);
    }

    [Fact]
    public void The_posts_of_favourites_leave_out_the_others_who_are_followed()
    {
        long[] authors = [900001, 900002];
        Account.Follows.UnionWith(authors);
        Account.FavoriteFollows.Add(authors[0]);
        // Shows first that both authors have posts, so that the filter below has something to
        // leave out.
        Assert.Subset(Posts(TweetFilter.None), authors.ToHashSet());
        Assert.Equal([authors[0]], Posts(TweetFilter.FavoriteFollow));

        static HashSet<long> Posts(TweetFilter filter) => [.. Send(new PBAApiTweetListReq { Filter = filter }).TweetInfoList.Select(post => post.PlayerId)];
    }

    /// <summary>
    /// The first end lies in the middle of 2031, so the year is the same in every time zone. An end
    /// of 0 means that none is known, and the game has to say so instead of showing a date from
    /// 1970.
    /// </summary>
    [Theory]
    [InlineData(1_938_000_000, "2031")]
    [InlineData(0, "We do not know yet")]
    public void Maintenance_in_the_middle_of_the_game_names_its_end_and_restarts(long end, string shown)
    {
        Server.Refuse<PBAApiPlayerParamReq>(CommonResponseCode.ErrMaintenance, maintenanceEnd: end);
        var call = GameHttp.I.Send(new PBAApiPlayerParamReq());
        Settle();
        Assert.Contains(Texts(), text => text.Contains(shown, StringComparison.Ordinal));
        Tap("Close");
        Until(() => MainScene is ZRNHomeMenuController, "the home");
        // The second login proves the restart: one belongs to the start of the game, the other
        // follows the closed message. The call itself ends with the maintenance code and does not
        // stay open.
        Assert.Equal((CommonResponseCode.ErrMaintenance, 2), (Finish(call).ResponseCode, Server.Received<PBApiLogin.PBApiLoginReq>().Count));
    }

    [Fact]
    public void The_home_socket_answers_and_a_silent_request_times_out()
    {
        Assert.True(Finish(GameInstance.SendAPI_HomePrepAsync()));
        Assert.Equal(Account.Name, Finish(HomeWebSocket.I.Send(new HSWSTeamEntryReq())).Resp!.PbTeamPlayerList.Single().PlayerName);
        // Shortened so that the silent request runs out soon. The request before it was answered
        // under the usual limit.
        HomeWebSocket.I.GetSetting()!.ResponseTimeout = TimeSpan.FromSeconds(0.3);
        Server.Fail<HSWSTeamEntryReq>(Fault.Silence);
        Assert.Equal(ResultCode.TimeoutError, Finish(HomeWebSocket.I.Send(new HSWSTeamEntryReq())).Code);
    }

    [Fact]
    public void The_content_host_serves_the_catalog()
    {
        // Cleared first, so that only the successful download can have set it again.
        VolatileContext.Instance.isNetworkOn = false;
        Finish(ResourceManager.DownloadCatalogGzipAsync(ZrnNetworkManager.Instance.AssetBundleURL + "android/catalog_boot.json", "catalog_boot.json", ".gz"));
        Assert.True(VolatileContext.Instance.isNetworkOn);
        Assert.Empty(Tempolane.Engine.ContentPackage.ReadCatalog(File.ReadAllBytes(Path.Combine(Folder, "Catalog", "catalog_boot.json"))));
    }

    [Fact]
    public async Task A_request_without_a_handler_is_an_error_that_fails_the_test()
    {
        // A session of its own, because disposing it is meant to throw; the session of the running
        // game must stay free of errors.
        var session = new OnlineSession();
        var player = session.Server.Players.Create();
        player.Token = "token";
        // The header is complete and valid, so that the missing handler is the only reason left
        // for the error. A plain HttpClient sends it, past the game's own handling of failures.
        var request = new PBAApiBoostPointBuyReq { ReqHeader = new() { MyPlayerId = player.Id, Token = player.Token, MasterVer = session.Server.Tables.Version } };
        using var client = new HttpClient();
        var post = Task.Run(() => client.PostAsync(new Uri(session.Server.Address + "pbaapi/boostPointBuy"), new ByteArrayContent(request.ToByteArray())));
        Finish(post);
        Assert.False((await post).IsSuccessStatusCode);
        // The client sees only a failed status. The server keeps the error itself and throws it
        // when disposed, which is how any test with such a request fails.
        Assert.Contains("No endpoint group handles PBAApiBoostPointBuyReq", Assert.ThrowsAny<Exception>(session.Dispose).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void The_strongest_deck_has_the_most_power_not_the_highest_levels()
    {
        const int twoStars = 1003, fiveStars = 1001;
        // Only the two cards below are left, so the order of the deck depends on nothing else.
        Account.Cards.Clear();
        Account.Cards[twoStars] = new() { CardInfoId = twoStars, CardLevel = 2, CardLuck = 9 };
        Account.Cards[fiveStars] = new() { CardInfoId = fiveStars, CardLevel = 1, CardLuck = 1 };
        // The card 1001 leads although its level and luck are lower. By luck, 9 against 1, the
        // order turns round.
        Assert.Equal([fiveStars, twoStars], Deck(DeckRecommendType.Score));
        Assert.Equal([twoStars, fiveStars], Deck(DeckRecommendType.Luck));

        static IEnumerable<int> Deck(DeckRecommendType type) => Send(new PBAApiDeckRecommendReq { SongInfoId = 100100, DeckRecommendType = type }).DeckPositionInfoList.Select(place => place.CardInfoId);
    }

    [Fact]
    public void Cards_that_only_their_own_table_has_lost_are_drawn_no_more_and_the_others_share_their_chances()
    {
        Server.Edit(() =>
        {
            var cards = Server.Tables.Read("CardInfoTable");
            // Takes away a whole rarity and one card by its number, in this table only, so that
            // other tables may still name them.
            cards.Rows.RemoveAll(static card => card["cardRarityId"] == "5" || card["cardInfoId"] == "1028");
            Server.Tables.Publish("CardInfoTable", cards.ToString());
            var lots = Server.Group<GachaEndpoints>().Rates(Account, new() { GachaInfoId = 1 }).GachaRateInfoList;
            // The checks below would pass on an empty list without looking at anything.
            Assert.NotEmpty(lots);
            Assert.All(lots, lot => Assert.All(lot.CardRateInfoList, card => Assert.True(Server.Tables.Has(ComIdType.Card, card.CardInfoId))));
            // The chances of each lot have to add up to 100 again without the lost cards. They
            // arrive as rounded texts, hence the tolerance of 0.05.
            Assert.All(lots, lot => Assert.Equal(100, lot.StarRateInfoList.Sum(star => double.Parse(star.ViewRateStr, CultureInfo.InvariantCulture)), 0.05));
        });
    }

    /// <summary>
    /// The request for all assets is also the one that counts the day's login and brings its bonus.
    /// </summary>
    private static PBAApiPlayerAssetsUpdateResp LogIn() => Send(new PBAApiPlayerAssetsUpdateReq { ReqPlayerAssetsUpdateTypeList = { ReqPlayerAssetsUpdateType.All } });

    /// <summary>
    /// Moves the clock without waiting, back as well if days is negative, and lets the game settle
    /// before the test goes on.
    /// </summary>
    private static void PassDays(int days)
    {
        GameHttp.I.UpdateServerTime(GameHttp.I.UtcNowSeconds + days * TimeSpan.SecondsPerDay);
        Settle();
    }

    /// <summary>
    /// Steps the game until the call has ended. Use it only where a response is expected, since the
    /// result is not checked for null.
    /// </summary>
    private static T Send<T>(IApiRequest<T> request) where T : class, IMessage<T>, new() => Finish(GameHttp.I.Send(request, AnyResult)).Resp!;
}
