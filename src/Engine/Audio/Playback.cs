namespace Tempolane.Engine;

/// <summary>
/// One playing cue. The object is pooled and reused for other cues under other ids, so code that keeps one
/// must compare the id.
/// </summary>
public sealed class Playback
{
    private const double ShortestRelease = 0.001;
    private IAudioDevice _device = null!;
    private AudioCategory _category = null!;
    private SoundData _data = null!;
    private double _start;
    private bool _loops;
    private bool _isSilent;
    private IVoice? _voice;
    private VoiceRange _range;
    private float _masterVolume;
    private float _volumeSet;
    private double _speedSet;
    private float _fade;
    private bool _isFading;

    // What was heard on earlier devices, and how far the present one counts from it.
    private double _heardBefore;
    private double _shift;
    private (Playback Playback, double Second)? _with;
    private uint _withId;

    internal Playback()
    {
    }

    internal void Begin(uint id, SoundCue cue, AudioPlayer player, AudioSystem audio, bool prepared)
    {
        (_volumeSet, _speedSet, _fade, _isFading) = (-1, 1, 1, false);
        (_heardBefore, _shift) = (-1, 0);
        _masterVolume = audio.MasterVolume;
        (Status, IsPaused) = (PlaybackStatus.Preparing, false);
        Id = id;
        Cue = cue;
        Player = player;
        _device = audio.Device;
        _category = audio.Category(cue.Category);
        _data = cue.Bank.Open(cue);
        _start = player.StartTime;
        _loops = player.Loop || cue.Loop;
        _isSilent = player.ChoosesNothing(cue);
        IsHeld = prepared;
        _with = player.StartWith;
        _withId = _with?.Playback.Id ?? 0;
        Prepare();
    }

    public uint Id { get; private set; }
    public SoundCue Cue { get; private set; } = null!;
    public AudioPlayer Player { get; private set; } = null!;
    public PlaybackStatus Status { get; private set; }
    public bool IsPaused { get; private set; }
    public bool Loops => _loops;

    /// <summary>Prepared and not resumed yet.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>Seconds of the sound that have been heard, loops counted on; negative when there is no time.</summary>
    public double Time => Status != PlaybackStatus.Playing ? -1 : _voice!.Position is >= 0 and var position ? Math.Max(_heardBefore, position + _shift) : _heardBefore;

    /// <summary>The second of the sound that the device takes next, and that is heard a little later.</summary>
    public double TakenTime => Status == PlaybackStatus.Playing ? _voice!.Taken + _shift : -1;

    /// <summary>It was started for a moment that has not come.</summary>
    public bool IsWaiting => _with != null || (Status == PlaybackStatus.Playing && _voice!.IsWaiting);

    /// <summary>The second of the file that is heard; negative when there is none.</summary>
    public double FilePosition => Time < 0 ? -1 : (double)HeardFrame / _data.SampleRate;

    internal AudioCategory Category => _category;
    internal bool IsAudible => Status == PlaybackStatus.Playing && !IsPaused && !IsHeld && Time >= 0;
    internal float Gain => _volumeSet;

    /// <summary>The gain before the player's volume settings and before others make it step back.</summary>
    internal float OwnGain => _isSilent ? 0 : Cue.Volume * Player.Volume * Math.Max(0, _fade);

    /// <summary>False only when frames run faster than a streamed sound is decoded, before its start or after it.</summary>
    internal bool IsDecodedToHere => Status == PlaybackStatus.Preparing
        ? CanStart
        : !IsAudible || HeardFrame >= _data.Frames || _data.DecodedFrom(HeardFrame) > 0;

    private bool CanStart => _data.IsReady(StartFrame);

    private long StartFrame => (long)(Math.Max(0, _start) * Cue.SampleRate);

    /// <summary>The frame of the file; the first one while nothing is heard yet.</summary>
    private long HeardFrame => _range.Wrap(Time < 0 ? _range.Start : (long)(Time * _data.SampleRate));

    public void Pause()
    {
        IsPaused = true;
        _voice?.Pause();
    }

    public void Resume()
    {
        IsPaused = false;
        StartWhenReady();
    }

    /// <summary>Lets a prepared playback sound.</summary>
    public void ResumePrepared()
    {
        IsHeld = false;
        StartWhenReady();
    }

