using System.Globalization;

namespace Tempolane.Engine;

/// <summary>One point of a <see cref="Curve"/>.</summary>
/// <param name="Time">Where the point lies.</param>
/// <param name="Value">The curve's value there.</param>
/// <param name="Ease">The easing of the segment that leads to this point.</param>
public readonly record struct CurveKey(float Time, float Value, Ease Ease = Ease.Linear);

/// <summary>
/// A value over time, by points. Before the first and after the last point it keeps their values.
/// Files write it as "time:value" points with an optional easing: "0:0 0.2:1.1:OutCubic 0.3:1:Smooth".
/// </summary>
public sealed class Curve
{
    private readonly CurveKey[] _keys;

    // Curves are nearly always read forwards, so the last place is the best guess. It is only a guess: many may read at once.
    private int _guess;

    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        _keys = keys.ToArray();
        for (var i = 1; i < _keys.Length; i++)
        {
            if (_keys[i].Time < _keys[i - 1].Time)
            {
                throw new ArgumentException("The points of a curve must follow each other in time");
            }
        }
    }

    /// <summary>From (0, 0) straight to (1, 1).</summary>
    public static Curve Linear { get; } = From(Ease.Linear);

    public ReadOnlySpan<CurveKey> Keys => _keys;

    /// <summary>Time of the last point.</summary>
    public float End => _keys.Length == 0 ? 0 : _keys[^1].Time;

    public static Curve From(Ease ease) => new(new CurveKey(0, 0), new CurveKey(1, 1, ease));

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    public float Evaluate(float time)
    {
        var keys = _keys;
        if (keys.Length == 0)
        {
            return 0;
        }

        if (!(time > keys[0].Time))
        {
            return keys[0].Value;
        }

        if (time >= keys[^1].Time)
        {
            return keys[^1].Value;
        }

        var at = Volatile.Read(ref _guess);
        if (at >= keys.Length - 1 || time < keys[at].Time)
        {
            at = 0;
        }

        while (time >= keys[at + 1].Time)
        {
            at++;
        }

        Volatile.Write(ref _guess, at);
        ref readonly var from = ref keys[at];
        ref readonly var to = ref keys[at + 1];
        return from.Value + (to.Value - from.Value) * to.Ease.Apply((time - from.Time) / (to.Time - from.Time));
    }

    /// <summary>Reads points such as "0:0 0.5:1:OutBack", or the bare name of an <see cref="Ease"/> for a way from 0 to 1.</summary>
    public static Curve Parse(string text)
    {
        if (EnumText.TryParse<Ease>(text, out var shape) && !char.IsDigit(text[0]))
        {
            return From(shape);
        }

        var points = text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var parts = points[i].Split(':');
            var ease = Ease.Linear;
            if (parts.Length is < 2 or > 3 || !Number(parts[0], out var time) || !Number(parts[1], out var value) || (parts.Length == 3 && !EnumText.TryParse(parts[2], out ease)))
            {
                throw new FormatException($"\"{points[i]}\" is no point of a curve; write time:value or time:value:shape");
            }

            keys[i] = new CurveKey(time, value, ease);
        }

        return new Curve(keys);

        static bool Number(string part, out float number) => float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
    }

    public override string ToString() =>
        string.Join(' ', _keys.Select(key => string.Create(CultureInfo.InvariantCulture, $"{key.Time}:{key.Value}") + (key.Ease == Ease.Linear ? "" : $":{key.Ease}")));
}
