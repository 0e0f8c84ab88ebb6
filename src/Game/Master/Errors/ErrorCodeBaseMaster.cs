using ExcelAsset;

namespace Vay;

/// <summary>The errors of one category.</summary>
public interface IErrorCodeMaster
{
    int Category { get; }

    /// <summary>Null for a code without a row of its own; the caller then falls back to a more general one.</summary>
    IErrorCodeMasterRecord? Find(int major, long minor);
}

/// <summary>What a dialog says about an error. All texts are text ids; without a second button its text is empty.</summary>
public interface IErrorCodeMasterRecord
{
    int Category { get; }
    int Major { get; }
    long Minor { get; }
    CommonDialogDesign Design { get; }
    string Title { get; }
    string Description { get; }
    string ButtonOk { get; }
    string ButtonCancel { get; }
}

public abstract class ErrorCodeBaseMaster<TRecord, TTable, TRow> : Master_Dic_Dic<TRecord, TTable, TRow, int, long>, IErrorCodeMaster
    where TRecord : ErrorCodeBaseMasterRecord<TRow>, new()
    where TTable : VayTableEABase<TRow>, new()
    where TRow : ErrorCodeBaseTableRecord, new()
{
    public virtual IErrorCodeMasterRecord? Find(int major, long minor)
        => Records.TryGetValue(major, out var records) ? records.GetValueOrDefault(minor) : null;

    public abstract int Category { get; }
}

public abstract class ErrorCodeBaseMasterRecord<TRow> : MasterRecord_CompositePrimaryKey2<TRow, int, long>, IErrorCodeMasterRecord
    where TRow : ErrorCodeBaseTableRecord
{
    public int Category { get; private set; }
    public int Major { get; private set; }
    public long Minor { get; private set; }
    public CommonDialogDesign Design { get; private set; }
    public string Title { get; private set; } = "";
    public string Description { get; private set; } = "";
    public string ButtonOk { get; private set; } = "";
    public string ButtonCancel { get; private set; } = "";

    protected override void Translate(TRow row)
    {
        Category = row.category;
        Design = row.design;
        Major = row.Key1;
        Minor = row.Key2;
        Title = row.title;
        Description = row.description;
        ButtonOk = row.buttonOk;
        ButtonCancel = row.buttonCancel;
    }
}
