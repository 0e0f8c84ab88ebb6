/*
 * Converts colours between channels of 0 to 1 and hex text; the reader demands a leading '#',
 * which the writers leave out.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

public static class ColorExtensions
{
    /// <summary>Reads "#RRGGBB" and "#RRGGBBAA".</summary>
    public static Color ToColor(this string htmlString)
    {
        // The length counts the '#': 7 means no alpha, which then becomes 1.
        if (htmlString.Length is not (7 or 9) || htmlString[0] != '#')
        {
            throw new ArgumentException(null, nameof(htmlString));
        }

        return new Color(Part(1), Part(3), Part(5), htmlString.Length == 9 ? Part(7) : 1);

        // "80" gives 128 / 255, about 0.502; anything but hex digits throws.
        float Part(int at) => byte.Parse(htmlString.AsSpan(at, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture) / 255f;
    }

    /// <summary>"RRGGBB".</summary>
    public static string ToRGB(this Color color) => $"{Part(color.R):X2}{Part(color.G):X2}{Part(color.B):X2}";

    /// <summary>"RRGGBBAA".</summary>
    public static string ToRGBA(this Color color) => color.ToRGB() + $"{Part(color.A):X2}";

    /// <summary>
    /// Clamping keeps two digits per channel: 1.5 gives 255, "FF", not 382.
    /// </summary>
    private static int Part(float part) => (int)Math.Clamp(MathF.Round(part * 255), 0, 255);
}
