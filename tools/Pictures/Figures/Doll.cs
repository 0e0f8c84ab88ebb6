namespace Tempolane.Pictures.Figures;

/// <summary>
/// The body of an avatar: a large head on a small figure. The middle of the head is the origin; arms and legs are drawn
/// from shoulder and hip. All of it is white, to take the colour of a skin.
/// </summary>
internal static class Doll
{
    /// <summary>Clothes are drawn for grown figures and worn at this size.</summary>
    public const double Size = 0.72;

    /// <summary>How far clothes move down to hang on the doll's shoulders.</summary>
    public const double Drop = 4;

    private const string Shape = "M -92 -12 C -97 44 -74 84 -36 98 C -14 105 14 105 36 98 C 74 84 97 44 92 -12 C 90 -84 50 -112 0 -112 C -50 -112 -90 -84 -92 -12 Z";
    private static readonly Tone Skin = new("#ffffff");
    private static readonly Tone Shade = new("#f0c9c4");

    public static void Head(Canvas canvas)
    {
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Ellipse(side * 92, 24, 15, 20, Skin);
            canvas.Ellipse(side * 94, 25, 7, 11, Shade);
        }

        canvas.Path(Shape, Skin);
        canvas.Inside(Shape, () =>
        {
            canvas.Box(-110, -112, 220, 116, 0, canvas.Fade(Shade.Mix(new Tone("#d98f94"), 0.35), Shade, fromOpacity: 0.9, toOpacity: 0));
            canvas.Path("M 100 20 C 92 70 50 98 -10 100 L -10 112 L 100 112 Z", Shade, opacity: 0.45);
        });
    }

    public static void Body(Canvas canvas)
    {
        canvas.Path("M -34 108 C -20 100 20 100 34 108 C 42 146 44 180 46 222 L -46 222 C -44 180 -42 146 -34 108 Z", Skin);
        canvas.Path("M -17 84 L -18 108 C -8 120 8 120 18 108 L 17 84 Z", Shade);
    }

    public static void Arm(Canvas canvas)
    {
        canvas.Path("M -4 -8 C 16 -8 28 20 44 66 C 40 76 30 78 24 72 C 10 50 0 34 -4 22 Z", Skin);
        canvas.Circle(37.5, 79, 14, Skin);
        canvas.Ellipse(29, 75, 5, 7.5, Skin);
    }

    public static void Leg(Canvas canvas) => canvas.At(0, 0, DollLeg.Size, () => Legwear.Skin(canvas, Skin));
}

/// <summary>Legs are shorter still.</summary>
internal static class DollLeg
{
    public const double Size = 0.64;
}
