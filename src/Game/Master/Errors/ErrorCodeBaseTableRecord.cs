/*
 * Holds the columns that the error tables share and fills them by number. FindColumn turns a
 * column name into a number and Set writes a cell into the field with that number, so both
 * switches must agree. A derived row overrides both and passes on what it does not know.
 */
using Vay;

namespace ExcelAsset;

/// <summary>An error as its table stores it.</summary>
public abstract class ErrorCodeBaseTableRecord : VayTableRecord_CompositePrimaryKey2<int, long>
{
    public int major;
    public long minor;
    public CommonDialogDesign design;
    public string title = "";
    public string description = "";
    public string buttonOk = "";
    public string buttonCancel = "";

    public override int Key1 => major;
    public override long Key2 => minor;
    public abstract int category { get; }

    /// <summary>
    /// The names are matched exactly, so "Title" gives -1 where "title" gives 3; Set has no case
    /// for -1 and changes nothing.
    /// </summary>
    internal override int FindColumn(string name) => name switch
    {
        nameof(major) => 0,
        nameof(minor) => 1,
        nameof(design) => 2,
        nameof(title) => 3,
        nameof(description) => 4,
        nameof(buttonOk) => 5,
        nameof(buttonCancel) => 6,
        _ => -1,
    };

    internal override void Set(int column, Cell cell)
    {
        switch (column)
        {
            case 0: major = cell.ToInt(); break;
            case 1: minor = cell.ToLong(); break;
            case 2: design = cell.ToEnum<CommonDialogDesign>(); break;
            case 3: title = cell.ToText(); break;
            case 4: description = cell.ToText(); break;
            case 5: buttonOk = cell.ToText(); break;
            case 6: buttonCancel = cell.ToText(); break;
        }
    }
}
