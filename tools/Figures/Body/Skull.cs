namespace Tempolane.Figures;

/// <summary>The bare head: the outline of the portrait with fuller cheeks, flat in front so that the face reads from all sides.</summary>
internal static class Skull
{
    private const float Squareness = 2.35f;
    private const float Top = -112;
    private const float Chin = 108;
    private const float Widest = 6;

    public static void Add(Sculpt sculpt, Hero hero)
    {
        var shade = Face.Shade(hero);
        float[] heights = [-74, -42, -14, 16, 42, 63, 80, 94, 104, Chin];

        // The face is lit as one plane: a shadow across the eyes would age it.
        sculpt.Shading = (point, normal) => normal + new Vector3(0, 1.3f, 1.5f) * Smooth(-30, 50, point.Z);
        sculpt.Loft(heights.Select(down => Sculpt.Around(20).Select(angle => Surface(angle, down))), (point, _, _) => hero.Skin.Mix(shade, 0.85 * Smooth(6, -42, -point.Y)));
        sculpt.Shading = null;
        foreach (var side in Sides)
        {
            var place = Scale(1, 1, 1.4f) * At(P(side * 94, 30, 4), nod: 90, turn: side * 28);
            sculpt.Lathe(place, 7, new(0, -7, hero.Skin), new(13, -1, hero.Skin), new(10, 6, hero.Skin), new(0, 4, shade));
        }

        sculpt.Bones = point => new Pull("Head", "Chest", Smooth(96, 132, -point.Y));
        sculpt.Lathe(At(P(0, 0, -2)), 7, new(21, -88, shade), new(19, -116, shade), new(24, -136, hero.Skin));
    }

    /// <summary>The point of the face that the portrait shows at (x, down).</summary>
    public static Vector3 Front(float x, float down, float lift)
    {
        var (width, depth, centre) = Section(down);
        return P(x, down, centre + lift + depth * MathF.Pow(Math.Max(0, 1 - MathF.Pow(Math.Abs(x) / width, Squareness)), 1 / Squareness));
    }

    public static Vector3 Surface(float angle, float down)
    {
        var (width, depth, centre) = Section(down);
        var power = Cos(angle) > 0 ? Squareness : 2;
        var reach = MathF.Pow(MathF.Pow(Math.Abs(Sin(angle)), power) + MathF.Pow(Math.Abs(Cos(angle)), power), -1 / power);
        return P(Sin(angle) * reach * width, down, centre + Cos(angle) * reach * depth);
    }

    private static (float Width, float Depth, float Centre) Section(float down)
    {
        var (share, power) = down < Widest ? ((Widest - down) / (Widest - Top), 2.1f) : ((down - Widest) / (Chin - Widest), 2.2f);
        var size = MathF.Pow(Math.Max(0, 1 - MathF.Pow(share, power)), 1 / power);
        return (91 * size, 82 * size, 24 * Smooth(10, 125, down));
    }
}
