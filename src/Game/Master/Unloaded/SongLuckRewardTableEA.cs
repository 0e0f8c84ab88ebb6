/*
 * Holds the luck rewards in a list that is read through Records. The key is the pair of
 * songLuckRewardId and seq, so one reward id can have several rows, such as (1, 1) and (1, 2).
 */
using PBCommonObject;

namespace ExcelAsset;

/// <summary>What luck brings after a song. Only a server reads this table.</summary>
public sealed class SongLuckRewardTableEA : VayTableEABase<SongLuckRewardTableRecord>
{
    public SongLuckRewardTableEA() => clientFlg = 0;

    public List<SongLuckRewardTableRecord> SongLuckRewardTable = [];
    public override IReadOnlyList<SongLuckRewardTableRecord> Records => SongLuckRewardTable;
}

public sealed class SongLuckRewardTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int songLuckRewardId;
    public int seq;
    public int boostPointThreshold;
    public int rate;
    public ComIdType rewardComIdType;
    public int rewardComId;
    public int rewardComCount;
    public bool isBPScaleDisable;

    public override int Key1 => songLuckRewardId;
    /// <summary>
    /// Without seq, the rows of one reward id would have equal keys.
    /// </summary>
    public override int Key2 => seq;
}
