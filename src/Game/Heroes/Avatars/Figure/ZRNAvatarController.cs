using System.Numerics;
using ExcelAsset;
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

/// <summary>An avatar: bones with a bare body, onto which the parts of a context are loaded, coloured, turned and moved.</summary>
public sealed partial class ZRNAvatarController : Component
{
    private const int MinLoadCapacity = 8;

    private static AvPartsTypeIndex[]? _partsTypeArray;
    private static AvatarContext? _recycleContext;

    [FromScene] private Animator _animator;
    [FromScene] private Transform _rootBone;
    [FromScene] private Transform _bodyBone;
    [FromScene] private Transform _headBone;
    [FromScene] private Transform _frontArmBone;
    [FromScene] private Transform _frontHandBone;
    [FromScene] private Transform _backArmBone;
    [FromScene] private Transform _backHandBone;
    [FromScene] private Transform _frontLegBone;
    [FromScene] private Transform _backLegBone;
    [FromScene] private Transform _floorItemBone;
    [FromScene(Optional = true)] private Camera? _avatarCamera;

    /// <summary>The bare body, which takes the colour of the skin.</summary>
    [FromScene] private ZRNAvatarColorPartsController _skin;
    [FromScene] private SpriteRenderer _headSprite;
    [FromScene] private SpriteRenderer _bodySprite;
    [FromScene] private SpriteRenderer _frontArmSprite;
    [FromScene] private SpriteRenderer _backArmSprite;
    [FromScene] private SpriteRenderer _frontLegSprite;
    [FromScene] private SpriteRenderer _backLegSprite;
    [FromScene(Optional = true)] private List<ZRNAvatarPartsController> _parts = [];

    /// <summary>What the clips want the face to say.</summary>
    [FromScene(Optional = true)] private FaceType _faceType;
    [FromScene(Optional = true)] private AnimationType _AnimationType;

    private ZRNAvatarColorPartsController? _hair;
    private ZRNAvatarFace? _face;
    private string _currentHairState = "";
    private FaceType _currentFaceType;
    private Direction _direction = Direction.Left;
    private AvatarContext? _context;

    /// <summary>A look to fill and to show at once; the avatar keeps a copy.</summary>
    public static AvatarContext RecycleContext => _recycleContext ??= new AvatarContext();

    /// <summary>Wears something.</summary>
    public bool IsUsing => _context is { IsEmpty: false };

    /// <summary>The avatar editor tries looks on it. Whoever hears what the player wears leaves it alone.</summary>
    public bool IsBeingEdited { get; set; }

    public bool IsLoadingResources => _loadingTasks.Exists(load => !load.IsCompleted);

    /// <summary>Grows whenever the avatar looks different, so that a still one is drawn only then.</summary>
    internal int LookVersion { get; private set; }

    internal bool IsMoving => _animator.IsActiveAndEnabled;

    public static void CleanupReusableVariables()
    {
        _partsTypeArray = null;
        _recycleContext = null;
    }

    public AvatarContext? GetContext() => _context;

    public AvatarContext? GetCopyContext() => _context?.CreateCopy();

    public void CopyContextTo(ref AvatarContext? target)
    {
        if (_context != null)
        {
            _context.CopyTo(ref target);
            return;
        }

        target ??= new AvatarContext();
        target.Reset();
    }

    public bool IsContextEquals(AvatarContext? context) => _context?.IsEquals(context) ?? context == null;

    public void SetActiveLegs(bool isActive)
    {
        _frontLegBone.Object.SetActive(isActive);
        _backLegBone.Object.SetActive(isActive);
        MarkChanged();
    }

    public void SetAvatarCamera(Camera camera) => _avatarCamera = camera;

    /// <summary>Without its camera the avatar keeps the picture that was last taken of it.</summary>
    public void SetActiveAvatarCamera(bool isActive) => _avatarCamera.Alive()?.Object.SetActive(isActive);

    /// <summary>Turns the whole figure; pictures that belong to one side change over.</summary>
    public void SetDirection(Direction direction)
    {
        if (direction == Direction.None)
        {
            return;
        }

        _direction = direction;
        var scale = Transform.LocalScale;
        var side = direction == Direction.Right ? -1 : 1;
        if (scale.X != side)
        {
            Transform.LocalScale = new Vector3(side, scale.Y, scale.Z);
            MarkChanged();
        }

        foreach (var part in _parts)
        {
            if (part.Direction != direction)
            {
                part.SetDirection(direction);
                MarkChanged();
            }
        }
    }

    /// <summary>Shows an expression until the next frame, when the one that the clips want comes back.</summary>
    public void SetFaceType(FaceType type)
    {
        if (_currentFaceType != type)
        {
            _currentFaceType = type;
            _face.Alive()?.SetFaceId((int)type);
            MarkChanged();
        }
    }

    protected override void OnFirstFrame() => PlayAtAnyTime();

    protected override void OnUpdate()
    {
        SetFaceType(_faceType);
        SetDirection(_direction);
    }

    protected override void OnDestroy() => CancelLoadingToken();

    private void MarkChanged() => LookVersion++;
}
