using R3;
using Tempolane.Engine;

namespace Vay;

// Taps, waits, automatic play, pausing and skipping.
public sealed partial class ZRNStoryPlayer
{
    private const float SkipFadeSeconds = 0.5f;

    private readonly SerialDisposable _autoPlayWaitDisposable = new();
    private readonly SerialDisposable _timeWaitDisposable = new();

    private CancellationTokenSource? _playingCancellationTokenSource;
    private SoundManager.PlaybackContext? _voicePlaybackContext;
    private bool _touchDetected;
    private bool _isTapWaiting;
    private int _nextWaitTime = AutoPlayWaitTime;
    private bool _tapDisabled;
    private bool _autoPlayEnabled;
    private float _autoPlayWaitElapsedTime;
    private bool _isTimeWaiting;
    private float _timeWaitElapsedTime;
    private bool _isSkipped;
    private bool _isTransition;

    public bool IsPaused => _menu.IsPauseRequesting || _isSkipped;

    public void SetAutoPlay(bool enable)
    {
        if (enable == _autoPlayEnabled)
        {
            return;
        }

        _autoPlayEnabled = enable;
        _touchDetector.Object.SetActive(!enable);
        _autoPlayWaitDisposable.Disposable = null;
        if (_isTapWaiting)
        {
            SubscribeAutoPlayWaitTimeIfEnabled(_nextWaitTime);
        }
    }

    public void SetTextSpeed(float durationPerChar)
    {
        _messageWindow.SetTextDurationPerChar(durationPerChar);
        _monologue.SetTextDurationPerChar(durationPerChar);
    }

    /// <summary>Covers the screen and ends the episode as if it had been read. Refused during a transition.</summary>
    public void Skip()
    {
        if (_isTransition || !IsPlaying || _isSkipped)
        {
            return;
        }

        _isSkipped = true;
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        SkipAsync().Forget("Skipping the story");

        async Task SkipAsync()
        {
            await TransitionManager.FadeOut(SkipFadeSeconds, Color.White).FirstAsync(_cancellationToken);
            Abort();
        }
    }

    public void Abort()
    {
        if (IsPlaying)
        {
            _playingCompositeDisposable.Clear();
            _playingCancellationTokenSource?.Cancel();
        }
    }

    /// <summary>Starts the timer that taps in automatic play. It counts the whole seconds of <paramref name="WaitTime"/> (milliseconds).</summary>
    public void SubscribeAutoPlayWaitTimeIfEnabled(int WaitTime)
    {
        _nextWaitTime = WaitTime;
        if (!_autoPlayEnabled || _tapDisabled)
        {
            return;
        }

        _autoPlayWaitElapsedTime = 0;
        var wholeSeconds = WaitTime / 1000;
        _autoPlayWaitDisposable.Disposable = EveryFrame(() =>
        {
            if (!IsPaused && (_autoPlayWaitElapsedTime += GameTime.Delta) > wholeSeconds)
            {
                _autoPlayWaitDisposable.Disposable = null;
                ZRNStoryMessageBroker.Tap();
            }
        });
    }

    /// <summary>Plays a voice in place of the one before.</summary>
    public void PlayVoice(string bankName, string cueName)
    {
        _voicePlaybackContext?.Stop();
        _voicePlaybackContext = Sound?.Play(cueName, bankName);
    }

    private IDisposable EveryFrame(Action tick) => Observable.EveryUpdate(_cancellationToken).Skip(1).Subscribe(_ => tick());

    /// <summary>Waits for unpaused time. A tap ends it early, also one that is left over from before.</summary>
    private async Task WaitForTimeAsync(int milliseconds, CancellationToken token)
    {
        _isTimeWaiting = true;
        _timeWaitElapsedTime = 0;
        _timeWaitDisposable.Disposable = EveryFrame(() =>
        {
            PauseVoiceAndEffect(IsPaused);
            if (!IsPaused && (_timeWaitElapsedTime += GameTime.Delta) > milliseconds / 1000f)
            {
                _isTimeWaiting = false;
            }
        });
        await Wait.Until(() => _touchDetected || !_isTimeWaiting, token);
        _isTimeWaiting = false;
        _timeWaitDisposable.Disposable = null;
        PauseVoiceAndEffect(false);
        _touchDetected = false;
    }

    private void PauseVoiceAndEffect(bool isPaused)
    {
        if (!isPaused || _voicePlaybackContext is { IsPlaying: true })
        {
            _voicePlaybackContext?.SetPaused(isPaused);
        }

        if (isPaused && _currentEffect is { IsPlaying: true })
        {
            _currentEffect.Pause();
        }
        else if (!isPaused && _currentEffect is { IsPaused: true })
        {
            _currentEffect.Play();
        }
    }

    /// <summary>Waits for a new tap, so that the tap that completed a line does not also turn the page.</summary>
    private async Task WaitForTapAsync(int autoPlayMilliseconds, CancellationToken token)
    {
        _touchDetected = false;
        _isTapWaiting = true;
        SubscribeAutoPlayWaitTimeIfEnabled(autoPlayMilliseconds);
        await Wait.Until(() => _touchDetected, token);
        _touchDetected = false;
        _isTapWaiting = false;
        _autoPlayWaitDisposable.Disposable = null;
    }
}
