/*
 * Copies the points it is given and, when drawn, strokes one separate segment between each pair of
 * neighbours.
 */
using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>A line through points, counted from the pivot of its rectangle.</summary>
public sealed class LineGraphic : Graphic
{
    private readonly List<Vector2> _points = [];

    public LineGraphic() => TakesTouches = false;

    [FromScene(Optional = true)] public float Thickness { get; set; } = 2;

    public IReadOnlyList<Vector2> Points => _points;

    public void SetPoints(ReadOnlySpan<Vector2> points)
    {
        _points.Clear();
        _points.AddRange(points);
        Redraw();
    }

    protected internal override void Draw(Painter painter)
    {
        var paint = painter.Paint;
        // The paint belongs to the painter, so its width is put back after the loop.
        var widthBefore = paint.StrokeWidth;
        (paint.ColorF, paint.StrokeWidth) = (painter.Shade(Color), Thickness);
        // Three points give two segments; none or one draws nothing.
        for (var i = 1; i < _points.Count; i++)
        {
            // Canvas y grows downwards, so (3, 5) is drawn at (3, -5).
            painter.Target.DrawLine(new SKPoint(_points[i - 1].X, -_points[i - 1].Y), new SKPoint(_points[i].X, -_points[i].Y), paint);
        }

        paint.StrokeWidth = widthBefore;
    }
}
