using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Drawing: what did not change is drawn from a recording.</summary>
public sealed partial class Canvas
{
    // A canvas that rests this long is worth a recording. One that changes every frame is drawn directly, which allocates nothing.
    private const int RestingFrames = 2;
    private static readonly List<Canvas> InOrder = [];
    private static bool _sorted;
    private SKPicture? _picture;
    private int _changedInFrame;

    /// <summary>All canvases with an order of their own, lowest first.</summary>
    internal static List<Canvas> Sorted
    {
        get
        {
            if (!_sorted)
            {
                _sorted = true;
                InOrder.Clear();
                foreach (var canvas in Running)
                {
                    if (canvas.IsRoot || canvas.OverrideSorting)
                    {
                        var at = InOrder.Count;
                        while (at > 0 && InOrder[at - 1].Order > canvas.Order)
                        {
                            at--;
                        }

                        InOrder.Insert(at, canvas);
                    }
                }
            }

            return InOrder;
        }
    }

    /// <summary>The pixels that the canvas covers.</summary>
    internal Vector2 PixelSize => _screenSize;

    /// <summary>Something on the canvas looks different now.</summary>
    public void Redraw()
    {
        _changedInFrame = GameTime.Frame;
        if (_picture != null)
        {
            DropPicture();
        }

        // A recording of the canvas above holds this one's drawing.
        if (!_overrideSorting)
        {
            Above?.Redraw();
        }
    }

    /// <summary>Draws all canvases that lie over the screen, by their order.</summary>
    public static void DrawScreen(SKCanvas target)
    {
        var painter = Painter.Shared;
        foreach (var canvas in Sorted)
        {
            if (canvas.Root.Kind == CanvasKind.Screen)
            {
                canvas.Draw(painter, target);
            }
        }
    }

    internal void Draw(Painter painter, SKCanvas target)
    {
        if (_picture != null)
        {
            target.DrawPicture(_picture);
            return;
        }

        var height = PixelSize.Y;
        var alpha = IsRoot ? 1 : AlphaGroup.Above(Rect);
        if (GameTime.Frame - _changedInFrame < RestingFrames)
        {
            painter.Begin(target, height, alpha);
            painter.DrawTree(Rect, this);
            painter.End();
            return;
        }

        using var recorder = new SKPictureRecorder();
        painter.Begin(recorder.BeginRecording(new SKRect(0, 0, PixelSize.X, height)), height, alpha);
        painter.DrawTree(Rect, this);
        painter.End();
        _picture = recorder.EndRecording();
        target.DrawPicture(_picture);
    }

    private void DropPicture()
    {
        _picture?.Dispose();
        _picture = null;
    }
}
