using ExcelAsset;

namespace Vay;

/// <summary>What share of the points each grade earns.</summary>
[Table("ScoreRateTable")]
public sealed partial class ScoreRateMaster : Master_Dic<ScoreRateMasterRecord, ScoreRateTableEA, ScoreRateTableRecord, int>;

/// <summary>The share of the points by grade.</summary>
[TableRecord]
public sealed partial class ScoreRateMasterRecord
{
    [Key, Column("scoreRateId")] public int Id { get; private set; }
    public float Perfect { get; private set; }
    public float Great { get; private set; }
    public float Good { get; private set; }
    public float Miss { get; private set; }
}
