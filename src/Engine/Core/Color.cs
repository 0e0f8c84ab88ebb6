/*
 * Holds a colour as four floats and converts it to and from vectors and hexadecimal text. Nothing
 * holds the parts to their range on the way in: arithmetic may leave it, and ToHex clamps when it
 * writes. Text goes through TryParse, which Parse wraps to throw instead of returning false.
 */
using System.Globalization;
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>A colour with its opacity, each part from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public Color(Vector4 parts) : this(parts.X, parts.Y, parts.Z, parts.W) { }

    public Vector4 ToVector() => new(R, G, B, A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// The factor t is not clamped, so 1.5 goes half the distance beyond b.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Reads "#RGB", "#RRGGBB" and "#RRGGBBAA" (the mark may be missing), and the names of <see cref="ColorNames"/>.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        if (!text.StartsWith("#") && ColorNames.TryGet(text, out color))
        {
            return true;
        }

        // Text that cannot be read leaves White in the result, beside the false.
        color = White;
        var digits = text.StartsWith("#") ? text[1..] : text;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
        {
            return false;
        }

        // The number of digits picks the form, since the value alone has lost its leading zeros.
        // "8F0" gives 8/15, 15/15 and 0; four digits are valid hexadecimal but still refused.
        switch (digits.Length)
        {
            case 3:
                color = new Color((value >> 8 & 15) / 15f, (value >> 4 & 15) / 15f, (value & 15) / 15f);
                return true;
            case 6:
                color = new Color((value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
                return true;
            case 8:
                color = new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
                return true;
            default:
                return false;
        }
    }

    public static Color Parse(string text) => TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour");

    /// <summary>"RRGGBB", or "RRGGBBAA" when it is not opaque.</summary>
    public string ToHex()
    {
        var rgb = $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}";
        return A >= 1 ? rgb : rgb + $"{Byte(A):X2}";

        // A part of 0.5 becomes 127.5, which rounds to the even 128 and is written as 80.
        static int Byte(float part) => (int)MathF.Round(Math.Clamp(part, 0, 1) * 255);
    }
}
