using ExcelAsset;

namespace Vay;

/// <summary>How exact a touch must be, by difficulty.</summary>
[Table("NoteBorderTable")]
public sealed partial class NoteBorderMaster : Master_Dic_Dic_Dic<NoteBorderMasterRecord, NoteBorderTableEA, NoteBorderTableRecord, int, Difficulty, bool>;

/// <summary>The judgement windows of a difficulty: seconds to either side of a note.</summary>
[TableRecord]
public sealed partial class NoteBorderMasterRecord
{
    /// <summary>What a live is judged by for which the table has no row.</summary>
    internal static NoteBorderMasterRecord Usual { get; } = new() { Perfect = 0.04f, Great = 0.06f, Good = 0.08f, Miss = 0.14f, ExtensionSecond = 0.14f };

    [Key, Column("noteBorderId")] public int Id { get; private set; }
    [Key] public Difficulty Difficulty { get; private set; }
    [Key] public bool TwoDFlag { get; private set; }
    public float Perfect { get; private set; }
    public float Great { get; private set; }
    public float Good { get; private set; }

    /// <summary>Nothing is judged further away from a note.</summary>
    public float Miss { get; private set; }

    /// <summary>How early a touch may already be held for a note.</summary>
    public float ExtensionSecond { get; private set; }

    /// <summary>How a skill that brings these windows words them.</summary>
    public string NoteBorderDescription { get; private set; } = "";

    /// <summary>Hidden notes are judged like all others.</summary>
    public float GetMiss(bool isSecret) => Miss;
}
