/*
 * Adds the ornament that a hero's Extra selects to the body's sculpt: Add picks one method and
 * runs it, and a value it doesn't list adds nothing. Solids start out following the head bone, and
 * the parts that swing switch to a chain of their own, so the order of calls inside a method
 * decides which bones a solid gets. Matrix products read from left to right: the local shape or
 * offset first, its place on the head last.
 */
namespace Tempolane.Figures;

/// <summary>The one thing that nobody else wears, as simple solids.</summary>
internal sealed class Headgear(Sculpt sculpt, Skeleton skeleton, Hero hero)
{
    /// <summary>Lays the axis of a turned shape along +Z.</summary>
    private static readonly Matrix4x4 Outwards = At(default, nod: 90);

    private Tone Accent => hero.Accent;

    public void Add()
    {
        sculpt.Follow("Head");
        Action? add = hero.Extra switch
        {
            Extra.Goggles => Goggles,
            Extra.Stars => Stars,
            Extra.Cap => SailorCap,
            Extra.Sprout => Sprout,
            Extra.Headband => Headband,
            Extra.Glasses => Glasses,
            Extra.PostCap => PostCap,
            Extra.Headphones => Headphones,
            Extra.TopHat => TopHat,
            Extra.Bolt => Bolt,
            _ => null,
        };
        add?.Invoke();
    }

    /// <summary>
    /// Reaches length to both sides of its centre, so 35 gives a leaf 70 long. The squared sine
    /// narrows the tips: where the sine is 0.5, the half-width is 0.45 of width instead of an
    /// ellipse's 0.55.
    /// </summary>
    private static Vector2[] Leaf(float length, float width) =>
        [.. Sculpt.Around(10).Select(angle => new Vector2(Cos(angle) * length, Sin(angle) * MathF.Abs(Sin(angle)) * width * 0.4f + Sin(angle) * width * 0.7f))];

    /// <summary>A band around the hair, by its height in front and behind.</summary>
    private void Band(float front, float back, float halfHeight, Tone tone) => sculpt.Loft(
        new (float Down, float Lift)[] { (-halfHeight - 2, 2), (-halfHeight, 14), (halfHeight, 14), (halfHeight + 2, 2) }
            .Select(edge => Sculpt.Around(16).Select(angle => Scalp.Point(angle, float.Lerp(back, front, Cos(angle) / 2 + 0.5f) + edge.Down, edge.Lift))),
        (_, _, _) => tone);

    private void Goggles()
    {
        Band(-76, -24, 6, Tone.Ink);
        var glass = new Tone("#7fd8ff");
        foreach (var side in Sides)
        {
            var place = Scalp.Place(side * 20, -76, 10);
            // Two rings of equal radius and height but different tones make a hard colour edge;
            // with one ring the tone would fade across the next section.
            sculpt.Lathe(Outwards * place, 14, new(30, 0, Tone.Ink), new(28, 14, Tone.Ink), new(28, 14, Tone.Gold), new(19, 17, Tone.Gold), new(19, 17, glass.Mix(Tone.Ink, 0.15)), new(0, 19, glass.Light));
            sculpt.Cushion(At(new Vector3(-5, 6, 20), tilt: -40) * place, Leaf(8, 2.5f), 1, Tone.White);
        }
    }

    private void Stars()
    {
        Star(Scalp.Place(44, -58, 15, tilt: 12), 27, Tone.Gold);
        Star(Scalp.Place(66, -22, 14, tilt: -10), 15, Tone.White);
        Star(Scalp.Place(20, -88, 14), 13, Accent);

        // Odd corners lie at half the radius, so ten corners make five points: radius 27 has its
        // inner corners at 13.5.
        void Star(Matrix4x4 place, float radius, Tone tone) =>
            sculpt.Cushion(place, Sculpt.Around(10).Select((angle, i) => new Vector2(Sin(angle), Cos(angle)) * radius * (1 - i % 2 * 0.5f)), radius * 0.3f, tone);
    }

    private void SailorCap()
    {
        // The scale acts before the tilt, along the cap's own axes. Visor and ball build on the
        // same place, so they move with the cap.
        var place = Scale(1.02f, 1, 1.05f) * At(P(0, -52, -10), nod: -11);
        sculpt.Lathe(place, 18, new(90, 0, Accent.Deep), new(108, 0, Accent), new(106, 24, Accent), new(106, 24, Tone.White), new(118, 46, Tone.White), new(119, 68, Tone.White), new(102, 93, Tone.White), new(60, 111, Tone.White), new(0, 116, Tone.White));
        Visor(place, Tone.Night);
        sculpt.Ball(Scale(14, 14, 6) * At(new Vector3(0, 24, 108)) * place, Tone.Gold, 8, 4);
    }

    private void PostCap()
    {
        var (place, cloth) = (Scale(1.03f, 1, 1.06f) * At(P(0, -58, -9), nod: -11), hero.Outfit);
        sculpt.Lathe(place, 18, new(88, 0, cloth.Deep), new(106, 0, cloth.Dark), new(105, 18, cloth.Dark), new(105, 18, cloth), new(101, 62, cloth), new(84, 90, cloth), new(48, 104, cloth.Mix(cloth.Light, 0.5)), new(0, 107, cloth.Mix(cloth.Light, 0.5)));
        Visor(place, cloth.Dark);
        var badge = At(new Vector3(0, 42, 105), nod: -6) * place;
        sculpt.Cushion(badge, [new(-21, 14), new(21, 14), new(21, -14), new(-21, -14)], 2, Accent);
        sculpt.Cushion(At(new Vector3(0, 8, 2)) * badge, [new(-19, 5), new(19, 5), new(0, -9)], 2, Accent.Dark);
    }

