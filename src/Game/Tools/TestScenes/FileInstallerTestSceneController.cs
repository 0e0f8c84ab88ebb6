/*
 * Queues the sound bank and the song files in the shared installer and follows the download to its
 * end. OnStartLoading fills the queue and starts it; OnUpdate then polls the installer while the
 * status is Install, and hands over to OnInstallEnd or OnError of the base class, which goes on to
 * load the bank.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Tries the download queue of the audio file installer.</summary>
public sealed class FileInstallerTestSceneController : InstallerSceneBase
{
    [FromScene] private UIText _statusText;
    [FromScene] private UIText _progress;
    [FromScene] private UIText _fileSize;
    [FromScene] private string[] _songFileIds = [];

    protected override RichText StatusLabel => _statusText;

    private static AudioFileInstaller? Installer => AudioFileInstaller.Instance.Alive();

    public void OnStartLoading()
    {
        if (Installer is not { } installer)
        {
            return;
        }

        status = Status.Install;
        installer.ResetDownloadQueue();
        // The bank is requested along with the songs because the base class loads it once the
        // download ends.
        foreach (var id in _songFileIds.Prepend(Bank))
        {
            installer.AddInstallRequest(id);
        }

        // Read only after the last request, so that the size covers the whole queue.
        _fileSize.Text = $"FileSize: {installer.TotalDownloadSize}";
        installer.StartDownload(isBackLoad: false);
    }

    public void OnClearChache() => AskThenAsync(() => Installer?.ClearDownloadedData()).Forget("Clearing the audio files");

    public void OnDeleteBgmFile() => AskThenAsync(() => Installer?.ClearDownloadedData(Bank)).Forget("Clearing an audio file");

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (status != Status.Install || Installer is not { } installer)
        {
            return;
        }

        _progress.Text = DescribeProgress(installer.TotalProgress);
        // Errors are asked for first: a download that failed and stopped would otherwise pass for
        // a finished one.
        if (installer.IsError)
        {
            OnError();
        }
        else if (!installer.IsDownloading)
        {
            OnInstallEnd();
        }
    }
}
