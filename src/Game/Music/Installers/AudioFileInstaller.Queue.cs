/*
 * Queues sound files by id and downloads them one at a time, counting bytes for the progress.
 * AddInstallRequest fills the queue and the totals; StartDownload takes the next id, Install
 * subscribes to its transfer, and a successful result calls Finish and then StartDownload again.
 * The queue and counters belong to one installer, while Catalog and Present come from the main
 * instance, so a file finished by one counts as present for the other. When the last file
 * finishes, the counters return to zero.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

public partial class AudioFileInstaller
{
    /// <summary>Files that the game is shipped with although the catalogue lists them.</summary>
    private static readonly string[] BuiltIn = ["BGM_Home", "BGM_Home" + AudioCatalogAsset.StreamingPostfix, "SE_SYS"];

    private readonly Queue<string> _requests = new();
    /// <summary>
    /// Taken from the queue but not finished; while it is set, StartDownload takes no other.
    /// </summary>
    private AudioFileInfo? _current;
    private IDisposable? _install;
    private long _loadedSize;
    private long _receivedSize;

    public long TotalDownloadSize { get; private set; }
    public long PreDownloadSize { get; private set; }
    public long TutorialDownloadSize { get; private set; }

    /// <summary>
    /// With files of 300 and 100 bytes, the first done and the second half through, 350 / 400 gives
    /// 0.875. A total of zero counts as complete.
    /// </summary>
    public float TotalProgress => TotalDownloadSize == 0 ? 1 : (float)((double)_receivedSize / TotalDownloadSize);

    /// <summary>Files wait or are on their way; also after a failure, until the queue is reset.</summary>
    public bool IsDownloading => _requests.Count > 0 || _current != null;

    public bool IsError { get; private set; }

    /// <summary>Queues a file, and the one with its long sounds, unless they are on the device.</summary>
    public void AddInstallRequest(string id)
    {
        Queue(id);
        if (IsExistsAudioInfo(id + AudioCatalogAsset.StreamingPostfix))
        {
            Queue(id + AudioCatalogAsset.StreamingPostfix);
        }
    }

    /// <summary>Fetches what is queued, one file after the other. A failure ends the run.</summary>
    public void StartDownload(bool isBackLoad)
    {
        IsError = false;
        while (_current == null && _requests.TryDequeue(out var id))
        {
            _current = GetAudioInfo(id);
            if (_current == null)
            {
                continue;
            }

            // The other installer may have fetched it since it was queued.
            if (!BuiltIn.Contains(id) && IsRequiredDownload(id))
            {
                _current.isDLbyBackBoot = isBackLoad;
                Install(_current, isBackLoad);
                return;
            }
            // A skipped file counts as received and present too, because Queue has already added
            // its size to the total.
            Finish();
        }
    }

    public void ResetDownloadQueue()
    {
        // Ends the subscription first, so that no later progress is written into the cleared
        // counters.
        _install?.Dispose();
        _install = null;
        _requests.Clear();
        _current = null;
        TotalDownloadSize = PreDownloadSize = TutorialDownloadSize = _loadedSize = _receivedSize = 0;
    }

    public void OnDownloadComplete() => ResetDownloadQueue();

    /// <summary>Forgets and deletes every installed file.</summary>
    public void ClearDownloadedData()
    {
        Present.Clear();
        if (InstallFolder.TryGetPath(DataFolder.Path, _directoryName) is { } folder && Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    public void ClearDownloadedData(string id)
    {
        // Without its entry in Present, a catalogued id counts as required and can be queued
        // again.
        Present.Remove(id);
        if (GetFilePath(id) is { } path && File.Exists(path))
        {
            File.Delete(path);
        }
    }

    /// <summary>Keeps what the start and the tutorial need.</summary>
    public void ClearDownloadedDataExceptPreInstall()
    {
        foreach (var file in Catalog?.Values.Where(file => !file.preInstall && !file.tutorialInstall).ToList() ?? [])
        {
            ClearDownloadedData(file.id);
        }
    }

    private void Queue(string id)
    {
        // An unknown id is not required, so the lookup below can't be null. The other checks keep
        // a size from being counted twice.
        if (!IsRequiredDownload(id) || _requests.Contains(id) || _current?.id == id)
        {
            return;
        }
        var file = GetAudioInfo(id)!;
        TotalDownloadSize += file.fileSize;
        PreDownloadSize += file.preInstall ? file.fileSize : 0;
        TutorialDownloadSize += file.tutorialInstall ? file.fileSize : 0;
        _requests.Enqueue(id);
    }

    private void Install(AudioFileInfo file, bool isBackLoad)
    {
        // Until InitializeAsync has created the installer, a request ends here as an error and
        // stays current until the reset.
        if (_installer == null)
        {
            IsError = true;
            return;
        }
        _installer.VerifiedCrcValue = file.crc;
        _install = _installer.Install(file.fileName).Subscribe(
            progress => _receivedSize = _loadedSize + (long)(file.fileSize * (double)progress),
            result =>
            {
                if (result.IsFailure)
                {
                    Log.Warning($"The sound file {file.id} could not be installed: {result.Exception.Message}");
                    IsError = true;
                    return;
                }
                // Must come before StartDownload, which takes nothing while _current is set.
                Finish();
                StartDownload(isBackLoad);
            });
    }

    private void Finish()
    {
        _loadedSize += _current!.fileSize;
        _receivedSize = _loadedSize;
        Present[_current.id] = _current.hash;
        _current = null;
        if (_requests.Count == 0)
        {
            ResetDownloadQueue();
        }
    }
}
