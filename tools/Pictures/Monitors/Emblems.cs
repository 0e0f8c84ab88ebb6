/*
 * Draws twelve small looping figures that MonitorPictures.All turns into one sheet of eight cells
 * each, named "Emblem" plus the name in the table. It passes frame / 8.0, so a drawing sees t from
 * 0 to 0.875 and never 1. No state lasts from frame to frame: each pose comes from t alone, mainly
 * through Wave and Hop, and a motion that fills a whole number of cycles runs on from the last
 * cell to the first.
 */
using Tempolane.Pictures.Scenes;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Monitors;

/// <summary>What the side screens show in a song's bright parts: something of its own that dances for two beats.</summary>
internal static class Emblems
{
    private static readonly Tone Shell = new("#ff9a86"), Sea = new("#bff7ee"), Brass = new("#ffcf5c"), Leather = new("#7a2f1f");

    /// <summary>Each draws one moment of the two beats, given from 0 to 1, within 50 units of its origin.</summary>
    public static readonly (string Name, Action<Canvas, double> Draw)[] All =
    [
        ("Lantern", (c, t) => c.At(0, -48, 1, () => Shapes.Lantern(c, 0, 48, 46, new Tone("#ffb347"), glow: 0), 16 * Wave(t))),
        ("Radio", Radio),
        ("Plane", Plane),
        ("Clock", Clock),
        ("Koi", (c, t) => c.At(5 * Wave(t) + 4, -6, 0.36, () => MirrorballKoiJacket.Koi(c, new Tone("#ff6a2e"), Wave(t * 2)), 24 + 10 * Wave(t + 0.2))),
        ("Ticket", (c, t) => c.At(0, 4 - 9 * Hop(t), 0.27, () => RainTicketJacket.Ticket(c), 14 * Wave(t))),
        ("Rocket", Rocket),
        ("Bowl", (c, t) => c.At(0, 5 - 5 * Hop(t), 1, () => c.At(-85, -74, 0.3, () => NoodleCartJacket.Bowl(c)), 7 * Wave(t))),
        ("King", (c, t) => c.At(0, 4 - 5 * Hop(t), 0.27, () => MountainKingJacket.King(c, t < 0.5 ? 1 : 0.1, t < 0.5 ? 0.1 : 1), 5 * Wave(t))),
        ("Dancer", (c, t) => c.At(-2, 10, 0.35, () => CanCanJacket.Dancer(c, 0, Hop(t)), flip: t >= 0.5)),
        ("Swallow", (c, t) => c.At(4, 10 - 8 * Hop(t), 0.54, () => MusicBox.Swallow(c, Hop(t)), -8)),
        ("Hat", (c, t) => c.At(0, 10, 0.42, () => Entertainer.Player(c, t < 0.5 ? Hop(t) : 0, t < 0.5 ? 0 : Hop(t), Hop(t)))),
    ];

    /// <summary>
    /// Takes turns instead of radians, so 0.25 gives 1 and 0.75 gives -1. An offset such as t +
    /// 0.25 starts a motion a quarter turn ahead.
    /// </summary>
    private static double Wave(double turns) => Math.Sin(turns * Math.Tau);

    /// <summary>0 on each beat, 1 between them.</summary>
    private static double Hop(double t) => Math.Abs(Wave(t));

    private static void Radio(Canvas c, double t)
    {
        for (var i = 0; i < 3; i++)
        {
            // The fraction t * 2 % 1 starts again on each beat. As it nears 1, an arc has the
            // reach and opacity with which the next one started, so the jump back does not show,
            // and the outermost has faded to 0. At t = 0.25 the first arc has reach 14.5.
            var reach = 10 + (i + t * 2 % 1) * 9;
            c.Line($"M {N(24 - reach * 0.7)} {N(-36 - reach * 0.5)} A {N(reach)} {N(reach)} 0 0 1 {N(24 + reach * 0.7)} {N(-36 - reach * 0.5)}", Sea, 4, 1 - (i + t * 2 % 1) / 3);
        }

        c.At(0, 10 - 4 * Hop(t), 1, () =>
        {
            c.Line("M 20 -24 L 24 -44", Tone.White, 4);
            c.Box(-44, -24, 88, 58, 12, Shell, Leather, 4);
            c.Circle(-18, 5, 20, Tone.White);
            c.Circle(-18, 5, 10 + 5 * Hop(t), new Tone("#1f8f86"));
            c.Box(10, -14, 26, 12, 4, Sea);
            c.Line($"M {N(14 + 18 * t)} -13 V -3", new Tone("#f0264e"), 3);
            c.Circle(16, 18, 6, Tone.Gold);
            c.Circle(32, 18, 6, Tone.Gold);
        }, 4 * Wave(t));
    }

    private static void Plane(Canvas c, double t)
    {
        foreach (var (lane, length) in new[] { (-12, 20), (4, 30), (20, 16) })
        {
            // The length also serves as a phase: 20, 30 and 16 start 0.4, 0.1 and 0.12 into their
            // 12-unit slide, so the streaks do not jump back together.
            var start = -46 + 12 * ((t * 2 + length * 0.07) % 1);
            c.Line($"M {N(start)} {lane + 12} l {length} {N(-length * 0.42)}", Brass, 4, 0.85);
        }

        c.At(8 + 5 * Wave(t), -2 - 8 * Wave(t + 0.25), 0.8, () => Motifs.Plane(c), 7 * Wave(t));
    }

    private static void Clock(Canvas c, double t)
    {
        // Eight steps of 7.5 degrees make 60, two of the twelve teeth, so the loop closes. The
        // five spokes would not match after that turn, but the face drawn next covers them.
        c.At(0, 0, 1, () => Motifs.Gear(c, Leather, 12), Math.Floor(t * 8) * 7.5);
        c.Circle(0, 0, 34, new Tone("#fff0cc"), Brass, 6);
        for (var hour = 0; hour < 12; hour++)
        {
            c.At(0, 0, 1, () => c.Line("M 0 -27 V -23", Leather, hour % 3 == 0 ? 4.5 : 2.5), hour * 30);
        }

        // The hand jumps and swings a little farther than it should.
        c.At(0, 0, 1, () => c.Line("M 0 4 V -21", new Tone("#d2203c"), 5), Math.Floor(t * 4) * 90 + (t * 8 % 2 < 1 ? 12 : 0));
        c.At(0, 0, 1, () => c.Line("M 0 3 V -13", Tone.Ink, 6), 130);
        c.Circle(0, 0, 5, Leather);
    }

    private static void Rocket(Canvas c, double t)
    {
        // Over the eight frames the shake is 1 on even ones and -1 on odd ones. The flames are
        // drawn before the rocket so that its body covers their flat tops.
        var (shake, flame) = (t * 8 % 2 < 1 ? 1 : -1, 0.7 + 0.5 * Hop(t));
        c.At(shake - 4, 6 - 4 * Hop(t), 0.28, () =>
        {
            c.Path($"M -30 74 Q 0 {N(74 + 120 * flame)} 30 74 Z", Tone.Gold);
            c.Path($"M -16 74 Q 0 {N(74 + 66 * flame)} 16 74 Z", Tone.White);
            RocketJacket.Rocket(c);
        }, 18);
    }
}
