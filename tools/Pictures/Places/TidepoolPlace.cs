/*
 * Draws a harbour at night as a skyline, four props and a floor, and Art bundles them for
 * PlaceArt. Lighthouse, Mast and SailBoat are each drawn upwards from a foot at 0, 0, and Skyline
 * places them with At, scaling the boats to suggest distance. The beams and the signal rings
 * depend on brush.IsLight, while the solid shapes are sent to the brush in either case. The props
 * use their own larger drawings instead of these three.
 */
using static Tempolane.Pictures.Places.PlaceParts;

namespace Tempolane.Pictures.Places;

/// <summary>A harbour that listens to the sea: a lighthouse, a mast that sends rings of light, boats at anchor.</summary>
internal static class TidepoolPlace
{
    private static readonly Tone Rock = new("#0c3a4c"), Hull = new("#a8504e"), Sail = new("#7fb8b0"), Lamp = new("#ffdf9a"), Wave = new("#5ff0d8");

    /// <summary>
    /// Crescent takes a tone as well as the brush, so a lambda fits it to the one-argument form of
    /// the other props.
    /// </summary>
    public static PlaceArt Art => new("Tidepool", Skyline, [BoatHouse, Boat, Buoy, b => Crescent(b, new("#d8fff2"))], Floor);

    private static void Skyline(PlaceBrush brush)
    {
        Hills(brush, new("#17606c"), new("#1f7a7c"), 34, 26, 2);
        Hills(brush, Rock, new("#146068"), 12, 22, 5);
        brush.At(1420, 288, 1, () => Lighthouse(brush));
        brush.At(470, 288, 1, () => Mast(brush));
        foreach (var (x, height) in new[] { (150, 34), (214, 46), (282, 38), (640, 40), (706, 30), (1180, 42), (1246, 34), (1620, 36), (1690, 48), (1760, 32) })
        {
            House(brush, x, 284, 60, height, Roof.Gable, new("#1a5060"), new("#7a4048"), Lamp, 15);
        }

        foreach (var (x, size) in new[] { (60, 0.8), (860, 1.1), (1010, 0.7), (1860, 0.7) })
        {
            brush.At(x, 286, size, () => SailBoat(brush));
        }

        // The strip of water comes last to cover the feet of the houses at 284 and the bottoms of
        // the boats at 286.
        brush.Box(0, 280, PlaceArt.Width, 8, new("#1c6a70"));
    }

    public static void Lighthouse(PlaceBrush brush)
    {
        brush.Solid("M -120 0 Q -80 -34 -30 -40 H 34 Q 90 -30 130 0 Z", Rock);
        brush.Solid("M -24 -36 L -15 -176 H 15 L 24 -36 Z", new("#8fb0b0"));
        // Both stripes are fitted to the tower's taper, from a half width of 24 at -36 to 15 at
        // -176. At -76 that is 24 - 9 * 40 / 140, about 21.4, hence 21.5 here.
        brush.Solid("M -21.500 -76 L -19 -112 H 19 L 21.500 -76 Z", Hull);
        brush.Solid("M -17.500 -136 L -15.500 -160 H 15.500 L 17.500 -136 Z", Hull);
        brush.Box(-22, -182, 44, 7, Rock);
        brush.Lamp("M -12 -206 H 12 V -182 H -12 Z", Lamp, 0.7);
        brush.Solid("M -17 -205 Q 0 -234 17 -205 Z", Hull);
        if (brush.IsLight)
        {
            brush.Glow(0, -194, 90, Lamp, 0.7);
            // Each beam is 6 high at the lantern and 80 high at 420 away, and the second path
            // mirrors the first.
            brush.Ray("M 0 -197 L -420 -230 V -150 L 0 -191 Z", Lamp.Mix(new("#000000"), 0.5), angle: 0);
            brush.Ray("M 0 -197 L 420 -230 V -150 L 0 -191 Z", Lamp.Mix(new("#000000"), 0.5), angle: 180);
        }
    }

