/*
 * Double-clicks the controls of a sample screen, and of the screens those clicks lead to, and
 * reports what the second click did wrong. Each theory case opens its screen, takes the first
 * control that is not yet in the shared set, clicks it twice at one point and compares what was
 * pressed and clicked. The set of tried places is a class fixture, so the cases of one class share
 * it and a later case may find nothing left to try, while the online class gets a set of its own.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>Whoever clicks twice out of habit gets what one click gives, on every screen.</summary>
public class DoubleClickTests(DoubleClickTests.TriedControls tried) : ScreenFixture, IClassFixture<DoubleClickTests.TriedControls>
{
    /// <summary>Slow hands take 0.4 s from press to press.</summary>
    private const int FramesFromPressToPress = 24;

    /// <summary>Buttons that take both clicks.</summary>
    private static readonly string[] CountTwice =
    [
        "CountUp", "CountDown", "/ArrowL", "/ArrowR", "ArrowLButton", "ArrowRButton", "ArrowButtonL", "ArrowButtonR", "PageArrowL", "PageArrowR", "/PageLeft", "/PageRight",
        "/PreviousHero", "/NextHero", "Name/Window/Buttons/RandomButton", "Sample/Window/PreviousButton", "Sample/Window/NextButton", "/NextCamera",
        "/Steps/Up", "/Steps/Down", "DevConfigCell/UpButton", "DevConfigCell/DownButton", "/GraphicLevelButton",
        .. Enumerable.Range(0, 10).Select(digit => $"/Pad/Key{digit}"),
    ];

    /// <summary>Toggles that turn a page: a double click must not turn it back.</summary>
    private static readonly string[] PageToggles = ["/PageSwitch", "/HistoryToggle"];

    private readonly HashSet<Control> _watched = [];
    private readonly List<Control> _pressed = [];
    private readonly List<Control> _clicked = [];

    [Theory]
    [MemberData(nameof(ScreenFixtureTests.Samples), MemberType = typeof(ScreenFixtureTests))]
    public void The_second_click_acts_on_what_the_first_one_hit_or_on_nothing(string key)
    {
        var faults = new List<string>();
        // Clicks may lead away from the screen, so the inner loop goes on wherever they end, and
        // the outer one comes back until nothing here is untried. It ends because each round notes
        // at least one new place.
        for (Open(key); Untried().Any(); Open(key))
        {
            while (Untried().FirstOrDefault() is { } control)
            {
                // Noted before the clicks, so that a control that leads away or has a fault is not
                // chosen again.
                tried.Add(PlaceOf(control));
                faults.AddRange(FaultsOfDoubleClick(control));
            }

            Restart();
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static void Open(string key)
    {
        Finish(new Preview(key).OpenAsync());
        Seconds(1);
    }

    private static IEnumerable<Control> Controls() => ShownUi.Objects().Select(one => one.Get<Control>()).OfType<Control>()
        .Where(control => control.CanAct && FocusTargets.TouchPoint(control.Object) != null);

    private static (string? Scene, string Path) PlaceOf(Control control) => (control.Object.Scene?.Key, control.Object.Path);

    private static bool EndsWithAny(string path, string[] ends) => Array.Exists(ends, end => path.EndsWith(end, StringComparison.Ordinal));

    private IEnumerable<Control> Untried() => Controls().Where(control => control is IPointerClick && !tried.Contains(PlaceOf(control)));

    /// <summary>
    /// The clicks happen while the result is enumerated, so a caller has to read it to the end, as
    /// AddRange does.
    /// </summary>
    private IEnumerable<string> FaultsOfDoubleClick(Control control)
    {
        // Read before the first click, which may take the control away. Both clicks go to the same
        // point, whatever lies there by then.
        var (path, isCover) = (control.Object.Path, FocusTargets.IsCover(control.Object));
        var point = FocusTargets.TouchPoint(control.Object)!.Value;
        Click();
        if (!_pressed.Contains(control))
        {
            yield return $"{path} is not pressed";
        }

        var isOn = (control as Toggle)?.IsOn;
        var isStillThere = control.CanAct && EventSystem.FindHandler<Control>(UiRay.Cast(point)) == control.Object;
        Click();
        foreach (var other in _pressed.Where(other => other != control))
        {
            yield return $"{path}: the second click presses {other.Name}";
        }

        // Watch has emptied the lists since the first click, so they tell of the second alone. It
        // must count for a listed button that still lies under the point, and for no other control
        // except a cover, which is not judged here.
        if (!isCover && _clicked.Contains(control) != (isStillThere && EndsWithAny(path, CountTwice)))
        {
            yield return $"{path} counts {(_clicked.Contains(control) ? "twice" : "once")}";
        }

        if (control is DropDown { IsOpen: false } || (isOn != (control as Toggle)?.IsOn && EndsWithAny(path, PageToggles)))
        {
            yield return $"{path} goes back again";
        }

        void Click()
        {
            // Needed before the second click too: the first may have brought up new controls, and
            // its own entries must go.
            Watch();
            Player.Down(point).Frames(4).Up(point).Frames(FramesFromPressToPress - 4);
        }
    }

    private void Watch()
    {
        _pressed.Clear();
        _clicked.Clear();
        // Add is true just for a control not seen before, so each one gets its handlers once and a
        // press is not noted twice.
        foreach (var control in Controls().Where(_watched.Add))
        {
            control.Pressed.Add(_ => _pressed.Add(control));
            (control as Button)?.Clicked.Add(() => _clicked.Add(control));
        }
    }

    /// <summary>Most screens lead to others, whose controls are tried once. The rows of a list share their path and count as one.</summary>
    public sealed class TriedControls : HashSet<(string? Scene, string Path)>;
}

/// <summary>The same with a server, where what is spent is gone.</summary>
public sealed class DoubleClickOnlineTests(DoubleClickTests.TriedControls tried) : DoubleClickTests(tried)
{
    private readonly OnlineSession _online = new();

    public override void Dispose()
    {
        base.Dispose();
        GC.SuppressFinalize(this);
        _online.Dispose();
    }

    protected override void BeforeStart() => _online.Connect();
}
