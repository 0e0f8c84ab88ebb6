/*
 * Draws small scenes into an offscreen device and reads single pixels back, to check screen
 * captures, the wipe away from a kept picture and blurred menu backgrounds. TwoHalves lays out a
 * red left and a blue right half: a pixel far from the middle then tells which picture is on show,
 * and one just left of the middle tells how much blue has bled over the edge. Frames steps the
 * current Loop, and a picture has to be drawn by a frame before its pixels mean anything. The
 * screen size, the drawing layers and the loop are static state that the scenes share.
 */
using System.Numerics;
using R3;
using SkiaSharp;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Core;

public class CaptureTests
{
    private const int Width = Offscreen.Width;
    private const int Height = Offscreen.Height;

    public CaptureTests() => GameFiles.Add();

    private sealed class CountingLayer : ICanvasLayer
    {
        public int Drawn { get; private set; }

        public Camera? Camera => null;

        public int Order => 0;

        public bool IsVisible => true;

        public void Draw(SKCanvas canvas, int width, int height) => Drawn++;
    }

    /// <summary>
    /// Anchors with a zero SizeDelta make each half fill exactly its share of the canvas. Only the
    /// left plate is handed out, because a test that recolours it can tell a kept picture from a
    /// fresh one.
    /// </summary>
    private static (Canvas Canvas, Plate Left) TwoHalves()
    {
        Canvas.ScreenSize = new Vector2(Width, Height);
        var canvas = new SceneObject("Canvas", rect: true).Add<Canvas>();
        canvas.ScaleRule = ScaleRule.Plain;
        Plate Half(float from, float to, Color color)
        {
            var half = new SceneObject("Half", canvas.Transform, rect: true);
            (half.Rect.AnchorMin, half.Rect.AnchorMax, half.Rect.SizeDelta) = (new Vector2(from, 0), new Vector2(to, 1), Vector2.Zero);
            var plate = half.Add<Plate>();
            plate.Color = color;
            return plate;
        }

        Half(0.5f, 1, new Color(0, 0, 1));
        return (canvas, Half(0, 0.5f, new Color(1, 0, 0)));
    }

    /// <summary>
    /// Reaches a field by its registered name. T must be the field's own type, since the cast to
    /// SceneField&lt;T&gt; fails otherwise.
    /// </summary>
    private static void Set<T>(Component component, string field, T value) => ((SceneField<T>)TypeRegistry.Of(component.GetType())!.Field(field)!).Set(component, value);

