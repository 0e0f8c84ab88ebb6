using ExcelAsset;

namespace Vay;

/// <summary>How far a card can grow with every further copy.</summary>
[Table("CardLimitBreakLevelTable")]
public sealed partial class CardLimitBreakLevelMaster : Master_Dic_Dic<CardLimitBreakLevelMasterRecord, CardLimitBreakLevelTableEA, CardLimitBreakLevelTableRecord, int, int>
{
    public CardLimitBreakLevelMasterRecord? GetRecord(int cardLimitBreakLevelId, int limitBreakLevel)
        => Records.TryGetValue(cardLimitBreakLevelId, out var records) ? records.GetValueOrDefault(limitBreakLevel) : null;
}

/// <summary>What a further copy opens.</summary>
[TableRecord]
public sealed partial class CardLimitBreakLevelMasterRecord
{
    [Key, Column("cardLimitBreakLevelId")] public int Id { get; private set; }
    [Key] public int CardLimitBreakLevel { get; private set; }
    public int CardLevelMax { get; private set; }

    /// <summary>The appearance that the card then has.</summary>
    public int CardImageVoiceIndex { get; private set; }

    public int LimitBreakCardCount { get; private set; }
    public int RewardItemInfoId { get; private set; }
    public int RewardItemCount { get; private set; }
}
