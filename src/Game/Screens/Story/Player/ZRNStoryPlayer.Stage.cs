/*
 * Unpacks the commands for heroes, pictures, transitions and effects and passes them to the helper
 * that does the work. Each helper is built from the scene fields when it is first needed. RunAsync
 * awaits the hero, transition and still commands, while RunEffect returns as soon as the effect
 * has been started or stopped. Commands that held the script for a hero or a transition end by
 * forgetting taps made meanwhile.
 */
using System.Numerics;
using Tempolane.Engine;
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

// Heroes, pictures, effects and transitions.
public sealed partial class ZRNStoryPlayer
{
    [FromScene] private List<ZRNStoryModel> _models = [];
    [FromScene] private UIImage _bgImage;
    [FromScene] private TransitionManagerCore _transitionManager;
    [FromScene] private SceneObject _transitionRoot;
    [FromScene] private UIImage _stillImage;
    [FromScene] private Transform _effectRoot;
    [FromScene] private Transform _effect3dRoot;
    [FromScene] private PostVolume _bGPostProcess;
    [FromScene] private PostVolume _charaPostProcess;

    /// <summary>
    /// Built on first access, since an initializer cannot read the scene fields. The same helpers
    /// then serve each episode, because Release empties them without replacing them.
    /// </summary>
    private StoryCast Cast => field ??= new StoryCast(_models);
    private StoryPictures Pictures => field ??= new StoryPictures(_bgImage, _stillImage);
    private StoryTransitions Transitions => field ??= new StoryTransitions(_transitionManager);
    private StoryEffects Effects => field ??= new StoryEffects(_effectRoot, _effect3dRoot);
    private StoryPostEffects PostEffects => field ??= new StoryPostEffects(_bGPostProcess, _charaPostProcess);

    public ZRNStoryModel? FindHeroModel(int heroId, int costumeId) => Cast.Find(heroId, costumeId);

    public ZRNStoryModel? FindShowingHeroModel(int heroId) => Cast.FindShowing(heroId);

    private async Task RunHeroAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        var running = Cast.RunAsync(command, token);
        // A command that completed at once took no time, so an earlier tap still counts. After a
        // real wait the tap is forgotten. A failed or cancelled task also comes this way, and the
        // await throws its exception.
        if (!running.IsCompletedSuccessfully)
        {
            await running;
            Pace.ForgetTap();
        }
    }

    private async Task RunTransitionAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        // The script gives milliseconds and the helper takes seconds: 1500 becomes 1.5.
        await Transitions.RunAsync((ZRNStoryCommandTransitionId)command.GetTransitionCommandTransitionId(), command.GetTransitionCommandDurationMillSec() / 1000f, token);
        Pace.ForgetTap();
    }

    private Task RunStillAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        // Values other than Show and Hide do nothing, and the script goes on at once.
        switch ((Param)command.param01)
        {
            case Param.Show:
                // The first two float parameters are the position; param02 and param03 are width
                // and height.
                return Pictures.ShowStillAsync(command.paramStr01, new Vector2(command.floatParams[0], command.floatParams[1]), new Vector2(command.param02, command.param03), token);
            case Param.Hide:
                Pictures.HideStill();
                break;
        }

        return Task.CompletedTask;
    }

    private void RunEffect(ZRNStoryCommandData command)
    {
        switch (command.commandId)
        {
            case Id.Effect2D:
                var place = new Vector2(command.GetEffect2DCommandEffectPositionX(), command.GetEffect2DCommandEffectPositionY());
                Effects.Play2D(command.GetEffect2DCommandEffectIndex(), command.GetEffect2DCommandID(), place, command.GetEffect2DCommandEffectScale());
                break;
            case Id.Effect2DKill:
                // Index and ID have to be those the effect was played with.
                Effects.Stop2D(command.GetEffect2DKillCommandEffectIndex(), command.GetEffect2DKillCommandID());
                break;
            // If the hero is not showing, no case matches and the effect is left out without an
            // error.
            case Id.Effect3D when FindShowingHeroModel(command.GetEffect3DCommandHeroId())?.RootObject is { } hero:
                var fromHero = new Vector3(command.GetEffect3DCommandEffectPositionX(), command.GetEffect3DCommandEffectPositionY(), command.GetEffect3DCommandEffectPositionZ());
                // The hero's position is read once, at the start: a hero at x 2 and an offset of
                // 0.5 put the effect at x 2.5.
                Effects.Play3D(command.GetEffect3DCommandEffectIndex(), command.GetEffect3DCommandID(), hero.Transform.Position + fromHero, command.GetEffect3DCommandEffectScale());
                break;
            case Id.Effect3DKill:
                // Needs no hero, so an effect can also be stopped after its hero has left.
                Effects.Stop3D(command.GetEffect3DKillCommandEffectIndex(), command.GetEffect3DKillCommandID());
                break;
        }
    }
}
