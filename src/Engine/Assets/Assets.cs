using System.Collections.Concurrent;

namespace Tempolane.Engine;

/// <summary>
/// The game's files by key. Keys come from data: they are looked up in an index, never joined into a path.
/// A load never completes inside the call that starts it, and it always ends.
/// </summary>
public static class Assets
{
    private static IAssetReader[] _readers = [.. EngineReaders.All];
    private static readonly Dictionary<(Type Kind, string Key), string> Index = [];
    private static readonly Dictionary<(Type Kind, string Key), Entry> Loaded = [];
    private static readonly List<Task> Reads = [];

    /// <summary>Reads that began because another file names these; the load that needs them takes them over.</summary>
    private static readonly Dictionary<(Type Kind, string Key), Reading> Ahead = [];

    /// <summary>Only the main thread changes the dictionaries, and files look at them while they are read.</summary>
    private static readonly Lock Changes = new();

    /// <summary>Read from any thread.</summary>
    private static readonly ConcurrentDictionary<string, string> Files = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Files that others stand in for.</summary>
    private static readonly List<string> Replaced = [];

    /// <summary>Loaded from files that are gone, and still held by somebody.</summary>
    private static readonly List<Entry> Outdated = [];

    /// <summary>Whether a file of this kind stays loaded when nobody uses it any more. Set by tests, which open the same screens again and again.</summary>
    internal static Func<Type, string, bool>? IsKept { get; set; }

    /// <summary>Adds a kind of file; it counts for the folders that are added afterwards.</summary>
    public static void Register(IAssetReader reader)
    {
        if (!_readers.Contains(reader))
        {
            // A new array: files that are being read look at the old one.
            _readers = [.. _readers, reader];
        }
    }

