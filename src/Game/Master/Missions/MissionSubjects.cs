/*
 * Sorts mission tasks by the kind of thing their first value refers to, through one switch that
 * keeps no state; a task that no arm lists counts as a plain Number.
 */
using PBCommonMission;

namespace Vay;

/// <summary>What the first value of a mission's task names.</summary>
internal enum MissionSubject
{
    Number,
    Color,
    Song,
    Difficulty,
    Hero,
}

internal static class MissionSubjects
{
    /// <summary>
    /// The range goes by enum value, so a member numbered between its two ends becomes Hero without
    /// a change here. Similar names can differ: LiveScoreRankDifficulty gives Song,
    /// LiveScoreRankDifficultyAllSong gives Difficulty.
    /// </summary>
    public static MissionSubject Of(MissionTask task) => task switch
    {
        MissionTask.LiveAttribute or MissionTask.CardAttributeGet or MissionTask.CardAttributeLevelUpCount => MissionSubject.Color,
        MissionTask.LiveSongCount or MissionTask.LiveScoreRank or MissionTask.LiveMaxComboCountDifficulty or MissionTask.LiveScoreRankDifficulty
            or MissionTask.LiveFullComboCountSong or MissionTask.LiveFullComboCountSongDifficulty
            or MissionTask.LiveAllPerfectCountSong or MissionTask.LiveAllPerfectCountSongDifficulty => MissionSubject.Song,
        MissionTask.LiveDifficulty or MissionTask.LiveScoreRankDifficultyAllSong => MissionSubject.Difficulty,
        (>= MissionTask.HeroLiveCount and <= MissionTask.HeroLiveCountTotal) or MissionTask.HeroStoryGet => MissionSubject.Hero,
        _ => MissionSubject.Number,
    };
}
