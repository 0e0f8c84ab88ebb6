using System.Numerics;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>
/// Owns every avatar that has a picture of its own, and the colours that avatars come in. They stand in three rows far from
/// everything else: those of the stage, those of lists, and single ones with a fixed slot.
/// </summary>
public sealed partial class ZRNAvatarManager : Component
{
    private const string TemplateName = "AvatarManager";

    private static ZRNAvatarManager? _instance;

    [FromScene(Optional = true)] private float rootPositionY = -500;
    [FromScene(Optional = true)] private float rootPositionYForUI = -1000;
    [FromScene(Optional = true)] private float rootPositionYForSpUI = -1500;
    [FromScene(Optional = true)] private float rootIntervalX = 20;
    [FromScene] private ZRNAvatarRoot _prefab;
    [FromScene] private Transform _rootForUI;
    [FromScene] private Transform _rootForSpUI;

    private readonly List<ZRNAvatarRoot> _avatarRoots = [];
    private bool _isRenderingEnable = true;

    /// <summary>The only one; it comes with its first use.</summary>
    public static ZRNAvatarManager Instance => _instance.Alive() ?? Assets.Get<SceneTemplate>(TemplateName)!.Instantiate<ZRNAvatarManager>();

    /// <summary>Null where <see cref="Instance"/> would create one: for clean-up code.</summary>
    public static ZRNAvatarManager? Existing => _instance.Alive();

    public int AvatarCount => _avatarRoots.Count;

    /// <summary>Makes the row of the stage exactly this long.</summary>
    /// <param name="textureSize">For new avatars that are shown small: a smaller picture is cheaper to draw.</param>
    public void SetAvatarNum(int num, int? textureSize = null)
    {
        for (var last = _avatarRoots.Count - 1; last >= Math.Max(num, 0); last--)
        {
            _avatarRoots[last].Object.Destroy();
            _avatarRoots.RemoveAt(last);
        }

        while (_avatarRoots.Count < num)
        {
            var root = _prefab.Copy(Transform);
            root.Transform.Position = new Vector3(_avatarRoots.Count * rootIntervalX, rootPositionY, 0);
            root.TextureSize = textureSize ?? root.TextureSize;
            root.SetRenderingEnable(_isRenderingEnable);
            _avatarRoots.Add(root);
        }
    }

    public ZRNAvatarController? GetAvatarController(int index) => _avatarRoots.ElementAtOrDefault(index)?.Controller;

    public RenderTarget? GetRenderTexture(int index) => TextureOf(_avatarRoots.ElementAtOrDefault(index));

    /// <summary>Lets the avatars of the stage be drawn or keep their last pictures; also those that come later.</summary>
    public void SetAvatarRenderingEnable(bool isEnable)
    {
        _isRenderingEnable = isEnable;
        foreach (var root in _avatarRoots)
        {
            root.SetRenderingEnable(isEnable);
        }
    }

    public void ClearAllAvatarObjects()
    {
        SetAvatarNum(0);
        ClearAvatarObjectsForUI();
        ClearAvatarObjectsForSpecialUI();
    }

    public void DestoryAvatar() => SetAvatarNum(0);

    /// <summary>The avatar that is drawn into this texture.</summary>
    internal ZRNAvatarRoot? FindAvatar(Texture? texture) => texture == null
        ? null
        : _avatarRoots.Concat(_uiAvatarRoots).Concat(_specialUiAvatarRoots.OfType<ZRNAvatarRoot>()).FirstOrDefault(root => root.RenderTexture == texture);

    protected override void OnWake()
    {
        if (_instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        _instance = this;
        Object.Keep();
        _rootForUI.Position = new Vector3(0, rootPositionYForUI, 0);
        _rootForSpUI.Position = new Vector3(0, rootPositionYForSpUI, 0);
    }

    private static RenderTarget? TextureOf(ZRNAvatarRoot? root)
    {
        if (root is { IsInitializied: false })
        {
            root.Initialize();
        }

        return root?.RenderTexture;
    }

    private static void ReleaseParts(ZRNAvatarRoot? root)
    {
        root?.Controller.StopLoadAvatarParts();
        root?.Controller.UnloadAllParts(isCache: false);
    }
}
