using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// The single place where screens change: one main scene, and sub-scenes beside it that form a tree below it.
/// Requests never throw: a failure returns null.
/// </summary>
public sealed partial class SceneSystem : Component
{
    public static readonly string TotallyResetMainSceneKey = SceneKeyDef.Initialize;

    private readonly List<Gpf.SceneBase> _currentAllSubScenes = [];
    private readonly List<string> _openingSubScenes = [];

    public static SceneSystem? Instance { get; private set; }

    public static bool Exists => Instance.IsAlive();

    /// <summary>The scene shown while another main scene is prepared. Empty: changes go straight to the destination.</summary>
    public string LoadingSceneKey { get; set; } = "";

    public Gpf.SceneBase? CurrentMainScene { get; private set; }

    /// <summary>Every loaded sub-scene, in the order in which their loads ended.</summary>
    public IReadOnlyList<Gpf.SceneBase> CurrentAllSubScenes => _currentAllSubScenes;

    /// <summary>A screen is on its way and will soon cover what is shown now.</summary>
    public bool IsOpeningSubScene => _openingSubScenes.Count > 0;

    public void SetCurrentMainScene(Gpf.SceneBase? mainScene) => CurrentMainScene = mainScene;

    public Observable<Gpf.ChangeMainSceneResponse<T>?> ChangeMainScene<T>(string sceneKey, Gpf.SceneEntryParamBase? sceneEntryParam) where T : Gpf.SceneBase =>
        ChangeMainSceneAsync<T>(sceneKey, sceneEntryParam).ToObservable();

    public Observable<Gpf.LoadSubSceneResponse<T>?> LoadSubScene<T>(string sceneKey, Gpf.SceneEntryParamBase? sceneEntryParam, Gpf.SceneBase? parentScene) where T : Gpf.SceneBase =>
        LoadSubSceneAsync<T>(sceneKey, sceneEntryParam, parentScene).ToObservable();

    public Observable<Gpf.UnloadSubSceneResponse?> UnloadSubScene<T>(T? subScene) where T : Gpf.SceneBase => UnloadSubSceneAsync(subScene).ToObservable();

    /// <summary>Starts at once; the result is replayed to late subscribers.</summary>
    public Observable<Gpf.UnloadAllSubScenesResponse?> UnloadAllSubScenes() => UnloadAllSubScenesAsync().ToObservable();

    /// <summary>The loaded scene with this key, the main scene first. A scene on its way out no longer counts.</summary>
    public Gpf.SceneBase? GetExistingScene(string sceneKey) =>
        CurrentMainScene.IsAlive() && CurrentMainScene.SceneKey == sceneKey ? CurrentMainScene : FindSubScene(sceneKey);

    public T? GetExistingScene<T>(bool exactly = false) where T : Gpf.SceneBase => GetExistingScenes<T>(exactly).FirstOrDefault();

    public List<T> GetExistingScenes<T>(bool exactly = false) where T : Gpf.SceneBase
    {
        var all = CurrentMainScene.IsAlive() ? _currentAllSubScenes.Prepend(CurrentMainScene) : _currentAllSubScenes;
        return [.. all.OfType<T>().Where(scene => !exactly || scene.GetType() == typeof(T))];
    }

    public Gpf.SceneBase? GetLatestScene() => _currentAllSubScenes.LastOrDefault() ?? CurrentMainScene.Alive();

    public string GetLatestSceneKey() => GetLatestScene()?.SceneKey ?? "";

    /// <summary>Whether a sub-scene with this key is loaded; the main scene does not count.</summary>
    public bool IsSubSceneExist(string sceneKey) => FindSubScene(sceneKey) != null;

    /// <summary>The same, also while the sub-scene is on its way.</summary>
    public bool IsSubSceneDue(string sceneKey) => _openingSubScenes.Contains(sceneKey) || IsSubSceneExist(sceneKey);

    /// <summary>Lets every open scene bring to an end what the player has earned there, also those that open meanwhile.</summary>
    public async Task SettleAllAsync()
    {
        await (CurrentMainScene.Alive()?.SettleAsync() ?? Task.CompletedTask);
        await Task.WhenAll([.. _currentAllSubScenes.Select(static scene => scene.SettleAsync())]);
    }

    /// <summary>Leaves every open scene in the usual way, sub-scenes first: for the end of the program.</summary>
    public void LeaveAll()
    {
        foreach (var scene in _currentAllSubScenes.AsEnumerable().Reverse().ToArray())
        {
            BeforeUnload(scene);
            scene.SceneInstance?.Unload();
        }

        _currentAllSubScenes.Clear();
        if (CurrentMainScene.IsAlive())
        {
            BeforeUnload(CurrentMainScene);
            CurrentMainScene.SceneInstance?.Unload();
        }

        CurrentMainScene = null;
    }

    protected override void OnWake()
    {
        if (Exists)
        {
            Object.Destroy();
            return;
        }

        Instance = this;
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
        {
            Instance = null;
        }
    }

    /// <summary>Without an allocation, as some ask in every frame.</summary>
    private Gpf.SceneBase? FindSubScene(string sceneKey)
    {
        foreach (var scene in _currentAllSubScenes)
        {
            if (scene.SceneKey == sceneKey)
            {
                return scene;
            }
        }

        return null;
    }

    private static void BeforeUnload(Gpf.SceneBase scene)
    {
        scene.EndStay();
        try
        {
            scene.OnBeforeUnload();
        }
        catch (Exception failure)
        {
            Log.Error($"{scene.SceneKey} failed before its unload", failure);
        }
    }
}
