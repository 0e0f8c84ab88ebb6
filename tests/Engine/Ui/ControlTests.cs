/*
 * Drives buttons, toggles, sliders, scroll areas, drop-downs and scroll bars with simulated input
 * and checks what they report, in which order, and when they keep silent. Pressable puts a control
 * on the stage together with the HitArea that takes the pointer. Handlers write to a shared log,
 * and Take reads and empties it, so each check sees only what has happened since the one before.
 * Numbers are chosen so that places and values can be worked out by hand.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

public class ControlTests
{
    private readonly UiStage _stage = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void A_button_clicks_only_when_it_may()
    {
        var group = _stage.Add("Group", 0, 0, 400, 400).Add<AlphaGroup>();
        var button = Pressable<Button>("Button", 0, 0, 100, 100, group.Object);
        button.Clicked.Add(() => _heard.Add("click"));
        _stage.Tap(50, 50);
        EventSystem.Click(button.Object);
        Assert.Equal(2, Take().Length);

        // From here on each obstacle is lifted before the next is set, so every one of them must
        // stop the click by itself, whether it comes from the pointer or from EventSystem.
        button.Interactable = false;
        _stage.Tap(50, 50);
        EventSystem.Click(button.Object);
        button.Interactable = true;
        group.Interactable = false;
        _stage.Tap(50, 50);
        group.Interactable = true;
        button.Enabled = false;
        EventSystem.Click(button.Object);
        button.Enabled = true;
        group.Object.SetActive(false);
        EventSystem.Click(button.Object);
        Assert.Empty(Take());
    }

    [Fact]
    public void A_button_knows_that_it_is_held()
    {
        var button = Pressable<Button>("Button", 0, 0, 100, 100);
        _stage.Down(50, 50);
        _stage.Frame(46);
        Assert.True(button.IsPressed);
        // A cancelled pointer sends no release, so the cancel itself has to end the press.
        _stage.Send(InputKind.PointerCancel, 50, 50);
        Assert.False(button.IsPressed);
        _stage.Frame(60);
        Assert.Empty(Take());
    }

    [Fact]
    public void A_press_at_the_edge_clicks_although_the_button_shrinks_away_from_it()
    {
        var button = Pressable<Button>("Button", 0, 0, 100, 100);
        button.Clicked.Add(() => _heard.Add("click"));
        // One unit inside the corner. While the button is held it shrinks, and after 30 frames the
        // pointer may lie outside what is drawn, but the release must still click.
        _stage.Down(99, 99);
        _stage.Frame(30);
        _stage.Up(99, 99);
        Assert.Equal("click", Take()[^1]);

        _stage.Down(99, 99);
        _stage.Frame(30);
        // Outside even the full size of 100, so this release is no click.
        _stage.Up(102, 99);
        Assert.DoesNotContain("click", Take());

        _stage.Down(99, 99);
        _stage.Frame(30);
        // Comes to lie over the button during the press. The release then meets the cover, and the
        // button must not click.
        Pressable<Button>("Cover", 0, 0, 200, 200);
        _stage.Up(99, 99);
        Assert.DoesNotContain("click", Take());
    }

    [Fact]
    public void A_stream_ends_with_its_button_and_clearing_cuts_it_off()
    {
        var button = Pressable<Button>("Button", 0, 0, 100, 100);
        button.Clicked.AsObservable().Subscribe(_ => _heard.Add("cut"), _ => _heard.Add("never"));
        // Cuts off the first subscriber without completing it, so neither "cut" nor "never" may be
        // heard.
        button.Clicked.Clear();
        button.Clicked.AsObservable().Subscribe(_ => _heard.Add("click"), _ => _heard.Add("end"));
        _stage.Tap(50, 50);
        // Destroying the button completes the stream that is still subscribed, which gives "end".
        button.Object.DestroyNow();
        Assert.Equal(["click", "end"], Take());
    }

    [Fact]
    public void Toggles_of_a_group_go_off_before_the_new_one_reports()
    {
        var group = _stage.Add<ToggleGroup>("Group", 0, 0, 1, 1);
        var (a, b) = (AddToggle("a", 0, group), AddToggle("b", 100, group));
        // Chosen before the first frame, or the group would take a toggle by itself and report it.
        a.SetSilently(true);
        _stage.Frame();
        Assert.Empty(Take());

        _stage.Tap(150, 50);
        Assert.Equal(["a off", "b on"], Take());
        // Neither a second tap, nor setting the same value, nor switching it off from code may
        // leave the group without a choice, and none of them is reported.
        _stage.Tap(150, 50);
        b.IsOn = true;
        b.IsOn = false;
        Assert.Empty(Take());
        Assert.True(b.IsOn);

        // A hidden toggle stays in its group: when the other goes on, it still goes off and says
        // so.
        b.Object.SetActive(false);
        a.IsOn = true;
        Assert.Equal(["b off", "a on"], Take());

        // Silently, nothing but the toggle itself changes, not even the rule that one is on.
        a.SetSilently(false);
        Assert.Null(group.Chosen);
        Assert.Empty(Take());

        // Now a tap on the chosen toggle may switch it off, which the rule prevented before.
        group.MayAllBeOff = true;
        a.IsOn = true;
        _stage.Tap(50, 50);
        Assert.Equal(["a on", "a off"], Take());
    }

    /// <summary>
    /// With a choice required, the toggle added first goes on and reports it like any other change.
    /// Otherwise the group stays empty and silent.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { "a on" })]
    [InlineData(true, new string[0])]
    public void A_group_without_a_choice_takes_the_first_on_its_first_frame_unless_it_needs_none(bool mayAllBeOff, string[] heard)
    {
        var group = _stage.Add<ToggleGroup>("Group", 0, 0, 1, 1);
        group.MayAllBeOff = mayAllBeOff;
        AddToggle("a", 0, group);
        AddToggle("b", 100, group);
        _stage.Frame();
        Assert.Equal(heard, Take());
    }

    [Fact]
    public void Controls_that_never_woke_report_too()
    {
        var popUp = _stage.Add("PopUp", 0, 0, 400, 400);
        // Switched off before the controls are added, so they never wake.
        popUp.SetActive(false);
        var toggle = popUp.Add<Toggle>();
        var slider = popUp.Add<Slider>();
        toggle.Changed.Add(on => _heard.Add($"{on}"));
        slider.Changed.Add(value => _heard.Add($"{value}"));
        toggle.IsOn = true;
        // The same value again is no change, so "True" is heard once. The slider's 7 is cut to its
        // upper end of 1, and the cut value is what it reports.
        toggle.IsOn = true;
        slider.Value = 7;
        Assert.Equal(["True", "1"], Take());
    }

    [Fact]
    public void A_value_stream_begins_with_the_present_value()
    {
        var slider = Pressable<Slider>("Slider", 0, 0, 200, 40);
        (slider.Min, slider.Max, slider.WholeNumbers) = (0, 10, true);
        slider.Value = 4;
        // The subscriber hears 4 at once. After that 4.2 rounds to 4 and is no change, 12 is cut
        // to 10, and the silent 3 is not heard.
        slider.Values().Subscribe(value => _heard.Add($"{value}"));
        slider.Value = 4.2f;
        slider.Value = 12;
        slider.SetSilently(3);
        slider.Released.Add(_ => _heard.Add("released"));
        // On a width of 200 for 0 to 10, the press at 100 gives 5, and three steps of 20 give 6, 7
        // and 8. The pointer leaves the slider upwards but keeps hold of it.
        _stage.Drag(new Vector2(100, 20), new Vector2(160, 300), steps: 3);
        Assert.Equal(["4", "10", "5", "6", "7", "8", "released"], Take());
        // A key moves it by one whole number and counts as a finished change, so Released follows
        // here too.
        slider.OnFocusKey(Key.Right);
        Assert.Equal(["9", "released"], Take());
    }

    [Fact]
    public void A_scroll_view_counts_from_1_at_the_top()
    {
        var view = Pressable<ScrollArea>("View", 0, 0, 200, 100);
        var content = _stage.Add("Content", 0, 0, 200, 300, view.Object).Rect;
        view.Content = content;
        view.VerticalPosition = 1;
        // At 1 the top edge of the content, 300 up, meets the top of the view at 100. At 0 the two
        // lower edges meet, which leaves 300 - 100 = 200 to scroll.
        Assert.Equal(100, content.ToWorldPoint(new Vector3(0, 300, 0)).Y, 0.01f);
        view.VerticalPosition = 0;
        Assert.Equal(0, content.ToWorldPoint(Vector3.Zero).Y, 0.01f);
        view.VerticalPosition = 0.25f;
        Assert.Equal(0.25f, view.VerticalPosition, 0.001f);
        Assert.Equal(new Vector2(0, 200), view.Room);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wheel_that_is_turned_down_leads_on_in_any_direction_and_a_press_stops_a_glide(bool isHorizontal)
    {
        var view = Pressable<ScrollArea>("View", 0, 0, 200, 100);
        (view.Horizontal, view.Vertical) = (isHorizontal, !isHorizontal);
        // Leaves 1000 units to scroll either way, so one notch of the wheel moves the position by
        // WheelStep / 1000.
        view.Content = _stage.Add("Content", 0, 0, 1200, 1100, view.Object).Rect;
        (view.HorizontalPosition, view.VerticalPosition) = (0, 1);
        _stage.Send(InputKind.Scroll, 100, 50, scroll: new Vector2(0, -1));
        Assert.Equal(view.WheelStep / 1000, Way(), 0.001f);

        // The signs differ because the content moves left to show what is on the right, but up to
        // show what is below.
        view.Speed = isHorizontal ? new Vector2(-600, 0) : new Vector2(0, 600);
        _stage.Frame(6);
        _stage.Down(100, 50);
        var stopped = Way();
        Assert.True(stopped > 0.1f);
        _stage.Frame(6);
        Assert.Equal(stopped, Way());

        // The way from the start, which is 0 on the left but 1 at the top, so the vertical one is
        // turned round.
        float Way() => isHorizontal ? view.HorizontalPosition : 1 - view.VerticalPosition;
    }

    [Fact]
    public void A_row_that_scrolls_sideways_leaves_upward_drags_to_the_list()
    {
        var list = Pressable<ScrollArea>("List", 0, 0, 400, 300);
        list.Content = _stage.Add("Content", 0, 0, 400, 900, list.Object).Rect;
        var row = Pressable<ScrollArea>("Row", 0, 400, 400, 100, list.Content.Object);
        (row.Horizontal, row.Vertical) = (true, false);
        row.Content = _stage.Add("Wide", 0, 0, 900, 100, row.Object).Rect;
        // Halfway, the content is shifted down by 300 of its 600, which brings the row from 400 to
        // between 100 and 200, under the start of the first drag.
        list.VerticalPosition = 0.5f;
        list.DragBegan.Add(_ => _heard.Add("list"));
        row.DragBegan.Add(_ => _heard.Add("row"));
        // Both drags begin on the row, and the larger part of the movement decides: 40 down
        // against 5 across goes to the list, 50 across against 5 up to the row.
        _stage.Drag(new Vector2(200, 150), new Vector2(205, 110), 3);
        _stage.Drag(new Vector2(200, 120), new Vector2(150, 125), 3);
        Assert.Equal(["list", "row"], Take());
    }

    [Fact]
    public void A_drop_down_opens_a_list_and_takes_the_choice()
    {
        var down = SceneObject.Create("Down", rect: true);
        down.Add<HitArea>();
        var drop = down.Add<DropDown>();
        var template = SceneObject.Create("Template", rect: true, activeSelf: false);
        template.Transform.SetParent(down.Transform, false);
        template.Rect.AnchoredPosition = new Vector2(0, -200);
        var item = SceneObject.Create("Item", rect: true);
        item.Transform.SetParent(template.Transform, false);
        item.Add<HitArea>();
        drop.List = template;
        drop.Item = item.Add<Toggle>();
        drop.Options = [new DropDownOption { Text = "One" }, new DropDownOption { Text = "Two" }];
        // Joined to the stage and woken only now, when the drop-down has its list, item and
        // options.
        down.Transform.SetParent(_stage.Root.Transform, false);
        down.Awaken();
        drop.Changed.Add(value => _heard.Add($"{value}"));

        _stage.Tap(400, 300);
        var list = down.Find("Dropdown List")!;
        // The item that serves as pattern is still the first child, so the rows begin at index 1,
        // and child 2 is the second option, with the value 1.
        Assert.Equal(3, list.Transform.ChildCount);
        EventSystem.Click(list.Transform.Children[2].Object);
        Assert.Equal(["1"], Take());
        Assert.False(drop.IsOpen);

        _stage.Frame();
        _stage.Tap(400, 300);
        // Opened again, the list marks the present choice.
        Assert.Equal([false, true], down.Find("Dropdown List")!.GetAllInChildren<Toggle>().Select(row => row.IsOn));
        // A press beside the list closes it and leaves the value as it was, without a report.
        _stage.Tap(790, 590);
        Assert.False(drop.IsOpen);
        Assert.Empty(Take());
    }

    [Fact]
    public void A_scroll_bar_is_held_where_it_is_pressed_and_comes_to_a_press_beside_it()
    {
        var bar = Pressable<ScrollBar>("Bar", 0, 0, 20, 200);
        bar.Handle = _stage.Add("Handle", 0, 0, 20, 40, bar.Object).Rect;
        (bar.Size, bar.Value) = (0.2f, 0.5f);
        _stage.Frame();
        // The handle is 40 long and has 160 of the bar's 200 to move in, so at 0.5 it covers 80 to
        // 120. The press at 85 holds it there, and 16 further on adds 16 / 160 = 0.1.
        _stage.Drag(new Vector2(10, 85), new Vector2(10, 101), steps: 1);
        Assert.Equal(0.6f, bar.Value, 0.001f);

        // Beside the handle, which now begins at 96. Its middle comes to 20, so it covers 0 to 40,
        // and that is the value 0.
        _stage.Tap(10, 20);
        Assert.Equal(0, bar.Value, 0.001f);

        // With everything in view there is nothing to scroll.
        Assert.Equal(1, bar.Rect.Fade);
        bar.Size = 1;
        Assert.Equal(0, bar.Rect.Fade);
    }

    private string[] Take()
    {
        var heard = _heard.ToArray();
        _heard.Clear();
        return heard;
    }

    private T Pressable<T>(string name, float x, float y, float width, float height, SceneObject? parent = null) where T : Component, new() =>
        _stage.Add<HitArea>(name, x, y, width, height, parent).Object.Add<T>();

    private Toggle AddToggle(string name, float x, ToggleGroup group)
    {
        var toggle = Pressable<Toggle>(name, x, 0, 100, 100);
        toggle.Group = group;
        toggle.Changed.Add(on => _heard.Add($"{name} {(on ? "on" : "off")}"));
        return toggle;
    }
}
