/*
 * Draws two pictures for each of eight events: an opening, which is a place with its festival on
 * top, and a guide, which is the same place dimmed under a note, an arrow and three prizes. All
 * holds the table that ties names to drawing methods, and Draw runs place and festival in that
 * order on one canvas. Festival methods use the units of that canvas, 1280 by 695, while prizes
 * are drawn around the origin. Much of the art comes from other scenes, shifted and scaled with
 * At.
 */
using Tempolane.Pictures.Monitors;

namespace Tempolane.Pictures.Scenes;

/// <summary>What events open with, and the art of their banners: a place that the stories know, and what is on there. "How It Works" shows what a live adds to it.</summary>
internal static class EventOpenings
{
    private static readonly Tone Amber = new("#ffb347"), Ember = new("#ff7a5a");

    public static IEnumerable<(string Name, Canvas Picture)> All()
    {
        // A row is name, place, festival and prize. The name becomes part of both picture names,
        // so it must stay unique. The lambdas fit methods with more parameters, or with another
        // origin, to the shape that Draw and Explain expect.
        foreach (var (name, place, festival, prize) in new (string, Action<Canvas>, Action<Canvas>, Action<Canvas>)[]
        {
            ("Comets", StoryGrounds.Rooftop, Comets, SongThings.Comet),
            ("Lanterns", StoryGrounds.Harbour, Lanterns, SongThings.Lantern),
            ("Noodles", canvas => StoryGrounds.Street(canvas, isLit: false), Noodles, SongThings.Bowl),
            ("Clockwork", StoryGrounds.Workshop, Clockwork, canvas => canvas.At(0, 46, 0.88, () => Jackets.Soldier(canvas, 0))),
            ("Koi", StoryGrounds.Harbour, Koi, SongThings.Koi),
            ("Sweets", StoryGrounds.Terrace, Sweets, SongThings.Sweet),
            ("Snow", canvas => StoryGrounds.Street(canvas, isLit: true), Snow, LitWindow),
            ("Gala", StoryGrounds.Stage, Gala, SongThings.Rose),
        })
        {
            yield return ($"EventOpening_{name}", Draw(place, festival));
            yield return ($"EventHowTo_{name}", Draw(place, canvas => Explain(canvas, prize)));
        }
    }

    /// <summary>As wide as the frames that it opens in.</summary>
    private static Canvas Draw(Action<Canvas> place, Action<Canvas> festival)
    {
        var canvas = new Canvas(1280, 695, shown: 0.875);
        place(canvas);
        festival(canvas);
        return canvas;
    }

    /// <summary>A song brings what the event is about.</summary>
    private static void Explain(Canvas canvas, Action<Canvas> prize)
    {
        // Over the place but under all that follows, so only the place is dimmed.
        canvas.Box(0, 0, 1280, 695, 0, Tone.Night, opacity: 0.6);
        canvas.Circle(310, 347, 160, new Tone("#ff8a70"));
        canvas.Line("M 276 404 V 268 L 378 244 V 382", Tone.White, 20);
        canvas.Circle(252, 406, 33, Tone.White);
        canvas.Circle(354, 384, 33, Tone.White);
        canvas.Line("M 530 347 H 656 M 610 297 L 660 347 L 610 397", new Tone("#b9aedd"), 20);
        // Size scales glow and prize alike. The glow has a radius of 62 units before scaling, 205
        // for the largest, so a prize should stay within about that distance of its origin.
        foreach (var (x, y, size, angle) in new[] { (900, 330, 3.3, 0), (1130, 210, 1.4, 10), (1130, 490, 1.7, -8) })
        {
            canvas.Circle(x, y, 62 * size, canvas.Glow(Amber.Light, Amber, 0.45));
            canvas.At(x, y, size, () => prize(canvas), angle);
        }
    }

    /// <summary>
    /// A prize, so it is drawn around the origin. The sill comes after the bars and hides their
    /// lower ends, at y 38 against its top at 34.
    /// </summary>
    private static void LitWindow(Canvas canvas)
    {
        canvas.Box(-34, -44, 68, 84, 8, canvas.Fade(new Tone("#fff3cf"), Amber), new Tone("#7a4a3a"), 8);
        canvas.Line("M 0 -42 V 38 M -32 -6 H 32", new Tone("#7a4a3a"), 6);
        canvas.Box(-46, 34, 92, 14, 7, Tone.White);
        canvas.Path("M -42 -44 Q 0 -64 42 -44 Z", Tone.White, Tone.White, 8);
    }

