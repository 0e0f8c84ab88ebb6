/*
 * Builds the hero's model together with its voice, chains, light and items, and takes them down
 * again. LoadAsync unloads what is there, waits until an older load has left, and then runs
 * BuildAsync, which starts the parts side by side and joins them. The cancel source in the shared
 * field belongs to the newest load, while the processing flag belongs to the one that is building.
 * Cancelling is cooperative: after its waits a load checks its own token, and LoadAsync turns the
 * exception into a false result.
 */
using System.Diagnostics;
using System.Numerics;
using ExcelAsset;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Loading and unloading. One load runs at a time: a new one cancels the old one and waits for its end.</summary>
public sealed partial class Character3DModel
{
    private readonly Subject<bool> _loaded = new();
    private SceneObject? _character;
    private CancellationTokenSource? _cancelTokenSource;
    private bool _loadProcessing;

    public bool IsLoaded { get; set; }

    public bool IsLoading => _loadProcessing;

    /// <summary>When the latest load was asked for, as a timestamp of the <see cref="Stopwatch"/>.</summary>
    internal long LoadRequestedAt { get; private set; }

    /// <summary>True when a load completes, false when one is cancelled.</summary>
    public Observable<bool> Loaded => _loaded;

    /// <summary>False when the load was cancelled or the model is missing.</summary>
    /// <param name="isMain">Has no effect.</param>
    /// <param name="isSubModel">Loads the sub costume.</param>
    public async Task<bool> LoadAsync(bool isMain = true, bool isSubModel = false)
    {
        LoadRequestedAt = Stopwatch.GetTimestamp();
        Unload();
        // Made after Unload, which cancels and drops the source in the field. The local copy lets
        // this load recognise its own cancelling once a newer load has replaced the field.
        var cancel = _cancelTokenSource = new CancellationTokenSource();
        // The older load clears the flag in its finally block. If a third load is asked for
        // meanwhile, its Unload cancels this source, and this one gives up without having built
        // anything.
        while (_loadProcessing && !cancel.IsCancellationRequested)
        {
            await Wait.Frame();
        }

        if (cancel.IsCancellationRequested)
        {
            _loaded.OnNext(false);
            return false;
        }

        _loadProcessing = true;
        try
        {
            if (!await BuildAsync(isSubModel, cancel))
            {
                // A missing model ends here without a signal on Loaded; only the returned value
                // tells the caller.
                return false;
            }

            IsLoaded = true;
            SetShown(true);
            _cancelTokenSource = null;
            _loaded.OnNext(true);
            return true;
        }
        catch (OperationCanceledException) when (cancel.IsCancellationRequested)
        {
            // The field may already hold the source of a newer load that waits for this one, so it
            // must not be cancelled here.
            Unload(withCancel: false);
            _loaded.OnNext(false);
            return false;
        }
        finally
        {
            _loadProcessing = false;
        }
    }

    public void Unload(bool withCancel = true)
    {
        var cancel = withCancel ? _cancelTokenSource : null;
        _cancelTokenSource = withCancel ? null : _cancelTokenSource;
        CharacterController?.ReleaseItemAll();
        CharacterController?.ReleaseYushaDialog();
        CharacterFacial?.Unload();
        _characterVoice?.Unload();
        _characterVoice?.CharacterController = null;
        ResourceManager.ReleaseInstance(_character);
        (_character, CharacterController, CharacterFaicialController) = (null, null, null);
        (blinkAct, IsLoaded) = (false, false);
        StopBlink();
        // Comes last because cancelling can run waiting code at once, which then finds the fields
        // already cleared.
        cancel?.Cancel();
    }

