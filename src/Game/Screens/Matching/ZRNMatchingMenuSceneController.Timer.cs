/*
 * Drives the count-down from OnUpdate in two phases, told apart by _onTimerEnd. While it holds an
 * action the player is still choosing, and reaching zero forces the decision. Once it is null, the
 * same clock runs on while the other players are awaited. Time spent at zero adds up in
 * _overdueSeconds, and too much of it ends in the failure dialog. Unmatched play leaves OnUpdate
 * at once.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// The count-down of a live that is played together.
public sealed partial class ZRNMatchingMenuSceneController
{
    private const string TextIdMatchingFailed = "TXT_SYS@D05-MatchingFailed";

    /// <summary>How long after the count-down the server may take to start the live.</summary>
    private const float LongestOverdueSeconds = 60;
    private bool _isTimerActive;
    private float _countdownTime = 30;
    private float _overdueSeconds;
    private bool _matchingEndFlag;
    /// <summary>
    /// StartMe sets it to ForceDecide; null means that the difficulty is decided.
    /// </summary>
    private Action? _onTimerEnd;
    /// <summary>
    /// The number now on display, where -1 stands for none and makes the next ShowSeconds write.
    /// </summary>
    private int _shownSeconds = -1;

    private int MatchingDifficultyWaitTime { get; set; }

    private int MatchingDifficultyWaitTimeMin { get; set; }

    /// <summary>Too short a time with a running timer means that nobody could be found; while loading it means nothing.</summary>
    public void SetCountDownTime(float startCount, bool isTimerActive)
    {
        // ReadWaitTimes must have run before, or the upper bound is still 0. If the bounds were 30
        // and 10, a start of 45 would count from 30, and a start of 5 with a running timer would
        // report failure.
        _countdownTime = Math.Min(startCount, MatchingDifficultyWaitTime);
        if (isTimerActive && _countdownTime < MatchingDifficultyWaitTimeMin)
        {
            Loop.Current.Post(ShowMatchingFailed);
            return;
        }

        _isTimerActive = isTimerActive;
    }

    public void EndMatching()
    {
        _statusText.Text = "";
        _timerBase.SetActive(false);
        HideTemplateComment();
        _matchingEndFlag = true;
    }

    protected override void OnUpdate()
    {
        if (!IsMatched)
        {
            return;
        }

        if (!_isTimerActive)
        {
            _timerText.Text = "";
            _shownSeconds = -1;
            return;
        }

        // Read before the decision may be forced below, so in the frame where time runs out the
        // waiting status is not shown yet; it follows in the next frame.
        var isDecided = _onTimerEnd == null;
        if (isDecided && _matchingEndFlag)
        {
            return;
        }

        _countdownTime = Math.Max(0, _countdownTime - GameTime.Delta);
        if (_countdownTime == 0 && _onTimerEnd is { } decide)
        {
            // Cleared before the call, so that the action cannot run a second time.
            _onTimerEnd = null;
            decide();
        }

        // Rounded up, so 0.2 seconds left still shows 1, and 0 appears only when the time is
        // really over.
        ShowSeconds((int)MathF.Ceiling(_countdownTime));
        if (isDecided)
        {
            ShowStatus(isGuarded: true, "TXT_UI@LivePrepare_IDRoom_WaitOtherPlayers", canDecide: false);
            RefreshPlayerPanels();
        }

        _overdueSeconds += _countdownTime == 0 ? GameTime.Delta : 0;
        if (_overdueSeconds > LongestOverdueSeconds)
        {
            // Stops the clock so that the dialog is not opened again in each following frame.
            _isTimerActive = false;
            ShowMatchingFailed();
        }
    }

    private void ReadWaitTimes()
    {
        MatchingDifficultyWaitTime = MasterManager.CommonIntInfoMaster.GetValue("MATCHING_ROOM_DIFFICULTY_WAIT_TIME");
        MatchingDifficultyWaitTimeMin = MasterManager.CommonIntInfoMaster.GetValue("MATCHING_ROOM_DIFFICULTY_WAIT_TIME_MIN");
    }

    private void ShowSeconds(int seconds)
    {
        if (_shownSeconds != seconds)
        {
            _shownSeconds = seconds;
            _timerText.SetNumber(seconds);
        }
    }

    /// <summary>The way out stays open also when this screen is gone by the time of the press.</summary>
    private static void ShowMatchingFailed() =>
        GameInstance.Instance?.ShowDialogToHome(GameInstance.Instance.Object, "", TextIdMatchingFailed, static () => GameInstance.GotoInitializeScene(isCacheClear: false));
}
