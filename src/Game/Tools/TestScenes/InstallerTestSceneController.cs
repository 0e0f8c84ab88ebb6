/*
 * Runs a single installer, chosen by a scene setting, and shows its progress or its error. StartMe
 * creates the installer and sets its source and target, Install subscribes to its progress, and
 * the result leads to the base class's OnInstallEnd or OnError. OnBeforeUnload disposes of it.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Tries one file installer directly: from the web, or from a folder.</summary>
public sealed class InstallerTestSceneController : InstallerSceneBase
{
    [FromScene] private UIText _StatusText;
    [FromScene] private UIText _Progress;
    [FromScene] private UIText _ErrorText;
    [FromScene(Optional = true)] private bool _isUseWebInstaller;

    /// <summary>An address for the web installer; otherwise a folder, which may be relative to the assets.</summary>
    [FromScene(Optional = true)] private string _sourceUrl = "";
    [FromScene(Optional = true)] private string _directoryName = "";
    [FromScene(Optional = true)] private string _fileName = "";
    private FileInstallerBase? _installer;

    protected override RichText StatusLabel => _StatusText;

    public void OnStartLoading()
    {
        // A press during a running install does nothing; after success or failure the file may be
        // installed again.
        if (_installer != null && status != Status.Install)
        {
            Install(_fileName);
        }
    }

    public void Install(string fileName)
    {
        (status, _ErrorText.Text) = (Status.Install, "");
        _installer?.Install(fileName).Subscribe(progress => _Progress.Text = DescribeProgress(progress), result =>
        {
            if (result.IsFailure)
            {
                // The message is passed as literal text, so that characters in it are not taken
                // for rich text markup.
                _ErrorText.Text = "Error: " + RichText.Literal(result.Exception.Message);
                OnError();
            }
            else
            {
                OnInstallEnd();
            }
        }).AddTo(this);
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        _installer?.Dispose();
        // With the field null, a later press on the button finds no installer and does nothing.
        _installer = null;
    }

    protected override void StartMe()
    {
        base.StartMe();
        _installer = _isUseWebInstaller ? new FileInstallerWithHttps() : new FileInstaller();
        // Path.Combine keeps a rooted second path as it is, so a full folder path replaces the
        // asset folder and a relative one is joined to it.
        _installer.SourceUrl = _isUseWebInstaller ? _sourceUrl : Path.Combine(AssetFolder.Find(), _sourceUrl);
        _installer.DirectoryPath = Path.Combine(DataFolder.Path, _directoryName);
    }
}
