using ExcelAsset;
using Vay.Net;

namespace Vay;

/// <summary>Errors of the game itself.</summary>
[Table("ErrorCodeApplicationTable")]
public sealed partial class ErrorCodeApplicationMaster : ErrorCodeBaseMaster<ErrorCodeApplicationMasterRecord, ErrorCodeApplicationTableEA, ErrorCodeApplicationTableRecord>
{
    public override int Category => 1;
}

/// <summary>Errors of the player's saved data.</summary>
[Table("ErrorCodeSaveDataTable")]
public sealed partial class ErrorCodeSaveDataMaster : ErrorCodeBaseMaster<ErrorCodeSaveDataMasterRecord, ErrorCodeSaveDataTableEA, ErrorCodeSaveDataTableRecord>
{
    public override int Category => 2;
}

/// <summary>Errors of the loading of content.</summary>
[Table("ErrorCodeAddressablesTable")]
public sealed partial class ErrorCodeAddressablesMaster : ErrorCodeBaseMaster<ErrorCodeAddressablesMasterRecord, ErrorCodeAddressablesTableEA, ErrorCodeAddressablesTableRecord>
{
    public override int Category => 3;
}

/// <summary>Errors of the permissions that the device gives.</summary>
[Table("ErrorCodePermissionTable")]
public sealed partial class ErrorCodePermissionMaster : ErrorCodeBaseMaster<ErrorCodePermissionMasterRecord, ErrorCodePermissionTableEA, ErrorCodePermissionTableRecord>
{
    public override int Category => 4;
}

/// <summary>Errors of the network.</summary>
[Table("ErrorCodeNetworkTable")]
public sealed partial class ErrorCodeNetworkMaster : ErrorCodeBaseMaster<ErrorCodeNetworkMasterRecord, ErrorCodeNetworkTableEA, ErrorCodeNetworkTableRecord>
{
    public override int Category => 5;

    /// <summary>Stays as it came: an error about an update must not depend on that update.</summary>
    public override void OverwriteWithJsonString(long version, string json, VayServerEndpoint endpoint)
    {
    }
}
