using R3;
using Tempolane.Engine;

namespace Vay;

// Automatic play, pausing and skipping.
public sealed partial class ZRNStoryPlayer
{
    private const float SkipFadeSeconds = 0.5f;

    private CancellationTokenSource? _playingCancellationTokenSource;
    private bool _isSkipped;

    public bool IsPaused => _menu.IsPauseRequesting || _isSkipped;

    private StoryPace Pace => field ??= new StoryPace(() => IsPaused, PauseVoiceAndEffect, DestroyToken);

    public void SetAutoPlay(bool enable)
    {
        _touchDetector.Object.SetActive(!enable);
        Pace.SetAutoPlay(enable);
    }

    public void SetTextSpeed(float durationPerChar)
    {
        _messageWindow.SetTextDurationPerChar(durationPerChar);
        _monologue.SetTextDurationPerChar(durationPerChar);
    }

    /// <summary>Covers the screen and ends the episode as if it had been read. Refused during a transition.</summary>
    public void Skip()
    {
        if (Transitions._isTransition || !IsPlaying || _isSkipped)
        {
            return;
        }

        _isSkipped = true;
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        SkipAsync().Forget("Skipping the story");

        async Task SkipAsync()
        {
            await TransitionManager.FadeOut(SkipFadeSeconds, Color.White).FirstAsync(DestroyToken);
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

    /// <summary>Has automatic play tap after the whole seconds of <paramref name="WaitTime"/> (milliseconds).</summary>
    public void SubscribeAutoPlayWaitTimeIfEnabled(int WaitTime) => Pace.SubscribeAutoPlayWaitTimeIfEnabled(WaitTime);

    /// <summary>Plays a voice in place of the one before.</summary>
    public void PlayVoice(string bankName, string cueName) => _sounds.PlayVoice(bankName, cueName);

    private void PauseVoiceAndEffect(bool isPaused)
    {
        _sounds.SetVoicePaused(isPaused);
        Effects.SetPaused(isPaused);
    }
}
