/*
 * Halts a running live and lets it go on again, steered by the IsPaused flag: in the Playing state
 * a set flag makes the frame update call OnPause and enter Pause, where UpdateOnPause looks at the
 * flag each frame until it is cleared, then calls OnUnPause and returns to Playing.
 */
namespace Vay.Ingame;

public abstract partial class IngameControllerBase
{
    /// <summary>Takes effect in the next frame of playing.</summary>
    public void OnPauseButtonClicked(bool isOn) => IsPaused = isOn;

    protected virtual void OpenPauseDialog() { }

    protected virtual void OnPause()
    {
        if (_chartPlayer is { IsChartEnded: true })
        {
            return;
        }

        // A live that plays a record halts without the dialog; both kinds go on to On2DPause.
        if (!Terms.PlaysRecord)
        {
            OpenPauseDialog();
        }

        On2DPause();
    }

    /// <summary>Halts music, chart and screens, and asks nothing.</summary>
    protected virtual void On2DPause()
    {
        Clock.Pause();
        _chartPlayer?.OnPaused();
        _backGroundPlayer?.PauseScreenVideoInUnpausing();
        _backGroundPlayer?.Hold(true);
        _backGroundPlayer?.GetLiveScreenPresenter()?.MoviePause();
    }

    protected virtual void OnUnPause()
    {
        Clock.UnPause();
        _backGroundPlayer?.PlayScreenVideoPlayerInPausing();
        _backGroundPlayer?.Hold(false);
        _backGroundPlayer?.GetLiveScreenPresenter()?.MoviePlay();
    }

    protected virtual void UpdateOnPause()
    {
        if (!IsPaused)
        {
            OnUnPause();
            SetState(PlayState.Playing);
        }
    }
}
