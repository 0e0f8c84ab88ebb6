/*
 * Creates, finds, undresses and destroys the avatars for screens, all copied from one prefab and
 * set side by side at multiples of rootIntervalX. Those of lists are numbered in the order of
 * their creation, while special ones are made at the first request and kept in an array by slot.
 * Destroying avatars here goes together with emptying their places, so that later lookups do not
 * find a destroyed one.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

// Avatars on screens: those of lists, and single ones that outlive any list.
public sealed partial class ZRNAvatarManager
{
    private readonly List<ZRNAvatarRoot> _uiAvatarRoots = [];
    private readonly ZRNAvatarRoot?[] _specialUiAvatarRoots = new ZRNAvatarRoot?[(int)SpSlot.MAX];

    /// <summary>Whose single avatar it is.</summary>
    public enum SpSlot
    {
        FriendMenuHeader,
        InviteNoticeIDRoom,
        InviteNoticeLetsPlay,
        GroupExistLetsPlay,
        ProfileCard,
        /// <summary>
        /// Not a slot: its value, 5, is the length of the slot array, so it has to stay last.
        /// </summary>
        MAX,
    }

    public int AvatarCountForUI => _uiAvatarRoots.Count;

    /// <summary>Adds an avatar that stands still, and gives its number.</summary>
    public int AddAvatarObjectForUI()
    {
        var root = _prefab.Copy(_rootForUI);
        // The count is read before the avatar joins the list, so the third one stands at 2 *
        // rootIntervalX and gets the number 2.
        root.Transform.LocalPosition = new Vector3(_uiAvatarRoots.Count * rootIntervalX, 0, 0);
        root.Controller.StopAnimationAtInitialState();
        _uiAvatarRoots.Add(root);
        return _uiAvatarRoots.Count - 1;
    }

    /// <summary>
    /// An index outside the list gives null instead of an exception.
    /// </summary>
    public ZRNAvatarController? GetAvatarControllerForUI(int index) => _uiAvatarRoots.ElementAtOrDefault(index)?.Controller;

    public RenderTarget? GetRenderTextureForUI(int index) => TextureOf(_uiAvatarRoots.ElementAtOrDefault(index));

    /// <summary>Undresses the avatars of lists for the next one to use them.</summary>
    public void ReleaseAvatarPartsObjectsForUI() => _uiAvatarRoots.ForEach(ReleaseParts);

    public void ClearAvatarObjectsForUI()
    {
        _rootForUI.DestroyChildren();
        _uiAvatarRoots.Clear();
    }

    public ZRNAvatarController GetOrCreateAvatarControllerForSpecialUI(SpSlot slot) => GetOrCreate(slot).Controller;

    /// <summary>
    /// Creates the avatar just as the getter of the controller does, so either may be called first
    /// and both reach the same one.
    /// </summary>
    public RenderTarget GetOrCreateRenderTextureForSpecialUI(SpSlot slot) => TextureOf(GetOrCreate(slot))!;

    public void ReleaseAvatarPartsObjectsForSpecialUI(SpSlot slot) => ReleaseParts(_specialUiAvatarRoots[(int)slot]);

    public void DestroyAvatarObjectForSpecialUI(SpSlot slot)
    {
        _specialUiAvatarRoots[(int)slot]?.Object.Destroy();
        _specialUiAvatarRoots[(int)slot] = null;
    }

    public void ClearAvatarObjectsForSpecialUI()
    {
        _rootForSpUI.DestroyChildren();
        Array.Clear(_specialUiAvatarRoots);
    }

    private ZRNAvatarRoot GetOrCreate(SpSlot slot)
    {
        if (_specialUiAvatarRoots[(int)slot] is { } there)
        {
            return there;
        }

        var root = _specialUiAvatarRoots[(int)slot] = _prefab.Copy(_rootForSpUI);
        root.Transform.LocalPosition = new Vector3((int)slot * rootIntervalX, 0, 0);
        // The avatar of the profile card is the only special one whose animation is not stopped
        // here.
        if (slot != SpSlot.ProfileCard)
        {
            root.Controller.StopAnimationAtInitialState();
        }

        return root;
    }
}
