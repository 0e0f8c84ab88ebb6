using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Finds what lies under a point of the window.</summary>
public static class UiRay
{
    /// <summary>The topmost object that takes touches at a point in pixels.</summary>
    public static SceneObject? Cast(Vector2 point)
    {
        var canvases = Canvas.OnScreen();
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            if (TakesTouchesAbove(canvases[i].Rect) && Walk(canvases[i].Rect, canvases[i], point) is { } hit)
            {
                return hit;
            }
        }

        return null;
    }

    /// <summary>Whether a touch on the middle of a rectangle would reach it: nothing lies over it there.</summary>
    public static bool Reaches(RectTransform rect) => IsReached(rect, MiddleOf(rect));

    /// <summary>A point of the window in the space of a rectangle, seen from its pivot.</summary>
    public static Vector2 ToLocal(RectTransform rect, Vector2 point)
    {
        var m = rect.ToWorld;
        var determinant = m.M11 * m.M22 - m.M12 * m.M21;
        if (determinant == 0)
        {
            return new Vector2(float.NaN);
        }

        var x = point.X - m.M41;
        var y = point.Y - m.M42;
        return new Vector2((x * m.M22 - y * m.M21) / determinant, (y * m.M11 - x * m.M12) / determinant);
    }

    /// <summary>The middle of an object that can be touched now, by its name or path.</summary>
    internal static Vector2? Locate(string name)
    {
        foreach (var canvas in Canvas.OnScreen().ToArray())
        {
            if (Locate(canvas.Rect, name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    private static Vector2? Locate(RectTransform rect, string name)
    {
        if (!rect.Object.IsActive)
        {
            return null;
        }

        if (rect.Object.IsAt(name))
        {
            var middle = MiddleOf(rect);
            if (IsReached(rect, middle))
            {
                return middle;
            }
        }

        foreach (var child in rect.Children)
        {
            if (child is RectTransform below && Locate(below, name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    private static Vector2 MiddleOf(RectTransform rect)
    {
        var middle = rect.ToWorldPoint(new Vector3(rect.Area.Center, 0));
        return new Vector2(middle.X, middle.Y);
    }

    private static bool IsReached(RectTransform rect, Vector2 point)
    {
        Transform? at = Cast(point)?.Transform;
        while (at != null && at != rect)
        {
            at = at.Parent;
        }

        return at != null;
    }

    // The order of drawing, backwards: children before their parent, the last child first.
    private static SceneObject? Walk(RectTransform rect, Canvas canvas, Vector2 point)
    {
        if (!rect.Object.IsActive || rect.AlphaGroup is { TakesTouches: false }
            || (rect.OwnCanvas is { } own && own != canvas && (own.OverrideSorting || !own.IsActiveAndEnabled)))
        {
            return null;
        }

        if (rect.Mask == null || rect.Mask.LetsTouchThrough(ToLocal(rect, point)))
        {
            for (var i = rect.Children.Count - 1; i >= 0; i--)
            {
                if (rect.Children[i] is RectTransform child && Walk(child, canvas, point) is { } hit)
                {
                    return hit;
                }
            }
        }

        return rect.Graphic is { TakesTouches: true } graphic && graphic.IsHit(ToLocal(rect, point)) ? rect.Object : null;
    }

    private static bool TakesTouchesAbove(RectTransform rect)
    {
        for (var at = rect.Parent; at != null; at = at.Parent)
        {
            if ((at as RectTransform)?.AlphaGroup is { } group)
            {
                if (!group.TakesTouches)
                {
                    return false;
                }

                if (group.IgnoreParents)
                {
                    return true;
                }
            }
        }

        return true;
    }
}
