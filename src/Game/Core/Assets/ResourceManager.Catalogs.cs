using Gpf.Net;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The catalogs that say what content there is.</summary>
public sealed partial class ResourceManager
{
    private const string CatalogFolder = "Catalog";
    private const string ContentFolder = "Content";

    /// <summary>The catalogs that were loaded in this run, as they were then.</summary>
    private static readonly Dictionary<string, byte[]> _downloadedRemoteCatalogURL = [];

    static ResourceManager() => Statics.OnReset(() => Content = null!);

    private static ContentStore? _content;

    private bool _setupedProfileTransform;

    /// <summary>Raised when a catalog has come as a whole, or has not.</summary>
    public static event Action<bool>? CatalogFetched;

    /// <summary>What was downloaded beside the shipped content.</summary>
    internal static ContentStore Content
    {
        get => _content ??= new ContentStore(Path.Combine(DataFolder.Path, ContentFolder));
        set
        {
            _content?.RemoveFromIndex();
            _content = value;
            _downloadedRemoteCatalogURL.Clear();
        }
    }

    /// <summary>Replaces a placeholder in the catalogs' addresses, once for good.</summary>
    public void SetupProfileTransform(string src, string dst)
    {
        if (!_setupedProfileTransform)
        {
            _setupedProfileTransform = true;
            Content.Transform = address => address.Replace(src, dst);
        }
    }

    /// <summary>Loads a catalog, or takes it over anew when it has changed since. One value at the end, or an error.</summary>
    public static Observable<Unit> LoadContentCatalog(string url) => Observable.FromAsync(async token =>
    {
        await Wait.Frame(token);
        var catalog = await File.ReadAllBytesAsync(url, token);
        if (!_downloadedRemoteCatalogURL.TryGetValue(url, out var known) || !known.AsSpan().SequenceEqual(catalog))
        {
            Content.Take(await Task.Run(() => ContentPackage.ReadCatalog(catalog), token));
            _downloadedRemoteCatalogURL[url] = catalog;
        }
    });

    /// <summary>
    /// Fetches a compressed catalog file and unpacks it beside the old one, which stays until the new one is whole, and when that is
    /// no catalog: a host's slip must not take from a player what they have.
    /// <see cref="CatalogFetched"/> tells how it ended.
    /// </summary>
    public static async Task DownloadCatalogGzipAsync(string url, string name, string extension)
    {
        var folder = Path.Combine(DataFolder.Path, CatalogFolder);
        try
        {
            using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(30));
            using var packed = new MemoryStream();
            await Transfers.Run(token => WebFile.Copy(url + extension, packed, WebLimits.LargestCatalog, static _ => { }, token), limit.Token);
            var content = await Task.Run(() => Gzip.Unpack(packed.ToArray(), WebLimits.LargestCatalog), limit.Token);
            await DataFolder.Write(Path.Combine(folder, name + extension), packed.ToArray());
            var place = Path.Combine(folder, name);
            if (ContentPackage.IsCatalog(content) || !name.EndsWith(".json", StringComparison.Ordinal) || !File.Exists(place))
            {
                await DataFolder.Write(place, content);
            }
            else
            {
                Log.Warning($"{name} came damaged, and the one before stays in use");
            }

            CatalogFetched?.Invoke(true);
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or InvalidDataException or OperationCanceledException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} did not come: {failure.Message}");
            CatalogFetched?.Invoke(false);
        }
    }
}
