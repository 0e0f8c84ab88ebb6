using Tempolane.Engine;

namespace Vay;

/// <summary>Applies the volumes that the player has set.</summary>
internal static class PlayerVolumes
{
    private const float QuietestMeasurement = 0.4f;

    public static void Apply()
    {
        if (SoundManager.Instance.Alive() is not { } sound)
        {
            return;
        }

        var config = PlayerController.Player.ConfigDataUseCase.Model!;
        sound.SetLiveBGMVolume(Of(config.LiveSoundVolBGM));
        sound.SetLiveSEVolume(Of(config.LiveSoundVolSE));
        sound.SetLiveVoiceVolume(Of(config.LiveSoundVolVoice));
        sound.SetSystemBGMVolume(Of(config.SystemSoundVolBGM));
        sound.SetSystemSEVolume(Of(config.SystemSoundVolSE));
        sound.SetSystemVoiceVolume(Of(config.SystemSoundVolVoice));

        // After the system voices, whose group includes this category.
        sound.SetCategoryVolume("V_Menu_", Of(config.SystemSoundVolSysVoice));
    }

    /// <summary>The clicks of the timing measurement are as loud as the loudest that the player hears, and never silent.</summary>
    public static void ApplyToMeasurement()
    {
        var config = ConfigDataModel.Get();
        var loudest = Math.Max(config.LiveSoundVolBGM, Math.Max(config.LiveSoundVolSE, config.SystemSoundVolSE));
        SoundManager.Instance.Alive()?.SetCategoryVolume("SE_Calibration", Math.Max(Of(loudest), QuietestMeasurement));
    }

    /// <summary>A set value as a share from 0 to 1.</summary>
    public static float Of(int value)
    {
        var (min, max) = ZRNConfigSceneAsset.Instance is { } range ? (range.SoundVolRangeMin, range.SoundVolRangeMax) : (0, 100);
        return max == min ? 0 : Math.Clamp((value - min) / (float)(max - min), 0, 1);
    }
}
