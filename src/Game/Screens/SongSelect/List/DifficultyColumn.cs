using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

/// <summary>One of the five difficulties that players see. The two hardest stand for a chart without and one with sides.</summary>
public readonly record struct DifficultyColumn(Difficulty Plain, Difficulty Sided)
{
    public static IReadOnlyList<DifficultyColumn> All { get; } =
    [
        new(Difficulty.Easy, Difficulty.Easy),
        new(Difficulty.Normal, Difficulty.Normal),
        new(Difficulty.Hard, Difficulty.Hard),
        new(Difficulty.VeryHard, Difficulty.VeryHardPlus),
        new(Difficulty.Extra, Difficulty.ExtraPlus),
    ];

    /// <summary>Its name, in the colour that it has everywhere.</summary>
    public string ColoredName => $"<color={Plain}>{MasterManager.GetText($"TXT_UI@Difficulty_{Plain}")}</color>";

    /// <summary>The column that a chart belongs to, or -1.</summary>
    public static int IndexOf(Difficulty difficulty) => All.ToList().FindIndex(column => column.Plain == difficulty || column.Sided == difficulty);

    /// <summary>The chart that the choice of the difficulty offers next: without sides, unless the player took them last.</summary>
    public Difficulty NextChart(int songId) => SongDataModel.Get().SongDatas.GetValueOrDefault(songId)?.lastPlayDifficulty == Sided ? Sided : Plain;

    /// <summary>The chart whose score stands in the column.</summary>
    public Difficulty BestChart(int songId)
    {
        var (plain, sided) = (SongModel.Get(songId).GetPlayData(Plain), SongModel.Get(songId).GetPlayData(Sided));
        return plain.BestRank == 0 && sided.BestRank == 0 ? NextChart(songId) : plain.HighScore > sided.HighScore ? Plain : Sided;
    }

    /// <summary>The larger value of the column's two charts.</summary>
    public long Best(int songId, Func<SongModel.SongPlayData, long> value)
    {
        var song = SongModel.Get(songId);
        return Math.Max(value(song.GetPlayData(Plain)), value(song.GetPlayData(Sided)));
    }
}
