namespace Vay.Ingame;

/// <summary>Draws a live as often as the player wants; one that plays itself may go slower.</summary>
internal static class LiveFrameRate
{
    public static void Apply()
    {
        var chosen = ConfigDataModel.Get().InfoSettingFps;
        var rate = AppConfig._frameRateList[Math.Clamp(chosen, 0, AppConfig._frameRateList.Count - 1)];
        if (AutoLiveManager.IsAutoLivePlaying)
        {
            rate = PlayerController.Player.AutoLiveDetailUseCase.Model!.AutoLiveFPS switch
            {
                AutoLiveDetailEntity.AutoLiveFPS.HighLow => 5,
                AutoLiveDetailEntity.AutoLiveFPS.Low => 15,
                _ => rate,
            };
        }

        AppConfig.ApplyTargetFrameRate(rate);
    }
}
