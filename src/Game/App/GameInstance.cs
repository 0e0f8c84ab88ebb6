using R3;
using Tempolane.Engine;
using Vay.Net;
using Vay.Network;

namespace Vay;

/// <summary>The one app-wide object of the start-up scene: it starts the app, restarts it, and runs the transitions to the home and into a live.</summary>
public sealed partial class GameInstance : Component
{
    public const double FollowListUpdateGapSeconds = 30.0;

    /// <summary>False until the first start-up has completed: the initialize scene sets it.</summary>
    public static bool _Init_fst;

    private static GameInstance? instance;

    static GameInstance() => Statics.OnReset(() => (_Init_fst, InsteadOfHome) = (false, null));

    /// <summary>Further objects of the start-up scene that outlive scene changes.</summary>
    [FromScene(Optional = true)] private List<SceneObject> _etarnalObjects = [];

    [FromScene(Optional = true)] private SceneTemplate? _soundManagerPrefab;
    [FromScene(Optional = true)] private Ingame.IngameSettingsAsset _useSettingAsset = new();
    [FromScene] private ZRNConfigSceneAsset _configAsset;

    /// <summary>The template of one reward icon.</summary>
    [FromScene] private SceneObject _uiImage;

    private bool _isInitialized;

    public enum UpdateResult
    {
        Success,
        NotUpdate,
        Failed,
    }

    public enum MatchingResult
    {
        Invalid,
        Success,
        FailedResetGame,
        FailedRetry,
        FailedReMatching,
    }

    public enum MatchingJoinState
    {
        None,
        JoinRequest,
        JoinRequestFailed,
        JoinPushSuccess,
        JoinPushFailed,
    }

    public static GameInstance? Instance => instance.Alive();

    public static bool IsInitialized => Instance is { _isInitialized: true };

    /// <summary>The resolution at the start, scaled up on dense screens.</summary>
    public static (int Width, int Height, int RefreshRate) OriginalResolution { get; set; }

    /// <summary>The players of the next multiplayer live.</summary>
    public long[] PlayerIds { get => _matching.Room.PlayerIds; set => _matching.Room.PlayerIds = value; }

    /// <summary>The live server's answer to the room entry, kept for the live scene.</summary>
    public LSRoomEntry.LSWSRoomEntryResp? RoomEntryResp { get => _matching.Room.Response; set => _matching.Room.Response = value; }

    /// <summary>The next home leads straight on to the song select. Whoever leaves a live or its result sets it, so that the player can choose the next song.</summary>
    public bool ReturnSongSelect { get; set; }

    /// <summary>The home screen still has pop-ups to show.</summary>
    public bool ShowSubScenes { get; set; }

    /// <summary>The home screen opens its highlights by itself, once.</summary>
    public bool IsHighLightAutoOpen { get; set; }

    /// <summary>A new login chosen in an error dialog is under way.</summary>
    public bool ErrorRelogin { get; set; }

    /// <summary>Runs once before the first scene: 326 dots per inch is the density from which the resolution counts as it is.</summary>
    public static void RuntimeInitialize(int width, int height, int refreshRate, float dotsPerInch)
    {
        var scale = Math.Max(dotsPerInch / 326f, 1f);
        OriginalResolution = ((int)(scale * width), (int)(scale * height), refreshRate);
    }

    protected override void OnWake()
    {
        if (instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        Object.Keep();
        instance = this;
        Run.Begin();
        SceneSystem.MainSceneMissing += ShowSceneMissing;
        SceneSystem.SubSceneMissing += ShowSubSceneMissing;
        SceneSystem.PrepareAsync = HeroRehearsal.RunBeforeAsync;
    }

    protected override void OnDestroy()
    {
        SceneSystem.MainSceneMissing -= ShowSceneMissing;
        SceneSystem.SubSceneMissing -= ShowSubSceneMissing;
    }

    protected override void OnFirstFrame()
    {
        // Menus are for one finger; a live takes more.
        Input.MultiTouch = false;
        GlobalCanvasManager.Instance.Alive()?.SetBootUpScreenActive(true);
        foreach (var eternal in _etarnalObjects)
        {
            eternal.Alive()?.Keep();
        }

        DoInitializeAsync().Forget("The start of the game");
        SpawnSoundManagerAsync().Forget("The start of the sound");
    }

    private async Task DoInitializeAsync()
    {
        try
        {
            await Wait.Frame(DestroyToken);
            UnhandledExceptionHandler.Setup();
            Ingame.IngameSettingsAsset.UseAsset = _useSettingAsset;
            ZRNConfigSceneAsset.Instance = _configAsset;
            await Wait.Until(() => ResourceManager.IsInitialized, DestroyToken);
            VayServerManager.Instance!.Initialize();
            await MasterManager.LoadMastersFromLocal().LastAsync(DestroyToken);
            SceneSystem.Instance!.LoadingSceneKey = SceneKeyDef.LoadingScene;
            await TransitionManager.Setup(GlobalCanvasManager.Instance!.TransitionCanvas.Object);
            IsHighLightAutoOpen = true;
            var setting = new GameHttpSetting { Uri = OnlineMode.Server?.AbsoluteUri ?? VayServerManager.Instance.Host! };
            if (OnlineMode.Server is { } server)
            {
                // Shown right before the version number.
                ZrnNetworkManager.Instance.ServerName = $"{server.Authority} ";
            }

            GameHttp.I.OnFailedSend += NetworkErrorHandling;
            GameHttp.I.Setup(setting);
            DebugSettingsAsset.UseAsset?.ChangeOffline(OnlineMode.Server == null);
            _isInitialized = true;
            if (!TableFile.Missing.IsEmpty && !await StartDialogs.AskToGoOnAsync([.. TableFile.Missing]))
            {
                GameExit.Quit();
                return;
            }

            GotoInitializeScene(isCacheClear: false);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // The player must not be left in front of a boot screen without a word.
            Log.Error("The game could not start", failure);
            StartDialogs.ShowStartFailure(failure.Message);
        }
    }

    private async Task SpawnSoundManagerAsync()
    {
        if (_soundManagerPrefab != null)
        {
            _soundManagerPrefab.Instantiate(null);
        }
        else
        {
            new SceneObject(nameof(SoundManager)).Add<SoundManager>();
        }

        await Wait.Frame(DestroyToken);
        if (SoundManager.Instance!.UseInstalledFiles)
        {
            await Wait.Until(() => SoundManager.Instance.IsLoadedBuiltinFileName, DestroyToken);
        }

        SoundManager.Instance.LoadBank("SE_SYS");
    }
}