    private static void Comets(Canvas canvas)
    {
        foreach (var (x, y, size, angle) in new[] { (330, 300, 1.1, 52), (980, 390, 0.9, 60), (540, 110, 0.7, 56), (1130, 210, 0.6, 58), (760, 190, 2.3, 55) })
        {
            // The inner shift brings the comet's point (48, 50) to the origin, so that it turns
            // and grows around that point and (x, y) says where it ends up.
            canvas.At(x, y, size, () => canvas.At(-48, -50, 1, () => Stories.PaperComet(canvas)), angle);
        }
    }

    /// <summary>The first are on the water, the last wait on the pier.</summary>
    private static void Lanterns(Canvas canvas)
    {
        // A fixed seed: the lanterns float in the same places each time.
        var random = new Random(17);
        for (var i = 0; i < 26; i++)
        {
            // From 0 for the first to 1 for the last of 26, so 25.0 has to follow the count. The
            // square keeps the far ones close together: y is 412 at the start, 463 for number 13
            // and 602 at the end, while the size grows from 9 to 43. Far ones are painted first,
            // so near ones cover them.
            var near = i / 25.0;
            var (x, y, size) = (260 + random.NextDouble() * 940, 412 + near * near * 190, 9 + near * 34);
            var tone = i % 3 == 0 ? Ember : Amber;
            canvas.Ellipse(x, y + size * 1.15, size * 1.9, size * 0.34, canvas.Glow(tone.Light, tone, 0.75));
            canvas.Box(x - size * 0.75, y + size * 0.6, size * 1.5, size * 0.28, size * 0.12, Tone.Ink);
            Shapes.Lantern(canvas, x, y, size, tone);
        }

        Shapes.Lantern(canvas, 700, 250, 150, Amber);
        Shapes.Lantern(canvas, 480, 150, 70, Ember);
        Shapes.Lantern(canvas, 925, 130, 84, Ember);
    }

    private static void Noodles(Canvas canvas)
    {
        canvas.Circle(690, 400, 420, canvas.Glow(Amber.Light, Ember, 0.7));
        // Cart and bowl keep the coordinates of their jacket; its point (256, 484) lands on (690,
        // 640), and the scale of 1.22 works from there.
        canvas.At(690, 640, 1.22, () => canvas.At(-256, -484, 1, () =>
        {
            NoodleCartJacket.Cart(canvas);
            NoodleCartJacket.Bowl(canvas);
        }));
        foreach (var (x, y, size) in new[] { (400, 300, 84), (980, 300, 84), (250, 210, 52), (1130, 210, 52) })
        {
            Shapes.Lantern(canvas, x, y, size, new Tone("#ff5a3d"));
        }
    }

    private static void Clockwork(Canvas canvas)
    {
        canvas.Circle(690, 300, 420, canvas.Glow(Amber.Light, Amber, 0.5));
        Jackets.Gear(canvas, 470, 190, 120, 12, new Tone("#a8653a"), 8);
        Jackets.Gear(canvas, 930, 220, 140, 14, new Tone("#8f4a4a"), 3);
        canvas.At(690 - 256, 290 - 256, 1, () => Jackets.Clock(canvas));
        for (var i = 0; i < 9; i++)
        {
            // The number of the soldier is the loop's own variable, so this too relies on At
            // running the action at once.
            canvas.At(210 + i * 120, 590, 1.7, () => Jackets.Soldier(canvas, i));
        }
    }

    /// <summary>The sea comes up to dance with them.</summary>
    private static void Koi(Canvas canvas)
    {
        // Eight arcs of 160 make up the 1280. Each t mirrors the arc before it, so crests and
        // troughs alternate, 13 units above and below y 520, half of the 26 that the control point
        // is off.
        canvas.Path("M 0 520 q 80 -26 160 0 t 160 0 t 160 0 t 160 0 t 160 0 t 160 0 t 160 0 t 160 0 V 695 H 0 Z", canvas.Fade(new("#2f6fb0"), Tone.Night));
        canvas.Path("M 0 580 q 80 -20 160 0 t 160 0 t 160 0 t 160 0 t 160 0 t 160 0 t 160 0 t 160 0 V 695 H 0 Z", canvas.Fade(new("#3f8fc8"), new("#1f2f6f")), opacity: 0.6);
        canvas.Line("M 690 0 V 130", Tone.Ink, 6);
        MirrorballKoiJacket.Spots(canvas, 1280, 695, 70, 0);
        MirrorballKoiJacket.Ball(canvas, 690, 270, 150, 0.3);
        foreach (var (x, y, size, angle, tone) in new[] { (450, 400, 1.5, 24, "#ff6a2e"), (950, 400, 1.5, -24, "#ffb531"), (250, 500, 0.8, 40, "#ffb531"), (1130, 510, 0.8, -40, "#ff6a2e") })
        {
            // Rings and shine come before their koi, which therefore leaps in front of them.
            canvas.Ellipse(x, y + 150 * size, 130 * size, 20 * size, "none", new Tone("#9ff0e0"), 5, 0.6);
            canvas.Ellipse(x, y + 150 * size, 80 * size, 12 * size, new Tone("#9ff0e0"), opacity: 0.4);
            canvas.At(x, y, size, () => MirrorballKoiJacket.Koi(canvas, new Tone(tone)), angle);
        }
    }

