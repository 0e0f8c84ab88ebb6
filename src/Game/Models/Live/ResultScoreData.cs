using Vay.Ingame;

namespace Vay;

/// <summary>How a live went, as its result shows it.</summary>
public partial struct ResultScoreData
{
    public int Score;

    /// <summary>Scores from which the ranks begin, ascending.</summary>
    public float[]? RankBorder;
    public int PerfectCount;
    public int GreatCount;
    public int GoodCount;
    public int MissCount;

    /// <summary>Extra notes that were hit.</summary>
    public int SecretCount;

    /// <summary>What was judged, in order.</summary>
    public IReadOnlyList<IngameScoreManager.NoteCategory>? NoteCategoryHistory;

    /// <summary>The longest combo.</summary>
    public int BestComboCount;
    public bool HasComboCanceled;
    public bool IsFullCombo;
    public bool IsAllPerfect;

    /// <summary>Saving failed, or a ranking did not take the score, so it is not celebrated as a record.</summary>
    public bool IsUnsaved;

    /// <summary>A developer chose the rank, so the score is neither saved nor sent.</summary>
    public bool IsForced;

    /// <summary>The score of the highest rank.</summary>
    public readonly float TopBorder => RankBorder is { Length: > 0 } borders ? borders[^1] : 0;

    /// <summary>A room's rank comes from the server.</summary>
    public readonly int ShownRankId => !IsForced && VolatileContext.Instance.ResultInfo is { } room ? room.ScoreRankId : GetRankId();

    /// <summary>The highest rank whose border was reached, from 1; a score below all of them has rank 1 as well.</summary>
    public readonly int GetRankId()
    {
        for (var i = (RankBorder?.Length ?? 0) - 1; i >= 0; i--)
        {
            if (RankBorder![i] <= (float)Score)
            {
                return i + 1;
            }
        }

        return 1;
    }
}
