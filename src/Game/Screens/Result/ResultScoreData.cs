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
    public bool judgedFullCombo;
    public bool judgedAllPerfect;
}
