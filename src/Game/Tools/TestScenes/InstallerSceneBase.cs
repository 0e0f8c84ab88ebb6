/*
 * Carries an installer scene through its states and shows the present one in a label. A derived
 * scene sets Install and reports the end through OnInstallEnd or OnError; OnInstallEnd asks for
 * the bank, and OnUpdate moves from Load to Ready once no bank is loading. Only then does OnPlaySE
 * play its cue.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>What the two installer scenes share: files are installed, a bank is loaded, then a cue may be played.</summary>
public abstract class InstallerSceneBase : ToolSceneBase
{
    protected const string Bank = "BGM";

    private bool _holdsBank;
    private Status? _shownStatus;

    public enum Status { Idle, Install, Load, Ready, Error }

    public Status status { get; protected set; } = Status.Error;

    protected abstract RichText StatusLabel { get; }

    public void OnInstallEnd()
    {
        status = Status.Load;
        // The bank is loaded once however often files are installed, so that the single unload in
        // OnBeforeUnload matches it.
        if (!_holdsBank)
        {
            _holdsBank = true;
            SoundManager.Instance!.LoadBank(Bank);
        }
    }

    public void OnLoadEnd() => status = Status.Ready;

    public void OnError() => status = Status.Error;

    public void OnPlaySE()
    {
        if (status == Status.Ready)
        {
            SoundManager.Instance!.PlayByCueId("BGM_SELECT");
        }
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        status = Status.Idle;
        if (_holdsBank)
        {
            // Sounds are stopped before their bank goes, and the manager may itself be gone by
            // now.
            SoundManager.Instance.Alive()?.StopAll();
            SoundManager.Instance.Alive()?.UnloadBank(Bank);
        }
    }

    protected static string DescribeProgress(float progress) => FormattableString.Invariant($"Progress: {progress:P}");

    protected override void StartMe()
    {
        base.StartMe();
        status = Status.Idle;
    }

    protected override void OnUpdate()
    {
        // Starts as null, so the first update writes the label whatever the status is.
        if (_shownStatus != status)
        {
            (_shownStatus, StatusLabel.Text) = (status, $"Status: {status}");
        }

        if (status == Status.Load && !SoundManager.Instance!.IsBankLoading())
        {
            OnLoadEnd();
        }
    }
}
