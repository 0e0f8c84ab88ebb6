/*
 * Checks the sizes and places that layouts, fitters and the canvas scale give to boxes. Most tests
 * build a box with children on the stage, set the layout's values, run a frame and compare numbers
 * worked out by hand; several then change something and run another frame, to show that old
 * results leave no trace. Left and Top turn a child's place into distances from the box's edges.
 * The last test measures memory instead, and expects a screen at rest to allocate nothing.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

public class LayoutTests
{
    private readonly UiStage _stage = new();

    [Fact]
    public void A_column_places_children_and_grows_with_them()
    {
        var box = _stage.Add("Box", 0, 0, 200, 10);
        var column = box.Add<VerticalLayout>();
        (column.Gap, column.Padding) = (10, new Vector4(5, 6, 7, 8));
        box.Add<SizeFitter>();
        var (a, b) = (_stage.Add("A", 0, 0, 50, 30, box), _stage.Add("B", 0, 0, 60, 40, box));
        _stage.Frame();
        Assert.Equal(8 + 30 + 10 + 40 + 6, box.Rect.Height);
        // B's top is A's top, height and gap together: 8 + 30 + 10 = 48.
        Assert.Equal((5f, 8f, 5f, 48f), (Left(a), Top(a, box), Left(b), Top(b, box)));

        a.SetActive(false);
        _stage.Frame();
        // A hidden child takes its gap with it: 8 + 40 + 6 = 54.
        Assert.Equal(54, box.Rect.Height);
        Assert.Equal(8, Top(b, box));

        a.SetActive(true);
        // The element's height replaces B's own 40: 8 + 30 + 10 + 100 + 6 = 154, and without A
        // 114.
        b.Add<LayoutElement>().Height = 100;
        _stage.Frame();
        Assert.Equal(154, box.Rect.Height);
        a.Destroy();
        _stage.Frame();
        Assert.Equal(114, box.Rect.Height);
    }

    [Theory]
    [InlineData(TextAlign.Left, false, 0f, 50f, 50f, 50f)]
    [InlineData(TextAlign.Center, false, 100f, 50f, 150f, 50f)]
    [InlineData(TextAlign.Right, false, 200f, 50f, 250f, 50f)]
    [InlineData(TextAlign.Left, true, 0f, 150f, 150f, 150f)]
    public void A_row_aligns_or_fills(TextAlign align, bool fill, float firstLeft, float firstWidth, float secondLeft, float secondWidth)
    {
        var box = _stage.Add("Box", 0, 0, 300, 60);
        var row = box.Add<HorizontalLayout>();
        (row.Align, row.VerticalAlign, row.FillWidth) = (align, (VerticalAlign)align, fill);
        var (a, b) = (_stage.Add("A", 0, 0, 50, 30, box), _stage.Add("B", 0, 0, 50, 30, box));
        _stage.Frame();
        // Two children of 50 leave 200 of the 300 free, so the row starts at 0, 100 or 200;
        // filled, each child gets 150.
        Assert.Equal((firstLeft, firstWidth, secondLeft, secondWidth), (Left(a), a.Rect.Width, Left(b), b.Rect.Width));
        // 30 units of height are free, and half of them is 15: the top is at 0, 15 or 30.
        Assert.Equal(15 * (int)align, Top(a, box));
    }

    [Fact]
    public void A_full_row_follows_its_room_both_ways()
    {
        var box = _stage.Add("Box", 0, 0, 300, 60);
        box.Add<HorizontalLayout>().FillWidth = true;
        var (a, b) = (_stage.Add("A", 0, 0, 50, 30, box), _stage.Add("B", 0, 0, 50, 30, box));
        // Grows and then shrinks: the last width fails if the 450 handed out before were taken for
        // what the children need.
        foreach (var width in (float[])[300, 900, 200])
        {
            box.Rect.Width = width;
            _stage.Frame();
            Assert.Equal((width / 2, width / 2, width / 2), (a.Rect.Width, Left(b), b.Rect.Width));
        }
    }

    [Fact]
    public void A_child_of_a_full_row_comes_back_as_wide_as_the_others()
    {
        var box = _stage.Add("Box", 0, 0, 300, 60);
        box.Add<HorizontalLayout>().FillWidth = true;
        var children = Enumerable.Range(0, 3).Select(i => _stage.Add($"{i}", 0, 0, 180, 30, box)).ToArray();
        // The 300 are shared by three or by two. The child's own 180 must not come back with it,
        // and neither may the 150 that the others had meanwhile.
        foreach (var (isShown, width) in ((bool, float)[])[(true, 100), (false, 150), (true, 100), (false, 150), (true, 100)])
        {
            children[1].SetActive(isShown);
            _stage.Frame();
            Assert.All(children.Where(child => child.IsActive), child => Assert.Equal(width, child.Rect.Width));
        }
    }

    [Fact]
    public void A_narrow_row_leaves_a_child_its_least_size()
    {
        var box = _stage.Add("Box", 0, 0, 200, 60);
        var row = box.Add<HorizontalLayout>();
        row.FillWidth = row.FillHeight = true;
        var (a, b) = (_stage.Add("A", 0, 0, 150, 30, box), _stage.Add("B", 0, 0, 150, 30, box));
        var least = a.Add<LayoutElement>();
        (least.Width, least.MinWidth, least.MinHeight, b.Add<LayoutElement>().Width) = (150, 120, 80, 150);
        _stage.Frame();
        // An even share of 200 is 100. A is held at 120 and B keeps its 100, so the row runs 20
        // past its box.
        Assert.Equal((120f, 120f, 100f), (a.Rect.Width, Left(b), b.Rect.Width));
        // Heights follow the same rule: A's least 80 exceeds the box's 60, which B takes as it is.
        Assert.Equal((80f, 60f), (a.Rect.Height, b.Rect.Height));
    }

    [Fact]
    public void A_short_row_of_a_grid_stands_in_the_middle()
    {
        var box = _stage.Add("Box", 0, 0, 250, 100);
        var grid = box.Add<GridLayout>();
        (grid.Cell, grid.Gap, grid.Align) = (new Vector2(70, 40), new Vector2(10, 5), TextAlign.Center);
        var (a, b) = (_stage.Add("A", 0, 0, 1, 1, box), _stage.Add("B", 0, 0, 1, 1, box));
        _stage.Frame();
        // Two cells and a gap take 70 + 10 + 70 = 150 of 250, so 50 stay free on each side.
        Assert.Equal((50f, 130f), (Left(a), Left(b)));
    }

    [Fact]
    public void A_grid_fills_rows()
    {
        // Exactly three cells and two gaps, 3 * 70 + 2 * 10, so a row must still take the third
        // cell when nothing is left over.
        var box = _stage.Add("Box", 0, 0, 230, 10);
        var grid = box.Add<GridLayout>();
        (grid.Cell, grid.Gap) = (new Vector2(70, 40), new Vector2(10, 5));
        box.Add<SizeFitter>();
        var cells = Enumerable.Range(0, 5).Select(i => _stage.Add($"{i}", 0, 0, 1, 1, box)).ToArray();
        _stage.Frame();
        // Five cells need two rows: 40 + 5 + 40 = 85. The fifth is second in its row, at 70 + 10 =
        // 80 from the left and 45 from the top.
        Assert.Equal(85, box.Rect.Height);
        Assert.Equal((160f, 0f, 80f, 45f), (Left(cells[2]), Top(cells[2], box), Left(cells[4]), Top(cells[4], box)));
    }

    [Fact]
    public void Boxes_inside_boxes_follow_a_text_within_the_frame()
    {
        var outer = _stage.Add("Outer", 0, 0, 300, 10);
        outer.Add<VerticalLayout>().FillWidth = true;
        outer.Add<SizeFitter>();
        var inner = _stage.Add("Inner", 0, 0, 10, 10, outer);
        inner.Add<VerticalLayout>().FillWidth = true;
        var text = _stage.Add<RichText>("Text", 0, 0, 10, 10, inner);
        text.Text = "short";
        _stage.Frame();
        // The height of one line serves as the measure, so the test does not depend on the font's
        // exact size.
        var one = outer.Rect.Height;
        text.Text = "long enough that it needs several lines of this narrow box to be shown";
        _stage.Frame();
        Assert.True(outer.Rect.Height >= one * 3, $"{outer.Rect.Height} after {one}");

        // Code that cannot wait for the frame's layout asks for it.
        text.Text = "short";
        // No frame runs here, so the height below can only come from this call.
        LayoutPass.Rebuild(outer.Rect);
        Assert.Equal(one, outer.Rect.Height);
    }

    [Theory]
    [InlineData(AspectMode.FitInParent, 200, 100)]
    [InlineData(AspectMode.CoverParent, 400, 200)]
    [InlineData(AspectMode.WidthControlsHeight, 50, 25)]
    [InlineData(AspectMode.HeightControlsWidth, 100, 50)]
    public void A_picture_keeps_its_proportions(AspectMode mode, float width, float height)
    {
        var box = _stage.Add("Box", 0, 0, 200, 200);
        // Its own 50 matter only in the last two modes, where one side stays and the other follows
        // the ratio of 2: 50 by 25, or 100 by 50.
        var fitter = _stage.Add<AspectFitter>("Picture", 0, 0, 50, 50, box);
        (fitter.Mode, fitter.Ratio) = (mode, 2);
        _stage.Frame();
        Assert.Equal(new Vector2(width, height), fitter.Rect.Size);
    }

    [Fact]
    public void A_picture_that_covers_follows_the_window()
    {
        var box = _stage.Add("Box", 0, 0, 400, 200);
        var fitter = _stage.Add<AspectFitter>("Picture", 0, 0, 50, 50, box);
        (fitter.Mode, fitter.Ratio) = (AspectMode.CoverParent, 2);
        // The tighter side decides: a room of 1000 by 200 needs 1000 by 500, and one of 300 by 600
        // needs 1200 by 600. Returning to the first room shows that no earlier size lingers.
        foreach (var (room, size) in new (Vector2, Vector2)[] { (new(400, 200), new(400, 200)), (new(1000, 200), new(1000, 500)), (new(300, 600), new(1200, 600)), (new(400, 200), new(400, 200)) })
        {
            box.Rect.Size = room;
            _stage.Frame();
            Assert.Equal(size, fitter.Rect.Size);
            Assert.Equal(box.Rect.ToWorldPoint(new Vector3(box.Rect.Area.Center, 0)), fitter.Rect.ToWorldPoint(new Vector3(fitter.Rect.Area.Center, 0)));
        }
    }

    [Theory]
    [InlineData(400, 100)]
    [InlineData(100, 400)]
    public void What_matters_in_a_picture_that_covers_keeps_its_place(float width, float height)
    {
        var box = _stage.Add("Box", 0, 0, width, height);
        var picture = SceneText.Template("""<Picture size="50"><AspectFitter mode="CoverParent" ratio="2" focus="0.25 0.75"/></Picture>""").Instantiate(box.Transform);
        _stage.Frame();
        // The point at a quarter of the width and three quarters of the height must coincide. In a
        // box of 100 by 400 the picture is 800 wide, so its point at 200 has to move to 25, a
        // shift of -175.
        Assert.Equal(PlaceIn(box.Rect), PlaceIn(picture.Rect));

        static Vector3 PlaceIn(RectTransform rect) => rect.ToWorldPoint(new Vector3(rect.Area.X + rect.Area.Width * 0.25f, rect.Area.Y + rect.Area.Height * 0.75f, 0));
    }

    [Theory]
    [InlineData(ScaleRule.Expand, 1920, 1080, 1280, 720, 0f, 1920, 1080)]
    [InlineData(ScaleRule.Expand, 1920, 1080, 1600, 720, 0f, 2400, 1080)]
    [InlineData(ScaleRule.Expand, 1920, 1080, 960, 1080, 0f, 1920, 2160)]
    [InlineData(ScaleRule.Match, 2172, 1062, 1086, 1000, 0f, 2172, 2000)]
    [InlineData(ScaleRule.Match, 2172, 1062, 1000, 531, 1f, 2000, 1062)]
    public void A_canvas_counts_in_units_of_its_own(ScaleRule rule, float referenceX, float referenceY, float x, float y, float match, float width, float height)
    {
        (_stage.Canvas.Reference, _stage.Canvas.Match, _stage.Canvas.ScaleRule) = (new Vector2(referenceX, referenceY), match, rule);
        // Expand takes the smaller of the two scales: 1600 / 1920 is 0.83 and 720 / 1080 is 0.67,
        // so the canvas is 1600 / 0.67 = 2400 wide. Match takes the width's scale at 0 and the
        // height's at 1.
        Canvas.ScreenSize = new Vector2(x, y);
        Assert.Equal(width, _stage.Canvas.Rect.Width, 0.1f);
        Assert.Equal(height, _stage.Canvas.Rect.Height, 0.1f);
        // However many units the canvas counts, its upper right corner has to land on the corner
        // of the screen.
        var corner = _stage.Canvas.Rect.ToWorldPoint(new Vector3(_stage.Canvas.Rect.Area.Right, _stage.Canvas.Rect.Area.Top, 0));
        Assert.Equal(x, corner.X, 0.1f);
        Assert.Equal(y, corner.Y, 0.1f);
    }

    [Fact]
    public void A_resting_screen_costs_no_garbage()
    {
        _stage.Add<Plate>("Panel", 10, 10, 300, 200);
        _stage.Add<RichText>("Text", 10, 10, 300, 200).Text = "Resting";
        using var bitmap = new SkiaSharp.SKBitmap(800, 600);
        using var target = new SkiaSharp.SKCanvas(bitmap);
        // The first frames may allocate while the screen is set up, so they run before the
        // measurement.
        Run(10);
        Garbage.AssertNone(() => Run(50));

        void Run(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                Loop.Current.RunFrame();
                UiStage.DrawScreen(target);
            }
        }
    }

    /// <summary>
    /// Holds for children anchored at the box's left edge, from which the anchored position then
    /// counts.
    /// </summary>
    private static float Left(SceneObject item) => item.Rect.AnchoredPosition.X - item.Rect.Width * item.Rect.Pivot.X;

    /// <summary>
    /// World y grows upwards, so this is the distance down from the box's top edge, whatever the
    /// anchors and pivots are.
    /// </summary>
    private static float Top(SceneObject item, SceneObject box) =>
        box.Rect.ToWorldPoint(new Vector3(0, box.Rect.Area.Top, 0)).Y - item.Rect.ToWorldPoint(new Vector3(0, item.Rect.Area.Top, 0)).Y;
}
