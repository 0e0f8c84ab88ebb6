/*
 * Builds the wedge as a path from the centre of an area and keeps it until area, amount or
 * direction changes.
 */
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>The wedge of a radial gauge: starts at the top and runs clockwise.</summary>
internal struct RadialFill
{
    private SKPath? _path;
    private (SKRect Area, float Amount, bool Backwards) _made;

    /// <summary>
    /// The path stays owned here and is disposed when the next one is made, so callers must neither
    /// dispose nor keep it.
    /// </summary>
    public SKPath Get(SKRect area, float amount, bool backwards)
    {
        if (_path == null || _made != (area, amount, backwards))
        {
            _made = (area, amount, backwards);
            // Width plus height exceeds the distance to any corner, so the arc lies outside the
            // area.
            var reach = area.Width + area.Height;
            var circle = new SKRect(area.MidX - reach, area.MidY - reach, area.MidX + reach, area.MidY + reach);
            using var builder = new SKPathBuilder();
            builder.MoveTo(area.MidX, area.MidY);
            // An amount of 0.25 sweeps 90 degrees from the top to the right, or to the left when
            // backwards.
            builder.ArcTo(circle, -90, 360 * amount * (backwards ? -1 : 1), forceMoveTo: false);
            builder.Close();
            _path?.Dispose();
            _path = builder.Detach();
        }

        return _path;
    }
}
