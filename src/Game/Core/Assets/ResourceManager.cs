using Tempolane.Engine;

namespace Vay;

/// <summary>The app-wide asset loader: every request gives a handle that always ends.</summary>
public sealed partial class ResourceManager : Component
{
    private readonly List<object> _loadingHandles = [];
    private bool _isInitialized;

    /// <summary>The labels of what every player needs. Songs and costumes come when they are played, or all at once from the settings.</summary>
    [FromScene(Optional = true)] private List<string> _allDownloadTargets = [];

    /// <summary>The labels whose downloaded data is removed with the cache.</summary>
    [FromScene(Optional = true)] private List<string> _cacheClearTargets = [];

    public static ResourceManager? Instance { get; private set; }

    public static bool IsInitialized => Instance.Alive() is { _isInitialized: true };

    public static bool IsLoading => IsInitialized && Instance!._loadingHandles.Count > 0;

    /// <summary>The folder of the content host that holds this platform's catalog and packages.</summary>
    [FromScene(Optional = true)]
    public string PlatformFolder { get; set; } = "android";

    public IReadOnlyList<string> AllDownloadTargets => _allDownloadTargets;

    /// <summary>Loads one asset by its key. The destruction of <paramref name="responsible"/> gives it back.</summary>
    public static ResourceAssetHandle<T> RequestLoadAssetAsync<T>(string assetKey, Component? responsible = null) where T : class
    {
        var load = Assets.Load<T>(assetKey, responsible);
        var handle = Track(new ResourceAssetHandle<T>(load.Task, load.WaitForCompletion, _ => load.Release()));
        return responsible == null ? handle.AllowReleaseByAsset() : handle;
    }

    public static ResourceAssetHandle<T> RequestLoadAssetAsync<T>(string assetKey, SceneObject responsible) where T : class =>
        RequestLoadAssetAsync<T>(assetKey, responsible.Transform);

    /// <summary>Loads what the first of the two keys names that names anything: one asset by its key, or all in a folder of that name.</summary>
    public static ResourceAssetHandle<IReadOnlyList<T>> RequestLoadAssetsAsync<T>(string addressableName, string label, Component? responsible = null, bool canLoadMultipleAssets = false) where T : class
    {
        var keys = FindKeys<T>(addressableName, label) ?? [addressableName];
        var error = keys.Count > 1 && !canLoadMultipleAssets ? new InvalidOperationException($"There are multiple Leading targets: ({addressableName}, {label})") : null;
        var loads = error == null ? keys.ConvertAll(key => Assets.Load<T>(key, responsible)) : [];
        return Track(new ResourceAssetHandle<IReadOnlyList<T>>(
            ListAsync(), () => ToList(loads.Select(load => load.WaitForCompletion())), _ => loads.ForEach(load => load.Release()), error));

        async Task<IReadOnlyList<T>?> ListAsync()
        {
            await (loads.Count == 0 ? Wait.Frame() : Task.WhenAll(loads.Select(load => load.Task)));
            return ToList(loads.Select(load => load.Result));
        }

        static IReadOnlyList<T>? ToList(IEnumerable<T?> assets) => assets.OfType<T>().ToList() is [_, ..] list ? list : null;
    }

    /// <summary>Makes a copy of a template under a parent.</summary>
    public static ResourceAssetHandle<SceneObject> RequestInstantiateAsync(string assetKey, Transform parent, bool worldPositionStays = false)
    {
        var load = Assets.Load<SceneTemplate>(assetKey, parent);
        SceneObject? made = null;
        return Track(new ResourceAssetHandle<SceneObject>(InstantiateAsync(), () => Make(load.WaitForCompletion()), copy => ReleaseInstance(copy)));

        async Task<SceneObject?> InstantiateAsync() => Make(await load);

        // Who could not wait has the copy already when the load ends.
        SceneObject? Make(SceneTemplate? template)
        {
            if (made != null || template == null || !parent.IsAlive())
            {
                return made;
            }

            if (!worldPositionStays)
            {
                return made = template.Instantiate(parent);
            }

            made = template.Instantiate(null);
            made.Transform.SetParent(parent);
            return made;
        }
    }

    /// <summary>Destroys a copy made by the loader. Giving one back twice is harmless.</summary>
    public static bool ReleaseInstance(SceneObject? instance)
    {
        if (!instance.IsAlive())
        {
            return false;
        }

        instance.Destroy();
        return true;
    }

    public Task<bool> Exists(string key) => Task.FromResult(Assets.ExistsAny(key));

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            throw new InvalidOperationException("ResourceManager already Exists.");
        }

        Instance = this;
        InitializeAsync().Forget();

        async Task InitializeAsync()
        {
            await Wait.Frame(DestroyToken);
            _isInitialized = true;
        }
    }

    /// <summary>The keys behind the first of two names that names anything: a key or a folder.</summary>
    private static List<string>? FindKeys<T>(string addressableName, string label) where T : class
    {
        return Find(addressableName) ?? Find(label);

        static List<string>? Find(string key) => Assets.Exists<T>(key) ? [key] : Assets.KeysInFolder<T>(key) is [_, ..] inFolder ? inFolder : null;
    }

    private static ResourceAssetHandle<T> Track<T>(ResourceAssetHandle<T> handle) where T : class
    {
        if (Instance.Alive()?._loadingHandles is { } loading)
        {
            loading.Add(handle);
            handle.Ended = () => loading.Remove(handle);
        }

        return handle;
    }
}
