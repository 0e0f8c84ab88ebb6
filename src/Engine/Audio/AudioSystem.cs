namespace Tempolane.Engine;

/// <summary>Plays cues from sound banks on a device. Used from the main thread; decoding and mixing happen on others.</summary>
public sealed partial class AudioSystem : IDisposable
{
    public const int OutputSampleRate = 48000;

    private readonly Func<string, string?> _findFile;
    private readonly List<SoundBank> _banks = [];
    private readonly List<Playback> _playbacks = new(64);

    /// <summary>A pool of finished playbacks: a song plays thousands of short sounds.</summary>
    private readonly Stack<Playback> _ended = new(64);
    private readonly Dictionary<string, AudioCategory> _categories = [];
    private readonly Dictionary<string, AudioBus> _buses = [];
    private uint _lastId;
    private double _now = double.NaN;
    private int _reserved;

    /// <param name="findFile">Gives the path of a file by its bare name: names come from data and are never joined into a path.</param>
    public AudioSystem(Func<string, string?> findFile, IAudioDevice device)
    {
        _findFile = findFile;
        Device = device;
        AudioMix.Load(this, findFile);
    }

    public IAudioDevice Device { get; private set; }

    /// <summary>What plays, is paused, prepared or still being decoded, oldest first.</summary>
    public IReadOnlyList<Playback> Playbacks => _playbacks;

    /// <summary>Scales all that goes to the device, so that sounds can add up without clipping. Buses listen before it.</summary>
    public float MasterVolume { get; internal set; } = 1;

    internal long FrameCount { get; private set; }

    /// <summary>Once a frame, before anything reads a playing time.</summary>
    /// <param name="now">The frame's time in seconds, which a silent device follows.</param>
    public void Update(double now)
    {
        var elapsed = double.IsNaN(_now) ? 0 : Math.Max(0, now - _now);
        _now = now;
        FrameCount++;
        Device.Update(now);
        foreach (var bank in _banks)
        {
            var wasLoaded = bank.Status == BankStatus.Loaded;
            bank.Update();
            for (var i = 0; !wasLoaded && bank.Status == BankStatus.Loaded && i < bank.Cues.Count; i++)
            {
                // Made now rather than when the cue is first played.
                Category(bank.Cues[i].Category);
            }
        }
        foreach (var category in _categories.Values)
        {
            category.Update(elapsed);
            category.Sounding = 0;
        }
        for (var i = 0; i < _playbacks.Count; i++)
        {
            var playback = _playbacks[i];
            playback.Update(elapsed);
            if (playback.IsAudible)
            {
                playback.Category.Sounding++;
            }
        }
        ForgetEnded();
    }

    /// <summary>Starts to load a bank. A bank that does not exist or is damaged ends as failed.</summary>
    public SoundBank Load(string name, bool streamed = false) => Load(name, SoundFiles.On(_findFile), streamed);

    /// <summary>Loads a bank from zip files outside the game's own, such as downloaded ones.</summary>
    public SoundBank LoadPackage(string name, IReadOnlyList<string> packages, bool streamed = false) =>
        Load(name, SoundFiles.In(packages), streamed);

    /// <summary>Ends what still plays from the bank and gives its memory back.</summary>
    public void Unload(SoundBank bank)
    {
        if (_banks.Remove(bank))
        {
            foreach (var playback in _playbacks)
            {
                if (playback.Cue.Bank == bank)
                {
                    playback.Remove();
                }
            }
            bank.Unload();
        }
    }

    public AudioCategory Category(string name)
    {
        if (!_categories.TryGetValue(name, out var category))
        {
            _categories.Add(name, category = new(name));
        }
        return category;
    }

    public AudioBus Bus(string name)
    {
        if (!_buses.TryGetValue(name, out var bus))
        {
            _buses.Add(name, bus = new(this, name));
        }
        return bus;
    }

    /// <summary>Prepares for this many sounds at once, so that starting them allocates nothing.</summary>
    public void Reserve(int sounds)
    {
        _reserved = Math.Max(_reserved, sounds);
        Device.Reserve(sounds);
        while (_ended.Count < sounds)
        {
            _ended.Push(new Playback());
        }
    }

    /// <summary>Lets everything go on where it is on another device.</summary>
    /// <returns>The old device, which the caller closes.</returns>
    internal IAudioDevice MoveTo(IAudioDevice device)
    {
        var old = Device;
        device.IsPaused = old.IsPaused;
        device.Reserve(_reserved);
        Device = device;
        foreach (var playback in _playbacks)
        {
            playback.MoveTo(device);
        }

        return old;
    }

    /// <summary>A bus of its own for the playbacks that the caller chooses.</summary>
    public AudioBus Listen(Func<Playback, bool> hears) => new(this, "", hears);

    /// <summary>What was heard in the last seconds, all sounds added up as the card gets them: left and right in turn.</summary>
    public float[] Heard(double seconds)
    {
        var samples = new float[2 * Math.Max(1, (int)Math.Round(seconds * OutputSampleRate))];
        foreach (var playback in _playbacks.Where(playback => playback.IsAudible))
        {
            playback.AddTo(samples, MasterVolume);
        }

        return samples;
    }

    public float GetVolume(string category) => Category(category).Volume;

    /// <summary>Sets the volume of a category, also for what it plays already.</summary>
    public void SetVolume(string category, float volume)
    {
        Category(category).Volume = volume;
        foreach (var playback in _playbacks)
        {
            playback.ApplySettings();
        }
    }

    public Playback? Find(uint playbackId)
    {
        foreach (var playback in _playbacks)
        {
            if (playback.Id == playbackId)
            {
                return playback;
            }
        }
        return null;
    }

    public void Dispose()
    {
        _playbacks.ForEach(playback => playback.Remove());
        _playbacks.Clear();
        _banks.ForEach(bank => bank.Unload());
        _banks.Clear();
        _work?.Dispose();
        _watch?.Dispose();
        Device.Dispose();
    }

    private SoundBank Load(string name, SoundFiles files, bool streamed)
    {
        var bank = new SoundBank(name, files, streamed);
        _banks.Add(bank);
        return bank;
    }

    internal Playback Start(SoundCue cue, AudioPlayer player, bool prepared)
    {
        if (!_ended.TryPop(out var playback))
        {
            playback = new Playback();
        }
        playback.Begin(++_lastId, cue, player, this, prepared);
        _playbacks.Add(playback);
        return playback;
    }

    private void ForgetEnded()
    {
        var kept = 0;
        for (var i = 0; i < _playbacks.Count; i++)
        {
            var playback = _playbacks[i];
            if (playback.Status == PlaybackStatus.Removed)
            {
                playback.Player.Forget(playback);
                _ended.Push(playback);
            }
            else
            {
                _playbacks[kept++] = playback;
            }
        }
        _playbacks.RemoveRange(kept, _playbacks.Count - kept);
    }

    internal void StopAll(AudioPlayer player)
    {
        foreach (var playback in _playbacks)
        {
            if (playback.Player == player)
            {
                playback.Remove();
            }
        }
    }
}
