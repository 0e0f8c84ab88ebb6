using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Scrolling by the keyboard.</summary>
public partial class ScrollArea : IFocusKeys
{
    /// <summary>The keyboard moved the content: a list creates its rows at once, for the next key.</summary>
    internal event Action? KeyScrolled;

    public bool OnFocusKey(Key key) =>
        ScrollByPixels(KeyboardFocus.DirectionOf(key) * FocusTargets.Box(View).Size * (key is Key.PageUp or Key.PageDown ? 0.9f : 0.2f)) != Vector2.Zero;

    /// <summary>Moves the view over the content as far as its ends allow. Returns how far it went.</summary>
    internal Vector2 ScrollByPixels(Vector2 pixels)
    {
        var scale = FocusTargets.Box(View).Size / View.Size;
        if (Content == null || !(scale.X > 0 && scale.Y > 0))
        {
            return Vector2.Zero;
        }

        var before = Content.AnchoredPosition;
        var goal = before - pixels / scale;
        goal += Overhang(goal);
        goal = new Vector2(Horizontal && pixels.X != 0 ? goal.X : before.X, Vertical && pixels.Y != 0 ? goal.Y : before.Y);
        if (Vector2.DistanceSquared(goal, before) < 0.25f)
        {
            return Vector2.Zero;
        }

        StopMovement();
        Place(goal);
        KeyScrolled?.Invoke();
        return (before - goal) * scale;
    }
}
