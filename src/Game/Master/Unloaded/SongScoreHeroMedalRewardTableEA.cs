/*
 * Holds medal counts in a list that is read through Records, with one row for each pair of reward
 * id and score rank. The five counts sit side by side in the row.
 */
namespace ExcelAsset;

/// <summary>Medals by rank. Only a server reads this table.</summary>
public sealed class SongScoreHeroMedalRewardTableEA : VayTableEABase<SongScoreHeroMedalRewardTableRecord>
{
    public List<SongScoreHeroMedalRewardTableRecord> SongScoreHeroMedalRewardTable = [];
    public override IReadOnlyList<SongScoreHeroMedalRewardTableRecord> Records => SongScoreHeroMedalRewardTable;
}

public sealed class SongScoreHeroMedalRewardTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int songScoreHeroMedalRewardId;
    public int scoreRankId;
    public int itemCount1;
    public int itemCount2;
    public int itemCount3;
    public int itemCount4;
    public int itemCount5;

    public override int Key1 => songScoreHeroMedalRewardId;
    /// <summary>
    /// Rows (1, 1) and (1, 2) are two ranks of the same reward id.
    /// </summary>
    public override int Key2 => scoreRankId;
}
