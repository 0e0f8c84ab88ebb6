/*
 * Builds bending arms and legs from three joints each. Draw fixes the shoulder or hip by side,
 * which is -1 or 1, takes the other joints from the Arm or Leg, and has Limb turn them into one
 * closed outline that serves as cloth, as clip and, in a narrower copy, as shade. Hands and shoes
 * are drawn in their own coordinates and placed, turned and mirrored by Canvas.At. An arm goes
 * hand first with the sleeve over it; a leg goes trouser first with the shoe over it.
 */
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Figures;

/// <summary>Arms, hands and legs that bend, for figures that stand as they like.</summary>
internal static class Limbs
{
    public static void Draw(Canvas canvas, Hero hero, Arm arm, int side)
    {
        var (shoulder, elbow, wrist) = ((X: side * 50.0, Y: 152.0), (X: arm.ElbowX, Y: arm.ElbowY), (X: arm.WristX, Y: arm.WristY));
        // Canvas y grows downwards and a hand is drawn pointing up, hence the added 90: a forearm
        // straight down gives 90 + 90 = 180 and turns the hand over, one straight up gives -90 +
        // 90 = 0.
        var angle = Math.Atan2(wrist.Y - elbow.Y, wrist.X - elbow.X) * 180 / Math.PI + 90;
        canvas.At(wrist.X, wrist.Y, 1, () => Hand(canvas, hero, arm.Grip), angle, flip: side < 0);

        var sleeve = Limb(shoulder, elbow, wrist, 21, 22, 25);
        canvas.Path(sleeve, canvas.Fade(hero.Outfit.Mix(Tone.White, 0.12), hero.Outfit.Mix(Tone.Night, 0.2)));
        // A thinner copy of the sleeve, moved 9 towards the body and 13 down, makes the shade; the
        // clip keeps it within the cloth.
        canvas.Inside(sleeve, () => canvas.At(side * -9, 13, 1, () => canvas.Path(Limb(shoulder, elbow, wrist, 12, 11, 12), hero.Outfit.Dark, opacity: 0.45)));
        // The cuff comes last to cover the seam between hand and sleeve. It is symmetrical, so it
        // needs the angle but no flip.
        canvas.At(wrist.X, wrist.Y, 1, () => canvas.Line("M -20 2 Q 0 -4 20 2", hero.Accent, 10), angle);
    }

    public static void Draw(Canvas canvas, Hero hero, Leg leg, int side)
    {
        var (hip, knee, ankle) = ((X: side * 34.0, Y: 284.0), (X: leg.KneeX, Y: 356.0), (X: leg.AnkleX, Y: leg.AnkleY + 4));
        var cloth = hero.Legwear;
        var trouser = Limb(hip, knee, ankle, 32, 25, 20);
        canvas.Path(trouser, canvas.Fade(cloth.Dark, cloth));
        canvas.Inside(trouser, () => canvas.At(side * -13, 0, 1, () => canvas.Path(Limb(hip, knee, ankle, 18, 12, 10), cloth.Dark, opacity: 0.5)));
        // The turn has the opposite sign on each side, so that one Toes value gives mirrored feet.
        canvas.At(ankle.X, ankle.Y, 1, () =>
        {
            canvas.Path("M -25 -14 Q 0 -20 25 -14 L 25 4 C 30 16 54 16 54 38 L -27 38 C -29 20 -27 4 -25 -14 Z", canvas.Fade(hero.Accent.Mix(Tone.Night, 0.12), hero.Accent.Mix(Tone.Night, 0.42)));
            canvas.Line("M -23 -11 Q 0 -17 23 -11", hero.Accent.Light, 8);
            canvas.Line("M -24 38 L 51 38", Tone.White, 7);
        }, side * -leg.Toes, flip: side < 0);
    }

    /// <summary>A hand with its wrist at the origin, pointing up; its thumb lies on the left.</summary>
    private static void Hand(Canvas canvas, Hero hero, Grip grip)
    {
        var (skin, shade) = (hero.Skin, Face.Shade(hero));
        // Drawn first so that the palm, which spans -33 to 3 when closed, covers the handle.
        Thing(canvas, hero, grip);
        // Rest and the grips that hold something give an empty string, and then no finger is
        // drawn.
        var fingers = grip switch
        {
            Grip.Open => "M -10 -22 L -15 -41 M -1 -24 L -2 -46 M 8 -23 L 11 -43 M 14 -16 L 22 -33",
            Grip.Point => "M -5 -20 L -7 -50",
            Grip.Victory => "M -5 -20 L -14 -47 M 5 -20 L 11 -48",
            _ => "",
        };
        if (fingers.Length > 0)
        {
            canvas.Line(fingers, skin, 10.5);
        }

        if (grip == Grip.Rest)
        {
            canvas.Path("M -15 4 C -20 -14 -14 -36 2 -38 C 18 -36 20 -14 15 4 Z", skin);
        }
        else
        {
            canvas.Circle(0, -15, 18, skin);
        }

        // An open hand gets a thumb in skin tone that sticks out; any other grip gets a thin
        // shaded crease instead.
        canvas.Line(grip == Grip.Open ? "M -11 -9 L -25 -20" : "M -13 -6 Q -15 -17 -5 -20", grip == Grip.Open ? skin : shade, grip == Grip.Open ? 10 : 4);
    }

