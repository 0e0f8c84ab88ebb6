/*
 * Checks where shapes and sprites land in the picture. Eye places a camera and Place a coloured
 * mesh; the tests then call FrameDrawing.Draw and compare pixels with the colours given to the
 * objects. Positions and pixel coordinates belong together, so moving the camera or a shape means
 * choosing the pixels anew.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Drawing;

public class SpaceTests
{
    [Fact]
    public void Solid_shapes_stand_in_a_left_handed_space() => Offscreen.Run((_, device) =>
    {
        // The camera looks along +Z and a positive X angle tilts it down. +X is then on the right,
        // which puts the box at -2.5 left of the middle and the cone at 2.5 right of it.
        Eye(new Vector3(0, 2, -8), new Vector3(10, 0, 0));
        Place(Shapes.Floor("Floor", 12, 12), "Lit", new Vector3(0, 0, 0), "#4B3A8C");
        Place(Shapes.Box("Box", Vector3.One * 1.5f), "Lit", new Vector3(-2.5f, 0.75f, 0), "#FF7A66").Transform.LocalAngles = new Vector3(0, 30, 0);
        Place(Shapes.Sphere("Ball", 0.9f), "Lit", new Vector3(0, 0.9f, 0), "#FFFFFF");
        Place(Shapes.Cylinder("Cone", 0.8f, 0.2f, 1.6f), "Lit", new Vector3(2.5f, 0.8f, 0), "#5FE3B2");
        Place(Shapes.RoundedBar("Bar", 5, 0.4f), "Lit", new Vector3(0, 0.3f, -2.5f), "#FFC857");
        Place(Shapes.Ring("Ring", 0.5f, 0.7f), "Lit", new Vector3(0, 2.8f, 0), "#FFC857");
        FrameDrawing.Draw();
        device.Save("space");

        using var pixels = device.Pixels();
        Assert.True(IsMostly(pixels.GetPixel(200, 180), color => color.Red), "coral box on the left");
        Assert.True(IsMostly(pixels.GetPixel(420, 180), color => color.Green), "mint cone on the right");
        // This pixel looks through the hole of the ring, whose middle is at height 2.8, so it
        // shows exactly the background set in Eye.
        Assert.Equal(new SKColor(0x1B, 0x11, 0x40), pixels.GetPixel(320, 92));
        Assert.True(IsMostly(pixels.GetPixel(320, 218), color => color.Red), "the bar stands before the ball");
    });

    /// <summary>An avatar's two legs are one picture.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_flipped_picture_is_mirrored(bool isFlipped) => Offscreen.Run((_, device) =>
    {
        var camera = Eye(new Vector3(0, 0, -5), Vector3.Zero);
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 1);
        using var halves = new SKBitmap(40, 40);
        halves.Erase(SKColors.Red);
        // The right half, from column 20 on, turns blue and the left stays red.
        halves.Erase(SKColors.Blue, new SKRectI(20, 0, 40, 40));
        using var texture = new Texture("Halves", SKImage.FromBitmap(halves));
        var picture = new SceneObject("Leg").Add<SpriteRenderer>();
        (picture.Sprite, picture.PixelsPerUnit, picture.FlipX) = (new Sprite("Halves", texture), 40, isFlipped);
        FrameDrawing.Draw();
        using var pixels = device.Pixels();
        // At 40 pixels per unit the picture is one unit wide around the middle, so 50 pixels to
        // either side fall into its two halves.
        var sides = (pixels.GetPixel(Offscreen.Width / 2 - 50, Offscreen.Height / 2), pixels.GetPixel(Offscreen.Width / 2 + 50, Offscreen.Height / 2));
        Assert.Equal(isFlipped ? (SKColors.Blue, SKColors.Red) : (SKColors.Red, SKColors.Blue), sides);
    });

    /// <summary>
    /// The chosen part has to equal the largest of the three; a tie counts. Shading changes the
    /// exact colours, so the tests of lit shapes ask for the strongest part instead.
    /// </summary>
    private static bool IsMostly(SKColor color, Func<SKColor, byte> part) => part(color) == Math.Max(color.Red, Math.Max(color.Green, color.Blue));

    private static Camera Eye(Vector3 position, Vector3 angles)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.LocalPosition = position;
        camera.Transform.LocalAngles = angles;
        camera.Background = Color.Parse("#1B1140");
        return camera;
    }

    /// <summary>
    /// The colour is set on the renderer, not on the material. The renderer is returned so that a
    /// caller can turn it further, as with the box.
    /// </summary>
    private static MeshRenderer Place(Mesh mesh, string shader, Vector3 position, string color)
    {
        var renderer = new SceneObject(mesh.Name).Add<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterial = new Material(shader);
        renderer.Color = Color.Parse(color);
        renderer.Transform.LocalPosition = position;
        return renderer;
    }
}
