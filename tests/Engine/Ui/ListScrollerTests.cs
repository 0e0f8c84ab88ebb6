/*
 * Checks a scrolling list that keeps cells only for the entries in its window, with the test class
 * itself as the list's delegate. The constructor builds a view 400 wide and 500 high, and the
 * delegate methods answer from _sizes, which holds one length per entry, and note the questions in
 * _asked. A test sets sizes and options first, calls Load, and then moves the list by position,
 * jump, wheel or finger. With the usual 100 rows of 50 the content is 5000 long, so positions run
 * from 0 to 4500.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

public class ListScrollerTests : IListScrollerDelegate
{
    private readonly UiStage _stage = new();
    private readonly ListScroller _list;
    private readonly Row _template;
    private readonly Row _otherTemplate;
    private readonly List<string> _asked = [];
    /// <summary>
    /// Switched off where garbage is measured, because every note of a view builds a new string.
    /// </summary>
    private bool _keepsNotes = true;
    private int _made;
    private float[] _sizes;

    public ListScrollerTests()
    {
        _sizes = [.. Enumerable.Repeat(50f, 100)];
        _template = Template("Row");
        _otherTemplate = Template("Other");
        var view = _stage.Add<ScrollArea>("ScrollArea", 0, 0, 400, 500);
        view.Object.Add<HitArea>();
        _list = view.Object.Add<ListScroller>();
        // Counts cells that are newly made and not those taken back into use, so a low count after
        // much scrolling shows that cells are recycled.
        _list.CellViewInstantiated = (_, _) => _made++;
    }

    /// <summary>Names the entry that it shows.</summary>
    public sealed class Row : ListScrollerCellView
    {
        public int Refreshed { get; private set; }

        public override void RefreshCellView() => Refreshed++;
    }

    public int GetNumberOfCells(ListScroller scroller)
    {
        _asked.Add("count");
        return _sizes.Length;
    }

    public float GetCellViewSize(ListScroller scroller, int dataIndex)
    {
        _asked.Add($"size {dataIndex}");
        return _sizes[dataIndex];
    }

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        if (_keepsNotes)
        {
            _asked.Add($"view {dataIndex}");
        }

        // Entries 5, 15, 25 and so on take the other template, so scrolling has to recycle two
        // kinds of cells side by side.
        return scroller.GetCellView(dataIndex % 10 == 5 ? _otherTemplate : _template);
    }

    [Fact]
    public void Setting_the_delegate_loads_once_and_asks_every_size_once_before_any_view()
    {
        // The rows start at 0, 200, 400 and 600. The first three reach into the window of 500; row
        // 3 is asked for its size but not for a view.
        _sizes = [200, 200, 200, 200];
        _list.Delegate = this;
        // Setting the delegate asks nothing yet: the load waits for a frame.
        Assert.Empty(_asked);
        _stage.Frame(3);
        Assert.Equal("count, size 0, size 1, size 2, size 3, view 0, view 1, view 2", string.Join(", ", _asked));

        _asked.Clear();
        // Two requests within one frame must end in one load, or size 3 would be asked twice.
        _list.Delegate = this;
        _list.ReloadData();
        _stage.Frame(3);
        Assert.Equal(1, _asked.Count(call => call == "size 3"));
    }

    [Fact]
    public void Only_rows_in_view_exist_and_are_used_again()
    {
        Load();
        // Rows 0 to 9 fill the 500 units, and row 10, which starts exactly at 500, counts as in
        // view too. That makes 11 cells.
        Assert.Equal((0, 10), (_list.StartDataIndex, _list.EndDataIndex));
        // Steps of 30 against rows of 50 put the window's edge at changing places within a row,
        // and the 150th step lands exactly on 4500, the end.
        for (var position = 0f; position <= _list.ScrollSize; position += 30)
        {
            _list.ScrollPosition = position;
            _stage.Frame();
            // Comparing with an unbroken run of indices catches a gap, a duplicate or a wrong
            // order.
            Assert.Equal(Enumerable.Range(_list.StartDataIndex, _list.ActiveCellViews.Count), _list.ActiveCellViews.Select(cell => cell.DataIndex));
        }

        // The window needs 11 cells at once; the few above that leave room for spare ones of both
        // templates, far below one per row.
        Assert.InRange(_made, 11, 16);
        Assert.Equal(99, _list.EndDataIndex);
        Assert.Null(_list.GetCellViewAtDataIndex(3));
        Assert.Equal(95, _list.GetCellViewAtDataIndex(95)!.DataIndex);
        Assert.Equal("First Padder", _list.Container.Children[0].Name);
        Assert.Same(_list.ActiveCellViews[0].Transform, _list.Container.Children[1]);
        // Cells that wait to be used again stay in the container but must be inactive.
        Assert.All(_list.Container.Children.Where(child => child.Get<Row>() is { IsShown: false }), child => Assert.False(child.Object.ActiveSelf));
    }

    [Fact]
    public void Rows_stand_where_their_sizes_put_them()
    {
        _sizes = [30, 0, 70, 40];
        _list.Spacing = 10;
        // The checks below show the order: 5 at the left, 6 at the bottom, 7 at the right, 8 at
        // the top.
        _list.Padding = new Vector4(5, 6, 7, 8);
        Load();
        // Row 0 starts at 0, with the top padding counted as part of it. Row 1 starts at 8 + 30 +
        // 10 = 48, row 2 at 48 + 0 + 10 = 58 and row 3 at 58 + 70 + 10 = 138.
        Assert.Equal([0, 8 + 40, 8 + 50, 8 + 130], Enumerable.Range(0, 4).Select(_list.GetStartPosition));
        Assert.Equal([38, 48, 128, 178], Enumerable.Range(0, 4).Select(_list.GetEndPosition));
        Assert.Equal(178 + 6, _list.ScrollArea!.Content!.Height);
        // The row of size 0 gets a cell as well.
        Assert.Equal(4, _list.ActiveCellViews.Count);
        var row = _list.GetCellViewAtDataIndex(2)!.Rect;
        Assert.Equal(new Vector2(400 - 12, 70), row.Size);
        // World Y runs upwards and the window's top is at 500, so a row 58 down the list has its
        // top at 442.
        var top = row.ToWorldPoint(new Vector3(row.Area.X, row.Area.Top, 0));
        Assert.Equal(new Vector2(5, 500 - 58), new Vector2(top.X, top.Y));

        // A negative top padding pushes the first row out of the window: its top edge, 15 above
        // the middle of its 30 units, comes to 525.
        _list.Padding = new Vector4(0, 0, 0, -25);
        Assert.Equal(500 + 25, _list.GetCellViewAtDataIndex(0)!.Rect.ToWorldPoint(new Vector3(0, 15, 0)).Y, 0.01f);
    }

    /// <summary>
    /// The position is index * 50 + cellOffset * 50 - scrollerOffset * 500, held within 0 and 4500.
    /// Row 50 with both offsets 0.5 gives 2500 + 25 - 250 = 2275; row 0 with both 1 gives -450 and
    /// so 0. An index past the end goes to the last row.
    /// </summary>
    [Theory]
    [InlineData(50, 0f, 0f, 2500f)]
    [InlineData(50, 0.5f, 0.5f, 2275f)]
    [InlineData(50, 1f, 1f, 2050f)]
    [InlineData(0, 1f, 1f, 0f)]
    [InlineData(99, 0f, 0f, 4500f)]
    [InlineData(500, 0f, 0f, 4500f)]
    public void A_jump_puts_a_place_of_the_row_at_a_place_of_the_window(int index, float scrollerOffset, float cellOffset, float position)
    {
        Load();
        _list.JumpToDataIndex(index, scrollerOffset, cellOffset);
        Assert.Equal(position, _list.ScrollPosition, 0.01f);
        Assert.NotNull(_list.GetCellViewAtDataIndex(Math.Min(index, 99)));
    }

    [Fact]
    public void A_jump_with_time_takes_its_time_and_a_finger_ends_it()
    {
        Load();
        var arrived = false;
        _list.JumpToDataIndex(20, ease: Ease.Linear, seconds: 0.5f, done: () => arrived = true);
        // A frame is a sixtieth of a second, so 15 frames are half of the jump to 20 * 50 = 1000.
        _stage.Frame(15);
        Assert.Equal(500, _list.ScrollPosition, 1f);
        _stage.Frame(16);
        Assert.True(arrived);
        Assert.Equal(1000, _list.ScrollPosition, 0.01f);

        _list.JumpToDataIndex(90, seconds: 0.5f);
        // After 3 of about 30 frames the jump is still under way, so only the finger can have
        // ended it.
        _stage.Frame(3);
        _stage.Down(100, 100);
        _stage.Move(100, 130);
        _stage.Frame();
        Assert.False(_list.IsJumping);
    }

    [Fact]
    public void Positions_run_from_0_at_the_top_to_1_at_the_end_and_the_scroll_view_the_other_way()
    {
        Load();
        Assert.Equal((0f, 1f), (_list.NormalizedScrollPosition, _list.ScrollArea!.VerticalPosition));
        _list.ReloadData(1);
        Assert.Equal((1f, 0f), (_list.NormalizedScrollPosition, _list.ScrollArea.VerticalPosition));
        // Half of the scroll size: 0.5 * (5000 - 500) = 2250.
        _list.ReloadData(0.5f);
        Assert.Equal(2250, _list.ScrollPosition);
        // Sixty rows still allow positions up to 2500, so 2250 is kept. Forty rows allow 2000 -
        // 500 = 1500, and the position is drawn back to that.
        _sizes = _sizes[..60];
        _list.ReloadKeepingPosition();
        Assert.Equal(2250, _list.ScrollPosition);
        _sizes = _sizes[..40];
        _list.ReloadKeepingPosition();
        Assert.Equal(1500, _list.ScrollPosition);
        _list.ScrollArea.VerticalPosition = 1;
        _stage.Frame();
        Assert.Equal(0, _list.StartDataIndex);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Pulled_past_an_end_it_tells_how_far_and_springs_back(bool atEnd)
    {
        Load();
        _list.ReloadData(atEnd ? 1 : 0);
        var bar = _list.ScrollArea!.VerticalBar = _stage.Add<ScrollBar>("Bar", 400, 0, 20, 500);
        _stage.Frame();
        var (pulled, handle, shrunk) = (0f, bar.Size, 0f);
        // Read while the drag ends, because the list begins to spring back once it is let go.
        _list.ScrollArea.DragEnded.Add(_ => (pulled, shrunk) = (atEnd ? _list.ScrollPosition - _list.ScrollSize : -_list.ScrollPosition, bar.Size));
        // Y runs upwards here: a finger moving up pulls the list past its end, one moving down
        // past its start.
        _stage.Drag(atEnd ? new Vector2(200, 20) : new Vector2(200, 480), atEnd ? new Vector2(200, 580) : new Vector2(200, -80));
        Assert.True(pulled > 200, $"pulled {pulled}");
        Assert.InRange(shrunk, 0.01f, handle * 0.8f);
        // At the end the share may exceed 1, which Min cuts off; at the start it has to be exactly
        // 0, though the position itself goes negative.
        Assert.Equal(atEnd ? 1 : 0, Math.Min(1, _list.NormalizedScrollPosition));
        _stage.Frame(90);
        Assert.Equal(atEnd ? _list.ScrollSize : 0, _list.ScrollPosition, 0.2f);
        Assert.False(_list.IsScrolling);
    }

    [Fact]
    public void The_wheel_stops_at_the_ends()
    {
        Load();
        for (var i = 0; i < 5; i++)
        {
            _stage.Send(InputKind.Scroll, 100, 100, scroll: new Vector2(0, 1));
            _stage.Frame();
            Assert.Equal(0, _list.ScrollPosition);
        }

        // One notch towards the end moves the list by 90, without waiting for a frame.
        _stage.Send(InputKind.Scroll, 100, 100, scroll: new Vector2(0, -1));
        Assert.Equal(90, _list.ScrollPosition);
    }

    [Fact]
    public void Refresh_and_clear_reach_the_rows_in_view()
    {
        Load();
        // The array keeps hold of the rows, since a lazy query would read the list again after it
        // has been cleared.
        var rows = _list.ActiveCellViews.Cast<Row>().ToArray();
        _list.RefreshActiveCellViews();
        Assert.All(rows, row => Assert.Equal(1, row.Refreshed));
        _list.ClearAll();
        Assert.All(rows, row => Assert.False(row.IsAlive()));
        Assert.Equal((0, -1), (_list.NumberOfCells, _list.StartDataIndex));
        // A direct ReloadData fills the list at once; no frame passes before the rows are counted.
        _list.ReloadData();
        Assert.Equal(11, _list.ActiveCellViews.Count);
    }

    [Fact]
    public void A_looping_list_has_no_ends_and_takes_the_shorter_way()
    {
        _sizes = [.. Enumerable.Repeat(200f, 5)];
        _list.Loop = true;
        Load();
        // Row 4 ends exactly where row 0 begins, so it may count as in view at the top edge and
        // come first.
        Assert.Equal(0, _list.StartDataIndex == 4 ? _list.ActiveCellViews[1].DataIndex : _list.StartDataIndex);
        var travelled = 0f;
        var last = _list.ScrollPosition;
        _list.ScrollerScrolled = (_, position) =>
        {
            var step = position - last;
            // One round is 1000 long. A step of more than 500 is the position wrapping round and
            // not movement, so it is left out.
            travelled += MathF.Abs(step) > 500 ? 0 : step;
            last = position;
        };
        _list.JumpToDataIndex(4, seconds: 0.2f);
        _stage.Frame(20);
        // Going back over the start is one row of 200; going forward would be 800.
        Assert.Equal(-200, travelled, 40f);
        Assert.NotNull(_list.GetCellViewAtDataIndex(4));
        for (var i = 0; i < 12; i++)
        {
            _stage.Drag(new Vector2(200, 100), new Vector2(200, 480), 5);
            Assert.InRange(_list.ActiveCellViews.Count, 3, 5);
        }
    }

    [Fact]
    public void A_snapping_list_rests_with_a_row_in_the_middle()
    {
        _list.Snapping = true;
        Load();
        var snapped = -1;
        _list.ScrollerSnapped = (_, _, dataIndex) => snapped = dataIndex;
        // The finger moves 233, which puts 233 + 250 = 483 in the middle of the window, inside row
        // 9.
        _stage.Drag(new Vector2(200, 100), new Vector2(200, 333));
        _stage.Frame(200);

        // It rolls on first: where it was let go, row 9 was in the middle.
        Assert.InRange(snapped, 12, 20);
        // The middle of the row meets the middle of the window: row 14, for example, rests at 700
        // + 25 - 250 = 475.
        Assert.Equal(_list.GetStartPosition(snapped) + 25 - 250, _list.ScrollPosition, 0.5f);
    }

    [Fact]
    public void A_sideways_strip_loops_and_snaps_to_its_pictures()
    {
        _sizes = [.. Enumerable.Repeat(400f, 3)];
        (_list.IsHorizontal, _list.Loop, _list.Snapping) = (true, true, true);
        var snapped = new List<int>();
        _list.ScrollerSnapped = (_, _, dataIndex) => snapped.Add(dataIndex);
        Load();
        Assert.Equal(0, Shown());

        // One swipe to the left brings the next picture, one to the right goes back over the start.
        Swipe(-250);
        Assert.Equal(1, Shown());
        Swipe(250);
        Swipe(250);
        Assert.Equal(2, Shown());
        // The last swipe goes from 0 to 2 directly, so picture 1 is not reported again.
        Assert.Equal([1, 0, 2], snapped);

        _list.JumpToDataIndex(0, ease: Ease.OutQuart, seconds: 0.2f);
        _stage.Frame(20);
        Assert.Equal(0, Shown());

        void Swipe(float way)
        {
            _stage.Drag(new Vector2(200 - way / 2, 250), new Vector2(200 + way / 2, 250), 12);
            _stage.Frame(90);
        }

        // The one that fills the window.
        int Shown() => _list.ActiveCellViews.Single(cell => MathF.Abs(cell.Rect.ToWorldPoint(new Vector3(cell.Rect.Area.X, 0, 0)).X) < 1).DataIndex;
    }

    [Fact]
    public void A_thousand_rows_scroll_without_garbage()
    {
        _sizes = [.. Enumerable.Repeat(80f, 1000)];
        Load();
        _keepsNotes = false;
        // Goes through the positions of the measured loop twice beforehand, so that the cells
        // needed there already exist.
        for (var i = 0; i < 200; i++)
        {
            _list.ScrollPosition = i % 100 * 97;
            _stage.Frame();
        }

        Garbage.AssertNone(() =>
        {
            for (var i = 0; i < 100; i++)
            {
                _list.ScrollPosition = i * 97;
                _stage.Frame();
            }
        });
    }

    /// <summary>
    /// To be called after sizes and options are set. The frames are needed because the delegate
    /// alone loads nothing.
    /// </summary>
    private void Load()
    {
        _list.Delegate = this;
        _stage.Frame();
        _stage.Frame();
    }

    private static Row Template(string name)
    {
        var template = SceneObject.Create(name, rect: true);
        // The list overrules this size: one test gets rows of 388 by 70 from it.
        template.Rect.SizeDelta = new Vector2(300, 50);
        return template.Add<Row>();
    }
}
