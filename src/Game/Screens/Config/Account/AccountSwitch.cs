using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Puts another account on this device, after a takeover or a platform link.</summary>
public static class AccountSwitch
{
    /// <summary>
    /// Puts the new account in the place of the old player's data and offline copy as one act, then restarts: the server has already
    /// moved the account, so these ids are the only key to it. False when they could not be written; all of it then stays pending.
    /// </summary>
    public static async Task<bool> RunAsync(long playerId, string deviceId)
    {
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            var player = PlayerController.Player;
            PlayerDataAccessorUseCase.ClearLocalPlayerData(deleteAccountInfo: false);
            ServerDataSave.ForgetPlayer();
            SetAccount(playerId, deviceId);
            if (!await player.PlayerDataAccessorUseCase.SaveLocalPlayerData(player.SavedAccountInfoUseCase).LastOrDefaultAsync())
            {
                ZRNConfigTakeoverDialogsController.OpenErrorDialog("TXT_UI@Setting_Other_Takeover_NotSaved");
                return false;
            }

            // What has no file begins with the same defaults.
            PlayerDataAccessorUseCase.ResetLocalPlayerUseCases();
            SetAccount(playerId, deviceId);
            ConfigDataModel.Get().SetDefaultAll();
        }

        GameInstance.GotoInitializeScene(isCacheClear: false);
        return true;
    }

    private static void SetAccount(long playerId, string deviceId)
    {
        var account = SavedAccountInfoModel.Get();
        (account.PlayerId, account.DeviceId, account.acceptFlag) = (playerId, deviceId, true);
        account.offlineAcceptFlag = DebugSettingsAsset.IsOffline;
    }
}
