/*
 * Checks which control has the keyboard focus and what a key or a click presses, on a stage whose
 * y grows upwards. Tests place controls with Button, which logs each click by name in _clicks,
 * then send keys with Press or Send and clicks with the stage's Tap. Press delivers its keys at
 * once without running a frame; Rest lets frames pass and refreshes the focus. That order matters,
 * because a control that has just come up ignores presses for a moment, so most scenes rest before
 * they press again. The class also serves as the data source of the scrolling list.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using SDL;
using Tempolane.Engine;

namespace Tempolane.Tests.Engine.Ui;

public class KeyboardFocusTests : IListScrollerDelegate
{
    private readonly UiStage _stage = new();
    private readonly List<string> _clicks = [];
    /// <summary>
    /// Only the list test sets this, and it must do so before it hands itself to the scroller,
    /// whose calls to GetCellView need it.
    /// </summary>
    private ListScrollerCellView _rowTemplate = null!;

    public int GetNumberOfCells(ListScroller scroller) => 100;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => 50;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var row = scroller.GetCellView(_rowTemplate);
        // Named anew on each request, so that the name tells which index the cell shows; the list
        // test finds its rows by it.
        row.Object.Name = $"Row{dataIndex}";
        return row;
    }

    // A B C
    // D E F, of which E is the default and F is disabled
    [Theory]
    [InlineData("Return", "E")]
    [InlineData("KeypadEnter", "E")]
    [InlineData("Keypad4 Keypad8 KeypadEnter", "A")]
    [InlineData("Left Return", "D")]
    [InlineData("Up Left Return", "A")]
    [InlineData("Left Left Down Return", "D")]
    [InlineData("Right Return", "E")]
    [InlineData("Tab Return Tab Return", "A B")]
    public void Keys_of_one_frame_move_from_the_default_and_press(string keys, string clicked)
    {
        // Three to a row, 200 apart, with the second row 100 lower: D is at (100, 200), so "Up"
        // leads from D to A.
        var buttons = "ABCDEF".Select((name, i) => Button($"{name}", 100 + i % 3 * 200, 300 - i / 3 * 100)).ToList();
        buttons[4].Object.Add<DefaultFocus>();
        buttons[5].Interactable = false;

        // In "Left Left Down Return" the first Left reaches D and the other arrows find nothing,
        // so D is clicked. Right stays on E because F is disabled, and Tab likewise ends on A and
        // not on F.
        Press(keys);

        Assert.Equal(clicked, string.Join(' ', _clicks));
    }

    [Fact]
    public void Left_and_right_keep_to_the_row_before_they_leave_it_for_something_nearer()
    {
        Button("Here", 100, 100).Object.Add<DefaultFocus>();
        // Nearer to Here than Far is, but its lower edge at 190 lies above Here's top at 160. Far
        // spans 120 to 180 and so shares the row, which is why Right takes it and only Up reaches
        // Above.
        Button("Above", 270, 190);
        Button("Far", 600, 120);

        Press("Right Return Left Return Up Return");

        Assert.Equal(["Far", "Here", "Above"], _clicks);
    }

    [Fact]
    public void Of_two_that_are_equally_near_an_arrow_takes_the_right_one()
    {
        Button("Here", 300, 300).Object.Add<DefaultFocus>();
        // The centres are at 275 and 475, both 100 away from Here's centre at 375, so distance
        // cannot decide.
        Button("Cancel", 200, 100);
        Button("OK", 400, 100);
        Press("Down Return");
        Assert.Equal(["OK"], _clicks);
    }

    [Fact]
    public void A_tall_figure_in_the_next_row_leads_no_arrow_past_that_row()
    {
        Button("Here", 300, 0).Object.Add<DefaultFocus>();
        // Its lower edge is only 20 above Here's top, while Banner starts 260 above it. Banner is
        // straight overhead, yet the nearer row wins.
        Button("Figure", 500, 80, 100, 300);
        Button("Banner", 300, 320);
        Press("Up Return");
        Assert.Equal(["Figure"], _clicks);
    }

    // Title              Menu
    //      Wide wide wide
    //   A       B        C
    //          Low             with a hero under B and Low
    [Theory]
    [InlineData("C", "Up Down", "C")]
    [InlineData("A", "Up Up Down Down", "A")]
    [InlineData("C", "Up Up Down Down", "C")]
    [InlineData("C", "Up Up Left Down Down", "B")]
    [InlineData("C", "Right", "C")]
    [InlineData("Wide", "Right", "Wide")]
    [InlineData("B", "Down", "Low")]
    [InlineData("Low", "Up", "B")]
    public void The_opposite_arrow_leads_back_and_no_step_leads_far_from_the_row(string from, string keys, string to)
    {
        // Up from C passes Wide and reaches the top row, and Down twice retraces the steps to C.
        // With a Left in between the way back is no longer that one, and Down from Wide takes B,
        // whose centre at 375 is closest to Wide's at 400.
        var buttons = new[]
        {
            Button("Hero", 250, 0, 250, 350), Button("Title", 0, 540, 60), Button("Menu", 740, 540, 60), Button("Wide", 100, 420, 600),
            Button("A", 20, 300), Button("B", 300, 300), Button("C", 600, 300), Button("Low", 300, 100),
        };
        // Starts at the named control directly, as none of these is a default. Find gives null for
        // a name that is not in the array.
        KeyboardFocus.Set(Array.Find(buttons, button => button.Name == from)!.Object);
        Press(keys);
        Assert.Equal(to, KeyboardFocus.Current!.Name);
    }

    [Fact]
    public void A_dialog_takes_the_focus_and_gives_it_back()
    {
        Button("Main", 100, 100).Object.Add<DefaultFocus>();
        Button("Other", 300, 100);
        // Moves off the default, so that the last press can tell a restored focus (Other) from a
        // fresh start (Main).
        Press("Right");

        var dialog = Button("Shade", 0, 0, 800, 600).Object;
        Button("No", 100, 300, parent: dialog);
        Button("Yes", 300, 300, parent: dialog).Object.Add<DefaultFocus>();
        // Without this pause the first Return could still count as meant for the screen below, and
        // be ignored.
        Rest(0.4);
        // Yes is clicked, Down finds nothing within the dialog, the first Left reaches No and the
        // second stays there. No arrow gets to Main or Other beneath the shade.
        Press("Return Down Left Left Return");
        dialog.DestroyNow();
        Rest(0.4);
        Press("Return");

        Assert.Equal(["Yes", "No", "Other"], _clicks);
    }

    // Gear
    //        Luck  Max  Hold     where "Max" asks, and is gone after "Yes"
    [Theory]
    [InlineData(false, "Hold")]
    [InlineData(true, "Max")]
    public void The_nearest_neighbour_takes_the_focus_of_a_control_that_vanishes_until_it_is_back(bool comesBack, string expected)
    {
        Button("Gear", 0, 540);
        Button("Luck", 140, 100);
        // Max ends at 450 and Hold starts at 460, while Luck ends at 290 and Max starts at 300:
        // both neighbours are 10 away, and the right one is expected to take over.
        var max = Button("Max", 300, 100);
        Button("Hold", 460, 100).Object.Add<DefaultFocus>();
        max.Clicked.Add(() =>
        {
            var shade = Button("Shade", 0, 0, 800, 600).Object;
            var yes = Button("Yes", 300, 300, parent: shade);
            yes.Object.Add<DefaultFocus>();
            yes.Clicked.Add(() =>
            {
                shade.Destroy();
                max.Object.SetActive(false);
            });
        });
        // From Hold up to Gear, back down to Hold, left to Max, and Return opens the question.
        Press("Up Down Left Return");
        Rest(0.4);
        Press("Return");
        Rest(0.1);
        Assert.Equal("Hold", KeyboardFocus.Refresh()?.Name);

        // A press so soon was not meant for it.
        Press("Return");
        Assert.Equal(["Max", "Yes"], _clicks);
        // While Max is away Hold only stands in for it: if Max is active again the focus returns
        // there, otherwise it stays on Hold.
        max.Object.SetActive(comesBack);
        Rest(0.4);
        Press("Return");
        Assert.Equal(["Max", "Yes", expected], _clicks);
    }

    [Fact]
    public void A_screen_that_comes_back_has_the_focus_where_it_was_left_and_a_new_visit_begins_at_its_main_control()
    {
        var hub = _stage.Add("Hub", 0, 0, 800, 600);
        Button("First", 100, 100, parent: hub).Object.Add<DefaultFocus>();
        var list = _stage.Add("List", 0, 0, 800, 600);
        Button("Row", 100, 300, parent: list).Object.Add<DefaultFocus>();
        Button("Other", 300, 300, parent: list);
        Button("Second", 300, 100, parent: hub).Clicked.Add(() => Show(list, hub));
        Show(hub, list);

        // Leaves the hub's focus on Second, which both opens the list and must be found again
        // after each visit.
        Press("Right");
        for (var visit = 0; visit < 2; visit++)
        {
            Press("Return");
            Rest(0.3);
            Assert.Equal("Row", KeyboardFocus.Refresh()?.Name);
            // Leaves the list on Other. The second round then expects Row again, so a list opened
            // anew does not remember its last place, while the hub does.
            Press("Right");
            Show(hub, list);
            Rest(0.3);
            Assert.Equal("Second", KeyboardFocus.Refresh()?.Name);
        }

        static void Show(SceneObject shown, SceneObject hidden)
        {
            // Hides before it shows, so the two screens are not active together and the focus
            // cannot pick from both.
            hidden.SetActive(false);
            shown.SetActive(true);
        }
    }

    // The third press brings up a question. A brisk player loses no press, and whoever goes on pressing is not shut out.
    [Theory]
    [InlineData(false, 0.2, 1)]
    [InlineData(false, 0.3, 0)]
    [InlineData(true, 0.3, 1)]
    [InlineData(true, 0.5, 0)]
    public void What_comes_up_takes_no_press_that_was_meant_for_something_else(bool afterPages, double rhythm, int ignored)
    {
        var turned = 0;
        // A page that covers everything asks for a longer pause than a small button: 0.3 seconds
        // are enough after the button but not after the page, where 0.5 are.
        var page = afterPages ? Button("Page", 0, 0, 800, 600) : Button("Page", 100, 100);
        page.Clicked.Add(() =>
        {
            if (++turned == 3)
            {
                var shade = Button("Shade", 0, 0, 800, 600).Object;
                Button("Yes", 300, 300, parent: shade).Object.Add<DefaultFocus>();
            }
        });
        // Three presses turn the pages, and the extra one falls into the pause and must click
        // nothing. At a rhythm of 0.2 the fourth press is ignored and the fifth, 0.4 after the
        // question came up, reaches Yes.
        for (var i = 0; i < 3 + ignored; i++)
        {
            Press("Return");
            Rest(rhythm);
        }

        Assert.Equal(["Page", "Page", "Page"], _clicks);
        Press("Return");
        Assert.Equal("Yes", _clicks[^1]);
    }

    [Fact]
    public void Clicks_through_pages_wait_for_what_comes_up_under_the_pointer()
    {
        var page = Button("Page", 0, 0, 800, 600);
        page.Clicked.Add(() => Button("Answer", 300, 250));
        _stage.Tap(350, 280);
        Rest(0.3);
        // One unit beside the first click and 0.3 seconds later, this still counts as clicking on
        // through the pages, although Answer now lies there.
        _stage.Tap(351, 280);
        Assert.Equal(["Page"], _clicks);

        // A move of 49 shows that the player has aimed anew, so Answer takes this click without a
        // further wait, and the next one too.
        _stage.Tap(400, 280);
        Rest(0.2);
        _stage.Tap(350, 280);
        Assert.Equal(["Page", "Answer", "Answer"], _clicks);
    }

    [Fact]
    public void A_field_that_comes_up_takes_no_key_that_was_already_down()
    {
        var page = Button("Page", 0, 0, 800, 600);
        Press("Return");
        // The box gets its parts and its label before it joins the stage and is awakened.
        var box = SceneObject.Create("Name", rect: true);
        box.Add<HitArea>();
        var field = box.Add<TextField>();
        field.Label = _stage.Add<RichText>("Text", 0, 0, 300, 60, box);
        box.Transform.SetParent(_stage.Root.Transform, false);
        box.Awaken();
        var sent = 0;
        field.Submitted.Add(() => sent++);
        // X goes down before the editing starts. Its repeat, its letter and the Return that
        // follows must then all be ignored.
        Send(InputKind.KeyDown, Key.X);
        Rest(0.1);
        field.BeginEditing();
        Rest(0.1);
        Send(InputKind.KeyDown, Key.X, isRepeat: true);
        _stage.Type("x");
        Press("Return");
        Assert.Equal(("", true, 0), (field.Text, field.IsEditing, sent));

        // X goes up and down afresh, so now its letter and even its repeat count. No frame runs
        // between the refused Return and the accepted one; the difference lies in the keys alone.
        Send(InputKind.KeyUp, Key.X);
        Send(InputKind.KeyDown, Key.X);
        _stage.Type("x");
        Send(InputKind.KeyDown, Key.X, isRepeat: true);
        _stage.Type("x");
        Press("Return");
        Assert.Equal(("xx", false, 1), (field.Text, field.IsEditing, sent));

        // Input methods write without keys.
        Send(InputKind.KeyDown, Key.X);
        Rest(0.1);
        field.BeginEditing();
        Send(InputKind.KeyDown, Key.X, isRepeat: true);
        // With X released, the "y" arrives while no key is down and is taken, although no key
        // press announced it.
        Send(InputKind.KeyUp, Key.X);
        _stage.Type("y");
        Assert.Equal("xxy", field.Text);
    }

    [Fact]
    public void The_more_important_of_two_main_controls_wins_over_the_newer_one()
    {
        // No is added later and has no priority set, so it would win if only age counted.
        Button("Yes", 100, 100).Object.Add<DefaultFocus>().Priority = 1;
        Button("No", 300, 100).Object.Add<DefaultFocus>();
        Press("Return");
        Assert.Equal(["Yes"], _clicks);
    }

    [Fact]
    public void The_ring_moves_to_a_main_control_that_appears_although_the_old_one_stays()
    {
        Button("Chat", 100, 100);
        // Puts the focus on Chat by hand, so that the appearing default has something to take it
        // from.
        Press("Tab");
        Assert.Equal("Chat", KeyboardFocus.Refresh()?.Name);
        Button("Next", 300, 100).Object.Add<DefaultFocus>();
        _stage.Frame(1);
        Assert.Equal("Next", KeyboardFocus.Refresh()?.Name);
        Press("Left");
        Assert.Equal("Chat", KeyboardFocus.Refresh()?.Name);
    }

    [Fact]
    public void Nothing_is_pressed_under_a_guard_or_while_the_keys_are_lent_out()
    {
        var button = Button("Main", 100, 100);
        // A bare hit area over everything: it is no button, but it covers Main and so keeps Return
        // from it.
        var guard = _stage.Add<HitArea>("Guard", 0, 0, 800, 600);
        Press("Return");
        guard.Object.DestroyNow();
        var isLent = true;
        // The condition reads the variable whenever it is asked, so setting isLent to false ends
        // the loan without another call.
        KeyboardFocus.SuspendWhile(button, () => isLent);
        Press("Return");
        Assert.Empty(_clicks);

        isLent = false;
        Rest(0.3);
        Press("Return");
        Assert.Equal(["Main"], _clicks);
    }

    [Fact]
    public void The_focus_forgets_a_destroyed_owner_without_a_key_being_pressed()
    {
        var owner = SuspendAndDestroy();
        GC.Collect();
        Assert.False(owner.IsAlive);

        // Without inlining, the locals of this function are gone when it returns. Otherwise the
        // caller's own frame could keep the state alive and the test would fail for no fault of
        // the focus. The lambda refers to the state, so whoever keeps the lambda keeps the state.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference SuspendAndDestroy()
        {
            var live = new SceneObject("Live");
            var state = new object();
            KeyboardFocus.SuspendWhile(live.Transform, () => state != null);
            live.DestroyNow();
            return new WeakReference(state);
        }
    }

    [Fact]
    public void The_focus_does_not_keep_a_closed_screen_in_memory()
    {
        var screen = UseAndClose();

        // The pressed button springs back first.
        _stage.Frame(60);
        FocusTargets.All();
        GC.Collect();
        Assert.False(screen.IsAlive);

        // Kept apart for the same reason as above: no local of the test may hold the screen. It
        // uses both keys and a click, since either could leave a reference to the screen behind.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference UseAndClose()
        {
            var screen = _stage.Add("Screen", 0, 0, 800, 600);
            screen.Add<Canvas>();
            Button("A", 100, 100, parent: screen).Object.Add<DefaultFocus>();
            Button("B", 300, 100, parent: screen);
            Press("Right Return");
            _stage.Tap(120, 120);
            Assert.Equal(["B", "A"], _clicks);
            screen.DestroyNow();
            return new WeakReference(screen);
        }
    }

    [Fact]
    public void Enter_presses_a_cover_when_there_is_nothing_else_and_a_click_hides_the_focus()
    {
        Button("GoOn", 0, 0, 800, 600);
        Assert.False(KeyboardFocus.IsVisible);
        Press("Return");
        Assert.Equal(["GoOn"], _clicks);
        Assert.True(KeyboardFocus.IsVisible);

        _stage.Tap(10, 10);
        Assert.False(KeyboardFocus.IsVisible);
    }

    [Fact]
    public void After_a_click_the_arrows_go_on_from_there_and_Enter_presses_the_main_control()
    {
        var page = _stage.Add("Page", 0, 0, 800, 600);
        for (var i = 0; i < 4; i++)
        {
            // The buttons start at 100, 270, 440 and 610, so the taps at x 460 below land on "2".
            Button($"{i}", 100 + i * 170, 300, parent: page);
        }

        Button("Main", 100, 100, parent: page).Object.Add<DefaultFocus>();
        var over = _stage.Add("Over", 0, 0, 800, 600);
        over.Add<HitArea>();
        Button("Close", 300, 400, parent: over).Object.Add<DefaultFocus>();
        over.SetActive(false);

        _stage.Tap(100 + 2 * 170 + 20, 320);
        // Return goes to the default and not to the clicked button. What the later keys press is
        // left unchecked, as only the first two clicks are compared.
        Press("Return Right Return");
        Assert.Equal(["2", "Main"], _clicks[..2]);
        _clicks.Clear();

        // Also after what the click has opened.
        Rest(0.5);
        _stage.Tap(100 + 2 * 170 + 20, 320);
        over.SetActive(true);
        Rest(0.5);
        Press("Return");
        over.SetActive(false);
        Rest(0.5);
        _stage.Tap(100 + 2 * 170 + 20, 320);
        over.SetActive(true);
        _stage.Tap(320, 420);
        over.SetActive(false);
        // Close was clicked last, but its screen is gone, so Right goes on from "2" to "3".
        Press("Right Return");
        Assert.Equal(["2", "Close", "2", "Close", "3"], _clicks);

        // A click beside everything only hides the ring.
        _stage.Tap(790, 10);
        Rest(0.3);
        Press("Return");
        Assert.Equal("Main", _clicks[^1]);
    }

    [Fact]
    public void Code_sends_the_focus_into_a_list_that_is_still_opening()
    {
        var open = Button("Open", 100, 100);
        var item = Button("Item", 100, 300);
        Button("Next", 100, 200);
        item.Object.SetActive(false);
        open.Clicked.Add(() =>
        {
            item.Object.SetActive(true);
            // At a scale of zero the item has no visible size yet. The request to focus it must
            // outlast this state, and must not pass to Next.
            item.Rect.LocalScale = Vector3.Zero;
            KeyboardFocus.Set(item.Object);
        });
        open.Object.Add<DefaultFocus>();

        Press("Return");
        Rest(0.3);
        item.Rect.LocalScale = Vector3.One;
        Rest(0.3);

        Assert.Equal("Item", KeyboardFocus.Current!.Name);
    }

    [Fact]
    public void A_list_scrolls_row_by_row_and_lets_go_at_its_end()
    {
        _rowTemplate = Button("Template", 0, 0).Object.Add<Row>();
        _rowTemplate.Object.SetActive(false);
        Button("Below", 100, 20);
        // 300 high with rows of 50, so six rows fit.
        var view = _stage.Add<ScrollArea>("List", 0, 100, 400, 300);
        view.Object.Add<HitArea>();
        view.Object.Add<Mask>();
        var list = view.Object.Add<ListScroller>();
        list.Delegate = this;
        _stage.Frame(2);

        for (var row = 0; row < 100; row++)
        {
            Press("Down");
            Assert.Equal($"Row{row}", KeyboardFocus.Current!.Name);
            // A row is in full view when its start lies between 0 and 250 below the view's top,
            // which is 300 less its own 50; the half allows for rounding.
            Assert.InRange(list.GetStartPosition(row) - list.ScrollPosition, 0, 250.5f);
        }

        Press("Down");
        Assert.Equal("Below", KeyboardFocus.Current!.Name);
        // At its end the list shows rows 94 to 99, as 5000 - 300 is 4700 or 94 rows. PageUp ends
        // on the uppermost of them.
        Press("Up PageUp");
        Assert.Equal("Row94", KeyboardFocus.Current!.Name);
    }

    [Fact]
    public void Arrows_set_a_slider_and_scroll_a_page_without_controls()
    {
        var slider = _stage.Add<Slider>("Slider", 100, 500, 400, 50);
        slider.Object.Add<HitArea>();
        slider.Object.Add<DefaultFocus>();
        (slider.Max, slider.WholeNumbers) = (10, true);
        var releases = 0;
        slider.Released.Add(_ => releases++);
        var page = _stage.Add<ScrollArea>("Page", 100, 100, 400, 300);
        page.Object.Add<HitArea>();
        // 1000 high in a page of 300: with its foot at -700 its top meets the page's top, which
        // leaves 700 to scroll.
        page.Content = _stage.Add("Text", 0, -700, 400, 1000, page.Object).Rect;

        // Three steps up and one down leave the slider at 2, and each of these four presses counts
        // as a release. Down then leaves the slider for the page, where three PageDowns reach the
        // end, position 0.
        Press("Right Right Right Left Return Down PageDown PageDown PageDown");

        Assert.Equal((2, 4), (slider.Value, releases));
        Assert.Equal(0, page.VerticalPosition, 3);
    }

    private Button Button(string name, float x, float y, float width = 150, float height = 60, SceneObject? parent = null)
    {
        var button = _stage.Add<Button>(name, x, y, width, height, parent);
        button.Object.Add<HitArea>();
        // Added before any listener of a test, so the log has the name by the time the test's own
        // reaction runs.
        button.Clicked.Add(() => _clicks.Add(name));
        return button;
    }

    private void Rest(double seconds)
    {
        // Steps of a sixtieth: 0.3 seconds are about 18 frames. Refreshing in each one lets the
        // focus notice what has come or gone without a key.
        for (var left = seconds; left > 0; left -= 1.0 / 60)
        {
            _stage.Frame();
            KeyboardFocus.Refresh();
        }
    }

    private static void Send(InputKind kind, Key key, bool isRepeat = false) => EventSystem.Deliver([new InputEvent(kind, GameTime.RealNow) { Key = key, IsRepeat = isRepeat }]);

    /// <summary>
    /// "Up Return" becomes Up down, Up up, Return down, Return up, in one delivery. Keypad keys are
    /// translated without modifiers, so Keypad4 acts as Left. A name that is no Key makes Parse
    /// throw.
    /// </summary>
    private static void Press(string keys) => EventSystem.Deliver([
        .. keys.Split(' ').Select(Enum.Parse<Key>).SelectMany(key => new[] { InputKind.KeyDown, InputKind.KeyUp }.Select(kind => new InputEvent(kind, GameTime.RealNow) { Key = Keypad.MeaningOf(key, SDL_Keymod.SDL_KMOD_NONE) }))]);

    public sealed class Row : ListScrollerCellView;
}
