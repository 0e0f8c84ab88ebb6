using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Finds what the keyboard can focus: exactly what a finger could press now, and what a list can scroll into view.</summary>
internal static class FocusTargets
{
    private const float CoverShare = 0.8f;

    // The middle of a control may be empty or lie under another one, so a few more points are tried.
    private static readonly Vector2[] Probes = [new(0.5f, 0.5f), new(0.2f, 0.5f), new(0.8f, 0.5f), new(0.5f, 0.2f), new(0.5f, 0.8f), new(0.04f, 0.04f)];

    /// <summary>All targets within reach, in drawing order.</summary>
    public static List<SceneObject> All()
    {
        var targets = new List<SceneObject>();
        foreach (var canvas in Canvas.OnScreen().ToArray())
        {
            Collect(canvas.Rect, canvas, targets);
        }

        // A scroll view is a target of its own only when it holds none, such as a page of text.
        targets.RemoveAll(target => target.Get<Control>() == null && target.Get<ScrollArea>() != null && targets.Exists(other => other != target && IsWithin(other, target)));
        return targets;
    }

    public static bool IsWithinReach(SceneObject? target)
    {
        if (!target.IsAlive() || !target.IsActive || !TakesFocus(target))
        {
            return false;
        }

        var box = VisibleBox(target);
        if (box.Width > 1 && box.Height > 1)
        {
            return TouchPoint(target) != null;
        }

        return ScrollAreaAbove(target) is { } area && TouchPoint(area.Object) != null;
    }

    /// <summary>A point of the window at which a finger would touch the target; null when it is covered.</summary>
    public static Vector2? TouchPoint(SceneObject target)
    {
        var box = VisibleBox(target);
        var isControl = target.Get<Control>() is { Enabled: true };
        foreach (var probe in Probes)
        {
            var point = new Vector2(box.X, box.Y) + box.Size * probe;
            var hit = UiRay.Cast(point);
            if (isControl ? EventSystem.FindHandler<Control>(hit) == target : IsWithin(hit, target))
            {
                return point;
            }
        }

        return null;
    }

    /// <summary>A control that fills the window, such as "tap to go on" or the shade behind a dialog.</summary>
    public static bool IsCover(SceneObject target) =>
        VisibleBox(target) is var box && box.Width * box.Height > Canvas.ScreenSize.X * Canvas.ScreenSize.Y * CoverShare;

    /// <summary>What the player sees as the target: a hero may reach further than its figure.</summary>
    public static SceneObject FigureOf(SceneObject target) => target.Get<IFocusKeys>()?.Figure ?? target;

    /// <summary>The object's bounds in pixels.</summary>
    public static Area Box(RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.WorldCorners(corners);
        var (low, high) = (corners[0], corners[0]);
        foreach (var corner in corners)
        {
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        }

        return new Area(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>The part of the bounds that the window and the masks above leave visible.</summary>
    public static Area VisibleBox(SceneObject target)
    {
        var box = Overlap(Box(target.Rect), new Area(0, 0, Canvas.ScreenSize.X, Canvas.ScreenSize.Y));
        for (var at = target.Rect; at != null && at.OwnCanvas is not { OverrideSorting: true }; at = at.Parent as RectTransform)
        {
            if (at.Mask is Mask)
            {
                box = Overlap(box, Box(at));
            }
        }

        return box;
    }

    public static ScrollArea? ScrollAreaAbove(SceneObject target) =>
        target.Transform.Parent?.Object.GetInParents<ScrollArea>() is { IsActiveAndEnabled: true, Content: { } content } area && IsWithin(target, content.Object) ? area : null;

    public static bool IsWithin(SceneObject? inner, SceneObject? outer)
    {
        for (var at = inner?.Transform; at != null; at = at.Parent)
        {
            if (at.Object == outer)
            {
                return true;
            }
        }

        return false;
    }

    public static bool IsFocusable(SceneObject target) => target.Get<IFocusKeys>() is Component { IsActiveAndEnabled: true } and IFocusKeys { IsFocusable: true };

    private static bool TakesFocus(SceneObject target) => IsFocusable(target) || TakesFocusByItself(target);

    private static bool TakesFocusByItself(SceneObject target) => target.Get<Control>() is { } control
        ? control is { Focusable: true, CanAct: true } and not ScrollBar
        : target.Get<WheelScroller>() is { IsActiveAndEnabled: true, Draggable: true }
            || (target.Get<ScrollArea>() is { IsActiveAndEnabled: true } area && area.Room.LengthSquared() > 1);

    private static void Collect(RectTransform rect, Canvas canvas, List<SceneObject> targets)
    {
        if (!rect.Object.IsActive || (rect.OwnCanvas is { OverrideSorting: true } own && own != canvas))
        {
            return;
        }

        if (IsWithinReach(rect.Object))
        {
            targets.Add(rect.Object);
        }

        foreach (var child in rect.Children)
        {
            if (child is RectTransform below)
            {
                Collect(below, canvas, targets);
            }
        }
    }

    private static Area Overlap(Area a, Area b)
    {
        var (x, y) = (MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
        return new Area(x, y, MathF.Max(0, MathF.Min(a.Right, b.Right) - x), MathF.Max(0, MathF.Min(a.Top, b.Top) - y));
    }
}
