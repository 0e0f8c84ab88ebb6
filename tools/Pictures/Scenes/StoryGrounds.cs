/*
 * Paints the story backgrounds in fixed units of 1280 x 720, from back to front. The public
 * methods each draw one place and share the private ones for sky, moon, skyline, floor, garlands
 * and stalls. Most places create a Random with a fixed seed and pass it from helper to helper, so
 * a picture comes out the same each time, but the order and the number of draws matter: one more
 * draw in an early helper shifts everything random after it. Floors and ground go over the feet of
 * what stands behind them.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Scenes;

/// <summary>The places where stories happen, drawn in 1280 x 720 units. Their middles stay calm, because heroes stand there.</summary>
internal static class StoryGrounds
{
    private static readonly Tone Warm = new("#ffc56b");
    private static readonly Tone Wood = new("#8a5a55");
    private static readonly Tone Wall = new("#4a3585");

    public static void Street(Canvas canvas, bool isLit)
    {
        // The light never changes how many numbers are drawn: Town takes one for each window and
        // Paving one for each stone, lit or not. The lit and the dark street therefore share their
        // stars, roofs and stones.
        var random = new Random(4);
        Sky(canvas, new(isLit ? "#b0508f" : "#3d3478"), 470, random);
        Moon(canvas, 800, 96, 34);
        Town(canvas, 470, Wall.Dark, isLit ? 0.6 : 0.08, random);
        canvas.Box(0, 468, 1280, 252, 0, canvas.Fade(new(isLit ? "#7a4480" : "#2e2764"), Tone.Night));
        canvas.Path("M 585 468 L 695 468 L 1120 720 L 160 720 Z", canvas.Fade(isLit ? Warm : Wall.Light, Wall, 90, 0.5, 0.2));
        Paving(canvas, isLit, random);
        foreach (var side in (int[])[-1, 1])
        {
            // Counting down draws the far houses first, so the nearer ones overlap them.
            for (var depth = 3; depth >= 0; depth--)
            {
                // Scales from far to near are about 0.50, 0.71, 1.02 and 1.45. The tone index
                // stays within 1 to 5, and the two houses that face each other never get the same
                // one: at depth 3 they take 4 and 1.
                var (scale, tone) = (Math.Pow(0.7, depth) * 1.45, Backdrop.Tones[1 + (depth + side + 1) % 5]);
                // Both offsets grow with the scale, so the doorsteps lie on straight lines that
                // meet at 640, 440. The left row is the right one mirrored.
                canvas.At(640 + side * 380 * scale, 440 + 112 * scale, scale, () => House(canvas, tone, isLit), flip: side < 0);
            }
        }

        Garland(canvas, 330, 950, 290, 36, 9, 13, isLit);
        Garland(canvas, 150, 1130, 175, 52, 9, 21, isLit);
        Garland(canvas, -20, 1300, 20, 84, 8, 36, isLit);
    }

    public static void Harbour(Canvas canvas)
    {
        var random = new Random(9);
        Sky(canvas, new("#3f78b5"), 400, random);
        Moon(canvas, 330, 130, 50);
        // The beam starts at the lamp and fades out to the left. The tower and the lamp come later
        // and cover its start.
        canvas.Path("M 1090 172 L 300 30 L 300 250 Z", canvas.Fade(Warm.Light, Warm, 180, 0.5, 0));
        canvas.Box(0, 400, 1280, 320, 0, canvas.Fade(new("#2c5596"), Tone.Night));
        for (var i = 0; i < 90; i++)
        {
            var (y, inMoonlight) = (406 + random.NextDouble() * 170, i % 2 == 0);
            // Even strips form the path of moonlight, which widens towards the viewer: at y 406
            // their left ends spread over 66 units, at 576 over 236. They centre on 310, not on
            // the moon's 330, because x is the left end of a strip about 38 long.
            var x = inMoonlight ? 310 + (random.NextDouble() - 0.5) * (y - 340) : random.NextDouble() * 1280;
            canvas.Box(x, y, 16 + random.Next(44), 3, 1.5, Tone.White, opacity: inMoonlight ? 0.45 : 0.12);
        }

        canvas.Path("M 900 440 Q 960 372 1050 366 Q 1200 340 1280 372 V 450 Z", Tone.Ink);
        // The tower and its bands are plain boxes 100 wide; the clip gives them the taper, from 76
        // at the foot to 44 at the top.
        canvas.Inside("M 1052 376 L 1068 196 H 1112 L 1128 376 Z", () =>
        {
            canvas.Box(1040, 190, 100, 190, 0, canvas.Fade(new("#e8e2f5"), new("#8f86bd"), 0));
            canvas.Box(1040, 232, 100, 36, 0, Backdrop.Tones[1].Dark);
            canvas.Box(1040, 304, 100, 36, 0, Backdrop.Tones[1].Dark);
        });
        canvas.Circle(1090, 172, 90, canvas.Glow(Warm.Light, Warm, 0.8));
        canvas.Box(1072, 154, 36, 36, 4, Warm.Light, Tone.Ink, 4);
        canvas.Path("M 1062 154 L 1090 126 L 1118 154 Z M 1058 188 H 1122 V 198 H 1058 Z", Tone.Ink);
        foreach (var (x, y, scale) in new[] { (560, 418, 0.45), (760, 432, 0.7) })
        {
            canvas.At(x, y, scale, () =>
            {
                // The waterline of a boat is near its origin, with the sails above 0 and the hull
                // below. The smaller, farther boat goes first.
                canvas.Path("M 4 -8 V -110 L 60 -8 Z M -4 -8 V -84 L -44 -8 Z", new Tone("#b9c4ea"));
                canvas.Path("M -64 0 H 70 L 48 24 H -46 Z", Tone.Ink);
            });
        }

        // The quay covers the sea from 560 down, and the posts drawn after it stand on its edge.
        Planks(canvas, 560, Wood.Dark);
        canvas.Line("M 60 570 V 230 H 210 V 570 M 40 230 H 230", Wood.Deep, 18);
        canvas.Path("M 88 350 Q 104 330 104 290 Q 106 250 135 250 Q 164 250 166 290 Q 166 330 182 350 Z", canvas.Fade(Tone.Gold, Tone.Gold.Deep, 20));
        canvas.Circle(135, 356, 10, Tone.Gold.Deep);
        canvas.Line("M 210 490 Q 420 560 640 500 Q 900 560 1180 490 M 640 496 V 566 M 1180 430 V 566", Wood.Deep, 8);
        Shapes.Lantern(canvas, 1180, 400, 44, Warm);
    }

    public static void Stage(Canvas canvas)
    {
        var curtain = new Tone("#b8335a");
        Sky(canvas, new("#6a3aa5"), 540, new Random(2));
        for (var ring = 0; ring < 4; ring++)
        {
            // Ring by ring the radius grows from 190 to 400 while stroke and opacity shrink. The
            // floor then hides everything below 530, so the rings show as arches.
            canvas.Circle(640, 470, 190 + ring * 70, "none", Backdrop.Tones[5].Light, 10 - ring * 2, 0.3 - ring * 0.05);
        }

        Planks(canvas, 530, Wood);
        foreach (var side in (int[])[-1, 1])
        {
            // One half of the stage is drawn in units from the middle, and the flip mirrors it for
            // the other side. The light reaches to -150, past the middle, so the two beams cross.
            canvas.At(640, 0, 1, () =>
            {
                canvas.Path("M 330 0 L 370 0 L 190 600 L -150 600 Z", canvas.Fade(Warm.Light, Warm, 90, 0.35, 0.02));
                canvas.Box(410, 380, 110, 170, 12, Tone.Ink, Wall, 3);
                canvas.Circle(465, 490, 36, Tone.Night, Wall.Light, 4);
                canvas.Circle(465, 418, 18, Tone.Night, Wall.Light, 3);
                for (var fold = 0; fold < 5; fold++)
                {
                    // Every fold runs on to 660, beyond the edge of the picture, and the next one
                    // covers all but a strip of it. The folds are gathered at y 400, where the
                    // gold band goes over them.
                    canvas.Path($"M {420 + fold * 46} 0 Q {440 + fold * 42} 280 {560 + fold * 18} 400 L {540 + fold * 22} 620 H 660 V 0 Z", canvas.Fade(curtain.Deep, curtain, 160 + fold * 5), curtain.Deep, 3);
                }

                canvas.Box(552, 392, 100, 16, 8, Tone.Gold);
            }, flip: side < 0);
        }

        Garland(canvas, 180, 1100, 70, 50, 9, 24, isLit: true);
        for (var x = 80; x < 1280; x += 160)
        {
            // The centres lie on the top edge, so only the lower halves show. They are 160 apart
            // and 192 wide, so the scallops overlap.
            canvas.Ellipse(x, 0, 96, 62, canvas.Fade(curtain.Deep, curtain), Tone.Gold, 4);
        }
    }

    public static void Workshop(Canvas canvas)
    {
        var random = new Random(6);
        canvas.Box(0, 0, 1280, 720, 0, canvas.Fade(new("#34245e"), new("#74486e")));
        for (var x = 0; x < 1280; x += 80)
        {
            canvas.Line($"M {x} 0 V 560", Tone.Night, 2, 0.2);
        }

        // The arc ends at 639.9 and not at 640, because SVG leaves out an arc whose two ends are
        // the same point. Sky fills the whole 1280 x 720, so without this clip it would paint over
        // the room.
        canvas.Inside("M 640 80 A 130 130 0 1 1 639.9 80 Z", () =>
        {
            Sky(canvas, new("#8a4a9a"), 340, random);
            Town(canvas, 345, Tone.Ink, 0.6, random);
        });
        // The frame comes after the view and covers the edge of the clip.
        canvas.Circle(640, 210, 130, "none", Wood, 16);
        canvas.Line("M 640 80 V 340 M 510 210 H 770", Wood, 8);
        foreach (var (x, y, radius) in new[] { (1060, 150, 78), (1170, 240, 56), (968, 236, 40) })
        {
            // Twelve shallow points and a dark disc turn the star into a cogwheel.
            Shapes.Star(canvas, x, y, radius, Tone.Gold.Deep, points: 12, depth: 0.8);
            canvas.Circle(x, y, radius * 0.42, Tone.Ink, Tone.Gold.Dark, 6);
        }

        foreach (var y in (int[])[170, 310])
        {
            canvas.Box(30, y, 350, 14, 4, Wood);
            for (var i = 0; i < 4; i++)
            {
                // The origin is the foot of the case, so at any scale from 0.6 to 1 it stands on
                // the shelf. The scale is drawn from random before the lambda takes the tone and
                // the tilt of the hand.
                canvas.At(80 + i * 84, y, 0.6 + random.NextDouble() * 0.4, () =>
                {
                    // The upper bound of Next is excluded, so the tones are 1 to 5.
                    canvas.Path("M -34 0 L -12 -96 H 12 L 34 0 Z", Backdrop.Tones[random.Next(1, 6)].Dark, Tone.Ink, 3);
                    canvas.Line($"M 0 -18 L {random.Next(-34, 34)} -92", Tone.Gold, 5);
                });
            }
        }

        Planks(canvas, 560, Wood.Dark);
        // The legs go before the table top, which hides their upper ends.
        canvas.Line("M 70 460 V 590 M 1210 460 V 590 M 400 460 V 590 M 880 460 V 590", Wood.Deep, 22);
        canvas.Box(20, 436, 1240, 30, 8, canvas.Fade(Wood.Light, Wood.Dark));
        canvas.Box(1040, 366, 150, 70, 12, Backdrop.Tones[2].Deep, Tone.Ink, 3);
        canvas.Circle(1082, 401, 22, Tone.Ink, Tone.Gold.Dark, 3);
        canvas.Box(1120, 386, 54, 14, 4, Warm);
        canvas.Line("M 440 0 V 70 M 850 0 V 50", Tone.Ink, 3);
        Shapes.Lantern(canvas, 440, 110, 50, Warm);
        Shapes.Lantern(canvas, 850, 86, 44, Warm);
    }

    public static void Rooftop(Canvas canvas)
    {
        var random = new Random(12);
        Sky(canvas, new("#7a44a0"), 560, random);
        canvas.At(640, 200, 1, () => canvas.Ellipse(0, 0, 820, 110, canvas.Glow(new("#c9b8ff"), Wall, 0.35)), angle: -16);
        Moon(canvas, 1110, 110, 40);
        Town(canvas, 530, Wall.Dark, 0.4, random);
        // The nearer skyline stands 60 lower and goes over the farther one, and the roof then
        // covers the feet of both.
        Town(canvas, 590, Tone.Ink, 0.7, random);
        canvas.Box(0, 570, 1280, 150, 0, Tone.Night);
        // The lowest row goes first. Rows are 32 apart and tiles 46 high, so each row overlaps the
        // one below it by 14.
        for (var row = 4; row >= 0; row--)
        {
            var tile = canvas.Fade(Wall.Deep, new Tone("#8a4470").Mix(Tone.Night, row * 0.12));
            // Odd rows start 32 further right, half a step of 64, so the joints are staggered as
            // on a real roof.
            for (var x = row % 2 * 32; x < 1320; x += 64)
            {
                canvas.Box(x - 32, 560 + row * 32, 62, 46, 18, tile);
            }
        }

        canvas.Box(60, 380, 110, 210, 4, canvas.Fade(Wood, Wood.Deep, 0));
        canvas.Box(48, 364, 134, 26, 6, Wood.Dark);
        canvas.Box(92, 320, 46, 46, 6, Backdrop.Tones[1].Deep);
        canvas.Line("M 1150 440 L 1100 590 M 1150 440 L 1200 590 M 1150 440 V 596", Wood.Dark, 9);
        // The tube turns about 1150, 425, just above the point where the three legs meet.
        canvas.At(1150, 425, 1, () =>
        {
            canvas.Box(-110, -20, 170, 40, 6, canvas.Fade(Tone.Gold, Tone.Gold.Deep));
            canvas.Box(-126, -26, 24, 52, 6, Tone.Gold.Dark);
            canvas.Box(58, -10, 40, 20, 4, Tone.Gold.Deep);
        }, angle: 32);
    }

    /// <summary>A tea terrace above the town, where players meet.</summary>
    public static void Terrace(Canvas canvas)
    {
        var random = new Random(21);
        Sky(canvas, new("#a04a92"), 540, random);
        canvas.At(700, 190, 1, () => canvas.Ellipse(0, 0, 820, 100, canvas.Glow(new("#c9b8ff"), Wall, 0.35)), angle: -14);
        Moon(canvas, 866, 236, 36);
        Town(canvas, 500, Wall.Dark, 0.5, random);
        Town(canvas, 566, Tone.Ink, 0.8, random);
        // The posts reach from 540 to 616. The rail, drawn next, covers their tops and the floor
        // from 610 their feet.
        for (var x = 16; x < 1280; x += 52)
        {
            canvas.Box(x, 540, 10, 76, 3, Wood.Deep);
        }

        canvas.Box(0, 530, 1280, 14, 4, canvas.Fade(Wood.Light, Wood.Dark));
        Planks(canvas, 610, Wood.Dark);
        Pavilion(canvas);
        // Tree is the last to use random here, so a change to its draws leaves the sky and the
        // towns as they are.
        Tree(canvas, random);
        Garland(canvas, -30, 660, 40, 62, 6, 40, isLit: true);
        Garland(canvas, 620, 1310, 40, 62, 6, 40, isLit: true);
        foreach (var (x, tone) in new[] { (380, 5), (560, 1), (740, 2), (920, 4) })
        {
            // The same ellipse twice, the deeper tone 8 units lower, gives the cushion its
            // thickness.
            canvas.Ellipse(x, 690, 58, 17, Backdrop.Tones[tone].Deep);
            canvas.Ellipse(x, 682, 58, 17, Backdrop.Tones[tone].Dark);
        }
    }

    private static void Sky(Canvas canvas, Tone horizon, int height, Random random)
    {
        // The plain horizon tone fills the picture first, so no gap can show between the end of
        // the fade at height and the ground that the caller adds.
        canvas.Box(0, 0, 1280, 720, 0, horizon);
        canvas.Box(0, 0, 1280, height, 0, canvas.Fade(Tone.Night, horizon));
        for (var i = 0; i < 110; i++)
        {
            // Stars keep to the upper 80 percent of the sky. A star takes three numbers from
            // random, for x, y and opacity, and every ninth one is large.
            Shapes.Star(canvas, random.Next(1280), random.NextDouble() * height * 0.8, i % 9 == 0 ? 6 : 2.4, Tone.White, points: 4, depth: 0.4, opacity: 0.3 + random.NextDouble() * 0.6);
        }
    }

    private static void Moon(Canvas canvas, double x, double y, double radius)
    {
        // Halo and spots are measured by the radius, so the moon keeps its look at any size.
        canvas.Circle(x, y, radius * 3.2, canvas.Glow(Tone.White, Wall.Light, 0.4));
        canvas.Circle(x, y, radius, new Tone("#fff1cf"));
        canvas.Circle(x - radius * 0.3, y - radius * 0.2, radius * 0.2, Warm, opacity: 0.3);
        canvas.Circle(x + radius * 0.3, y + radius * 0.35, radius * 0.14, Warm, opacity: 0.3);
    }

    private static void Town(Canvas canvas, int ground, Tone tone, double litShare, Random random)
    {
        // There is no step in the loop head: x moves on by the random width less 2, so neighbours
        // overlap by 2 and no sky shows between them. Widths are 44 to 79, so the loop always gets
        // on.
        for (var x = -20; x < 1280;)
        {
            var (width, top) = (random.Next(44, 80), ground - random.Next(36, 92));
            // The walls go down 60 below ground, so the caller has to paint something over their
            // feet.
            canvas.Path($"M {x} {ground + 60} V {top} L {x + width / 2} {top - 24} L {x + width} {top} V {ground + 60} Z", tone);
            // Windows start 10 from the left wall and end at least 6 before the right one: a house
            // 44 wide gets two, one of 79 gets four.
            for (var window = x + 10; window < x + width - 14; window += 18)
            {
                // litShare is the chance that a window is bright: 0 leaves all of them dim, 1
                // lights them all.
                canvas.Box(window, top + 10, 8, 12, 2, Warm, opacity: random.NextDouble() < litShare ? 0.85 : 0.08);
            }

            x += width - 2;
        }
    }

    /// <summary>A house with a stall in front. The origin is the middle of its doorstep.</summary>
    private static void House(Canvas canvas, Tone tone, bool isLit)
    {
        var wall = tone.Mix(Wall, 0.7).Mix(Tone.Night, isLit ? 0.15 : 0.5);
        var glass = isLit ? Warm : Wall.Dark;
        canvas.Box(-72, -250, 160, 250, 0, canvas.Fade(wall.Dark, wall));
        canvas.Path("M -90 -246 L 8 -322 L 106 -246 Z", wall.Deep, wall.Deep, 8);
        foreach (var x in (int[])[-48, 20])
        {
            canvas.Box(x, -222, 40, 54, 14, glass, wall.Deep, 4);
            canvas.Line($"M {x + 20} -222 v 54 M {x} -195 h 40", wall.Deep, 3);
        }

        // Without light the glow has opacity 0, so the same shapes serve both streets.
        canvas.Ellipse(8, 14, 190, 44, canvas.Glow(glass, glass, isLit ? 0.4 : 0));
        canvas.Box(-58, -110, 132, 70, 4, canvas.Fade(glass.Dark, glass));
        // The goods go before the board or counter they stand on, so the counter's edge hides the
        // bottoms of the fruit.
        Goods(canvas, tone, -70, isLit, small: true);
        canvas.Box(-58, -70, 132, 5, 2, Wood.Deep);
        Goods(canvas, tone, -44, isLit, small: false);
        var counter = Wood.Mix(Tone.Night, isLit ? 0.25 : 0.65);
        canvas.Box(-66, -44, 148, 44, 3, canvas.Fade(counter, counter.Dark));
        canvas.Box(-70, -48, 156, 9, 4, counter.Light);
        canvas.Line("M -30 -38 V 0 M 8 -38 V 0 M 46 -38 V 0", counter.Deep, 2, 0.6);
        canvas.Path("M -44 -34 H 60 V -20 Q 8 -4 -44 -20 Z", tone.Mix(Tone.Night, isLit ? 0.2 : 0.66));
        Shapes.Star(canvas, 8, -24, 8, isLit ? Tone.Gold : Wall.Light);
        for (var stripe = 0; stripe < 7; stripe++)
        {
            // Seven stripes of 24 reach from -76 to 92, centred on 8 like the stall. They come
            // last and cover the upper edge of its opening.
            canvas.Path($"M {-76 + stripe * 24} -140 h 24 v 32 a 12 12 0 0 1 -24 0 Z", (stripe % 2 == 0 ? tone : Tone.White).Mix(Tone.Night, isLit ? 0.12 : 0.66));
        }
    }

    /// <summary>Stones that grow towards the viewer; those in the middle of the street catch the light.</summary>
    private static void Paving(Canvas canvas, bool isLit, Random random)
    {
        const int rows = 13;
        for (var row = 0; row < rows; row++)
        {
            // Steps from 0 to 13 become distances from 20 to 290, and the power 1.7 makes the rows
            // grow. The margins of 0.06 leave the joints: the first stones are about 3 units high,
            // the last about 30.
            double Depth(double step) => 20 + 270 * Math.Pow(step / rows, 1.7);
            var (far, near) = (Depth(row + 0.06), Depth(row + 0.94));
            for (var stone = -20; stone < 20; stone++)
            {
                // Odd rows are shifted by half a stone, and 0.05 is left free on both sides for
                // the joints.
                var (left, right) = (stone + row % 2 * 0.5 + 0.05, stone + row % 2 * 0.5 + 0.95);
                // Leaves out stones towards or beyond the sides. In the first row, where far is
                // about 20, all forty are drawn; in the last, with about 258, those whose left
                // edge is more than 5.4 from the middle are skipped. A skipped stone takes no
                // number from random.
                if (Math.Abs(left * far) > 1400 || Math.Min(Math.Abs(left), Math.Abs(right)) * far * 0.42 > 640)
                {
                    continue;
                }

                // left + right is twice the middle of the stone, so the shine falls from 1 in the
                // centre of the street to 0 at 4.5 stones from it.
                var shine = Math.Max(0, 1 - Math.Abs(left + right) / 9);
                canvas.Path($"M {N(640 + left * far * 0.42)} {N(448 + far)} H {N(640 + right * far * 0.42)} L {N(640 + right * near * 0.42)} {N(448 + near)} H {N(640 + left * near * 0.42)} Z", isLit ? Warm : Wall.Light, opacity: 0.03 + random.NextDouble() * 0.05 + shine * (isLit ? 0.13 : 0.06));
            }
        }
    }

    /// <summary>What a stall sells: jars and boxes on the shelf, fruit and dumplings on the counter.</summary>
    private static void Goods(Canvas canvas, Tone tone, double ground, bool isLit, bool small)
    {
        for (var i = 0; i < 6; i++)
        {
            // The index stays within 1 to 5: the counter takes the tones 1, 3, 5, 2, 4, 1 and the
            // shelf 2, 4, 1, 3, 5, 2, so neighbours differ, and so do things above each other.
            var color = Backdrop.Tones[1 + (i * 2 + (small ? 1 : 0)) % 5].Mix(tone, 0.2).Mix(Tone.Night, isLit ? 0.12 : 0.7);
            var x = -46 + i * 22;
            if (small && i % 2 == 0)
            {
                canvas.Box(x - 7, ground - 20, 15, 20, 4, color);
                canvas.Box(x - 5, ground - 24, 11, 5, 2, color.Light);
            }
            else if (small)
            {
                canvas.Path($"M {x - 9} {ground} L {x - 7} {ground - 14} H {x + 7} L {x + 9} {ground} Z", color);
            }
            else
            {
                canvas.Circle(x - 4, ground - 6, 8, color.Dark);
                canvas.Circle(x + 5, ground - 6, 8, color);
                canvas.Circle(x, ground - 15, 8, color.Light);
            }
        }
    }

    private static void Garland(Canvas canvas, double left, double right, double top, double sag, int count, double size, bool isLit)
    {
        // A quadratic curve reaches only half as far as its control point, so twice the sag there
        // makes the string hang down by exactly sag in the middle.
        canvas.Line($"M {N(left)} {N(top)} Q {N((left + right) / 2)} {N(top + sag * 2)} {N(right)} {N(top)}", Tone.Ink, size / 12);
        for (var i = 0; i < count; i++)
        {
            var along = (i + 0.5) / count;
            // This is the same curve worked out at along, so the lanterns follow the string, 1.1
            // sizes below it. For the first garland of the street the middle one, i = 4, hangs at
            // x 640 and y 290 + 36 + 14.3 = 340.3.
            var (x, y) = (left + (right - left) * along, top + 4 * sag * along * (1 - along) + size * 1.1);
            // The tones repeat every four lanterns: Warm, 1, Warm, 6.
            var tone = i % 2 == 0 ? Warm : Backdrop.Tones[i % 4 == 1 ? 1 : 6];
            Shapes.Lantern(canvas, x, y, size, isLit ? tone : tone.Mix(Wall.Dark, 0.85), glow: isLit ? 0.55 : 0);
        }
    }

    private static void Pavilion(Canvas canvas)
    {
        // The posts start at 300, behind the roof that reaches down to 322 and hides their tops.
        canvas.Box(34, 300, 16, 350, 4, canvas.Fade(Wood, Wood.Deep));
        canvas.Box(196, 300, 16, 350, 4, canvas.Fade(Wood, Wood.Deep));
        canvas.Path("M -40 300 Q 60 280 96 206 H 150 Q 186 280 286 300 L 268 322 H -22 Z", canvas.Fade(Backdrop.Tones[1].Dark, Backdrop.Tones[1].Deep), Tone.Ink, 4);
        canvas.Line("M 96 206 H 150 M -20 312 H 266", Tone.Gold, 6);
        Shapes.Lantern(canvas, 123, 384, 56, Warm);
        canvas.Box(14, 556, 220, 20, 6, canvas.Fade(Wood.Light, Wood.Dark));
        canvas.Box(30, 576, 188, 74, 4, Wood.Deep);
        canvas.Path("M 84 556 Q 66 512 92 502 H 128 Q 154 512 136 556 Z M 140 530 Q 168 528 172 508", Backdrop.Tones[2].Dark, Tone.Ink, 4);
        canvas.Line("M 92 500 Q 110 470 128 500", Tone.Ink, 5);
        canvas.Line("M 168 496 q -8 -12 0 -24 q 8 -12 0 -24", Tone.White, 4, 0.4);
        canvas.Path("M 182 534 h 30 l -5 22 h -20 Z", Tone.White);
    }

    private static void Tree(Canvas canvas, Random random)
    {
        // The crowns are painted over the ends of the branches, and the pot, last of all, over the
        // foot of the trunk.
        canvas.Line("M 1170 600 Q 1150 520 1176 450 Q 1196 400 1170 340 M 1172 470 Q 1220 440 1228 400 M 1164 500 Q 1120 470 1112 430", Wood.Deep, 20);
        foreach (var (x, y, radius) in new[] { (1112, 400, 62), (1236, 372, 66), (1172, 312, 78), (1180, 400, 60) })
        {
            canvas.Ellipse(x, y, radius * 1.15, radius * 0.8, canvas.Fade(new("#e879b4"), new("#7d3a86")));
        }

        for (var i = 0; i < 22; i++)
        {
            // Blossoms fall within x 1080 to 1269 and y 270 to 429, the area of the crowns; if the
            // tree moves, these numbers have to move too.
            canvas.Circle(1080 + random.Next(190), 270 + random.Next(160), 4 + random.Next(3), i % 3 == 0 ? Warm : new Tone("#ffc3e0"), opacity: 0.85);
        }

        canvas.Path("M 1112 590 H 1232 L 1214 668 H 1130 Z", canvas.Fade(Backdrop.Tones[2].Dark, Backdrop.Tones[2].Deep), Tone.Ink, 4);
        canvas.Box(1104, 578, 136, 20, 6, Backdrop.Tones[2].Dark, Tone.Ink, 4);
    }

    private static void Planks(Canvas canvas, int top, Tone tone)
    {
        canvas.Box(0, top, 1280, 720 - top, 0, canvas.Fade(tone, tone.Deep));
        for (var i = -9; i <= 9; i++)
        {
            // The seams are 72 apart at the back and 120 at the front, so the floor seems to run
            // away from the viewer. With 9 on each side the outermost starts at 1288, just beyond
            // the edge.
            canvas.Line($"M {640 + i * 72} {top} L {640 + i * 120} 720", Tone.Night, 2, 0.35);
        }

        canvas.Box(0, top, 1280, 5, 0, tone.Light, opacity: 0.5);
    }
}
