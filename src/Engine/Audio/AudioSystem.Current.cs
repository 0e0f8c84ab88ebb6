namespace Tempolane.Engine;

public sealed partial class AudioSystem
{
    private static AudioSystem? _current;
    private Loop? _loop;
    private IDisposable? _work;

    /// <summary>
    /// What the running game plays on. It is silent until <see cref="UseSoundCard"/>: in tests its time follows the frames.
    /// </summary>
    public static AudioSystem Current
    {
        get
        {
            _current ??= new(Assets.FindFile, new SilentAudioDevice());
            _current.FollowLoop();
            return _current;
        }
    }

    /// <summary>Called once by the program, before anything plays. Without a sound card the game goes on in silence.</summary>
    public static void UseSoundCard()
    {
        if (SdlAudioDevice.Open() is not { } card)
        {
            Log.Warning("There is no sound card: the game plays in silence");
            return;
        }
        Use(new(Assets.FindFile, card));
    }

    internal static void Use(AudioSystem audio)
    {
        Reset();
        _current = audio;
        audio.FollowLoop();
    }

    /// <summary>Ends all sound and closes the sound card.</summary>
    public static void Reset()
    {
        _current?.Dispose();
        _current = null;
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
