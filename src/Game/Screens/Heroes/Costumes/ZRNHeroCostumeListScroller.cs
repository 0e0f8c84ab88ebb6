/*
 * Scrolls endlessly through pages of costumes by moving two page objects and refilling them.
 * Position counts pages and may go below zero or past the end; it is wrapped when the data is
 * looked up. SetData creates the pages on its first call, and arrows and drags then change
 * Position through UpdatePosition. A click comes out of OnSelected, and the caller answers with
 * UpdateData to move the mark.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>An endless carousel of costume icons, eight a page. Two page objects are enough: no more are ever in view.</summary>
public sealed class ZRNHeroCostumeListScroller : Component, IDragBegin, IDrag, IDragEnd
{
    private readonly ZRNHeroCostumeListDatas _context = new();
    private readonly List<ZRNHeroCostumeListContent> _pages = [];

    [FromScene] private RectTransform _scroller;
    [FromScene] private UIButton _arrowButtonL;
    [FromScene] private UIButton _arrowButtonR;
    [FromScene] private ZRNHeroCostumeListContent _cellPrefab;
    [FromScene(Optional = true)] private float _arrowScrollDuration = 0.3f;

    private List<int[]> _cellDatas = [];
    /// <summary>
    /// The page number at the last fill. int.MinValue matches no real page and so forces a refill.
    /// </summary>
    private int _firstShown = int.MinValue;
    private (float From, float To, double Start)? _scroll;
    private float? _grabbedAt;

    public Observable<int> OnSelected => _context.OnSelectedOnly;

    /// <summary>In pages.</summary>
    public float Position { get; private set; }

    public bool IsScrolling => _scroll != null || _grabbedAt != null;

    public void SetData(int heroInfoId, IReadOnlyList<int> costumeIds, int selected)
    {
        Initialize();
        _context.heroInfoId = heroInfoId;
        // Twenty costumes make pages of 8, 8 and 4.
        _cellDatas = [.. costumeIds.Chunk(ZRNHeroCostumeListContent.ChildNum)];
        _arrowButtonL.SetActive(_cellDatas.Count > 1);
        _arrowButtonR.SetActive(_cellDatas.Count > 1);
        UpdateData(selected);
    }

    /// <summary>
    /// Refills both pages to show the new mark, without moving the carousel.
    /// </summary>
    public void UpdateData(int selected)
    {
        (_context.selectedIndex, _firstShown) = (selected, int.MinValue);
        UpdatePosition(Position);
    }

    /// <summary>
    /// Call this at rest on a whole page, as the target is relative to the present position. From
    /// 2, an offset of 1 runs from 2.001 to 3.
    /// </summary>
    public void JumpTo(int offset) => _scroll = (Position + offset / 1000f, Position + offset, GameTime.Now);

    public void OnDragBegin(PointerEvent pointer)
    {
        if (_cellDatas.Count > 1)
        {
            (_scroll, _grabbedAt) = (null, Position + pointer.In(_scroller).X / _scroller.Width);
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        // With a width of 400, grabbing page 2 at x 300 stores 2.75. Moving to x 100 gives 2.75 -
        // 0.25 = 2.5, so a drag to the left goes forward.
        if (_grabbedAt is { } grabbed)
        {
            UpdatePosition(grabbed - pointer.In(_scroller).X / _scroller.Width);
        }
    }

    /// <summary>
    /// Glides to the nearest whole page: let go at 2.6, it ends on 3.
    /// </summary>
    public void OnDragEnd(PointerEvent pointer) => (_grabbedAt, _scroll) = (null, (Position, MathF.Round(Position), GameTime.Now));

    protected override void OnUpdate()
    {
        if (_scroll is var (from, to, start))
        {
            // Falls from 1 to 0 over the duration. Cubing it makes the move fast at first and slow
            // at the end: halfway in time, from 2 to 3, the position is 3 - 0.125 = 2.875. At 0 it
            // is exactly the target.
            var rest = 1 - (float)Math.Min(1, (GameTime.Now - start) / _arrowScrollDuration);
            UpdatePosition(to + (from - to) * rest * rest * rest);
            _scroll = rest > 0 ? _scroll : null;
        }
    }

    private void Initialize()
    {
        if (_pages.Count > 0)
        {
            return;
        }

        _pages.AddRange([_cellPrefab.Copy(_scroller), _cellPrefab.Copy(_scroller)]);
        _pages.ForEach(page => page.Context = _context);
        _arrowButtonL.OnAcceptedClickAsObservable().Where(_ => !IsScrolling).Subscribe(_ => JumpTo(-1)).AddTo(this);
        _arrowButtonR.OnAcceptedClickAsObservable().Where(_ => !IsScrolling).Subscribe(_ => JumpTo(1)).AddTo(this);
    }

    private void UpdatePosition(float position)
    {
        Position = position;
        var first = (int)MathF.Floor(position);
        foreach (var (place, page) in _pages.Index())
        {
            // At 2.25 the pages stand for 2 and 3 and get the animation positions 0.375 and 0.875.
            // At exactly 2 the second would lie just outside the view, so it is switched off.
            page.Object.SetActive(_cellDatas.Count > 0 && first + place - position < 1);
            page.UpdatePosition(0.5f + (first + place - position) / 2);
            // Refills when a page border is crossed, not on each move. The count check also keeps
            // Wrap from dividing by zero. With three pages of data, page -1 shows data page 2.
            if (first != _firstShown && _cellDatas.Count > 0)
            {
                page.UpdateContent(_cellDatas[HeroPaging.Wrap(first + place, _cellDatas.Count)]);
            }
        }

        // Set after the loop, because both pages compare against the old value.
        _firstShown = first;
    }
}
