using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// Something that Skia draws: a canvas of the user interface. It is drawn right after its camera, into that camera's picture,
/// or on top of everything when it has none. Add it to <see cref="FrameDrawing.Layers"/>.
/// </summary>
public interface ICanvasLayer
{
    Camera? Camera { get; }

    /// <summary>Lower ones are drawn first.</summary>
    int Order { get; }

    bool IsVisible { get; }

    /// <summary>The last frame in which it began to look different.</summary>
    int ChangedInFrame => GameTime.Frame;

    /// <summary>Draws in pixels from the upper left corner of a picture of this size.</summary>
    void Draw(SKCanvas canvas, int width, int height);
}
