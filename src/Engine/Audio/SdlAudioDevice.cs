using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tempolane.Engine;

/// <summary>
/// The sound card. SDL takes the samples and mixes them on a native thread of its own, so nothing that stops managed code
/// can be heard.
/// </summary>
public sealed unsafe class SdlAudioDevice : IAudioDevice
{
    private const double StuckSeconds = 1;
    private const double LostSeconds = 5;
    private const int PulseSeconds = 1;
    private const int PulsesAhead = 600;
    private const int MostTries = 4;
    private static SDL_AudioDeviceID _removed;
    private static int _moves;
    private static volatile bool _isBroken;

    private readonly SDL_AudioDeviceID _device;
    private readonly DeviceClock _clock;
    private readonly GapWatch _gaps;
    private readonly StallWatch _stall = new();
    private readonly PulseServer? _server;
    private readonly int _sampleRate;
    private readonly byte* _silence;
    private readonly int _pulseBytes;
    private readonly SDL_AudioStream* _pulse;
    private readonly List<SdlVoice> _voices = [];
    private readonly Stack<SdlVoice> _ended = [];
    private long _pulsesSent;
    private int _movesHeard;
    private bool _isPaused;
    private bool _isDisposed;

    private SdlAudioDevice(SDL_AudioDeviceID device, PulseServer? server)
    {
        (_device, _server) = (device, server);
        SDL_AudioSpec format;
        int block;
        SDL_GetAudioDeviceFormat(device, &format, &block);
        _sampleRate = format.freq;
        _clock = new DeviceClock(format.freq, block);
        _gaps = new GapWatch(format.freq, block);
        _pulseBytes = format.freq * PulseSeconds * sizeof(short);
        _silence = (byte*)NativeMemory.AllocZeroed((nuint)_pulseBytes);
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = 1, freq = format.freq };
        _pulse = SDL_CreateAudioStream(&spec, &spec);
        SendPulses();
        Bind(_pulse);
        _server?.Follow(() => Taken, format.freq, block);
        Log.Info($"Sound: {SDL_GetCurrentAudioDriver()}, {format.freq} Hz, blocks of {block} frames");
    }

    /// <summary>Held while SDL's audio ends and begins. Polling events reads the same lists, which corrupts memory meanwhile.</summary>
    internal static Lock Restarting { get; } = new();

    public bool IsPaused
    {
        get => _isPaused;
        set
        {
            if (_isPaused != value)
            {
                _isPaused = value;
                _ = value ? SDL_PauseAudioDevice(_device) : SDL_ResumeAudioDevice(_device);
            }
        }
    }

    /// <summary>The frame of the card's time that is heard now.</summary>
    internal double Heard => _clock.Heard;

    /// <summary>Frames that the card has taken since it was opened: the length of a silence that always plays.</summary>
    internal long Taken => ((_pulsesSent * _pulseBytes) - SDL_GetAudioStreamQueued(_pulse)) / sizeof(short);

    internal int DeviceRate => _sampleRate;

    internal SDL_AudioDeviceID Id => _device;

    DeviceHealth IAudioDevice.Health => Health;

    private DeviceHealth Health => new(
        IsLost: _device == _removed || _server is { IsLost: true } || _stall.Seconds > LostSeconds, IsStuck: _stall.Seconds > StuckSeconds,
        IsUnheard: _server is { HasRealOutput: false }, _gaps.Count, IsServer: _server != null, _moves);

    private static double Time => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>The default sound card, or null when there is none.</summary>
    /// <param name="block">How many frames it shall take at a time; what it really does is up to the system.</param>
    public static SdlAudioDevice? Open(int block = BlockSize.Usual)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, block.ToString(CultureInfo.InvariantCulture));

        AlsaMessages.Silence();

        // Before SDL comes to the server, as it only works where there is an output.
        var server = PulseServer.Connect();
        if (server?.KeepOutput() != false && Restart())
        {
            var driver = SDL_GetCurrentAudioDriver();
            if (OperatingSystem.IsLinux() && driver == "pulseaudio")
            {
                PulseThread.Prefer();
            }

            // PipeWire answers like PulseAudio, also when SDL plays without this detour.
            if (driver is not ("pulseaudio" or "pipewire"))
            {
                server?.Dispose();
                server = null;
            }

            var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = AudioSystem.OutputSampleRate };
            var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format);
            if (device != 0)
            {
                return new SdlAudioDevice(device, server);
            }
        }

        _isBroken = true;
        server?.Dispose();
        return null;
    }

    /// <summary>
    /// SDL finds a server that has restarted only when it begins anew. It doesn't where it still works: the main thread then
    /// crashes over each output that goes at this moment.
    /// </summary>
    private static bool Restart()
    {
        lock (Restarting)
        {
            // It ends here and not with the last device, as the main thread may still have to hear from it that this one was lost.
            if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0)
            {
                if (!_isBroken)
                {
                    return true;
                }

                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            }

            (_removed, _isBroken) = (0, false);
            return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
    }

    /// <summary>An output has come or gone. A card of ours that goes found no other one, and SDL lets it play on in silence.</summary>
    internal static void ReportOutput(SDL_AudioDeviceID device, bool isRemoved)
    {
        _moves++;
        _removed = isRemoved ? device : _removed;
    }

    public void Update(double now)
    {
        if (_isPaused)
        {
            _clock.Restart(Time);
            _gaps.Restart();
            _stall.Restart();
            _server?.TakeLatest();
            return;
        }

        if (_server?.TakeLatest() is { } measured)
        {
            _clock.Hear(measured.Time, measured.Taken, measured.HeldBack);
        }

        // The card stands still while it moves to another output.
        if (_movesHeard != _moves)
        {
            _movesHeard = _moves;
            _gaps.Restart();
        }

        SendPulses();
        for (var tries = 1; !TryMeasure(isLast: tries == MostTries); tries++)
        {
        }
    }

    public void Dispose()
    {
        if (_isDisposed)
        {
            return;
        }
        _isDisposed = true;
        _isBroken |= Health is { IsLost: true } or { IsStuck: true };
        _server?.Dispose();

        // It lets go of all streams, which must not be bound any more when they end.
        SDL_CloseAudioDevice(_device);
        foreach (var voice in _ended)
        {
            voice.Destroy();
        }

        SDL_DestroyAudioStream(_pulse);
        NativeMemory.Free(_silence);
    }

    void IAudioDevice.Reserve(int voices)
    {
        _voices.EnsureCapacity(2 * voices);
        _ended.EnsureCapacity(2 * voices);
        while (_ended.Count < voices)
        {
            _ended.Push(new SdlVoice(this));
        }
    }

    IVoice IAudioDevice.CreateVoice(SoundData data, VoiceRange range)
    {
        if (!_ended.TryPop(out var voice))
        {
            voice = new SdlVoice(this);
        }
        voice.Begin(data, range);
        return voice;
    }

    internal void Keep(SdlVoice ended)
    {
        if (_isDisposed)
        {
            ended.Destroy();
        }
        else
        {
            _ended.Push(ended);
        }
    }

    internal void Bind(SDL_AudioStream* stream) => SDL_BindAudioStream(_device, stream);

    internal void Join(SdlVoice voice) => _voices.Add(voice);

    internal void Leave(SdlVoice voice) => _voices.Remove(voice);

    /// <summary>Bound streams and their samples, as they are between two blocks.</summary>
    internal long TakenBetweenBlocks()
    {
        WaitForMixer();
        return Taken;
    }

    /// <summary>Puts silence into a stream that takes samples of this size.</summary>
    internal void PutSilence(SDL_AudioStream* stream, long frames, int bytesPerFrame)
    {
        for (var bytes = frames * bytesPerFrame; bytes > 0; bytes -= _pulseBytes)
        {
            SDL_PutAudioStreamDataNoCopy(stream, (nint)_silence, (int)Math.Min(bytes, _pulseBytes), null, 0);
        }
    }

    /// <summary>Reads the counts of all voices; false when the card took a block meanwhile, so that they don't belong together.</summary>
    private bool TryMeasure(bool isLast)
    {
        var time = Time;
        var taken = Taken;
        WaitForMixer();
        foreach (var voice in _voices)
        {
            voice.Measure(taken);
        }
        WaitForMixer();
        if (Taken != taken && !isLast)
        {
            return false;
        }
        _clock.Observe(time, taken);
        _gaps.Observe(time, taken);
        _stall.Observe(time, taken);
        return true;
    }

    /// <summary>SDL keeps the device locked while it mixes a block, so any question about the device waits for the block's end.</summary>
    private void WaitForMixer() => SDL_GetAudioDeviceGain(_device);

    private void SendPulses()
    {
        if (SDL_GetAudioStreamQueued(_pulse) > PulsesAhead / 2 * _pulseBytes)
        {
            return;
        }
        for (var i = 0; i < PulsesAhead; i++)
        {
            SDL_PutAudioStreamDataNoCopy(_pulse, (nint)_silence, _pulseBytes, null, 0);
            _pulsesSent++;
        }
    }
}
