/*
 * Tries the controls of the settings screen: a segmented choice, a stepper, a slider, a switch and
 * a reset. The constructor opens the widget sample anew for each case; a test then subscribes,
 * acts as the user and compares the reported values with the shown ones, since a change made by
 * code must show without being reported.
 */
using R3;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class ConfigControlTests : ScreenFixture
{
    public ConfigControlTests() => Open<WidgetSample>("Widgets");

    [Fact]
    public void A_segmented_control_publishes_each_new_choice_once_and_nothing_that_code_selects()
    {
        var control = Find<ZRNConfigSegmentedControl>("Speed");
        var heard = new List<int>();
        ZRNConfigUiUtil.InitializeSegmentedControl(control, 3, (int index) => heard.Add(index));
        Assert.Equal(0, control.currentIndex);
        Tap("Fast");
        Tap("Fast");
        // Moves the selection to the middle without a report. The tap on Slow is therefore a real
        // change, and the result is 2 for Fast, once despite two taps, and then 0.
        control.SetSelectWithoutNotify(1);
        Tap("Slow");
        Assert.Equal([2, 0], heard);
        Assert.Equal((true, false, false), (IsShown("Slow/On"), IsShown("Usual/On"), IsShown("Fast/On")));
    }

    /// <summary>
    /// At the limit 50 a step up changes nothing and reports nothing. A start of 60 is not cut at
    /// once: one step down gives 59, which the range turns into 50. With one decimal the value
    /// counts tenths, so -4 plus 1 shows as -0.3.
    /// </summary>
    [Theory]
    [InlineData(50, "PlusButton", 0u, "50", false)]
    [InlineData(50, "MinusButton", 0u, "49", true)]
    [InlineData(60, "MinusButton", 0u, "50", true)]
    [InlineData(-4, "PlusButton", 1u, "-0.3", true)]
    public void A_stepper_stays_in_its_range(int start, string button, uint decimals, string shown, bool publishes)
    {
        var stepper = Find<ZRNConfigValueChangeButton>("Offset");
        var heard = 0;
        stepper.Initialize(start, -50, 50, 1, decimals);
        using var subscription = stepper.OnValueChangedAsObservable().Subscribe(_ => heard++);
        Tap(button);
        Assert.Equal((shown, publishes ? 1 : 0), (Text("Offset/ValueText"), heard));
    }

    [Fact]
    public void A_held_stepper_runs_on_and_a_short_press_is_one_step()
    {
        var stepper = Find<ZRNConfigValueChangeButton>("Offset");
        stepper.Initialize(0, -50, 50);
        LongPress("MinusButton", 0.15);
        Assert.Equal(-1, stepper.Value);
        LongPress("MinusButton", 3);
        // The short press has already brought the value to -1, so three seconds of holding account
        // for 25 to 31 steps; the margin absorbs frame timing.
        Assert.InRange(stepper.Value, -32, -26);
    }

    [Fact]
    public void Slider_and_switch_report_the_user_and_a_reset_asks_first()
    {
        var slider = Find<ZRNConfigSlider>("Volume");
        var (released, switched) = (new List<int>(), new List<bool>());
        using var sliding = slider.OnPointerUpAsObservable().Subscribe(released.Add);
        using var switching = Find<ZRNConfigOnOffButton>("Vibration").OnValueChangedAsObservable().Subscribe(switched.Add);
        // Far enough to the left to end at 0. The slider reports once, on release, and the later
        // reset to 70 adds no report for it or for the switch.
        Drag("Volume/Bar", -400, 0);
        Tap("Vibration");

        Tap("Reset");
        TapText("Cancel");
        Assert.Equal("0", Text("Volume/Value"));
        Tap("Reset");
        TapText("OK");
        Assert.Equal("70", Text("Volume/Value"));
        Assert.Equal([0], released);
        Assert.Equal([false], switched);
    }
}