    /// <summary>Takes all files below a folder into the index. Two assets of one kind and name are an error in the log; the first stays.</summary>
    /// <param name="replaces">These files stand in for others of the same name until they are removed.</param>
    public static void AddFolder(string folder, bool replaces = false)
    {
        foreach (var path in Directory.EnumerateFiles(Path.GetFullPath(folder), "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            AddFile(path, replaces);
        }
    }

    /// <summary>Takes the files below a folder out of the index. What was loaded from them stays with those who hold it.</summary>
    public static void RemoveFolder(string folder)
    {
        folder = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        Remove(path => path.StartsWith(folder, StringComparison.Ordinal));
        Replaced.RemoveAll(path => path.StartsWith(folder, StringComparison.Ordinal));
        foreach (var path in Replaced.Where(path => !Files.ContainsKey(Path.GetFileName(path))).ToList())
        {
            Replaced.Remove(path);
            AddFile(path, replaces: false);
        }
    }

    /// <summary>The path of a file by its bare name, for those that read files themselves.</summary>
    public static string? FindFile(string name) => Files.GetValueOrDefault(name);

    /// <summary>The names of all files with this ending.</summary>
    public static IEnumerable<string> FilesEndingWith(string ending) => Files.Keys.Where(name => name.EndsWith(ending, StringComparison.OrdinalIgnoreCase));

    public static bool Exists<T>(string key) where T : class => Exists(typeof(T), key);

    public static IEnumerable<string> Keys<T>() where T : class => Index.Keys.Where(entry => entry.Kind == typeof(T)).Select(entry => entry.Key);

    /// <summary>Whether <see cref="Get"/> would find the asset ready.</summary>
    public static bool IsLoaded<T>(string key) where T : class => Loaded.TryGetValue((KindOf(typeof(T)), key), out var entry) && entry.IsDone;

    /// <summary>Whether an asset of any kind, or a file, has this name.</summary>
    public static bool ExistsAny(string key) => Files.ContainsKey(key) || _readers.Any(reader => Exists(reader.Kind, key));

    /// <summary>The keys of one kind of asset that lie directly in a folder of this name, sorted.</summary>
    public static List<string> KeysInFolder<T>(string folder) where T : class
    {
        var kind = KindOf(typeof(T));
        return [.. Index.Where(entry => entry.Key.Kind == kind && Path.GetFileName(Path.GetDirectoryName(entry.Value)) == folder).Select(entry => entry.Key.Key).Order(StringComparer.Ordinal)];
    }

    /// <summary>Adds an asset that was made by code.</summary>
    public static void Put<T>(string key, T asset) where T : class => Add((KindOf(typeof(T)), key), new Entry { Asset = asset, Users = 1, IsDone = true });

    /// <summary>Starts a load. The asset is released with <paramref name="owner"/>, or by releasing the handle.</summary>
    public static AssetHandle<T> Load<T>(string key, Component? owner = null) where T : class
    {
        var entry = Enter(typeof(T), key);
        var handle = new AssetHandle<T>(key, () => entry.Users--);
        Complete(handle, entry).Forget($"Loading {key}");
        owner?.Own(handle);
        return handle;
    }

    /// <summary>Loads the asset synchronously, for callers that cannot wait a frame.</summary>
    public static T? Get<T>(string key, Component? owner = null) where T : class
    {
        var use = Use(typeof(T), key);
        owner?.Own(use);
        return Get(typeof(T), key) as T;
    }

    /// <summary>Begins to read a file and what it names. Before the first frame any thread may call it, if nothing else uses the assets.</summary>
    public static void ReadAhead<T>(string key) where T : class => Enter(typeof(T), key).Users--;

    /// <summary>Blocks until all reads have finished: unpaced frames would otherwise run ahead of the files.</summary>
    public static void FinishReading()
    {
        for (var i = Reads.Count - 1; i >= 0; i--)
        {
            Reads[i].Wait();
        }

        Reads.Clear();
        while (FindUnfinished() is { } read)
        {
            read.Wait();
        }

        static Task? FindUnfinished()
        {
            lock (Changes)
            {
                return Ahead.Values.Select(reading => reading.Task).FirstOrDefault(read => !read.IsCompleted);
            }
        }
    }

    /// <summary>Drops what nobody uses any more; costs only what is dropped.</summary>
    public static void ReleaseUnused()
    {
        // A file that is dropped lets go of the templates and pictures that it names.
        while (Loaded.Where(pair => pair.Value.IsUnused && !StaysLoaded(pair.Key)).ToList() is [_, ..] unused)
        {
            foreach (var (key, entry) in unused)
            {
                lock (Changes)
                {
                    Loaded.Remove(key);
                }

                entry.Release();
            }
        }

        foreach (var entry in Outdated.Where(static entry => entry.IsUnused).ToList())
        {
            Outdated.Remove(entry);
            entry.Release();
        }
    }

    /// <summary>Forgets the index and everything loaded, not the readers.</summary>
    internal static void Reset()
    {
        foreach (var picture in LoadedPictures())
        {
            picture.DropUploadedImage();
        }

        lock (Changes)
        {
            Index.Clear();
            Loaded.Clear();
            Ahead.Clear();
        }

        Files.Clear();
        Replaced.Clear();
        Outdated.Clear();
    }

    internal static IEnumerable<Texture> LoadedPictures() => Loaded.Values.Concat(Outdated).Select(entry => entry.Asset as Texture ?? (entry.Asset as Sprite)?.Texture).OfType<Texture>();

    internal static bool Exists(Type type, string key)
    {
        var kind = KindOf(type);
        return Index.ContainsKey((kind, key)) || Loaded.ContainsKey((kind, key)) || MakeBuiltIn(kind, key);
    }

    /// <summary>Holds a reference to an asset, loading it if necessary, until the result is disposed.</summary>
    internal static IDisposable Use(Type type, string key) => new AssetUse(Enter(type, key));

    /// <summary>Loads the asset synchronously; the caller must hold a reference.</summary>
    internal static object? Get(Type type, string key)
    {
        if (!Loaded.TryGetValue((KindOf(type), key), out var entry))
        {
            return null;
        }

        Finish(entry, key);
        return entry.As(type, key);
    }

    private static void AddFile(string path, bool replaces)
    {
        var name = Path.GetFileName(path);
        if (replaces && Files.TryGetValue(name, out var replaced) && replaced != path)
        {
            Remove(other => other == replaced);
            Replaced.Add(replaced);
        }

        Files.TryAdd(name, path);
        var best = _readers.SelectMany(reader => reader.Endings, (reader, ending) => (reader, ending))
            .Where(match => name.EndsWith(match.ending, StringComparison.OrdinalIgnoreCase)).ToList();
        if (best.Count == 0)
        {
            return;
        }

        var longest = best.Max(match => match.ending.Length);
        foreach (var (reader, ending) in best.Where(match => match.ending.Length == longest))
        {
            var key = reader.KeyOf(name[..^ending.Length]);
            lock (Changes)
            {
                if (!Index.TryAdd((reader.Kind, key), path) && Index[(reader.Kind, key)] != path)
                {
                    Log.Error($"Two assets are called \"{key}\": {Index[(reader.Kind, key)]} and {path}");
                }
            }
        }
    }

    private static void Remove(Func<string, bool> isGone)
    {
        foreach (var (key, _) in Index.Where(entry => isGone(entry.Value)).ToList())
        {
            lock (Changes)
            {
                Index.Remove(key);
                Ahead.Remove(key);
                if (Loaded.Remove(key, out var entry))
                {
                    Outdated.Add(entry);
                }
            }
        }

        foreach (var (name, _) in Files.Where(entry => isGone(entry.Value)).ToList())
        {
            Files.TryRemove(name, out _);
        }
    }

    private static bool StaysLoaded((Type Kind, string) key) => IsKept != null && Index.TryGetValue(key, out var path) && IsKept(key.Kind, path);

    // Several classes can come from one reader, which then stands for them all.
    private static Type KindOf(Type type)
    {
        foreach (var reader in _readers)
        {
            if (reader.Makes(type))
            {
                return reader.Kind;
            }
        }

        return type;
    }

    private static Entry Enter(Type type, string key)
    {
        var kind = KindOf(type);
        if (!Loaded.ContainsKey((kind, key)) && !Index.ContainsKey((kind, key)))
        {
            MakeBuiltIn(kind, key);
        }

        if (!Loaded.TryGetValue((kind, key), out var entry))
        {
            entry = new Entry();
            if (!Index.TryGetValue((kind, key), out var path))
            {
                Log.Once(LogLevel.Warning, $"There is no {type.Name} called \"{key}\"");
                entry.IsDone = true;
                return entry;
            }

            entry.Reader = ReaderOf(kind, path);
            lock (Changes)
            {
                entry.Reading = Ahead.Remove((kind, key), out var begun) ? begun : new Reading(entry.Reader, path);
                Loaded[(kind, key)] = entry;
            }

            Reads.RemoveAll(static read => read.IsCompleted);
            Reads.Add(entry.Reading.Task);
        }

        entry.Users++;
        return entry;
    }

    private static void Add((Type Kind, string Key) id, Entry entry)
    {
        lock (Changes)
        {
            Loaded[id] = entry;
        }
    }

    private static IAssetReader ReaderOf(Type kind, string path) =>
        _readers.First(reader => reader.Kind == kind && reader.Endings.Any(ending => path.EndsWith(ending, StringComparison.OrdinalIgnoreCase)));

    /// <summary>Starts to read a file that another one names, from any thread. Null when there is nothing left to read.</summary>
    private static Reading? BeginReading((Type Kind, string Key) id)
    {
        lock (Changes)
        {
            if (Loaded.TryGetValue(id, out var entry))
            {
                return entry.Reading;
            }

            if (!Ahead.TryGetValue(id, out var reading) && Index.TryGetValue(id, out var path))
            {
                Ahead[id] = reading = new Reading(ReaderOf(id.Kind, path), path);
            }

            return reading;
        }
    }

    /// <summary>Adds a reader's built-in asset, which is never released.</summary>
    private static bool MakeBuiltIn(Type kind, string key)
    {
        foreach (var reader in _readers)
        {
            if (reader.Kind == kind && reader.BuiltIn(key) is { } asset)
            {
                Add((kind, key), new Entry { Asset = asset, Users = 1, IsDone = true });
                return true;
            }
        }

        return false;
    }

    private static async Task Complete<T>(AssetHandle<T> handle, Entry entry) where T : class
    {
        // Finishing reads what is missing inside the call, so everything must be there before.
        await Wait.Until(() => entry.IsDone || entry.Reading!.IsWhole);
        Finish(entry, handle.Key);
        handle.Complete((T?)entry.As(typeof(T), handle.Key));
    }

    private static void Finish(Entry entry, string key)
    {
        if (entry.IsDone)
        {
            return;
        }

        var read = entry.Reading!.Task.GetAwaiter().GetResult();
        var needs = read == null ? [] : entry.Reader!.Needs(read).Where(need => Exists(need.Type, need.Key)).Select(need => (need.Key, Entry: Enter(need.Type, need.Key))).ToList();
        entry.Finish(key, read);
        foreach (var need in needs)
        {
            // It may have named more than it uses.
            Finish(need.Entry, need.Key);
            need.Entry.Users--;
        }
    }

    private sealed class AssetUse(Entry entry) : IDisposable
    {
        private Entry? _entry = entry;

        public void Dispose()
        {
            if (_entry != null)
            {
                _entry.Users--;
                _entry = null;
            }
        }
    }

    private sealed class Entry
    {
        public int Users;
        public object? Asset;
        public IAssetReader? Reader;
        public Reading? Reading;
        public bool IsDone;

        public bool IsUnused => Users <= 0 && IsDone;

        public void Release()
        {
            ProcessMemory.NoteChange();
            (Asset as IDisposable)?.Dispose();
            SharedData.Release(Asset);
        }

        public object? As(Type type, string key)
        {
            if (Asset == null || type.IsInstanceOfType(Asset))
            {
                return Asset;
            }

            Log.Once(LogLevel.Error, $"\"{key}\" is a {Asset.GetType().Name}, not a {type.Name}");
            return null;
        }

        public void Finish(string key, object? read)
        {
            // The task would keep what was read, such as the whole tree of a scene file.
            (IsDone, Reading) = (true, null);
            ProcessMemory.NoteChange();
            try
            {
                Asset = read == null ? null : Reader!.Finish(key, read);
            }
            catch (Exception failure)
            {
                Log.Error($"The asset \"{key}\" could not be made", failure);
            }
        }
    }

    /// <summary>A file that is being read on the thread pool. What it names is read at once, not a frame later for each file on the way to it.</summary>
    private sealed class Reading
    {
        private readonly List<Reading> _needs = [];
        private bool _isWhole;

        public Reading(IAssetReader reader, string path) => Task = System.Threading.Tasks.Task.Run(() => Read(reader, path));

        public Task<object?> Task { get; }

        /// <summary>All files that this one leads to are read as well. Two may name each other.</summary>
        public bool IsWhole => _isWhole = _isWhole || (Task.IsCompleted && AreRead([]));

        private bool AreRead(HashSet<Reading> seen) => _isWhole || !seen.Add(this) || (Task.IsCompleted && _needs.TrueForAll(need => need.AreRead(seen)));

        private object? Read(IAssetReader reader, string path)
        {
            try
            {
                var read = reader.Read(path);
                _needs.AddRange(reader.Needs(read).Select(need => BeginReading((KindOf(need.Type), need.Key))).OfType<Reading>());
                return read;
            }
            catch (Exception failure)
            {
                Log.Error($"{path} could not be read: {failure.Message}");
                return null;
            }
        }
    }
}
