/*
 * Carries a name change from the question to the saved name. ConfirmNameChangeAsync asks the
 * server whether the change costs anything and shows the confirmation only for a free one.
 * RunPlayerNameChangeRequest then sends the name unpaid; if the answer is ErrDtSpan,
 * OfferPaidChangeAsync offers the paid way and calls the same method again with isUseMoney set.
 * The user may visit the store in between, and declining an offer ends the attempt with false.
 */
using PBAApiPlayerNameChange;
using PBAApiPlayerNameChangeCheck;
using Tempolane.Engine;

namespace Vay;

// The name change: free once per period, paid within it.
public sealed partial class ZRNProfileEditView
{
    [FromScene] private ZRNProfileRenameConfirmationDialog _renameConfirmationDialogTemplate;
    [FromScene] private ZRNProfileRenameDialog _renameDialogTemplate;

    internal static int RenameCost => MasterInt("PLAYER_NAME_CHANGE_MONEY");
    /// <summary>
    /// The master value counts hours, so 48 would give two days.
    /// </summary>
    internal static TimeSpan RenamePeriod => TimeSpan.FromHours(MasterInt("PLAYER_NAME_CHANGE_HOUR"));

    private async Task<bool> ConfirmNameChangeAsync()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return true;
        }

        if (await SendAsync(new PBAApiPlayerNameChangeCheckReq()) is not { } check)
        {
            return false;
        }

        // No question here: the unpaid request that follows is expected to bring ErrDtSpan with
        // the date that the paid offer shows.
        if (check.CostRequired)
        {
            return true;
        }

        var dialog = NewDialogManager.I.OpenDialogOverlay(_renameConfirmationDialogTemplate, Object);
        // Counted from now, as the change about to be made starts a new period.
        dialog.Set(_profileInfo.PlayerName, TimeUtils.GetCurrentAppDto() + RenamePeriod);
        return await IsAcceptedAsync(dialog);
    }

    private async Task<bool> RunPlayerNameChangeRequest(bool isUseMoney)
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            var response = await SendAsync(new PBAApiPlayerNameChangeReq { PlayerName = _profileInfo.PlayerName, IsUseMoney = isUseMoney }, 5, 6, 7);
            var result = response?.PlayerNameChangeResult;
            if (result is PlayerNameChangeResult.ErrInvalidChar or PlayerNameChangeResult.ErrNgWord)
            {
                ShowRefusedText("TXT_UI@ProfileCardEdit_NameChange_Desc05", result == PlayerNameChangeResult.ErrNgWord);
                SetName(response!.NgWordPlayerName is { Length: > 0 } marked ? marked : _profileInfo.PlayerName);
            }

            if (result != PlayerNameChangeResult.Success)
            {
                // Only ErrDtSpan leads on to the paid offer, whose outcome becomes the result. Any
                // other failure, a missing response included, ends the attempt.
                return result == PlayerNameChangeResult.ErrDtSpan && await OfferPaidChangeAsync(response!.NameChangeEnableDt);
            }

            // Only a paid change takes over the balances from the response, and they are stored
            // locally at once.
            if (isUseMoney)
            {
                var info = PlayerInfoModel.Get();
                (info.MoneyStore, info.MoneyFree) = (response!.MoneyStore, response.MoneyFree);
                PlayerInfoModel.SaveLocalData();
            }
        }

        PlayerController.PlayerName = _originalProfileInfo.PlayerName = _profileInfo.PlayerName;
        TeamManager.I.OnPushPlayerNameChange(new() { PlayerId = PlayerController.PlayerId, PlayerName = _profileInfo.PlayerName });
        Announce(new HSPlayerNameChange.HSWSPlayerNameChangeReq());
        return true;
    }

    private async Task<bool> OfferPaidChangeAsync(long freeAgainAt)
    {
        // Each round opens the dialog anew, so it shows the balance after a store visit. With 300
        // coins and a cost of 500, accepting leads to the store; after buying 1000, the next round
        // shows 1300 and accepting pays.
        while (true)
        {
            var dialog = NewDialogManager.I.OpenDialogOverlay(_renameDialogTemplate, Object);
            dialog.Set(ServerDateTime.ToLocalDateTime(freeAgainAt));
            if (!await IsAcceptedAsync(dialog))
            {
                return false;
            }

            // Only MoneyStore counts towards the cost, not MoneyFree.
            if (PlayerInfoModel.Get().MoneyStore >= RenameCost)
            {
                return await RunPlayerNameChangeRequest(isUseMoney: true);
            }

            if (StorePeriod.IsOpen == false)
            {
                // With the store closed the loop goes round again, and the user gets out by
                // declining the dialog.
                SocialApi.ShowNotice("TXT_UI@LackOfBG_Desc02", SocialApi.ConfirmTitle);
            }
            else if (await this.ConfirmAsync(SocialApi.ConfirmTitle, "TXT_UI@LackOfBM_Desc01", "TXT_UI@LackOfBM_Button01"))
            {
                await VisitStoreAsync();
            }
            else
            {
                return false;
            }
        }
    }

    private async Task VisitStoreAsync()
    {
        // If the scene does not open, this returns and the caller offers the change again.
        if (await SocialApi.OpenSceneAsync<ZRNStoreSceneController>(SceneKeyDef.Store, new StoreSceneEntryParam { page = StoreOpener.CoinsPage }) is { } store)
        {
            store.OnClickCloseButton = () => SceneSystem.Instance!.UnloadSubSceneAsync(store).Forget("Closing the store");
            // Waits for the store to close, so that the caller compares the balance only
            // afterwards.
            await ScreenLayer.StepBackUntilClosedAsync(Object.GetInParents<ZRNProfileController>()!.Get<Canvas>()!, store);
        }
    }

    private async Task<bool> IsAcceptedAsync(BaseDialog dialog)
    {
        var answer = await dialog.AwaitSelectedAsync(DestroyToken);
        // Stops before any request is sent for a view that was destroyed while the dialog was
        // open.
        DestroyToken.ThrowIfCancellationRequested();
        return answer == ButtonKind.Ok;
    }
}
