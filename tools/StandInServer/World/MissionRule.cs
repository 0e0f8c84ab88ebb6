/*
 * Brings missions from two differently built tables into one shape, keyed by mission id. ReadAll
 * maps each row to a rule with a list of rewards, a single one or those of a reward group, then
 * merges both sets.
 */
using PBCommonMission;
using PBCommonObject;
using Vay;

namespace Tempolane.StandIn;

/// <summary>What the server needs of a mission, whichever of the two tables defines it.</summary>
internal sealed record MissionRule(
    int MissionInfoId, MissionType MissionType, int DatetimeInfoId, MissionTask MissionTask, long TaskValue1, long TaskValue2, long TaskClearValue, IReadOnlyList<CommonObject> Rewards)
{
    /// <summary>
    /// Filled from MissionInfoMaster only; rules from MissionV2InfoMaster keep the default, as with
    /// the value below.
    /// </summary>
    public MissionOpenCond MissionOpenCond { get; init; }

    public long MissionOpenValue { get; init; }

    public static Dictionary<int, MissionRule> ReadAll(Tables tables)
    {
        var groups = tables.Get<MissionV2RewardGroupMaster>().Records;
        var withOneReward = tables.Get<MissionInfoMaster>().Records.Values.Select(row => new MissionRule(
            row.MissionInfoId, row.MissionType, row.DatetimeInfoId, row.MissionTask, row.TaskValue1, row.TaskValue2, row.TaskClearValue,
            [PresentBox.Reward(row.RewardComIdType, row.RewardComId, row.RewardComCount)])
        { MissionOpenCond = row.MissionOpenCond, MissionOpenValue = row.MissionOpenValue });
        // A reward group that does not exist gives an empty reward list instead of an error.
        var withGroup = tables.Get<MissionV2InfoMaster>().Records.Values.Select(row => new MissionRule(
            row.MissionV2InfoId, row.MissionType, row.DatetimeInfoId, row.MissionTask, row.TaskValue1, row.TaskValue2, row.TaskClearValue,
            [.. (groups.GetValueOrDefault(row.missionV2RewardGroupId)?.Values ?? []).Select(reward => PresentBox.Reward(reward.RewardComIdType, reward.RewardComId, reward.RewardComCount))]));
        // For an id in both tables, UnionBy keeps the MissionInfoMaster rule. Plain concatenation
        // would make ToDictionary throw on it.
        return withOneReward.UnionBy(withGroup, rule => rule.MissionInfoId).ToDictionary(rule => rule.MissionInfoId);
    }
}
