/*
 * Holds medal counts in a list that is read through Records. A row is found by song, hero, score
 * rank and event together, and itemCount is the only value outside the key.
 */
namespace ExcelAsset;

/// <summary>Medals for heroes who were not on the stage. Only a server reads this table.</summary>
public sealed class SongOtherHeroRewardTableEA : VayTableEABase<SongOtherHeroRewardTableRecord>
{
    public List<SongOtherHeroRewardTableRecord> SongOtherHeroRewardTable = [];
    public override IReadOnlyList<SongOtherHeroRewardTableRecord> Records => SongOtherHeroRewardTable;
}

public sealed class SongOtherHeroRewardTableRecord : VayTableRecord_CompositePrimaryKey4<int, int, int, int>
{
    public int songInfoId;
    public int heroInfoId;
    public int scoreRankId;
    public int targetEventId;
    public int itemCount;

    /// <summary>
    /// The order of the four keys matters, as it is also the order in which Keys lists them.
    /// </summary>
    public override int Key1 => songInfoId;
    public override int Key2 => heroInfoId;
    public override int Key3 => scoreRankId;
    public override int Key4 => targetEventId;
}
