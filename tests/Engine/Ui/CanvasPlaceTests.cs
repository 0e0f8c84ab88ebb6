/*
 * Renders canvases of the three kinds and compares single pixels, so that placing, drawing order,
 * hit testing and redrawing are checked by their visible result. The tests that read pixels run
 * inside Offscreen.Run, build a scene with Add and Paint, and step Loop.Current by hand before
 * they read. Frames have to run between a change and the pixel that should show it.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

/// <summary>Canvases with cameras, looked at pixel by pixel.</summary>
public class CanvasPlaceTests
{
    [Fact]
    public void A_canvas_follows_the_size_of_its_cameras_target()
    {
        var stage = new UiStage();
        using var target = new RenderTarget("Stage", 400, 300);
        var camera = SceneObject.Create("Camera", rect: false).Add<Camera>();
        camera.Target = target;
        (stage.Canvas.Kind, stage.Canvas.Camera) = (CanvasKind.Camera, camera);
        // Resized only after the camera has it, so the canvas must follow the target's present
        // size, not the one it had when assigned.
        target.Resize(200, 100);
        stage.Frame();
        // The canvas size is in its own units. Only multiplied by the scale does it give pixels.
        Assert.Equal(new Vector2(200, 100), stage.Canvas.Rect.SizeDelta * stage.Canvas.Scale);
    }

    [Fact]
    public void Canvases_stand_in_the_world_with_their_camera_and_over_the_screen() => Offscreen.Run((window, device) =>
    {
        Canvas.ScreenSize = new Vector2(window.Width, window.Height);
        var scene = new Scene("Canvases");
        var camera = SceneObject.Create("Camera", rect: false).Add<Camera>();
        camera.Transform.LocalPosition = new Vector3(0, 0, -10);
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 5);
        scene.Add(camera.Object);

        // 10 units fill the picture's height: a board of 2 x 2 units, 2 up and 4 to the right.
        var board = Add(scene, "Board", CanvasKind.World, new Color(1, 0, 0), camera);
        board.Rect.SizeDelta = new Vector2(200, 200);
        // 200 units at 0.01 are 2 world units or 72 pixels, so the board reaches 36 pixels from
        // its middle each way.
        board.Rect.LocalScale = new Vector3(0.01f);
        board.Rect.LocalPosition = new Vector3(4, 2, 0);
        var mark = new SceneObject("Mark", board.Transform, rect: true);
        // Hangs in the top right corner and covers 18 of the board's 72 pixels, from 18 to 36 off
        // the middle.
        mark.Rect.AnchorMin = mark.Rect.AnchorMax = mark.Rect.Pivot = Vector2.One;
        mark.Rect.SizeDelta = new Vector2(50, 50);
        Paint(mark, new Color(0, 0, 1));

        // The two squares share the centre and reach 60 and 30 pixels from it, so 45 pixels to the
        // right only this one is seen. It has the higher Order, yet the screen canvas must still
        // cover it.
        var below = Add(scene, "WithCamera", CanvasKind.Camera, new Color(0, 1, 0), camera, 120);
        var above = Add(scene, "OverScreen", CanvasKind.Screen, new Color(1, 1, 0), null, 60);
        (below.Order, above.Order) = (50, 0);
        scene.Start();

        // Drawn directly first, then from a recording: both must look alike.
        for (var round = 0; round < 2; round++)
        {
            Loop.Current.RunFrame();
            Loop.Current.RunFrame();
            Loop.Current.RunFrame();
            using var picture = device.Pixels();
            Assert.Equal(SKColors.Yellow, picture.GetPixel(320, 180));
            Assert.Equal(new SKColor(0, 255, 0), picture.GetPixel(320 + 45, 180));
            Assert.Equal(SKColors.Red, picture.GetPixel(320 + 144, 180 - 72));
            // Pixel rows count downwards, so minus 30 is up, inside the mark. Plus 30 is the
            // board's bare lower corner, and 40 to the side is already past its edge.
            Assert.Equal(SKColors.Blue, picture.GetPixel(320 + 144 + 30, 180 - 72 - 30));
            Assert.Equal(SKColors.Red, picture.GetPixel(320 + 144 + 30, 180 - 72 + 30));
            Assert.Equal(SKColors.Black, picture.GetPixel(320 + 144 + 40, 180 - 72));
        }

        // The ray must find the canvases in the order in which they are drawn.
        Assert.Equal("OverScreen", UiRay.Cast(new Vector2(320, 180))!.Name);
        Assert.Equal("WithCamera", UiRay.Cast(new Vector2(320 + 45, 180))!.Name);
        Assert.Equal(new Vector2(320, 180), ScriptedDriver.Locate!("OverScreen"));

        below.Object.SetActive(false);
        above.Enabled = false;
        // With both squares gone and the camera right in front of the board, the board fills the
        // centre. An offset of 33 is just inside its edge of 36.
        camera.Transform.LocalPosition = new Vector3(4, 2, -10);
        Loop.Current.RunFrame();
        using (var moved = device.Pixels())
        {
            Assert.Equal(SKColors.Red, moved.GetPixel(320 + 33, 180 + 33));
        }

        scene.Unload();
    });

    /// <summary>
    /// Each step paints the target blue behind the camera's back or changes something, then reads
    /// one pixel: blue means that nothing was drawn again, the page's own colour that it was.
    /// </summary>
    [Fact]
    public void A_still_camera_draws_again_only_after_its_canvas_has_changed() => Offscreen.Run((_, device) =>
    {
        using var target = new RenderTarget("Page", 40, 30);
        var scene = new Scene("Page");
        var camera = SceneObject.Create("Camera", rect: false).Add<Camera>();
        (camera.Target, camera.IsStill) = (target, true);
        scene.Add(camera.Object);
        var page = Add(scene, "Page", CanvasKind.Camera, new Color(1, 0, 0), camera);
        scene.Start();
        Assert.Equal(SKColors.Red, AfterFrames());

        // Whatever else was drawn there shows that the camera rests.
        target.Clear(new Color(0, 0, 1));
        Assert.Equal(SKColors.Blue, AfterFrames());
        page.Object.Get<Image>()!.Color = new Color(0, 1, 0);
        Assert.Equal(new SKColor(0, 255, 0), AfterFrames());

        target.Clear(new Color(0, 0, 1));
        // Switching the camera off and on must draw again although the canvas itself is unchanged.
        camera.Enabled = false;
        camera.Enabled = true;
        Assert.Equal(new SKColor(0, 255, 0), AfterFrames());
        // The new size calls for another drawing too. The pixel read at (5, 5) still lies inside
        // 20 x 10.
        target.Resize(20, 10);
        Assert.Equal(new SKColor(0, 255, 0), AfterFrames());
        scene.Unload();

        SKColor AfterFrames()
        {
            for (var frame = 0; frame < 6; frame++)
            {
                Loop.Current.RunFrame();
            }

            using var picture = device.Pixels(target);
            return picture.GetPixel(5, 5);
        }
    });

    /// <summary>
    /// With a size of 0 the canvas object itself is painted over its whole rectangle. Otherwise a
    /// square child is, which bears the same name so that UiRay gives the canvas's name whichever
    /// of the two was hit.
    /// </summary>
    private static Canvas Add(Scene scene, string name, CanvasKind kind, Color color, Camera? camera, float size = 0)
    {
        var canvas = SceneObject.Create(name, rect: true).Add<Canvas>();
        (canvas.Kind, canvas.Camera, canvas.ScaleRule) = (kind, camera, ScaleRule.Plain);
        scene.Add(canvas.Object);
        var ground = size == 0 ? canvas.Object : SceneObject.Create(name, rect: true);
        if (size > 0)
        {
            // Keeps the local place, so the square stays in the middle of its canvas.
            ground.Transform.SetParent(canvas.Transform, false);
            ground.Rect.SizeDelta = new Vector2(size);
        }

        Paint(ground, color);
        return canvas;
    }

    private static void Paint(SceneObject sceneObject, Color color)
    {
        var image = sceneObject.Add<Image>();
        (image.Plate, image.Color) = (true, color);
    }
}
