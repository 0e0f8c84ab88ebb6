namespace Tempolane.Engine;

/// <summary>
/// Keeps the game on a sound card that plays: opens it with larger blocks when it crackles, and looks for another one when it is
/// gone. Until one is found, all sounds go on in silence.
/// </summary>
/// <param name="open">Opens the default card with blocks of that many frames; null when there is none. Called on another thread.</param>
/// <param name="remember">Keeps what the next start shall know of the block.</param>
internal sealed class OutputWatch(AudioSystem audio, BlockSize block, Func<int, IAudioDevice?> open, Action<string> remember) : IDisposable
{
    private const double SecondsBetweenTries = 2;

    private const double StartSeconds = 10;
    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(2);

    private Task<IAudioDevice?>? _opening;
    private double _nextTry = double.NegativeInfinity;
    private string _remembered = block.Memory;
    private double? _started;
    private bool _wantsLarger;
    private bool _wasCut;

    /// <summary>The card has stopped to play, and nobody asked it to.</summary>
    public event Action? Cut;

    /// <param name="now">Seconds of a steady timer.</param>
    public void Update(double now)
    {
        if (_opening != null)
        {
            TakeOpened(now);
        }
        else if (audio.Device is SilentAudioDevice)
        {
            if (now >= _nextTry)
            {
                _opening = Task.Run(() => open(block.Frames));
            }
        }
        else if (!audio.Device.IsPaused)
        {
            Check(audio.Device.Health, now);
        }
    }

    public void Dispose()
    {
        if (_opening != null)
        {
            // One that hangs or has failed must not keep the game from closing.
            if (Task.WaitAny([_opening], LongestFarewell) == 0 && _opening.IsCompletedSuccessfully)
            {
                _opening.Result?.Dispose();
            }

            _opening = null;
        }
    }

    private void TakeOpened(double now)
    {
        if (!_opening!.IsCompleted)
        {
            return;
        }

        var card = _opening.IsCompletedSuccessfully ? _opening.Result : null;
        (_opening, _nextTry) = (null, now + SecondsBetweenTries);
        if (card != null)
        {
            block.Begin();
            audio.MoveTo(card).Dispose();
        }
    }

    private void Check(DeviceHealth health, double now)
    {
        var isCut = health.IsLost || health.IsStuck;
        if (isCut && !_wasCut)
        {
            Log.Info(health.IsLost ? "The sound card is gone" : "The sound card takes nothing");
            Cut?.Invoke();
        }

        _wasCut = isCut;
        if (health.IsLost)
        {
            _wasCut = false;
            OpenAnother();
            return;
        }

        _started ??= now;
        if (!_wantsLarger && block.Observe(now, health.Gaps, health.IsServer, isStarting: now < _started + StartSeconds))
        {
            _wantsLarger = true;
            Log.Info($"The sound had gaps: blocks of {block.Frames} frames from the next quiet moment on");
        }

        if (block.Memory != _remembered)
        {
            remember(_remembered = block.Memory);
        }

        if (_wantsLarger && !audio.IsSongPlaying)
        {
            OpenAnother();
        }
    }

    /// <summary>Closing waits for a sound server that hangs, so no frame does it.</summary>
    private void OpenAnother()
    {
        var old = audio.MoveTo(new SilentAudioDevice());
        _wantsLarger = false;
        _opening = Task.Run(() =>
        {
            old.Dispose();
            return open(block.Frames);
        });
    }
}
