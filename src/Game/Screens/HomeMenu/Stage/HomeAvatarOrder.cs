namespace Vay;

/// <summary>Draws avatars that stand lower on the screen over those behind them.</summary>
internal sealed class HomeAvatarOrder
{
    private const int FrontOrder = -1;

    private readonly IReadOnlyList<ZRNHomeMenuAvatar> _avatars;
    private readonly int _avatarObjectNum;
    private readonly List<int> _avatarIndexList;
    private readonly Comparison<int> _avatarSiblingSorter;

    public HomeAvatarOrder(IReadOnlyList<ZRNHomeMenuAvatar> avatars)
    {
        _avatars = avatars;
        _avatarObjectNum = avatars.Count;
        _avatarIndexList = [.. Enumerable.Range(0, _avatarObjectNum)];
        _avatarSiblingSorter = AvatarSiblingOrderSorter;
        ApplyAvatarOrder();
    }

    /// <summary>Sorts anew when somebody has walked past somebody else.</summary>
    public void SortAvatars()
    {
        for (var i = 1; i < _avatarIndexList.Count; i++)
        {
            if (AvatarSiblingOrderSorter(_avatarIndexList[i - 1], _avatarIndexList[i]) > 0)
            {
                ApplyAvatarOrder();
                return;
            }
        }
    }

    private void ApplyAvatarOrder()
    {
        _avatarIndexList.Sort(_avatarSiblingSorter);
        for (var place = 0; place < _avatarObjectNum; place++)
        {
            var avatar = _avatars[_avatarIndexList[place]];
            avatar.Transform.SetAsLastSibling();
            avatar.SetBodyOrder(FrontOrder - (_avatarObjectNum - 1 - place));
        }
    }

    /// <summary>Avatars lower on the screen come later, and so are drawn on top.</summary>
    private int AvatarSiblingOrderSorter(int lIdx, int rIdx) =>
        _avatars[rIdx].AnimationRootY.CompareTo(_avatars[lIdx].AnimationRootY) is var order and not 0 ? order : lIdx.CompareTo(rIdx);
}
