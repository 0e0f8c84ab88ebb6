/*
 * Checks the limits, prices and rates of draws, which news are listed as unread, and in which
 * order login presents are shown. Most tests follow one path: write master rows with Put, hand the
 * models a server message through TranslateFromServerData or set counts by hand, then ask the
 * model or GachaRules. The fixture's clock stands at noon on 1 June 2026, Japanese time, until
 * SetTime moves it, and the time limits are counted from there.
 */
using PBAApiGachaRate;
using PBCommonGacha;
using PBCommonInformation;
using PBCommonLogbo;
using PBCommonObject;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Models;

/// <summary>Draws, news and presents.</summary>
public sealed class StoreModelTests : ModelsFixture
{
    /// <summary>
    /// Daily ends at midnight; Repeat with 24 still holds exactly 24 hours later and is free one
    /// second after that. Normal with 3 is used up for good by three draws. Normal with 4 has one
    /// left but is held until midnight by the price, already used today. Event is free despite the
    /// same counts.
    /// </summary>
    [Theory]
    [InlineData(GachaType.Daily, 1, "2026-06-01T23:59:59+09:00", true)]
    [InlineData(GachaType.Daily, 1, "2026-06-02T00:00:00+09:00", false)]
    [InlineData(GachaType.Repeat, 24, "2026-06-02T12:00:00+09:00", true)]
    [InlineData(GachaType.Repeat, 24, "2026-06-02T12:00:01+09:00", false)]
    [InlineData(GachaType.Normal, 3, "2026-06-09T00:00:00+09:00", true)]
    [InlineData(GachaType.Normal, 4, "2026-06-01T23:59:59+09:00", true)]
    [InlineData(GachaType.Normal, 4, "2026-06-02T00:00:00+09:00", false)]
    [InlineData(GachaType.Event, 1, "2026-06-01T12:00:00+09:00", false)]
    public void A_draw_has_its_limits(GachaType type, int param, string now, bool isLimited)
    {
        Put("GachaInfoTable", $$"""{"gachaInfoId":1,"gachaType":{{(int)type}},"gachaTypeParam":{{param}},"gachaCostId":2}""");
        Put("GachaCostTable", """{"gachaCostId":2,"gachaCostNum":7,"gachaCostType":2,"gachaCostParam2":1}""");
        var noon = Noon.ToUnixTimeSeconds();
        // The record is never refreshed after noon and goes on saying one draw today. Only
        // comparing GachaCountDt with the clock can tell that this day is over.
        GachaModel.TranslateFromServerData(new GachaRecordInfo
        {
            GachaInfoId = 1,
            GachaCount = 3,
            GachaCountToday = 1,
            GachaCountDt = noon,
            GachaRecordCostInfoList = { new GachaRecordCostInfo { GachaCostNum = 7, GachaCountToday = 1, GachaCountDt = noon } },
        });
        SetTime(DateTimeOffset.Parse(now));
        Assert.Equal(isLimited, GachaModel.Get(1).CheckLotteryLimit(7));
    }

    /// <summary>
    /// One price is chosen per group: the first that can be paid, otherwise the last of the group.
    /// With nothing in the purse, group 1 therefore names coins and not the ticket, and group 2,
    /// with a single price, always names that one.
    /// </summary>
    [Theory]
    [InlineData(1, 0, "ticket, ten coins")]
    [InlineData(0, 100, "coins, ten coins")]
    [InlineData(0, 0, "coins, ten coins")]
    public void A_draw_takes_the_first_price_that_the_player_can_pay_or_names_the_last(int tickets, int coins, string offered)
    {
        Put("GachaInfoTable", """{"gachaInfoId":1,"gachaCostId":2}""");
        Put("GachaCostTable", """
            {"gachaCostId":2,"gachaCostNum":1,"gachaCostGroup":1,"gachaCostType":5,"gachaCostParam1":30001,"gachaCostParam2":1},
            {"gachaCostId":2,"gachaCostNum":2,"gachaCostGroup":1,"gachaCostType":4,"gachaCostParam1":100},
            {"gachaCostId":2,"gachaCostNum":3,"gachaCostGroup":2,"gachaCostType":4,"gachaCostParam1":1000}
            """);
        (ItemModel.Get(30001).count, PlayerInfoModel.Get().MoneyFree) = (tickets, coins);
        // Indexed by GachaCostNum, which begins at 1; the empty first name only fills place 0.
        string[] names = ["", "ticket", "coins", "ten coins"];
        Assert.Equal(offered, string.Join(", ", GachaRules.ChooseCosts(GachaRules.CostsOf(1)).Select(cost => names[cost.GachaCostNum])));
    }

