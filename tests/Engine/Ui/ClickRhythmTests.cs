/*
 * Taps a simulated stage at measured intervals and distances and compares the log of what was
 * heard with what should have counted. Button puts each button where the taps land and logs its
 * clicks, and Rest lets the time between taps pass as frames. Most cases turn on the limit for a
 * double click, which lies between the two constants.
 */
using Tempolane.Engine;

namespace Tempolane.Tests.Engine.Ui;

/// <summary>Two quick clicks in one place are one decision; whoever clicks on steadily means each of them.</summary>
public class ClickRhythmTests
{
    private const double SlowHands = 0.4;
    private const double Steady = 0.5;

    private readonly UiStage _stage = new();
    private readonly List<string> _heard = [];

    /// <summary>
    /// With the same tap place, 0.4 seconds is still a double click and 0.5 is not. With 0.1
    /// seconds between, 10 units away still counts as the same place and 40 as another.
    /// </summary>
    [Theory]
    [InlineData(SlowHands, 0, "A")]
    [InlineData(0.1, 10, "A")]
    [InlineData(Steady, 0, "A B")]
    [InlineData(0.1, 40, "A B")]
    public void What_comes_up_takes_no_second_half_of_a_double_click(double seconds, float away, string expected)
    {
        // B comes up over A within the first click, so the second tap lands on B.
        Button("A").Clicked.Add(() => Button("B"));
        _stage.Tap(400, 300);
        Rest(seconds);
        _stage.Tap(400 + away, 300);
        Assert.Equal(expected, string.Join(" ", _heard));
    }

    /// <summary>The rows of a list move up when the first one goes, as presents do.</summary>
    [Theory]
    [InlineData(Steady, 10)]
    [InlineData(0.1, 2)]
    public void Whoever_clicks_on_is_never_locked_out(double seconds, int expected)
    {
        for (var i = 0; i < 10; i++)
        {
            // All rows lie in one place, and each click that counts removes the row that took it.
            var row = Button($"{i}");
            row.Clicked.Add(row.Object.Destroy);
        }

        for (var i = 0; i < 10; i++)
        {
            _stage.Tap(400, 300);
            Rest(seconds);
        }

        // At 0.1 seconds the ten taps last about one second, enough for a second click to count.
        // Were each swallowed tap to start the wait anew, only the first would be heard.
        Assert.Equal(expected, _heard.Count);
    }

    [Fact]
    public void Only_what_is_made_for_it_takes_both_clicks()
    {
        var (once, plus) = (Button("once", 0), Button("plus", 200));
        plus.CountsEveryPress = true;
        foreach (var (x, countsEveryPress) in new[] { (400, true), (600, false) })
        {
            var toggle = _stage.Add<Toggle>("Toggle", x, 0, 100, 100);
            toggle.CountsEveryPress = countsEveryPress;
            toggle.Object.Add<HitArea>();
            toggle.Changed.Add(isOn => _heard.Add($"{isOn}"));
        }

        foreach (var x in new[] { 50, 250, 450, 650 })
        {
            _stage.Tap(x, 50);
            Rest(0.2);
            _stage.Tap(x, 50);
        }

        // The pairs are 0.2 seconds apart, so only the controls that count every press answer
        // twice: the first toggle goes on and off again, the second stays on.
        Assert.Equal("once plus plus True False True", string.Join(" ", _heard));

        // The second press may still be a long one.
        var isHeld = false;
        once.Pressed.Add(_ => isHeld = true);
        Rest(Steady);
        _stage.Tap(50, 50);
        // The tap has set this as well, so it is cleared to see the next press alone. That press
        // comes too soon to click, yet Pressed must still be raised.
        isHeld = false;
        _stage.Down(50, 50);
        Assert.True(isHeld);
    }

    [Fact]
    public void A_list_that_comes_up_can_be_dragged_at_once_and_a_drag_is_no_first_click()
    {
        var list = _stage.Add<ScrollArea>("List", 0, 0, 800, 400);
        list.Object.Add<HitArea>();
        list.Content = _stage.Add("Content", 0, 0, 800, 2000, list.Object).Rect;
        list.Object.SetActive(false);
        var open = Button("Open");
        open.Clicked.Add(() =>
        {
            open.Object.Destroy();
            list.Object.SetActive(true);
        });
        _stage.Tap(400, 300);
        // Only 0.1 seconds, so the drag starts where and when a second click would be swallowed.
        // It must move the list all the same.
        _stage.Frame(6);
        var before = list.Content.AnchoredPosition.Y;
        _stage.Drag(new(400, 300), new(400, 100));
        Assert.NotEqual(before, list.Content.AnchoredPosition.Y);

        // Covers (400, 100), where the drag has just ended. The tap follows at once and is heard
        // only if the drag did not count as a first click.
        Button("Row", 350, 50);
        _stage.Tap(400, 100);
        Assert.Equal(["Open", "Row"], _heard);
    }

    /// <summary>
    /// By default it spans 350 to 450 across and 0 to 350 upwards, so a tap at (400, 300) hits it.
    /// The log entry is added first and so comes before whatever a test adds to Clicked.
    /// </summary>
    private Button Button(string name, float x = 350, float y = 0)
    {
        var button = _stage.Add<Button>(name, x, y, 100, 350);
        button.Object.Add<HitArea>();
        button.Clicked.Add(() => _heard.Add(name));
        return button;
    }

    /// <summary>
    /// Counts 60 frames to the second: 0.4 becomes 24 frames and 0.5 becomes 30.
    /// </summary>
    private void Rest(double seconds) => _stage.Frame((int)Math.Round(seconds * 60));
}
