/*
 * Leads a live from its closing scene to its cleanup by moving the play state on.
 * UpdateOnEndProduction waits until the closing is over, then fades to white and runs
 * EndProduction, which prepares the stage for the result and sets Finish; a watched live goes to
 * Finish directly. UpdateOnFinish saves the replay and sets Close. OnBeforeUnload and OnDestroy
 * then stop the music and undo the settings made for the live.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

// The end of a live, from the last note until nothing of it is left.
public abstract partial class IngameControllerBase
{
    /// <summary>
    /// False only while a fade of FadeOut is under way; it keeps a second one, and EndAtOnce, from
    /// ending the live twice.
    /// </summary>
    private bool _isFadeFinished = true;

    public void DeactivateIngameUI()
    {
        foreach (var part in _ingameUIobjects)
        {
            part.SetActive(false);
        }
    }

    /// <summary>The cameras keep their targets: the picture stays until the next scene is there.</summary>
    public override void OnBeforeUnload()
    {
        Input.MultiTouch = false;
        BeatSyncManager.Instance.Alive()?.Stop();
        _chartPlayer.Alive()?.ComboManager?.Deactivate();
        Entrance.Stop();
    }

    protected virtual void UpdateOnEndProduction()
    {
        if (!IsEndProductionFinished)
        {
            return;
        }

        if (Terms.IsWatched)
        {
            ConfigDataModel.Get().LiveTogetherInfo = true;
            SetState(PlayState.Finish);
            return;
        }

        FadeOut(EndProduction);
    }

    /// <summary>Goes to the end without the rest of the music and the closing words.</summary>
    protected void EndAtOnce()
    {
        // The pattern takes in both states before the && applies, so a running fade blocks the
        // jump from Playing as well.
        if (_currentState is PlayState.Playing or PlayState.EndProduction && _isFadeFinished)
        {
            EndProduction();
        }
    }

    protected virtual void UpdateOnFinish()
    {
        Input.MultiTouch = false;
        _chartPlayer?.ComboManager?.Deactivate();
        _chartPlayer?.SaveReplay();
        SetState(PlayState.Close);
    }

    /// <summary>Covers the screen in white, once, however often it is asked.</summary>
    protected void FadeOut(Action onEndAction)
    {
        if (!_isFadeFinished)
        {
            return;
        }

        _isFadeFinished = false;
        Cover(IngameSettingsAsset.UseAsset?.ResultFadeDuration ?? 0, Color.White, () =>
        {
            // The action runs before the flag is released: EndProduction has already set Finish by
            // the time another fade could begin.
            onEndAction();
            _isFadeFinished = true;
        });
    }

    protected override void OnDestroy()
    {
        // Screen sleep and the input switches are not bound to this object, so they have to be put
        // back here.
        GameWindow.Current?.AllowScreenSleep(true);
        Input.MultiTouch = Input.HidesRestingPointer = false;
        Sounds.Unload();
        BeatSyncManager.Instance.Alive()?.ResetSettings();
        StopListening();
        Room.StopListening();
        base.OnDestroy();
    }

    private void EndProduction()
    {
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        SetState(PlayState.Finish);
        MLProfiling.ProfilingUI.IngameFinished();
        _chartPlayer?.NotePooler?.Note3DContainer?.Object.SetActive(false);
        _backGroundPlayer!.ChangeScreen_SongInfo();
        _backGroundPlayer.PlayResultTimeline();
        _backGroundPlayer.PlayPenlightAnimation_WaveHand();
        _uiController.ShowNoteBorder(hide: true);
        ConfigDataModel.Get().LiveTogetherInfo = true;
        if (Terms.IsReplay)
        {
            ZRNMissionCountUp.SendReplay();
        }
        else if (_chartPlayer is { IsSwitchedAutoModeOn: true } && !Terms.IsSolo)
        {
            ZRNMissionCountUp.SendAutoMode();
        }
    }
}
