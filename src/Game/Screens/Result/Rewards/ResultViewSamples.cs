/*
 * Builds made-up results so that three result views can be looked at in the preview. Each sample
 * first loads its view from the template, then writes into the shared VolatileContext, and last
 * calls the view's set method. The order matters because the views get no rewards or event points
 * as arguments; what they show of those has to be in the context by then.
 */
using LSCommon;
using PBCommonObject;

namespace Vay;

/// <summary>The result's online views with a made-up answer of the server.</summary>
internal static class ResultViewSamples
{
    private static CommonObject Item(int id, int count) => new() { ComIdType = ComIdType.Item, ComId = id, ComCount = count };

    /// <summary>What a live server answers to a result.</summary>
    internal static LSLiveResult.LSWSLiveResultResp Rewards(int rankId) => new()
    {
        ScoreRankId = rankId,
        UseBoostPoint = 3,
        BonusBoostPoint = 1,
        ScoreScaleRewardList =
        {
            new[] { Item(1010, 1200), Item(2003, 2), Item(20001, 13), Item(20005, 9), Item(20004, 9), Item(20003, 9), Item(20006, 9) }.Select(reward => new PBLiveScaleReward { RewardCO = reward }),
        },
        OtherRewardList = { new PBLiveOtherReward { RewardCO = Item(100, 1) } },
        LuckRewardList = { new[] { 1, 2, 9 }.Select(id => new PBLiveLuckReward { PlayerId = id, IsHit = id == 2, ScaleReward = new() { RewardCO = Item(2002, id) } }) },
    };

    [Sample("ResultRewards")]
    private static async Task RewardsSample(Preview preview)
    {
        var view = await preview.TemplateAsync<ResultRewardView>();
        var context = VolatileContext.Instance;
        (context.PlayerIds, context.ConsumeBoostNum) = ([1, 2, 3, 0, 0], 3);
        // The lucky rewards name the ids 1, 2 and 9, of which 2 alone has a hit. The context's
        // players are 1, 2 and 3, so 9 has no match there.
        context.ResultInfo = Rewards(rankId: 4);
        // 860,400 lies between the borders 750,000 and 1,000,000; it has passed four of the five,
        // which fits the rank id 4.
        view.SetScoreData(new ResultScoreData { Score = 860_400, RankBorder = [0, 250_000, 500_000, 750_000, 1_000_000] });
    }

    [Sample("ResultRankingRewards")]
    private static async Task RankingRewards(Preview preview)
    {
        var view = await preview.TemplateAsync<ResultScoreRankingRewardView>();
        VolatileContext.Instance.ScoreRankingResultInfo = new()
        {
            PlayRewardList = { new[] { Item(1010, 3), Item(20001, 1), Item(1010, 2), Item(20002, 1) }.Select(reward => new PBCommonScoreRanking.LivePlayReward { RewardCO = reward }) },
        };
        view.SetScoreData(default);
    }

    [Sample("ResultEvent")]
    private static async Task Event(Preview preview)
    {
        var view = await preview.TemplateAsync<ResultEventView>();
        // With 600 points added and 650 in total, 50 were there before. An empty event master
        // gives the default key in place of the last event's.
        VolatileContext.Instance.ResultInfo = new()
        {
            BonusBoostPoint = 1,
            EventId = MasterManager.EventMaster.Records.Keys.LastOrDefault(),
            AddEventPoint = preview.Get("added", 600),
            EventPoint = preview.Get("total", 650),
            MissionInfoList = { MasterManager.MissionInfoMaster.Records.Keys.Select(id => new PBCommonMission.MissionInfo { MissionInfoId = id }) },
        };
        view.SetEventData();
    }
}
