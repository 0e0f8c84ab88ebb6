namespace Tempolane.Figures;

/// <summary>Hair: a cap, tapered strands that end where the portrait's do, and the tails, buns and spikes of the style.</summary>
internal sealed partial class Hairdo(Sculpt sculpt, Skeleton skeleton, Hero hero)
{
    /// <summary>The share of its width that a strand has from the root to the tip.</summary>
    private static readonly (float Along, float Width)[] ShortStrand = [(0, 0.25f), (0.16f, 0.8f), (0.33f, 1), (0.51f, 1), (0.69f, 1), (0.86f, 0.66f), (1, 0)];
    private static readonly (float Along, float Width)[] LongStrand = [(0, 0.2f), (0.09f, 0.8f), (0.19f, 1), (0.3f, 1), (0.43f, 1), (0.6f, 1), (0.77f, 1), (0.92f, 0.8f), (1, 0)];

    /// <summary>Under a hat the strands start lower.</summary>
    private float Root => hero.Extra is Extra.Cap or Extra.PostCap ? -118 : Scalp.Crown + 1;

    public void Add()
    {
        sculpt.Follow("Head");

        // Lit mostly as one ball, so that the shadow is one clean shape.
        sculpt.Shading = (point, normal) => normal * 0.55f + Vector3.Normalize(point - Scalp.Centre with { Y = Math.Min(point.Y, Scalp.Centre.Y) });
        Cap();
        Fringe();
        Back();
        sculpt.Shading = null;
        Ornaments();
    }

    private static Paint Hair(Vector3 point, float brightness = 1) => new(new Vector4(brightness, brightness * 0.97f + 0.03f * brightness * brightness, 0.15f + brightness * 0.85f, 1), Atlas.OnHair(point));

    private void Cap()
    {
        var hairline = hero.Style is HairStyle.Swept or HairStyle.Braids ? -66 : -50;
        sculpt.Loft(
            Steps(0, 1, 7).Select(share => Sculpt.Around(14).Select(angle =>
            {
                var fromFront = Math.Min(angle, 360 - angle);
                var down = Scalp.Between(Scalp.Crown, hairline + (4 - hairline) * Smooth(35, 80, fromFront) + 88 * Smooth(88, 135, fromFront), share);
                return Scalp.Point(angle, down, (share == 1 ? -9 : -1) - 42 * Smooth(14, 115, down));
            })),
            (point, _, _) => Hair(point, 0.8f));
    }

    private void Fringe()
    {
        var (side, tips) = Pictures.Figures.Hair.Tips(hero.Style);
        var sweep = hero.Style switch { HairStyle.Swept => 34, HairStyle.Bob => 16, HairStyle.Messy => -14, _ => 0 };
        var angles = tips.Select(tip => Scalp.AngleOf(tip.X) * 1.06f).ToArray();
        foreach (var (i, (x, y)) in tips.Index())
        {
            var gap = Math.Max(i > 0 ? angles[i - 1] - angles[i] : 0, i + 1 < tips.Length ? angles[i] - angles[i + 1] : 0);

            // The eyes stay free.
            var down = Math.Abs(x) < 76 ? Math.Min((float)y - 2, 4) : (float)y;
            var parting = hero.Style is HairStyle.Long or HairStyle.Braids ? 0.55f : 0.9f;
            Strand(angles[i] * parting + sweep, angles[i], down, Math.Clamp(gap * 1.22f, 24, 35), share => 3 + i % 2 * 2 - 9 * Smooth(0.6f, 1, share));
        }

        foreach (var sign in Sides)
        {
            var down = (float)side + 22;
            Strand(sign * 82, sign * 74, down, 25, share => 4 + (hero.Style == HairStyle.Bob ? 12 * Smooth(0.2f, 0.6f, share) : 0) - (down > 60 ? 18 : 9) * Smooth(0.6f, 1, share), isLong: down > 60);
        }
    }

    private void Back()
    {
        // Where the strands end, the angle of the outermost, and how far they stand off at the ears and at their tips.
        var (end, first, bulge, flick) = hero.Style switch
        {
            HairStyle.Long => (300, 100, 10, 30),
            HairStyle.Straight => (212, 98, 8, 12),
            HairStyle.Bob => (122, 92, 22, -12),
            HairStyle.Messy => (100, 100, 6, 34),
            HairStyle.Spikes or HairStyle.Swept => (80, 114, 0, -14),
            HairStyle.Curls => (70, 114, 0, -20),
            _ => (92, 114, 2, -34),
        };
        if (end > 110)
        {
            var (left, right) = (Chain("HairBack", 1), Chain("HairBack", -1));
            sculpt.Bones = point => (point.X > 0 ? left : right)(point);
        }
        else if (hero.Style == HairStyle.Messy)
        {
            sculpt.Bones = skeleton.AddChain("HairBack", [P(0, -10, -40), P(0, 120, -40)], 7);
        }

        foreach (var (i, angle) in Steps(first, 360 - first, end > 110 ? 8 : 7).Index())
        {
            Strand(angle, angle, end - i % 2 * 10, end > 110 ? 38 : 34, share => 2 + i % 2 * 3 + bulge * Smooth(0.36f, 0.68f, share) + (flick - bulge) * Smooth(0.66f, 1.08f, share), isLong: end > 110);
        }

        sculpt.Follow("Head");

        Func<Vector3, Pull> Chain(string name, int side) =>
            skeleton.AddChain(Skeleton.Sided(name, side), end > 150 ? [P(side * 40, 30, -60), P(side * 40, 30 + end / 2f, -70), P(side * 40, 30 + end, -70)] : [P(side * 40, 0, -30), P(side * 40, 150, -30)], end > 150 ? 11 : 9, hangs: end > 150);
    }

    /// <summary>A strand with a ridge along its middle, from the crown down the scalp.</summary>
    /// <param name="halfWidth">At its widest.</param>
    /// <param name="lift">How far it stands off the scalp, by the share of its length.</param>
    private void Strand(float fromAngle, float toAngle, float tip, float halfWidth, Func<float, float> lift, bool isLong = false)
    {
        var profile = isLong ? LongStrand : ShortStrand;
        sculpt.Loft(
            profile.Select(step =>
            {
                var (angle, down) = (float.Lerp(fromAngle, toAngle, step.Along * (2 - step.Along)), Scalp.Between(Root, tip, step.Along));
                var spread = halfWidth * 0.5f * (step.Along < 0.5f ? 1 : step.Width);
                return (Vector3[])[Point(angle - spread, -2), Point(angle, 7 * step.Width), Point(angle + spread, -2)];

                Vector3 Point(float at, float ridge) => Drape(Scalp.Point(at, down, lift(step.Along) + (step.Width == 0 ? 2 : ridge)), tip);
            }),
            (point, row, column) => Hair(point, column == 1 || row == 0 ? 1 : 0.86f));
    }

    /// <summary>Long hair falls behind the shoulders.</summary>
    private Vector3 Drape(Vector3 point, float tip) =>
        tip < 150 ? point : point with { Z = float.Lerp(point.Z, (hero.Collar == Collar.Cape ? -60 : -44) + point.Z * 0.42f, Smooth(20, 150, -point.Y)) };
}
