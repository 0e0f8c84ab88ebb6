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
        var player = PlayerController.Player;
        PlayerDataAccessorUseCase.ClearLocalPlayerData(deleteAccountInfo: false);
        ServerDataSave.ForgetPlayer();
        SetAccount(playerId, deviceId);
        var isSaved = await BehindGuard(player.PlayerDataAccessorUseCase.SaveLocalPlayerData(player.SavedAccountInfoUseCase).LastOrDefaultAsync());
        while (!isSaved)
        {
            await NewDialogManager.I.OpenEmergencyDialog()
                .SetButton1(MasterManager.GetText("TXT_UI@General_Error"), MasterManager.GetText("TXT_UI@Setting_Other_Takeover_NotSaved"), MasterManager.GetText("TXT_UI@General_Retry"))
                .AwaitClosedAsync();
            isSaved = await BehindGuard(DataFolder.RetryUnsaved());
        }

        // What has no file begins with the same defaults.
        PlayerDataAccessorUseCase.ResetLocalPlayerUseCases();
        SetAccount(playerId, deviceId);
        ConfigDataModel.Get().SetDefaultAll();
        GameInstance.GotoInitializeScene(isCacheClear: false);
    }

    private static async Task<bool> BehindGuard(Task<bool> saving)
    {
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            return await saving;
        }
    }

    private static void SetAccount(long playerId, string deviceId)
    {
        var account = SavedAccountInfoModel.Get();
        (account.PlayerId, account.DeviceId, account.acceptFlag) = (playerId, deviceId, true);
        account.offlineAcceptFlag = DebugSettingsAsset.IsOffline;
    }
}
