using PBAApiAvatarChange;
using PBAApiAvatarPartsBuy;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// Keeping the edit: buying the parts that are missing, then saving the look.
public sealed partial class ZRNAvatarEditSceneController
{
    private const string InformationTitle = "TXT_UI@General_Title_Information";
    private const string CloseText = "TXT_UI@General_CloseButton";

    public enum OnDecidePartsState
    {
        ExistCanNotBuyItem,
        NeededBuying,
        NoProblem,
    }

    private static void ShowEmergency(string titleId, string textId) =>
        NewDialogManager.I.OpenEmergencyDialog().SetButton1(MasterManager.GetText(titleId), MasterManager.GetText(textId), MasterManager.GetText(CloseText));

    private OnDecidePartsState CheckPartsItemState() => GetToBuyItems() switch
    {
        null => OnDecidePartsState.ExistCanNotBuyItem,
        [] => OnDecidePartsState.NoProblem,
        _ => OnDecidePartsState.NeededBuying,
    };

    /// <summary>
    /// The worn parts that the player lacks; null when one of them cannot be bought. An outfit is sold as a whole, also when
    /// a piece of it is not worn, because it is owned as a whole.
    /// </summary>
    private List<int>? GetToBuyItems()
    {
        var missing = Context.avPartsInfoIds.Values.Select(AvatarPartsModel.Get).Where(IsMissing)
            .SelectMany(part => part.AvSetInfoId == 0 ? [part] : AvatarPartsModel.SetupGet(part.AvSetInfoId).Where(IsMissing)).Distinct().ToList();
        return missing.TrueForAll(part => part.IsBuyEnable) ? missing.ConvertAll(part => part.Id) : null;

        static bool IsMissing(AvatarPartsModel part) => !part.IsDefault && !part.Inventory.Owned;
    }

    private void OnDecided()
    {
        if (Guard.IsActive)
        {
            return;
        }

        switch (CheckPartsItemState())
        {
            case OnDecidePartsState.NoProblem:
                OnNoProblemDecidedAvatarAsync().Forget("Saving the avatar");
                break;
            case OnDecidePartsState.NeededBuying:
                PurchaseAndSetAvatarAsync().Forget("Buying avatar parts");
                break;
        }
    }

    private async Task OnNoProblemDecidedAvatarAsync()
    {
        if (await SendAvatarChangeAsync().WaitAsync(DestroyToken))
        {
            Close(isEdited: true);
        }
    }

    /// <summary>True when the look was saved, or there was nothing to save.</summary>
    private async Task<bool> SendAvatarChangeAsync()
    {
        if (Context.IsEquals(_beforeChangedAvatarContext))
        {
            return true;
        }

        using var guard = Guard.Auto();
        var info = Context.ToAvatarInfo();
        var avatar = PlayerInfoModel.Get().Profile.Avatar;
        info.AvBirthday = avatar.BirthDay;
        if (DebugSettingsAsset.IsOffline)
        {
            ServerDataSave.UpdateAvatar(info);
        }
        else if (!(await GameHttp.I.Send(new PBAApiAvatarChangeReq { AvatarInfo = info })).Succeeded)
        {
            return false;
        }

        avatar.SetServerData(info);
        if (HomeWebSocket.Exists && HomeWebSocket.I.IsActive)
        {
            TeamManager.I.SetTeamPlayerAvatar(PlayerController.PlayerId, info);
            HomeWebSocket.I.Send(new HSPlayerAvatarChange.HSWSPlayerAvatarChangeReq()).Forget("Telling the room of the new look");
        }

        return true;
    }

    private async Task PurchaseAndSetAvatarAsync()
    {
        if (GetToBuyItems() is not { } partsList || !await MoneyCheckAndPurchaseAsync(partsList))
        {
            return;
        }

        if (!await BuyAvatarParts(partsList).WaitAsync(DestroyToken))
        {
            ShowEmergency(InformationTitle, "TXT_UI@General_Desc_PurchasFailed");
            return;
        }

        _partsSelectView.RefreshPartsViewStatus(_partsSelectView.IsHeadAccessoryLock);

        // The parts are paid for, also when the server refuses the look as a whole.
        var isSaved = await SendAvatarChangeAsync().WaitAsync(DestroyToken);
        await this.NotifyAsync(InformationTitle, "TXT_UI@General_Desc_Purchased", CloseText);
        if (isSaved)
        {
            Close(isEdited: true);
        }
    }

    /// <summary>Asks until the player has the money and agrees, or gives up. Only bought money pays for parts.</summary>
    private async Task<bool> MoneyCheckAndPurchaseAsync(List<int> partsList)
    {
        var price = partsList.Sum(id => AvatarPartsModel.Get(id).MoneyFree);
        while (!DestroyToken.IsCancellationRequested)
        {
            var player = PlayerInfoModel.Get();
            var dialog = NewDialogManager.I.OpenDialogOverlay(_purchaseDialogPrefab, Object);
            dialog.Set((int)player.MoneyStore, price);
            if (await dialog.AwaitSelectedAsync(DestroyToken) != ButtonKind.Ok || DestroyToken.IsCancellationRequested)
            {
                return false;
            }

            if (player.MoneyStore >= price)
            {
                return true;
            }

            if (StorePeriod.IsOpen == false)
            {
                ShowEmergency(AppConst.Text.TitleConfirm, "TXT_UI@LackOfBG_Desc02");
            }
            else if (await this.ConfirmAsync(AppConst.Text.TitleConfirm, "TXT_UI@LackOfBM_Desc01", "TXT_UI@LackOfBM_Button01"))
            {
                await VisitStoreAsync();
            }
            else
            {
                return false;
            }
        }

        return false;
    }

    private async Task VisitStoreAsync()
    {
        if (await StoreOpener.OpenAsync(StoreOpener.CoinsPage) is not { } store)
        {
            return;
        }

        store.OnClickCloseButton = () => SceneSystem.Instance!.UnloadSubSceneAsync(store).Forget("Closing the store");

        // The store's canvas lies below this screen's.
        _page.SetActive(false);
        await Wait.While(() => store.IsAlive(), DestroyToken);
        _page.SetActive(true);
        Guard.Deactivate();
    }

    private async Task<bool> BuyAvatarParts(List<int> partsList)
    {
        using var guard = Guard.Auto();
        var result = await GameHttp.I.Send(new PBAApiAvatarPartsBuyReq { AvPartsInfoIdList = { partsList } });
        if (!result.Succeeded)
        {
            return false;
        }

        var player = PlayerInfoModel.Get();
        (player.MoneyStore, player.MoneyFree) = (result.Resp.MoneyStore, result.Resp.MoneyFree);

        // The response lists no parts. Without this, the next decide would ask for the money again.
        partsList.ForEach(id => AvatarPartsModel.Get(id).Inventory.Own());
        return true;
    }
}
