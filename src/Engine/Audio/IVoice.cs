namespace Tempolane.Engine;

/// <summary>One sound on a device. It is silent until it is started.</summary>
internal interface IVoice : IDisposable
{
    /// <summary>Seconds of the sound that have been heard, loops counted on; negative while nothing has been heard.</summary>
    double Position { get; }

    bool IsFinished { get; }

    void Start();

    /// <summary>Starts so that the sound begins to the sample with a second of the other one, or at once when that has passed.</summary>
    void StartWith(IVoice other, double second);

    /// <summary>The second of the sound that the device takes next. It will be heard a little later.</summary>
    double Taken { get; }

    /// <summary>It was started, but the device has not come to its beginning.</summary>
    bool IsWaiting { get; }

    void Pause();
    void SetVolume(float volume);

    /// <summary>How fast the sound runs, and with it how high.</summary>
    void SetSpeed(double speed);

    /// <summary>Called once a frame, after the device's own update.</summary>
    void Update();
}

/// <summary>The frames of a sound that are played: from the start to the end, then again from the loop's start when it loops.</summary>
internal readonly record struct VoiceRange(long Start, long End, long LoopStart, bool Loops)
{
    public static VoiceRange Of(SoundData data, SoundCue cue, bool loops, double start)
    {
        var end = loops ? Frame(cue.LoopEnd, data.Frames) : data.Frames;
        var loopStart = Frame(cue.LoopStart, data.Frames);
        return new(Frame(start, end), end, loopStart, loops && loopStart < end);

        long Frame(double second, long most) => (long)Math.Clamp(Math.Round(second * data.SampleRate), 0, most);
    }

    /// <summary>The frame of the file at a position that counts the loops on.</summary>
    public long Wrap(long frame) => !Loops || frame < End ? Math.Min(frame, End) : LoopStart + ((frame - End) % (End - LoopStart));
}