    private void Visor(Matrix4x4 hat, Tone tone) => sculpt.Loft(
        Steps(-72, 72, 9).Select(angle =>
        {
            // At 72 degrees the cosine is that of 90, so the reach falls from 38 in front to zero
            // at both ends. Max keeps a rounding error below zero from making the root NaN.
            var reach = 38 * MathF.Sqrt(Math.Max(0, Cos(angle * 1.25f)));
            return new (float Radius, float Height)[] { (100, 7), (104 + reach, -reach * 0.5f), (100, -2) }
                .Select(edge => Vector3.Transform(new Vector3(Sin(angle) * edge.Radius, edge.Height, Cos(angle) * edge.Radius), hat));
        }),
        (_, _, _) => tone);

    private void Sprout()
    {
        // Set before the first solid, so that stem and leaves all swing together.
        sculpt.Bones = skeleton.AddChain("Sprout", [P(0, -140), P(0, -200)], 28);
        sculpt.Tube([P(0, -128), P(4, -164), P(0, -190)], [6, 5, 4], 4, (_, _, _) => new Tone("#4d7a2a"));
        sculpt.Cushion(At(P(-33, -196), nod: -25, turn: 20, tilt: 14), Leaf(35, 17), 6, new Tone("#8fd14f"));
        sculpt.Cushion(At(P(36, -202), nod: -25, turn: 20, tilt: 160), Leaf(38, 18), 6, new Tone("#6fb53a"));
    }

    private void Headband()
    {
        Band(-62, -22, 12, Accent);
        var knot = Scalp.Point(96, -42, 18);
        sculpt.Ball(Scale(14, 15, 15) * At(knot), Accent.Dark, 6, 4);
        // Must come after the band and the knot, which stay fixed to the head; only the two ribbon
        // ends swing, starting from the knot.
        sculpt.Bones = skeleton.AddChain("Ribbon", [knot, knot + new Vector3(56, 0, 0)], 30);
        sculpt.Cushion(At(knot + new Vector3(28, 15, -4), turn: 15, tilt: -32), Leaf(28, 12), 6, Accent);
        sculpt.Cushion(At(knot + new Vector3(28, -14, -4), turn: 15, tilt: 30), Leaf(28, 12), 6, Accent.Dark);
    }

    private void Glasses()
    {
        var frame = Accent.Dark;
        foreach (var side in Sides)
        {
            sculpt.Lathe(Outwards * At(Skull.Front(side * 42, 25, 10), turn: side * 16), 18, new(30, 0, frame), new(33, 4, frame), new(36.5f, 0, frame), new(30, 0, frame));
            sculpt.Tube([P(side * 74, 20, 77), P(side * 91, 15, 44), P(side * 96, 12, 0)], [2.5f, 2.5f, 2.5f], 3, (_, _, _) => frame);
        }

        sculpt.Tube([P(-11, 21, 95), P(0, 17, 96), P(11, 21, 95)], [2.5f, 2.5f, 2.5f], 3, (_, _, _) => frame);
    }

    private void Headphones()
    {
        // The number of widths sets the rows along the tube and needn't match the path: thirteen
        // widths run over nine points.
        sculpt.Tube([.. Steps(-96, 96, 9).Select(angle => P(Sin(angle) * 119, -10 - Cos(angle) * 139, -2))], [.. Enumerable.Repeat(6f, 13)], 4, (_, _, column) => column == 0 ? Accent : Tone.Ink, flatness: 2.2f);
        foreach (var side in Sides)
        {
            // The stretch comes before the tilt that lays the axis sideways, so it ends up
            // vertical: a radius of 34 reaches 39 up and down but 34 to front and back.
            sculpt.Lathe(Scale(1.15f, 1, 1) * At(P(side * 96, 26, 0), tilt: side * 90), 12, new(28, 0, Tone.Ink), new(34, 14, Tone.Ink), new(29, 29, Tone.Ink), new(29, 29, Accent), new(19, 36, Accent), new(0, 38, Accent.Light));
        }
    }

    private void TopHat()
    {
        var place = At(P(44, -128, 6), nod: 4, tilt: 20);
        var felt = Tone.Ink.Mix(Tone.White, 0.08);
        // The chain runs along the tilted hat: 26 sideways on 72 upwards is about 20 degrees, the
        // tilt of its place. Change both together.
        sculpt.Bones = skeleton.AddChain("Hat", [P(42, -122, 6), P(68, -194, 10)], 8);
        sculpt.Lathe(place, 10, new(0, -6, felt), new(54, 2, felt), new(30, 6, felt), new(30, 6, Accent), new(31, 26, Accent), new(31, 26, felt), new(37, 70, felt), new(0, 73, felt.Light));
    }

    private void Bolt()
    {
        var place = Scalp.Place(42, -48, 20);
        foreach (var (tone, size, lift) in new[] { (Tone.Ink, 1.25f, 0f), (Accent, 1f, 3f) })
        {
            // The larger ink copy lies 3 beneath the accent one and shows as an outline. Depth
            // isn't scaled, so both are equally thick.
            sculpt.Cushion(Scale(size, size, 1) * At(new Vector3(0, 0, lift)) * place, [new(-8, 36), new(22, 40), new(8, 9), new(27, 9), new(-14, -44), new(-5, -9), new(-23, -9)], 3, tone);
        }
    }
}
