using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Scales the live's display into the safe area, in the proportions of its reference layout.</summary>
public sealed class IngameSafeAreaFitter : SafeAreaFitter
{
    protected override void UpdateInternal(Vector2 resolution, Area safeArea)
    {
        base.UpdateInternal(resolution, safeArea);
        var scale = IngameControllerBase.IsSafeAreaWidthLonger ? safeArea.Height / resolution.Y : safeArea.Width / resolution.X;
        Rect.LocalScale = new Vector3(scale);
        var rest = (1 - scale) * 0.5f * new Vector2(IngameControllerBase.BaseWidth, IngameControllerBase.BaseHeight);
        Rect.OffsetMin = -rest;
        Rect.OffsetMax = rest;
    }
}
