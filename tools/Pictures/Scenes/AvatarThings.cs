/*
 * Holds the drawings of eight things as a list of actions, each painting onto the canvas it is
 * given in coordinates of its own. AvatarParts picks them by index, then scales, moves and tilts
 * them for a bone, and runs through the same list for the icons. Within a drawing, later shapes
 * cover earlier ones.
 */
using Tempolane.Pictures.Figures;

namespace Tempolane.Pictures.Scenes;

/// <summary>What avatars hold, carry and stand beside, each drawn around its middle.</summary>
internal static class AvatarThings
{
    private static readonly Tone Gold = Tone.Gold;

    /// <summary>
    /// The order is fixed by the indices in AvatarParts. A ninth entry would get an icon by itself,
    /// but no wearable part until one is added there.
    /// </summary>
    public static readonly Action<Canvas>[] All =
    [
        canvas => canvas.Path("M -64 -70 L -74 -150 L -38 -116 L 0 -166 L 38 -116 L 74 -150 L 64 -70 C 30 -88 -30 -88 -64 -70 Z", canvas.Fade(Gold.Light, Gold.Dark), Tone.White, 5),
        canvas => Extras.Headphones(canvas, new Tone("#ff7a9a")),
        canvas =>
        {
            // The tip at (0, 70) is the end that is held, and AvatarParts places the fan by it.
            canvas.Path("M 0 70 L -76 -20 C -60 -84 60 -84 76 -20 Z", canvas.Fade(new Tone("#ff9a7a"), new Tone("#d9405f")), Tone.White, 5);
            canvas.Path("M -62 -3 C -46 -48 46 -48 62 -3 L 50 11 C 34 -22 -34 -22 -50 11 Z", Tone.Gold, opacity: 0.85);
            // The four ribs spread from one point near the tip and come last, so that they cross
            // the gold band.
            canvas.Line("M 0 62 L -40 -40 M 0 62 L -14 -56 M 0 62 L 14 -56 M 0 62 L 40 -40", Tone.White, 3, 0.6);
        },
        canvas =>
        {
            // The stick ends at -30, where the stars around -44 cover its end; its foot at 70
            // matches the fan's.
            canvas.Line("M 0 70 L 0 -30", Tone.Ink, 7);
            Shapes.Star(canvas, 0, -44, 52, Gold, 9, 0.35);
            Shapes.Star(canvas, 0, -44, 24, Tone.White, 7, 0.4);
        },
        canvas =>
        {
            foreach (var side in (int[])[-1, 1])
            {
                // Only the right wing is described. The left is the same drawing flipped about x =
                // 0, where both meet.
                canvas.At(0, 0, 1, () =>
                {
                    canvas.Path("M 0 40 C 30 -80 150 -130 196 -84 C 222 -40 160 20 0 40 Z", canvas.Fade(new Tone("#fff4ff"), new Tone("#b9a2ff"), 40), Tone.White, 5);
                    canvas.Path("M 0 40 C 80 20 170 40 160 92 C 140 130 50 100 0 40 Z", canvas.Fade(new Tone("#ffd3ec"), new Tone("#a98cf0"), 40), Tone.White, 5);
                    canvas.Line("M 30 18 C 70 -40 120 -70 168 -70 M 40 26 C 90 0 130 -14 170 -30 M 36 48 C 80 50 110 62 136 86", Tone.White, 4, 0.7);
                    canvas.Circle(166, -52, 9, Tone.Gold, opacity: 0.9);
                    canvas.Circle(134, 82, 7, Tone.Gold, opacity: 0.9);
                }, flip: side < 0);
            }
        },
        canvas =>
        {
            // The pole bends to (110, -120), and the lantern hangs below that end at the same x.
            canvas.Line("M -60 140 L 60 -140 L 110 -120", Tone.Ink, 9);
            Shapes.Lantern(canvas, 110, -40, 70, new Tone("#ff8a5a"));
        },
        canvas =>
        {
            // The flat base at 40 is what stands on the floor. Head, ears and eyes follow the body
            // so that they lie over it.
            canvas.Path("M -90 40 C -100 -30 -30 -60 20 -46 C 80 -40 104 0 92 40 Z", canvas.Fade(new Tone("#8a8fb0"), new Tone("#4f5478")));
            canvas.Circle(-62, 8, 33, new Tone("#8a8fb0"));
            canvas.Path("M -92 -6 L -92 -40 L -68 -22 Z M -34 -8 L -32 -40 L -56 -23 Z", new Tone("#6b7095"));
            canvas.Line("M -80 8 Q -73 14 -66 8 M -56 8 Q -49 14 -42 8", Tone.Ink, 4);
            canvas.Line("M 88 34 C 130 30 120 -10 96 0", new Tone("#6b7095"), 15);
        },
        canvas =>
        {
            // The cabinet reaches from -70 to 50, and its lower edge is the one set on the floor.
            canvas.Box(-50, -70, 100, 120, 14, canvas.Fade(new Tone("#4a3a8a"), Tone.Night), Tone.White, 5);
            canvas.Circle(0, 10, 31, new Tone("#8a7fb8"), Tone.White, 5);
            canvas.Circle(0, 10, 12, Tone.Night);
            canvas.Circle(0, -42, 13, Gold);
        },
    ];
}
