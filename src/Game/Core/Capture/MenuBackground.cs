using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Shows what lay behind a dialog or menu when it appeared, blurred. It is captured once, while the dialog is drawn for the
/// first time. From then on nothing behind it is drawn. Whoever calls <see cref="FrameDrawing.PrepareCanvases"/> can open it in the midst of a song.
/// </summary>
public sealed class MenuBackground : RawImage
{
    private GraphicsDevice? _takenBy;

    protected override void OnEnable()
    {
        base.OnEnable();
        _takenBy = null;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        FrameDrawing.Covers.Remove(this);
    }

    protected override void Draw(Painter painter)
    {
        if (GraphicsDevice.Current is { } device && device != _takenBy)
        {
            // Exactly what lies below has been drawn by now, and nothing that lies above.
            _takenBy = device;
            device.BetweenCanvases(Object, Take);
            Part = PartOfScreen();
            if (IsActiveAndEnabled && Part is { X: < 0.001f, Y: < 0.001f, Right: > 0.999f, Top: > 0.999f })
            {
                FrameDrawing.Covers.Add(this);
            }
        }

        base.Draw(painter);
    }

    /// <summary>A menu need not fill the screen; what lies behind it stays in its place.</summary>
    private Area PartOfScreen()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Rect.WorldCorners(corners);
        var (low, high) = (new Vector2(corners[0].X, corners[0].Y) / Canvas.ScreenSize, new Vector2(corners[2].X, corners[2].Y) / Canvas.ScreenSize);
        return new Area(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private static void Take(SceneObject menu)
    {
        var capture = menu.Get<ZRNUICameraCaptureBg>()!;
        capture.Setup();
        capture.Capture();
        menu.Get<ZRNUIBlurBg>()!.Blur();
    }
}
