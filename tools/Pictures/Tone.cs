/*
 * Keeps a colour as hex text and derives its relatives by mixing it with a fixed tone, channel by
 * channel. Mix parses both texts each time, so Hex needs one leading character and six hex digits.
 */
using System.Globalization;

namespace Tempolane.Pictures;

/// <summary>A colour with its relatives: what it looks like in light and in shade.</summary>
internal readonly record struct Tone(string Hex)
{
    public static readonly Tone White = new("#fffaf2");
    public static readonly Tone Ink = new("#2a1f4d");
    public static readonly Tone Night = new("#1b1440");
    public static readonly Tone Gold = new("#ffcf5c");

    public Tone Light => Mix(White, 0.35);
    public Tone Dark => Mix(Night, 0.3);
    public Tone Deep => Mix(Night, 0.55);

    /// <summary>
    /// Share 0 keeps this tone, 1 gives the other: 00 to ff at 0.35 is 89.25, written "59".
    /// </summary>
    public Tone Mix(Tone other, double share)
    {
        var (a, b) = (Parts(), other.Parts());
        return new Tone("#" + string.Concat(a.Zip(b, (x, y) => ((int)Math.Round(x + (y - x) * share)).ToString("x2", CultureInfo.InvariantCulture))));
    }

    public override string ToString() => Hex;

    private int[] Parts()
    {
        // A lambda in a struct cannot capture this, hence the local.
        var hex = Hex;
        return [.. Enumerable.Range(0, 3).Select(i => int.Parse(hex.AsSpan(1 + i * 2, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture))];
    }
}
