/*
 * Maps the unique id of a visible item to an avatar index in ZRNAvatarManager. Scrolling and new
 * cells merely set _needUpdateAvatar; the list's OnUpdate then runs AssignAvatars once for them
 * together. It gathers the visible items, carries over earlier indices, and lets DressFreeAvatar
 * serve the newcomers.
 */
using PBCommonAvatar;
using Vay.Tweet;
using Vay.ZRNAvatar;

namespace Vay;

// Lends a small pool of avatars to the posts and replies in view. An item keeps its avatar while it stays visible.
public sealed partial class ZRNTimelineNormalList
{
    private readonly List<IItemWithAvatar> _visibleItemToShowAvatar = [];
    private Dictionary<int, int> _thisTimeUniqueIdToAvatarIndexMap = [];
    private Dictionary<int, int> _lastTimeUniqueIdToAvatarIndexMap = [];
    private AvatarContext? _recycleAvatarContext;
    private bool _needUpdateAvatar;

    private void AssignAvatars()
    {
        _needUpdateAvatar = false;
        _visibleItemToShowAvatar.Clear();
        for (var i = 0; i < _scroller.ActiveCellViews.Count; i++)
        {
            (_scroller.ActiveCellViews[i] as TimelinePostItemCell)?.AddVisibleItems(_scrollRect.View, _visibleItemToShowAvatar);
        }

        (_lastTimeUniqueIdToAvatarIndexMap, _thisTimeUniqueIdToAvatarIndexMap) = (_thisTimeUniqueIdToAvatarIndexMap, _lastTimeUniqueIdToAvatarIndexMap);
        // The maps were just swapped, so this empties the older one and leaves the previous
        // assignment readable.
        _thisTimeUniqueIdToAvatarIndexMap.Clear();
        // Kept indices are entered in a pass of their own, before newcomers are served. Otherwise
        // a newcomer could take and redress an avatar that a later item still shows.
        foreach (var item in _visibleItemToShowAvatar)
        {
            if (_lastTimeUniqueIdToAvatarIndexMap.TryGetValue(item.GetUniqueId(), out var kept))
            {
                _thisTimeUniqueIdToAvatarIndexMap[item.GetUniqueId()] = kept;
            }
        }

        foreach (var item in _visibleItemToShowAvatar)
        {
            if (!_thisTimeUniqueIdToAvatarIndexMap.TryGetValue(item.GetUniqueId(), out var index))
            {
                index = _thisTimeUniqueIdToAvatarIndexMap[item.GetUniqueId()] = DressFreeAvatar(item.Look);
            }

            item.SetAvatar(ZRNAvatarManager.Instance.GetRenderTextureForUI(index));
        }
    }

    private int DressFreeAvatar(AvatarInfo look)
    {
        var avatars = ZRNAvatarManager.Instance;
        // Index 0 belongs to the profile card.
        var index = 1;
        // Finds the lowest unused index: with 1 and 3 taken, it stops at 2.
        while (_thisTimeUniqueIdToAvatarIndexMap.ContainsValue(index))
        {
            index++;
        }

        while (avatars.AvatarCountForUI <= index)
        {
            avatars.AddAvatarObjectForUI();
        }

        var avatar = avatars.GetAvatarControllerForUI(index)!;
        AvatarContext.Create(ref _recycleAvatarContext, look);
        // An avatar that already wears this look is reused without loading its parts again.
        if (!avatar.IsContextEquals(_recycleAvatarContext))
        {
            avatar.SetWhite(cacheUnloadParts: true);
            avatar.SetContext(_recycleAvatarContext, loadFromPool: true);
        }

        return index;
    }
}
