using Tempolane.Pictures.Scenes;

namespace Tempolane.Pictures.Monitors;

/// <summary>The town passes behind the wet window of a night train.</summary>
internal static class RainTicketVideo
{
    public static void Draw(Canvas c, double t)
    {
        c.Fill(c.Fade(new Tone("#131a45"), new Tone("#5a5aa0")));
        RainTicketJacket.Town(c, 730, 230, 30, t);
        for (var i = 0; i < 34; i++)
        {
            // Every drop falls through the picture once or twice a bar, so the loop closes.
            var (size, fall) = (Motifs.Chance(i, 6), (Motifs.Chance(i, 5) + t * (1 + i % 2)) % 1);
            RainTicketJacket.Drop(c, 730 * Motifs.Chance(i, 4), fall * 420 - 40, 4 + 7 * size, 30 + 100 * size);
        }

        foreach (var x in (int[])[0, 243, 487, 730])
        {
            c.Box(x - 9, -10, 18, 300, 0, new Tone("#3a2a4a"));
        }

        c.Box(-10, 246, 750, 30, 0, new Tone("#6a4a55"));
        c.At(365, 208, 0.34, () => RainTicketJacket.Ticket(c), -6 + 2 * Math.Sin(t * Math.Tau));
    }
}
