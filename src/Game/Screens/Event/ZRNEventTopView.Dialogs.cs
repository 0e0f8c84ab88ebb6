/*
 * Opens the dialogs of the event screen. ShowVisitDialogAsync picks at most one of them per visit,
 * the how-to pages or a message about the period, from marks saved on the device. OpenRewardItems
 * announces rewards in a fixed order, waiting for each dialog before the next.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

// The how-to pages, period messages and reward announcements.
public sealed partial class ZRNEventTopView
{
    [FromScene] private EventStartGetDialog _eventStartGetDialogPrefab;

    private async Task ShowVisitDialogAsync()
    {
        var player = PlayerInfoModel.Get();
        // Only one event id is remembered. A player who visits event 5, then 6, then 5 again gets
        // the how-to pages each time. The second mark is cleared along with it, so the period
        // message can follow on the next visit.
        if (player.ShowedEventId != Model.Id)
        {
            await Wait.Frame(DestroyToken);
            ShowHowToDialog(canCloseReachedLastPage: true).Forget("Explaining the event");
            (player.ShowedEventId, player.IsShowEvocationEventDialog) = (Model.Id, false);
            PlayerInfoModel.SaveLocalData();
        }
        else if (Model.InAggregate)
        {
            // Leaves no mark, so this message comes back on each later visit while the event is in
            // this state.
            ShowMessage(AggregatingMessage);
        }
        else if (!player.IsShowEvocationEventDialog && PeriodMessageId(Model, ServerDateTime.AppNow) is { } messageId)
        {
            // Shown once until another event resets the mark. When there is no message for the
            // current time the mark stays clear, and a later visit can still show one.
            ShowMessage(messageId);
            player.IsShowEvocationEventDialog = true;
            PlayerInfoModel.SaveLocalData();
        }
    }

    private async Task ShowHowToDialog(bool canCloseReachedLastPage)
    {
        // Without pages the dialog is not requested at all, and a null result is ignored.
        if (Model.HowToImageAssets.Count > 0 && await NewDialogManager.I.OpenIntroductionDialogAsync(Object, DestroyToken) is { } dialog)
        {
            dialog.Setup(MasterManager.GetText("TXT_UI@IntroductionDialog_HowTo_Title"), Model.HowToImageAssets, canCloseReachedLastPage);
        }
    }

    /// <summary>
    /// In offline mode the message for a running event is replaced by the offline notice; other
    /// messages stay as they are.
    /// </summary>
    private void ShowMessage(string textId) => NewDialogManager.I.OpenCommonDialog(CommonDialogSize.VerySmall, Object).SetButton1(
        MasterManager.GetText("TXT_UI@General_Title_Confirm"),
        MasterManager.GetText(textId == RunningMessage && DebugSettingsAsset.IsOffline ? "TXT_UI@Event_OfflineNotice" : textId),
        MasterManager.GetText("TXT_UI@General_CloseButton"));

    private async Task OpenRewardItems(List<RewardModel> rewards)
    {
        var dialogs = NewDialogManager.I;
        // The start rewards come from the model, not from the list passed in, so they can be shown
        // even when that list is empty.
        if (Model.DeliveredStartRewards.Value.Count > 0)
        {
            await this.ShowAsync(dialogs.OpenDialogOverlay(_eventStartGetDialogPrefab, Object), dialog => dialog.Setup(Model));
        }

        // Stories and costumes are held back for their own dialogs. With 3 items, 2 stories and 2
        // costumes, the items go together, the stories share one dialog, and each costume gets its
        // own.
        await this.ShowItemsAsync([.. rewards.Where(reward => !reward.IsStory && !reward.IsHeroCostume).Select(reward => reward.ToCommonObject())]);
        var stories = rewards.Where(reward => reward.IsStory).Select(reward => reward.ToCommonObject()).ToList();
        if (stories.Count > 0)
        {
            await this.ShowAsync(dialogs.OpenStoryGetDialog(Object), dialog => dialog.Setup(stories));
        }

        foreach (var costume in rewards.Where(reward => reward.IsHeroCostume))
        {
            await this.ShowAsync(dialogs.OpenCostumeGetDialog(Object), dialog => dialog.Setup(costume));
        }
    }
}
