using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Animates one property of one object in a clip.</summary>
[SceneData]
public abstract class ClipTrack
{
    /// <summary>Path of the object below the one that plays the clip; empty for that object itself.</summary>
    public string Target { get; set; } = "";

    /// <summary>
    /// What moves: Position, Place (between the anchors), Rotation, Scale, Size, AnchorMin, AnchorMax, Pivot, Alpha, Color, Active,
    /// Turn (a rotation as a quaternion), a mesh's shape such as "Shape.Smile" (0 to 100), or a component's field such as "Gauge._rate". ".X", ".Y", ".Z", ".R", ".G", ".B", ".A" pick one part.
    /// </summary>
    public string Value { get; set; } = "";

    /// <summary>Time of the last point.</summary>
    public abstract float End { get; }

    /// <summary>The value at a time; a single number fills all four parts.</summary>
    internal abstract Vector4 At(float time);

    internal virtual AnimatedKind? FindKind(SceneObject on, out int part) => AnimatedKind.Named(Value, on, out part);
}

/// <summary>
/// A track written by hand: "0:0 0.2:1:OutBack" for one number, "0:0,-40 0.2:0,0" for several, "0:#FF8060 1:#FFFFFF" for colours.
/// </summary>
[SceneData]
public sealed class CurveTrack : ClipTrack
{
    private Curve[]? _curves;

    public string Keys { get; set; } = "";

    public override float End => Curves[0].End;

    private Curve[] Curves => _curves ??= Split(Keys);

    internal override Vector4 At(float time)
    {
        var curves = Curves;
        var x = curves[0].Evaluate(time);
        return curves.Length == 1
            ? new Vector4(x)
            : new Vector4(x, curves[1].Evaluate(time), curves.Length > 2 ? curves[2].Evaluate(time) : 0, curves.Length > 3 ? curves[3].Evaluate(time) : 1);
    }

    // One curve a part: each point's value is taken apart, its time and shape are shared.
    private static Curve[] Split(string text)
    {
        var points = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (points.Length == 0)
        {
            throw new FormatException("A track without points moves nothing");
        }

        var values = new string[points.Length][];
        for (var i = 0; i < points.Length; i++)
        {
            var parts = points[i].Split(':');
            values[i] = parts.Length < 2 ? [] : parts[1].StartsWith('#') ? Parts(Color.Parse(parts[1])) : parts[1].Split(',');
            if (values[i].Length is 0 or > 4 || values[i].Length != values[0].Length)
            {
                throw new FormatException($"\"{points[i]}\" does not fit the other points of \"{text}\"");
            }
        }

        var curves = new Curve[values[0].Length];
        for (var part = 0; part < curves.Length; part++)
        {
            curves[part] = Curve.Parse(string.Join(' ', points.Select((point, i) =>
            {
                var parts = point.Split(':');
                return $"{parts[0]}:{values[i][part]}{(parts.Length > 2 ? ":" + parts[2] : "")}";
            })));
        }

        return curves;

        static string[] Parts(Color color) => [Text(color.R), Text(color.G), Text(color.B), Text(color.A)];

        static string Text(float part) => part.ToString("R", System.Globalization.CultureInfo.InvariantCulture);
    }
}

/// <summary>A sampled track from a model file, interpolated linearly; rotations take the shorter arc.</summary>
public sealed class SampledTrack(float[] times, Vector4[] values) : ClipTrack
{
    private int _guess;

    public override float End => times.Length == 0 ? 0 : times[^1];

    internal override Vector4 At(float time)
    {
        if (time <= times[0])
        {
            return values[0];
        }

        if (time >= times[^1])
        {
            return values[^1];
        }

        var at = Volatile.Read(ref _guess);
        if (at >= times.Length - 1 || time < times[at])
        {
            at = 0;
        }

        if (time >= times[at + 1])
        {
            at = Array.BinarySearch(times, at, times.Length - at, time);
            at = at < 0 ? ~at - 1 : at;
        }

        Volatile.Write(ref _guess, at);
        var part = (time - times[at]) / (times[at + 1] - times[at]);
        return Value == AnimatedKind.Turn ? AnimatedKind.MixTurns(values[at], values[at + 1], part) : Vector4.Lerp(values[at], values[at + 1], part);
    }
}
