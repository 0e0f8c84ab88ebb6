/*
 * Gives each error table a row type that fixes its category in code, as no column supplies it. The
 * network row has three columns more and hands the others on to the base class.
 */
using Vay;

namespace ExcelAsset;

public sealed class ErrorCodeApplicationTableRecord : ErrorCodeBaseTableRecord
{
    /// <summary>
    /// Must equal Category in the master of the same table, as Translate copies this number into
    /// the record.
    /// </summary>
    public override int category => 1;
}

public sealed class ErrorCodeSaveDataTableRecord : ErrorCodeBaseTableRecord
{
    public override int category => 2;
}

public sealed class ErrorCodeAddressablesTableRecord : ErrorCodeBaseTableRecord
{
    public override int category => 3;
}

public sealed class ErrorCodePermissionTableRecord : ErrorCodeBaseTableRecord
{
    public override int category => 4;
}

public sealed class ErrorCodeNetworkTableRecord : ErrorCodeBaseTableRecord
{
    public bool isUseDialog;
    public NetworkErrorActionType actionTypeOk;
    public NetworkErrorActionType actionTypeCancel;

    public override int category => 5;

    /// <summary>
    /// Own columns start at 100, clear of the base's 0 to 6: "actionTypeOk" gives 101, "title"
    /// falls through to 3.
    /// </summary>
    internal override int FindColumn(string name) => name switch
    {
        nameof(isUseDialog) => 100,
        nameof(actionTypeOk) => 101,
        nameof(actionTypeCancel) => 102,
        _ => base.FindColumn(name),
    };

    internal override void Set(int column, Cell cell)
    {
        switch (column)
        {
            case 100: isUseDialog = cell.ToBool(); break;
            case 101: actionTypeOk = cell.ToEnum<NetworkErrorActionType>(); break;
            case 102: actionTypeCancel = cell.ToEnum<NetworkErrorActionType>(); break;
            default: base.Set(column, cell); break;
        }
    }
}
