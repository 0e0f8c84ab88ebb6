using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The sounds of one live: its song, its stage, and the voices of who performs it.</summary>
/// <param name="stage">None for a song without performers.</param>
internal sealed class LiveSounds(SongSoundMasterRecord song, SongStageMasterRecord? stage)
{
    /// <summary>The live that is begun again. Its banks stay until the next one holds them too.</summary>
    private static LiveSounds? _left;

    private readonly HeldBanks _banks = new();
    private readonly HeldBanks _voices = new();

    public Task LoadAsync(CancellationToken cancellationToken)
    {
        _banks.Load("SE_NOTES");
        _banks.Load("SE_ING");
        _banks.Load("AMB_ING", isStreamingType: true);
        _banks.Load("BGM_Matching", isStreamingType: true);
        _banks.Load(song.CueSheet, isStreamingType: true);
        _banks.Load(song.LyricsVoiceCueSheet);
        foreach (var hero in StageHeroes())
        {
            _voices.Load(HeroModel.Get(hero).VoiceBank, isStreamingType: true);
        }

        var left = _left;
        _left = null;
        left?.Unload();
        return Wait.Unless(() => !SoundManager.Instance!.IsBankLoading(), cancellationToken);
    }

    /// <summary>Who performs the song, each once.</summary>
    private IEnumerable<int> StageHeroes() => stage == null
        ? []
        : stage.Places.Select(place => place.HeroInfoId).Where(id => id != 0).Select(SongModel.Get(stage.SongInfoId).PerformerFor).Distinct();

    /// <summary>The same song begins again at once, so nothing of it shall load anew.</summary>
    public void LeaveToRetry() => _left = this;

    /// <summary>Silences the music and the voices.</summary>
    public void Stop()
    {
        BgmManager.Instance.Alive()?.StopBgm(unloadBank: true);
        _voices.Release();
    }

    /// <summary>Gives back what it holds, unless that was left to the next try.</summary>
    public void Unload()
    {
        if (_left != this)
        {
            _banks.Release();
            _voices.Release();
        }
    }
}
