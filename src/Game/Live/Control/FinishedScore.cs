/*
 * Copies the score, the counts and the combo results into one record, or returns dummy data and
 * ignores its arguments when a debug setting forces the rank.
 */
using PBCommon;

namespace Vay.Ingame;

/// <summary>Sums a finished live up for its result.</summary>
internal static class FinishedScore
{
    /// <summary>
    /// An all-perfect live counts as a full combo too: AllPerfect sets both flags, any other state
    /// except None sets only IsFullCombo.
    /// </summary>
    public static ResultScoreData Collect(IngameScoreManager score, ComboManager combo, FullComboState clearState) =>
        IngameDebugManager.IsRankForced
            ? IngameDebugManager.Instance!.GetDebugDummyRankData()
            : new ResultScoreData
            {
                SecretCount = score.Count_SecretNoteSuccess,
                IsFullCombo = clearState != FullComboState.None,
                IsAllPerfect = clearState == FullComboState.AllPerfect,
                Score = score.Score,
                RankBorder = score.RankBorder,
                PerfectCount = score.Count_Perfect,
                GreatCount = score.Count_Great,
                GoodCount = score.Count_Good,
                MissCount = score.Count_Miss,
                NoteCategoryHistory = score.NoteCategoryHistory,
                BestComboCount = combo.BestComboCount,
                HasComboCanceled = combo.HasCanceledCombo,
            };
}
