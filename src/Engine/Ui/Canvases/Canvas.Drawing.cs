using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Drawing: what did not change is drawn from a recording.</summary>
public sealed partial class Canvas
{
    // A canvas that rests this long is worth a recording. One that changes every frame is drawn directly, which allocates nothing.
    // Large pictures are fitted by then, so that the recording holds them at their cheapest.
    internal const int RestingFrames = 2;
    private static readonly List<Canvas> Touchable = [];
    private SKPicture? _picture;
    private int _changedInFrame;

    bool ICanvasLayer.IsVisible => IsRoot || Above!.IsVisibleAbove();

    int ICanvasLayer.ChangedInFrame => _changedInFrame;

    /// <summary>The canvases that lie over the window, the topmost first.</summary>
    public static List<Canvas> TopmostFirst() => [.. Enumerable.Reverse(OnScreen())];

    /// <summary>Canvases that touches on the screen can reach, lowest first: those of cameras by depth, then those without.</summary>
    internal static List<Canvas> OnScreen()
    {
        Touchable.Clear();
        foreach (var canvas in Running)
        {
            if (!canvas.IsLayer || canvas.Root.Kind == CanvasKind.World || canvas.Camera?.Target != null || !((ICanvasLayer)canvas).IsVisible)
            {
                continue;
            }

            var at = Touchable.Count;
            while (at > 0 && IsAbove(Touchable[at - 1], canvas))
            {
                at--;
            }

            Touchable.Insert(at, canvas);
        }

        return Touchable;

        static bool IsAbove(Canvas a, Canvas b)
        {
            var (depthA, depthB) = (a.Camera?.Depth ?? float.MaxValue, b.Camera?.Depth ?? float.MaxValue);
            return depthA != depthB ? depthA > depthB : a.Order > b.Order;
        }
    }

    /// <summary>Something on the canvas looks different now.</summary>
    public void Redraw()
    {
        _changedInFrame = GameTime.Frame;
        if (_picture != null)
        {
            DropPicture();
        }

        // The recording of the canvas above holds this one's drawing.
        if (!_overrideSorting)
        {
            Above?.Redraw();
        }
    }

    internal static void RedrawAll() => Running.ForEach(canvas => canvas.Redraw());

    void ICanvasLayer.Draw(SKCanvas target, int width, int height)
    {
        var root = Root;
        if (root.Kind == CanvasKind.World && !root.LookThrough(target, width, height))
        {
            return;
        }

        if (_picture == null && GameTime.Frame - _changedInFrame < RestingFrames)
        {
            Paint(target);
            return;
        }

        if (_picture == null)
        {
            using var recorder = new SKPictureRecorder();
            Paint(recorder.BeginRecording(new SKRect(-100_000, -100_000, 100_000, 100_000)));
            _picture = recorder.EndRecording();
        }

        target.DrawPicture(_picture);
    }

    private void Paint(SKCanvas target)
    {
        var root = Root;
        var painter = Painter.Shared;
        painter.Begin(target, root.Kind == CanvasKind.World ? root : null, PixelSize.Y, IsRoot ? 1 : AlphaGroup.Above(Rect));
        painter.DrawTree(Rect, this);
        painter.End();
    }

    /// <summary>Sets the surface's matrix so that the canvas stands in the camera's world. False when it lies behind the camera.</summary>
    private bool LookThrough(SKCanvas target, int width, int height)
    {
        if (Camera is not { } camera)
        {
            return false;
        }

        var m = Rect.ToWorld * camera.ViewProjection;
        if (m.M44 <= 0)
        {
            return false;
        }

        var (x, y) = (width / 2f, height / 2f);
        target.Concat(new SKMatrix(
            x * (m.M11 + m.M14), -x * (m.M21 + m.M24), x * (m.M41 + m.M44),
            y * (m.M14 - m.M12), -y * (m.M24 - m.M22), y * (m.M44 - m.M42),
            m.M14, -m.M24, m.M44));
        return true;
    }

    private bool IsVisibleAbove()
    {
        for (var at = this; at != null; at = at.Above)
        {
            if (!at.IsActiveAndEnabled)
            {
                return false;
            }
        }

        return true;
    }

    private void DropPicture()
    {
        _picture?.Dispose();
        _picture = null;
    }
}
