/*
 * Draws one frame of a loop, with t from 0 to 1. The rocket stays at 386 across and only bobs,
 * while sprinkles, doughnut and clouds move left past it.
 */
using Tempolane.Pictures.Scenes;

namespace Tempolane.Pictures.Monitors;

/// <summary>A rocket of sugar flies through sprinkles; a doughnut overtakes nobody.</summary>
internal static class RocketVideo
{
    public static void Draw(Canvas c, double t)
    {
        var beat = Math.Pow(1 - t * 4 % 1, 2);
        c.Fill(c.Fade(new Tone("#4a249c"), new Tone("#ff8fc0"), 60));
        MonitorPictures.Scatter(54, 31, (x, y, near) =>
        {
            var speed = 1 + (int)(near * 3);
            // Whole speeds of 1 to 3 close the loop. Adding 4 keeps the sum positive before the
            // remainder: x = 0.1 at t = 0.5 and speed 3 gives 2.6, so 0.6.
            var along = (x - t * speed + 4) % 1;
            c.At(along * 840 - 55, y * 270, 0.6 + near, () =>
                c.Box(-12 - 5 * speed, -3, 18 + 9 * speed, 6, 3, new Tone(RocketJacket.Sprinkles[(int)(x * 97) % RocketJacket.Sprinkles.Length]), opacity: 0.45 + near * 0.5), -12);
        });
        // Passes once per loop, from 900 to -190, so it starts and ends out of sight.
        RocketJacket.Doughnut(c, 900 - t * 1090, 66, 52);
        var height = 132 + 9 * Math.Sin(t * Math.Tau);
        // Wide to narrow, so that the paler inner flames lie on the outer one.
        foreach (var (width, tone) in new (double, string)[] { (40, "#ff9a4d"), (26, "#ffe27a"), (12, "#fffaf2") })
        {
            var length = width * (4.2 + 1.6 * beat);
            c.Path($"M 306 {Canvas.N(height + 6 - width)} Q {Canvas.N(306 - length)} {Canvas.N(height + 6 - width * 0.6)} {Canvas.N(306 - length * 1.4)} {Canvas.N(height + 20)} Q {Canvas.N(306 - length)} {Canvas.N(height + 6 + width * 0.9)} 306 {Canvas.N(height + 6 + width)} Z", new Tone(tone), opacity: 0.85);
        }

        // The tilt runs a quarter turn ahead of the height, so it is strongest, 89 degrees, at t =
        // 0, where the rocket sinks fastest.
        c.At(386, height, 0.98 + 0.05 * beat, () => RocketJacket.Rocket(c), 86 + 3 * Math.Sin((t + 0.25) * Math.Tau));
        foreach (var (row, tone) in new[] { "#ffc3df", "#fff0f6" }.Index())
        {
            // The row is as wide as what it moves by in a loop.
            for (var i = 0; i < 16; i++)
            {
                // The rows move by two and four spacings of 73. With sixteen circles, the last of
                // the faster row still stands at 763 at the end.
                c.Circle((i - t * (row + 1) * 2) * 73 - 40, 262 + row * 22, 50 - row * 6, new Tone(tone));
            }
        }
    }
}
