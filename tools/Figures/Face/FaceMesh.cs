namespace Tempolane.Figures;

/// <summary>
/// Eyes, brows, nose, mouth and cheeks as thin strips just above the skin. Every look has the same strips, so each can be a blend shape.
/// The face shader paints irises and tongue by their place, so the lids cover an iris instead of squashing it.
/// </summary>
internal sealed class FaceMesh(Hero hero)
{
    private const float EyeX = 42;
    private const float EyeY = 27;
    private const float EyeHalfWidth = 22;
    private const float MouthY = 72;

    private Sculpt _sculpt = new();

    /// <summary>What the shader paints on a strip; it travels in the texture coordinate.</summary>
    private enum Kind { Line, EyeWhite, Mouth, Cheek }

    /// <summary>How far the outer corners of the eyes rise, and how long the lashes are.</summary>
    private (float Tilt, float Lash) Character => hero.Style switch
    {
        HairStyle.Curls or HairStyle.Messy => (-1, 2),
        HairStyle.Swept or HairStyle.Spikes => (3, 2),
        HairStyle.Long or HairStyle.Braids => (-0.5f, 8),
        HairStyle.Straight or HairStyle.HighTail => (3, 8),
        _ => (1, 6),
    };

    public Sculpt Build(Look look)
    {
        _sculpt = new Sculpt();
        foreach (var side in Sides)
        {
            Strip(Kind.Cheek, new Tone("#ff7a6b"), 5, u => (new(side * (53 + u * 21), 46), new(side * (50 + u * 20), 70)), side);
            AddEye(side, (side > 0 ? look.LeftEye : look.RightEye) ?? new());
            AddBrow(side, (side > 0 ? look.LeftBrow : look.RightBrow) ?? new());
        }

        Stroke(Face.Shade(hero).Mix(Tone.Night, 0.12), 4, u => new(u * 4, 54 + 2 * Round(u)), u => 0.4f + 1.2f * Round(u), 1);
        AddMouth(look.Mouth ?? new());
        return _sculpt;
    }

    private static float Round(float u) => MathF.Sqrt(Math.Max(0, 1 - u * u));

    private void AddEye(int side, Eye eye)
    {
        var (tilt, lashLength) = Character;
        var lash = hero.Hair.Mix(Tone.Night, 0.82);
        var isOpen = eye.Upper + eye.Lower > 1;
        Strip(Kind.EyeWhite, Tone.White, 9, u => (Lid(u, upper: true), Lid(u, upper: !isOpen)), side);
        Stroke(lash, 7, u => Lid(eye.Squeeze ? u : 0.3f + u * 0.55f, upper: false), u => eye.Squeeze ? 3 : isOpen ? 0.9f * Round(u) : 0, side);
        Stroke(lash, 11, u => Lid(u, upper: true), u => eye.Squeeze ? 3 : (isOpen ? 2.9f + u * 0.9f : 3) * (0.4f + 0.6f * Round(u)), side);

        var root = Lid(0.86f, upper: true);
        Stroke(lash, 2, u => root + new Vector2(side, isOpen ? -0.6f : 0.1f) * (u + 1) / 2 * (lashLength + 2), u => eye.Squeeze ? 0 : 1.7f - u * 1.5f, side);

        // From the inner corner at -1 to the outer one at 1.
        Vector2 Lid(float u, bool upper)
        {
            var bend = isOpen ? MathF.Pow(Round(u), 0.85f) : 1 - u * u;
            var y = eye.Squeeze ? (upper ? -6.5f : 6.5f) * (u + 1) : upper ? -(eye.Upper + eye.Slant * u * 1.5f) * bend : eye.Lower * bend;
            return new Vector2(side * (EyeX + u * (eye.Squeeze ? 17 : EyeHalfWidth)), EyeY + y - u * tilt + (isOpen ? 0 : 4));
        }
    }

    private void AddBrow(int side, Brow brow) => Stroke(
        hero.Hair.Mix(Tone.Night, 0.45), 6, u => new(side * (EyeX + u * 16), -8 - brow.Raise - brow.Arch * (1 - u * u) - brow.Frown * u * 0.6f), u => 1 + 1.5f * Round(u), side);

    private void AddMouth(Mouth mouth) => Strip(Kind.Mouth, new Tone("#8a2f3f").Mix(new Tone("#2e0a1c"), Smooth(0.95f, 0.55f, hero.Skin.Rgba().X)), 11, u =>
    {
        var middle = new Vector2(u * mouth.Width, MouthY + mouth.Smile * (0.5f - u * u) - mouth.Skew * u - mouth.Down * 0.2f);
        var line = 0.9f + 1.1f * Round(u);
        return (middle - new Vector2(0, line + mouth.Up * Round(u)), middle + new Vector2(0, line + mouth.Down * Round(u)));
    }, 1);

    private void Stroke(Tone tone, int columns, Func<float, Vector2> path, Func<float, float> halfWidth, int side) => Strip(Kind.Line, tone, columns, u =>
    {
        var along = Vector2.Normalize(path(Math.Min(u + 0.05f, 1)) - path(Math.Max(u - 0.05f, -1))) * side;
        var across = new Vector2(-along.Y, along.X) * halfWidth(u);
        return (path(u) - across, path(u) + across);
    }, side);

    /// <param name="edges">The upper and lower edge in the portrait, from -1 to 1.</param>
    /// <param name="side">-1 when the strip runs to the hero's right.</param>
    private void Strip(Kind kind, Tone tone, int columns, Func<float, (Vector2 Top, Vector2 Bottom)> edges, int side)
    {
        // More columns at the ends, where the outlines are steep. Tall strips are split, or they would cut into the round head.
        var rows = kind is Kind.EyeWhite or Kind.Mouth ? 3 : 2;
        var first = _sculpt.Vertices.Count;
        foreach (var angle in Steps(-90, 90, columns))
        {
            var (top, bottom) = edges(Sin(angle * side));
            foreach (var share in Steps(0, 1, rows))
            {
                var point = Vector2.Lerp(top, bottom, share);
                _sculpt.Vertices.Add(new Vertex(Skull.Front(point.X, point.Y, kind == Kind.Mouth ? 2.4f : 1.6f), Vector3.UnitZ, new Vector2((int)kind, share), tone.Rgba(), "Head"));
            }
        }

        for (var corner = 0; corner < (columns - 1) * rows; corner++)
        {
            var at = first + corner;
            if (corner % rows < rows - 1)
            {
                _sculpt.Indices.AddRange([at, at + 1, at + rows + 1, at, at + rows + 1, at + rows]);
            }
        }
    }
}
