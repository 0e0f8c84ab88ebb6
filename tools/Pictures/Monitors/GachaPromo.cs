/*
 * Draws one frame of a looping promotion picture, with t as the place in the loop from 0 to 1.
 * Stars and lanterns get fixed random places from MonitorPictures.Scatter, so only t changes
 * between frames, and every motion must fill whole cycles to close the loop.
 */
using static Tempolane.Pictures.Monitors.MonitorPictures;

namespace Tempolane.Pictures.Monitors;

/// <summary>The loop behind a gacha's promotion: lanterns drift up through a starry dusk for eight seconds.</summary>
internal static class GachaPromo
{
    public const int Width = 720, Height = 320, FrameRate = 20, Frames = 8 * FrameRate;

    public static void Draw(Canvas c, double t)
    {
        c.Fill(c.Fade(new Tone("#1d1456"), new Tone("#8f3f8f")));
        Scatter(50, 1, (x, y, phase) => Shapes.Star(c, x * Width, y * Height, 2.2 + 1.6 * Math.Sin((t * 3 + phase) * Math.Tau), Tone.White, 4, 0.3, 0.7));
        Scatter(22, 7, (x, start, near) =>
        {
            // A lantern wraps from 50 units above the picture to 50 below it, so the jump is out
            // of sight. Its sway makes two full swings per rise.
            var rise = (start + t) % 1;
            var tone = new Tone(near < 0.4 ? "#ff7f6b" : "#ffb648");
            Shapes.Lantern(c, x * Width + 8 * Math.Sin((rise * 2 + near) * Math.Tau), Height + 50 - rise * (Height + 100), 6 + near * near * 16, tone);
        });
    }
}
