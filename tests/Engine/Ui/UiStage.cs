/*
 * Builds a canvas on a fresh loop, turns calls such as Tap, Drag and Type into input events, and
 * can draw the outcome into a bitmap. Events go to EventSystem.Deliver within the call, while time
 * passes only in Frame, which Drag also uses. So a test decides how many frames lie between two
 * inputs. The loop, the screen size and the event system are static: a new stage resets the loop
 * for the ones before it, so use one at a time.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Engine;

namespace Tempolane.Tests.Engine.Ui;

/// <summary>A canvas without a window, whose units are pixels: tests tap, drag and look at it.</summary>
public sealed class UiStage
{
    public UiStage(int width = 800, int height = 600)
    {
        // Comes first, so that the canvas and the scene below belong to the new loop.
        Loop.Reset();
        Canvas.ScreenSize = new Vector2(width, height);
        Root = SceneObject.Create("Canvas", rect: true);
        Canvas = Root.Add<Canvas>();
        // Keeps one unit one pixel, which lets tests use the same numbers for placing and for
        // tapping.
        Canvas.ScaleRule = ScaleRule.Plain;
        var scene = new Scene("Stage");
        scene.Add(Root);
        scene.Start();
    }

    public SceneObject Root { get; }

    public Canvas Canvas { get; }

    /// <summary>An object of this size whose lower left corner stands at (x, y).</summary>
    public SceneObject Add(string name, float x, float y, float width, float height, SceneObject? parent = null)
    {
        var added = new SceneObject(name, (parent ?? Root).Transform, rect: true);
        var rect = added.Rect;
        // With anchors and pivot at zero, the position is the distance between the lower left
        // corners of parent and child. At (300, 250) with a size of 200 by 100 the middle lies at
        // (400, 300).
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        rect.SizeDelta = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(x, y);
        return added;
    }

    public T Add<T>(string name, float x, float y, float width, float height, SceneObject? parent = null) where T : Component, new() =>
        Add(name, x, y, width, height, parent).Add<T>();

    public void Down(float x, float y, int finger = 0) => Send(InputKind.PointerDown, x, y, finger);

    public void Move(float x, float y, int finger = 0) => Send(InputKind.PointerMove, x, y, finger);

    public void Up(float x, float y, int finger = 0) => Send(InputKind.PointerUp, x, y, finger);

    /// <summary>
    /// No frame runs between press and release.
    /// </summary>
    public void Tap(float x, float y)
    {
        Down(x, y);
        Up(x, y);
    }

    /// <summary>Presses, moves in steps and lets go, a frame a step.</summary>
    public void Drag(Vector2 from, Vector2 to, int steps = 10)
    {
        Down(from.X, from.Y);
        // Starts at 1 because the press already stands at the beginning. With 10 steps the first
        // move goes a tenth of the way and the last one ends exactly at the goal. The cast keeps
        // the division from being one of whole numbers.
        for (var i = 1; i <= steps; i++)
        {
            var at = Vector2.Lerp(from, to, (float)i / steps);
            Move(at.X, at.Y);
            Frame();
        }

        Up(to.X, to.Y);
    }

    /// <summary>
    /// Sends the whole text as one event and no key presses with it.
    /// </summary>
    public void Type(string text) => EventSystem.Deliver([new InputEvent(InputKind.Text, GameTime.RealNow) { Text = text }]);

    /// <summary>
    /// Sends the press only. A test that needs the release delivers a KeyUp itself.
    /// </summary>
    public void Key(Key key, KeyModifiers modifiers = KeyModifiers.None) =>
        EventSystem.Deliver([new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = key, Modifiers = modifiers }]);

    public void Send(InputKind kind, float x, float y, int finger = 0, Vector2 scroll = default) =>
        EventSystem.Deliver([new InputEvent(kind, GameTime.RealNow) { Position = new Vector2(x, y), Finger = finger, Scroll = scroll }]);

    /// <summary>
    /// Each frame lasts the given seconds, so 3 frames of 0.1 advance the loop by 0.3.
    /// </summary>
    public void Frame(int count = 1, double seconds = 1.0 / 60)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Current.RunFrame(seconds);
        }
    }

    /// <summary>Draws all canvases that belong to no camera, by their order.</summary>
    public static void DrawScreen(SKCanvas target)
    {
        foreach (var canvas in Canvas.OnScreen())
        {
            if (canvas.Camera == null)
            {
                // Save and Restore keep the transform and clip of one canvas from reaching the
                // next.
                target.Save();
                ((ICanvasLayer)canvas).Draw(target, (int)Canvas.ScreenSize.X, (int)Canvas.ScreenSize.Y);
                target.Restore();
            }
        }
    }

    /// <summary>
    /// The bitmap belongs to the caller, who has to dispose of it. Where nothing is drawn it is
    /// opaque black.
    /// </summary>
    public SKBitmap Draw()
    {
        var bitmap = new SKBitmap((int)Canvas.ScreenSize.X, (int)Canvas.ScreenSize.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var target = new SKCanvas(bitmap);
        target.Clear(SKColors.Black);
        DrawScreen(target);
        return bitmap;
    }

    /// <summary>Keeps the picture beside the test program for people to look at.</summary>
    public void Save(string name)
    {
        using var bitmap = Draw();
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures"));
        // A picture of the same name is overwritten.
        using var file = File.Create(Path.Combine(folder.FullName, name + ".png"));
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
