/*
 * Holds the shapes that the places are put together from, each drawn through a PlaceBrush so that
 * it works in the colour pass and in the light pass. House calls RoofOf and then the brush's
 * Windows, and Town sets houses side by side. Cloud only returns a path, which lets callers fill
 * it, outline it or use it on a bare canvas. Random numbers come from the brush, whose seed is the
 * same in both passes, so a shape must take equally many in each; one more house or window also
 * changes what is drawn after it.
 */
using System.Text;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Places;

/// <summary>
/// A new kind needs its own case in RoofOf; without one the house is drawn with no roof and no
/// error is raised.
/// </summary>
internal enum Roof { Flat, Gable, Curved, Steep, Mansard, Front }

/// <summary>Pieces that several places share. All stand on the point that they are given.</summary>
internal static class PlaceParts
{
    /// <summary>A ridge along the whole horizon. Its ends meet.</summary>
    public static void Hills(PlaceBrush brush, Tone top, Tone foot, double height, double swing, double turn)
    {
        var path = new StringBuilder($"M 0 {PlaceArt.Height}");
        for (var x = 0; x <= PlaceArt.Width; x += 24)
        {
            var way = x * Math.Tau / PlaceArt.Width;
            // The waves go 2, 5 and 11 whole times around the strip, so the height at 1920 equals
            // that at 0; a fraction would leave a step at the seam. The weights add up to 1, so
            // the ridge stays within swing of height: 54 and 34 give 20 to 88 above the ground. A
            // different turn shifts the waves, so that layers don't run in parallel.
            path.Append($" L {x} {N(PlaceArt.Height - height - swing * (0.55 * Math.Sin(2 * way + turn) + 0.3 * Math.Sin(5 * way + turn * 2) + 0.15 * Math.Sin(11 * way + turn * 3)))}");
        }

        brush.Solid($"{path} V {PlaceArt.Height} Z", top, foot);
    }

    /// <summary>Houses wall to wall along the whole horizon.</summary>
    public static void Town(PlaceBrush brush, Roof roof, Tone wall, Tone tiles, Tone lamp, double lowest, double highest, double widest = 96, double foot = PlaceArt.Height)
    {
        for (var x = 0.0; x < PlaceArt.Width;)
        {
            var width = Math.Min(brush.Next(widest * 0.5, widest), PlaceArt.Width - x);
            // A rest smaller than half of widest goes to the current house. With widest 96, 130
            // left and a width of 90, the remaining 40 is under 48, so the house takes all 130.
            // The value of widest must be above zero, or x would not move on and the loop would
            // not end.
            width = PlaceArt.Width - x - width < widest * 0.5 ? PlaceArt.Width - x : width;
            House(brush, x + width / 2, foot, width, brush.Next(lowest, highest), roof, wall.Mix(Tone.Night, brush.Next(0, 0.2)), tiles, lamp);
            x += width;
        }
    }

    public static void House(PlaceBrush brush, double x, double foot, double width, double height, Roof roof, Tone wall, Tone tiles, Tone lamp, double room = 17, double share = 0.75)
    {
        var (left, top) = (x - width / 2, foot - height);
        brush.Solid($"M {N(left)} {N(foot)} V {N(top)} H {N(left + width)} V {N(foot)} Z", wall, wall.Mix(Tone.Night, 0.45));
        RoofOf(brush, x, top, width, roof, tiles);
        // The casts cut off what doesn't fit. A house of 97 by 116 with rooms of 15 gets 89.5 / 15
        // = 5 columns and 111.5 / 20.25 = 5 rows. Below 1.5 rooms of width or 1.65 of height it
        // has no windows.
        var columns = (int)((width - room * 0.5) / room);
        var rows = (int)((height - room * 0.3) / (room * 1.35));
        if (columns > 0 && rows > 0)
        {
            // A window fills 0.55 of its room's width, so the 0.45 after the last column is taken
            // off before the block is centred on x.
            brush.Windows(x - (columns * room - room * 0.45) / 2, top + room * 0.45, columns, rows, room, room * 1.35, room * 0.55, room * 0.8, lamp, share);
        }
    }