    private static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Current.RunFrame();
        }
    }

    [Fact]
    public void The_last_frame_stays_over_the_change_and_is_wiped_away() => Offscreen.Run((_, device) =>
    {
        var (canvas, left) = TwoHalves();
        var capture = new SceneObject("Eye").Add<ZRNUIScreenCapture>();
        var done = false;
        capture.CaptureAsObservable().Subscribe(_ => done = true);
        // The capture is delivered while a frame runs, so done and CaptureRT are looked at only
        // after this one.
        Frames(1);
        Assert.True(done);
        using (var kept = device.Pixels(capture.CaptureRT))
        {
            Assert.Equal((SKColors.Red, SKColors.Blue), (kept.GetPixel(10, 10), kept.GetPixel(Width - 10, 10)));
        }

        using var shades = new SKBitmap(Width, 1);
        for (var x = 0; x < Width; x++)
        {
            // The mask is a ramp from 0 at the left edge to 254 at the right one, so the wipe
            // uncovers the left side first.
            var shade = (byte)(x * 255 / Width);
            shades.SetPixel(x, 0, new SKColor(shade, shade, shade));
        }

        var cover = SceneObject.Create("Cover", rect: true);
        cover.Transform.SetParent(canvas.Transform, keepWorldPlace: false);
        cover.Rect.Stretch();
        var image = cover.Add<RawImage>();
        var wipe = cover.Add<WipeTransition>();
        Set(wipe, "_image", image);
        Set(wipe, "_maskTextures", new[] { new Texture("Shades", SKImage.FromBitmap(shades)) });
        cover.Awaken();
        Frames(1);
        wipe.StartRoutine(wipe.Out());
        Frames(2);
        // The half turns green while the kept picture covers it, so red seen from here on can only
        // come from that picture.
        left.Color = new Color(0, 1, 0);
        wipe.Duration = 1;
        wipe.StartRoutine(wipe.In());
        // Fifteen frames end inside the one-second wipe: x = 40 already shows the new green, x =
        // 300 still the kept red, and x = 600 is blue in both pictures.
        Frames(15);
        device.Save("wipe");
        using (var pixels = device.Pixels())
        {
            Assert.Equal((SKColors.Lime, SKColors.Red, SKColors.Blue), (pixels.GetPixel(40, 100), pixels.GetPixel(300, 100), pixels.GetPixel(600, 100)));
        }

        Frames(50);
        using var end = device.Pixels();
        Assert.Equal((SKColors.Lime, false), (end.GetPixel(300, 100), wipe.IsDoing));
    });

    [Fact]
    public void A_blur_softens_edges_and_keeps_the_light() => Offscreen.Run((_, device) =>
    {
        TwoHalves();
        var capture = new SceneObject("Eye").Add<ZRNUIScreenCapture>();
        Frames(1);
        capture.Capture();
        using var blur = new GaussianBlur();
        foreach (var (width, isSoft) in new[] { (10f, false), (1000f, true) })
        {
            using var pixels = device.Pixels(blur.Apply(device, capture.CaptureRT, 2, width));
            Assert.Equal(Width / 2, pixels.Width);
            // The result is half as wide, so the edge lies at Width / 4 and this point is 6 pixels
            // inside the red. Blue stays under 128 there, as red still outweighs it, and the two
            // add up to about 255 because a blur only moves light about.
            var edge = pixels.GetPixel(Width / 4 - 6, 50);
            Assert.Equal(isSoft, edge.Blue is > 40 and < 128);
            Assert.InRange(edge.Red + edge.Blue, 250, 260);
            Assert.InRange(pixels.GetPixel(20, 50).Red, 253, 255);
        }
    });

    /// <summary>
    /// Three ways to the same picture: one component that does it all, a capture with a separate
    /// blur, and a blurred image in the menu's own canvas.
    /// </summary>
    [Theory]
    [InlineData("""<Camera depth="1" clear="Nothing"/><ZRNUICamera _offset="2" _blur="1000"/>""")]
    [InlineData("""<Camera depth="1" clear="Nothing"/><ZRNUICameraCaptureBg/><ZRNUICameraGaussianBlur _offset="2" _blur="1000"/>""")]
    [InlineData("""
        <Camera depth="1" clear="Nothing"/><ZRNUICameraCaptureBg/>
        <Ui><Canvas/><Blurred><RawImage/><ZRNUIBlurBg _uiCameraBgCapture="Front" _offset="2" _blur="1000"/></Blurred></Ui>
        """)]
    public void A_menus_camera_blurs_what_was_drawn_before_it(string inside) => Offscreen.Run((_, device) =>
    {
        var (behind, _) = TwoHalves();
        (behind.Kind, behind.Camera) = (CanvasKind.Camera, new SceneObject("Back").Add<Camera>());
        var front = SceneText.Template($"<Front>{inside}</Front>").Instantiate();
        var (camera, capture, blur) = (front.Get<Camera>()!, front.Get<ZRNUICameraCaptureBg>(), front.Get<ZRNUICameraGaussianBlur>());
        capture?.Setup();
        capture?.AddCommandBuffer(camera);
        Frames(1);
        // The blur takes over the texture that the capture filled in the frame before, so the
        // order matters. Where the front object has neither component, these calls are skipped.
        blur?.Setup(capture!.BgRenderTexture!);
        blur?.UpdateBlur();
        blur?.AddCommandBuffer(camera);
        Frames(1);

        using var pixels = device.Pixels();
        Assert.InRange(pixels.GetPixel(Width / 2 - 12, 100).Blue, 30, 128);
        Assert.InRange(pixels.GetPixel(40, 100).Red, 250, 255);
    });

    [Fact]
    public void A_menu_keeps_what_lay_behind_it_when_it_opened() => Offscreen.Run((_, device) =>
    {
        var (canvas, left) = TwoHalves();
        var menu = SceneText.Template("""<Menu><Ground template="KitBlur" color="#FFFFFF"/></Menu>""").Instantiate(canvas.Transform);
        menu.Transform.SetAsLastSibling();
        canvas.Order = 1;
        var behind = new CountingLayer();
        FrameDrawing.Layers.Add(behind);
        new SceneObject("Above", canvas.Transform, rect: true).Add<Plate>().Rect.Size = new Vector2(20, 20);
        Frames(1);
        left.Color = new Color(0, 1, 0);
        Frames(2);
        AssertBehind(SKColors.Red);
        // Two more frames ran, yet the layer below was drawn just once: it is left out while the
        // kept picture stands for it, and comes back when the menu is hidden.
        Assert.Equal(1, behind.Drawn);
        menu.SetActive(false);
        Frames(1);
        Assert.Equal(2, behind.Drawn);
        menu.SetActive(true);
        Frames(2);
        AssertBehind(SKColors.Lime);

        void AssertBehind(SKColor color)
        {
            using var pixels = device.Pixels();
            Assert.Equal((color, SKColors.White), (pixels.GetPixel(40, 100), pixels.GetPixel(Width / 2, Height / 2)));
            // The white plate is 20 wide and reaches 10 pixels from the middle, so 14 pixels to
            // the left is just outside it, where blurred blue must show.
            Assert.InRange(pixels.GetPixel(Width / 2 - 14, 100).Blue, 30, 128);
        }
    });

    [Theory]
    [InlineData(10, 1)]
    [InlineData(1000, 0.056f)]
    public void The_weights_make_one(float blur, float centre)
    {
        var weights = new float[10];
        GaussianBlur.UpdateWeights(blur, weights);
        Assert.Equal(centre, weights[0], 2);
        // The centre weight counts once and the other nine twice, once for each side. Without a
        // sum of 1 the blur would brighten or darken the picture.
        Assert.Equal(1, weights[0] + 2 * weights[1..].Sum(), 4);
    }
}
