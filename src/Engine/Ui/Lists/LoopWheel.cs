namespace Tempolane.Engine;

/// <summary>Shows a stretch of its entries in a few cells that go round: each cell is told its entry and its place along the wheel.</summary>
public abstract class LoopWheel<TItem, TContext> : Component where TContext : class, new()
{
    private readonly List<WheelCell<TItem, TContext>> _cells = [];
    private IReadOnlyList<TItem> _items = [];
    private float _position;
    private bool _isInitialized;

    /// <summary>Distance of two cells, as a share of the wheel's visible length.</summary>
    [FromScene(Optional = true)]
    public float CellInterval { get; set; } = 0.2f;

    /// <summary>Where the chosen entry stands, 0 to 1.</summary>
    [FromScene(Optional = true)]
    public float ScrollOffset { get; set; } = 0.5f;

    [FromScene(Optional = true)]
    public bool Loop { get; set; } = true;

    /// <summary>Parent of the cells; this object when none is given.</summary>
    [FromScene(Optional = true)]
    public Transform? CellContainer { get; set; }

    protected TContext Context { get; } = new();

    protected IReadOnlyList<WheelCell<TItem, TContext>> Cells => _cells;

    protected abstract WheelCell<TItem, TContext> CellTemplate { get; }

    /// <summary>Once, before the first entries are shown.</summary>
    protected virtual void Initialize() { }

    /// <summary>Takes new entries; all cells show theirs again, also those whose entry stayed the same.</summary>
    protected void UpdateContents(IReadOnlyList<TItem> items)
    {
        if (!_isInitialized)
        {
            _isInitialized = true;
            Initialize();
        }

        _items = items;
        Turn(_position, renew: true);
    }

    /// <summary>Shows the current entries again.</summary>
    protected void Refresh() => Turn(_position, renew: true);

    /// <summary>Turns the wheel to a position counted in cells.</summary>
    protected virtual void UpdatePosition(float position) => Turn(position, renew: false);

    private void Turn(float position, bool renew)
    {
        _position = position;
        var interval = MathF.Max(0.01f, CellInterval);

        // The first cell at or behind the visible stretch's start.
        var start = position - ScrollOffset / interval;
        var first = (int)MathF.Ceiling(start);
        var place = (first - start) * interval;
        FillPool((int)MathF.Ceiling(1 / interval) + 1);
        for (var i = 0; i < _cells.Count; i++)
        {
            // A cell keeps its entry while it is in view, whatever its place.
            var slot = first + i;
            Show(_cells[Wrap(slot, _cells.Count)], slot, place + i * interval, renew);
        }
    }

    private void Show(WheelCell<TItem, TContext> cell, int slot, float place, bool renew)
    {
        var index = Loop && _items.Count > 0 ? Wrap(slot, _items.Count) : slot;
        if (index < 0 || index >= _items.Count || place > 1)
        {
            if (cell.IsVisible)
            {
                cell.SetVisible(false);
            }

            return;
        }

        if (renew || cell.Index != index || !cell.IsVisible)
        {
            cell.Index = index;
            cell.SetVisible(true);
            cell.UpdateContent(_items[index]);
        }

        cell.UpdatePosition(place);
    }

    private void FillPool(int count)
    {
        while (_cells.Count < count)
        {
            var cell = CellTemplate.Copy(CellContainer ?? Transform);
            cell.Context = Context;
            cell.Initialize();
            cell.SetVisible(false);
            _cells.Add(cell);
        }
    }

    private static int Wrap(int value, int count) => (value % count + count) % count;
}
