using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The sounds of one live: its song, its stage, and the voices of who performs it.</summary>
/// <param name="stage">None for a song without performers.</param>
internal sealed class LiveSounds(SongSoundMasterRecord song, SongStageMasterRecord? stage)
{
    private static readonly string[] LiveBanks = ["BGM", "SE_NOTES", "SE_ING", "V_ETC", "V_CV_Adam", "AMB_ING", "BGM_Matching"];

    /// <summary>What <see cref="LoadAsync"/> loads and <see cref="Unload"/> gives back.</summary>
    private IEnumerable<(string Name, bool IsStreaming)> OwnBanks =>
    [
        ("SE_NOTES", false), ("SE_ING", false), ("AMB_ING", true), ("BGM_Matching", true), (song.CueSheet, true), (song.LyricsVoiceCueSheet, false),
    ];

    public Task LoadAsync(CancellationToken cancellationToken)
    {
        foreach (var (bank, isStreaming) in OwnBanks)
        {
            LoadBankOnlyNotExist(bank, isStreaming);
        }

        foreach (var hero in StageHeroes())
        {
            LoadBankOnlyNotExist(HeroModel.Get(hero).VoiceBank, true);
        }

        return Wait.Unless(() => !SoundManager.Instance!.IsBankLoading(), cancellationToken);
    }

    /// <summary>Who performs the song, each once.</summary>
    private IEnumerable<int> StageHeroes() => stage == null
        ? []
        : stage.Places.Select(place => place.HeroInfoId).Where(id => id != 0).Select(SongModel.Get(stage.SongInfoId).PerformerFor).Distinct();

    /// <summary>Lets the banks outlive this live: the same song begins again at once, and will give them back.</summary>
    public void LeaveToRetry()
    {
        foreach (var (bank, isStreaming) in OwnBanks.Where(bank => SoundManager.Instance!.IsBankLoaded(bank.Name)))
        {
            SoundManager.Instance!.LoadBank(bank, isStreaming);
        }
    }

    /// <summary>Silences the song and gives the voices back.</summary>
    public void Stop()
    {
        BgmManager.Instance.Alive()?.StopBgm(unloadBank: true);
        foreach (var bank in StageHeroes().Select(hero => HeroModel.Get(hero).VoiceBank).Where(SoundManager.Instance!.IsBankLoaded))
        {
            SoundManager.Instance.UnloadBank(bank);
        }
    }

    /// <summary>What every live loads, and its song.</summary>
    public static void Unload(SongSoundMasterRecord? song)
    {
        if (SoundManager.Instance.Alive() is not { } sound)
        {
            return;
        }

        foreach (var bank in LiveBanks)
        {
            sound.UnloadBank(bank);
        }

        if (song != null)
        {
            sound.UnloadBank(song.CueSheet);
            sound.UnloadBank(song.LyricsVoiceCueSheet);
        }
    }

    public static void LoadBankOnlyNotExist(string bankName, bool isStreamingType)
    {
        if (bankName.Length > 0 && SoundManager.Instance.Alive() is { } sound && !sound.IsBankLoaded(bankName))
        {
            sound.LoadBank(bankName, isStreamingType);
        }
    }
}
