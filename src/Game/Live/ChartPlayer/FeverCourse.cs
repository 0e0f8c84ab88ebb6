namespace Vay.Ingame;

/// <summary>Whether and when a live has its fever: the chart says when, the players earn it by how well they do.</summary>
internal sealed class FeverCourse
{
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
    public bool HasFired => IsEarned && Timing != FeverTiming.Before;

    /// <summary>The players have done well enough; that lasts. Once its time has come, it is too late to earn it.</summary>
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
        return HasFired ? Step.Started : Step.StartedWithout;
    }

    /// <param name="room">Who plays alone in it needs nobody else to tell how well they do.</param>
    /// <param name="record">Knows how it was, when a recorded live is watched.</param>
    /// <param name="ownRate">How well the player does, from 0 to 1.</param>
    public void UpdateClearsFeverCondition(LiveTerms terms, LiveRoom room, IngameReplayManager? record, float ownRate)
    {
        if (!IsEarned && Timing == FeverTiming.Before && terms is { IsTutorial: false, IsTutorialRetry: false, IsForOne: false })
        {
            IsEarned = terms.IsReplay ? record?.GetShowMVP() ?? false : AreEnoughPlayersGood(room, ownRate);
        }
    }

    /// <summary>Of several players counts what the server has told everybody. What it tells in the last moment can reach one of them too late.</summary>
    private bool AreEnoughPlayersGood(LiveRoom room, float ownRate)
    {
        var players = DebugSettingsAsset.IsOffline || IsForcedByDebug ? 1 : Math.Min(room.Players.Count, LiveRoom.MostPlayers);
        if (!MasterManager.FeverConditionMaster.Records.TryGetValue(players, out var condition))
        {
            return false;
        }

        if (players == 1)
        {
            return condition.Threshold <= ownRate;
        }

        var good = 0;
        for (var i = 0; i < Math.Min(players, room.Places.Length); i++)
        {
            if (room.Players.TryGetValue(room.Places[i], out var player) && condition.Threshold <= player.noteSuccessRate)
            {
                good++;
            }
        }

        return good >= condition.RequiredNum;
    }
}
