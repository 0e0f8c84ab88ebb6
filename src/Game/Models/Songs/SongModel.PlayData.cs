using Vay.Ingame;

namespace Vay;

/// <summary>The player's records on a song, one a difficulty.</summary>
public sealed partial class SongModel
{
    private List<SongPlayData>? _playData;

    /// <summary>How a song ended at best.</summary>
    public enum ClearState { None, Played, FullCombo, AllPerfect }

    /// <summary>A song that was never played has an empty record for each of the usual difficulties.</summary>
    public List<SongPlayData> PlayData
    {
        get => _playData ??= Enumerable.Range(0, (int)ChartPlayer.Difficulty.VeryHardPlus + 1)
            .Select(difficulty => new SongPlayData { Difficulty = (ChartPlayer.Difficulty)difficulty })
            .ToList();
        set => _playData = value;
    }

    /// <summary>Where there is no record, an empty one that nobody keeps.</summary>
    public SongPlayData GetPlayData(ChartPlayer.Difficulty difficulty) => PlayData.Find(record => record.Difficulty == difficulty) ?? new SongPlayData();

    /// <summary>Records a finished live: best values only rise.</summary>
    public void SetPlayData(ChartPlayer.Difficulty difficulty, long score, int rank, ClearState clearState)
    {
        var record = PlayData.Find(played => played.Difficulty == difficulty) ?? new SongPlayData { Difficulty = difficulty };
        PlayData.Remove(record);
        record.HighScore = Math.Max(record.HighScore, score);
        record.BestRank = Math.Max(record.BestRank, rank);
        record.ClearState = (ClearState)Math.Max((int)record.ClearState, (int)clearState);
        record.PlayCount++;
        PlayData.Add(record);
    }

    public bool IsAnyDifficultyPlayed() => PlayData.Exists(record => record.ClearState != ClearState.None);

    public bool IsAnyDifficultyNotPlayed() => PlayData.Exists(record => record.ClearState == ClearState.None);

    /// <summary>The song was just finished for the first time, on any difficulty.</summary>
    public bool IsFirstClear(SongPlayData played)
        => played.PlayCount == 1 && !PlayData.Exists(record => record.Difficulty != played.Difficulty && record.ClearState != ClearState.None);

    /// <summary>Every hit was perfect on the three lower difficulties and on one of the two hardest.</summary>
    public bool IsComplete()
        => PlayData.TrueForAll(record => record.Difficulty > ChartPlayer.Difficulty.Hard || record.ClearState == ClearState.AllPerfect)
            && PlayData.Exists(record => record.Difficulty is ChartPlayer.Difficulty.VeryHard or ChartPlayer.Difficulty.VeryHardPlus
                && record.ClearState == ClearState.AllPerfect);

    /// <summary>The record on one difficulty.</summary>
    public sealed class SongPlayData
    {
        public ChartPlayer.Difficulty Difficulty;
        public int BestRank;
        public ClearState ClearState;
        public long HighScore;

        /// <summary>Lives that were played to the end.</summary>
        public int PlayCount;
    }
}