    /// <summary>
    /// The price is 100, with 100 given coins and 99 bought ones. Money accepts the given ones,
    /// while the two store kinds look at the bought ones alone and find one too few.
    /// </summary>
    [Theory]
    [InlineData(GachaCostType.Money, true)]
    [InlineData(GachaCostType.MoneyStore, false)]
    [InlineData(GachaCostType.MoneyStoreDaily, false)]
    public void Coins_that_were_given_pay_for_no_draw_that_wants_bought_ones(GachaCostType type, bool pays)
    {
        Put("GachaInfoTable", """{"gachaInfoId":1,"gachaCostId":2}""");
        Put("GachaCostTable", $$"""{"gachaCostId":2,"gachaCostNum":1,"gachaCostType":{{(int)type}},"gachaCostParam1":100}""");
        (PlayerInfoModel.Get().MoneyFree, PlayerInfoModel.Get().MoneyStore) = (100, 99);
        Assert.Equal(pays, GachaUtil.HaveEnoughCost(GachaRules.CostsOf(1)[0]));
    }

    /// <summary>
    /// The result runs from 10 down to 1 and is never 0: nine draws leave one, and the tenth starts
    /// the next round at 10.
    /// </summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(9, 1)]
    [InlineData(10, 10)]
    public void The_draws_to_the_next_sure_card_begin_anew(int drawn, int left) => Assert.Equal(left, GachaRules.DrawsLeft(drawn, period: 10));

    /// <summary>
    /// The card's count already includes this draw, in which it appears twice. Owning two means
    /// there were none before; owning three means one was there already.
    /// </summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void A_drawn_card_is_new_when_the_player_had_none(int owned, bool isNew)
    {
        var card = CardModel.Get(1001);
        card.count = owned;
        Assert.Equal(isNew, GachaRules.IsNew(card, [card, CardModel.Get(1002), card]));
    }

    [Fact]
    public void Draws_for_newcomers_end_with_their_days()
    {
        Put("DatetimeInfoTable", """{"datetimeInfoId":1,"startDt":"2020-01-01","endDt":"3000-01-01"}""");
        Put("GachaInfoTable", """{"gachaInfoId":1,"gachaOpenType":3,"gachaOpenTypeParam":2,"datetimeInfoId":1},{"gachaInfoId":2,"datetimeInfoId":1}""");
        var (newcomers, all) = (GachaModel.Get(1), GachaModel.Get(2));
        // A window that reaches to the year 3000 is listed but not treated as limited in time.
        Assert.Equal((true, false), (all.IsDisplayableInList(), all.IsLimitedTime()));
        // Two days are allowed from the player's own start. One second less than two days is still
        // listed, exactly two days is not.
        foreach (var (start, isListed) in new[] { (Noon.AddDays(-2).AddSeconds(1), true), (Noon.AddDays(-2), false) })
        {
            GachaModel.TranslateFromServerData(new PlayerGachaUpdateInfo { NewPlayerGachaStartDt = start.ToUnixTimeSeconds() });
            Assert.Equal(isListed, newcomers.IsDisplayableInList());
        }

        // An update without a start date closes the newcomers' draw, rather than leaving the
        // earlier date in force.
        GachaModel.TranslateFromServerData(new PlayerGachaUpdateInfo());
        Assert.False(newcomers.IsDisplayableInList());
    }

