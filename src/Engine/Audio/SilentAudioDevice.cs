/*
 * Moves voices through their sounds by time alone, without any output. Update turns the time it is
 * given into Step, and each Voice then advances by that Step in its own Update, so the device has
 * to be updated before its voices. A disposed Voice goes onto a stack, from which CreateVoice
 * takes it again and Begin resets it.
 */
namespace Tempolane.Engine;

/// <summary>Takes the place of a missing sound card. Its time is the frame's time, so it can be stepped by hand.</summary>
public sealed class SilentAudioDevice : IAudioDevice
{
    private readonly Stack<Voice> _ended = [];
    private double _now = double.NaN;

    public bool IsPaused { get; set; }

    /// <summary>Seconds that were played in this frame.</summary>
    internal double Step { get; private set; }

    public void Update(double now)
    {
        Step = IsPaused || double.IsNaN(_now) ? 0 : Math.Max(0, now - _now);
        // Moves on during a pause too, or the first step afterwards would contain the whole pause.
        _now = now;
    }

    public void Dispose()
    {
    }

    void IAudioDevice.Reserve(int voices)
    {
        _ended.EnsureCapacity(2 * voices);
        while (_ended.Count < voices)
        {
            _ended.Push(new Voice(this));
        }
    }

    IVoice IAudioDevice.CreateVoice(SoundData data, VoiceRange range)
    {
        if (!_ended.TryPop(out var voice))
        {
            voice = new Voice(this);
        }
        voice.Begin(data, range);
        return voice;
    }

    private sealed class Voice(SilentAudioDevice device) : IVoice
    {
        private SoundData _data = null!;
        private VoiceRange _range;
        private double _position;
        private double _speed;
        private double _wait;
        private bool _started;
        private bool _running;

        /// <summary>
        /// Gives -1 until the voice has started and its wait is over.
        /// </summary>
        public double Position => _started && !IsWaiting ? _position : -1;
        public double Taken => _position;
        public bool IsWaiting => _wait > 0;
        public bool IsFinished => !_range.Loops && _position >= End;

        private double End => (double)_range.End / _data.SampleRate;

        public void Begin(SoundData data, VoiceRange range)
        {
            // Counts as an owner until Dispose, which keeps the samples from being freed.
            _data = data.Own();
            _range = range;
            _position = (double)range.Start / data.SampleRate;
            (_speed, _wait, _started, _running) = (1, 0, false, false);
        }

        public void Start() => _started = _running = true;

        public void StartWith(IVoice other, double second)
        {
            // Sound seconds become real ones: with the other at 1.5, second 2 and speed 2, the
            // wait is 0.25.
            _wait = (second - other.Taken) / ((Voice)other)._speed;
            Start();
        }

        public void Pause() => _running = false;

        public void SetVolume(float volume)
        {
        }

        public void SetSpeed(double speed) => _speed = speed;

        public void Update()
        {
            if (_running)
            {
                // Only what the wait leaves of the step is played: a step of 0.10 with a wait of
                // 0.04 plays 0.06.
                var played = Math.Max(0, device.Step - Math.Max(0, _wait));
                _wait -= device.Step;
                _position += played * _speed;
                // A loop is not wrapped, so its position grows past End.
                _position = _range.Loops ? _position : Math.Min(_position, End);
            }
        }

        public void Dispose()
        {
            _data.Release();
            device._ended.Push(this);
        }
    }
}
