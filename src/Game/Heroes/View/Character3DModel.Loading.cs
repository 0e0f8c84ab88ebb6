using System.Numerics;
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

    /// <summary>True when a load completes, false when one is cancelled.</summary>
    public Observable<bool> Loaded => _loaded;

    /// <summary>False when the load was cancelled or the model is missing.</summary>
    /// <param name="isMain">Has no effect.</param>
    /// <param name="isSubModel">Loads the sub costume.</param>
    public async Task<bool> LoadAsync(bool isMain = true, bool isSubModel = false)
    {
        Unload();
        var cancel = _cancelTokenSource = new CancellationTokenSource();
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
        cancel?.Cancel();
    }

    private async Task<bool> BuildAsync(bool isSubModel, CancellationTokenSource cancel)
    {
        var token = cancel.Token;
        var key = (isSubModel ? SubCostumeModel?.ModelDataAsset : CostumeModel?.ModelDataAsset) ?? "";
        _character = await ResourceManager.RequestInstantiateAsync(key, _root);
        token.ThrowIfCancellationRequested();
        if (_character?.Get<CharacterControllerBase>() is not { } controller)
        {
            Log.Warning($"The hero model \"{key}\" could not be loaded");
            Unload(withCancel: false);
            return false;
        }

        SetShown(false);
        Adopt(controller);
        await LoadItemsAsync(controller, cancel);
        token.ThrowIfCancellationRequested();
        controller.ResetItemActive();
        if (_characterVoice != null)
        {
            _characterVoice.CharacterController = controller;
            await _characterVoice.Load(token);
            token.ThrowIfCancellationRequested();
        }

        await LoadFacialAsync(controller, isSubModel);
        token.ThrowIfCancellationRequested();
        if (_colorController != null)
        {
            await _colorController.LoadColorAsset();
            token.ThrowIfCancellationRequested();
            _colorController.ChangeCharacterLighting();
        }

        await Wait.Frame();
        token.ThrowIfCancellationRequested();
        return true;
    }

    private void Adopt(CharacterControllerBase controller)
    {
        controller.Initialize();
        controller.Object.SetLayerOfTree(_root.Object.Layer);
        CharacterController = controller;
        CharacterFaicialController = controller.Get<CharaFacialController>();
        ReactionNum = controller.GetNumReactions();

        var placement = _useForHeroInfomationAdjust ? controller.Get<CharacterRootParameter>() : null;
        _root.LocalPosition = placement?.ParamForHeroInformationPosition ?? Vector3.Zero;
        _root.LocalScale = new Vector3(placement?.ParamForHeroInformationScale ?? 1);
        if (controller.YushaDialog is { } bubble)
        {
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
            Log.Warning($"{controller.Name} stays without its items: {failure.Message}");
        }
    }

    private async Task LoadFacialAsync(CharacterControllerBase controller, bool isSubModel)
    {
        if (!IsUseFacial)
        {
            return;
        }

        var sceneTypes = _facialSceneTypes;
        var facial = CharacterFacial = Object.GetOrAdd<CharacterFacialProcessor>();
        (facial.Model, facial.Voice, facial.Character) = (this, _characterVoice, controller);
        await facial.Load(HeroModel?.Id ?? 0, sceneTypes, isSubModel);
        facial.Sort(sceneTypes[0]);
        ReactionNum = facial.GetNumReactions(sceneTypes[0]);
    }
}