    [Fact]
    public void Rates_are_asked_for_once()
    {
        var server = new FakeGameApi();
        GameHttp.I.OfflineApi = server;
        var gacha = GachaModel.Get(1);
        // Nothing answers yet, so the result is null. This failure must not be kept, or the later
        // calls would never ask again.
        Assert.Null(Finish(gacha.GetRateInfos()));
        server.Answer<PBAApiGachaRateReq>("gachaRate", _ => new PBAApiGachaRateResp { RespHeader = FakeGameApi.Success, GachaRateInfoList = { new GachaRateInfo() } });
        // Both calls are made before either result is waited for, and they must share one request.
        // With the failed one before, the server has been asked twice, not three times.
        var (first, second) = (gacha.GetRateInfos(), gacha.GetRateInfos());
        Assert.Same(Finish(first), Finish(second));
        Assert.Equal(2, server.Asked.Count);
    }

    [Fact]
    public void The_first_news_are_the_unread_ones()
    {
        // News 4 has no time window and news 5 another store type, so both drop out despite the
        // highest viewOrder. The rest are sorted by falling viewOrder: 2, 3, 1.
        Put("InformationTable", """
            {"informationId":1,"category":1,"viewOrder":10,"datetimeInfoId":100001},{"informationId":2,"category":1,"viewOrder":30,"datetimeInfoId":100001},
            {"informationId":3,"category":1,"viewOrder":20,"datetimeInfoId":100001},{"informationId":4,"category":1,"viewOrder":40},
            {"informationId":5,"category":1,"viewOrder":50,"storeType":2,"datetimeInfoId":100001}
            """);
        // The server sends only a number of unread news, not which ones. The first two of the
        // sorted list are therefore taken as new.
        InformationModel.TranslateFromServerData(new PlayerInformationInfo { InformationInfoList = { new InformationInfo { InfoCategory = InfoCategory.Game, NoReadCount = 2 } } });
        Assert.Equal([(2, true), (3, true), (1, false)], InformationModel.GetList(InfoCategory.Invalid).Select(news => (news.Id, news.IsNew)));
        InformationModel.ConfirmNew(InfoCategory.Game);
        Assert.False(InformationModel.ExistsNew(InfoCategory.Game));
    }

    [Fact]
    public void Presents_are_shown_in_their_order_and_once()
    {
        // Only bonus 1 is marked for the client's view, so of the two rewards sent below just one
        // becomes a present to show.
        Put("LogboInfoTable", """{"logboInfoId":1,"isClientView":true},{"logboInfoId":2}""");
        Put("LogboSerialRewardTable", """{"logboSerialInfoId":4,"serialDay":2,"rewardComIdType":5,"rewardComCount":10}""");
        var money = new CommonObject { ComIdType = ComIdType.MoneyFree, ComCount = 1 };
        // Each message adds a present of its own, even though both are the same.
        for (var i = 0; i < 2; i++)
        {
            LoginBonusModel.TranslateFromServerData(new PrimeLogboRewardInfo { PrimeLogboReward = new PrimeLogboReward { RewardCO = money } });
        }

        LoginBonusModel.TranslateFromServerData(new LogboRewardInfo
        {
            LogboRewardList = { new LogboReward { LogboInfoId = 1, RewardCO = money }, new LogboReward { LogboInfoId = 2, RewardCO = money } },
            LogboSerialRewardList = { new LogboSerialReward { LogboSerialInfoId = 4, RewardCO = money, SerialDay = 2 } },
        });
        var bonuses = LoginBonusModel.GetNeedsShows();
        // The prime presents came in first and are still shown last: the order goes by kind, not
        // by arrival.
        Assert.Equal(["Period", "Single", "Prime", "Prime"], bonuses.Select(bonus => bonus.Type.ToString()));
        // The seven days are filled from the table, not from the message: day 2 shows the row's
        // 10, not the 1 that was sent, and days without a row show 0.
        Assert.Equal([0, 10, 0, 0, 0, 0, 0], ((PeriodLoginBonusModel)bonuses[0]).DayRewards.Select(reward => reward.Count));
        // Prime presents are numbered from 2 while they wait. Once all have been shown, the
        // numbering begins at 2 again, as the last assertion checks.
        Assert.Equal([2, 3], PrimeLoginBonusModel.GetList().Select(bonus => bonus.Id));
        bonuses.ForEach(bonus => bonus.Showed());
        Assert.Empty(LoginBonusModel.GetNeedsShows());
        Assert.Equal(2, PrimeLoginBonusModel.Create().Id);
    }
}
