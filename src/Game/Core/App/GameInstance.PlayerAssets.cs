using PBAApiPlayerAssetsUpdate;
using Vay.Network;

namespace Vay;

public sealed partial class GameInstance
{
    /// <summary>Takes over what happened to the player since the last visit home.</summary>
    public async Task<bool> SendAPI_PlayerAssetsUpdateAsync()
    {
        var isExperienced = TutorialModel.Get(TutorialID.HeroDetail).Passed;
        if (DebugSettingsAsset.IsOffline)
        {
            if (isExperienced)
            {
                TakeOverExperience();
            }

            return true;
        }

        return await Task.FromResult(false);
    }

    /// <summary>The experience of offline lives waits in the local store.</summary>
    private static void TakeOverExperience()
    {
        var saved = ServerDataSave.GetDocument("ExpUpdate");
        if (saved.Int("PlayerLevel") <= 0)
        {
            return;
        }

        PlayerInfoModel.TranslateFromServerData(new PlayerExpUpdateInfo
        {
            AddPlayerExp = saved.Long("AddPlayerExp"),
            AddPlayerLevel = saved.Int("AddPlayerLevel"),
            PlayerExp = saved.Long("PlayerExp"),
            PlayerLevel = saved.Int("PlayerLevel"),
        });
        ServerDataSave.ResetExp();
    }
}
