using SDL;
using static SDL.SDL3;

namespace Tempolane.Engine;

/// <summary>
/// A sound that SDL mixes. It reads the decoded samples where they lie; all that are there are handed over at once. Once it has
/// ended its stream plays other sounds. The stream stays bound to the card: unbound while SDL moves the card to another output,
/// it would keep that one's lock for ever, and the game would stand still.
/// </summary>
internal sealed unsafe class SdlVoice : IVoice
{
    private const int LoopSecondsAhead = 10;
    private const int MostTries = 4;
    private readonly SdlAudioDevice _device;
    private readonly SDL_AudioStream* _stream;
    private SoundData _data = null!;
    private VoiceRange _range;
    private long _next;
    private long _sent;
    private long _silence;
    private bool _isAllSent;
    private bool _isRunning;
    private double _speed;
    private double _position;

    // The frames of the sound that the card had taken when it had taken so many frames of its own time.
    private long _takenOfSound;
    private long _takenOfDevice;

    public SdlVoice(SdlAudioDevice device)
    {
        _device = device;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = 1, freq = device.DeviceRate };
        _stream = SDL_CreateAudioStream(&format, &format);
        device.Bind(_stream);
    }

    public void Begin(SoundData data, VoiceRange range)
    {
        _data = data.Own();
        _range = range;
        _next = range.Start;
        (_sent, _silence, _isAllSent, _isRunning, _position) = (0, 0, false, false, -1);
        (_takenOfSound, _takenOfDevice) = (0, 0);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = data.Channels, freq = data.SampleRate };
        SDL_SetAudioStreamFormat(_stream, &format, &format);
        SetVolume(1);
        SetSpeed(1);
    }

    public double Position => _position;

    public double Taken => (double)(_range.Start + _takenOfSound - _silence) / _data.SampleRate;

    public bool IsWaiting => _isRunning && _takenOfSound < _silence;

    public bool IsFinished => _isAllSent && Queued == 0 && HeardFrames >= _sent;

    private int Queued => SDL_GetAudioStreamQueued(_stream) / _data.BytesPerFrame;

    private double HeardFrames =>
        _takenOfSound - ((_takenOfDevice - _device.Heard) * _speed * _data.SampleRate / _device.DeviceRate);

    public void Start()
    {
        if (!_isRunning)
        {
            Send();
            Run();
        }
    }

    public void StartWith(IVoice other, double second)
    {
        Run();
        for (var tries = 1; tries <= MostTries; tries++)
        {
            var taken = _device.TakenBetweenBlocks();
            var wait = ((SdlVoice)other).DeviceFramesUntil(second, taken);
            _silence = Math.Max(0, (long)Math.Round(wait * _speed * _data.SampleRate / _device.DeviceRate));
            (_sent, _next, _isAllSent) = (0, _range.Start, false);
            (_takenOfSound, _takenOfDevice) = (0, taken);
            Send();
            if (_silence == 0 || _device.TakenBetweenBlocks() == taken)
            {
                return;
            }

            // The card took a block meanwhile, and nobody knows how much of the silence went with it.
            SDL_ClearAudioStream(_stream);
        }

        (_sent, _silence, _next, _isAllSent) = (0, 0, _range.Start, false);
        Send();
    }

    /// <summary>Takes back what the card has not taken.</summary>
    public void Pause()
    {
        if (!_isRunning)
        {
            return;
        }

        _isRunning = false;
        _device.Leave(this);
        SDL_LockAudioStream(_stream);
        var taken = _sent - Queued;
        SDL_ClearAudioStream(_stream);
        SDL_UnlockAudioStream(_stream);
        if (taken < _sent)
        {
            (_sent, _next, _isAllSent) = (taken, _range.Wrap(_range.Start + Math.Max(0, taken - _silence)), false);
        }
    }

    public void SetVolume(float volume) => SDL_SetAudioStreamGain(_stream, volume);

    public void SetSpeed(double speed)
    {
        _speed = speed;
        SDL_SetAudioStreamFrequencyRatio(_stream, (float)speed);
    }

    public void Update()
    {
        if (!_isRunning)
        {
            return;
        }

        Send();
        var heard = Math.Min(HeardFrames, _sent);
        if (heard >= _silence)
        {
            _position = Math.Max(_position, (_range.Start + heard - _silence) / _data.SampleRate);
        }
    }

    public void Dispose()
    {
        Pause();
        _data.Release();
        _device.Keep(this);
    }

    internal void Destroy() => SDL_DestroyAudioStream(_stream);

    /// <summary>Notes how far the sound is. One that has run out keeps its last counts, and the card's time goes on alone.</summary>
    internal void Measure(long takenOfDevice)
    {
        var queued = Queued;
        if (queued > 0)
        {
            _takenOfSound = _sent - queued;
            _takenOfDevice = takenOfDevice;
        }
    }

    private void Run()
    {
        _isRunning = true;
        _takenOfSound = _sent - Queued;
        _takenOfDevice = _device.Taken;
        _device.Join(this);
    }

    /// <summary>How much of its own time the card takes until it comes to a second of this sound.</summary>
    private double DeviceFramesUntil(double second, long takenOfDevice)
    {
        var left = (second * _data.SampleRate) - _range.Start + _silence - _takenOfSound;
        return (left * _device.DeviceRate / (_speed * _data.SampleRate)) + _takenOfDevice - takenOfDevice;
    }

    private void Send()
    {
        if (_sent < _silence)
        {
            _device.PutSilence(_stream, _silence - _sent, _data.BytesPerFrame);
            _sent = _silence;
        }

        while (!_isAllSent)
        {
            while (Math.Min(_range.End - _next, _data.DecodedFrom(_next)) is > 0 and var ready)
            {
                SDL_PutAudioStreamDataNoCopy(_stream, _data.Address(_next), (int)ready * _data.BytesPerFrame, null, 0);
                _sent += ready;
                _next += ready;
            }
            if (_next < Math.Min(_range.End, _data.Frames))
            {
                return;
            }
            if (!_range.Loops || _data.Frames <= _range.LoopStart)
            {
                SDL_FlushAudioStream(_stream);
                _isAllSent = true;
                return;
            }
            if (Queued > LoopSecondsAhead * _data.SampleRate)
            {
                return;
            }
            _next = _range.LoopStart;
        }
    }
}
