using R3;
using Tempolane.Engine;
using static Vay.ZRNFriendPlayerList;

namespace Vay;

/// <summary>Asks for the order of a list of players. Read <see cref="SelectedSortType"/> when it answers Ok.</summary>
public sealed class FriendSortDialog : BaseDialog2Buttons
{
    /// <summary>In the order of <see cref="SortType"/>.</summary>
    [FromScene] private List<Toggle> _sortToggles = [];

    public SortType SelectedSortType { get; private set; }

    public SortType OriginalSortType { get; private set; }

    public override void Init()
    {
        base.Init();
        foreach (var (index, toggle) in _sortToggles.Index())
        {
            toggle.Changed.AsObservable().Where(isOn => isOn).Subscribe(_ => SelectedSortType = (SortType)index).AddTo(this);
        }
    }

    public void Setup(SortType sortType)
    {
        SelectedSortType = OriginalSortType = sortType;
        foreach (var (index, toggle) in _sortToggles.Index())
        {
            toggle.SetSilently(index == (int)sortType);
        }
    }
}
