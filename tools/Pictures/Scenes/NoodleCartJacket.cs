/*
 * Paints a night alley with a lit noodle cart on a 512 x 512 canvas. Draw works from back to
 * front, since a shape covers what was painted before it: sky, moon, houses, glow, ground, and
 * then the cart, the bowl and the lanterns. Cart and Bowl can also be called by themselves, but
 * they use fixed canvas units, so the two fit together only while their numbers stay in step.
 */
namespace Tempolane.Pictures.Scenes;

/// <summary>The cover of "Midnight Noodle Cart": the only light in the alley, and a bowl under it.</summary>
internal static class NoodleCartJacket
{
    public static Canvas Draw()
    {
        var canvas = new Canvas(512, 512);
        canvas.Fill(canvas.Fade(new Tone("#071a2e"), new Tone("#1d4a5c")));
        canvas.Circle(400, 92, 46, new Tone("#ffe9b8"));
        // The dark disc sits 20 left of the pale one and 10 above it, and is 4 smaller. It hides
        // the upper left and leaves a crescent, about 26 units thick at the lower right.
        canvas.Circle(380, 82, 42, new Tone("#0b2136"));
        Houses(canvas);
        // The glow goes over the houses but under the ground, which cuts it off at 446. The light
        // on the street is the flat ellipse painted after the ground.
        canvas.Circle(256, 300, 250, canvas.Glow(new Tone("#ffb347"), new Tone("#ff7a3d"), 0.75));
        canvas.Path("M 0 446 L 512 446 L 512 512 L 0 512 Z", new Tone("#0a1626"));
        canvas.Ellipse(256, 458, 240, 22, canvas.Glow(new Tone("#ffb347"), new Tone("#ff9a4d"), 0.7));
        Cart(canvas);
        Bowl(canvas);
        Shapes.Lantern(canvas, 92, 236, 66, new Tone("#ff5a3d"));
        Shapes.Lantern(canvas, 420, 236, 66, new Tone("#ff5a3d"));
        return canvas;
    }

    private static void Houses(Canvas canvas)
    {
        canvas.Path("M 0 512 L 0 96 L 76 70 L 118 96 L 118 160 L 168 160 L 168 512 Z", new Tone("#0c2740"));
        canvas.Path("M 512 512 L 512 150 L 446 150 L 446 190 L 360 176 L 344 190 L 344 512 Z", new Tone("#0c2740"));
        foreach (var (x, y) in new (int, int)[] { (28, 118), (70, 118), (28, 168), (136, 184), (468, 174), (468, 212), (374, 204) })
        {
            canvas.Box(x, y, 20, 26, 3, new Tone("#ffcf8a"), opacity: 0.35);
        }
    }

    /// <param name="canvas">Where its wheels stand on 484.</param>
    /// <param name="roll">How far the wheels have turned, in degrees.</param>
    public static void Cart(Canvas canvas, double roll = 0)
    {
        canvas.Box(96, 178, 14, 260, 4, new Tone("#5a2f1d"));
        canvas.Box(402, 178, 14, 260, 4, new Tone("#5a2f1d"));
        canvas.Path("M 62 186 L 110 112 L 402 112 L 450 186 Z", new Tone("#7a3a22"), new Tone("#3f1a12"), 6);
        canvas.Path("M 62 186 L 450 186 L 450 200 L 62 200 Z", new Tone("#a8562f"));

        // The split curtain says what there is: noodles.
        for (var i = 0; i < 5; i++)
        {
            // Panels start every 58 units and are 55 wide, from 112 to 399, so they hang between
            // the posts with gaps of 3. The remainder by 2 alternates their hems and their reds.
            var x = 112 + i * 58;
            canvas.Path($"M {x} 200 L {x + 55} 200 L {x + 53} {268 + i % 2 * 6} Q {x + 28} {278 - i % 2 * 6} {x + 2} {266 + i % 2 * 4} Z", new Tone(i % 2 == 0 ? "#c8233a" : "#d93a48"));
            if (i is 1 or 3)
            {
                canvas.Line($"M {x + 12} 226 q 8 -9 16 0 t 16 0 M {x + 12} 240 q 8 -9 16 0 t 16 0", Tone.White, 5);
            }
        }

        // The ringed disc lies on the middle panel (i = 2, from 228 to 283), which gets no noodles
        // in the loop.
        canvas.Circle(256, 234, 19, Tone.White);
        canvas.Circle(256, 234, 10, "none", new Tone("#ff6f91"), 5);
        canvas.Box(76, 352, 360, 92, 10, canvas.Fade(new Tone("#b8693a"), new Tone("#7a3a22")), new Tone("#3f1a12"), 6);
        canvas.Box(60, 340, 392, 22, 8, new Tone("#e8a55c"), new Tone("#3f1a12"), 5);
        foreach (var x in (int[])[142, 370])
        {
            canvas.Circle(x, 440, 44, new Tone("#2a1510"), new Tone("#d98a4a"), 8);
            for (var i = 0; i < 4; i++)
            {
                // A line is a whole diameter, so four of them, 45 degrees apart, make eight
                // spokes. The wheel therefore looks the same again after every 45 degrees of roll.
                canvas.At(x, 440, 1, () => canvas.Line("M 0 -38 L 0 38", new Tone("#d98a4a"), 5), i * 45 + 10 + roll);
            }

            canvas.Circle(x, 440, 9, Tone.Gold);
        }
    }

    public static void Bowl(Canvas canvas, bool steams = true)
    {
        // With steams false the condition fails at once, and the bowl is drawn without steam.
        for (var i = 0; steams && i < 3; i++)
        {
            var x = 206 + i * 48;
            canvas.Line($"M {x} 268 C {x - 26} 236 {x + 28} 214 {x + 2} 178 C {x - 16} 152 {x + 18} 132 {x + 8} 100", Tone.White, 11 - i % 2 * 3, 0.42);
        }

        // The chopsticks come first so that the soup hides their lower ends. The wall of the bowl
        // comes after the toppings and covers the front edge of the soup.
        canvas.Line("M 302 292 L 398 214 M 316 298 L 414 226", new Tone("#ffe2b0"), 8);
        canvas.Ellipse(256, 296, 94, 22, new Tone("#e8a040"), new Tone("#fff4e0"), 9);
        for (var i = 0; i < 5; i++)
        {
            canvas.Line($"M {178 + i * 20} {296 + i % 2 * 5} q 14 -14 28 0 t 28 0", new Tone("#ffe9a0"), 6);
        }

        canvas.Ellipse(214, 290, 21, 11, Tone.White);
        canvas.Ellipse(214, 290, 11, 7, new Tone("#ff9a2e"));
        canvas.Circle(300, 290, 14, Tone.White);
        canvas.Circle(300, 290, 7, "none", new Tone("#ff6f91"), 4);
        canvas.Path("M 158 298 C 162 372 208 392 256 392 C 304 392 350 372 354 298 C 330 322 182 322 158 298 Z", new Tone("#fff4e0"));
        canvas.Path("M 164 326 C 200 346 312 346 348 326 L 342 344 C 306 362 206 362 170 344 Z", new Tone("#2f5fa8"));
        canvas.Line("M 212 390 L 300 390", new Tone("#d9c9b0"), 10);
    }
}
