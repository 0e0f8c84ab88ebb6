using ExcelAsset;

namespace Vay;

/// <summary>How strong cards are.</summary>
[Table("CardParameterSetTable")]
public sealed partial class CardParameterSetMaster : Master_Dic<CardParameterSetMasterRecord, CardParameterSetTableEA, CardParameterSetTableRecord, int>;

/// <summary>The power of a card at its start, and the curve on which it grows.</summary>
[TableRecord]
public sealed partial class CardParameterSetMasterRecord
{
    [Key, Column("cardParameterSetId")] public int Id { get; private set; }
    public int BaseCardPower { get; private set; }
    public int CardPowerRateId { get; private set; }
}
