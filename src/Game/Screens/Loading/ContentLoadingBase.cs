using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>What the loading screen and the background loader share: catalogs, the download with its progress bar, and retries.</summary>
public abstract partial class ContentLoadingBase : UIMenuControllerBase, PlatformEvent.IBackKeyHandler
{
    private const string CatalogError = "03-0001-0001";
    private const string NoNetworkError = "03-0001-0003";
    protected const string DownloadError = "03-0001-0004";
    private const int _downloadedFinishTimespan = 1000;
    private static readonly TimeSpan ProgressInterval = TimeSpan.FromMilliseconds(100);
    private static readonly TimeSpan LongestWaitForList = TimeSpan.FromSeconds(3);

    [FromScene] protected SceneObject _downloadingRoot;
    [FromScene] private Animator _progressAnimator;
    [FromScene] private Slider _progressBar;
    [FromScene] private RichText _progressText;
    private long _downloadSizeAssets;
    private long _downloadSizeAudio;

    bool PlatformEvent.IBackKeyHandler.IsStepForNewcomers => false;

    protected VaySceneEntryParamBase Entry => EntryParam as VaySceneEntryParamBase ?? new();

    /// <summary>Bytes that the last <see cref="MeasureAsync"/> found missing.</summary>
    protected long MissingBytes => _downloadSizeAssets + _downloadSizeAudio;

    protected long MissingAudioBytes => _downloadSizeAudio;

    protected bool _isErrorDialog { get; private set; }

    protected abstract AudioFileInstaller? Installer { get; }

    /// <summary>Whether this kind of loader has loaded the catalog in this run.</summary>
    protected abstract bool IsCatalogLoaded { get; set; }

    private static bool UsesInstalledAudio => SoundManager.Instance.Alive() is { UseInstalledFiles: true };

    protected static void AllowSleep(bool isAllowed) => GameWindow.Current?.AllowScreenSleep(isAllowed);

    protected virtual IReadOnlyList<string> GetDownloadLabels() => Entry.loadingLabels;

    protected IReadOnlyList<string> GetDonloadAudioIds() => !UsesInstalledAudio ? []
        : [.. Entry.loadingAudioIds, .. AudioFileInstaller.Instance.Alive()?.CatalogDictionary?.Values.Where(Needs).Select(file => file.id) ?? []];

    /// <summary>Whether this download takes a file of the audio catalog that nobody has named.</summary>
    protected abstract bool Needs(AudioFileInfo file);

    protected Task<long> SizeOfAsync(params IReadOnlyList<string> labels) => ResourceManager.RequestGetDownloadSize(labels).FirstAsync(DestroyToken);

    /// <param name="needsNetwork">False when the catalog of an earlier run will do.</param>
    protected async Task DownloadCatalog(bool needsNetwork)
    {
        if (!needsNetwork && IsCatalogLoaded && !Entry.forceUpdateCatalog)
        {
            // What has been fetched meanwhile counts from now on. No change of screens waits for the next list.
            await ContentCatalog.TakeAsync();
            ContentCatalog.FetchAsync().Forget("Refreshing the content catalog");
            return;
        }

        if (needsNetwork)
        {
            while (!await ContentCatalog.FetchAsync().WaitAsync(DestroyToken))
            {
                await ShowErrorDialog(NoNetworkError);
            }
        }
        else
        {
            // Who has all they need does not wait long for a silent host. A list that comes later counts from the next change of screens on.
            await Task.WhenAny(ContentCatalog.FetchAsync(), Task.Delay(LongestWaitForList, DestroyToken)).WaitAsync(DestroyToken);
        }

        ResourceManager.Instance!.SetupProfileTransform("@RuntimePropertyAssetBundleURL@", ContentCatalog.BaseUrl);
        Installer?.OverwriteSourceUrl(ContentCatalog.BaseUrl);
        AllowSleep(false);
        while (!await ContentCatalog.TakeAsync().WaitAsync(DestroyToken))
        {
            await ShowErrorDialog(CatalogError);

            // The stored file is missing or damaged: loading it once more could never succeed.
            await ContentCatalog.FetchAsync().WaitAsync(DestroyToken);
        }

        IsCatalogLoaded = true;
        if (UsesInstalledAudio && Installer is { } installer)
        {
            await LoadAudioCatalogAsync(installer);
        }
    }

