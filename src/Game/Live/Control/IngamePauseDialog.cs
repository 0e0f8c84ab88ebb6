/*
 * Runs the pause menu of a live, whose retry and retire buttons first lead to a question. While a
 * question is open, the button panel is hidden and the back key handler is removed; a cancel
 * brings both back through PauseDialogOpen. A decision goes through Decide, which closes the menu
 * and then runs the owner's callback. Initialize has to run once before the buttons can work,
 * since it makes the subscriptions.
 */
using R3;
using Tempolane.Engine;
using Vay;

/// <summary>What a paused live asks: go on, try again or give up.</summary>
public sealed class IngamePauseDialog : Component, PlatformEvent.IBackKeyHandler
{
    private const string UsualTitle = "TXT_UI@Ingame_Pause_Title";

    [FromScene] private UITextPro _title;
    [FromScene] private UIButton _retryButton;
    [FromScene] private UIButton _retiredButton;
    [FromScene] private UIButton _unpauseButton;
    [FromScene] private IngamePauseSubDialog_Retired _retiredDialog;
    [FromScene] private IngamePauseSubDialog_Retry _retryDialog;
    [FromScene] private SceneObject _dialog;
    [FromScene] private Graphic _dialogBg;

    public Action? OnRetry { get; set; }

    public Action? OnRetired { get; set; }

    public Action? OnUnpause { get; set; }

    public void Initialize(bool isScoreRanking)
    {
        _retiredDialog.Initialize(PauseDialogOpen);
        _retryDialog.Initialize(PauseDialogOpen);
        _retryButton.OnAcceptedClickAsObservable().Subscribe(_ => OnRetryButtonClicked()).AddTo(this);
        _retiredButton.OnAcceptedClickAsObservable().Subscribe(_ => OnRetiredButtonClicked()).AddTo(this);
        _unpauseButton.OnAcceptedClickAsObservable().Subscribe(_ => OnUnpauseButtonClicked()).AddTo(this);
        // The lambda reads OnRetired when the player decides, so the owner may set or replace the
        // callbacks after Initialize.
        _retiredDialog.OnDecide = () => Decide(OnRetired);
        _retryDialog.OnDecide = () => Decide(OnRetry);
        if (isScoreRanking)
        {
            Warn(_retiredDialog, "TXT_UI@Score_Ranking_Event_Desc03");
            Warn(_retryDialog, "TXT_UI@Score_Ranking_Event_Desc02");
        }
    }

    public void Open()
    {
        _dialogBg.Enabled = true;
        Object.SetActive(true);
        PlatformEvent.PushBackKeyHandler(this);
    }

    /// <summary>Until it closes, the dialog says that it was the sound that stopped the live.</summary>
    public void TellOfSilence() => _title.TextId = "TXT_UI@Ingame_Pause_Silent";

    public void Close()
    {
        _dialogBg.Enabled = false;
        // Undoes TellOfSilence, so that the next pause does not blame the sound again.
        _title.TextId = UsualTitle;
        Object.SetActive(false);
        PlatformEvent.RemoveBackKeyHandler(this);
    }

    public void PauseDialogOpen()
    {
        _dialog.SetActive(true);
        PlatformEvent.PushBackKeyHandler(this);
    }

    public void PauseDialogClose()
    {
        _dialog.SetActive(false);
        // Without this the back key would resume the live from behind an open question.
        PlatformEvent.RemoveBackKeyHandler(this);
    }

    public void OnRetryButtonClicked()
    {
        _retryDialog.Open();
        PauseDialogClose();
    }

    public void OnRetiredButtonClicked()
    {
        _retiredDialog.Open();
        PauseDialogClose();
    }

    public void OnUnpauseButtonClicked()
    {
        OnUnpause?.Invoke();
        Close();
    }

    public void OnPressBackKey() => OnUnpauseButtonClicked();

    /// <summary>Leads from an open question back to the three buttons.</summary>
    public void DeclineQuestion()
    {
        // PressCancel does nothing on a question that is not asked, so both can be called without
        // checking which one is open.
        _retiredDialog.PressCancel();
        _retryDialog.PressCancel();
    }

    protected override void OnDestroy() => PlatformEvent.RemoveBackKeyHandler(this);

    /// <summary>The next pause begins with the three buttons again.</summary>
    private void Decide(Action? decision)
    {
        // A question hid the panel, and Open does not show it again. The back key handler is not
        // pushed here, because Close removes it in the next step.
        _dialog.SetActive(true);
        Close();
        decision?.Invoke();
    }

    /// <summary>
    /// Reads the question's present text and sets it again with a red line below. A second call
    /// would add a second warning.
    /// </summary>
    private static void Warn(IngamePauseSubDialogBase dialog, string textId) =>
        dialog.SetText($"{dialog.Text}\n<color=red>{MasterManager.GetText(textId)}</color>");
}
