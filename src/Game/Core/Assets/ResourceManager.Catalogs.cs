using Gpf.Net;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The catalogs that say what content there is.</summary>
public sealed partial class ResourceManager
{
    private const string CatalogFolder = "Catalog";
    private const string ContentFolder = "Content";

    /// <summary>The catalogs that came or were loaded in this run, by their paths, each with the text that it was read from.</summary>
    private static readonly Dictionary<string, (byte[] Text, IReadOnlyList<ContentPackage> Packages)> _downloadedRemoteCatalogURL = [];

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
        Content.Take(await ReadCatalogAsync(url, await File.ReadAllBytesAsync(url, token)));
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
            if (!name.EndsWith(".json", StringComparison.Ordinal) || await IsCatalogAsync(place, content))
            {
                await DataFolder.Write(place, content);
            }

            CatalogFetched?.Invoke(true);
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or InvalidDataException or OperationCanceledException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} did not come: {failure.Message}");
            CatalogFetched?.Invoke(false);
        }
    }

    private static async Task<bool> IsCatalogAsync(string place, byte[] text)
    {
        try
        {
            await ReadCatalogAsync(place, text);
            return true;
        }
        catch (InvalidDataException)
        {
            Log.Warning($"{place} came damaged. The one before, if any, stays in use");
            return false;
        }
    }

    /// <summary>The same text gives the same list, read only once.</summary>
    private static async Task<IReadOnlyList<ContentPackage>> ReadCatalogAsync(string place, byte[] text)
    {
        if (!_downloadedRemoteCatalogURL.TryGetValue(place, out var known) || !known.Text.AsSpan().SequenceEqual(text))
        {
            known = _downloadedRemoteCatalogURL[place] = (text, await Task.Run(() => ContentPackage.ReadCatalog(text)));
        }

        return known.Packages;
    }
}
