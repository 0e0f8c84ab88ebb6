/*
 * Holds score rewards in a list that is read through Records, with reward id and score rank as the
 * key. A row has room for two rewards, each made of a type, an id and a count.
 */
using PBCommonObject;

namespace ExcelAsset;

/// <summary>Rewards by rank. Only a server reads this table.</summary>
public sealed class SongScoreRewardTableEA : VayTableEABase<SongScoreRewardTableRecord>
{
    public List<SongScoreRewardTableRecord> SongScoreRewardTable = [];
    public override IReadOnlyList<SongScoreRewardTableRecord> Records => SongScoreRewardTable;
}

public sealed class SongScoreRewardTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int songScoreRewardId;
    public int scoreRankId;
    public ComIdType rewardComIdType1;
    public int rewardComId1;
    public int rewardComCount1;
    public ComIdType rewardComIdType2;
    public int rewardComId2;
    public int rewardComCount2;

    /// <summary>
    /// The rank is only the second key, so the ranks of one reward id belong together.
    /// </summary>
    public override int Key1 => songScoreRewardId;
    public override int Key2 => scoreRankId;
}
