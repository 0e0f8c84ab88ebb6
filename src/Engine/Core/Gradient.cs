/*
 * Blends between the two colour keys that enclose a time; a time outside them takes the nearest
 * end's colour. Parse keeps the keys in written order, and Evaluate relies on ascending times.
 */
using System.Globalization;

namespace Tempolane.Engine;

public readonly record struct GradientKey(float Time, Color Color);

/// <summary>A colour over a range from 0 to 1. It never changes, and reading it allocates nothing.</summary>
public sealed class Gradient(params GradientKey[] keys)
{
    public ReadOnlySpan<GradientKey> Keys => keys;

    public Color Evaluate(float time)
    {
        if (keys.Length == 0)
        {
            return Color.White;
        }

        for (var i = 0; i < keys.Length; i++)
        {
            // The first later key ends the scan, so the divisor below stays above 0 even where two
            // keys share a time. With keys at 0, 0.2 and 1, time 0.6 gives 0.4 / 0.8 = 0.5.
            if (time < keys[i].Time)
            {
                return i == 0 ? keys[0].Color
                    : Color.Lerp(keys[i - 1].Color, keys[i].Color, (time - keys[i - 1].Time) / (keys[i].Time - keys[i - 1].Time));
            }
        }

        return keys[^1].Color;
    }

    /// <summary>Reads evenly spaced colours, "#FF0000, #0000FF", or colours with their places, "0 #FF0000, 0.2 #FFFFFF, 1 #0000FF00".</summary>
    public static Gradient Parse(string text)
    {
        var parts = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        // Three bare colours land at 0, 0.5 and 1; a single one takes 0, since 0 / 0f is NaN.
        return new Gradient([.. parts.Select((part, i) => part.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
        {
            [var color] => new GradientKey(parts.Length == 1 ? 0 : i / (parts.Length - 1f), Color.Parse(color)),
            [var time, var color] => new GradientKey(float.Parse(time, NumberStyles.Float, CultureInfo.InvariantCulture), Color.Parse(color)),
            _ => throw new FormatException($"\"{part}\" is no colour of a gradient"),
        })]);
    }
}
