/*
 * Checks events and score contests along the clock: their periods, banners, card bonuses, rewards
 * and rankings. The constructor puts event 5 with a window from 12:00 to 14:00, and tests move the
 * clock with SetTime or put more rows. Models come from static Get methods and from GetCurrent,
 * which must agree on the same instance even after the caches are cleared. Rankings of friends go
 * through a fake server that is registered before the requests, while the contests run without one
 * and keep their best scores in a static list.
 */
using PBAApiEventRankingFollow;
using PBAApiEventRankingViewData;
using PBCommonEvent;
using PBCommonObject;
using Tempolane.Engine;
using Vay;
using Vay.Network;
using static Vay.EventModel;

namespace Tempolane.Tests.Models;

public sealed class EventModelTests : ModelsFixture
{
    /// <summary>
    /// Matches startDt of period 1 below; the minute offsets in the tests count from it, so both
    /// have to move together.
    /// </summary>
    private static readonly DateTimeOffset Start = Noon;
    private static readonly DateTimeOffset End = Noon.AddHours(2);

    public EventModelTests()
    {
        Put("DatetimeInfoTable", """{"datetimeInfoId":1,"startDt":"2026-06-01 12:00:00","endDt":"2026-06-01 14:00:00"}""");
        PutEvents(Event(5));
    }

    /// <summary>
    /// The event opens to view 60 minutes early, runs 120 minutes and stays Open for another 30, so
    /// End begins at 150. Rewards last 120 minutes past the end, so Over begins at 240. Each limit
    /// belongs to the later period. Over also covers the time before -60, but there no banner is
    /// shown.
    /// </summary>
    [Theory]
    [InlineData(-61, PeriodType.Over, "")]
    [InlineData(-60, PeriodType.Prev, "soon")]
    [InlineData(0, PeriodType.Open, "now")]
    [InlineData(149, PeriodType.Open, "now")]
    [InlineData(150, PeriodType.End, "over")]
    [InlineData(240, PeriodType.Over, "over")]
    public void An_event_goes_through_its_periods_and_banners(int minutes, PeriodType period, string banner)
    {
        Put("BannerTable", string.Join(",", new[] { (1, "soon"), (2, "now"), (3, "over") }.Select(row =>
            $$"""{"bannerInfoId":{{row.Item1}},"bannerActionParam":"{{row.Item2}}"}""")));
        SetTime(Start.AddMinutes(minutes));
        Assert.Equal((period, banner), (EventModel.Get(5).Period, EventModel.Get(5).Banner.BannerActionParam));
        Assert.Equal(period != PeriodType.Over, InEvent);
    }

    /// <summary>
    /// At 120 the period is still Open, as the test above shows, yet the text already changes, so
    /// the message depends on the end time and not on the period alone.
    /// </summary>
    [Theory]
    [InlineData(119, "TXT_UI@Event_PeriodDialog_Desc01")]
    [InlineData(120, "TXT_UI@Event_PeriodDialog_Desc04")]
    [InlineData(150, "TXT_UI@Event_PeriodDialog_Desc03")]
    public void Players_without_a_rank_read_whether_they_can_still_earn_one(int minutes, string textId)
    {
        SetTime(Start.AddMinutes(minutes));
        Assert.Equal(textId, ZRNEventTopView.UnrankedMessageId(EventModel.Get(5), ServerDateTime.AppNow));
    }

    [Fact]
    public void The_result_of_a_live_shows_the_rewards_of_the_event_that_runs_now()
    {
        Put("EventPointRewardTable", string.Join(",", new[] { (5, 1010), (6, 1110) }.Select(row =>
            $$"""{"eventId":{{row.Item1}},"eventPointRewardSeq":1,"eventPoint":100,"rewardComIdType1":2,"rewardComId1":{{row.Item2}},"rewardComCount1":1}""")));
        var template = SceneObject.Create("Icon", rect: true);
        template.Add<UIImage>();
        var icons = new EventRewardIcons(template, Object.Transform);
        // The same icons object serves both events, and Single fails if the icon of event 5 is
        // still there after event 6 is made.
        Assert.Equal([1010, 1110], new[] { 5, 6 }.Select(eventId =>
        {
            icons.Make(eventId);
            return Assert.Single(icons.Icons).Key.Id;
        }));
    }

