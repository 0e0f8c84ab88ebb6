using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Downloads the sound files that the game is not shipped with, and knows which of them are on the device.</summary>
public partial class AudioFileInstaller : Component
{
    [FromScene(Optional = true)] private string _sourceUrl = "";
    [FromScene(Optional = true)] private string _directoryName = "Sound";
    [FromScene(Optional = true)] private bool _useHttps = true;

    /// <summary>The key of the catalogue that is read at the start.</summary>
    [FromScene(Optional = true)] private string _catalog = "AudioCatalog";

    private FileInstallerBase? _installer;

    public static AudioFileInstaller? Instance { get; private set; }

    /// <summary>The catalogue by id; none before one was read. Both installers share the main one's.</summary>
    public Dictionary<string, AudioFileInfo>? CatalogDictionary { get; private set; }

    /// <summary>The MD5 digests of the files on the device.</summary>
    public Dictionary<string, string> LoadedFileHashDictionary { get; private set; } = [];

    public bool IsInitialized { get; private set; }

    public string OutputFolderPath => Path.Combine(DataFolder.Path, _directoryName);

    protected static Dictionary<string, AudioFileInfo>? Catalog => Instance.Alive()?.CatalogDictionary;

    protected static Dictionary<string, string> Present => Instance.Alive()?.LoadedFileHashDictionary ?? [];

    protected override int UpdateOrder => UpdateOrders.Sound;

    public void OverwriteSourceUrl(string url)
    {
        _sourceUrl = url.EndsWith('/') ? url : url + "/";
        if (_installer != null)
        {
            _installer.SourceUrl = _sourceUrl;
        }
    }

    public AudioFileInfo? GetAudioInfo(string id) => Catalog?.GetValueOrDefault(id);

    public bool IsExistsAudioInfo(string id) => GetAudioInfo(id) != null;

    /// <summary>Where the file lies or will lie; none for an unknown id or a name that leads out of the folder.</summary>
    public string? GetFilePath(string id) =>
        GetAudioInfo(id) is { } file ? InstallFolder.TryGetPath(OutputFolderPath, file.fileName) : null;

    /// <summary>The file is in the catalogue, but not in this form on the device.</summary>
    public bool IsRequiredDownload(string id) =>
        GetAudioInfo(id) is { } file && Present.GetValueOrDefault(id) != file.hash;

    /// <summary>Takes a catalogue into the present one.</summary>
    public void CreateAudioCatalogDictionary(AudioCatalogAsset catalog)
    {
        if (Instance.Alive() is { } main)
        {
            main.CatalogDictionary ??= [];
            foreach (var file in catalog.audioCatalogTable)
            {
                main.CatalogDictionary[file.id] = file;
            }
        }
    }

    public List<string> GetAllDownloadList()
    {
        if (Instance.Alive() is { } main)
        {
            main.CatalogDictionary ??= [];
        }
        return Catalog?.Where(entry => entry.Value.hash.Length > 0 && IsRequiredDownload(entry.Key)).Select(entry => entry.Key).ToList() ?? [];
    }

    public long GetAllDownloadSize() => GetAllDownloadList().Sum(id => GetAudioInfo(id)!.fileSize);

    /// <summary>The size of a file that is on the device as the catalogue has it, else 0.</summary>
    public long GetInstallFileSize(string id)
    {
        if (!IsInitialized)
        {
            throw new InvalidOperationException("GetInstallFileSize called before initialize.");
        }
        return GetAudioInfo(id) is { } file && !IsRequiredDownload(id) ? file.fileSize : 0;
    }

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            Object.Destroy();
            return;
        }
        Instance = this;
    }

    protected override void OnFirstFrame() => InitializeAsync(readsFolder: true, _useHttps).Forget("The start of the sound installer");

    protected override void OnDestroy()
    {
        _install?.Dispose();
        _installer?.Dispose();
        if (Instance == this)
        {
            Instance = null;
        }
    }

    protected async Task InitializeAsync(bool readsFolder, bool useHttps)
    {
        if (readsFolder)
        {
            var folder = OutputFolderPath;
            LoadedFileHashDictionary = await Task.Run(() => PresentFiles.Read(folder));
        }
        _installer = useHttps ? new FileInstallerWithHttps() : new FileInstaller();
        _installer.DirectoryPath = OutputFolderPath;
        _installer.SourceUrl = _sourceUrl;
        using var loading = Assets.Load<AudioCatalogAsset>(_catalog);
        CreateAudioCatalogDictionary(await loading ?? new());
        IsInitialized = true;
    }
}
