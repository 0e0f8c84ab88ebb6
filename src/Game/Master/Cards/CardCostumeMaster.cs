using ExcelAsset;

namespace Vay;

/// <summary>The costumes that cards bring along.</summary>
[Table("CardCostumeTable")]
public sealed partial class CardCostumeMaster : Master_Dic_Dic<CardCostumeMasterRecord, CardCostumeTableEA, CardCostumeTableRecord, int, int>;

/// <summary>A costume that comes with a card.</summary>
[TableRecord]
public sealed partial class CardCostumeMasterRecord
{
    [Key, Column("cardInfoId")] public int Id { get; private set; }

    /// <summary>Further copies that it takes.</summary>
    [Key, Column("cardLlimitBreakLevel")] public int CardLimitBreakLevel { get; private set; }

    public int HeroInfoId { get; private set; }
    public int CostumeInfoId { get; private set; }
}