    private async Task<bool> BuildAsync(bool isSubModel, CancellationTokenSource cancel)
    {
        // Voice, chains and light do not need the model, so all of it loads at once. No load ends before they have.
        var sceneTypes = _facialSceneTypes;
        var model = InstantiateAsync(isSubModel, cancel);
        var rest = Task.WhenAll(_characterVoice?.Load(cancel.Token) ?? Task.CompletedTask, LoadFacialAsync(sceneTypes, isSubModel), _colorController?.LoadColorAsset() ?? Task.CompletedTask);
        var items = Task.CompletedTask;
        try
        {
            if (await model is not { } controller)
            {
                return false;
            }

            items = LoadItemsAsync(controller, cancel);
            await rest;
            // The voice returns normally when cancelled and the chains get no token, so the wait
            // before this can succeed in a cancelled load.
            cancel.Token.ThrowIfCancellationRequested();
            AdoptChains(controller, sceneTypes);
            _colorController?.ChangeCharacterLighting();
            // The frame wait runs beside the items, so even a hero whose items are ready at once
            // gets a frame before they are reset.
            await Task.WhenAll(items, Wait.Frame());
            cancel.Token.ThrowIfCancellationRequested();
            controller.ResetItemActive();
            return true;
        }
        finally
        {
            // Also reached on failure or cancelling. Without it the processing flag could fall
            // while these tasks still run, and the next load would start among them.
            await Task.WhenAll(rest, items);
        }
    }

    private async Task<CharacterControllerBase?> InstantiateAsync(bool isSubModel, CancellationTokenSource cancel)
    {
        var key = (isSubModel ? SubCostumeModel?.ModelDataAsset : CostumeModel?.ShownModelAsset) ?? "";
        // Stored before the token is checked, so that the Unload after a cancelling finds the
        // instance and releases it.
        _character = await ResourceManager.RequestInstantiateAsync(key, _root);
        cancel.Token.ThrowIfCancellationRequested();
        if (_character?.Get<CharacterControllerBase>() is not { } controller)
        {
            Log.Warning($"The hero model \"{key}\" could not be loaded");
            Unload(withCancel: false);
            return null;
        }

        // Stays hidden until LoadAsync shows the finished hero.
        SetShown(false);
        Adopt(controller);
        FrameDrawing.Prepare(_character);
        return controller;
    }

    private void Adopt(CharacterControllerBase controller)
    {
        controller.Initialize();
        controller.Object.SetLayerOfTree(_root.Object.Layer);
        CharacterController = controller;
        _characterVoice?.CharacterController = controller;
        CharacterFaicialController = controller.Get<CharaFacialController>();
        // The motions of the model count first; AdoptChains replaces the number when there are
        // chains.
        ReactionNum = controller.GetNumReactions();

        // Without a placement the root goes back to zero and scale 1, which also clears what the
        // previous hero had set.
        var placement = _useForHeroInfomationAdjust ? controller.Get<CharacterRootParameter>() : null;
        _root.LocalPosition = placement?.ParamForHeroInformationPosition ?? Vector3.Zero;
        _root.LocalScale = new Vector3(placement?.ParamForHeroInformationScale ?? 1);
        if (controller.YushaDialog is { } bubble)
        {
            // An added hero has no camera of its own and borrows the main hero's.
            bubble.Camera = _camera ?? _mainHero?.Camera;
            bubble.SetWorldCamera();
        }
    }

    private static async Task LoadItemsAsync(CharacterControllerBase controller, CancellationTokenSource cancel)
    {
        try
        {
            await controller.LoadItemAll(cancel);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // Items are optional, so a failure costs only them. Cancelling passes through and ends
            // the load.
            Log.Warning($"{controller.Name} stays without its items: {failure.Message}");
        }
    }

    private Task LoadFacialAsync(IReadOnlyList<HeroVoicePattern.SceneType> sceneTypes, bool isSubModel)
    {
        if (sceneTypes.Count == 0)
        {
            return Task.CompletedTask;
        }

        // The component stays on this object between loads and is reused.
        var facial = CharacterFacial = Object.GetOrAdd<CharacterFacialProcessor>();
        (facial.Model, facial.Voice) = (this, _characterVoice);
        return facial.Load(HeroModel?.Id ?? 0, sceneTypes, isSubModel);
    }

    /// <summary>
    /// Runs after both the model and the chains are there. The scene types are those read when the
    /// build began, so a Setup during the load cannot mix two lists.
    /// </summary>
    private void AdoptChains(CharacterControllerBase controller, IReadOnlyList<HeroVoicePattern.SceneType> sceneTypes)
    {
        if (sceneTypes.Count > 0 && CharacterFacial is { } facial)
        {
            facial.Character = controller;
            facial.Sort(sceneTypes[0]);
            ReactionNum = facial.GetNumReactions(sceneTypes[0]);
        }
    }
}
