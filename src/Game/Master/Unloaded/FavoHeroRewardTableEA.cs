/*
 * Holds the rewards for liking a hero, as rows keyed by heroInfoId together with favoHeroRewardNo.
 */
using PBCommonObject;

namespace ExcelAsset;

/// <summary>What it earns when a hero is liked. Only a server reads this table.</summary>
public sealed class FavoHeroRewardTableEA : VayTableEABase<FavoHeroRewardTableRecord>
{
    /// <summary>
    /// Runs after the base constructor and so replaces whatever that put into clientFlg.
    /// </summary>
    public FavoHeroRewardTableEA() => clientFlg = 0;

    public List<FavoHeroRewardTableRecord> FavoHeroRewardTable = [];
    public override IReadOnlyList<FavoHeroRewardTableRecord> Records => FavoHeroRewardTable;
}

public sealed class FavoHeroRewardTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int heroInfoId;
    public int favoHeroRewardNo;
    public int favoPointHero;
    public ComIdType rewardComIdType;
    public int rewardComId;
    public int rewardComCount;

    public override int Key1 => heroInfoId;
    /// <summary>
    /// Counts within a hero: hero 3 can have rewards (3, 1) and (3, 2). favoPointHero is left out
    /// of the key, so both may ask for the same points.
    /// </summary>
    public override int Key2 => favoHeroRewardNo;
}