    public static void RoofOf(PlaceBrush brush, double x, double top, double width, Roof roof, Tone tiles)
    {
        // The rise follows the width and not the height of the house, so a wide house gets a high
        // roof. The shapes reach a little below top to cover the upper edge of the wall.
        var (half, rise) = (width / 2, width * 0.36);
        switch (roof)
        {
            case Roof.Flat:
                brush.Box(x - half - 2, top - 5, width + 4, 7, tiles);
                break;
            case Roof.Gable:
                brush.Solid($"M {N(x - half - 5)} {N(top + 2)} L {N(x)} {N(top - rise)} L {N(x + half + 5)} {N(top + 2)} Z", tiles);
                break;
            case Roof.Steep:
                brush.Solid($"M {N(x - half - 6)} {N(top + 4)} L {N(x)} {N(top - width * 0.62)} L {N(x + half + 6)} {N(top + 4)} Z", tiles);
                break;
            case Roof.Curved:
                brush.Solid($"M {N(x - half * 1.32)} {N(top - rise * 0.12)} Q {N(x - half * 0.7)} {N(top)} {N(x - half * 0.42)} {N(top - rise)} H {N(x + half * 0.42)} Q {N(x + half * 0.7)} {N(top)} {N(x + half * 1.32)} {N(top - rise * 0.12)} L {N(x + half * 1.1)} {N(top + 5)} H {N(x - half * 1.1)} Z", tiles);
                break;
            case Roof.Mansard:
                brush.Solid($"M {N(x - half - 3)} {N(top + 2)} Q {N(x - half * 0.86)} {N(top - rise * 0.4)} {N(x - half * 0.74)} {N(top - rise * 1.1)} H {N(x + half * 0.74)} Q {N(x + half * 0.86)} {N(top - rise * 0.4)} {N(x + half + 3)} {N(top + 2)} Z", tiles);
                brush.Box(x - half - 3, top, width + 6, 4, tiles.Light);
                break;
            case Roof.Front:
                brush.Solid($"M {N(x - half - 3)} {N(top + 3)} V {N(top - 9)} H {N(x - half * 0.45)} Q {N(x)} {N(top - rise * 1.1)} {N(x + half * 0.45)} {N(top - 9)} H {N(x + half + 3)} V {N(top + 3)} Z", tiles);
                break;
        }
    }

    /// <summary>A fir in three steps; snow lies on it where a tone for it is given.</summary>
    public static void Fir(PlaceBrush brush, double x, double foot, double height, Tone green, Tone? snow = null)
    {
        brush.Box(x - height * 0.03, foot - height * 0.14, height * 0.06, height * 0.14, new Tone("#2a1a28"));
        for (var i = 0; i < 3; i++)
        {
            // The steps go from the bottom up, each over the one before. They begin at 0.1, 0.34
            // and 0.58 of the height and are 0.42 high, so the last tip is at 0.58 + 0.42 = 1, the
            // height asked for.
            var (low, half, high) = (foot - height * (0.1 + i * 0.24), height * (0.28 - i * 0.065), height * 0.42);
            brush.Solid($"M {N(x - half)} {N(low)} Q {N(x - half * 0.3)} {N(low - high * 0.3)} {N(x)} {N(low - high)} Q {N(x + half * 0.3)} {N(low - high * 0.3)} {N(x + half)} {N(low)} Q {N(x)} {N(low + height * 0.04)} {N(x - half)} {N(low)} Z", green.Mix(Tone.Night, 0.25 - i * 0.1));
            if (snow is { } white)
            {
                // A Mark is left out of the light pass, where the step below it is already black.
                brush.Mark($"M {N(x - half * 0.62)} {N(low - high * 0.22)} Q {N(x - half * 0.2)} {N(low - high * 0.45)} {N(x)} {N(low - high)} Q {N(x + half * 0.14)} {N(low - high * 0.5)} {N(x + half * 0.3)} {N(low - high * 0.36)} Q {N(x)} {N(low - high * 0.2)} {N(x - half * 0.62)} {N(low - high * 0.22)} Z", white, 0.75);
            }
        }
    }

    /// <summary>A line of lamps that sags between two points.</summary>
    public static void Garland(PlaceBrush brush, double fromX, double fromY, double toX, double toY, double sag, int count, double size, Tone wire, params Tone[] tones)
    {
        // A quadratic curve sinks half as far as its control point, hence twice the sag here.
        brush.Line($"M {N(fromX)} {N(fromY)} Q {N((fromX + toX) / 2)} {N((fromY + toY) / 2 + sag * 2)} {N(toX)} {N(toY)}", wire, Math.Max(1.2, size * 0.16));
        for (var i = 1; i <= count; i++)
        {
            var t = i / (count + 1.0);
            // The term 4 * sag * t * (1 - t) follows the same curve as the wire and is exactly sag
            // in the middle; size * 0.9 hangs the lamp below it. Dividing by count + 1 keeps both
            // ends free. At least one tone is needed, as the remainder by zero throws.
            brush.LampBall(fromX + (toX - fromX) * t, fromY + (toY - fromY) * t + 4 * sag * t * (1 - t) + size * 0.9, size, tones[i % tones.Length], 0.35, size * 4);
        }
    }

