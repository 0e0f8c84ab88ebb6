/*
 * Shows a falling number, one step for each run of an animation, and hides itself at the end.
 * Setup comes first, as it sets the animation's speed and state; Play then starts a new run, whose
 * token the loop waits with, and Stop ends it.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Counts down before a paused song goes on.</summary>
public sealed class UnpauseCountDownWidget : Component
{
    [FromScene] private RichText _unpauseCountDownText;
    [FromScene(Optional = true)] private Animator? _animator;
    private int _stateNameHash_play;

    public bool IsEnded => !Count.IsRunning;

    private Lifespan Count => field ??= new(this);

    public void Setup()
    {
        if (_animator.IsAlive())
        {
            // A duration of 0.5 gives speed 2. The lower limit of 0.01 keeps a zero from being
            // divided by, and without settings the speed is 1.
            _animator.Speed = 1 / Math.Max(IngameSettingsAsset.UseAsset?.UnpauseCountDownDuration ?? 1, 0.01f);
            _stateNameHash_play = Animator.Hash("UnpauseCountDownBase");
        }

        Object.SetActive(false);
    }

    public void Play(int startCount)
    {
        Count.Begin();
        _unpauseCountDownText.Enabled = true;
        Object.SetActive(true);
        CountDown(startCount, Count.Token).Forget("The count-down of the resume");
    }

    public void Stop()
    {
        Count.End();
        Object.SetActive(false);
    }

    private async Task CountDown(int startCount, CancellationToken token)
    {
        // From 3 it shows 3, 2, 1; from 0 it goes straight to Stop. Without an animator nothing
        // waits, so the numbers pass at once.
        for (var number = startCount; number > 0; number--)
        {
            _unpauseCountDownText.SetNumber(number);
            if (_animator.IsAlive())
            {
                _animator.Play(_stateNameHash_play);

                // The state that was asked for shows from the next frame on.
                await Wait.Frame(token);
                await Wait.Until(() => _animator.State().NormalizedTime >= 1, token);
            }
        }

        Stop();
    }
}
