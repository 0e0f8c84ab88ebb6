/*
 * Carries out the hero commands of an episode on a given list of models, which are filled and
 * emptied again rather than created here. RunAsync handles loading, unloading and showing itself
 * and passes other actions to Direct, provided the hero is in _showingHeroModels. Loading and
 * unloading look for a hero in a certain costume, while the stage knows only the hero. SetUp has
 * to come before the first Show, which takes position, offset and scale from the configuration.
 */
using Tempolane.Engine;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

/// <summary>
/// The heroes of an episode, each in a place of their own. Commands that name a hero who is not loaded, or not on the stage, do nothing.
/// </summary>
internal sealed class StoryCast(List<ZRNStoryModel> models)
{
    /// <summary>
    /// The key is the hero without the costume, so a hero can be on the stage in one costume at a
    /// time.
    /// </summary>
    private readonly Dictionary<int, ZRNStoryModel> _showingHeroModels = [];
    private ZRNStoryDataConfig _storyDataConfig = new();

    /// <summary>Nobody is coming or going.</summary>
    public bool IsIdle => models.TrueForAll(static model => model.IsIdle);

    public void SetUp(ZRNStoryDataConfig config)
    {
        _storyDataConfig = config;
        foreach (var model in models)
        {
            model.SetEyeTargets(config.LookAtTargetDefines);
            model.LipSpeedMillisec = config.LipSpeedMillisec;
        }
    }

    /// <summary>
    /// The costume has to match too, so the same hero in two costumes takes up two models.
    /// </summary>
    public ZRNStoryModel? Find(int heroId, int costumeId) =>
        models.Find(model => model.ModelType == ZRNStoryModel.ModelTypeEnum.Hero && model.ModelId == heroId && model.CostumeNo == costumeId);

    public ZRNStoryModel? FindShowing(int heroId) => _showingHeroModels.GetValueOrDefault(heroId);

    /// <summary>Takes the first free place. A hero for whom there is none stays away.</summary>
    public Task LoadAsync(int heroId, int costumeId, bool optionEnabled, CancellationToken token) =>
        models.Find(model => model.IsEmpty)?.LoadHeroAsync(heroId, costumeId, optionEnabled, token) ?? Task.CompletedTask;

    /// <summary>Nobody is on the stage.</summary>
    public void Begin() => _showingHeroModels.Clear();

    /// <summary>Only a hero who is still loading is waited for.</summary>
    public Task RunAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        var heroId = command.GetHeroCommandHeroId();
        // A case whose guard fails is passed over, and the last one may then match. Loading a
        // showing hero again in the same costume thus reaches Direct, which has no case for it and
        // does nothing.
        switch ((Param)command.GetHeroCommandType())
        {
            case Param.Show:
                return ShowAsync(heroId, command, token);
            case Param.Load when Find(heroId, command.GetHeroLoadCommandCostumeId()) == null:
                // Not awaited, so the following commands run during the load. ShowAsync does the
                // waiting if the hero is needed sooner.
                LoadAsync(heroId, command.GetHeroLoadCommandCostumeId(), (Param)command.GetHeroLoadCommandOption() == Param.On, token).Forget();
                break;
            // A model that is showing is kept; the hero has to be hidden before an unload has any
            // effect.
            case Param.Unload when Find(heroId, command.GetHeroUnloadCommandCostumeId()) is { IsShowing: false } hidden:
                hidden.Release();
                break;
            case var action when FindShowing(heroId) is { } showing:
                Direct(showing, action, command, token);
                break;
        }

        return Task.CompletedTask;
    }

    public void Release()
    {
        // Empties the map first, so that it does not refer to models that have been released.
        Begin();
        models.ForEach(model => model.Release());
    }

    private async Task ShowAsync(int heroId, ZRNStoryCommandData command, CancellationToken token)
    {
        if (Find(heroId, command.GetHeroShowCommandCostumeId()) is not { } model)
        {
            return;
        }

        // The hero is entered before the wait below, so a second Show fails even while the model
        // is still loading. A Show in another costume fails as well.
        if (!_showingHeroModels.TryAdd(heroId, model))
        {
            throw new InvalidOperationException($"hero {heroId} is on the stage already");
        }

        if (model.IsLoading)
        {
            await Wait.While(() => model.IsLoading, token);
        }

        // The load failed: the lines go on without the figure.
        if (model.IsEmpty)
        {
            // Takes back the entry made before the wait. Later actions for this hero then find
            // nobody, and another Show does not count as a double.
            _showingHeroModels.Remove(heroId);
            return;
        }

        // The task of Show is let go, so the script waits for the load but not for the figure to
        // finish appearing.
        model.Show(
            _storyDataConfig.FindPosition(command.GetHeroShowCommandPositionNo()),
            _storyDataConfig.GetHeroYOffset(heroId),
            _storyDataConfig.GetHeroScale(heroId),
            command.GetHeroShowCommandMotionNo(),
            command.GetHeroShowCommandFaceNo(),
            (Param)command.GetHeroShowCommandOption() == Param.On,
            token).Forget();
    }

    /// <summary>
    /// Starts the action and returns without waiting, even for a fade. Actions without a case are
    /// ignored.
    /// </summary>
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
                // Only 1 means instant; any other number plays the motion in the ordinary way.
                model.PlayMotion(command.GetHeroPoseCommandMotionNo(), instant: command.GetHeroPoseCommandIsInstant() == 1);
                break;
            case Param.Hide:
                model.Hide(command.GetHeroHideCommandFadeMillsec(), token).Forget();
                // The hero leaves the map when the fade starts, not when it ends. From then on
                // other actions pass the hero by, and the same hero may be shown again.
                _showingHeroModels.Remove(command.GetHeroCommandHeroId());
                break;
            case Param.Orientation:
                model.SetEulerAngleY(_storyDataConfig.FindOrientation(command.GetHeroOrientaitonCommandOrientationNo()));
                break;
            case Param.LookAt:
                model.SetLookAtTarget(command.GetHeroLookAtCommandTargetIndex());
                break;
            case Param.Item:
                // The item is switched on only if param04 is exactly 1, and off for any other
                // number.
                model.SetItemActiveAfterWait(command.param03, active: command.param04 == 1, command.param05).Forget();
                break;
        }
    }
}
