/*
 * Leads the player through three views: the explanation, the tapping and the result. OpenAsync
 * wires the buttons and then waits for the sounds behind the input guard. Adjust or Once Again
 * starts a run, and its list of corrections comes back to ShowResult, which averages and rates it.
 * Decide marks the scene complete and closes it; the signal sent before unloading is the opener's
 * moment to read IsComplete and AdjustmentValue.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Measures how early or late the player taps. It saves nothing: its opener reads the result when it closes.</summary>
public sealed class ZRNTimingAdjustmentSceneController : UIMenuControllerBase
{
    [FromScene] private ZRNTimingAdjustmentInfoView _infoView;
    [FromScene] private ZRNTimingAdjustmentTapView _tapView;
    [FromScene] private ZRNTimingAdjustmentResultView _resultView;
    private readonly Subject<Unit> _onBeforeUnloadSceneSubject = new();
    private SceneState _sceneState;
    private ViewState _viewState;
    /// <summary>
    /// Decides where cancelling a run leads: to the explanation until one run has ended, and to the
    /// last result after that.
    /// </summary>
    private bool _isFirstTime = true;

    public enum ViewState { Info, Tap, Result }

    /// <summary>The player accepted <see cref="AdjustmentValue"/>.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>
    /// Read from the control, so it includes what the player changed by hand after the measurement.
    /// </summary>
    public int AdjustmentValue => _resultView.AdjustmentValue;

    /// <summary>The mean of the taps; halves round to even.</summary>
    public static int CalcAdjustmentValue(IReadOnlyList<int> values) => values.Count == 0 ? 0 : (int)MathF.Round((float)values.Average());

    public Observable<Unit> OnBeforeUnloadSceneAsObservable() => _onBeforeUnloadSceneSubject;

    public override void OnPressBackKey()
    {
        // The back key presses the cancel button of the view on show and so takes the same path as
        // a click. While the scene opens or closes, it does nothing.
        if (_sceneState == SceneState.Opened)
        {
            EventSystemUtility.ClickIfUsable(_viewState switch { ViewState.Info => _infoView.CancelButton, ViewState.Tap => _tapView.CancelButton, _ => _resultView.CancelButton });
        }
    }

    public void CloseSceneController()
    {
        // Cancel and Decide can both arrive before the scene is gone; only the first may go back,
        // or the previous scene would be asked for twice.
        if (_sceneState != SceneState.Closing)
        {
            _sceneState = SceneState.Closing;
            BackToPreviousScene(dontpop: false, changeInputGuard: false);
        }
    }

    public void SwitchView(ViewState state)
    {
        _viewState = state;
        _infoView.Object.SetActive(state == ViewState.Info);
        _tapView.Object.SetActive(state == ViewState.Tap);
        _resultView.Object.SetActive(state == ViewState.Result);
        // The music would cover the clicks, so it is silent only while the tap view shows; each
        // switch to another view brings it back.
        BgmManager.Instance.Alive()?.SetMuted(state == ViewState.Tap);
    }

    private void ShowResult(IReadOnlyList<int> taps)
    {
        // Taps of -3, -4, -2 and -3 give -3. Taps of -2 and -3 average -2.5, which rounds to -2,
        // and a run without hits gives 0.
        _resultView.ChangeAdjustmentValue(CalcAdjustmentValue(taps));
        _resultView.ShowTrust(TimingTrusts.Of(taps));
        SwitchView(ViewState.Result);
    }

    protected override void StartMe()
    {
        base.StartMe();
        OpenAsync().Forget("Opening the timing adjustment");
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        // The scene can be unloaded during a run, with no switch of view to bring the music back.
        BgmManager.Instance.Alive()?.SetMuted(false);
        // Sent while the views still exist, because subscribers read the value from the result
        // view. Completing afterwards ends their subscriptions.
        _onBeforeUnloadSceneSubject.OnNext(Unit.Default);
        _onBeforeUnloadSceneSubject.OnCompleted();
    }

    [Sample("ZRNTimingAdjustment")]
    private static async Task Sample(Preview preview)
    {
        var view = preview.Choice("view", ViewState.Info);
        var taps = preview.Get("taps", "-3;-4;-2;-3").Split(';').Select(tap => int.Parse(tap, CultureInfo.InvariantCulture)).ToList();
        var scene = await preview.OverHomeAsync<ZRNTimingAdjustmentSceneController>(new Gpf.SceneEntryParamBase());
        // OpenAsync shows the explanation itself and loads the sounds, so the requested view has
        // to wait until it is done.
        await Wait.Until(() => scene._sceneState == SceneState.Opened, scene.DestroyToken);
        scene.SwitchView(view);
        if (view == ViewState.Tap)
        {
            scene._tapView.Setup();
        }
        else if (view == ViewState.Result)
        {
            scene.ShowResult(taps);
        }
    }

    private async Task OpenAsync()
    {
        _sceneState = SceneState.Opening;
        _resultView.Initialize();
        Observable.Merge(_infoView.OnClickCancelButtonAsObservable(), _resultView.OnClickCancelButtonAsObservable()).Subscribe(_ => CloseSceneController()).AddTo(this);
        Observable.Merge(_infoView.OnClickAdjustButtonAsObservable(), _resultView.OnClickOnceAgainButtonAsObservable()).Subscribe(_ =>
        {
            SwitchView(ViewState.Tap);
            _tapView.Setup();
        }).AddTo(this);
        _resultView.OnClickDecideButtonAsObservable().Subscribe(_ =>
        {
            // Set before closing, because the opener checks it when the unload signal arrives.
            IsComplete = true;
            CloseSceneController();
        }).AddTo(this);
        _tapView.OnClickCancelButtonAsObservable().Subscribe(_ => SwitchView(_isFirstTime ? ViewState.Info : ViewState.Result)).AddTo(this);
        _tapView.OnEndedAdjustmentAsObservable().Subscribe(values =>
        {
            _isFirstTime = false;
            ShowResult(values);
        }).AddTo(this);
        SwitchView(ViewState.Info);

        // No run may start before its sounds are there.
        var guard = GlobalCanvasManager.Instance!.InputGuard;
        guard.Activate();
        try
        {
            await _tapView.Initialize();
            _sceneState = SceneState.Opened;
        }
        finally
        {
            // Reached also when loading fails or is cancelled, so the guard raised above does not
            // stay up.
            guard.Deactivate();
        }
    }
}