    [Fact]
    public void One_event_is_the_current_one_whatever_the_others_look_like()
    {
        // Events 5, 7 and 8 share one window and the highest id wins, wherever it stands in the
        // table. Event 9 has a higher id but its period does not exist, so it must be passed over.
        PutEvents(Event(5), Event(8), Event(7), """{"eventId":9,"datetimeInfoId":404,"prevMin":100000}""");
        Assert.Equal(8, GetCurrent().Id);
        SetTime(Start.AddDays(9));
        Assert.True(GetCurrent().IsEmpty);
        // The caches are cleared while the current event is empty, and once more below while it is
        // event 8. Both times GetCurrent must return the newly cached model and not an instance it
        // held before.
        ModelCacheManager.Instance.ClearCacheAll();
        SetTime(Start);
        Assert.Same(EventModel.Get(8), GetCurrent());
        ModelCacheManager.Instance.ClearCacheAll();
        Assert.Same(EventModel.Get(8), GetCurrent());
    }

    [Fact]
    public void Cards_earn_more_for_a_while_and_by_their_limit_breaks()
    {
        // Rates are in thousandths, and the column follows the limit break: none reads rateValue
        // (1.5), 1 reads rateValue1 (1.6).
        Put("EventCardTable", """{"eventId":5,"cardInfoId":1001,"enableStartDateTime":"2026-06-01 11:00:00","enableEndDateTime":"2026-06-01 13:00:00","rateValue":1500,"rateValue1":1600,"rateValue5":2000}""");
        var card = CardModel.Get(1001);
        Assert.Equal(1.5f, card.GetCurrentEventSlayerRate());
        Assert.Equal((int)(1.5f * card.CardPower), card.GetEventCardPower(5));
        card.limitBreakLevel = 1;
        Assert.Equal(1.6f, card.GetEventSlayerRate(5));
        // Limit break 9 has no rate of its own. The card still counts as a bonus card, but at rate
        // 1 and not at the 2.0 of rateValue5.
        card.limitBreakLevel = 9;
        Assert.True(card.IsCurrentEventSlayer(out var rate));
        Assert.Equal(1, rate);
        // The end of a card's window is exclusive: at exactly 13:00 the bonus is gone.
        SetTime(Start.AddHours(1));
        Assert.False(card.IsCurrentEventSlayer(out _));
        // With alltime the window is ignored, but a row for the card is still needed, as card 1002
        // shows.
        Assert.True(card.IsEventSlayer(EventModel.Get(5), out _, alltime: true));
        Assert.False(CardModel.Get(1002).IsCurrentEventSlayer(out _, alltime: true));
    }

    [Fact]
    public void Points_earn_rewards_step_by_step()
    {
        Put("EventPointRewardTable", """
            {"eventId":5,"eventPointRewardSeq":2,"eventPoint":200,"primeFlag":true,"rewardComIdType1":5,"rewardComCount1":9},
            {"eventId":5,"eventPointRewardSeq":1,"eventPoint":100,"rewardStoryInfoId":99901,"rewardComIdType2":2,"rewardComId2":1010,"rewardComCount2":1},
            {"eventId":5,"eventPointRewardSeq":3,"eventPoint":300,"rewardComIdType1":14}
            """);
        var model = EventModel.Get(5);
        // Entries follow the table and not the points, and a row with both a story and an item
        // makes two of them, hence 100 twice.
        Assert.Equal([200, 100, 100, 300], model.PointRewards.Select(entry => entry.Point));
        Assert.Equal([99901], model.Stories.Select(story => story.Id));

        // Receipt is recorded by sequence number, so one status removes both entries of 100
        // points.
        model.RefreshEventPointRewardList([new EventPointRewardInfo { EventPointRewardSeq = 1, EventPointRewardStatus = EventPointRewardStatus.Recved }]);
        Assert.Equal([200, 300], model.GettablePointRewards.Select(entry => entry.Point));
        model.SetRank(1, 100);
        // The step at 200 is for prime players and is passed over until PrimeEndDt lies ahead;
        // after that it is the next one.
        Assert.Equal((100, 300), (model.PrevPointReward.Point, model.NextPointReward.Point));
        PlayerInfoModel.Get().PrimeEndDt = long.MaxValue;
        Assert.Equal(200, model.NextPointReward.Point);
        model.SetRank(1, 300);
        // Past the last step the result is an entry with an empty reward, so callers can read it
        // without a null check.
        Assert.True(model.NextPointReward.Reward.IsEmpty);
    }

