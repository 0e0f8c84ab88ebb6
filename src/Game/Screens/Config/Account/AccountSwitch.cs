using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Puts another account on this device, after a takeover or a platform link.</summary>
public static class AccountSwitch
{
    /// <summary>
    /// Saves the new account before the old player's data is cleared, then restarts: the server has already moved the account,
    /// so these ids are the only key to it. False when they could not be written; they then stay pending and nothing is cleared.
    /// </summary>
    public static async Task<bool> RunAsync(long playerId, string deviceId)
    {
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            var player = PlayerController.Player;
            SetAccount(playerId, deviceId);
            if (!await player.PlayerDataAccessorUseCase.SaveLocalPlayerData(player.SavedAccountInfoUseCase).LastOrDefaultAsync())
            {
                ZRNConfigTakeoverDialogsController.OpenErrorDialog("TXT_UI@Setting_Other_Takeover_NotSaved");
                return false;
            }

            PlayerDataAccessorUseCase.ResetLocalPlayerUseCases();
            PlayerDataAccessorUseCase.ClearLocalPlayerData(deleteAccountInfo: false);
            SetAccount(playerId, deviceId);
            ConfigDataModel.Get().SetDefaultAll();
            ZRNAvatarEditFilterView.ForgetSettings();
            await player.PlayerDataAccessorUseCase.SaveLocalPlayerData().LastOrDefaultAsync();
        }

        GameInstance.GotoInitializeScene(isCacheClear: false);
        return true;
    }

    private static void SetAccount(long playerId, string deviceId)
    {
        var account = SavedAccountInfoModel.Get();
        (account.PlayerId, account.DeviceId, account.acceptFlag) = (playerId, deviceId, true);
        account.offlineAcceptFlag |= DebugSettingsAsset.IsOffline;
    }
}
