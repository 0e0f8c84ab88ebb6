/*
 * Turns a written list of time:value points into steps whose numbers are indices into the list of
 * values. At gives the index for a time, and the setter that FindKind builds hands it to the
 * component's field as a choice. Both rest on Read, which parses Keys on first use and keeps the
 * result, so a later change to Keys has no effect. Points must be written in ascending time, as
 * nothing sorts them.
 */
using System.Globalization;
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>A track for discrete values, such as sprites: "0:IconSmile 0.5:IconWink" for "Image.Sprite".</summary>
[SceneData]
public sealed class SwitchTrack : ClipTrack
{
    private readonly Dictionary<SceneField, AnimatedKind> _kinds = [];
    private float[]? _times;
    private string[] _values = [];

    public string Keys { get; set; } = "";

    public override float End => Times[^1];

    private float[] Times => _times ??= Read();

    internal override Vector4 At(float time)
    {
        // With "0:A 0.5:B", 0.3 gives 0 and 0.5 gives 1; a time before the first point also gives
        // 0.
        var times = Times;
        var at = times.Length - 1;
        while (at > 0 && time < times[at])
        {
            at--;
        }

        return new Vector4(at);
    }

    internal override AnimatedKind? FindKind(SceneObject on, out int part)
    {
        part = -1;
        // Runs Read if need be, which fills _values for the choices below.
        _ = Times;
        if (ComponentFields.Find(Value, on) is not var (component, field))
        {
            return null;
        }

        if (!_kinds.TryGetValue(field, out var kind))
        {
            var set = field.Choices(new FileReading(Value), _values);
            _kinds[field] = kind = new AnimatedKind(1, ComponentFields.Finder(component.GetType()), static _ => new Vector4(-1), (target, value) =>
            {
                // The -1 from the function above names no value, so the field is left as it is.
                if (value.X >= 0)
                {
                    set(target, (int)value.X);
                }
            })
            { IsChoice = true };
        }

        return kind;
    }

    private float[] Read()
    {
        // Only the first colon divides a point, so a value may hold further colons but no space.
        var points = Keys.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(point => point.Split(':', 2)).ToArray();
        if (points.Length == 0 || points.Any(point => point.Length < 2))
        {
            throw new FormatException($"\"{Keys}\" switches nothing; write time:value points");
        }

        _values = [.. points.Select(point => point[1])];
        return [.. points.Select(point => float.Parse(point[0], CultureInfo.InvariantCulture))];
    }
}
