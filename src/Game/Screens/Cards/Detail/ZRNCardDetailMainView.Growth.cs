/*
 * Turns presses of the four growth buttons into performances of _animation or, for luck, into a
 * request on the card model. BindGrowthButtons connects the buttons and also the three streams by
 * which _animation reports back. Holding the level button leads from StartLevelUp through
 * OnLeveledUp to StopLevelUp, while the other three buttons ask in a dialog first and act on OK
 * only. The results are read from _cardModel and drawn by UpdateViewState.
 */
using R3;
using Tempolane.Engine;
using AnimeType = Vay.ZRNCardDetailAnimation.AnimeType;

namespace Vay;

// What the four growth buttons do.
public sealed partial class ZRNCardDetailMainView
{
    private const string ConfirmTitleId = "TXT_UI@General_Title_Confirm";

    /// <summary>Switched on to celebrate a limit break that the server has accepted.</summary>
    [FromScene] private SceneObject _limitBreakBanner;

    /// <summary>Tells who let go before the first level that the button wants to be held.</summary>
    [FromScene] private SceneObject _holdHint;

    /// <summary>
    /// True from the press until the first level comes or the button is let go, so StopLevelUp can
    /// tell a short tap from a hold that worked.
    /// </summary>
    private bool _awaitsFirstLevel;

    public ResizableCommonDialog OpenConfirmDialog(string message) => NewDialogManager.I.OpenCommonDialog(CommonDialogSize.VerySmall, this)
        .SetButton2(MasterManager.GetText(ConfirmTitleId), message, MasterManager.GetText("TXT_UI@General_NoButton"), MasterManager.GetText("TXT_UI@General_YesButton"))
        .FocusClose();

    /// <summary>Announces the costume that the last limit break brought, once its answer has come.</summary>
    public async Task OpenCostumeGetDialog()
    {
        // The result is awaited first, because the costume is looked up by the limit break level
        // that the card has afterwards. The view may be gone by then, hence the check before the
        // model is read. A level that brings no costume opens nothing.
        if (await _animation.LimitBreakResult && this.IsAlive()
            && _cardModel.AllCostumes.TryGetValue(_cardModel.limitBreakLevel, out var costume)
            && NewDialogManager.I.OpenCostumeGetDialog(Object) is { } dialog)
        {
            dialog.Setup(costume);
            // The task lasts until the dialog is closed, so a caller that awaits it goes on only
            // after that; the token ties the wait to this view.
            await dialog.AwaitClosedAsync(DestroyToken);
        }
    }

    /// <summary>Ends a running performance, so that levels gained so far are sent before the screen goes.</summary>
    public void StopGrowing() => _animation.StopAnimation();

    private void BindGrowthButtons()
    {
        _levelUpButton.OnAcceptedPressAsObservable().Subscribe(press =>
        {
            StartLevelUp();
            // Tied to this one press, so that a start is paired with its own stop.
            press.WhenLetGo(StopLevelUp);
        }).AddTo(this);
        _maxLevelUpButton.OnAcceptedClickAsObservable().Subscribe(_ => OnOk(
            OpenConfirmDialog(TextFormat.Of("TXT_UI@CardPreview_ConsumeItemMax_Desc", _cardModel.LevelUpItem.ItemName)),
            () => _animation.StartAnimation(AnimeType.MaxLevelUp))).AddTo(this);
        // The refusal is tested before the dialog opens, so the player is not asked about
        // something that cannot be sent. The luck button does the same.
        _limitBreakButton.OnAcceptedClickAsObservable().Where(_ => !NoServerNotice.Refuses()).Subscribe(_ => OnOk(AskLimitBreak(), () => _animation.StartAnimation(AnimeType.LimitBreak))).AddTo(this);
        _luckGrowButton.OnAcceptedClickAsObservable().Where(_ => !NoServerNotice.Refuses()).Subscribe(_ => OnOk(
            OpenConfirmDialog(TextFormat.Of("TXT_UI@CardPreview_ConsumeItem_Desc", _cardModel.LuckGrowItem.ItemName)),
            () => GrowLuckAsync().Forget("Raising a card's luck"))).AddTo(this);

        _animation.LeveledUp.Subscribe(_ => OnLeveledUp()).AddTo(this);
        _animation.LevelsSent.Subscribe(_ => UpdateViewState()).AddTo(this);
        _animation.LimitBreak.Subscribe(_ => OnLimitBreakEnded()).AddTo(this);
    }

