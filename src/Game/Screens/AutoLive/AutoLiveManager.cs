using Tempolane.Engine;

namespace Vay;

/// <summary>Repeats lives by itself.</summary>
public sealed partial class AutoLiveManager : Component
{
    public static AutoLiveManager? Instance { get; private set; }

    public static bool IsAutoLivePlaying => false;

    /// <summary>The live that plays itself is shown, not only its progress.</summary>
    public bool IsAutoLiveUIVisible { get; set; } = true;

    public int PlayCount => 0;

    public int RequirePlayCount => 0;

    public Task<(bool IsStarted, bool IsGoHome)> RequestAndStartAutoLive() => Task.FromResult((false, true));

    public bool IsPlayableAutoLive() => false;

    public Task OpenAutoLiveConfig() => Task.CompletedTask;

    public void CloseDialogsInHome() { }

    public void SetAutoLiveCancelState(bool isCanceled) { }

    public void SetAutoLiveResultInfo(PBCommonAutoLive.AutoLiveResultInfo? info) { }

    /// <summary>Automatic lives have ended, and their result was not shown yet.</summary>
    public bool HasAutoLiveResult => false;

    public void OpenAutoLiveResult(Action onClosed) => onClosed();
}
