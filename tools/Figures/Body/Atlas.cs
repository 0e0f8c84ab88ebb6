/*
 * Paints a hero's 512 by 512 texture and tells the model which spot of it belongs to a point of
 * the body. Draw fills the front of the torso at the upper left, the back at the upper right and
 * the hair below, while OnTorso and OnHair compute the matching coordinates. Both sides share the
 * constants and HairRow, so a change to either moves the painting and the mapping together.
 */
namespace Tempolane.Figures;

/// <summary>A hero's texture: the front and the back of the outfit above, the hair and a white patch below.</summary>
internal static class Atlas
{
    private const float Size = 512;
    private const float Half = Size / 2;
    private const float HairWidth = 384;
    /// <summary>
    /// Together with TorsoTop this fits the torso into its square: 112 down is row 0, and 312 down
    /// is (312 - 112) * 1.28 = 256, the lower edge.
    /// </summary>
    private const float TorsoScale = 1.28f;
    private const float TorsoTop = 112;

    /// <summary>White, for what has only vertex colours.</summary>
    public static readonly Vector2 Plain = new(0.92f, 0.8f);

    /// <summary>
    /// Y points up in the model and down in the texture, hence the minus. A front point at X 0, 212
    /// down, lands on pixel (128, 128), which is (0.25, 0.25); on the back it is (0.75, 0.25).
    /// </summary>
    public static Vector2 OnTorso(Vector3 point, bool isBack) => new Vector2((isBack ? Half : 0) + Half / 2 + point.X * TorsoScale, (-point.Y - TorsoTop) * TorsoScale) / Size;

    /// <summary>Around the head from the front to the back, and downwards.</summary>
    public static Vector2 OnHair(Vector3 point) =>
        new Vector2(12 + MathF.Abs(MathF.Atan2(point.X, point.Z)) / MathF.PI * (HairWidth - 24), HairRow(-point.Y)) / Size;

    public static Canvas Draw(Hero hero)
    {
        var canvas = new Canvas((int)Size, (int)Size);
        // The white has to go down first: what is left of it to the right of the hair is the patch
        // that Plain points to, at about pixel (471, 410).
        canvas.Fill("#ffffff");
        var cloth = canvas.Fade(hero.Outfit.Mix(hero.Outfit.Light, 0.7), hero.Outfit);
        canvas.Box(0, 0, Size, Half, 0, cloth);
        canvas.At(Half / 2, -TorsoTop * TorsoScale, TorsoScale, () =>
        {
            // A cape is a solid of its own.
            if (hero.Collar != Collar.Cape)
            {
                Outfit.Wear(canvas, hero);
            }
        });
        // The same offset and scale as in OnTorso, around the middle of the right half, so the
        // drawing code can use body measures.
        canvas.At(Half * 1.5, -TorsoTop * TorsoScale, TorsoScale, () => Back(canvas, hero));
        DrawHair(canvas, hero);
        return canvas;
    }

    // The crown, where the shine lies, gets most of the rows.
    private static float HairRow(float down) => Half + 14 + Math.Clamp(down + 140, 0, 140) + Math.Clamp(down, 0, 320) * 0.3f;

    private static void DrawHair(Canvas canvas, Hero hero)
    {
        canvas.Box(0, Half, HairWidth, Half, 0, canvas.Fade(hero.Hair.Mix(hero.Hair.Light, 0.2), hero.Hair.Mix(hero.Hair.Dark, 0.3)));
        // HairRow(-76) is 256 + 14 + 64 = 334.
        var shine = HairRow(-76);
        // The marks run from 12 to below 372, the span that OnHair uses, and leave a margin of 12
        // on both sides. Height and length vary by the index, so the row looks uneven but comes
        // out the same each time.
        for (var (x, i) = (12, 0); x < HairWidth - 12; (x, i) = (x + 17, i + 1))
        {
            canvas.Ellipse(x, shine + i % 2 * 2, 5.5, 6 + i * 7 % 3 * 2, hero.Streak, opacity: hero.Style == HairStyle.Spikes ? 0.3 : 0.8);
        }

        if (hero.Style == HairStyle.Straight)
        {
            // Colours the ends of the hair from row 270 + 140 + 48 = 458 to the bottom.
            canvas.Box(0, HairRow(160), HairWidth, Size - HairRow(160), 0, hero.Streak);
        }
    }

    /// <summary>What the portraits never show.</summary>
    private static void Back(Canvas canvas, Hero hero)
    {
        var accent = hero.Accent;
        // Cape, Hood and Ruffle have no case, so their back stays plain cloth.
        switch (hero.Collar)
        {
            case Collar.Happi:
                canvas.Box(-80, 262, 160, 24, 0, accent.Dark);
                canvas.Circle(0, 196, 30, "none", accent, 6);
                Shapes.Star(canvas, 0, 196, 19, accent);
                break;
            case Collar.Sailor:
                canvas.Box(-52, 118, 104, 76, 4, accent);
                canvas.Line("M -42 130 L -42 184 L 42 184 L 42 130", Tone.White, 4);
                break;
            case Collar.Overalls:
                canvas.Line("M -34 130 L 30 260 M 34 130 L -30 260", hero.Hair.Dark, 14);
                canvas.Box(-54, 252, 108, 52, 0, hero.Hair.Dark);
                break;
            case Collar.Apron:
                canvas.Line("M -70 244 L 70 244 M 0 244 L -14 282 M 0 244 L 16 280", accent, 8);
                canvas.Path("M 0 244 L -30 228 L -30 258 Z M 0 244 L 30 228 L 30 258 Z", accent);
                break;
            case Collar.Stripes or Collar.Knit or Collar.Zip or Collar.Plain or Collar.Lapels:
                canvas.Box(-80, 284, 160, 20, 0, accent);
                Shapes.Star(canvas, 0, 200, 28, accent);
                break;
        }
    }
}
