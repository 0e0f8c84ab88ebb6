/*
 * Renders small scenes offscreen and compares single pixels with pure red, green and blue, so that
 * a colour tells which plate or background is seen. Eye and Plate build the cameras and coloured
 * squares, and Look runs one frame and reads the middle, a point 60 pixels to the right and a
 * corner. A camera from Eye stands at the origin and looks along positive Z, so a plate with a
 * smaller Z covers one behind it. Many tests change one setting after another in the same scene,
 * so each expectation builds on the steps before it.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Drawing;

public class CameraTests
{
    private static readonly SKColor Red = new(255, 0, 0);
    private static readonly SKColor Green = new(0, 255, 0);
    private static readonly SKColor Blue = new(0, 0, 255);

    [Fact]
    public void Cameras_draw_by_depth_the_layers_of_their_mask() => Offscreen.Run((_, device) =>
    {
        var near = Plate("#FF0000", new Vector3(0, 0, 2), 2, "Stage");
        // It lies behind the red plate, so it can only show if the second camera draws later and
        // forgets the depth of the first. It is too small to reach the side pixel.
        Plate("#00FF00", new Vector3(0, 0, 5), 1, "Notes");
        var first = Eye(0, "Stage");
        first.Background = Color.Parse("#0000FF");
        var second = Eye(1, "Notes");
        // Clears the depth but keeps the colours, which leaves the first camera's picture around
        // the green plate.
        second.Clear = CameraClear.Depth;
        Assert.Equal((Green, Red, Blue), Look(device));

        // Now the second camera draws first, and the blue background of the other wipes out its
        // plate.
        second.Depth = -1;
        Assert.Equal((Red, Red, Blue), Look(device));

        // Drawn small and enlarged, or through an effect, it still lies over what is there.
        (second.Depth, second.Resolution) = (1, 0.5f);
        Assert.Equal((Green, Red, Blue), Look(device));
        second.Effects.Add(new SwapRedAndGreen());
        // The middle turns from green to red while the side stays red: the effect works on what
        // its own camera drew, not on the picture below.
        Assert.Equal((Red, Red, Blue), Look(device));

        second.Enabled = false;
        near.Color = Color.Parse("#00FF00");
        Assert.Equal((Green, Green, Blue), Look(device));

        // Stands just in front of the near plate at 2 and hides it, until Subjects narrows what
        // the camera draws.
        var beside = Plate("#FF0000", new Vector3(0, 0, 1.9f), 2, "Stage");
        Assert.Equal((Red, Red, Blue), Look(device));
        var subject = new SceneObject("Subject");
        // The plate is only a child of the subject, so this also shows that Subjects takes in the
        // objects below it.
        near.Transform.SetParent(subject.Transform);
        first.Subjects = [subject];
        Assert.Equal((Green, Green, Blue), Look(device));
        first.Subjects = [beside.Object];
        Assert.Equal((Red, Red, Blue), Look(device));
    });

    [Fact]
    public void A_camera_may_draw_another_one_in_its_own_pass_and_show_that_picture_at_once() => Offscreen.Run((_, device) =>
    {
        using var target = new RenderTarget("Mirror", 64, 64);
        var mirror = Eye(0, "Notes");
        (mirror.Enabled, mirror.Target, mirror.Background) = (false, target, Color.Parse("#0000FF"));
        // Reaches from -6 to 0 in X, so it fills the left half of the mirror's view and leaves the
        // right half blue.
        Plate("#00FF00", new Vector3(-3, 0, 10), 6, "Notes");
        var screen = Plate("#FFFFFF", new Vector3(0, 0, 2), 2, "Stage");
        screen.Material!.MainTexture = target;
        var eye = Eye(1, "Stage");
        // Runs before the opaque surfaces, so the white plate already shows the picture of this
        // same frame.
        eye.BeforeOpaque.Add(_ => mirror.Draw());
        Loop.Current.RunFrame();
        Assert.Equal((Green, Blue), Halves());

        // A view that mirrors left and right keeps every front a front.
        mirror.CustomView = mirror.View * Matrix4x4.CreateScale(-1, 1, 1);
        Loop.Current.RunFrame();
        Assert.Equal((Blue, Green), Halves());

        (SKColor, SKColor) Halves()
        {
            using var pixels = device.Pixels();
            return (pixels.GetPixel(Offscreen.Width / 2 - 40, Offscreen.Height / 2), pixels.GetPixel(Offscreen.Width / 2 + 40, Offscreen.Height / 2));
        }
    });

    [Fact]
    public void Several_samples_smooth_slanted_edges() => Offscreen.Run((_, device) =>
    {
        using var target = new RenderTarget("Stage", Offscreen.Width, Offscreen.Height, samples: 4);
        var eye = Eye(0, "Stage");
        (eye.Target, eye.Background) = (target, Color.Parse("#0000FF"));
        // Turned by 20 degrees, its edges cut through pixels. Where they do, several samples mix
        // red and blue, while a single sample would give a red of 0 or 255 only.
        Plate("#FF0000", new Vector3(0, 0, 2), 1, "Stage").Transform.LocalAngles = new Vector3(0, 0, 20);
        new SceneObject("Canvas", rect: true).Add<Canvas>().Object.Add<Image>();
        // The second round draws into the target again after its pixels have been read, and the
        // edges must be smooth then too.
        for (var frame = 0; frame < 2; frame++)
        {
            Loop.Current.RunFrame();
            using var pixels = device.Pixels(target);
            var mixed = Enumerable.Range(0, pixels.Height).Count(y => Enumerable.Range(0, pixels.Width).Any(x => pixels.GetPixel(x, y) is { Red: > 30 and < 225 }));
            Assert.True(mixed > 100, $"smooth edges in {mixed} rows of frame {frame}");
        }
    });

    [Fact]
    public void The_main_camera_is_one_that_draws_on_the_screen() => Offscreen.Run((_, _) =>
    {
        using var target = new RenderTarget("Mirror", 64, 64);
        // Made first, but drawing into a target, so Camera.Main has to pass it over.
        Eye(0, "Notes").Target = target;
        Assert.Same(Eye(1, "Stage"), Camera.Main);
    });

    [Fact]
    public void Pixels_and_places_lead_to_each_other() => Offscreen.Run((_, _) =>
    {
        foreach (var orthographic in new[] { false, true })
        {
            var camera = Eye(0, "Stage");
            camera.IsOrthographic = orthographic;
            camera.Transform.LocalPosition = new Vector3(1, 2, 3);
            camera.Transform.LocalAngles = new Vector3(10, 40, 5);
            // Given in the camera's own space, so the place lies right of and below the middle, 6
            // ahead, however the camera is turned.
            var place = camera.Transform.ToWorldPoint(new Vector3(1, -0.5f, 6));
            var pixel = camera.ToPixels(place);
            // Pixel Y counts upwards here, so below the middle means a smaller Y, unlike the rows
            // that GetPixel reads from the top.
            Assert.True(pixel.X > Offscreen.Width / 2 && pixel.Y < Offscreen.Height / 2, "right and below the middle");
            Assert.Equal(6, pixel.Z, 0.001f);
            Assert.True(Vector3.Distance(place, camera.ToWorld(new Vector2(pixel.X, pixel.Y), 6)) < 0.01f);
        }
    });

    [Fact]
    public void A_material_is_shared_until_a_renderer_asks_for_its_own() => Offscreen.Run((_, device) =>
    {
        Eye(0, "Stage").Background = Color.Parse("#0000FF");
        var small = Plate("#FFFFFF", new Vector3(0, 0, 2), 0.6f, "Stage");
        var large = Plate("#FFFFFF", new Vector3(0, 0, 3), 3, "Stage");
        large.SharedMaterial = small.SharedMaterial;
        // Both plates hold this one material, so the colour changes on both.
        small.SharedMaterial!.Color = Color.Parse("#FF0000");
        Assert.Equal((Red, Red, Blue), Look(device));
        // Asking for Material gives the small plate a material of its own, and the large one, seen
        // at the side, stays red.
        small.Material!.Color = Color.Parse("#00FF00");
        Assert.Equal((Green, Red, Blue), Look(device));

        // A mistake in a shader costs its surfaces, nothing else, and says where it is.
        using var log = new LogRecorder();
        small.SharedMaterial = new Material(new Shader("Broken", "// one\nvoid main() { o_Color = vec3(1.0); }"));
        Assert.Equal((Red, Red, Blue), Look(device));
        // The broken plate is left out, so the large one shows through in the middle. The mistake
        // is in the second line of the shader's text, and the message must count from that text's
        // own first line.
        Assert.Contains("Broken", Assert.Single(log.Lines));
        Assert.Contains("0:2", log.Lines[0]);
    });

    [Fact]
    public void Texts_stand_in_space() => Offscreen.Run((_, device) =>
    {
        Eye(0, "Default").Background = Color.Parse("#1B1140");
        var text = new SceneObject("Count").Add<SpaceText>();
        text.Transform.LocalPosition = new Vector3(0, 0, 3);
        text.SetNumber(27, "+");
        Assert.Equal("+27", text.Text);
        var name = new SceneObject("Name").Add<SpaceText>();
        (name.Text, name.Size, name.Color) = ("Tempolane 夜", 0.4f, Color.Parse("#FFC857"));
        name.Transform.LocalPosition = new Vector3(0, -0.9f, 3);
        Loop.Current.RunFrame();
        device.Save("texts");
        using var pixels = device.Pixels();
        // The name's colour has a green of 200 and the background one of 17, so neither they nor a
        // blend of them passes the limit; the pixels counted here come from the number.
        var bright = Enumerable.Range(220, 200).Sum(x => Enumerable.Range(130, 100).Count(y => pixels.GetPixel(x, y) is { Green: > 200 }));
        Assert.InRange(bright, 1000, 8000);
    });

    /// <summary>
    /// Runs a frame before it reads, so a change made just before the call is already in the
    /// picture.
    /// </summary>
    private static (SKColor Middle, SKColor Side, SKColor Corner) Look(GraphicsDevice device)
    {
        Loop.Current.RunFrame();
        using var pixels = device.Pixels();
        return (pixels.GetPixel(Offscreen.Width / 2, Offscreen.Height / 2), pixels.GetPixel(Offscreen.Width / 2 + 60, Offscreen.Height / 2), pixels.GetPixel(5, 5));
    }

    private static Camera Eye(float depth, string layers)
    {
        var camera = new SceneObject("Eye").Add<Camera>();
        (camera.Depth, camera.Layers) = (depth, layers);
        return camera;
    }

    private static ShapeRenderer Plate(string color, Vector3 position, float size, string layer)
    {
        var plate = new SceneObject("Plate").Add<ShapeRenderer>();
        (plate.Shape, plate.Size, plate.Color) = (ShapeKind.Plane, new Vector3(size), Color.Parse(color));
        // Each plate starts with a material of its own, so nothing is shared until a test assigns
        // it.
        plate.SharedMaterial = new Material("Solid");
        plate.Object.Layer = Layers.Number(layer);
        plate.Transform.LocalPosition = position;
        return plate;
    }

    private sealed class SwapRedAndGreen : ScreenEffect
    {
        /// <summary>
        /// The swizzle grba swaps the first two channels and leaves blue and alpha as they are.
        /// </summary>
        private readonly Material _material = new(new Shader("Swap", "#pragma screen\nuniform sampler2D _MainTex;\nvoid main() { o_Color = texture(_MainTex, v_Uv).grba; }"));

        public override void Apply(GraphicsDevice device, RenderTarget source, RenderTarget destination) => device.Copy(source, destination, _material);
    }
}
