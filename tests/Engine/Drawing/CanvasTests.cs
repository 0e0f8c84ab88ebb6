/*
 * Draws by turns on the screen, on a small target and on the screen again, and then checks pixels
 * to see that neither loses what the other was given.
 */
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Drawing;

public class CanvasTests
{
    [Fact]
    public void Canvases_and_clears_take_turns_on_screen_and_target() => Offscreen.Run((_, device) =>
    {
        using var coral = new SKPaint { Color = new SKColor(0xFF, 0x7A, 0x66), IsAntialias = true };
        device.Screen.Clear(Color.Parse("#1B1140"));
        device.Canvas().DrawRoundRect(20, 20, 200, 100, 20, 20, coral);

        using var target = new RenderTarget("Small", 100, 50);
        // Clears to transparent, so the half that stays empty lets the screen's background
        // through.
        target.Clear(Color.Clear);
        device.Canvas(target).DrawRect(0, 0, 50, 50, coral);
        var canvas = device.Canvas();
        // The target covers X from 300 to 400. Its left half is coral, so 320 shows coral, and 380
        // falls into the empty half and shows the background.
        canvas.DrawImage(target.Image, 300, 200, SKSamplingOptions.Default);
        using var font = new SKFont(SKTypeface.Default, 40);
        canvas.DrawText("Tempolane", 300, 120, SKTextAlign.Left, font, coral);
        device.Save("canvas");

        using var pixels = device.Pixels();
        Assert.Equal(new SKColor(0xFF, 0x7A, 0x66), pixels.GetPixel(120, 70));
        Assert.Equal(new SKColor(0x1B, 0x11, 0x40), pixels.GetPixel(10, 10));
        Assert.Equal(new SKColor(0xFF, 0x7A, 0x66), pixels.GetPixel(320, 230));
        Assert.Equal(new SKColor(0x1B, 0x11, 0x40), pixels.GetPixel(380, 230));
    });
}
