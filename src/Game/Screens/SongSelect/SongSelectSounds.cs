using Tempolane.Engine;

namespace Vay;

/// <summary>The sounds of the song select: its effects, and the previews, which take the place of the home's music.</summary>
public sealed class SongSelectSounds
{
    private const string SeBankName = "SE_SongSelect";
    private const string PreviewBankName = "SongSelect_Preview";

    private bool _isLoaded;

    public static void PlayPreview(int songId, int vocalIndex)
    {
        BgmManager.Instance.Alive()?.SetVolume(0);
        BgmManager.Instance.Alive()?.PlayMusicPreview(songId, vocalIndex);
    }

    public void Load()
    {
        _isLoaded = true;
        BgmManager.Instance.Alive()?.LoadPreviewBank(PreviewBankName);
        SoundManager.Instance.Alive()?.LoadBank(SeBankName);
    }

    /// <summary>Only once: by the time the screen is destroyed, the next one may have loaded the same sounds.</summary>
    public void Release()
    {
        if (!_isLoaded)
        {
            return;
        }

        _isLoaded = false;
        BgmManager.Instance.Alive()?.StopMusicPreview();
        BgmManager.Instance.Alive()?.UnloadPreviewBank();
        SoundManager.Instance.Alive()?.UnloadBank(SeBankName);
    }
}
