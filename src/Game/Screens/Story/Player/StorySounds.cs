using Tempolane.Engine;
using Param = Vay.ZRNStoryCommandParamId;
using Prepare = Vay.ZRNStoryPrepareCommandId;

namespace Vay;

/// <summary>The sound banks of an episode, and what it plays from them.</summary>
internal sealed class StorySounds
{
    private readonly List<string> _loadedVoiceBankNames = [];
    private readonly List<string> _loadedSEBankNames = [];
    private SoundManager.PlaybackContext? _voicePlaybackContext;

    private static SoundManager? Sound => SoundManager.Instance.Alive();

    private static BgmManager? Bgm => BgmManager.Instance.Alive();

    /// <summary>Ends when the bank is ready. One that failed counts as ready; its cues are silent.</summary>
    public Task PrepareAsync(Prepare kind, string bankName, CancellationToken token)
    {
        if (kind == Prepare.BGMBankLoad)
        {
            Bgm?.LoadBank(bankName, isStream: true, unloadBanks: false);
        }
        else
        {
            (kind == Prepare.VoiceBankLoad ? _loadedVoiceBankNames : _loadedSEBankNames).Add(bankName);
            Sound?.LoadBank(bankName, isStreamingType: true);
        }

        return Wait.Unless(() => Sound?.IsBankLoading(bankName) != true, token);
    }

    public void Play(ZRNStoryCommandData command)
    {
        switch ((Param)command.GetSoundPlayCommandType())
        {
            case Param.SE:
                Sound?.Play(command.GetSoundPlaySECommandCueName(), command.GetSoundPlaySECommandBankName());
                break;
            case Param.BGM:
                Bgm?.PlayBgm(command.GetSoundPlayBGMCommandCueName(), command.GetSoundPlayBGMCommandBankName());
                break;
            case Param.Voice:
                PlayVoice(command.GetSoundPlayVoiceCommandBankName(), command.GetSoundPlayVoiceCommandCueName());
                break;
        }
    }

    /// <summary>Plays a voice in place of the one before.</summary>
    public void PlayVoice(string bankName, string cueName)
    {
        _voicePlaybackContext?.Stop();
        _voicePlaybackContext = Sound?.Play(cueName, bankName);
    }

    public void StopMusic(int fadeMilliseconds)
    {
        Bgm?.SetEnvelopeReleaseTime(fadeMilliseconds);
        Bgm?.StopBgm(unloadBank: false);
    }

    public void SetVoicePaused(bool isPaused)
    {
        if (!isPaused || _voicePlaybackContext is { IsPlaying: true })
        {
            _voicePlaybackContext?.SetPaused(isPaused);
        }
    }

    /// <summary>Releases the banks of voices and sounds. Those of the music belong to its manager.</summary>
    public void Release()
    {
        foreach (var bankName in _loadedVoiceBankNames.Concat(_loadedSEBankNames))
        {
            Sound?.UnloadBank(bankName);
        }

        _loadedVoiceBankNames.Clear();
        _loadedSEBankNames.Clear();
    }
}
