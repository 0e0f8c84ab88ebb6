/*
 * Carries out the hero commands of an episode on a set of reusable models. Load fills an empty
 * model, Show enters it in _showingHeroModels under the hero's id, Direct changes a shown one,
 * Hide takes it off again and Unload frees it. Loading, showing and hiding are started without
 * being awaited; the Show command waits only for a load that is still running.
 */
using Tempolane.Engine;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

// Commands that name a hero who is not loaded, or not on the stage, do nothing.
public sealed partial class ZRNStoryPlayer
{
    private Task RunHeroAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        var heroId = command.GetHeroCommandHeroId();
        // A case whose guard fails falls to the last one: Load of a hero already loaded, or Unload
        // of one still showing, reaches Direct if the hero is on the stage, and Direct has no
        // branch for it.
        switch ((Param)command.GetHeroCommandType())
        {
            case Param.Show:
                return ShowHeroAsync(heroId, command, token);
            case Param.Load when FindHeroModel(heroId, command.GetHeroLoadCommandCostumeId()) == null:
                // With no empty model left, nothing is loaded, and a later Show of this hero and
                // costume finds no model.
                _models.Find(model => model.IsEmpty)?.LoadHeroAsync(heroId, command.GetHeroLoadCommandCostumeId(), (Param)command.GetHeroLoadCommandOption() == Param.On, token).Forget();
                break;
            case Param.Unload when FindHeroModel(heroId, command.GetHeroUnloadCommandCostumeId()) is { IsShowing: false } hidden:
                hidden.Release();
                break;
            case var action when FindShowingHeroModel(heroId) is { } showing:
                Direct(showing, action, command, token);
                break;
        }

        return Task.CompletedTask;
    }

    private async Task ShowHeroAsync(int heroId, ZRNStoryCommandData command, CancellationToken token)
    {
        if (FindHeroModel(heroId, command.GetHeroShowCommandCostumeId()) is not { } model)
        {
            return;
        }

        // The entry is made before the wait below. Its key is the hero alone, so a second costume
        // of the same hero cannot be shown beside the first.
        if (!_showingHeroModels.TryAdd(heroId, model))
        {
            throw new InvalidOperationException($"hero {heroId} is on the stage already");
        }

        if (model.IsLoading)
        {
            await Wait.While(() => model.IsLoading, token);
            _touchDetected = false;
        }

        // The load failed: the lines go on without the figure.
        if (model.IsEmpty)
        {
            // Frees the id, so that a later Show of this hero does not throw.
            _showingHeroModels.Remove(heroId);
            return;
        }

        var config = _storyDataConfig!;
        model.Show(
            config.FindPosition(command.GetHeroShowCommandPositionNo()),
            config.GetHeroYOffset(heroId),
            config.GetHeroScale(heroId),
            command.GetHeroShowCommandMotionNo(),
            command.GetHeroShowCommandFaceNo(),
            (Param)command.GetHeroShowCommandOption() == Param.On,
            token).Forget();
    }

    private void Direct(ZRNStoryModel model, Param action, ZRNStoryCommandData command, CancellationToken token)
    {
        switch (action)
        {
            case Param.Face:
                model.SetFacial(command.GetHeroFaceCommandFaceNo());
                model.StartLipSync(command.GetHeroFaceCommandLipSync());
                break;
            case Param.Eye:
                model.SetFacialEye(command.GetHeroEyeCommandFaceNo());
                model.StartLipSync(command.GetHeroEyeCommandLipSync());
                break;
            case Param.Mouth:
                model.SetFacialMouth(command.GetHeroMouthCommandFaceNo());
                break;
            case Param.Pose:
                model.PlayMotion(command.GetHeroPoseCommandMotionNo(), instant: command.GetHeroPoseCommandIsInstant() == 1);
                break;
            case Param.Hide:
                model.Hide(command.GetHeroHideCommandFadeMillsec(), token).Forget();
                // Removed without waiting for Hide to end, so later commands no longer reach this
                // model and the hero may be shown again.
                _showingHeroModels.Remove(command.GetHeroCommandHeroId());
                break;
            case Param.Orientation:
                model.SetEulerAngleY(_storyDataConfig!.FindOrientation(command.GetHeroOrientaitonCommandOrientationNo()));
                break;
            case Param.LookAt:
                model.SetLookAtTarget(command.GetHeroLookAtCommandTargetIndex());
                break;
            case Param.Item:
                // Only 1 makes the item active; other values of param04 make it inactive.
                model.SetItemActiveAfterWait(command.param03, active: command.param04 == 1, command.param05).Forget();
                break;
        }
    }
}
