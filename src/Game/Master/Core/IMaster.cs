using ExcelAsset;
using R3;
using Vay.Net;

namespace Vay;

/// <summary>A table as the master manager sees it: something that is loaded once and may be replaced later.</summary>
public interface IMaster
{
    /// <summary>Address of the table, which is also its name in an update.</summary>
    string TableEAName { get; }

    /// <summary>The name of the row list in an update.</summary>
    string ListName { get; }

    /// <summary>0 for the table that ships with the game, then the version of the last update.</summary>
    long CurrentVersion { get; }

    /// <summary>An empty row of the table.</summary>
    VayTableRecordBase CreateRow();

    void Init();

    Observable<Unit> LoadAssetAsync(VayServerEndpoint endpoint);

    /// <summary>The same on the calling thread.</summary>
    void Load(VayServerEndpoint endpoint);

    void OverwriteWithJsonString(long version, string json, VayServerEndpoint endpoint);
}

/// <summary>A row in the form in which the game uses it.</summary>
public interface IMasterRecord;
