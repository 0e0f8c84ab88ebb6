namespace Tempolane.Engine;

public sealed partial class AudioSystem
{
    private static AudioSystem? _current;
    private static bool _usesSoundCard;
    private Loop? _loop;
    private IDisposable? _work;

    /// <summary>What the running game plays on. Opened when it is first asked for, so that the first picture need not wait.</summary>
    public static AudioSystem Current
    {
        get
        {
            _current ??= new(Assets.FindFile, OpenDevice());
            _current.FollowLoop();
            return _current;
        }
    }

    /// <summary>Enables real audio output. Without it sound is silent and its time follows the frames.</summary>
    public static void UseSoundCard() => _usesSoundCard = true;

    /// <summary>Halts all sound while the window is minimised.</summary>
    public static void Pause(bool paused)
    {
        if (_current != null)
        {
            _current.Device.IsPaused = paused;
        }
    }

    /// <summary>Ends all sound and closes the sound card.</summary>
    public static void Reset()
    {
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

    private static IAudioDevice OpenDevice()
    {
        if (_usesSoundCard)
        {
            if (SdlAudioDevice.Open() is { } card)
            {
                return card;
            }
            Log.Warning("There is no sound card: the game plays in silence");
        }
        return new SilentAudioDevice();
    }

    private void FollowLoop()
    {
        if (_loop != Loop.Current)
        {
            _work?.Dispose();
            _loop = Loop.Current;
            _work = _loop.On(FrameStep.Posted, () => Update(GameTime.RealNow));
        }
    }
}
