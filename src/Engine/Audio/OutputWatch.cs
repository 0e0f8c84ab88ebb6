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

    /// <summary>A change of cards is hardly heard. When nothing sounds for longer, the player must know.</summary>
    private const double LongestChange = 1;

    /// <summary>A card that was opened during a longer frame can only be taken after it.</summary>
    private const double LongestFrame = 0.25;
    private const double StartSeconds = 10;

    /// <summary>SDL needs a moment to move the card to another output. Closed meanwhile, it hangs or corrupts memory.</summary>
    private const double MoveSeconds = 1;

    /// <summary>A sound server may hang when the game begins or ends.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(2);

    private Task? _closing;
    private Task<IAudioDevice?>? _opening;
    private double _nextTry = double.NegativeInfinity;
    private string _remembered = block.Memory;
    private double? _started;
    private double _last;
    private double? _changingFor;
    private bool _wantsLarger;
    private bool _isUnheard = true;
    private int _moves;
    private double _movedAt = double.NegativeInfinity;
    private bool _isCut;
    private bool _isLostUntold;

    /// <summary>A song has fallen silent, and nobody asked for it. Raised once until it is heard again.</summary>
    public event Action? Cut;

    /// <summary>Opens the first card. The game starts in silence when that takes long.</summary>
    public void Begin(double now)
    {
        var first = _opening = Task.Run(() => open(block.Frames));
        Task.WaitAny([first], LongestWait);
        TakeOpened(now);
        if (audio.Device is SilentAudioDevice && !first.IsFaulted)
        {
            Log.Warning(first.IsCompleted ? "There is no sound card: the game plays in silence until there is one" : "The sound card takes its time");
        }
    }

    /// <param name="now">Seconds of a steady timer.</param>
    public void Update(double now)
    {
        if (_closing != null)
        {
            // The next card opens in the next frame: SDL still tells this thread of what it has lost.
            _closing = _closing.IsCompleted ? null : _closing;
        }
        else if (_opening != null)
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

        // Only what is missing of the song counts, not a change that began before it.
        _changingFor += audio.IsSongPlaying ? Math.Min(now - _last, LongestFrame) : 0;
        _last = now;
        if (_changingFor > LongestChange || (_isLostUntold && audio.Device is SilentAudioDevice && now < _nextTry))
        {
            ReportCut();
        }
    }

    public void Dispose()
    {
        var card = audio.Device;
        Task.WaitAny([Task.Run(CloseAsync)], LongestWait);

        async Task CloseAsync()
        {
            card.Dispose();
            await (_closing ?? Task.CompletedTask);
            if (_opening != null)
            {
                (await _opening)?.Dispose();
            }
        }
    }

    private void TakeOpened(double now)
    {
        if (!_opening!.IsCompleted)
        {
            return;
        }

        if (_opening.Exception is { InnerException: var failure })
        {
            Log.Once(LogLevel.Error, $"The sound card cannot be opened: {failure}");
        }

        var card = _opening.IsCompletedSuccessfully ? _opening.Result : null;
        (_opening, _changingFor, _nextTry) = (null, null, now + SecondsBetweenTries);
        if (card != null)
        {
            block.Begin();
            audio.MoveTo(card).Dispose();
        }
    }

    private void Check(DeviceHealth health, double now)
    {
        var hasFallenSilent = health.IsUnheard && !_isUnheard;
        if (health.Moves != _moves || hasFallenSilent)
        {
            (_moves, _movedAt) = (health.Moves, now);
        }

        var isMoving = now < _movedAt + MoveSeconds;
        if (health.IsLost && !isMoving)
        {
            Log.Info("The sound card is gone");
            _isLostUntold = true;
            ReportCut();
            OpenAnother(now);
            return;
        }

        // Who starts the game without an output knows that nothing can be heard. Who lost it since hears of it when a song plays.
        _isLostUntold = health.IsUnheard && (_isLostUntold || hasFallenSilent);
        if (health.IsLost || health.IsStuck || _isLostUntold)
        {
            ReportCut();
        }
        else
        {
            _isCut = false;
        }

        _isUnheard = health.IsUnheard;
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

        // While nothing is heard, an output may come at any moment.
        if (_wantsLarger && !isMoving && !health.IsUnheard && audio is { IsSongPlaying: false, IsSongReady: false })
        {
            OpenAnother(now);
        }
    }

    private void ReportCut()
    {
        if (audio.IsSongPlaying && !_isCut)
        {
            (_isCut, _isLostUntold) = (true, false);
            Log.Info("The song has fallen silent");
            Cut?.Invoke();
        }
    }

    /// <summary>Closing waits for a sound server that hangs, so no frame does it.</summary>
    private void OpenAnother(double now)
    {
        var old = audio.MoveTo(new SilentAudioDevice());
        (_wantsLarger, _changingFor, _nextTry) = (false, 0, now);
        _closing = Task.Run(old.Dispose);
    }
}
