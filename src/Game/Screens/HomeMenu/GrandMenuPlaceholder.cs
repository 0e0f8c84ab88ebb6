using R3;
using Tempolane.Engine;

namespace Vay;

// Stub: delete this class when all five screens derive from ZRNHomePartedSceneBase directly.
/// <summary>An empty grand-menu screen: it shows the header, lowers the guard and closes on Back.</summary>
public abstract class GrandMenuPlaceholder : ZRNHomePartedSceneBase, PlatformEvent.IBackKeyHandler
{
    [FromScene] private SceneObject _root = null!;
    private IDisposable? _back;

    public override void Open(bool immediate)
    {
        _root.SetActive(true);
        var header = CommonUIManager.Instance!.CreateOutgameHeader();
        header.UpdateViewSetting(SceneKey);
        _back = header.PushOnBackButtonClickedAsObservable().Subscribe(_ => CloseAsObservable().Subscribe());
        PlatformEvent.PushBackKeyHandler(this);
        TransitionManager.InAsync()?.Subscribe(_ => GlobalCanvasManager.Instance?.InputGuard.Deactivate());
    }

    public override Observable<Unit> CloseAsObservable() => Observable.Defer(() =>
    {
        ReleaseBack();
        _root.SetActive(false);
        OnClosedSubject.OnNext(Unit.Default);
        return Observable.ReturnUnit();
    });

    public void OnPressBackKey() => CommonUIManager.Instance?.OutgameHeader?.OnPressBackKeyMethod();

    protected override void OnDestroy()
    {
        ReleaseBack();
        base.OnDestroy();
    }

    private void ReleaseBack()
    {
        _back?.Dispose();
        PlatformEvent.RemoveBackKeyHandler(this);
    }
}
