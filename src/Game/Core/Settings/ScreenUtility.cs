using Tempolane.Engine;

namespace Vay;

public static class ScreenUtility
{
    /// <summary>The present size of the picture in pixels, and how often the display shows a new one.</summary>
    public static (int Width, int Height, int RefreshRate) GetResolution() =>
        ((int)Canvas.ScreenSize.X, (int)Canvas.ScreenSize.Y, (int)(GameWindow.Current?.RefreshRate ?? 60));

    /// <summary>Holds the picture the way it is turned. A window on a desktop never turns.</summary>
    public static void SetLock(bool enable) { }
}
