/*
 * Runs one transition step of an episode on the manager's fade, cross-fade or wipe. RunAsync
 * raises _isTransition, lets TransitionStep configure and start the matching transition, and waits
 * for the first value of the observable it gets back. Cross-fade and wipe are split in two: the
 * setup step sends the transition out, and a later step brings the same one in with its duration.
 */
using R3;
using Tempolane.Engine;
using Step = Vay.ZRNStoryCommandTransitionId;

namespace Vay;

/// <summary>The fades, cross-fades and wipes between two pictures of an episode.</summary>
internal sealed class StoryTransitions(TransitionManagerCore manager)
{
    /// <summary>A step is running; the screen may be half covered.</summary>
    public bool _isTransition { get; private set; }

    /// <summary>Ends when the step has ended; at once for a number that is none.</summary>
    public async Task RunAsync(Step step, float seconds, CancellationToken token)
    {
        _isTransition = true;
        try
        {
            if (TransitionStep(step, seconds) is { } running)
            {
                await running.FirstAsync(token);
            }
        }
        finally
        {
            // Also reached when the token cancels the wait or a step throws, so the flag cannot
            // stay raised.
            _isTransition = false;
        }
    }

    private Observable<Unit>? TransitionStep(Step step, float seconds)
    {
        switch (step)
        {
            case Step.WhiteOut or Step.WhiteIn or Step.BlackOut or Step.BlackIn:
                var fade = manager.FindTransition<FadeTransition>()!;
                (fade.Color, fade.Duration) = (step is Step.WhiteOut or Step.WhiteIn ? Color.White : Color.Black, seconds);
                return step is Step.WhiteOut or Step.BlackOut ? manager.OutAsync(fade) : manager.InAsync(fade);
            case Step.CrossFadeSetup:
                return manager.OutAsync(manager.FindTransition<CrossFadeTransition>()!);
            case Step.CrossFade:
                var crossFade = manager.FindTransition<CrossFadeTransition>()!;
                crossFade.Duration = seconds;
                return manager.InAsync(crossFade);
            case Step.WipeSetup:
                return manager.OutAsync(manager.FindTransition<WipeTransition>()!);
            case >= Step.WipeUp and <= Step.WipeRight:
                // The direction is the distance from WipeUp: WipeUp itself gives 0, the next
                // member 1. Reordering the wipe members of the enum would therefore change the
                // directions.
                var wipe = manager.FindTransition<WipeTransition>()!;
                (wipe.Direction, wipe.Duration) = (step - Step.WipeUp, seconds);
                return manager.InAsync(wipe);
            default:
                return null;
        }
    }
}
