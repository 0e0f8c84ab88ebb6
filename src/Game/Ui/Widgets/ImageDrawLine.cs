using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets the pointer draw on the image of its object.</summary>
public sealed class ImageDrawLine : Component, IPointerPress, IDrag
{
    [FromScene(Optional = true)] public Color bgColor = Color.White;
    [FromScene(Optional = true)] public Color lineColor = Color.Black;

    private Vector3 beforeMousePos;
    private Vector2 _pointer;

    public PixelPicture texture { get; private set; } = null!;

    /// <summary>Where the pointer is, in pixels from the lower left corner of the picture.</summary>
    public Vector3 GetPosition()
    {
        var position = new Vector3((int)_pointer.X - (int)Rect.Area.X, (int)_pointer.Y - (int)Rect.Area.Y, 0);
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"Correct Cursor Pos: {position.X} {position.Y}"));
        return position;
    }

    /// <summary>Sets one pixel for each step along the longer axis, until the end or the edge of the picture.</summary>
    public void LineTo(Vector3 start, Vector3 end, Color color)
    {
        var extent = Math.Max(Math.Abs(end.X - start.X), Math.Abs(end.Y - start.Y));
        var step = extent > 0 ? (end - start) / extent : Vector3.Zero;
        for (var i = 0; i <= extent; i++)
        {
            var at = start + step * i;
            if (!(at.X > 0 && at.Y > 0 && at.X < texture.Width && at.Y < texture.Height))
            {
                return;
            }

            texture[(int)at.X, (int)at.Y] = color;
        }
    }

    public void OnPointerPress(PointerEvent pointer)
    {
        _pointer = pointer.In(Rect);
        beforeMousePos = GetPosition();
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        _pointer = pointer.In(Rect);
        var position = GetPosition();
        LineTo(beforeMousePos, position, lineColor);
        beforeMousePos = position;
        texture.ShowOn(Get<Image>()!);
    }

    protected override void OnFirstFrame()
    {
        Own(texture = new PixelPicture((int)Rect.Width, (int)Rect.Height, bgColor));
        texture.ShowOn(Get<Image>()!);
    }
}