    /// <summary>
    /// Without a dialog nothing is subscribed and the action does not run. The subscription belongs
    /// to the dialog, not to the view, and answers other than OK are dropped.
    /// </summary>
    private static void OnOk(BaseDialog? dialog, Action action) => dialog?.OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ => action()).AddTo(dialog);

    private void StartLevelUp()
    {
        // Set before the animation starts, so that a level reported at once clears the flag
        // instead of being overwritten by it.
        _awaitsFirstLevel = true;
        _holdHint.SetActive(false);
        _animation.StartAnimation(AnimeType.LevelUp);
        if (_tutorialController.TutorialActive)
        {
            _tutorialController.OnLevelupStarted();
        }
    }

    private void StopLevelUp()
    {
        // After a tap the flag is still true and the hint comes on. After a hold that gained a
        // level, OnLeveledUp has cleared the flag and the hint stays off. The second operand keeps
        // a hint that is already showing if this runs again, and the flag must be read before the
        // next line clears it.
        _holdHint.SetActive(_awaitsFirstLevel || _holdHint.ActiveSelf);
        _awaitsFirstLevel = false;
        _animation.StopAnimation(AnimeType.LevelUp);
        if (_tutorialController.TutorialActive)
        {
            _tutorialController.OnLevelupEnded(false);
        }
    }

    /// <summary>
    /// Runs for each reported level. It passes true to the tutorial, where letting go of the button
    /// passes false.
    /// </summary>
    private void OnLeveledUp()
    {
        _awaitsFirstLevel = false;
        UpdateViewState();
        if (_tutorialController.TutorialActive)
        {
            _tutorialController.OnLevelupEnded(true);
            if (_tutorialController.HasEnoughLevels)
            {
                // Also while the button is still held.
                _animation.StopAnimation(AnimeType.LevelUp);
            }
        }
    }

    /// <summary>
    /// Picks the plain question when the card can break its limit without the item, and otherwise
    /// the dialog that shows the cost. Null means that the dialog did not open, which OnOk accepts.
    /// </summary>
    private BaseDialog? AskLimitBreak()
    {
        if (_cardModel.CanLimitBreakWithoutUsingItem())
        {
            return OpenConfirmDialog(MasterManager.GetText("TXT_UI@CardPreview_LimitBreak_Desc"));
        }

        var (item, price) = (_cardModel.LimitBreakItem, _cardModel.LimitBreakItemUseCount);
        var dialog = NewDialogManager.I.OpenItemUseDialog(Object);
        dialog?.SetTitleTextById(ConfirmTitleId);
        // With 10 items, a price of 3 and limit break level 2, the message names 3 items and level
        // 3, and the dialog is set up with 10 before and 7 after.
        dialog?.SetMessageText(TextFormat.Of("TXT_UI@CardPreview_LimitBreakConsume_Desc", item.ItemName, price, _cardModel.limitBreakLevel + 1));
        dialog?.Setup(item.count, item.count - price, item);
        return dialog;
    }

    /// <summary>
    /// Reloading the voices and redrawing happen after a refused limit break too; only the banner
    /// and the voice line depend on acceptance.
    /// </summary>
    private void OnLimitBreakEnded()
    {
        LoadCardMemberVoiceBank();
        if (_animation.IsLimitBreakAccepted)
        {
            // Nothing else in this class switches the banner off, so after one limit break it is
            // still on. Going through off makes it start anew.
            _limitBreakBanner.SetActive(false);
            _limitBreakBanner.SetActive(true);
            // The final level is tested first, so its line wins even if that level also brings a
            // costume.
            PlayCardMemberVoice(_cardModel.IsMaxLimitBreakLevel() ? "V_Member_LB_Final"
                : _cardModel.AllCostumes.ContainsKey(_cardModel.limitBreakLevel) ? "V_Member_LB_GetCostume01" : "V_Member_LB_While");
        }

        UpdateViewState();
    }

    private async Task GrowLuckAsync()
    {
        // The view can be destroyed during the request, so it is checked before any sound or
        // redraw. A false result leaves the screen as it is.
        if (await _cardModel.GrowLuck() && this.IsAlive())
        {
            SoundManager.Instance.Alive()?.PlayByCueId("SE_System_Luck");
            PlayCardMemberVoice("V_Member_LuckEnpower");
            UpdateViewState();
        }
    }
}
