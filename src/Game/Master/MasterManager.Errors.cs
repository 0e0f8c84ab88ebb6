using System.Globalization;
using PBAApiMasterData;

namespace Vay;

public sealed partial class MasterManager
{
    /// <summary>The row of an error code, or null.</summary>
    public static IErrorCodeMasterRecord? FindErrorCodeRecord(int category, int majorCode, long minorCode)
    {
        IErrorCodeMaster[] masters =
        [
            ErrorCodeApplicationMaster,
            ErrorCodeSaveDataMaster,
            ErrorCodeAddressablesMaster,
            ErrorCodePermissionMaster,
            ErrorCodeNetworkMaster,
        ];
        return Array.Find(masters, master => master.Category == category)?.Find(majorCode, minorCode);
    }

    /// <summary>What a category says about an error without a row of its own.</summary>
    public static IErrorCodeMasterRecord? FindDefaultErrorCodeRecord(int category) => FindErrorCodeRecord(category, 9999, 1);

    /// <summary>Takes a code such as "03-0001-0002" apart. Anything else gives zeros.</summary>
    public static (int Category, int MajorCode, long MinorCode) SeparateErrorCode(string? errorCode)
    {
        var parts = errorCode?.Split('-') ?? [];
        return parts.Length >= 3
            && int.TryParse(parts[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out var category)
            && int.TryParse(parts[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out var major)
            && long.TryParse(parts[2], NumberStyles.Integer, CultureInfo.InvariantCulture, out var minor)
            ? (category, major, minor)
            : default;
    }

    /// <summary>Names and versions of all tables, as a server asks for them.</summary>
    public static List<MasterTableVer> CreateMasterTableVerList()
        => Registry.Select(master => new MasterTableVer { TableName = master.TableEAName, TableVer = master.CurrentVersion }).ToList();
}
