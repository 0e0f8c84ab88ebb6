using ExcelAsset;

namespace Vay;

/// <summary>How rare cards are, and by which rules they then grow.</summary>
[Table("CardRarityTable")]
public sealed partial class CardRarityMaster : Master_Dic<CardRarityMasterRecord, CardRarityTableEA, CardRarityTableRecord, int>;

/// <summary>A rarity and the rules of growth that go with it.</summary>
[TableRecord]
public sealed partial class CardRarityMasterRecord
{
    [Key, Column("cardRarityId")] public int Id { get; private set; }
    public int StarNum { get; private set; }
    public int CardLevelUpId { get; private set; }
    public int LimitMaxCardCount { get; private set; }
    public int LimitMaxItemInfoId { get; private set; }
    public int LimitMaxItemCount { get; private set; }
    public int CardLimitBreakLevelId { get; private set; }
}
