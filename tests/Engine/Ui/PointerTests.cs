/*
 * Checks how touches and keys become presses, clicks, drags and drops, and which control a ray
 * finds. The tests place hit areas on a stage, send input through Play or the stage's own calls,
 * and compare what the listening components wrote down. Ear notes presses, releases, clicks and
 * drops, and Dragger notes the course of a drag. The tests on rays use Hits, which lists what lies
 * under a point from the top down.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

public class PointerTests
{
    private readonly UiStage _stage = new();

    private sealed class Ear : Component, IPointerPress, IPointerRelease, IPointerClick, IDrop
    {
        public List<string> Heard { get; } = [];

        public void OnPointerPress(PointerEvent pointer) => Heard.Add("press");

        public void OnPointerRelease(PointerEvent pointer) => Heard.Add("release");

        public void OnPointerClick(PointerEvent pointer) => Heard.Add("click");

        public void OnDrop(PointerEvent pointer) => Heard.Add("drop " + pointer.Dragged?.Name);
    }

    private sealed class Dragger : Component, IDragBegin, IDrag, IDragEnd
    {
        public List<string> Heard { get; } = [];

        public void OnDragBegin(PointerEvent pointer) => Heard.Add("begin");

        /// <summary>
        /// Notes the sideways movement since the last call, rounded to a whole number.
        /// </summary>
        public void OnDrag(PointerEvent pointer) => Heard.Add($"{pointer.Delta.X:0}");

        public void OnDragEnd(PointerEvent pointer) => Heard.Add("end");
    }

    /// <summary>
    /// The release goes to whatever was pressed, even if the finger is elsewhere by then, but a
    /// click also needs the finger to be over it at that moment. Leaving and coming back still
    /// clicks, a press that began outside gives nothing, and a cancelled one is released without a
    /// click.
    /// </summary>
    [Theory]
    [InlineData("down 50 50, up 60 60", "press release click")]
    [InlineData("down 50 50, move 300 50, up 300 50", "press release")]
    [InlineData("down 50 50, move 300 50, move 50 50, up 50 50", "press release click")]
    [InlineData("down 300 50, up 50 50", "")]
    [InlineData("down 50 50, cancel 50 50", "press release")]
    [InlineData("down 50 50, up 50 50, down 50 50, up 50 50", "press release click press release click")]
    public void A_click_is_a_release_over_what_was_pressed(string script, string heard)
    {
        var ear = _stage.Add<HitArea>("Area", 0, 0, 100, 100).Object.Add<Ear>();
        Play(script);
        Assert.Equal(heard, string.Join(" ", ear.Heard));
    }

    [Fact]
    public void A_drag_takes_the_press_from_a_button_and_cancels_its_click()
    {
        var list = _stage.Add<HitArea>("List", 0, 0, 400, 400);
        var dragger = list.Object.Add<Dragger>();
        var ear = _stage.Add<HitArea>("Button", 10, 10, 100, 100, list.Object).Object.Add<Ear>();
        // Moving by 2 is too little for a drag. At 80 it begins, and its first step is 30, counted
        // from the press at 50 and not from 52; the next is 10. The finger is let go within the
        // button, so only the drag can have prevented the click.
        Play("down 50 50, move 52 50, move 80 50, move 90 50, up 90 50");
        Assert.Equal("press release", string.Join(" ", ear.Heard));
        Assert.Equal("begin 30 10 end", string.Join(" ", dragger.Heard));
    }

    /// <summary>
    /// Each case begins a hold by finger or key and ends it in its own way. "still" marks those in
    /// which the hold ends although the button goes on counting as pressed.
    /// </summary>
    [Theory]
    [InlineData("up", "")]
    [InlineData("cancel", "")]
    [InlineData("key", "")]
    [InlineData("lost key", "")]
    [InlineData("slide off", "still")]
    [InlineData("drag", "")]
    [InlineData("hide", "")]
    [InlineData("hide and show", "")]
    [InlineData("cover", "still")]
    [InlineData("cover the key", "still")]
    [InlineData("destroy", "")]
    public void Whatever_ends_a_hold_ends_it_once_and_at_once(string how, string pressed)
    {
        var list = _stage.Add<HitArea>("List", 0, 0, 400, 400);
        var button = _stage.Add<Button>("Button", 10, 10, 100, 100, list.Object);
        button.Object.Add<HitArea>();
        var (ends, clicks) = (0, 0);
        // The callback belongs to this one press, and ends must come to exactly 1 however the hold
        // is ended.
        button.Pressed.Add(press => press.WhenLetGo(() => ends++));
        button.Clicked.Add(() => clicks++);
        var isKey = how.Contains("key", StringComparison.Ordinal);
        if (isKey)
        {
            _stage.Key(Key.Return);
        }
        else
        {
            _stage.Down(50, 50);
        }

        _stage.Frame(3);
        Assert.Equal((true, 0), (button.IsPressed, ends));

        switch (how)
        {
            case "up" or "cancel":
                _stage.Send(how == "up" ? InputKind.PointerUp : InputKind.PointerCancel, 50, 50);
                break;
            case "key" or "lost key":
                // A lost key ends the hold like a released one but must not click.
                EventSystem.Deliver([new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = Key.Return, IsLost = how != "key" }]);
                break;
            case "slide off":
                _stage.Move(300, 300);
                break;
            case "drag":
                // Added only in this case, because otherwise the move in "slide off" would be
                // taken as a drag.
                list.Object.Add<Dragger>();
                // Ends the first hold with an ordinary click, hence the counters are set back
                // before a new press starts with the Dragger in place.
                _stage.Up(50, 50);
                (ends, clicks) = (0, 0);
                _stage.Down(50, 50);
                _stage.Move(90, 90);
                break;
            case "cover" or "cover the key":
                _stage.Add<HitArea>("Question", 0, 0, 800, 600);
                break;
            case "destroy":
                button.Object.DestroyNow();
                break;
            default:
                button.Object.SetActive(false);
                // For "hide" the button stays hidden; for "hide and show" it is back at once, and
                // the hold must have ended all the same.
                button.Object.SetActive(how != "hide");
                break;
        }

        _stage.Frame();
        Assert.Equal((pressed == "still", 1), (button.IsPressed, ends));
        // Sent in all cases, finger and key alike, to show that a late release does not end the
        // hold a second time.
        _stage.Up(50, 50);
        EventSystem.Deliver([new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = Key.Return }]);
        _stage.Frame(2);
        // Sliding off clicks after all, since the finger is still down and the late release finds
        // it back over the button. Under a cover the same release gives no click.
        Assert.Equal((how is "up" or "key" or "slide off" ? 1 : 0, 1), (clicks, ends));
    }

    [Fact]
    public void A_drag_drops_on_what_lies_under_it()
    {
        var dragged = _stage.Add<HitArea>("Card", 0, 0, 100, 100);
        dragged.Object.Add<Dragger>();
        var ear = _stage.Add<HitArea>("Place", 300, 0, 100, 100).Object.Add<Ear>();
        Play("down 50 50, move 350 50, up 350 50");
        // The place hears the drop alone, with no release or click, because the press began on the
        // card.
        Assert.Equal("drop Card", string.Join(" ", ear.Heard));
    }

    [Fact]
    public void Fingers_press_controls_of_their_own()
    {
        var left = _stage.Add<HitArea>("Left", 0, 0, 100, 100).Object.Add<Ear>();
        var right = _stage.Add<HitArea>("Right", 200, 0, 100, 100).Object.Add<Ear>();
        _stage.Down(50, 50, finger: 1);
        _stage.Down(250, 50, finger: 2);
        _stage.Up(50, 50, finger: 1);
        // Finger 2 pressed the right area and lets go over the left one: the right one is released
        // without a click, and the left one hears nothing of it.
        _stage.Up(50, 50, finger: 2);
        Assert.Equal("press release click", string.Join(" ", left.Heard));
        Assert.Equal("press release", string.Join(" ", right.Heard));
    }

    [Fact]
    public void Rays_find_the_topmost_first_and_heed_groups_masks_and_orders()
    {
        var below = _stage.Add<HitArea>("Below", 0, 0, 400, 400).Object;
        var above = _stage.Add<HitArea>("Above", 0, 0, 400, 400).Object;
        var inner = _stage.Add<HitArea>("Inner", 0, 0, 400, 400, above).Object;
        // A child lies above its parent, and a later sibling above an earlier one.
        Assert.Equal("Inner Above Below", Hits(50, 50));

        inner.Add<AlphaGroup>().TakesTouches = false;
        Assert.Equal("Above Below", Hits(50, 50));
        inner.Get<AlphaGroup>()!.TakesTouches = true;

        // The child keeps its size of 400 and sticks out of its parent, so it is still hit at 200
        // until the mask cuts it off.
        above.Rect.SizeDelta = new Vector2(100, 100);
        Assert.Equal("Inner Below", Hits(200, 200));
        above.Add<Mask>();
        Assert.Equal("Below", Hits(200, 200));

        var canvas = below.Add<Canvas>();
        canvas.OverrideSorting = true;
        canvas.Order = 1;
        Assert.Equal("Below Inner Above", Hits(50, 50));
        // With its canvas switched off the area is not hit at all; it does not fall back to its
        // former place in the order.
        canvas.Enabled = false;
        Assert.Equal("Inner Above", Hits(50, 50));
    }

    [Fact]
    public void Turned_and_scaled_rectangles_are_hit_where_they_are_drawn()
    {
        var area = _stage.Add<HitArea>("Area", 200, 200, 100, 20);
        // The area turns about its corner at 200, 200 and then covers 180 to 200 across and 200 to
        // 300 up. Doubling its own X afterwards stretches it up to 400.
        area.Rect.LocalAngles = new Vector3(0, 0, 90);
        Assert.Equal("Area", Hits(190, 290));
        Assert.Equal("", Hits(290, 210));
        area.Rect.LocalScale = new Vector3(2, 1, 1);
        Assert.Equal("Area", Hits(190, 390));
    }

    [Fact]
    public void A_hole_lets_touches_through_and_follows_its_target()
    {
        var target = _stage.Add<HitArea>("Target", 100, 100, 50, 50);
        var cover = _stage.Add<ReverseMask>("Cover", 0, 0, 800, 600);
        // Without a margin the hole is exactly the target, 100 to 150 both ways, so 120 lies
        // inside and 90 outside.
        cover.Margin = Vector2.Zero;
        cover.Target = target.Rect;
        _stage.Frame();
        Assert.Equal("Target", Hits(120, 120));
        Assert.Equal("Cover", Hits(90, 90));
        target.Rect.AnchoredPosition = new Vector2(300, 100);
        // The hole takes up the target's new place with the frame.
        _stage.Frame();
        Assert.Equal("Cover", Hits(120, 120));
        Assert.Equal("Target", Hits(320, 120));
    }

    /// <summary>Everything that takes touches at a point, topmost first.</summary>
    private static string Hits(float x, float y)
    {
        var hits = new List<Graphic>();
        // Each graphic found is taken out of the way so that the next ray reaches the one beneath;
        // the loop ends when nothing is hit.
        while (UiRay.Cast(new Vector2(x, y))?.Rect.Graphic is { } hit)
        {
            hits.Add(hit);
            hit.TakesTouches = false;
        }

        // Puts back what the loop changed, so that a test can ask several times.
        hits.ForEach(hit => hit.TakesTouches = true);
        return string.Join(" ", hits.Select(hit => hit.Object.Name));
    }

    /// <summary>
    /// Plays steps such as "down 50 50, up 60 60" with no frame between them. A first word other
    /// than down, up or move is sent as a cancel.
    /// </summary>
    private void Play(string script)
    {
        foreach (var step in script.Split(", "))
        {
            var words = step.Split(' ');
            var kind = words[0] switch { "down" => InputKind.PointerDown, "up" => InputKind.PointerUp, "move" => InputKind.PointerMove, _ => InputKind.PointerCancel };
            _stage.Send(kind, float.Parse(words[1]), float.Parse(words[2]));
        }
    }
}
