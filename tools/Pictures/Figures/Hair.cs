/*
 * Draws a hero's hair by style, in a layer behind the head and one in front. Each layer is split
 * into a tall part, which a hat would hide, and a close part, so a caller can draw the close parts
 * alone. The fringe is computed from the points in Tips, and Shine builds the same outline again
 * to lay light on it. Cap, Spikes and Round make the shapes that several styles share. Call Behind
 * before the head is drawn, then Front, then Shine.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Figures;

/// <summary>Hair in two layers, one behind the head and one in front of it.</summary>
internal static class Hair
{
    /// <summary>
    /// The full back layer for a bare head. Under a hat, CloseBehind alone leaves out buns, tails
    /// and spikes that would stick out.
    /// </summary>
    public static void Behind(Canvas canvas, Hero hero)
    {
        TallBehind(canvas, hero);
        CloseBehind(canvas, hero);
    }

    /// <summary>What stands out over the head and finds no room under a hat.</summary>
    public static void TallBehind(Canvas canvas, Hero hero)
    {
        var dark = hero.Hair.Dark;
        switch (hero.Style)
        {
            case HairStyle.HighTail:
                canvas.Path("M 10 -112 C 70 -214 212 -178 196 -44 C 190 16 150 66 128 92 C 138 48 128 26 112 12 C 124 -10 118 -28 100 -40 C 106 -62 90 -84 40 -84 Z", dark);
                canvas.Path("M 30 -118 C 80 -186 176 -160 176 -60 C 174 -14 158 20 144 44 C 146 -10 130 -66 60 -96 Z", hero.Hair);
                break;
            case HairStyle.Curls:
                // Angles are in degrees with y pointing down, so 270 is straight up and 200 to 340
                // runs from left to right over the crown. The extra 8 lifts the whole arc.
                foreach (var (x, y, radius) in Round(13, 108, 200, 340))
                {
                    canvas.Circle(x, y - 8, radius, dark);
                }

                break;
            case HairStyle.Buns:
                canvas.Circle(-82, -104, 44, dark);
                canvas.Circle(82, -104, 44, dark);
                canvas.Circle(-84, -108, 36, hero.Hair);
                canvas.Circle(84, -108, 36, hero.Hair);
                canvas.Line("M -104 -116 Q -84 -134 -64 -114 M 104 -116 Q 84 -134 64 -114", hero.Streak, 6);
                break;
            case HairStyle.Spikes:
                // Eight dark spikes leaning one way stand behind the seven shorter ones that
                // TallFront leans less, so dark tips show between the bright ones.
                canvas.Path(Spikes(8, 176, 6), dark);
                break;
            case HairStyle.Topknot:
                canvas.Circle(0, -158, 38, dark);
                canvas.Circle(-2, -162, 30, hero.Hair);
                canvas.Line("M -26 -134 Q 0 -124 26 -134", hero.Accent, 9);
                break;
        }
    }

    /// <summary>What lies close to the head, or hangs down.</summary>
    public static void CloseBehind(Canvas canvas, Hero hero)
    {
        var dark = hero.Hair.Dark;
        switch (hero.Style)
        {
            case HairStyle.HighTail:
                // The last number is the y at which the back of the head ends: larger values bring
                // the hair further down behind the cheeks.
                Cap(canvas, dark, 26);
                break;
            case HairStyle.Long:
                canvas.Path("M -104 -20 C -128 90 -120 210 -150 300 C -110 306 -90 292 -78 276 C -70 300 -44 306 -30 292 L 30 292 C 44 306 70 300 78 276 C 90 292 110 306 150 300 C 120 210 128 90 104 -20 Z", dark);
                canvas.Line("M -112 60 C -116 150 -116 220 -126 280 M 112 60 C 116 150 116 220 126 280", hero.Hair, 9, 0.7);
                Cap(canvas, dark, 60);
                break;
            case HairStyle.Bob:
                canvas.Path("M -106 -30 C -132 40 -130 100 -104 130 C -84 126 -66 118 -50 100 L 50 100 C 66 118 84 126 104 130 C 130 100 132 40 106 -30 Z", dark);
                break;
            case HairStyle.Curls or HairStyle.Spikes:
                Cap(canvas, dark, 30);
                break;
            case HairStyle.Swept:
                Cap(canvas, dark, 44);
                break;
            case HairStyle.Buns:
                Cap(canvas, dark, 50);
                break;
            case HairStyle.Braids:
                foreach (var side in (int[])[-1, 1])
                {
                    // Counts down so that each link overlaps the one below it. Link 5 lies at x
                    // 119, y 231 and scale 0.75, link 0 at 104, 66 and full size. The lambda
                    // captures i itself, so the alternating colours rely on At running it before
                    // the loop moves on.
                    for (var i = 5; i >= 0; i--)
                    {
                        canvas.At(side * (104 + i * 3), 66 + i * 33, 1 - i * 0.05, () => canvas.Path("M -26 -14 C -26 16 -10 30 0 32 C 10 30 26 16 26 -14 C 16 -26 -16 -26 -26 -14 Z", i % 2 == 0 ? hero.Hair : dark));
                    }

                    // Covers the tip of the lowest link, which ends at 231 + 32 * 0.75 = 255.
                    canvas.Circle(side * 120, 258, 12, hero.Accent);
                }

                Cap(canvas, dark, 54);
                break;
            case HairStyle.Messy:
                canvas.Path("M -104 -30 C -134 10 -126 66 -140 92 C -118 92 -104 84 -94 70 C -92 92 -80 100 -70 104 L 70 104 C 80 100 92 92 94 70 C 104 84 118 92 140 92 C 126 66 134 10 104 -30 Z", dark);
                break;
            case HairStyle.Straight:
                canvas.Path("M -106 -30 C -122 60 -120 130 -116 196 L -52 196 L -46 90 L 46 90 L 52 196 L 116 196 C 120 130 122 60 106 -30 Z", dark);
                // Repeats the lowest 30 units of both sides in the streak colour, as dyed ends.
                canvas.Path("M -117 166 L -116 196 L -52 196 L -51 166 Z M 117 166 L 116 196 L 52 196 L 51 166 Z", hero.Streak);
                break;
            case HairStyle.Crop or HairStyle.SidePart:
                Cap(canvas, dark, hero.Style == HairStyle.Crop ? 24 : 52);
                break;
            case HairStyle.Mop:
                Cap(canvas, dark, 74);
                break;
            case HairStyle.Waves:
                canvas.Path("M -104 -30 C -140 10 -112 50 -138 86 C -156 116 -122 140 -136 176 C -100 190 -70 176 -54 150 L 54 150 C 70 176 100 190 136 176 C 122 140 156 116 138 86 C 112 50 140 10 104 -30 Z", dark);
                canvas.Line("M -118 30 C -128 56 -108 78 -124 106 C -134 128 -112 146 -120 164 M 118 30 C 128 56 108 78 124 106 C 134 128 112 146 120 164", hero.Hair, 8, 0.8);
                break;
            case HairStyle.Topknot:
                Cap(canvas, dark, 34);
                break;
            case HairStyle.TwinTails:
                foreach (var side in (int[])[-1, 1])
                {
                    // Multiplying each x by side mirrors the tail without a flip, so one set of
                    // numbers serves both sides.
                    canvas.Path($"M {side * 84} -70 C {side * 190} -100 {side * 196} 60 {side * 150} 180 C {side * 138} 140 {side * 118} 130 {side * 108} 150 C {side * 120} 60 {side * 116} 0 {side * 84} -70 Z", dark);
                    canvas.Line($"M {side * 112} -66 C {side * 164} -40 {side * 164} 40 {side * 144} 130", hero.Hair, 16);
                    canvas.Circle(side * 98, -62, 15, hero.Accent);
                }

                Cap(canvas, dark, 40);
                break;
        }
    }

    /// <summary>How far the hair reaches down at the temples, and where the strands of the fringe end, from the right of the picture.</summary>
    public static (int Side, (double X, double Y)[] Tips) Tips(HairStyle style) => style switch
    {
        HairStyle.HighTail => (16, new (double X, double Y)[] { (74, -8), (38, 4), (2, -18), (-36, 6), (-72, -4) }),
        HairStyle.Long => (70, [(82, 20), (46, -20), (8, -30), (-8, -30), (-46, -20), (-82, 20)]),
        HairStyle.Bob => (84, [(84, 30), (40, -28), (-10, -4), (-54, 10), (-86, 30)]),
        HairStyle.Curls => (10, [(70, -18), (40, -10), (8, -20), (-26, -8), (-60, -16)]),
        HairStyle.Swept => (0, [(84, -38), (50, -52), (10, -50), (-40, -30), (-78, -6)]),
        HairStyle.Buns => (34, [(80, 0), (50, -16), (20, -10), (-18, -10), (-50, -16), (-80, 0)]),
        HairStyle.Braids => (40, [(80, 6), (36, -26), (0, -48), (-36, -26), (-80, 6)]),
        HairStyle.Messy => (44, [(80, 16), (56, 34), (22, 22), (-14, -6), (-46, -2), (-80, 14)]),
        HairStyle.Straight => (96, [(88, 40), (60, -14), (30, -12), (0, -12), (-30, -12), (-60, -14), (-88, 40)]),
        HairStyle.Crop => (-8, [(78, -46), (46, -54), (14, -50), (-20, -54), (-54, -48)]),
        HairStyle.SidePart => (46, [(88, 10), (64, -40), (58, -60), (-6, -18), (-60, 8), (-84, 20)]),
        HairStyle.Waves => (74, [(90, 24), (52, -34), (30, -56), (-20, -34), (-62, -6), (-88, 24)]),
        HairStyle.Mop => (60, [(84, 10), (58, 6), (30, 12), (0, 6), (-30, 12), (-60, 6), (-84, 12)]),
        HairStyle.Topknot => (10, [(86, -40), (40, -74), (0, -80), (-40, -74), (-86, -40)]),
        HairStyle.TwinTails => (30, [(82, 4), (44, -20), (12, -30), (-16, -14), (-50, -22), (-80, 2)]),
        _ => (6, [(76, -22), (44, -4), (10, -26), (-20, 0), (-56, -16)]),
    };

    public static void Front(Canvas canvas, Hero hero)
    {
        CloseFront(canvas, hero);
        TallFront(canvas, hero);
    }

    /// <summary>The fringe.</summary>
    public static void CloseFront(Canvas canvas, Hero hero)
    {
        // Shine asks for the same tips and side, so a change to the outline here has to reach it
        // as well.
        var (side, tips) = Tips(hero.Style);
        canvas.Path(Fringe(side, tips), hero.Hair);
        // The outermost tips get no strand line. The others start at half their x near the crown
        // and stop 14 above the tip: (38, 4) gives a line from (19, -104) to (38, -10).
        foreach (var (x, y) in tips.Skip(1).SkipLast(1))
        {
            canvas.Line($"M {N(x * 0.5)} -104 Q {N(x * 0.95)} {N(y - 62)} {N(x)} {N(y - 14)}", hero.Hair.Dark, 3.5, 0.45);
        }

        canvas.Path("M -78 -62 C -50 -98 44 -100 76 -66 C 40 -84 -40 -82 -78 -62 Z", hero.Streak, opacity: 0.75);
    }

    /// <summary>What finds no room under a hat.</summary>
    public static void TallFront(Canvas canvas, Hero hero)
    {
        if (hero.Style == HairStyle.Curls)
        {
            // Fewer curls on a smaller arc than behind the head, so the dark ones stay visible as
            // a rim.
            foreach (var (x, y, radius) in Round(11, 92, 205, 335))
            {
                canvas.Circle(x, y - 12, radius * 0.86, hero.Hair);
            }

            foreach (var (x, y, radius) in Round(6, 88, 225, 315))
            {
                canvas.Line($"M {N(x - 10)} {N(y - 12)} A 11 11 0 1 1 {N(x + 8)} {N(y - 4)}", hero.Streak, 5);
            }
        }

        if (hero.Style == HairStyle.Spikes)
        {
            canvas.Path(Spikes(7, 160, -4), hero.Hair);
        }

        if (hero.Style == HairStyle.Swept)
        {
            canvas.Path("M -84 -70 C -90 -140 -20 -172 60 -150 C 96 -140 110 -110 104 -78 C 60 -120 -20 -110 -84 -70 Z", hero.Hair);
        }
    }

    /// <summary>Light from above on the strands in front, and a gloss across them. Avatars take their colour from a tint and do without.</summary>
    public static void Shine(Canvas canvas, Hero hero)
    {
        // Has to follow Front, since it lays a see-through fade over the hair and its strand
        // lines. The gloss is clipped to the fringe so that it cannot spill onto the forehead.
        var (side, tips) = Tips(hero.Style);
        var fringe = Fringe(side, tips);
        canvas.Path(fringe, canvas.Fade(Tone.White, hero.Hair.Deep, 90, 0.16, 0.42));
        canvas.Inside(fringe, () => canvas.Line("M -80 -44 Q -62 -82 -22 -96 M 0 -101 L 6 -101.5", Tone.White, 9, 0.4));
    }

    /// <summary>The back of the head, down to a height.</summary>
    private static void Cap(Canvas canvas, Tone tone, double down)
        => canvas.Path($"M -100 {N(down)} C -118 -80 -66 -136 0 -136 C 66 -136 118 -80 100 {N(down)} Z", tone);

    /// <summary>From temple to temple over the crown, and back along the tips of the strands.</summary>
    private static string Fringe(double side, (double X, double Y)[] tips)
    {
        // Starts at the left temple, crosses the crown and comes down at the right one, so tips
        // must be listed from right to left and hold at least one point. The last curve climbs to
        // the notch before the first tip: for (74, -8) that is (87.5, -34).
        var data = $"M -101 {N(side)} C -116 -84 -64 -132 0 -132 C 64 -132 116 -84 101 {N(side)} Q 100 {N(side - 30)} {N((tips[0].X + 101) / 2)} {N(tips[0].Y - 26)}";
        for (var i = 0; i < tips.Length; i++)
        {
            var (x, y) = tips[i];
            // After the last tip the left temple, at -101 and side, stands in for the next one.
            var nextX = i + 1 < tips.Length ? tips[i + 1].X : -101;
            var valleyX = (x + nextX) / 2;
            // The notch lies 36 above the higher of its two neighbours, so it cuts into the hair
            // even between uneven tips. Between (74, -8) and (38, 4) it falls at x 56, y -44.
            var valleyY = Math.Min(y, i + 1 < tips.Length ? tips[i + 1].Y : side) - 36;
            data += $" Q {N(x + 8)} {N(y - 14)} {N(x)} {N(y)} Q {N(x - 4)} {N((y + valleyY) / 2)} {N(valleyX)} {N(valleyY)}";
        }

        // From the last notch back down to the left temple, where the outline began.
        return data + $" Q -98 {N(side - 26)} -101 {N(side)} Z";
    }

    /// <summary>A crown of spikes that all lean to one side.</summary>
    private static string Spikes(int count, double reach, double lean)
    {
        var data = "M -98 -20";
        // Runs one step past the last spike, because count spikes need count + 1 feet.
        for (var i = 0; i <= count; i++)
        {
            // Feet are spread evenly over 156 degrees, from 192 at the left temple to 348 at the
            // right. With 8 spikes they stand 19.5 degrees apart.
            var foot = (192 + 156.0 * i / count) * Math.PI / 180;
            // 78 / count is half the distance between two feet, so a lean of 0 puts the tip
            // midway. Positive lean pushes it to the right: 8 spikes with lean 6 have their tips
            // 9.75 + 6 = 15.75 degrees past the foot.
            var tip = foot + (78.0 / count + lean) * Math.PI / 180;
            data += $" L {N(Math.Cos(foot) * 100)} {N(-14 + Math.Sin(foot) * 104)}";
            if (i < count)
            {
                // Only the left flank bulges outward; the right flank is the straight line to the
                // next foot, which gives the spikes their swept look.
                data += $" Q {N(Math.Cos(foot) * 124)} {N(-14 + Math.Sin(foot) * 132)} {N(Math.Cos(tip) * reach)} {N(-18 + Math.Sin(tip) * reach * 1.08)}";
            }
        }

        return data + " L 98 -20 C 60 -60 -60 -60 -98 -20 Z";
    }

    /// <summary>
    /// Spaces count circles evenly along an arc, with both ends included. It needs a count of at
    /// least 2, because the step divides by count - 1 and a single circle would get NaN for its
    /// place.
    /// </summary>
    private static IEnumerable<(double X, double Y, double Radius)> Round(int count, double radius, double from, double to)
        => Enumerable.Range(0, count).Select(i =>
        {
            var angle = (from + (to - from) * i / (count - 1)) * Math.PI / 180;
            // Sizes vary in a fixed pattern, so that curls look uneven yet come out the same on
            // each run: 25, 32, 31, 30 and so on down to 26, then 25 again at the ninth.
            return (Math.Cos(angle) * radius, Math.Sin(angle) * radius, 25.0 + i * 7 % 8);
        });
}
