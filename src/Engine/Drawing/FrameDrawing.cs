using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>
/// Draws one frame: cameras with a render target first, then by depth, each with the canvases that belong to it;
/// canvases without a camera last, by order.
/// </summary>
public static class FrameDrawing
{
    /// <summary>Long and low, like most of what is drawn there.</summary>
    private const int UnseenWidth = 512;
    private const int UnseenHeight = 64;
    private static readonly List<Camera> Cameras = [];
    private static readonly List<ICanvasLayer> Sorted = [];
    private static readonly Comparison<Camera> ByDepth = static (a, b) =>
    {
        var target = (a.Target == null).CompareTo(b.Target == null);
        return target != 0 ? target : a.Depth.CompareTo(b.Depth);
    };

    /// <summary>All canvases; each adds itself while it is switched on.</summary>
    public static List<ICanvasLayer> Layers { get; } = [];

    /// <summary>Opaque pictures that fill the screen. What lies behind their canvas is left out while one shows fully.</summary>
    public static List<Graphic> Covers { get; } = [];

    /// <summary>The colour behind everything.</summary>
    public static Color Background { get; set; } = Color.Black;

    /// <summary>Leaves frames undrawn that nobody will see: a song then plays as fast as the game's own code can.</summary>
    public static bool IsSuspended { get; set; }

    /// <summary>Draws the current state. Without a window it does nothing.</summary>
    public static void Draw()
    {
        if (IsSuspended || GraphicsDevice.Current is not { } device)
        {
            return;
        }

        device.BeginFrame();
        device.Screen.Clear(Background);
        Sort(Cameras, Camera.All, ByDepth);
        Sort(Sorted, Layers, static (a, b) => a.Order.CompareTo(b.Order));
        var lowest = LowestInView();
        foreach (var camera in Cameras)
        {
            if ((lowest != null && camera.Target == null) || camera.KeepsPicture(LastChange(camera)))
            {
                continue;
            }

            try
            {
                camera.Draw();
            }
            catch (Exception failure)
            {
                Log.Once(LogLevel.Error, $"{camera} could not draw: {failure}");
            }

            DrawLayers(device, camera);
            if (camera.Target != null)
            {
                device.LimitQueuedWork();
            }
        }

        DrawLayers(device, null, lowest);
        device.EndFrame();
    }

    /// <summary>The highest canvas that a cover fills; null when everything can be seen.</summary>
    private static Canvas? LowestInView()
    {
        Canvas? lowest = null;
        foreach (var cover in Covers)
        {
            if (cover.ShowsFully && cover.Rect.Canvas?.Layer is { Camera: null } layer && (lowest == null || Sorted.IndexOf(layer) > Sorted.IndexOf(lowest)))
            {
                lowest = layer;
            }
        }

        return lowest;
    }

    /// <summary>
    /// Gets everything below an object ready to be drawn, switched on or off. Call it while a screen loads:
    /// what appears for the first time in the middle of a song would make it stutter.
    /// </summary>
    /// <param name="isSmall">A camera that owns its sprites' pictures will show them far below their size.</param>
    public static void Prepare(SceneObject root, bool isSmall = false)
    {
        if (GraphicsDevice.Current is { } device)
        {
            foreach (var renderer in root.GetAllInChildren<Renderer>(includeInactive: true))
            {
                if (isSmall)
                {
                    (renderer as SpriteRenderer)?.Sprite?.Texture.ShowAt(0);
                }

                renderer.Prepare(device);
            }
        }
    }

    /// <summary>The same for the user interface below an object: its pictures, and the programs with which Skia draws them.</summary>
    public static void PrepareCanvases(SceneObject root)
    {
        if (GraphicsDevice.Current is { } device)
        {
            var unseen = device.Rent(UnseenWidth, UnseenHeight, depth: false);
            Painter.Shared.Rehearse(root, device.Canvas(unseen));
            device.UseGl();
            device.Return(unseen);
        }
    }

    /// <summary>Uploads a picture that a canvas will show.</summary>
    public static void Prepare(Sprite? sprite)
    {
        if (sprite != null && GraphicsDevice.Current is { } device)
        {
            device.Canvas();
            _ = sprite.Image;
            device.UseGl();
        }
    }

    /// <summary>Compiles the shader and uploads the textures that a material uses with its present values.</summary>
    public static void Prepare(Material? material)
    {
        if (material != null)
        {
            GraphicsDevice.Current?.Prepare(material);
        }
    }

    public static void Prepare(Texture? texture)
    {
        if (GraphicsDevice.Current is { } device)
        {
            texture?.Handle(device);
        }
    }

    private static int LastChange(Camera camera)
    {
        var last = 0;
        if (camera.IsStill)
        {
            foreach (var layer in Sorted)
            {
                last = layer.Camera == camera ? Math.Max(last, layer.ChangedInFrame) : last;
            }
        }

        return last;
    }

    private static void DrawLayers(GraphicsDevice device, Camera? camera, Canvas? lowest = null)
    {
        foreach (var layer in CollectionsMarshal.AsSpan(Sorted)[(lowest == null ? 0 : Sorted.IndexOf(lowest))..])
        {
            if (layer.Camera != camera || !layer.IsVisible)
            {
                continue;
            }

            var target = camera?.Target ?? device.Screen;
            var canvas = device.Canvas(target);
            var state = canvas.Save();
            try
            {
                layer.Draw(canvas, target.Width, target.Height);
            }
            catch (Exception failure)
            {
                Log.Once(LogLevel.Error, $"{layer} could not draw: {failure}");
            }

            canvas.RestoreToCount(state);
        }
    }

    /// <summary>A stable sort that is nearly free when little has changed.</summary>
    private static void Sort<T>(List<T> sorted, IReadOnlyList<T> items, Comparison<T> compare)
    {
        sorted.Clear();
        for (var i = 0; i < items.Count; i++)
        {
            var at = sorted.Count;
            while (at > 0 && compare(sorted[at - 1], items[i]) > 0)
            {
                at--;
            }

            sorted.Insert(at, items[i]);
        }
    }
}
