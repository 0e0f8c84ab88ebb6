/*
 * Stretches its rectangle over the screen by turning an area in pixels into anchors. The
 * resolution is compared on every update, but the layout is only touched when it differs.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fills the part of the screen that nothing covers: on a desktop the whole window.</summary>
public class SafeAreaFitter : Component
{
    private RectTransform _rectTransform = null!;
    /// <summary>
    /// Starts at zero, so the first real resolution counts as a change.
    /// </summary>
    private Vector2 _fittedSize;

    protected override void OnFirstFrame() => _rectTransform = Rect;

    protected override void OnUpdate()
    {
        var (width, height, _) = ScreenUtility.GetResolution();
        var screen = new Vector2(width, height);
        if (_fittedSize != screen)
        {
            _fittedSize = screen;
            UpdateInternal(screen, new Area(0, 0, screen.X, screen.Y));
        }
    }

    protected virtual void UpdateInternal(Vector2 resolution, Area safeArea)
    {
        // With no extra size, the edges lie exactly on the anchors.
        _rectTransform.SizeDelta = Vector2.Zero;
        // Dividing gives shares of the screen: a left edge at 96 of 1920 becomes 0.05.
        _rectTransform.AnchorMin = new Vector2(safeArea.X, safeArea.Y) / resolution;
        _rectTransform.AnchorMax = new Vector2(safeArea.Right, safeArea.Top) / resolution;
    }
}