    [Fact]
    public void Final_places_earn_the_rewards_of_their_band()
    {
        Put("EventRankingRewardTable", """
            {"eventId":5,"eventRankingRewardSeq":1,"startRank":1,"endRank":1000,"eventRankingRewardGroupId":1},
            {"eventId":5,"eventRankingRewardSeq":2,"startRank":1001,"eventRankingRewardGroupId":2}
            """);
        Put("EventRankingRewardGroupTable", """{"eventRankingRewardGroupId":2,"eventRankingRewardGroupSeq":1,"rewardComIdType":5,"rewardComCount":10}""");
        EventModel.TranslateFromServerData(new PlayerEventRewardInfo { EventRankingRewardList = { new EventRankingRewardInfo { EventId = 5, EventRank = 5000, EventPoint = 70 } } });
        var model = EventModel.Get(5);
        Assert.Equal((5000, 70), (model.MyRanking.Rank, model.MyRanking.PointTotal));
        // A band without endRank is open at the bottom and reaches to int.MaxValue, so place 5000
        // falls into the second one.
        Assert.Equal(int.MaxValue, model.RankingRewards[^1].EndRank);
        // Reading the delivered rewards also removes them: the second Get finds nothing, so a
        // caller must keep what the first one returned.
        Assert.Equal([ComIdType.MoneyFree], model.DeliveredRankingRewards.Get().Select(reward => reward.Type));
        Assert.Empty(model.DeliveredRankingRewards.Get());
    }

    /// <summary>Also when the server describes each of them twice.</summary>
    [Fact]
    public void The_places_of_friends_come_in_pages_with_their_names()
    {
        var server = new FakeGameApi();
        GameHttp.I.OfflineApi = server;
        // Players 1000 to 1120 get ranks 120 down to 0. ErrAggregate still counts as success for
        // this request, as the check below expects.
        server.Answer<PBAApiEventRankingFollowReq>("eventRankingFollow", _ => new PBAApiEventRankingFollowResp
        {
            RespHeader = FakeGameApi.Success,
            EventRankingFollowResult = EventRankingFollowResult.ErrAggregate,
            EventRankingPlayerList = { Enumerable.Range(0, 121).Select(i => new EventRankingPlayerInfo { PlayerId = 1000 + i, EventRank = 120 - i, EventPoint = i }) },
        });
        var pages = new List<int>();
        server.Answer<PBAApiEventRankingViewDataReq>("eventRankingViewData", request =>
        {
            // Counts the ids of each request, which gives the page sizes, and makes the fourth
            // request fail.
            pages.Add(request.PlayerIdList.Count);
            return new PBAApiEventRankingViewDataResp
            {
                RespHeader = FakeGameApi.Success,
                EventRankingViewDataResult = pages.Count < 4 ? EventRankingViewDataResult.Success : EventRankingViewDataResult.ErrListCntOver,
                EventRankingViewDataList = { request.PlayerIdList.Concat(request.PlayerIdList).Where(id => id != 1119).Select(id => new EventRankingViewData { PlayerId = id, PlayerName = $"P{id}" }) },
            };
        });

        var model = EventModel.Get(5);
        // This request has no handler, so it must report failure.
        Assert.False(Finish(model.RequestRankingSelf()).IsSuccess);
        var (isSuccess, first) = Finish(model.RequestRankingFollow());
        Assert.True(isSuccess);
        // Rank 0 is left out, so the first page asks for ranks 1 to 50. Player 1119 at rank 1 gets
        // no view data and is dropped, which leaves 49 rows starting at rank 2.
        Assert.Equal((49, 2, "P1118"), (first.Count, first[0].Rank, first[0].Profile.Name));
        model.SetRank(3, 1);
        // The pattern only names the result, so that both values come from one call; a second
        // Finish would send more requests. The 70 rows are the remaining pages of 50 and 20.
        Assert.Equal((true, 70), (Finish(model.RequestFollowRankingReload(50)) is var rest && rest.IsSuccess, rest.Rankings.Count));
        Assert.Equal([50, 50, 20], pages);
        Assert.Equal((false, 0), (Finish(model.RequestFollowRankingReload(50)) is var none && none.IsSuccess, none.Rankings.Count));
    }

