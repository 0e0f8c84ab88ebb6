/*
 * Handles the part of the preparation that depends on other players: a countdown to the deadline
 * in the open parameters, the requests to a group, and the question before leaving it.
 * SetupGroupViews looks at the view mode and may start the countdown, which OnUpdate then polls
 * until the deadline passes. Confirming or running out of time leads to
 * OnIDRoomOrLetsPlayFinishedPrepare, which locks the controls and cuts the boost points. The
 * requests go out through callbacks, and a callback that is not set counts as a refusal.
 */
using Tempolane.Engine;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

// Preparing together with others: the countdown, confirming, leaving.
public sealed partial class ZRNSongSelectSongDetail
{
    [FromScene] private SceneObject _countdownRoot;
    [FromScene] private RichText _countdownText;

    private bool _isCountingDown;
    private string _countdownTextFormat = "{0}";
    /// <summary>
    /// The number on display. OnUpdate compares the remaining time with it, so the text is rebuilt
    /// only when the whole second changes.
    /// </summary>
    private int _shownSeconds;
    private ResizableCommonDialog? _letsPlayLeaveConfirmDialog;

    public Func<Task<bool>>? OnIDRoomFinalCheckConfirmed { get; set; }

    public Action? OnIDRoomCountdownTimeOver { get; set; }

    public Func<int, Task<bool>>? OnLetsPlayHostCreateGroup { get; set; }

    public Func<int, Task<bool>>? OnLetsPlayMemberCheckConfirmed { get; set; }

    private long TimeLimit => _openParam?.TimeLimitDt ?? 0;

    /// <summary>
    /// Fractions are dropped and a passed deadline gives 0: 2.9 seconds left shows 2, and 4 seconds
    /// too late shows 0.
    /// </summary>
    private int SecondsLeft => Math.Max(0, (int)ServerDateTime.GetRemainingTimeSpan(TimeLimit).TotalSeconds);

    public void StartLetsPlayCountdown()
    {
        // This phase makes OnPressBackKey ignore the back key, and a leave question that is still
        // open is abandoned with it.
        _screenPhase = ScreenPhase.LetsPlayOfferEnd;
        _letsPlayLeaveConfirmDialog.Alive()?.Abandon();
        StartCountdown("TXT_UI@LivePrepare_LetsPlay_CountdownFormat");
    }

    /// <summary>Locks the preparation and answers the boost points to spend.</summary>
    public int OnGoLiveIDRoomOrLetsPlay()
    {
        // A confirmation or the deadline may have locked the preparation already. Otherwise the
        // lock has to come before the return, because it cuts the value that is returned.
        if (_screenPhase != ScreenPhase.IDRoomLetsPlayFinish)
        {
            OnIDRoomOrLetsPlayFinishedPrepare();
        }

        return _consumeToBoost;
    }

    public void OnIDRoomTeamBreakPreAutoGoLive()
    {
        // With the flag down OnUpdate returns early, so the deadline can no longer lock the
        // preparation or raise OnIDRoomCountdownTimeOver.
        _isCountingDown = false;
        ShowSeconds(0);
    }

    protected override void OnUpdate()
    {
        if (!_isCountingDown)
        {
            return;
        }

        if (SecondsLeft != _shownSeconds)
        {
            ShowSeconds(SecondsLeft);
        }

        if (ServerDateTime.IsExpired(TimeLimit))
        {
            // Cleared first, so that the deadline is handled once and not again on the next
            // update.
            _isCountingDown = false;
            OnIDRoomOrLetsPlayFinishedPrepare();
            if (_viewMode == ViewMode.IDRoomFinal)
            {
                OnIDRoomCountdownTimeOver?.Invoke();
            }
        }
    }

    private void SetupGroupViews()
    {
        var canShare = _viewMode is ViewMode.Normal or ViewMode.IDRoomPrepare && !IsSoloMode && _songInfo != null;
        _toLetsPlayButton.SetActive(canShare && !DebugSettingsAsset.IsOffline);
        _toWatchModeButton.SetActive(canShare && DebugSettingsAsset.IsOffline);
        _countdownRoot.SetActive(false);
        // The countdown root was just hidden and comes back only through StartCountdown. A group
        // member whose time limit is 0 has no deadline and gets no countdown.
        if (_viewMode == ViewMode.IDRoomFinal)
        {
            StartCountdown("TXT_UI@LivePrepare_IDRoom_CountdownFormat");
        }
        else if (_viewMode == ViewMode.LetsPlayMember && TimeLimit != 0)
        {
            StartLetsPlayCountdown();
        }
    }

