/*
 * Draws one frame of a loop of four beats on a picture 730 wide, with t from 0 to 1. Later shapes
 * cover earlier ones: beams, ball, koi, then the water in front.
 */
using Tempolane.Pictures.Scenes;

namespace Tempolane.Pictures.Monitors;

/// <summary>The ball turns by a tile a beat, and one koi after the other jumps over it.</summary>
internal static class MirrorballKoiVideo
{
    public static void Draw(Canvas c, double t)
    {
        // Is 1 at the start of each quarter of the loop and falls to 0 before the next; halfway
        // through a beat it is 0.25.
        var beat = Math.Pow(1 - t * 4 % 1, 2);
        c.Fill(c.Fade(new Tone("#1a0f52"), new Tone("#0f7f8f")));
        MirrorballKoiJacket.Spots(c, 730, 270, 60, t);
        for (var i = 0; i < 8; i++)
        {
            c.At(365, 108, 1, () => c.Path("M 0 0 L -22 560 H 22 Z", new Tone(i % 2 == 0 ? "#ff7ac8" : "#6fe6ff"), opacity: 0.12 + 0.22 * beat), i * 45 + 45 * t);
        }

        c.Line("M 365 -10 V 40", new Tone("#d9d2ff"), 5);
        MirrorballKoiJacket.Ball(c, 365, 112, 84 + 5 * beat, t * 4);
        foreach (var (start, tone) in new (double, string)[] { (0, "#ff6a3d"), (0.5, "#ffb531") })
        {
            // Half a loop lies between the two koi. Each starts and ends at height 330, under the
            // water, and at 0.5 is at 365, 60, above the ball's centre.
            var jump = (t + start) % 1;
            c.At(730 * jump, 330 - 270 * Math.Sin(jump * Math.PI), 0.62, () => MirrorballKoiJacket.Koi(c, new Tone(tone), Math.Sin(jump * 6 * Math.PI)), 20 + 140 * jump);
        }

        c.Path("M 0 236 Q 91 216 183 236 T 365 236 T 548 236 T 730 236 V 270 H 0 Z", new Tone("#0b4a66"), new Tone("#9ff6ff"), 3);
    }
}
