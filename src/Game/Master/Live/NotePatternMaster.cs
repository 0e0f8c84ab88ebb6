/*
 * Holds the looks for notes in one dictionary by id, and adds no lookup of its own to what the
 * base class gives.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The looks that notes can have.</summary>
[Table("NotePatternTable")]
public sealed partial class NotePatternMaster : Master_Dic<NotePatternMasterRecord, NotePatternTableEA, NotePatternTableRecord, int>;

/// <summary>A look for the notes.</summary>
[TableRecord]
public sealed partial class NotePatternMasterRecord
{
    [Key, Column("notePatternID")] public int Id { get; private set; }
    public int NoteArrayNumber { get; private set; }
    public int SortOrder { get; private set; }
    public bool DefaultFlag { get; private set; }
    /// <summary>
    /// Carries its offset, as EndDt does, so comparisons with other DateTimeOffset values go by the
    /// instant and not by the local clock.
    /// </summary>
    public DateTimeOffset StartDt { get; private set; }
    public DateTimeOffset EndDt { get; private set; }
    public string NameTextId { get; private set; } = "";
    public string IconImageAsset { get; private set; } = "";
}
