using PBCommonObject;

namespace Vay;

/// <summary>What playing in the score ranking has earned.</summary>
public sealed class ResultScoreRankingRewardView : ResultRewardViewBase
{
    protected override string RewardState => "Result_Reward_In_ScoreRanking";

    /// <summary>Like rewards are added up, and hero medals come first, the later before the earlier.</summary>
    public static List<CommonObject> Arrange(IEnumerable<CommonObject> rewards)
    {
        var merged = rewards.GroupBy(reward => (reward.ComIdType, reward.ComId))
            .Select(group => new CommonObject { ComIdType = group.Key.ComIdType, ComId = group.Key.ComId, ComCount = group.Sum(reward => reward.ComCount) })
            .ToLookup(reward => reward.ComIdType == ComIdType.Item && ItemModel.Get(reward.ComId).ItemType == PBCommonItem.ItemType.HeroMedal);
        return [.. merged[true].Reverse(), .. merged[false]];
    }

    /// <summary>The rewards come from the server's answer, not from the record.</summary>
    public void SetScoreData(ResultScoreData scoreData) =>
        Arrange(VolatileContext.Instance.ScoreRankingResultInfo?.PlayRewardList.Select(reward => reward.RewardCO).OfType<CommonObject>() ?? []).ForEach(Strip.Add);

    /// <summary>Called by the opening clip.</summary>
    public void OnOpenAnimationEnd() => PlayRewards(IsSkipped ? 1 : 0);

    protected override void ShowFinalState() { }
}
