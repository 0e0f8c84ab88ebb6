using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// A place for one hero: a picture of what its own camera films, which fades in and out.
/// The picture is only as wide as a hero and moves with it, so three heroes cost about one screen of pixels.
/// </summary>
public sealed partial class ZRNStoryModel : Component
{
    [FromScene] private ZRNStoryModelUnit _modelUnit;
    [FromScene(Optional = true)] private float _fadeDuration = 0.5f;

    private CameraImage _image = null!;
    private AlphaGroup _canvasGroup = null!;
    private Tween? _canvasTween;
    private State _state;
    private CharacterControllerBase? _characterControllerBase;
    private int _releases;

    public enum ModelTypeEnum { Invalid, Hero, Item }

    private enum State { Invalid, Empty, Loading, Hiding, FadeIn, Showing, FadeOut }

    public ModelTypeEnum ModelType { get; private set; }

    public int ModelId { get; private set; }

    public int CostumeNo { get; private set; }

    public SceneObject? RootObject { get; private set; }

    public bool IsEmpty => _state == State.Empty;

    public bool IsLoading => _state == State.Loading;

    public bool IsIdle => _state is not (State.FadeIn or State.FadeOut);

    public bool IsShowing => _state is State.FadeIn or State.Showing or State.FadeOut;

    /// <summary>Loads a hero, who stays invisible until <see cref="Show"/>. A cancelled or failed load leaves the place empty.</summary>
    /// <param name="optionEnabled">Also loads what the hero can hold.</param>
    public async Task LoadHeroAsync(int heroId, int costumeNo, bool optionEnabled, CancellationToken token)
    {
        if (MasterManager.CostumeInfoMaster.GetCostumeInfo(heroId, costumeNo) is not { } costume)
        {
            return;
        }

        Release();
        (ModelType, ModelId, CostumeNo, _state) = (ModelTypeEnum.Hero, heroId, costumeNo, State.Loading);
        var releases = _releases;
        CharacterControllerBase? controller;
        try
        {
            controller = (await _modelUnit.LoadAsync(costume.ShownModelAsset, token))?.Get<CharacterControllerBase>();
            if (optionEnabled && controller.IsAlive())
            {
                await controller.LoadItemAll();
            }
        }
        catch (OperationCanceledException)
        {
            controller = null;
        }

        // Released meanwhile: the place may belong to another hero by now.
        if (releases != _releases || !this.IsAlive())
        {
            return;
        }

        if (controller == null)
        {
            Release();
            return;
        }

        (_characterControllerBase, RootObject) = (controller, controller.Object);
        TakeOverFace(controller);
        _state = State.Hiding;
    }

    /// <param name="optionEnabled">Has no effect.</param>
    public async Task Show(float posX, float posY, float scale, int motion, int face, bool optionEnabled, CancellationToken token)
    {
        if (_state is State.FadeIn or State.Showing)
        {
            return;
        }

        EnableRender();
        var (body, eye) = (_characterControllerBase!.Transform, _modelUnit.Camera.Transform);
        body.LocalPosition = new Vector3(posX, posY, body.LocalPosition.Z);
        body.LocalScale = new Vector3(scale);
        eye.LocalPosition = eye.LocalPosition with { X = posX };
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = posX * Rect.Height / _modelUnit.ViewHeight };
        PlayMotion(motion, instant: false);
        SetFacial(face);
        _characterControllerBase.ResetItemActive();
        if (await FadeAsync(State.FadeIn, 1, _fadeDuration, token))
        {
            _state = State.Showing;
        }
    }

    public async Task Hide(int fadeOutMillsec, CancellationToken token)
    {
        if (_state is not (State.FadeIn or State.Showing))
        {
            return;
        }

        _canvasTween?.Stop();
        if (fadeOutMillsec <= 0 || await FadeAsync(State.FadeOut, 0, fadeOutMillsec / 1000f, token))
        {
            _state = State.Hiding;
            DisableRender();
        }
    }

    public void Release()
    {
        _releases++;
        DisableRender();
        _canvasTween?.Stop();
        _characterControllerBase.Alive()?.ReleaseItemAll();
        (_characterControllerBase, _lookAtSolver, _charaFacialController, RootObject) = (null, null, null, null);
        StopActing();
        _modelUnit.Release();
        (ModelType, ModelId, CostumeNo, _state, blinkAct) = (ModelTypeEnum.Invalid, 0, 0, State.Empty, false);
    }

    /// <summary>The picture switches its camera on and off.</summary>
    public void EnableRender() => _image.Enabled = true;

    public void DisableRender()
    {
        _canvasGroup.Alpha = 0;
        _image.Enabled = false;
    }

    protected override void OnWake()
    {
        (_image, _canvasGroup, _state) = (Get<CameraImage>()!, Get<AlphaGroup>()!, State.Empty);
        ZRNStoryMessageBroker.OnTap(() => _canvasTween?.Complete()).AddTo(this);
    }

    protected override void OnDestroy()
    {
        _characterControllerBase = null;
        StopActing();
    }

    /// <summary>False when another fade has cut this one, which then must not set the state.</summary>
    private Task<bool> FadeAsync(State during, float alpha, float seconds, CancellationToken token)
    {
        _canvasTween?.Stop();
        _state = during;
        return StoryFade.RunAsync(_canvasTween = Tween.Alpha(_canvasGroup, alpha, seconds), token);
    }
}
