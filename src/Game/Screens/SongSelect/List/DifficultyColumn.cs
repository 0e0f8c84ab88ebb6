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

    /// <summary>The column that a chart belongs to, or -1.</summary>
    public static int IndexOf(Difficulty difficulty) => All.ToList().FindIndex(column => column.Plain == difficulty || column.Sided == difficulty);

    /// <summary>The chart whose level stands for the column: the one with the better score, and the harder one while neither has a rank.</summary>
    public Difficulty ShownChart(int songId)
    {
        var (plain, sided) = (SongModel.Get(songId).GetPlayData(Plain), SongModel.Get(songId).GetPlayData(Sided));
        return (plain.BestRank > 0 || sided.BestRank > 0) && plain.HighScore > sided.HighScore ? Plain : Sided;
    }

    /// <summary>The larger value of the column's two charts.</summary>
    public long Best(int songId, Func<SongModel.SongPlayData, long> value)
    {
        var song = SongModel.Get(songId);
        return Math.Max(value(song.GetPlayData(Plain)), value(song.GetPlayData(Sided)));
    }
}
