using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// Many people click twice out of habit, so two quick presses in one place are one decision. The second acts on what the first one hit, or on
/// nothing: never on what has come up, slid there or been uncovered since.
/// </summary>
internal static class DoubleClick
{
    /// <summary>Slow hands take 0.4 s from press to press. Whoever clicks on steadily, twice a second, means each click.</summary>
    private const double LongestSeconds = 0.45;

    /// <summary>How far apart the two presses may be, as a share of the window's height.</summary>
    private const float SlipShare = 0.03f;

    private static readonly WeakReference<SceneObject?> Hit = new(null);
    private static Vector2 _position;
    private static double _time = double.NegativeInfinity;

    /// <summary>What a press may do to what lies under it. One that may not click leaves the wait as it is, so nobody is locked out.</summary>
    /// <returns>Whether it may press it, as for a hold, and whether a click may come of that.</returns>
    public static (bool Presses, bool Clicks) Take(SceneObject? target, in InputEvent input)
    {
        var isSecond = input.Time < _time + LongestSeconds && Vector2.Distance(input.Position, _position) < Canvas.ScreenSize.Y * SlipShare;
        var isSame = (Hit.TryGetTarget(out var first) ? first : null) == target;
        if (isSecond && !(isSame && CountsEveryPress(target)))
        {
            return (isSame, false);
        }

        Hit.SetTarget(target);
        (_position, _time) = (input.Position, input.Time);
        return (true, true);
    }

    /// <summary>The last press is no first half of a double click: it became a drag.</summary>
    public static void Forget() => _time = double.NegativeInfinity;

    /// <summary>Switches, fields and the like do, and what fills the window, such as "tap to go on".</summary>
    private static bool CountsEveryPress(SceneObject? target) => target?.Get<Control>() is not { CountsEveryPress: false } || FocusTargets.IsCover(target);
}