    /// <summary>What a hero does not like to put down.</summary>
    private static void Thing(Canvas canvas, Hero hero, Grip grip)
    {
        switch (grip)
        {
            case Grip.Microphone:
                canvas.Line("M 0 10 L 0 -34", Tone.Ink, 12);
                canvas.Circle(0, -46, 17, canvas.Fade(Tone.Gold.Light, Tone.Gold.Dark), Tone.Ink, 4);
                break;
            case Grip.Sparkler:
                canvas.Line("M 0 0 L 0 -66", Tone.Ink, 5);
                canvas.Circle(0, -72, 46, canvas.Glow(Tone.Gold, new Tone("#ff8a3d"), 0.8));
                Shapes.Star(canvas, 0, -72, 34, Tone.Gold, 8, 0.32);
                Shapes.Star(canvas, 0, -72, 17, Tone.White, 8, 0.4);
                break;
            case Grip.Star:
                canvas.Circle(0, -62, 50, canvas.Glow(Tone.Gold, hero.Accent, 0.75));
                Shapes.Star(canvas, 0, -62, 27, Tone.Gold);
                break;
            case Grip.Letter:
                canvas.At(4, -44, 1, () =>
                {
                    canvas.Box(-34, -22, 68, 46, 6, canvas.Fade(Tone.White, new Tone("#f1dcc0")));
                    canvas.Line("M -30 -17 L 0 6 L 30 -17", new Tone("#d9b98f"), 4);
                    canvas.Circle(0, 5, 8, new Tone("#e0523f"));
                }, 14);
                break;
            case Grip.Ladle:
                canvas.Line("M 0 12 L 0 -64", new Tone("#8a5a34"), 9);
                canvas.Path("M -25 -82 L 25 -82 C 25 -52 -25 -52 -25 -82 Z", canvas.Fade(new Tone("#f2f0ff"), new Tone("#9c97c4")));
                canvas.Ellipse(0, -82, 25, 7, new Tone("#ffb35c"), new Tone("#c9c5e6"), 3);
                break;
            case Grip.Wand:
                canvas.Line("M 0 12 L 0 -60", Tone.Night, 8);
                canvas.Line("M 0 -52 L 0 -62", Tone.White, 9);
                canvas.Circle(0, -72, 34, canvas.Glow(hero.Accent.Light, hero.Accent, 0.8));
                Shapes.Star(canvas, 0, -74, 18, Tone.White, 4, 0.3);
                break;
            case Grip.Flower:
                canvas.Line("M 0 14 Q 5 -24 0 -54", new Tone("#4d7a2a"), 6);
                for (var i = 0; i < 6; i++)
                {
                    // Petals lie 17 above the centre and are turned about it by 0 to 300 degrees;
                    // the gold disc then hides their inner ends.
                    canvas.At(0, -62, 1, () => canvas.Ellipse(0, -17, 10, 14, new Tone(i % 2 == 0 ? "#ff9db5" : "#ffc3d0")), i * 60);
                }

                canvas.Circle(0, -62, 10, Tone.Gold);
                break;
            case Grip.Spanner:
                canvas.Path("M -7 14 L -7 -48 C -24 -58 -24 -80 -10 -90 L -10 -72 L 10 -72 L 10 -90 C 24 -80 24 -58 7 -48 L 7 14 Z", canvas.Fade(new Tone("#eceaff"), new Tone("#8f89bd")));
                break;
        }
    }

    /// <summary>A tapered tube along three points, given half its width at each.</summary>
    private static string Limb((double X, double Y) from, (double X, double Y) over, (double X, double Y) to, double start, double middle, double end)
    {
        const int steps = 8;
        // The curve goes nearly through its middle point: a bend, not an arc.
        var bend = (X: over.X * 1.7 - (from.X + to.X) * 0.35, Y: over.Y * 1.7 - (from.Y + to.Y) * 0.35);
        var (there, back) = (new List<string>(), new List<string>());
        for (var i = 0; i <= steps; i++)
        {
            var t = (double)i / steps;
            // The weights sum to 1 and blend the widths too, so the middle width is only
            // approached: 32, 25 and 20 give 8 + 12.5 + 5 = 25.5 halfway.
            var (a, b, c) = ((1 - t) * (1 - t), 2 * t * (1 - t), t * t);
            var (x, y) = (a * from.X + b * bend.X + c * to.X, a * from.Y + b * bend.Y + c * to.Y);
            var (dx, dy) = ((1 - t) * (bend.X - from.X) + t * (to.X - bend.X), (1 - t) * (bend.Y - from.Y) + t * (to.Y - bend.Y));
            // Half the width divided by the length of the direction (dx, dy), so that multiplying
            // by dx and dy below gives a sideways step of that width. The floor of 0.001 avoids
            // dividing by zero where points coincide.
            var half = (a * start + b * middle + c * end) / Math.Max(0.001, Math.Sqrt(dx * dx + dy * dy));
            there.Add($"{N(x - dy * half)} {N(y + dx * half)}");
            // Inserted at the front, so the second edge runs from end to start and the 18 joined
            // points go round the outline in one direction.
            back.Insert(0, $"{N(x + dy * half)} {N(y - dx * half)}");
        }

        // Round where it begins: a shoulder or a hip.
        return $"M {string.Join(" L ", there)} L {string.Join(" L ", back)} A {N(start)} {N(start)} 0 0 0 {there[0]} Z";
    }
}