    /// <summary>Runs a loader to its end, or until the player goes on without. A failure that nobody foresaw is told too: who waits for a loader has nothing else to press.</summary>
    protected async Task InsistAsync(Func<Task> load)
    {
        while (true)
        {
            try
            {
                await load();
                return;
            }
            catch (Exception failure) when (!DestroyToken.IsCancellationRequested)
            {
                Log.Error("Content could not be loaded", failure);
                if (!await ShowErrorDialog(DownloadError))
                {
                    return;
                }
            }
        }
    }

    /// <summary>Queues the sound files and adds up what is still missing.</summary>
    protected async Task MeasureAsync()
    {
        _downloadSizeAssets = await SizeOfAsync(GetDownloadLabels());
        Installer?.ResetDownloadQueue();
        foreach (var id in GetDonloadAudioIds().Where(id => id.Length > 0))
        {
            Installer?.AddInstallRequest(id);
        }

        _downloadSizeAudio = Installer?.TotalDownloadSize ?? 0;
    }

    /// <summary>Ends when everything has arrived, or the player goes on without the rest. After a failure the download goes on where it stopped.</summary>
    protected async Task Downloading(bool isBackground)
    {
        AllowSleep(false);
        while (!await TryDownloadAsync(isBackground))
        {
            if (!await ShowDownloadErrorAsync())
            {
                return;
            }

            // The host may have replaced or withdrawn what could not be had.
            await ContentCatalog.RefreshAsync().WaitAsync(DestroyToken);
            await MeasureAsync();
        }

        ShowProgress(1);
        await Wait.Milliseconds(_downloadedFinishTimespan, DestroyToken);
        _progressAnimator.Play("Close_Loading_01");
        await Wait.Frame(DestroyToken);
    }

    protected void ShowProgress(float share)
    {
        _progressBar.Value = share;
        _progressText.Text = share.ToString("P1", System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <summary>Whether the download should be tried again.</summary>
    protected virtual Task<bool> ShowDownloadErrorAsync() => ShowErrorDialog(DownloadError);

    /// <summary>Whether what failed should be tried again. Some dialogs offer to go on without it.</summary>
    protected virtual Task<bool> ShowErrorDialog(string errorCode) => ShowErrorDialog(errorCode, leave: null);

    /// <param name="leave">Where the second button of the dialog leads, unless that is on.</param>
    protected async Task<bool> ShowErrorDialog(string errorCode, Action? leave)
    {
        _isErrorDialog = true;
        var triesAgain = true;
        TransitionManager.InAsync()?.Subscribe();
        GameInstance.Instance!.ShowErrorDialog(Object, errorCode, null, () => _isErrorDialog = false, leave ?? (() => _isErrorDialog = triesAgain = false));
        await Wait.While(() => _isErrorDialog, DestroyToken);
        return triesAgain;
    }

    protected override void OnDestroy()
    {
        Installer?.ResetDownloadQueue();
        AllowSleep(true);
        base.OnDestroy();
    }

    private async Task<bool> SucceedsAsync<T>(Observable<T> work)
    {
        try
        {
            await work.LastOrDefaultAsync(cancellationToken: DestroyToken);
            return true;
        }
        catch (Exception failure) when (!DestroyToken.IsCancellationRequested)
        {
            Log.Warning($"Content could not be loaded: {failure.Message}");
            return false;
        }
    }

    /// <summary>
    /// The list lies in a package. One that cannot be read stays so until the host has replaced that and the next download has brought it,
    /// so nobody is kept waiting: only the songs of that list cannot be played, and say so.
    /// </summary>
    private async Task LoadAudioCatalogAsync(AudioFileInstaller installer)
    {
        await Wait.Until(() => installer.IsInitialized, DestroyToken);
        if (await ResourceManager.RequestLoadAssetAsync<AudioCatalogAsset>("AudioCatalog", this) is { } catalog)
        {
            installer.CreateAudioCatalogDictionary(catalog);
        }
    }

    private async Task<bool> TryDownloadAsync(bool isBackground)
    {
        var progress = 0f;
        var assets = _downloadSizeAssets == 0 ? Task.FromResult(true)
            : SucceedsAsync(ResourceManager.RequestDownloadAssetsStart(GetDownloadLabels(), ProgressInterval).Do(done => progress = done));
        Installer?.StartDownload(isBackground);
        while (!assets.IsCompleted || Installer is { IsDownloading: true, IsError: false })
        {
            var received = (assets.IsCompleted ? 1 : progress) * (double)_downloadSizeAssets + (Installer?.TotalProgress ?? 1) * (double)_downloadSizeAudio;
            ShowProgress((float)(received / Math.Max(MissingBytes, 1)));
            await Wait.Frame(DestroyToken);
        }

        return await assets && Installer is not { IsError: true };
    }
}
