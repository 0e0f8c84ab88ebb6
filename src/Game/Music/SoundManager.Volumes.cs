/*
 * Sets loudness by category name, so one call concerns a whole kind of sound and not a single
 * playback or bank. The group setters turn a group of the player's settings into its category
 * names, and SetCategoryVolume hands each name with the level to the audio system. No level is
 * remembered in this class.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class SoundManager
{
    /// <summary>
    /// A category added to one of these arrays follows its group's setter and, through that,
    /// SetAllVolume.
    /// </summary>
    private static readonly string[] LiveSE = ["SE_NOTES", "SE_NOTES_DUCKED", "SE_NOTES_DUCKER", "SE_NOTES_GUIDE", "SE_ING", "AMBIENCE"];
    private static readonly string[] SystemBGM = ["MUSIC_SYS", "BGM"];
    private static readonly string[] SystemSE = ["SE_SYS", "SE_RESULT", "SE_GACHA"];
    private static readonly string[] SystemVoice = ["V_CHARA_SYS", "V_Menu_"];

    public void SetLiveBGMVolume(float volume) => SetCategoryVolume("MUSIC_LIVE", volume);

    public void SetLiveSEVolume(float volume) => SetCategoryVolumes(LiveSE, volume);

    public void SetLiveVoiceVolume(float volume) => SetCategoryVolume("V_CHARA_LIVE", volume);

    public void SetSystemBGMVolume(float volume) => SetCategoryVolumes(SystemBGM, volume);

    public void SetSystemSEVolume(float volume) => SetCategoryVolumes(SystemSE, volume);

    public void SetSystemVoiceVolume(float volume) => SetCategoryVolumes(SystemVoice, volume);

    /// <summary>The taps before a live begins, which other players hear too.</summary>
    public void SetStartClickVolume(float volume) => SetCategoryVolume("SE_ING_CLICK", volume);

    /// <summary>Every group of the player's settings.</summary>
    public void SetAllVolume(float volume)
    {
        // The six groups cover fifteen categories, so 0.5 here makes fifteen calls to the audio
        // system. SE_ING_CLICK is in none of them and keeps its level until SetStartClickVolume is
        // called.
        SetLiveBGMVolume(volume);
        SetLiveSEVolume(volume);
        SetLiveVoiceVolume(volume);
        SetSystemBGMVolume(volume);
        SetSystemSEVolume(volume);
        SetSystemVoiceVolume(volume);
    }

    /// <param name="volume">From 0 to 1, in force at once.</param>
    public void SetCategoryVolume(string category, float volume) => AudioSystem.Current.SetVolume(category, volume);

    public void SetVolumeBySetting() => throw new NotImplementedException("NotImplemented: SetVolumeBySetting");

    public void SetVolumeDefault() => throw new NotImplementedException("NotImplemented: SetVolumeDefault");

    private void SetCategoryVolumes(string[] categories, float volume)
    {
        // The level is passed on unclamped, so callers must keep it within 0 to 1.
        foreach (var category in categories)
        {
            SetCategoryVolume(category, volume);
        }
    }
}
