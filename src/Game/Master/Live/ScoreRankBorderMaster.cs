using ExcelAsset;

namespace Vay;

/// <summary>The scores that earn a rank. The ranks of a set count up from 1 without a gap.</summary>
[Table("ScoreRankBorderTable")]
public sealed partial class ScoreRankBorderMaster : Master_Dic_Dic<ScoreRankBorderMasterRecord, ScoreRankBorderTableEA, ScoreRankBorderTableRecord, int, int>;

/// <summary>The score that earns a rank.</summary>
[TableRecord]
public sealed partial class ScoreRankBorderMasterRecord
{
    [Key, Column("scoreRankBorderId")] public int Id { get; private set; }
    [Key] public int ScoreRankId { get; private set; }

    /// <summary>The score for the rank.</summary>
    public float BaseDeckPower { get; private set; }

    public int SkillExpectation { get; private set; }
    public int AssumeMaxCombo { get; private set; }
}
