using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One item of the costume carousel: a card at the limit-break level that carries the costume.</summary>
public sealed record ZRNGachaCostumeData(CardModel Model, int Limit, Action<int, int> TapAction, Observable<(int CardId, int Limit)> OnSelected)
{
    public bool Selected { get; set; }
}

/// <summary>The carousel of the costume preview.</summary>
public sealed class ZRNGachaCostumeScrollView : LoopWheel<ZRNGachaCostumeData, NoContext>
{
    [FromScene] private WheelScroller _scroller;
    [FromScene] private ZRNGachaCostumeCardFancyCell _cellTemplate;

    protected override WheelCell<ZRNGachaCostumeData, NoContext> CellTemplate => _cellTemplate;

    public void UpdateData(IReadOnlyList<ZRNGachaCostumeData> items)
    {
        UpdateContents(items);
        _scroller.Count = items.Count;
    }

    public void JumpToIndex(int index) => _scroller.JumpTo(index);

    /// <summary>A carousel that stands still does not loop either, or its few cards would repeat.</summary>
    public void SetScrollerDrag(bool canDrag) => Loop = _scroller.Loop = _scroller.Draggable = canDrag;

    public void SetDataOne(float cellInterval, float scrollOffset) => (CellInterval, ScrollOffset) = (cellInterval, scrollOffset);

    protected override void Initialize() => _scroller.PositionChanged.AsObservable().Subscribe(UpdatePosition).AddTo(this);
}