    private void StartCountdown(string formatTextId)
    {
        (_isCountingDown, _countdownTextFormat) = (true, MasterManager.GetText(formatTextId));
        _countdownRoot.SetActive(true);
        ShowSeconds(SecondsLeft);
    }

    private void ShowSeconds(int seconds)
    {
        _shownSeconds = seconds;
        _countdownText.Text = TextFormat.Fill(_countdownTextFormat, seconds);
    }

    /// <summary>Nothing can be changed any more; the boost points are cut to what the player may spend.</summary>
    private void OnIDRoomOrLetsPlayFinishedPrepare()
    {
        _screenPhase = ScreenPhase.IDRoomLetsPlayFinish;
        _boostSlider.Interactable = _toLiveOrPrimeButton.Interactable = false;
        CloseBoostSetting();
        // Stage questions are tied to this span, so one that is still open ends here and cannot
        // change a locked choice.
        Preparation.End();
        _boostPrimeBalloon.SetActive(false);
        _boostShortage.SetActive(false);
        CutConsumption();
        SceneSystem.Instance!.GetExistingScene<ZRNDeckEditSceneController>()?.CloseScene();
        _toLiveOrPrimeButton.SetButtonTextById("TXT_UI@LivePrepare_IDRoom_FinishPrepareButton");
    }

    private Task<bool> OnClickLetsPlayButtonAsync() => AskGroupAsync(OnLetsPlayHostCreateGroup);

    private async Task OnLetsPlayMemberFinalCheckConfirmedAsync()
    {
        // Set before the request, so that a close during the wait is not reported by OnClosed as
        // an ordinary return.
        _closeMode = CloseMode.LetsPlayOk;
        // Locking first means the group is asked with the boost points already cut.
        OnIDRoomOrLetsPlayFinishedPrepare();
        if (!await AskGroupAsync(OnLetsPlayMemberCheckConfirmed) && this.IsAlive())
        {
            // Refused: the player may change things and confirm again.
            (_closeMode, _screenPhase) = (CloseMode.None, _isCountingDown ? ScreenPhase.LetsPlayOfferEnd : ScreenPhase.Idle);
            Preparation.Begin();
            _boostSlider.Interactable = true;
            SetBoostPointAndLiveButtonDisplay();
        }
    }

    private async Task OnIDRoomFinalCheckConfirmedAsync()
    {
        if (OnIDRoomFinalCheckConfirmed != null && await OnIDRoomFinalCheckConfirmed())
        {
            OnIDRoomOrLetsPlayFinishedPrepare();
        }
    }

    /// <summary>The chosen boost points count only when the group accepts.</summary>
    private async Task<bool> AskGroupAsync(Func<int, Task<bool>>? request)
    {
        // Kept for a refusal, a missing callback or an exception: with 1 stored and 3 chosen, the
        // context holds 3 during the request and 1 again unless the group accepts.
        var previous = Context.ConsumeBoostNum;
        Context.ConsumeBoostNum = _consumeToBoost;
        var isAccepted = false;
        try
        {
            return isAccepted = request != null && await request(_consumeToBoost);
        }
        finally
        {
            if (!isAccepted)
            {
                Context.ConsumeBoostNum = previous;
            }
        }
    }

    private async Task<bool> AskToLeaveGroupAsync()
    {
        // A second back press while the question is open counts as staying, so no second dialog is
        // stacked on the first.
        if (_letsPlayLeaveConfirmDialog.IsAlive())
        {
            return false;
        }

        _letsPlayLeaveConfirmDialog = NewDialogManager.I.OpenCommonDialog(CommonDialogSize.Small, Object).EndWith(TeamManager.I.Group.Token)
            .SetTitleTextById("TXT_UI@LivePrepare_LetsPlay_CancelDialogTitle").SetBodyTextById("TXT_UI@LivePrepare_LetsPlay_CancelDialogMessage")
            .SetButton2(MasterManager.GetText("TXT_UI@General_NoButton"), MasterManager.GetText("TXT_UI@General_YesButton"));
        return await _letsPlayLeaveConfirmDialog.AwaitSelectedAsync(Opening.Token) == ButtonKind.Ok;
    }
}
