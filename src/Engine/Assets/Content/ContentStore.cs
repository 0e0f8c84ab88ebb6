namespace Tempolane.Engine;

/// <summary>
/// The content that was downloaded beside what the game ships with. A package is there when its folder is: it is moved
/// into place only after its archive was checked.
/// </summary>
public sealed class ContentStore(string folder)
{
    private const string DiscardedEnding = ".old";

    private readonly Dictionary<string, ContentPackage> _packages = [];
    private IReadOnlyList<ContentPackage>? _catalog;

    /// <summary>Turns the addresses of the catalog into those of the current host.</summary>
    public Func<string, string> Transform { get; set; } = static address => address;

    /// <summary>Free bytes on the drive of a folder.</summary>
    internal Func<string, long> FreeSpace { get; set; } = static path => new DriveInfo(path).AvailableFreeSpace;

    /// <summary>Every package that the catalog names.</summary>
    public IReadOnlyCollection<string> Keys => _packages.Keys;

    /// <summary>
    /// Takes a catalog in place of the one before. What is already here can be used at once, an older version until the new one
    /// has come; what the catalog no longer names is deleted.
    /// </summary>
    public void Take(IReadOnlyList<ContentPackage> catalog)
    {
        if (catalog == _catalog)
        {
            return;
        }

        _packages.Clear();
        foreach (var package in catalog)
        {
            _packages[package.Key] = package;
        }

        foreach (var place in Directory.Exists(folder) ? Directory.GetFileSystemEntries(folder) : [])
        {
            var package = _packages.Values.FirstOrDefault(package => package.IsAt(place));
            if (package == null || (place != FolderOf(package) && IsHere(package)))
            {
                Discard(place);
            }
            else if (!ContentDownload.IsUnfinished(place))
            {
                Assets.AddFolder(place, replaces: true);
            }
        }

        _catalog = catalog;
    }

    /// <summary>The packages that have one of these keys or labels, each after those that it needs.</summary>
    public IReadOnlyList<ContentPackage> Find(IEnumerable<string> names)
    {
        var wanted = names.ToHashSet();
        var (found, seen) = (new List<ContentPackage>(), new HashSet<ContentPackage>());
        foreach (var package in _packages.Values.Where(package => wanted.Contains(package.Key) || package.Labels.Any(wanted.Contains)))
        {
            Add(package, found, seen);
        }

        return found;
    }

    public bool IsHere(ContentPackage package) => Directory.Exists(FolderOf(package));

    /// <summary>Bytes that these keys and labels still have to download.</summary>
    public long SizeToDownload(IEnumerable<string> names) => Find(names).Where(package => !IsHere(package)).Sum(package => package.Size);

    /// <summary>Downloads a package and adds its assets. It fails with what a player can be told; what has come so far is kept for the next try.</summary>
    public async Task Download(ContentPackage package, Action<float> progress, CancellationToken token = default)
    {
        var (address, place) = (Transform(package.Address), FolderOf(package));
        await FileTransfers.Run(place, address, replaces: false, (report, end) =>
        {
            Directory.CreateDirectory(folder);

            // The archive and its content lie side by side for a moment.
            return FreeSpace(folder) < package.Size * 2
                ? throw new IOException($"There is no room for {package.Key}: it takes {package.Size * 2 >> 20} MB")
                : new ContentDownload(package, address, place).Run(report, end);
        }, progress, token);
        Discard(Directory.GetFileSystemEntries(folder).Where(other => package.IsAt(other) && other != place));
        Assets.AddFolder(place, replaces: true);
    }

    /// <summary>Deletes the packages with these keys or labels.</summary>
    public void Clear(IEnumerable<string> names) => Discard(Find(names).Where(IsHere).Select(FolderOf));

    /// <summary>Deletes the interrupted transfers of the packages with these keys or labels.</summary>
    public void ClearUnfinished(IEnumerable<string> names)
    {
        foreach (var package in Find(names).Where(package => !IsHere(package)))
        {
            ContentDownload.DeletePart(FolderOf(package));
        }
    }

    /// <summary>Deletes everything that was ever downloaded, older versions included.</summary>
    public void ClearAll()
    {
        if (Directory.Exists(folder))
        {
            Discard(Directory.GetFileSystemEntries(folder));
        }
    }

    /// <summary>Makes the downloaded assets unknown; their files stay.</summary>
    public void RemoveFromIndex() => Assets.RemoveFolder(folder);

    private static void Discard(IEnumerable<string> places)
    {
        foreach (var place in places)
        {
            Discard(place);
        }
    }

    private static void Discard(string place)
    {
        try
        {
            if (File.Exists(place))
            {
                File.Delete(place);
                return;
            }

            // Half a package must not pass for a whole one when the deletion is cut short, and a whole one stays in use.
            var rest = place + DiscardedEnding;
            if (!place.EndsWith(DiscardedEnding, StringComparison.Ordinal))
            {
                Directory.Move(place, rest);
                Assets.RemoveFolder(place);
                place = rest;
            }

            Directory.Delete(place, recursive: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{place} is still in use and goes later: {failure.Message}");
        }
    }

    private string FolderOf(ContentPackage package) => Path.Combine(folder, package.FolderName);

    private void Add(ContentPackage package, List<ContentPackage> found, HashSet<ContentPackage> seen)
    {
        // Marked before its dependencies are visited, so that a cycle terminates.
        if (!seen.Add(package))
        {
            return;
        }

        foreach (var need in package.Needs)
        {
            if (_packages.TryGetValue(need, out var needed))
            {
                Add(needed, found, seen);
            }
        }

        found.Add(package);
    }
}
