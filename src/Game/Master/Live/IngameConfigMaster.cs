using ExcelAsset;

namespace Vay;

/// <summary>How a live counts. Row 1 is the one in use.</summary>
[Table("IngameConfigTable")]
public sealed partial class IngameConfigMaster : Master_Dic<IngameConfigMasterRecord, IngameConfigTableEA, IngameConfigTableRecord, int>
{
    /// <summary>The usual rules where the table has none.</summary>
    public IngameConfigMasterRecord GetRecord(int id) => Records.GetValueOrDefault(id, IngameConfigMasterRecord.Usual);
}

/// <summary>The rules by which a live turns hits into score.</summary>
[TableRecord]
public sealed partial class IngameConfigMasterRecord
{
    internal static IngameConfigMasterRecord Usual { get; } = new()
    {
        NoteBorderId = 1,
        ComboBonusId = 1,
        ScoreRateId = 1,
        PowerTransrateRate = 0.1f,
        LongNoteQuadrupleBeatCoefficient = 0.1f,
        LongNoteAdditionalCoefficient = 0.5f,
        RepeatedlyNoteByTapCoefficient = 0.1f,
        RepeatedlyNoteJudgementCoefficient = 0.5f,
        ComboBonusAdditionalRateInFever = 1.5f,
        AddScoreRateInFever = 1.2f,
    };

    [Key, Column("ingameConfigId")] public int Id { get; private set; }
    public int NoteBorderId { get; private set; }
    public int ComboBonusId { get; private set; }

    /// <summary>Turns the power of a deck into the points of a note.</summary>
    public float PowerTransrateRate { get; private set; }

    public int ScoreRateId { get; private set; }
    public float LongNoteQuadrupleBeatCoefficient { get; private set; }
    public float LongNoteAdditionalCoefficient { get; private set; }
    public float RepeatedlyNoteByTapCoefficient { get; private set; }
    public float RepeatedlyNoteJudgementCoefficient { get; private set; }
    public float ComboBonusAdditionalRateInFever { get; private set; }
    public float AddScoreRateInFever { get; private set; }
}
