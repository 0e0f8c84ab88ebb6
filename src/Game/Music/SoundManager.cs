using Tempolane.Engine;

namespace Vay;

/// <summary>
/// The one sound service of the game: banks by reference count, cues by name, a handle for each playback, and the volumes of
/// the player's settings.
/// </summary>
public sealed partial class SoundManager : Component
{
    private const string VoiceBus = "VoiceMixer";
    private const string BuiltinCatalog = "AudioCatalogBuiltin";
    private readonly List<string> _builtinFileIds = [];

    public static SoundManager? Instance { get; private set; }

    /// <summary>Banks that are not shipped with the game are read from where the installer put them.</summary>
    [FromScene(Optional = true)] public bool UseInstalledFiles { get; set; } = true;

    /// <summary>Listens to the heroes' voices.</summary>
    public AudioBus Analyzer { get; private set; } = null!;

    public int NumCapturedSamples => AudioBus.CapturedSamples;

    /// <summary>The names of the shipped banks are known.</summary>
    public bool IsLoadedBuiltinFileName => _builtinFileIds.Count > 0;

    protected override int UpdateOrder => UpdateOrders.Sound;

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Keep();
        Analyzer = AudioSystem.Current.Bus(VoiceBus);
    }

    protected override void OnFirstFrame()
    {
        if (UseInstalledFiles)
        {
            LoadBuiltinFileIdsAsync().Forget();
        }
    }

    protected override void OnUpdate()
    {
        FinishBanks();
        ForgetEndedPlaybacks();
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            ForceUnloadBankAll();
            Instance = null;
        }
    }

    private async Task LoadBuiltinFileIdsAsync()
    {
        if (!Assets.Exists<AudioCatalogAsset>(BuiltinCatalog))
        {
            Assets.Put(BuiltinCatalog, AudioCatalogAsset.OfShippedBanks());
        }
        using var loading = Assets.Load<AudioCatalogAsset>(BuiltinCatalog);
        if (await loading is { } catalog)
        {
            _builtinFileIds.AddRange(catalog.audioCatalogTable.Select(file => file.id));
        }
    }
}
