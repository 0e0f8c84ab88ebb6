using ExcelAsset;

namespace Vay;

/// <summary>What it takes to raise the level of a card.</summary>
[Table("CardLevelUpTable")]
public sealed partial class CardLevelUpMaster : Master_Dic_Dic<CardLevelUpMasterRecord, CardLevelUpTableEA, CardLevelUpTableRecord, int, int>
{
    public CardLevelUpMasterRecord? GetRecord(int cardLevelUpId, int cardLevel)
        => Records.TryGetValue(cardLevelUpId, out var records) ? records.GetValueOrDefault(cardLevel) : null;
}

/// <summary>The cost of the next level.</summary>
[TableRecord]
public sealed partial class CardLevelUpMasterRecord
{
    [Key] public int CardLevelUpId { get; private set; }
    [Key] public int CardLevel { get; private set; }
    public int ItemCount { get; private set; }
}
