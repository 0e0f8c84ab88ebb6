using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

public abstract partial class IngameControllerBase
{
    /// <summary>The reference layout of the live.</summary>
    public const float BaseWidth = 2172;
    public const float BaseHeight = 1062;

    /// <summary>Whether the live that was chosen runs without the live server.</summary>
    public static bool IsOfflinePlay => VolatileContext.Instance.Terms.IsOffline;

    /// <summary>The usable part of the screen is wider than the reference layout.</summary>
    public static bool IsSafeAreaWidthLonger => SafeArea.Width / SafeArea.Height > BaseWidth / BaseHeight;

    /// <summary>On a desktop the whole window can be used.</summary>
    public static Area SafeArea => new(0, 0, Canvas.ScreenSize.X, Canvas.ScreenSize.Y);

    /// <summary>Size of the picture that the stage is projected on: the safe area, widened on both sides by the larger inset.</summary>
    public static Vector2 GetProjectionRTSize() => ProjectionSize(Canvas.ScreenSize, SafeArea);

    internal static Vector2 ProjectionSize(Vector2 screen, Area safe) => new(
        safe.Width + 2 * Math.Max(safe.X, screen.X - safe.Right),
        safe.Height + 2 * Math.Max(safe.Y, screen.Y - safe.Top));

    /// <summary>The player may change the window at any time, but setting the canvas lays it out anew.</summary>
    private static void SetupMatchCanvas(Canvas? canvasScaler)
    {
        var match = IsSafeAreaWidthLonger ? 1 : 0;
        if (canvasScaler.IsAlive() && canvasScaler.Match != match)
        {
            canvasScaler.Match = match;
        }
    }
}
