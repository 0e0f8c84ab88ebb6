using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Where rectangles stand on the screen, and whether they can be seen inside others.</summary>
public static class UIRectExtensions
{
    /// <summary>Its lower left corner in the world and its size there.</summary>
    public static Area GetWorldRect(this RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.WorldCorners(corners);
        var scale = rect.WorldScale;
        return new Area(corners[0].X, corners[0].Y, rect.Width * scale.X, rect.Height * scale.Y);
    }

    /// <summary>Whether any corner lies inside the area, as the camera sees both.</summary>
    public static bool IsVisibleInsideRect(this RectTransform rect, RectTransform area, Camera? camera = null)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.WorldCorners(corners);
        foreach (var corner in corners)
        {
            if (Contains(area, camera == null ? corner : camera.ToPixels(corner), camera))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The camera that draws the rectangle's root canvas; none for a canvas over the screen.</summary>
    public static Camera? GetRootCamera(this RectTransform rect) => rect.Canvas?.Root is { Kind: not CanvasKind.Screen } root ? root.Camera : null;

    public static bool IsVisibleInsideScroller(this RectTransform rect, ScrollArea scroller, Camera? camera = null) =>
        rect.IsVisibleInsideRect(scroller.View, camera ?? scroller.Rect.GetRootCamera());

    public static bool IsVisibleInsideScroller(this RectTransform rect, ListScroller scroller, Camera? camera = null) =>
        rect.IsVisibleInsideRect(scroller.Rect, camera ?? scroller.Rect.GetRootCamera());

    private static bool Contains(RectTransform area, Vector3 point, Camera? camera)
    {
        if (camera == null)
        {
            var local = area.ToLocalPoint(point);
            return area.Area.Contains(new Vector2(local.X, local.Y));
        }

        // Through the camera the area is any quadrangle: the point lies inside when it is on one side of all edges.
        Span<Vector3> corners = stackalloc Vector3[4];
        area.WorldCorners(corners);
        var side = 0;
        for (var i = 0; i < 4; i++)
        {
            var from = camera.ToPixels(corners[i]);
            var to = camera.ToPixels(corners[(i + 1) % 4]);
            var turn = MathF.Sign((to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X));
            if (turn != 0 && side != 0 && turn != side)
            {
                return false;
            }

            side = turn != 0 ? turn : side;
        }

        return true;
    }
}
