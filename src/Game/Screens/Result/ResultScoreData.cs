namespace Vay;

/// <summary>How a live went, as its result shows it.</summary>
public partial struct ResultScoreData
{
    public int Score;
    public int PerfectCount;
    public int GreatCount;
    public int GoodCount;
    public int MissCount;

    /// <summary>The longest combo.</summary>
    public int BestComboCount;
}
