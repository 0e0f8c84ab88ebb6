using Tempolane.Engine;

namespace Vay;

/// <summary>Opens one screen inside the running game, as its <see cref="SampleAttribute">sample</see> describes it.</summary>
public sealed partial class Preview
{
    /// <summary>In place of a newcomer's random name, so that every picture and test sees the same player.</summary>
    public const string PlayerName = "Robin";

    /// <param name="request">A key, optionally followed by "?name=value&amp;name=value".</param>
    public Preview(string request)
    {
        Key = ScenePreview.TakeArguments(request);
        _arguments = ScenePreview.Arguments;
    }

    public string Key { get; }

    /// <summary>Replaces the entry parameter that the sample gives to the scene <see cref="Key"/>.</summary>
    public Gpf.SceneEntryParamBase? EntryParam { get; init; }

    /// <summary>False for what stands by itself: a scene without a controller, or a template that is no user interface.</summary>
    public bool NeedsGame => SampleAttribute.Find(Key) != null || (IsScene(Key) ? HasController(Key) : Template(Key).Root.HasRect);

    private static SceneSystem Scenes => SceneSystem.Instance!;

    /// <summary>Starts the game as always, offline or against a server, and ends where the start would lead home.</summary>
    public static Task StartGameAsync(bool isSamplePlayer)
    {
        var started = new TaskCompletionSource();
        NewPlayer.OnlineName = PlayerName;
        GameInstance.InsteadOfHome = () =>
        {
            GlobalCanvasManager.Instance!.SetBootUpScreenActive(false);
            if (isSamplePlayer && DebugSettingsAsset.IsOffline)
            {
                PlayerController.PlayerName = PlayerName;
                ServerDataSave.UpdateName(PlayerName);
            }

            started.SetResult();
            return Task.CompletedTask;
        };
        SceneLoader.Load(SceneKeyDef._StartupScene)?.Start();
        return started.Task;
    }

    /// <summary>Runs the sample. Without one a scene opens as the main scene, a dialog over the home, a template on a plain ground.</summary>
    public async Task OpenAsync()
    {
        await (SampleAttribute.Find(Key)?.Invoke(this)
            ?? (IsScene(Key) ? MainAsync<Gpf.SceneBase>() : Template(Key).Root.Get<BaseDialog>() != null ? DialogAsync<BaseDialog>() : (Task)TemplateAsync<Transform>()));
        RejectUnknownArguments();
    }

    /// <summary>Opens a scene as the main scene: <see cref="Key"/>, unless another is named.</summary>
    public async Task<T> MainAsync<T>(Gpf.SceneEntryParamBase? entryParam = null, string? key = null) where T : Gpf.SceneBase
    {
        key ??= Key;
        return (await Scenes.ChangeMainSceneAsync<T>(key, ParamFor(key, entryParam)))?.MainScene ?? throw DidNotOpen(key);
    }

    /// <summary>Opens a scene as a sub-scene of another.</summary>
    public async Task<T> OverAsync<T>(Gpf.SceneBase parent, Gpf.SceneEntryParamBase? entryParam = null, string? key = null) where T : Gpf.SceneBase
    {
        key ??= Key;
        return (await Scenes.LoadSubSceneAsync<T>(key, ParamFor(key, entryParam), parent))?.LoadedScene ?? throw DidNotOpen(key);
    }

    public async Task<T> OverHomeAsync<T>(Gpf.SceneEntryParamBase? entryParam = null, string? key = null) where T : Gpf.SceneBase
    {
        var home = await HomeAsync();

        // A new level is celebrated first: it would lie under the screen and block it.
        await Wait.While(() => PlayerInfoModel.Get().AddLevel != 0 || Scenes.IsSubSceneExist(SceneKeyDef.PlayerLevelUp), home.DestroyToken);
        return await OverAsync<T>(home, entryParam, key);
    }

    /// <summary>The home, opened unless it is there already, and ready for use. The server's pop-ups show only on request.</summary>
    public async Task<ZRNHomeMenuController> HomeAsync(bool withPopUps = false)
    {
        if (!SceneUtils.TryGetHomeMenuScene(out var home))
        {
            HomePopUps.SkipsServerPopUps = !withPopUps;
            home = await MainAsync<ZRNHomeMenuController>(key: SceneKeyDef.HomeMenu);
        }

        await home.Opened;
        return home;
    }

    /// <summary>Opens a dialog's template over the open screen, or over the home. Fill it before the next await.</summary>
    public async Task<T> DialogAsync<T>(string? key = null, DialogParent layer = DialogParent.Overlay) where T : BaseDialog
    {
        if (Scenes.CurrentMainScene.Alive() is null or Initialize.ZRNInitializeSceneController)
        {
            await HomeAsync();
        }

        key ??= Key;
        return NewDialogManager.I.OpenDialog(Template(key).Root.Get<T>() ?? throw Lacks<T>(key), layer);
    }

    /// <summary>Shows a template alone on a plain ground.</summary>
    public async Task<T> TemplateAsync<T>(string? key = null) where T : class
    {
        key ??= Key;
        await Scenes.UnloadAllSubScenesAsync();
        Scenes.LeaveAll();
        return (ScenePreview.Open(key) ?? throw DidNotOpen(key)).Find<T>() ?? throw Lacks<T>(key);
    }

    private static bool IsScene(string key) => Assets.FindFile(key + ".scene.xml") != null;

    private static bool HasController(string key)
    {
        var scene = SceneLoader.Load(key) ?? throw DidNotOpen(key);
        var hasController = scene.Roots.Any(root => root.Get<Gpf.SceneBase>() != null);
        scene.Unload();
        return hasController;
    }

    private static SceneTemplate Template(string key) =>
        !Assets.Exists<SceneTemplate>(key) ? throw new PreviewException($"there is no scene, template or sample \"{key}\"")
        : Assets.Get<SceneTemplate>(key) ?? throw DidNotOpen(key);

    private static PreviewException DidNotOpen(string key) => new($"\"{key}\" did not open");

    private static PreviewException Lacks<T>(string key) => new($"\"{key}\" holds no {typeof(T).Name}");

    private Gpf.SceneEntryParamBase ParamFor(string key, Gpf.SceneEntryParamBase? sample) => (key == Key ? EntryParam : null) ?? sample ?? new UIMenuEntryParamBase();
}
