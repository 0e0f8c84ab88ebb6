using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The list of what the content host offers. Each fetched list is kept, for a start at which the host does not answer.</summary>
internal static class ContentCatalog
{
    private const string FileName = "catalog_boot.json";

    public static bool HasHost => ZrnNetworkManager.Instance.AssetBundleURL.Length > 0;

    public static string BaseUrl => ZrnNetworkManager.Instance.AssetBundleURL + ResourceManager.Instance!.PlatformFolder;

    /// <summary>Fetches the list without taking it over. False when the host does not answer.</summary>
    public static async Task<bool> FetchAsync()
    {
        foreach (var name in (string[])[FileName, "catalog_boot.hash"])
        {
            await ResourceManager.DownloadCatalogGzipAsync($"{BaseUrl}/{name}", name, ".gz");
            if (!VolatileContext.Instance.isNetworkOn)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Takes over what was fetched last, unless that has happened.</summary>
    public static async Task<bool> TakeAsync()
    {
        if (!HasHost)
        {
            return true;
        }

        try
        {
            await ResourceManager.LoadContentCatalog(Path.Combine(DataFolder.Path, "Catalog", FileName)).LastOrDefaultAsync();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The content catalog cannot be used: {failure.Message}");
            return false;
        }
    }

    /// <summary>What is offered now. False leaves the present list in place.</summary>
    public static async Task<bool> RefreshAsync() => await FetchAsync() && await TakeAsync();
}
