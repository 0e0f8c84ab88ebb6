using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Figures;

/// <summary>Trousers and skirts for avatars. A leg is measured from its hip and drawn twice; a skirt hides where both begin.</summary>
internal sealed record Legwear(Tone Cloth, Tone Shoe, double Length, double Hem, double Skirt = 0, bool HasPattern = false)
{
    private const double Ankle = 136;

    /// <summary>What is seen of the right leg where nothing covers it.</summary>
    public static void Skin(Canvas canvas, Tone skin) => canvas.Path($"M -20 0 L 22 0 L 18 {N(Ankle)} L -14 {N(Ankle)} Z", skin);

    /// <summary>The right trouser leg and its shoe.</summary>
    public void Leg(Canvas canvas)
    {
        if (Length > 0)
        {
            canvas.Path($"M -28 0 L 28 0 L {N(Hem)} {N(Length)} L {N(-Hem + 4)} {N(Length)} Z", canvas.Fade(Cloth, Cloth.Dark));
            if (HasPattern)
            {
                canvas.Line($"M 14 12 L {N(Hem - 8)} {N(Length - 8)}", Cloth.Light, 5);
            }
        }

        canvas.Path("M -20 132 L 22 132 C 26 152 44 158 44 174 L -22 174 Z", canvas.Fade(Shoe, Shoe.Dark));
        canvas.Line("M -20 175 L 43 175", Tone.White, 6);
    }

    /// <summary>In the figure's own coordinates.</summary>
    public void Hip(Canvas canvas)
    {
        if (Skirt > 0)
        {
            var (wide, hem) = (66 + Skirt * 0.34, 284 + Skirt);
            canvas.Path($"M -60 270 L 60 270 L {N(wide)} {N(hem)} Q 0 {N(hem + 16)} {N(-wide)} {N(hem)} Z", canvas.Fade(Cloth.Light, Cloth.Dark));
            for (var i = -2; i <= 2; i++)
            {
                canvas.Line($"M {i * 20} 284 L {N(i * wide * 0.42)} {N(hem + 4)}", HasPattern ? Cloth.Light : Cloth.Dark, HasPattern ? 7 : 4, 0.7);
            }
        }
        else
        {
            canvas.Path("M -64 270 L 64 270 L 62 330 L 12 330 Q 0 304 -12 330 L -62 330 Z", canvas.Fade(Cloth, Cloth.Mix(Cloth.Dark, 0.25)));
        }
    }
}
