using ExcelAsset;

namespace Vay;

/// <summary>What share of the points each grade earns.</summary>
[Table("ScoreRateTable")]
public sealed partial class ScoreRateMaster : Master_Dic<ScoreRateMasterRecord, ScoreRateTableEA, ScoreRateTableRecord, int>
{
    /// <summary>The usual shares where the table has none.</summary>
    public ScoreRateMasterRecord GetRecord(int id) => Records.GetValueOrDefault(id, ScoreRateMasterRecord.Usual);
}

/// <summary>The share of the points by grade.</summary>
[TableRecord]
public sealed partial class ScoreRateMasterRecord
{
    internal static ScoreRateMasterRecord Usual { get; } = new() { Perfect = 1, Great = 0.65f, Good = 0.15f };

    [Key, Column("scoreRateId")] public int Id { get; private set; }
    public float Perfect { get; private set; }
    public float Great { get; private set; }
    public float Good { get; private set; }
    public float Miss { get; private set; }
}
