/*
 * Opens card details and the store over the current scene, and holds the input guard while they
 * load. OfferShopAsync has to free the input in between, since it waits for the player's answer.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The sub-scenes that several of the gacha's screens open.</summary>
internal static class GachaScenes
{
    public static async Task OpenCardAsync(int cardId)
    {
        // Held until the method ends, so it covers the load and Setup.
        using var guard = GlobalCanvasManager.Instance!.InputGuard.Auto();
        var detail = await SceneSystem.Instance!.LoadOverMainSceneAsync<ZRNGachaCardDetailSceneController>(SceneKeyDef.CardDetail_Simple, new Gpf.SceneEntryParamBase());
        detail?.Setup(cardId, false, ZRNGachaCardDetailSceneController.CantEditCard.NONE);
    }

    /// <summary>Tells a player who is short of coins, and opens the store if they wish.</summary>
    public static async Task OfferShopAsync(Component owner)
    {
        var dialog = NewDialogManager.I.OpenCommonDialog(CommonDialogSize.VerySmall).SetDisableLifetimeParent(owner.Object).SetButton2(
            MasterManager.GetText("TXT_UI@General_Title_Confirm"), MasterManager.GetText("TXT_UI@LackOfBM_Desc01"),
            MasterManager.GetText("TXT_UI@General_CancelButton"), MasterManager.GetText("TXT_UI@LackOfBM_Button01"));
        var guard = GlobalCanvasManager.Instance!.InputGuard;
        await dialog.AwaitOpenedAsync(owner.DestroyToken);
        // Input must be free for the next wait, or the player could not press a button.
        guard.Deactivate();
        // Any answer but OK ends here. The owner's token ends the wait if the owner is destroyed.
        if (await dialog.AwaitSelectedAsync(owner.DestroyToken) != ButtonKind.Ok)
        {
            return;
        }

        using (guard.Auto())
        {
            // The callback given to the store unloads its scene again.
            await StoreOpener.OpenAsync(StoreOpener.CoinsPage, () => SceneSystem.Instance!.UnloadSubScene(SceneSystem.Instance.GetExistingScene(SceneKeyDef.Store)));
        }
    }
}
