using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Converts between content positions and normalized scroll positions.</summary>
public partial class ScrollArea
{
    /// <summary>The lowest and highest place at which the content fills the window.</summary>
    private (Vector2 Low, Vector2 High) Limits()
    {
        // The content's edges against the window's, as they are now: right for every anchor and pivot.
        var view = View.Area;
        var content = Content!;
        var area = content.Area;
        var scale = content.LocalScale;
        var pivot = content.LocalPosition;
        var now = content.AnchoredPosition;
        var min = new Vector2(pivot.X + area.X * scale.X, pivot.Y + area.Y * scale.Y);
        var size = new Vector2(area.Width * scale.X, area.Height * scale.Y);

        // A content smaller than the window stays at the upper left.
        var low = new Vector2(now.X + view.Right - (min.X + size.X), now.Y + view.Top - (min.Y + size.Y));
        var high = new Vector2(now.X + view.X - min.X, now.Y + view.Y - min.Y);
        if (size.X <= view.Width)
        {
            low.X = high.X;
        }

        if (size.Y <= view.Height)
        {
            high.Y = low.Y;
        }

        return (low, high);
    }

    private Vector2 Normalized()
    {
        if (Content == null)
        {
            return new Vector2(0, 1);
        }

        var (low, high) = Limits();
        var now = Content.AnchoredPosition;
        return new Vector2(
            high.X - low.X > 0.01f ? (high.X - now.X) / (high.X - low.X) : 0,
            high.Y - low.Y > 0.01f ? (high.Y - now.Y) / (high.Y - low.Y) : 1);
    }

    private void MoveTo(int axis, float value)
    {
        if (Content == null)
        {
            return;
        }

        var (low, high) = Limits();
        var place = Content.AnchoredPosition;
        place[axis] = high[axis] - value * (high[axis] - low[axis]);
        StopMovement();
        Content.AnchoredPosition = place;
    }

    private void FollowVerticalBar(float value) => MoveTo(1, value);

    private void FollowHorizontalBar(float value) => MoveTo(0, value);

    private void ShowBars()
    {
        var position = Normalized();
        var view = View.Size;
        var content = Content!.Size;
        if (VerticalBar != null)
        {
            VerticalBar.Size = BarSize(view.Y, content.Y, position.Y);
            VerticalBar.SetSilently(position.Y);
        }

        if (HorizontalBar != null)
        {
            HorizontalBar.Size = BarSize(view.X, content.X, position.X);
            HorizontalBar.SetSilently(position.X);
        }
    }

    // The handle shrinks while the content is pulled past its end.
    private static float BarSize(float view, float content, float position)
    {
        var over = MathF.Max(0, MathF.Max(-position, position - 1)) * MathF.Max(0, content - view);
        return content <= 0 ? 1 : Math.Clamp((view - over) / content, 0.04f, 1);
    }
}