    [Fact]
    public void Without_a_server_contests_are_history()
    {
        Put("ScoreRankingTable", """{"scoreRankingId":3,"startDt":"2026-06-01 11:00:00","endDt":"2026-06-01 13:00:00","aggregatedMin":5,"bannerInfoId":1,"historyBannerInfoId":2}""");
        Put("ScoreRankingSongTable", """{"scoreRankingId":3,"songInfoId":100500,"pointPerfect":9}""");
        var contest = ScoreRankingEventModel.Get(3);
        // The contest itself is Open at noon, but without a server there is no current one. A
        // grade without points scores 0.
        Assert.Equal((PeriodType.Open, true, 9, 0), (contest.Period, ScoreRankingEventModel.GetCurrent().IsEmpty, contest.GetScoreByGrade(Vay.Ingame.NoteControllerBase.Grade.Perfect), contest.GetScoreByGrade(Vay.Ingame.NoteControllerBase.Grade.None)));
        SetTime(Noon.AddHours(1));
        // At exactly the end the contest is already Over, but aggregation starts only after it,
        // one second later here.
        Assert.Equal((PeriodType.Over, false), (contest.Period, contest.InAggregate));
        SetTime(Noon.AddHours(1).AddSeconds(1));
        Assert.True(contest.InAggregate);

        Finish(ScoreRankingEventModel.SendScoreRankingHighScore(0));
        Assert.Equal([741, 0], ScoreRankingEventModel.HighScoreRankingDataList.Select(data => data.NextRankPoint));
        ScoreRankingEventModel.SetHighScoreData(100500, new ResultScoreData { Score = 5, BestComboCount = 3 });
        // An equal score does not replace the best one, so the combo stays at 3 although this play
        // reached 4.
        ScoreRankingEventModel.SetHighScoreData(100500, new ResultScoreData { Score = 5, BestComboCount = 4 });
        Assert.Equal((5, 3), (ScoreRankingEventModel.HighScoreRankingDataList[0].Score, ScoreRankingEventModel.HighScoreRankingDataList[0].MaxCombo));
    }

    [Fact]
    public void A_contest_does_not_begin_with_the_score_of_another_one_on_the_same_song()
    {
        // Each contest lasts one day in its own month, so at noon on 1 June only number 6 is
        // running. All three have a score for the same song, and FindBest must pick neither the
        // first nor the last; a song without scores gives null.
        Put("ScoreRankingTable", string.Join(',', ((int[])[5, 6, 7]).Select(month => $$"""{"scoreRankingId":{{month}},"startDt":"2026-0{{month}}-01 00:00:00","endDt":"2026-0{{month}}-02 00:00:00"}""")));
        ScoreRankingEventModel.HighScoreRankingDataList.AddRange(((int[])[5, 6, 7]).Select(month => new PBCommonScoreRanking.ScoreRankingData { ScoreRankingId = month, SongInfoId = 100500 }));
        Assert.Equal((6, null), (ScoreRankingEventModel.FindBest(100500)!.ScoreRankingId, ScoreRankingEventModel.FindBest(100100)));
    }

    /// <summary>
    /// With the $$ prefix single braces are plain JSON and only doubled ones insert a value.
    /// </summary>
    private static string Event(int id) => $$"""{"eventId":{{id}},"datetimeInfoId":1,"prevMin":60,"rewardRecvLimitMin":120,"enjoyMin":30,"prevBannerInfoId":1,"bannerInfoId":2,"endBannerInfoId":3}""";

    private static void PutEvents(params string[] rows) => Put("EventTable", string.Join(",", rows));
}
