/*
 * Carries out the commands for the background shake, the still picture, transitions and particle
 * effects on the scene objects themselves. RunTransitionAsync gets an observable from
 * TransitionStep and holds the script until it reports, and RunStillAsync holds it while an image
 * loads. RunEffect and ShakeBackground start their work and return. Effects come from pools that
 * must have been prepared, and the index and ID that rented one also return it.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;
using Step = Vay.ZRNStoryCommandTransitionId;

namespace Vay;

// Background, still picture, transitions and particle effects.
public sealed partial class ZRNStoryPlayer
{
    /// <summary>
    /// RunStillAsync gives the image this long to load before it looks for a sprite.
    /// </summary>
    private const int StillLoadMilliseconds = 300;

    private ParticleSystem? _currentEffect;

    /// <summary>An index that was prepared without a key gives null; one that was never prepared is a script error.</summary>
    private static T? Prepared<T>(Dictionary<int, T?> prepared, int index, string what) where T : class =>
        prepared.TryGetValue(index, out var found) ? found : throw new KeyNotFoundException($"the {what} {index} was not prepared");

    private void ShakeBackground(float strength, CancellationToken token)
    {
        // A shake returns to where it began, so one that still runs has to end first.
        Tween.StopAll(_bgImage.Transform, complete: true);
        // The strength goes to x and y alike, and z stays 0, so the picture shakes in its own
        // plane.
        var shake = Tween.Shake(_bgImage.Transform, 1, new Vector3(strength, strength, 0), vibrato: 10, randomness: 90, fadeOut: true);
        // The script does not wait for the shake, so the token has to stop it when the episode is
        // skipped or aborted.
        token.Register(() => shake.Stop());
    }

    private async Task RunStillAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        // Hiding makes the picture transparent and leaves its sprite in place. Values other than
        // Hide and Show do nothing.
        if ((Param)command.param01 == Param.Hide)
        {
            _stillImage.Color = Color.White.WithAlpha(0);
        }
        else if ((Param)command.param01 == Param.Show)
        {
            _stillImage.LoadImage(command.paramStr01);
            await Wait.Milliseconds(StillLoadMilliseconds, token);
            // Without a sprite the colour, position and size stay as they were, and the script
            // goes on.
            if (_stillImage.Sprite != null)
            {
                _stillImage.Color = Color.White;
                // Set after the wait, together with the colour, so the picture appears in its new
                // place and size.
                _stillImage.Rect.AnchoredPosition = new Vector2(command.floatParams[0], command.floatParams[1]);
                _stillImage.Rect.SizeDelta = new Vector2(command.param02, command.param03);
            }
        }
    }

    private async Task RunTransitionAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        _isTransition = true;
        // The script gives milliseconds, so 1500 becomes 1.5 seconds. A step that TransitionStep
        // does not know gives null, and nothing is waited for.
        if (TransitionStep((Step)command.GetTransitionCommandTransitionId(), command.GetTransitionCommandDurationMillSec() / 1000f) is { } step)
        {
            // The first value ends the wait. FirstAsync throws if the sequence completes without
            // one.
            await step.FirstAsync(token);
        }

        _isTransition = false;
        // Drops a tap made during the transition, so that it does not count for a later wait.
        _touchDetected = false;
    }

    private Observable<Unit>? TransitionStep(Step step, float seconds)
    {
        var manager = _transitionManager;
        switch (step)
        {
            case Step.WhiteOut or Step.WhiteIn or Step.BlackOut or Step.BlackIn:
                // The four fade steps share one transition object, so colour and duration are set
                // anew each time.
                var fade = manager.FindTransition<FadeTransition>()!;
                (fade.Color, fade.Duration) = (step is Step.WhiteOut or Step.WhiteIn ? Color.White : Color.Black, seconds);
                return step is Step.WhiteOut or Step.BlackOut ? manager.OutAsync(fade) : manager.InAsync(fade);
            // The setup step does not use the duration; the CrossFade step that follows sets it.
            case Step.CrossFadeSetup:
                return manager.OutAsync(manager.FindTransition<CrossFadeTransition>()!);
            case Step.CrossFade:
                var crossFade = manager.FindTransition<CrossFadeTransition>()!;
                crossFade.Duration = seconds;
                return manager.InAsync(crossFade);
            case Step.WipeSetup:
                return manager.OutAsync(manager.FindTransition<WipeTransition>()!);
            // The wipe steps have to stay consecutive in the enum and in the order of the wipe
            // directions: WipeUp gives direction 0, the step after it 1.
            case >= Step.WipeUp and <= Step.WipeRight:
                var wipe = manager.FindTransition<WipeTransition>()!;
                (wipe.Direction, wipe.Duration) = (step - Step.WipeUp, seconds);
                return manager.InAsync(wipe);
            default:
                return null;
        }
    }

    private void RunEffect(ZRNStoryCommandData command)
    {
        switch (command.commandId)
        {
            // Prepared throws for an index that was never prepared. One prepared without a key
            // gives null, the guard fails and the command does nothing.
            case Id.Effect2D when Prepared(_effect2dPools, command.GetEffect2DCommandEffectIndex(), "effect")?.Rent(command.GetEffect2DCommandID()) is { } effect:
                _currentEffect = effect;
                // Only x and y come from the script; the effect keeps its own depth.
                effect.Transform.LocalPosition = new Vector3(command.GetEffect2DCommandEffectPositionX(), command.GetEffect2DCommandEffectPositionY(), effect.Transform.LocalPosition.Z);
                effect.Transform.LocalScale = new Vector3(command.GetEffect2DCommandEffectScale());
                effect.Play();
                break;
            case Id.Effect2DKill when Prepared(_effect2dPools, command.GetEffect2DKillCommandEffectIndex(), "effect") is { } pool:
                pool.Return(command.GetEffect2DKillCommandID());
                _currentEffect = null;
                break;
            // The hero is looked up first, so without a showing hero the pool is not asked at all.
            // The place is the hero's plus the offset: (1, 0, 5) and (0, 2, 0) give (1, 2, 5).
            case Id.Effect3D when FindShowingHeroModel(command.GetEffect3DCommandHeroId())?.RootObject is { } hero
                && Prepared(_effect3dPools, command.GetEffect3DCommandEffectIndex(), "effect")?.Rent(command.GetEffect3DCommandID()) is { } effect:
                effect.Transform.Position = hero.Transform.Position
                    + new Vector3(command.GetEffect3DCommandEffectPositionX(), command.GetEffect3DCommandEffectPositionY(), command.GetEffect3DCommandEffectPositionZ());
                effect.Transform.LocalScale = new Vector3(command.GetEffect3DCommandEffectScale());
                effect.Play();
                break;
            case Id.Effect3DKill:
                Prepared(_effect3dPools, command.GetEffect3DKillCommandEffectIndex(), "effect")?.Return(command.GetEffect3DKillCommandID());
                break;
        }
    }
}