    /// <summary>Lets the sound fade away in its release time, or ends it at once.</summary>
    public void Stop(bool atOnce = false)
    {
        if (atOnce || Player.ReleaseTimeOf(Cue) <= 0 || !IsAudible)
        {
            Remove();
        }
        else
        {
            _isFading = true;
        }
    }

    internal void Update(double elapsed)
    {
        if (Status == PlaybackStatus.Preparing)
        {
            Prepare();
            return;
        }
        if (Status == PlaybackStatus.Removed)
        {
            return;
        }
        _voice!.Update();
        _data.Source?.Follow(HeardFrame, _range);
        if (_isFading && !IsPaused)
        {
            _fade -= (float)(elapsed / Math.Max(ShortestRelease, Player.ReleaseTimeOf(Cue)));
        }
        if (_voice.IsFinished || _fade <= 0)
        {
            Remove();
            return;
        }
        ApplySettings();
    }

    /// <summary>Adds the newest samples that are heard, as one channel, so that the last one ends the span.</summary>
    internal void AddHeard(Span<float> samples, float volume)
    {
        var end = HeardFrame;
        var scale = volume / (short.MaxValue * _data.Channels);
        for (var back = 1; back <= Math.Min(samples.Length, end); back++)
        {
            foreach (var sample in _data.Read(end - back))
            {
                samples[^back] += sample * scale;
            }
        }
    }

    /// <summary>Adds the samples that were heard last, left and right in turn.</summary>
    internal void AddTo(Span<float> samples, float volume)
    {
        var step = _speedSet * _data.SampleRate / AudioSystem.OutputSampleRate;
        var (last, gain) = (HeardFrame - 1, Gain * volume / short.MaxValue);
        for (var back = 0; back < samples.Length / 2 && (int)(back * step) <= last; back++)
        {
            if (_data.Read(last - (int)(back * step)) is { IsEmpty: false } frame)
            {
                samples[^((2 * back) + 2)] += gain * frame[0];
                samples[^((2 * back) + 1)] += gain * frame[^1];
            }
        }
    }

    /// <summary>Goes on where it is on another device.</summary>
    internal void MoveTo(IAudioDevice device)
    {
        _device = device;
        if (Status != PlaybackStatus.Playing)
        {
            return;
        }

        _heardBefore = Time;
        var start = HeardFrame;
        _shift = Time < 0 ? 0 : Time - ((double)start / _data.SampleRate);
        _voice!.Dispose();
        _voice = device.CreateVoice(_data, _range with { Start = start });
        (_volumeSet, _speedSet) = (-1, 1);
        ApplySettings();
        StartWhenReady();
    }

    internal void ApplySettings()
    {
        if (_voice is null)
        {
            return;
        }
        var volume = OwnGain * _category.Gain;
        if (volume != _volumeSet)
        {
            _volumeSet = volume;
            _voice.SetVolume(volume * _masterVolume);
        }
        var speed = Player.Speed(Cue);
        if (speed != _speedSet)
        {
            _speedSet = speed;
            _voice.SetSpeed(speed);
        }
    }

    internal void Remove()
    {
        if (Status == PlaybackStatus.Removed)
        {
            return;
        }
        Status = PlaybackStatus.Removed;
        _voice?.Dispose();
        _voice = null;
        _data.Release();
    }

    private void Prepare()
    {
        _data.Source?.Follow(StartFrame, default);
        if (_data.Failed)
        {
            Remove();
        }
        else if (CanStart)
        {
            _range = VoiceRange.Of(_data, Cue, _loops, _start);
            _voice = _device.CreateVoice(_data, _range);
            Status = PlaybackStatus.Playing;
            ApplySettings();
            StartWhenReady();
        }
    }

    private void StartWhenReady()
    {
        if (IsPaused || IsHeld || _voice == null)
        {
            return;
        }

        if (_with is { } with && with.Playback.Id == _withId && with.Playback is { Status: PlaybackStatus.Playing, _voice: { } other })
        {
            _voice.StartWith(other, with.Second - with.Playback._shift);
        }
        else
        {
            _voice.Start();
        }

        _with = null;
    }
}
