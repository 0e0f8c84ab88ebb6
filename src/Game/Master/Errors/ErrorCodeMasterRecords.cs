/*
 * Gives each error table a record type bound to its own row type, while the fields and the copying
 * come from the shared base class. The network record alone adds columns, which its Translate
 * takes over after the base has copied the common ones.
 */
using ExcelAsset;

namespace Vay;

public sealed class ErrorCodeApplicationMasterRecord : ErrorCodeBaseMasterRecord<ErrorCodeApplicationTableRecord>
{
    /// <summary>
    /// Built without a row, so the category and both codes are 0, the texts are empty and the
    /// design is Standard.
    /// </summary>
    public static ErrorCodeApplicationMasterRecord Empty { get; } = new();
}

public sealed class ErrorCodeSaveDataMasterRecord : ErrorCodeBaseMasterRecord<ErrorCodeSaveDataTableRecord>
{
    public static ErrorCodeSaveDataMasterRecord Empty { get; } = new();
}

public sealed class ErrorCodeAddressablesMasterRecord : ErrorCodeBaseMasterRecord<ErrorCodeAddressablesTableRecord>
{
    public static ErrorCodeAddressablesMasterRecord Empty { get; } = new();
}

public sealed class ErrorCodePermissionMasterRecord : ErrorCodeBaseMasterRecord<ErrorCodePermissionTableRecord>
{
    public static ErrorCodePermissionMasterRecord Empty { get; } = new();
}

/// <summary>Also says whether the player hears of the error at all, and what follows.</summary>
public sealed class ErrorCodeNetworkMasterRecord : ErrorCodeBaseMasterRecord<ErrorCodeNetworkTableRecord>
{
    public static ErrorCodeNetworkMasterRecord Empty { get; } = new();

    /// <summary>Without a dialog the call is not tried again either.</summary>
    public bool IsUseDialog { get; private set; }
    public NetworkErrorActionType ActionTypeOk { get; private set; }
    public NetworkErrorActionType ActionTypeCancel { get; private set; }

    /// <summary>
    /// Without the base call the category, codes, design and texts of a network error would keep
    /// their defaults.
    /// </summary>
    protected override void Translate(ErrorCodeNetworkTableRecord row)
    {
        base.Translate(row);
        IsUseDialog = row.isUseDialog;
        ActionTypeOk = row.actionTypeOk;
        ActionTypeCancel = row.actionTypeCancel;
    }
}
