using ExcelAsset;

namespace Vay;

/// <summary>The curves on which the power of cards grows.</summary>
[Table("CardParameterRateTable")]
public sealed partial class CardParameterRateMaster : Master_Dic_Dic<CardParameterRateMasterRecord, CardParameterRateTableEA, CardParameterRateTableRecord, int, int>;

/// <summary>A point of such a curve.</summary>
[TableRecord]
public sealed partial class CardParameterRateMasterRecord
{
    [Key, Column("cardParameterRateId")] public int Id { get; private set; }
    [Key] public int CardLevel { get; private set; }
    public float Value { get; private set; }
}
