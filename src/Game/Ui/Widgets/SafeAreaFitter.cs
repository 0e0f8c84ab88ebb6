using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Stretches its rectangle over the part of the screen that nothing covers; on a desktop that is the whole window.</summary>
public partial class SafeAreaFitter : Component
{
    private Vector2 _fitted;

    protected override void OnUpdate()
    {
        var screen = Canvas.ScreenSize;
        if (screen != _fitted)
        {
            _fitted = screen;
            UpdateInternal(screen, new Area(0, 0, screen.X, screen.Y));
        }
    }

    protected virtual void UpdateInternal(Vector2 resolution, Area safeArea)
    {
        Rect.SizeDelta = Vector2.Zero;
        Rect.AnchorMax = new Vector2(safeArea.Right, safeArea.Top) / resolution;
        Rect.AnchorMin = new Vector2(safeArea.X, safeArea.Y) / resolution;
    }
}
