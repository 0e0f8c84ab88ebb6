namespace Vay.Ingame;

/// <summary>Whether and when a live has its fever: the chart says when, the players earn it by how well they do.</summary>
internal sealed class FeverCourse
{
    /// <summary>The tables know rules for up to this many players.</summary>
    public const int MostPlayers = 5;

    /// <summary>What a moment of the song changed.</summary>
    public enum Step
    {
        None,
        Started,

        /// <summary>Its time has come, but nobody earned it.</summary>
        StartedWithout,
        Ended,
        EndedWithout,
    }

    /// <summary>0 for a chart without a fever.</summary>
    public float Start { get; set; }

    public float End { get; set; }

    public FeverTiming Timing { get; private set; }

    /// <summary>The players did well enough, and it began.</summary>
    public bool HasFired { get; private set; }

    /// <summary>The players have done well enough; that lasts.</summary>
    public bool IsEarned { get; private set; }

    /// <summary>A debug setting: only the own player counts.</summary>
    public bool IsForcedByDebug { get; set; }

    public bool IsOn => HasFired && Timing == FeverTiming.Running;

    /// <summary>One change at a time: a song that jumps past the whole fever has it begin and end all the same.</summary>
    public Step Advance(float second)
    {
        if (Start <= 0)
        {
            return Step.None;
        }

        if (Timing == FeverTiming.Running && second >= End)
        {
            Timing = FeverTiming.After;
            return HasFired ? Step.Ended : Step.EndedWithout;
        }

        if (Timing != FeverTiming.Before || second < Start)
        {
            return Step.None;
        }

        Timing = FeverTiming.Running;
        HasFired = IsEarned;
        return HasFired ? Step.Started : Step.StartedWithout;
    }

    /// <param name="record">Knows how it was, when a recorded live is watched.</param>
    /// <param name="ownRate">How well the player does, from 0 to 1.</param>
    public void UpdateClearsFeverCondition(IngameReplayManager? record, float ownRate)
    {
        var context = VolatileContext.Instance;
        if (!IsEarned && !context.IsIngameTutorial && !context.IsIngameTutorialRetry && !context.isSoloMode && !context.IsScoreRankingMode)
        {
            IsEarned = context.IsReplayMode ? record?.GetShowMVP() ?? false : AreEnoughPlayersGood(context, ownRate);
        }
    }

    private bool AreEnoughPlayersGood(VolatileContext.Context context, float ownRate)
    {
        var isOffline = DebugSettingsAsset.IsOffline;
        var players = Math.Min(isOffline || IsForcedByDebug ? 1 : context.LivePlayers.Count, MostPlayers);
        if (!MasterManager.FeverConditionMaster.Records.TryGetValue(players, out var condition))
        {
            return false;
        }

        if (isOffline)
        {
            return condition.Threshold <= ownRate;
        }

        var good = 0;
        for (var i = 0; i < Math.Min(players, context.PlayerIds.Length); i++)
        {
            if (context.LivePlayers.TryGetValue(context.PlayerIds[i], out var player)
                && condition.Threshold <= (IsForcedByDebug ? ownRate : player.noteSuccessRate))
            {
                good++;
            }
        }

        return good >= condition.RequiredNum;
    }
}
