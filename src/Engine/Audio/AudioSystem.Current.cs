namespace Tempolane.Engine;

public sealed partial class AudioSystem
{
    private static AudioSystem? _current;
    private static bool _usesSoundCard;
    private static bool _isMinimised;
    private Loop? _loop;
    private IDisposable? _work;
    private OutputWatch? _watch;

    /// <summary>What the running game plays on. Opened when it is first asked for, so that the first picture need not wait.</summary>
    public static AudioSystem Current
    {
        get
        {
            _current ??= Open();
            _current.FollowLoop();
            return _current;
        }
    }

    /// <summary>Enables real audio output. Without it sound is silent and its time follows the frames.</summary>
    public static void UseSoundCard() => _usesSoundCard = true;

    /// <summary>What sounds does not wait for the player, so it goes on in a minimised window too.</summary>
    public static bool GoesOnUnseen { get; set; }

    /// <summary>Halts all other sound while the window is minimised.</summary>
    public static void Pause(bool paused) => _isMinimised = paused;

    /// <summary>Ends all sound and closes the sound card.</summary>
    public static void Reset()
    {
        _isMinimised = GoesOnUnseen = false;
        _current?.Dispose();
        _current = null;
    }

    /// <summary>Frees the decoded samples of music and voices that are not playing.</summary>
    internal static void CloseIdleStreams() => _current?._banks.ForEach(bank => bank.CloseIdleStreams());

    internal static void Use(AudioSystem audio)
    {
        Reset();
        _current = audio;
        audio.FollowLoop();
    }

    private static string BlockFile => Path.Combine(DataFolder.Path, "sound-block");

    /// <summary>A song is playing that must not be interrupted, not even for a moment.</summary>
    public bool IsSongPlaying { get; set; }

    /// <summary>A song is about to begin, and its first notes must be heard.</summary>
    public bool IsSongReady { get; set; }

    /// <summary>The sound card has fallen silent by itself: it was unplugged, its server ended, or it takes nothing for a second.</summary>
    public static event Action? Cut;

    private static AudioSystem Open()
    {
        if (!_usesSoundCard)
        {
            return new(Assets.FindFile, new SilentAudioDevice());
        }

        var block = BlockSize.Parse(DataFolder.TryReadText(BlockFile), GraphicsDevice.Current is { IsSoftware: true });
        var audio = new AudioSystem(Assets.FindFile, new SilentAudioDevice());
        audio._watch = new OutputWatch(audio, block, SdlAudioDevice.Open, memory => DataFolder.Write(BlockFile, memory).Forget("Remembering the sound's block"));
        audio._watch.Cut += ReportCut;
        audio._watch.Begin(GameTime.RealNow);
        return audio;
    }

    internal static void ReportCut() => Cut?.Invoke();

    private void FollowLoop()
    {
        if (_loop != Loop.Current)
        {
            _work?.Dispose();
            _loop = Loop.Current;
            _work = _loop.On(FrameStep.Posted, () =>
            {
                Device.IsPaused = _isMinimised && !GoesOnUnseen;
                Update(GameTime.RealNow);
                _watch?.Update(GameTime.RealNow);
            });
        }
    }
}
