/*
 * Checks a wheel that shows a few cells around a position in a ring of ten entries, and the
 * scroller that moves it. The two know nothing of each other: the constructor passes the
 * scroller's positions to the wheel through Turn and collects the selections in _chosen. The tests
 * then jump, scroll or drag the scroller and read from the cells which entry stands where.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

public class LoopWheelTests
{
    private readonly UiStage _stage = new();
    private readonly WheelScroller _scroller;
    private readonly Wheel _wheel;
    private readonly List<int> _chosen = [];

    public LoopWheelTests()
    {
        var box = _stage.Add<HitArea>("Wheel", 0, 0, 400, 600).Object;
        _scroller = box.Add<WheelScroller>();
        _wheel = box.Add<Wheel>();
        // Has to match the number of entries given to Show below, since scroller and wheel are
        // told separately.
        _scroller.Count = 10;
        _scroller.PositionChanged.Add(_wheel.Turn);
        _scroller.SelectionChanged.Add(_chosen.Add);
        _wheel.Show([.. Enumerable.Range(0, 10).Select(i => $"song {i}")]);
    }

    public sealed class Cell : WheelCell<string, NoContext>
    {
        public string Shown { get; private set; } = "";

        public int Updates { get; private set; }

        /// <summary>
        /// Place along the wheel, where 0.5 is the middle.
        /// </summary>
        public float Place { get; private set; }

        public override void UpdateContent(string itemData) => (Shown, Updates) = (itemData, Updates + 1);

        public override void UpdatePosition(float position) => Place = position;
    }

    public sealed class Wheel : LoopWheel<string, NoContext>
    {
        private readonly Cell _template = SceneObject.Create("Cell", rect: true).Add<Cell>();

        protected override WheelCell<string, NoContext> CellTemplate => _template;

        /// <summary>
        /// Sorted by place, so that the entries read in the order in which they stand on the wheel.
        /// </summary>
        public IEnumerable<Cell> Visible => Cells.Cast<Cell>().Where(cell => cell.IsVisible).OrderBy(cell => cell.Place);

        /// <summary>
        /// Evaluated anew at each call, and null if no cell is visible.
        /// </summary>
        public Cell Centre => Visible.MinBy(cell => MathF.Abs(cell.Place - 0.5f))!;

        public void Turn(float position) => UpdatePosition(position);

        public void Show(string[] items) => UpdateContents(items);
    }

    [Fact]
    public void Cells_show_the_entries_around_the_position_in_a_ring()
    {
        // At position 0 the five cells stand for -2 to 2, and the negative ones wrap to 8 and 9.
        Assert.Equal(["song 8", "song 9", "song 0", "song 1", "song 2"], _wheel.Visible.Select(cell => cell.Shown));
        Assert.Equal("song 0", _wheel.Centre.Shown);
        _scroller.JumpTo(9);
        Assert.Equal("song 9", _wheel.Centre.Shown);
        Assert.Equal(0.5f, _wheel.Centre.Place, 0.001f);
        // Held in a variable so that the same cell is compared before and after.
        var centre = _wheel.Centre;
        var updates = centre.Updates;
        _wheel.Show(["new 0", .. Enumerable.Range(1, 9).Select(i => $"new {i}")]);
        // New contents at an unchanged position must reach the cell exactly once.
        Assert.Equal(("new 9", updates + 1), (centre.Shown, centre.Updates));
    }

    [Fact]
    public void It_turns_the_shorter_way_and_names_the_new_entry_at_once()
    {
        var positions = new List<float>();
        _scroller.PositionChanged.Add(positions.Add);
        var arrived = false;
        _scroller.ScrollTo(9, 0.25f, () => arrived = true);
        // The selection is reported before any frame has passed, not on arrival.
        Assert.Equal([9], _chosen);
        Assert.True(_scroller.IsScrolling);
        _stage.Frame(20);
        Assert.True(arrived);
        // From 0 to 9 the shorter way is one step back. The positions reported on the way run down
        // to -1 without wrapping, and only the position at rest reads 9.
        Assert.All(positions, position => Assert.InRange(position, -1f, 0f));
        Assert.Equal(9, _scroller.Position);
        _scroller.ScrollTo(0, 0.25f);
        _stage.Frame(20);
        Assert.Equal("song 0", _wheel.Centre.Shown);
    }

    [Fact]
    public void A_drag_comes_to_rest_on_a_whole_cell()
    {
        _stage.Drag(new Vector2(200, 200), new Vector2(200, 480), 20);
        Assert.False(_scroller.IsDragging);
        // Time enough to roll on and settle after the finger has left.
        _stage.Frame(200);
        Assert.False(_scroller.IsScrolling);
        Assert.Equal(MathF.Round(_scroller.Position), _scroller.Position);
        Assert.InRange(_scroller.Position, 2, 6);
        // The cast loses nothing, because the position was just found to be whole.
        Assert.Equal((int)_scroller.Position, _chosen[^1]);
    }
}
