using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Puts another account on this device, after a takeover or a platform link.</summary>
public static class AccountSwitch
{
    /// <summary>
    /// Puts the new account in the place of the old player's data and offline copy as one act, then restarts. The server has already
    /// moved the account, and these ids are the only key to it: who cannot save them goes nowhere before that has succeeded.
    /// </summary>
    public static async Task RunAsync(long playerId, string deviceId)
    {
        // Whatever the open screens save from now on, as when the window closes, is the new player's.
        var player = PlayerController.Player;
        PlayerDataAccessorUseCase.ResetLocalPlayerUseCases();
        ConfigDataModel.Get().SetDefaultAll();
        PlayerDataAccessorUseCase.ClearLocalPlayerData(deleteAccountInfo: false);
        ServerDataSave.ForgetPlayer();
        var account = SavedAccountInfoModel.Get();
        (account.PlayerId, account.DeviceId, account.acceptFlag) = (playerId, deviceId, true);
        account.offlineAcceptFlag = DebugSettingsAsset.IsOffline;
        var isSaved = await BehindGuard(player.PlayerDataAccessorUseCase.SaveLocalPlayerData(player.SavedAccountInfoUseCase).LastOrDefaultAsync());
        while (!isSaved)
        {
            await NewDialogManager.I.OpenEmergencyDialog()
                .SetButton1(MasterManager.GetText("TXT_UI@General_Error"), MasterManager.GetText("TXT_UI@Setting_Other_Takeover_NotSaved"), MasterManager.GetText("TXT_UI@General_Retry"))
                .AwaitClosedAsync();
            isSaved = await BehindGuard(DataFolder.RetryUnsaved());
        }

        GameInstance.GotoInitializeScene(isCacheClear: false);
    }

    private static async Task<bool> BehindGuard(Task<bool> saving)
    {
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            return await saving;
        }
    }
}