    /// <summary>A paper lantern whose middle is at the point. It is taller than wide, as nothing may look like a note.</summary>
    public static void Lantern(PlaceBrush brush, double x, double y, double size, Tone tone, double dull = 0.35)
    {
        // The glow comes first so that the paper lies over it. The caps are black in the light
        // pass and the ribs are left out, so the lantern shines as one whole shape between two
        // dark ends.
        brush.Glow(x, y, size * 2.6, tone, 0.5);
        brush.Lamp($"M {N(x - size * 0.42)} {N(y - size * 0.92)} C {N(x - size * 0.8)} {N(y - size * 0.7)} {N(x - size * 0.8)} {N(y + size * 0.7)} {N(x - size * 0.42)} {N(y + size * 0.92)} H {N(x + size * 0.42)} C {N(x + size * 0.8)} {N(y + size * 0.7)} {N(x + size * 0.8)} {N(y - size * 0.7)} {N(x + size * 0.42)} {N(y - size * 0.92)} Z", tone, dull);
        brush.Box(x - size * 0.42, y - size * 1.06, size * 0.84, size * 0.16, Tone.Night);
        brush.Box(x - size * 0.42, y + size * 0.9, size * 0.84, size * 0.16, Tone.Night);
        for (var i = -2; i <= 2; i++)
        {
            brush.Seam($"M {N(x - size * 0.7)} {N(y + i * size * 0.3)} H {N(x + size * 0.7)}", Tone.Night, size * 0.05, 0.4);
        }
    }

    /// <summary>A lamp of milky glass, closed like a tulip: a ball would look like a note.</summary>
    public static void Tulip(PlaceBrush brush, double x, double foot, double size, Tone tone)
    {
        brush.Glow(x, foot - size, size * 2.4, tone, 0.4);
        // The size is not the height: the tip is 2.3 sizes above the foot, so a size of 20 makes a
        // lamp 46 high.
        brush.Lamp($"M {N(x - size * 0.4)} {N(foot)} C {N(x - size * 1.1)} {N(foot - size * 0.9)} {N(x - size * 0.7)} {N(foot - size * 1.7)} {N(x)} {N(foot - size * 2.3)} C {N(x + size * 0.7)} {N(foot - size * 1.7)} {N(x + size * 1.1)} {N(foot - size * 0.9)} {N(x + size * 0.4)} {N(foot)} Z", tone, 0.4);
    }

    /// <summary>Bumps of a cloud on a flat foot.</summary>
    public static string Cloud(double x, double foot, double width)
    {
        // All numbers are shares of half the width, so the cloud keeps its form at any size. No
        // control point is higher than h above the foot, so it stays lower than half its width.
        var h = width / 2;
        return $"M {N(x - h)} {N(foot)} C {N(x - h * 1.15)} {N(foot - h * 0.4)} {N(x - h * 0.72)} {N(foot - h * 0.52)} {N(x - h * 0.58)} {N(foot - h * 0.42)} C {N(x - h * 0.5)} {N(foot - h * 0.95)} {N(x + h * 0.12)} {N(foot - h)} {N(x + h * 0.2)} {N(foot - h * 0.58)} C {N(x + h * 0.42)} {N(foot - h * 0.82)} {N(x + h * 0.78)} {N(foot - h * 0.6)} {N(x + h * 0.7)} {N(foot - h * 0.34)} C {N(x + h * 1.04)} {N(foot - h * 0.4)} {N(x + h * 1.1)} {N(foot)} {N(x + h)} {N(foot)} Z";
    }

    /// <summary>A disc that fills its cell nearly: moons and what takes their place.</summary>
    public static void Moon(PlaceBrush brush, Tone light, Tone shade)
    {
        brush.Ball(192, 192, 128, light);
        foreach (var (x, y, size) in new[] { (150, 150, 30), (232, 214, 40), (160, 252, 20), (226, 136, 15), (106, 208, 16) })
        {
            // The thickness is what gives a spot its size. Being a Seam, it is absent from the
            // light pass, which leaves a plain black disc.
            brush.Seam($"M {x} {y} h 0.01", shade, size * 2, 0.35);
        }
    }

    public static void Crescent(PlaceBrush brush, Tone light) =>
        brush.Solid("M 238 74 A 124 124 0 1 0 306 250 A 104 104 0 0 1 238 74 Z", light);

    public static void Floor(Canvas canvas, Tone ground, int count, int seed, Action<double, double, double> draw)
    {
        canvas.Fill(ground);
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            // The three numbers are taken in this order for each item, so a fixed seed gives the
            // same ground on each run, and a larger count keeps the earlier items where they were.
            var (x, y, pick) = (random.NextDouble() * PlaceArt.Tile, random.NextDouble() * PlaceArt.Tile, random.NextDouble());

            // What reaches over an edge comes in again on the other side.
            foreach (var (overX, overY) in new[] { (0, 0), (1, 0), (0, 1), (1, 1) })
            {
                // The origin is already moved, so draw works around 0, 0. An item at x = 250 that
                // reaches 40 to the right is drawn again at -6 and continues there. As draw runs
                // four times for one item, it has to depend on its arguments alone; a random
                // number of its own would make the copies differ.
                canvas.At(x - overX * PlaceArt.Tile, y - overY * PlaceArt.Tile, 1, () => draw(x, y, pick));
            }
        }
    }
}
