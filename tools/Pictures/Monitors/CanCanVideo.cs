/*
 * Draws one frame from t alone: as t goes from 0 to 1, the rays flash four times and turn by 22
 * degrees, the space between two, and each dancer kicks twice.
 */
using Tempolane.Pictures.Scenes;

namespace Tempolane.Pictures.Monitors;

/// <summary>A row of dancers who kick in turn, two on every beat.</summary>
internal static class CanCanVideo
{
    public static void Draw(Canvas c, double t)
    {
        var beat = Math.Pow(1 - t * 4 % 1, 2);
        c.Fill(c.Fade(new Tone("#ffcf6a"), new Tone("#e8603a")));
        for (var i = 0; i < 9; i++)
        {
            c.At(365, 290, 1, () => c.Path("M 0 0 L -34 -560 H 34 Z", new Tone("#ffe9a8"), opacity: 0.2 + 0.25 * beat), i * 22 - 88 + 22 * t);
        }

        c.Box(0, 226, 730, 44, 0, new Tone("#6a2a24"));
        for (var i = 0; i < 6; i++)
        {
            // Neighbours are half a cycle apart: 0, 2 and 4 kick while 1, 3 and 5 stand.
            var kick = Math.Max(0, Math.Sin((t * 2 + i * 0.5) * Math.Tau));
            c.At(62 + i * 121, 160 - 7 * kick, 0.78, () => CanCanJacket.Dancer(c, i, kick));
        }

        CanCanJacket.Curtain(c, 730, 61);
    }
}
