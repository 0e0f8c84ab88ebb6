using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A screen of the grand menu: loaded once beside the home, then opened and closed without a scene change.</summary>
public abstract class ZRNHomePartedSceneBase : Component
{
    [FromScene] protected SceneObject _root;

    public virtual string SceneKey => Object.Scene?.Key ?? "";

    /// <summary>Opens what the header's button leads back to, if not the home.</summary>
    protected virtual Func<Task>? Origin => null;

    /// <summary>Fired once the screen has closed.</summary>
    protected Subject<Unit> OnClosedSubject { get; } = new();

    /// <summary>Cancelled when the screen closes. What the player begins on it ends with it, unanswered.</summary>
    protected CancellationToken LeaveToken => Opening.Token;

    /// <summary>For what goes on when the screen has closed, as the start of a live does.</summary>
    protected CancellationToken HomeToken => base.DestroyToken;

    [Obsolete("This screen is hidden, not destroyed: take LeaveToken.", error: true)]
    protected new CancellationToken DestroyToken => HomeToken;

    private Lifespan Opening => field ??= new(this);

    /// <param name="immediate">Skips the wait for the transition that uncovers the screen.</param>
    public abstract void Open(bool immediate);

    /// <summary>Starts to unload all sub-scenes. A subscriber closes the screen once that is done.</summary>
    public Observable<Unit> CloseAsObservable() =>
        SceneSystem.Instance!.UnloadAllSubScenes().Take(1).TakeUntil(HomeToken).AsUnitObservable().Do(onNext: _ => Close());

    public Observable<Unit> OnClosedAsObservable() => OnClosedSubject;

    /// <summary>Shows the screen under its header; false when it is open already.</summary>
    /// <param name="canGoBack">Whether the header's button closes it.</param>
    protected bool TryBegin(bool immediate = false, bool canGoBack = true)
    {
        if (Opening.IsRunning)
        {
            return false;
        }

        Opening.Begin();
        _root.SetActive(true);
        var header = CommonUIManager.Instance!.CreateOutgameHeader();
        header.UpdateViewSetting(SceneKey);
        if (canGoBack)
        {
            header.PushOnBackButtonClickedAsObservable().Subscribe(_ => GoBack()).AddTo(LeaveToken);
        }

        if (!immediate)
        {
            GuardedScenes.Uncover().AddTo(LeaveToken);
        }

        return true;
    }

    /// <summary>The screen is hidden, and its opening is over.</summary>
    protected abstract void OnClosed();

    protected override void OnDestroy() => OnClosedSubject.Dispose();

    private void GoBack()
    {
        var origin = Origin;
        CloseAsObservable().Subscribe(_ => origin?.Invoke().Forget("Going back from " + SceneKey));
    }

    private void Close()
    {
        if (!Opening.IsRunning)
        {
            return;
        }

        Opening.End();
        _root.SetActive(false);
        OnClosed();
        OnClosedSubject.OnNext(Unit.Default);
    }
}
