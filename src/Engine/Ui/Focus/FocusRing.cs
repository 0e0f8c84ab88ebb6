/*
 * Each late update asks KeyboardFocus for the target, hides the plate if there is none, and
 * otherwise eases its four edges towards the target's visible box. The edges persist between
 * frames in canvas units, so a shown ring glides while a hidden one reappears in place.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Draws the keyboard focus: a ring on a canvas of its own that glides to the focused control.</summary>
public sealed partial class FocusRing : Component
{
    private const float Gap = 8;
    private const float PlainRadius = 16;
    private const float Speed = 28;

    [FromScene] private Plate _ring;
    private Vector4 _edges;

    // After the scroll views and lists, which move the control.
    protected internal override int UpdateOrder => 1000;

    protected internal override void OnLateUpdate()
    {
        var target = KeyboardFocus.Refresh();
        var wasShown = _ring.Object.ActiveSelf;
        _ring.Object.SetActive(target != null);
        if (target == null)
        {
            return;
        }

        var scale = Rect.Canvas!.Scale;
        var box = FocusTargets.VisibleBox(FocusTargets.FigureOf(target));
        // The gap is added after the division by the scale, so it is in canvas units, not pixels.
        var goal = new Vector4(box.X, box.Y, box.Right, box.Top) / scale + new Vector4(-Gap, -Gap, Gap, Gap);
        var window = Canvas.ScreenSize / scale;
        goal = Vector4.Clamp(goal, Vector4.Zero, new Vector4(window, window.X, window.Y));
        var glides = wasShown && Vector4.DistanceSquared(_edges, goal) > 0.25f;
        // Frame rate hardly alters the pace: at 60 frames a second each step covers about 37% of
        // the remaining way.
        _edges = glides ? Vector4.Lerp(_edges, goal, 1 - MathF.Exp(-Speed * GameTime.RealDelta)) : goal;

        var rect = _ring.Rect;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        rect.AnchoredPosition = new Vector2(_edges.X, _edges.Y);
        rect.SizeDelta = new Vector2(_edges.Z - _edges.X, _edges.W - _edges.Y);
        // Widening the radius by the gap keeps both curves concentric.
        _ring.Radius = Gap + ((target.Get<Control>()?.Face ?? target.Rect.Graphic) is Plate plate ? plate.Radius : PlainRadius);
    }
}
