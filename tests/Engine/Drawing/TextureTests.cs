/*
 * Checks how a Texture moves its pixels between memory, file and graphics card without changing
 * them. Most tests draw or copy a texture into a small RenderTarget and read that back, often
 * through Middle, which returns the central pixel. Others look at the state on the way: how often
 * the file was read, whether the texture can rest, and which level of detail is in use.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Drawing;

public class TextureTests
{
    private static SKColor Middle(GraphicsDevice device, RenderTarget target)
    {
        using var picture = device.Read(target);
        using var bitmap = SKBitmap.FromImage(picture);
        return bitmap.GetPixel(picture.Width / 2, picture.Height / 2);
    }

    [Fact]
    public void A_picture_from_a_file_is_kept_on_the_card_alone_and_read_again_when_its_pixels_are_needed() => Offscreen.Run((_, device) =>
    {
        var reads = 0;
        using var target = new RenderTarget("Target", 8, 8);
        // Making the texture calls Red once, so the count starts at 1. ReadAgain calls it again
        // whenever the pixels are asked for anew.
        using var texture = new Texture("Red", Red()) { ReadAgain = Red };
        for (var frame = 0; frame < 2; frame++)
        {
            // Clearing first makes sure that the red found afterwards comes from this round.
            target.Clear(Color.Black);
            device.Canvas(target).DrawImage(texture.Image, new SKRect(0, 0, 8, 8), SKSamplingOptions.Default);
            Assert.Equal((SKColors.Red, 1), (Middle(device, target), reads));
        }

        target.Clear(Color.Black);
        // Drawing on the canvas twice needed no further reading, but Copy needs the pixels
        // themselves, which raises the count to 2.
        device.Copy(texture, target);
        Assert.Equal((SKColors.Red, 2), (Middle(device, target), reads));

        SKImage Red()
        {
            reads++;
            return Texture.FromColor("Red", Color.Parse("#FF0000")).Image;
        }
    });

    [Fact]
    public void What_is_drawn_in_a_part_of_a_picture_is_found()
    {
        using var bitmap = new SKBitmap(new SKImageInfo(80, 40, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);

        // In the right half: from 50 to 60 across, from 10 to 35 down.
        var pixels = bitmap.Pixels;
        (pixels[10 * 80 + 59], pixels[34 * 80 + 50]) = (SKColors.Red, SKColors.Blue);
        // Pixels hands out a copy, so the changed array has to be assigned back.
        bitmap.Pixels = pixels;
        using var texture = new Texture("Sheet", SKImage.FromBitmap(bitmap));
        // The result is left, bottom, right, top as shares of the part asked for, here columns 40
        // to 80. Across, (50 - 40) / 40 = 0.25 and (60 - 40) / 40 = 0.5; upwards, (40 - 35) / 40 =
        // 0.125 and (40 - 10) / 40 = 0.75.
        Assert.Equal(new Vector4(0.25f, 0.125f, 0.5f, 0.75f), texture.FindDrawn(new Vector4(0.5f, 0, 1, 1)));
        // A part with nothing drawn yields a reversed rectangle, its lower bounds above its upper
        // ones, which callers can test for.
        var empty = texture.FindDrawn(new Vector4(0, 0, 0.5f, 1));
        Assert.True(empty.X > empty.Z && empty.Y > empty.W);
    }

    [Fact]
    public void A_picture_that_rests_keeps_every_pixel_and_leaves_its_file_alone() => Offscreen.Run((_, device) =>
    {
        using var target = new RenderTarget("Target", 8, 8);
        using var drawn = SKSurface.Create(new SKImageInfo(64, 48, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var shade = SKShader.CreateLinearGradient(default, new SKPoint(64, 48), [SKColors.Red, SKColors.Transparent], SKShaderTileMode.Clamp);
        drawn.Canvas.DrawPaint(new SKPaint { Shader = shade });
        var before = SKBitmap.FromImage(drawn.Snapshot()).Bytes;
        // ReadAgain throws, so any step below that went back to the file would fail the test.
        using var texture = new Texture("Red", drawn.Snapshot()) { ReadAgain = () => throw new InvalidOperationException("The file was read") };
        device.Canvas(target).DrawImage(texture.Image, default(SKPoint), SKSamplingOptions.Default);
        device.UseGl();
        Assert.True(texture.CanRest);

        // While it rests the texture holds a way to unpack its pixels instead of the pixels, and
        // it cannot be put to rest twice. Asking for Image below brings them back, byte for byte.
        texture.Rest(new PackedPixels(drawn.Snapshot()).Unpack);
        Assert.False(texture.CanRest);
        Assert.Equal(before, SKBitmap.FromImage(texture.Image).Bytes);
    });

    /// <summary>A large one that is white all over takes a single channel on the card.</summary>
    [Theory]
    [InlineData("#FFFFFFFF", "#FFFFFFFF")]
    [InlineData("#80FFFFFF", "#80FFFFFF")]
    [InlineData("#80FFFFFF", "#FF00FF00")]
    public void Pictures_keep_colour_and_opacity_on_the_card(string left, string right) => Offscreen.Run((_, device) =>
    {
        const int side = 256;
        using var target = new RenderTarget("Target", side, side);
        using var halves = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        // The colours are written with opacity first. In premultiplied form white at opacity 80 is
        // four equal bytes, 80 80 80 80, so one channel can hold it; the green half of the last
        // case needs all four.
        halves.Erase(SKColor.Parse(left));
        halves.Erase(SKColor.Parse(right), new SKRectI(side / 2, 0, side, side));
        using var texture = new Texture("Halves", SKImage.FromBitmap(halves));
        device.Copy(texture, target);
        using var copied = SKBitmap.FromImage(device.Read(target));
        Assert.Equal(halves.Bytes, copied.Bytes);
    });

    [Fact]
    public void A_picture_that_is_only_seen_small_takes_no_memory_for_its_details_until_a_camera_comes_close() => Offscreen.Run((_, device) =>
    {
        using var target = new RenderTarget("Target", 8, 8);
        using var board = new SKBitmap(8, 8, SKColorType.Rgba8888, SKAlphaType.Premul);
        for (var i = 0; i < 64; i++)
        {
            board.SetPixel(i % 8, i / 8, (i % 8 + i / 8) % 2 == 0 ? SKColors.Black : SKColors.White);
        }

        using var texture = new Texture("Board", SKImage.FromBitmap(board));
        // At half size, four fields of the board, two black and two white, merge into grey. That
        // happens on a software device until the full size has been asked for; after that the
        // details stay, even at 0.5.
        foreach (var (scale, isGrey) in new[] { (0.5f, device.IsSoftware), (1f, false), (0.5f, false) })
        {
            texture.ShowAt(scale);
            device.Copy(texture, target);
            Assert.Equal(isGrey, Middle(device, target).Red is > 100 and < 160);
        }
    });

    [Fact]
    public void Pictures_that_reach_the_card_in_the_middle_of_a_drawing_leave_the_others_in_place() => Offscreen.Run((_, device) =>
    {
        const string sum = """
            #pragma screen
            uniform sampler2D _MainTex;
            uniform sampler2D _Light;
            void main() { o_Color = vec4(texture(_MainTex, v_Uv).rgb + texture(_Light, v_Uv).rgb, 1.0); }
            """;
        using var target = new RenderTarget("Target", 8, 8);
        using var red = Texture.FromColor("Red", Color.Parse("#FF0000"));
        using var green = Texture.FromColor("Green", Color.Parse("#00FF00"));
        var material = new Material(new Shader("Sum", sum));
        material.SetTexture("_Light", green);
        // Neither texture has been on the card before, so both arrive during this copy. If green
        // took the place of red as it arrived, the sum would not be yellow.
        device.Copy(red, target, material);
        Assert.Equal(SKColor.Parse("#FFFF00"), Middle(device, target));
    });
}
