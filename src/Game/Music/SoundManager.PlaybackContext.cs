using Tempolane.Engine;

namespace Vay;

public sealed partial class SoundManager
{
    /// <summary>The handle of one playback.</summary>
    public sealed class PlaybackContext : IDisposable
    {
        private SoundCue? _cue;
        private Playback? _playback;

        /// <summary>An empty handle, for callers who play on players of their own and fill it in.</summary>
        public PlaybackContext()
        {
        }

        internal PlaybackContext(SoundCue cue, AudioPlayer player, bool useAudioSync, bool prepares)
        {
            _cue = cue;
            AudioPlayer = player;
            CueName = cue.Name;
            CueSheetName = cue.Bank.Name;
            UseAudioSync = useAudioSync;
            length = cue.Length > 0 ? (long)(cue.Length * 1000) : -1;
            Follow(prepares ? player.Prepare(cue) : player.Play(cue));
        }

        public string CueSheetName { get; set; } = "";
        public string CueName { get; set; } = "";
        public AudioPlayer? AudioPlayer { get; set; }

        /// <summary>Names the playback; another one after each restart.</summary>
        public uint PlaybackId { get; set; }

        /// <summary>The time is the one that is heard. Ours always is.</summary>
        public bool UseAudioSync { get; set; }

        /// <summary>The cue's length in milliseconds, −1 when it is unknown.</summary>
        public long length { get; set; } = -1;

        public string BankName { get; set; } = "";
        public int LipSyncPattern { get; set; }
        public int CuePriority { get; set; }

        public PlaybackStatus status => Playback?.Status ?? PlaybackStatus.Removed;

        public bool IsPlaying => status == PlaybackStatus.Playing;

        public bool IsPlayEnd => status switch
        {
            PlaybackStatus.Preparing => false,
            PlaybackStatus.Removed => true,
            _ => length >= 0 && !Playback!.Loops && SequencePosition >= length,
        };

        private long SequencePosition => Playback is { FilePosition: >= 0 and var second } ? (long)(second * 1000) : -1;

        internal Playback? Playback
        {
            get
            {
                if (_playback?.Id != PlaybackId)
                {
                    _playback = AudioSystem.Current.Find(PlaybackId);
                }
                return _playback;
            }
        }

        /// <param name="ignoresReleaseTime">Cuts the sound off in place of fading it.</param>
        public void Stop(bool ignoresReleaseTime = false) => Playback?.Stop(atOnce: ignoresReleaseTime);

        public void SetPaused(bool isPaused)
        {
            if (isPaused)
            {
                Playback?.Pause();
            }
            else
            {
                Playback?.Resume();
            }
        }

        /// <summary>Lets a prepared cue sound.</summary>
        public void ResumeFromPrepared() => Playback?.ResumePrepared();

        /// <summary>Stops the playback and starts the cue again from that second, as a new playback.</summary>
        public void RestartFrom(double second)
        {
            if (_cue is null || AudioPlayer is null)
            {
                return;
            }
            Stop();
            AudioPlayer.StartTime = Math.Truncate(second * 1000) / 1000;
            Follow(AudioPlayer.Play(_cue));
        }

        public void RestartFrom(float second) => RestartFrom((double)second);

        public void SetVolume(float volume)
        {
            if (Player is { } player)
            {
                player.Volume = volume;
            }
        }

        /// <param name="time_ms">How long the sound fades when it is stopped.</param>
        public void SetEnvelopeReleaseTime(float time_ms)
        {
            if (Player is { } player)
            {
                player.ReleaseTime = time_ms / 1000;
            }
        }

        public void SetControlValue(string controlName, float value) => Player?.SetControl(controlName, value);

        public void SetSelector(string selector, string label) => Player?.Select(selector, label);

        /// <summary>Seconds of the cue that have been heard; negative while there is no time yet.</summary>
        public float GetCurrentPlayTime() => (float)ExactPlayTime;

        /// <summary>The same without the rounding.</summary>
        public double ExactPlayTime => Playback?.Time ?? -1;

        /// <summary>Milliseconds; negative when there is no time.</summary>
        public long GetTime() => Playback is { Time: >= 0 and var time } ? (long)(time * 1000) : -1;

        public (long Samples, int SamplingRate) GetNumPlayedSamples() =>
            Playback is { Time: >= 0 } playback ? ((long)(playback.Time * playback.Cue.SampleRate), playback.Cue.SampleRate) : (0, 0);

        /// <summary>The number of samples of the whole cue.</summary>
        public long GetSamples() => FindCue()?.Frames ?? 0;

        public int GetSamplingRate() => FindCue()?.SampleRate ?? 0;

        /// <summary>How much of the cue has been played, from 0 to 1.</summary>
        public float GetSequenceProgress()
        {
            if (IsPlayEnd)
            {
                return 1;
            }
            return IsPlaying && length > 0 ? Math.Max(0, SequencePosition) / (float)length : 0;
        }

        public void Dispose() => AudioPlayer?.Dispose();

        internal void StopUnlessRemoved()
        {
            if (status != PlaybackStatus.Removed)
            {
                Stop();
            }
        }

        private AudioPlayer? Player => AudioPlayer ?? Playback?.Player;

        private SoundCue? FindCue() => Instance.Alive()?.FindCue(CueName, CueSheetName);

        private void Follow(Playback playback)
        {
            _playback = playback;
            PlaybackId = playback.Id;
        }
    }
}