    private static void Sweets(Canvas canvas)
    {
        var random = new Random(12);
        for (var i = 0; i < 90; i++)
        {
            // The numbers are taken in the order x, y, angle, colour: the colour is picked inside
            // the action, after the arguments. Reordering them changes the whole pattern and the
            // sprinkles that follow.
            canvas.At(random.Next(1280), random.Next(520), 1, () => canvas.Box(-11, -4, 22, 8, 4, new Tone(RocketJacket.Sprinkles[random.Next(RocketJacket.Sprinkles.Length)])), random.Next(180));
        }

        RocketJacket.Doughnut(canvas, 420, 190, 92);
        RocketJacket.Doughnut(canvas, 1010, 350, 70);
        canvas.At(720, 260, 1.6, () =>
        {
            foreach (var (width, tone) in new[] { (44, "#ff9a4d"), (30, "#ffe27a"), (14, "#fffaf2") })
            {
                // The widest flame comes first and reaches furthest, to y 176, then 155 and 131,
                // so each colour shows around the next. The rocket is drawn last and stands before
                // their upper edge.
                canvas.Path($"M {-width} 70 Q 0 {150 + width * 3} {width} 70 Z", new Tone(tone));
            }

            RocketJacket.Rocket(canvas);
        }, 18);
        foreach (var (lift, tone) in new[] { (0, "#ff9ccb"), (44, "#ffc3df"), (86, "#fff0f6") })
        {
            for (var i = 0; i < 15; i++)
            {
                // Three rows of cream, each lower and further right than the last and in front of
                // it. The remainder binds before the sum, so the radius varies between 66 and 84
                // without a random number.
                canvas.Circle(i * 98 - 30 + lift, 640 + lift * 0.8 + Math.Sin(i * 2.1 + lift) * 16, 66 + i * 7 % 19, new Tone(tone));
            }
        }
    }

    private static void Snow(Canvas canvas)
    {
        canvas.Path("M 0 590 C 220 540 420 600 640 570 C 880 540 1080 610 1280 560 V 720 H 0 Z", new Tone("#dff1ff"));
        canvas.Circle(690, 360, 360, canvas.Glow(new Tone("#fff3cf"), new Tone("#8fb4ff"), 0.8));
        canvas.At(690, 480, 2, () => MusicBox.Box(canvas, 14));
        canvas.At(690, 200, 2, () => MusicBox.Swallow(canvas, 0.7), -12);
        canvas.At(340, 250, 1, () => MusicBox.Swallow(canvas, 0.3), -16);
        canvas.At(1050, 180, 1, () => MusicBox.Swallow(canvas, 0.9), 16, flip: true);
        // Last, so that the flakes fall in front of everything else.
        MusicBox.Snow(canvas, 1280, 695, 150, 0);
    }

    private static void Gala(Canvas canvas)
    {
        canvas.Circle(640, 420, 460, canvas.Glow(Amber.Light, Ember, 0.6));
        // From back to front, the largest dancer last.
        foreach (var (x, size, who, kick) in new[] { (330, 1.5, 0, 0.9), (960, 1.5, 3, 0.9), (485, 1.9, 2, 0.95), (800, 1.9, 0, 0.95), (640, 2.4, 1, 1) })
        {
            // A dancer's sole is about 104 units below her hip, so the first part puts every foot
            // on y 600. The second moves larger ones nearer: size 1.5 stands at 600, size 2.4 at
            // 654, with the hip at 404.
            canvas.At(x, 600 - 104 * size + (size - 1.5) * 60, size, () => CanCanJacket.Dancer(canvas, who, kick));
        }

        for (var i = 0; i < 9; i++)
        {
            canvas.Circle(80 + i * 140, 690, 60, canvas.Glow(new Tone("#fff3c0"), Amber, 0.9));
        }
    }
}
