using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>The root of every 3D hero: the one place for what the game does to its animator, materials, voice and items.</summary>
public partial class CharacterControllerBase : Component
{
    [FromScene(Optional = true)] private Material?[] _charaMaterials = [];
    [FromScene(Optional = true)] private SceneObject? _shadowObj;
    [FromScene(Optional = true)] private SceneObject? _spotLightObj;
    [FromScene(Optional = true)] private Transform? _characterHips;
    [FromScene(Optional = true)] private SkinnedMesh? _bodyMesh;
    [FromScene(Optional = true)] private LookAtIKController? _lookAtIKController;
    [FromScene(Optional = true)] private VayLipsShape? _vayLipsShape;

    /// <summary>The face, which has the blink shapes.</summary>
    [FromScene(Optional = true)] private SkinnedMesh? _mesh;
    [FromScene(Optional = true)] private bool _breathFlag = true;
    [FromScene(Optional = true)] private CharacterYushaSelifDialog? _yushaDialog;
    private Animator? _animator;
    private CharaFacialController? _facialController;
    private bool _initialized;

    /// <summary>This hero's own materials, the face first; none when it has no materials.</summary>
    public Material?[]? CharaMaterials { get => _charaMaterials.Length == 0 ? null : _charaMaterials; set => _charaMaterials = value ?? []; }

    public SceneObject? ShadowObj { get => _shadowObj; set => _shadowObj = value; }

    public SceneObject? SpotLightObj { get => _spotLightObj; set => _spotLightObj = value; }

    public Transform? CharacterHips { get => _characterHips; set => _characterHips = value; }

    public SkinnedMesh? BodyMesh { get => _bodyMesh; set => _bodyMesh = value; }

    public LookAtIKController? LookAtIKController { get => _lookAtIKController; set => _lookAtIKController = value; }

    public VayLipsShape? VayLipsShape { get => _vayLipsShape; set => _vayLipsShape = value; }

    public SkinnedMesh? mesh { get => _mesh; set => _mesh = value; }

    public RandomBlinkController RandomBlinkController { get; set; } = new();

    public CharacterYushaSelifDialog? YushaDialog => _yushaDialog.Alive();

    public Animator Animator => _animator ??= Object.GetOrAdd<Animator>();

    /// <summary>Where the hips are in the world.</summary>
    public Vector3 Position => _characterHips?.Position ?? Vector3.Zero;

    /// <summary>Runs once, when the hero wakes or when a director asks earlier.</summary>
    public void Initialize()
    {
        if (_initialized)
        {
            return;
        }

        _initialized = true;
        _characterHips ??= Transform.Find("Character_Hips");
        MakeMaterialsOwn();
        _facialController = Object.GetOrAdd<CharaFacialController>();
        _facialController.InitMaterial(_charaMaterials.FirstOrDefault());
        SetupShaderNameIds();
        SetFeverIntensity(0);
        _itemObjects = new (List<ParticleSystem>, SceneObject)?[_attachItems.Count];
        SetupBreathing();
    }

    public void SetLookAtTarget(Transform? target) => _lookAtIKController?.SetTarget(target);

    public void ShowShadowObj(bool isShown) => _shadowObj?.SetActive(isShown);

    public void ShowSpotLight(bool isShown) => _spotLightObj?.SetActive(isShown);

    public void SetYushaDialogText(int x, int y, string text, int textDuration) => YushaDialog?.StartDialogAnim(x, y, text, textDuration);

    public void ReleaseYushaDialog() => YushaDialog?.Release();

    protected override void OnWake()
    {
        Initialize();

        // The animator knows its layers only once it is awake, which it was not for an early Initialize.
        SetupBreathing();
    }

    protected override void OnFirstFrame()
    {
        RandomBlinkController.Init(_mesh);
        if (_vayLipsShape == null)
        {
            return;
        }

        _vayLipsShapes = [.. _vayLipsShape.Object.Components.OfType<VayLipsShape>()];
        for (var i = 0; i < _vayLipsShapes.Length; i++)
        {
            _vayLipsShapes[i]._lopGrupName = $"LipGrup_{i}";
        }

        _facialController?.SetupLipSyncPatternToFacialClipPair(_vayLipsShapes);
    }

    // A bubble that has spoken is no longer below the hero.
    protected override void OnDestroy() => ReleaseYushaDialog();
}