    public static void Mast(PlaceBrush brush)
    {
        brush.Line("M -34 0 L 0 -206 L 34 0 M -27 -42 L 22 -72 L -17 -102 L 12 -132 M 27 -42 L -22 -72 L 17 -102 L -12 -132", new("#2a8088"), 4.5);
        // Because IsLight is part of the condition, no ring is drawn when it is false.
        for (var i = 1; i < 5 && brush.IsLight; i++)
        {
            // Ring i meets its arc ends 24i out and 12i up and down, a distance of about 26.8i
            // from the mast top. The radius of 27i therefore makes the four rings nearly
            // concentric there, while their lines thin from 5 to 2.
            brush.LampLine($"M {-i * 24} {-206 - i * 12} A {i * 27} {i * 27} 0 0 0 {-i * 24} {-206 + i * 12} M {i * 24} {-206 - i * 12} A {i * 27} {i * 27} 0 0 1 {i * 24} {-206 + i * 12}", Wave, 6 - i, 0.1 + i * 0.16);
        }

        brush.LampBall(0, -208, 7, new("#ff8f7a"), 0.5, 50);
    }

    public static void SailBoat(PlaceBrush brush)
    {
        brush.Line("M 0 -12 V -112", Rock, 4);
        brush.Solid("M 5 -108 Q 56 -60 50 -22 H 5 Z", Sail);
        brush.Solid("M -5 -98 Q -36 -56 -34 -22 H -5 Z", Sail.Dark);
        // The hull is drawn after the mast so that it covers the mast's foot at -12.
        brush.Solid("M -50 -16 H 58 L 40 2 H -36 Z", Hull);
        brush.LampBall(0, -116, 5, Lamp, 0.5, 26);
    }

    private static void BoatHouse(PlaceBrush brush)
    {
        // The piles start at 318, inside the deck that spans 310 to 324 and is drawn over them, so
        // no gap can show between the two.
        brush.Line("M 88 384 V 318 M 150 384 V 318 M 234 384 V 318 M 296 384 V 318", new("#0c2c3a"), 11);
        brush.Box(58, 310, 268, 14, new("#5a4a4c"));
        House(brush, 192, 312, 196, 100, Roof.Gable, new("#1f6670"), new("#8a464c"), Lamp, 44, 1);
        Garland(brush, 60, 250, 326, 250, 14, 7, 7, Rock, Lamp, Wave);
    }

    private static void Boat(PlaceBrush brush)
    {
        brush.Box(212, 128, 9, 190, new("#3a4a50"));
        brush.Line("M 216 134 L 70 300 M 216 134 L 330 304", new("#2a6a74"), 3);
        // The hull follows the mast and the stays because it has to hide their lower ends.
        brush.Solid("M 42 296 Q 192 320 346 288 L 312 372 H 88 Z", Hull);
        brush.Mark("M 46 306 Q 192 330 343 299 L 338 312 Q 192 342 52 318 Z", new("#e8c8b0"));
        brush.Box(116, 236, 84, 68, new("#8fb0b0"), 6);
        brush.Lamp("M 126 248 h 28 v 24 h -28 z M 162 248 h 28 v 24 h -28 z", Lamp);
        brush.Box(106, 226, 104, 13, new("#24606a"), 5);
        brush.LampBall(216, 126, 10, Lamp, 0.5, 62);
        // The garland starts near the masthead and runs close to the right-hand stay, so it should
        // move if the mast does.
        Garland(brush, 216, 140, 330, 296, 18, 5, 6, Rock, Lamp, Wave);
    }

    private static void Buoy(PlaceBrush brush)
    {
        brush.Solid("M 116 384 Q 124 338 152 326 H 232 Q 260 338 268 384 Z", Hull);
        brush.Line("M 152 328 L 178 176 M 232 328 L 206 176 M 160 284 L 224 284 M 168 232 L 216 232", new("#4a7a80"), 10);
        brush.Box(160, 166, 64, 12, new("#24505c"), 4);
        brush.Lamp("M 168 106 H 216 V 166 H 168 Z", Wave, 0.4);
        brush.Solid("M 158 108 Q 192 66 226 108 Z", Hull);
        // The glow comes after the lantern and its cap, so its light spreads over both.
        brush.Glow(192, 136, 136, Wave, 0.6);
    }

    /// <summary>
    /// One value, pick, sets the length, thickness and strength of a ripple. At 0.5 it is 38 long
    /// and 3 thick with strength 0.37, and the control point at 19, half the length, keeps the
    /// crest in the middle.
    /// </summary>
    private static void Floor(Canvas canvas) => PlaceParts.Floor(canvas, new("#0a3040"), 46, 4, (_, _, pick) =>
        canvas.Line($"M 0 0 q {10 + pick * 18:0} -8 {20 + pick * 36:0} 0", new Tone("#3fb0a8"), 2 + pick * 2, 0.22 + pick * 0.3));
}
