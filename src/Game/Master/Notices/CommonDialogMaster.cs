/*
 * Keeps the design and the text ids of shared dialogs under a string key, so code can ask for a
 * dialog by name.
 */
using ExcelAsset;

namespace Vay;

/// <summary>Dialogs that are used in several places.</summary>
[Table("CommonDialogTable")]
public sealed partial class CommonDialogMaster : Master_Dic<CommonDialogMasterRecord, CommonDialogTableEA, CommonDialogTableRecord, string>;

/// <summary>The texts of a dialog.</summary>
[TableRecord]
public sealed partial class CommonDialogMasterRecord
{
    /// <summary>
    /// Column ties the property to a differently named table column; renaming the property leaves
    /// that link intact, changing the string does not.
    /// </summary>
    [Key, Column("commonDialogId")] public string Id { get; private set; } = "";
    public CommonDialogDesign Design { get; private set; }
    [Column("title")] public string TitleTextId { get; private set; } = "";
    [Column("message")] public string MessageTextId { get; private set; } = "";
    [Column("button0Caption")] public string Button0CaptionTextId { get; private set; } = "";
    [Column("button1Caption")] public string Button1CaptionTextId { get; private set; } = "";
}
