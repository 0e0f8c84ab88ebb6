using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Says when an episode goes on: at a tap, after a time, or by itself in automatic play.</summary>
/// <param name="isPaused">No time passes then.</param>
/// <param name="pause">Told in every frame of a timed wait whether what sounds and moves has to pause.</param>
internal sealed class StoryPace(Func<bool> isPaused, Action<bool> pause, CancellationToken cancellationToken)
{
    private IDisposable? _autoPlayWaitDisposable;
    private IDisposable? _timeWaitDisposable;
    private bool _touchDetected;
    private int _nextWaitTime = ZRNStoryPlayer.AutoPlayWaitTime;
    private bool _autoPlayEnabled;
    private float _autoPlayWaitElapsedTime;
    private bool _isTimeWaiting;
    private float _timeWaitElapsedTime;

    /// <summary>Taps do not count, and automatic play makes none.</summary>
    public bool _tapDisabled { get; set; }

    /// <summary>Only a tap goes on.</summary>
    public bool _isTapWaiting { get; set; }

    /// <summary>Listens to taps until the result is disposed.</summary>
    public IDisposable Begin()
    {
        End();
        ForgetTap();
        return ZRNStoryMessageBroker.OnTap(() => _touchDetected = !_tapDisabled);
    }

    public void End()
    {
        Stop(ref _timeWaitDisposable);
        Stop(ref _autoPlayWaitDisposable);
        _isTapWaiting = _isTimeWaiting = false;
    }

    /// <summary>A tap from before must not end the next wait.</summary>
    public void ForgetTap() => _touchDetected = false;

    public void SetAutoPlay(bool enable)
    {
        if (enable == _autoPlayEnabled)
        {
            return;
        }

        _autoPlayEnabled = enable;
        Stop(ref _autoPlayWaitDisposable);
        if (_isTapWaiting)
        {
            SubscribeAutoPlayWaitTimeIfEnabled(_nextWaitTime);
        }
    }

    /// <summary>Starts the timer that taps in automatic play. It counts the whole seconds of <paramref name="milliseconds"/>.</summary>
    public void SubscribeAutoPlayWaitTimeIfEnabled(int milliseconds)
    {
        _nextWaitTime = milliseconds;
        if (!_autoPlayEnabled || _tapDisabled)
        {
            return;
        }

        _autoPlayWaitElapsedTime = 0;
        var wholeSeconds = milliseconds / 1000;
        Stop(ref _autoPlayWaitDisposable);
        _autoPlayWaitDisposable = EveryFrame(() =>
        {
            if (!isPaused() && (_autoPlayWaitElapsedTime += GameTime.Delta) > wholeSeconds)
            {
                Stop(ref _autoPlayWaitDisposable);
                ZRNStoryMessageBroker.Tap();
            }
        });
    }

    /// <summary>Waits for unpaused time. A tap ends it early, also one that is left over from before.</summary>
    public async Task WaitForTimeAsync(int milliseconds, CancellationToken token)
    {
        _isTimeWaiting = true;
        _timeWaitElapsedTime = 0;
        Stop(ref _timeWaitDisposable);
        _timeWaitDisposable = EveryFrame(() =>
        {
            var paused = isPaused();
            pause(paused);
            if (!paused && (_timeWaitElapsedTime += GameTime.Delta) > milliseconds / 1000f)
            {
                _isTimeWaiting = false;
            }
        });
        await Wait.Until(() => _touchDetected || !_isTimeWaiting, token);
        _isTimeWaiting = false;
        Stop(ref _timeWaitDisposable);
        pause(false);
        ForgetTap();
    }

    /// <summary>Waits for a new tap, so that the tap that completed a line does not also turn the page.</summary>
    public async Task WaitForTapAsync(int autoPlayMilliseconds, CancellationToken token)
    {
        ForgetTap();
        _isTapWaiting = true;
        SubscribeAutoPlayWaitTimeIfEnabled(autoPlayMilliseconds);
        await Wait.Until(() => _touchDetected, token);
        ForgetTap();
        _isTapWaiting = false;
        Stop(ref _autoPlayWaitDisposable);
    }

    private static void Stop(ref IDisposable? wait)
    {
        wait?.Dispose();
        wait = null;
    }

    private IDisposable EveryFrame(Action tick) => Observable.EveryUpdate(cancellationToken).Skip(1).Subscribe(_ => tick());
}
