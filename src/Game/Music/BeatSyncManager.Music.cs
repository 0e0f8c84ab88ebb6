using Tempolane.Engine;

namespace Vay;

public sealed partial class BeatSyncManager
{
    /// <summary>A song was given; it may still be prepared, or have ended.</summary>
    public bool IsMusicStarted => _music != null;

    public bool IsStatusPlaying => _music is { IsPlaying: true };

    public bool IsMusicEnded => _music is { IsPlayEnd: true };

    /// <summary>Makes the song ready: it counts as playing, but is silent until it is resumed.</summary>
    public void PrepareToStart(string bgmCueId) =>
        SetMusic(SoundManager.Instance.Alive()?.PrepareByCueId(bgmCueId, loop: false, useAudioSync: true));

    public void PlayStart(string bgmCueId) =>
        SetMusic(SoundManager.Instance.Alive()?.PlayByCueId(bgmCueId, loop: false, useAudioSync: true));

    public void ResumeFromPrepared() => _music?.ResumeFromPrepared();

    /// <summary>Follows this playback from now on. The clocks wait far before the song until it is heard.</summary>
    public void SetMusic(SoundManager.PlaybackContext? bgmContext)
    {
        _music = bgmContext;
        CurrentMusicTime.ResetTime();
        CurrentMusicTimeNotLatency.ResetTime();
    }

    public void Pause()
    {
        _music?.SetPaused(true);
        IsPaused = true;
    }

    public void UnPause()
    {
        _music?.SetPaused(false);
        IsPaused = false;
    }

    public void Stop() => _music?.Stop();

    /// <summary>Goes to that second of the song and plays on from there.</summary>
    public void Evaluate(double second)
    {
        _music?.RestartFrom(second);
        SetMusic(_music);
        IsPaused = false;
    }

    public void Evaluate(float second) => Evaluate((double)second);

    public float GetSequenceProgress() => _music?.GetSequenceProgress() ?? 0;

    public long GetLengthMSec() => _music?.length ?? -1;

    public long GetSamples() => _music?.GetSamples() ?? 0;

    public int GetSamplingRate() => _music?.GetSamplingRate() ?? 0;

    public string GetCueSheetName() => _music?.CueSheetName ?? "";

    public long GetNumPlayedSamples() => _music?.GetNumPlayedSamples().Samples ?? 0;
}
