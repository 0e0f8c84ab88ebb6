using Tempolane.Pictures.Scenes;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Monitors;

/// <summary>A hall full of eyes, and the king who wakes a little on every beat.</summary>
internal static class TrollVideo
{
    public static void Draw(Canvas c, double t)
    {
        var beat = Math.Pow(1 - t * 4 % 1, 2);
        c.Fill(c.Fade(new Tone("#06181f"), new Tone("#1f6a58")));
        c.Circle(365, 150, 210, c.Glow(new Tone("#ffb347"), new Tone("#2f8a6a"), 0.5 + 0.3 * beat));
        c.At(365, 176 - 4 * beat, 0.98, () => MountainKingJacket.King(c, 0.3 + 0.7 * beat, 0.15 + 0.5 * beat));
        MountainKingJacket.Stones(c, 730, 0.62);
        for (var i = 0; i < 12; i++)
        {
            var blink = (t + i * 0.37) % 1 < 0.08 ? 0.1 : 1;
            var x = i < 6 ? 24 + i * 37 : 500 + (i - 6) * 40;
            MountainKingJacket.Eyes(c, x, 118 + i * 53 % 84 - 7 * (i % 2 == 0 ? beat : 1 - beat), 6 + i % 3 * 2, blink);
        }

        // One walk across the picture, closed by a second child that enters as the first one leaves.
        c.Box(0, 246, 730, 24, 0, new Tone("#05161a"));
        for (var i = 0; i < 3; i++)
        {
            c.At((i + t) * 365 - 180, 248, 0.74, () => MountainKingJacket.Sneaker(c, t * 2));
        }
    }
}
