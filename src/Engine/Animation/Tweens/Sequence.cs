namespace Tempolane.Engine;

/// <summary>Tweens one after the other and side by side, moved as one.</summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> _parts = [];
    private double _end;
    private double _lastStart;
    private double _shown;

    internal Sequence() : base(0, null, null) { }

    /// <summary>Adds a tween after all that came before.</summary>
    public Sequence Append(Tween tween) => Insert(_end, tween);

    /// <summary>Adds a tween that begins together with the last one.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(double seconds, Tween tween)
    {
        if (tween.IsEndless)
        {
            throw new ArgumentException("An endless tween cannot be a part of a sequence");
        }

        tween.BecomePart();
        _parts.Add(new Part { Start = seconds, Tween = tween });
        _lastStart = seconds;
        _end = Math.Max(_end, seconds + tween.Duration);
        Lengthen(_end);
        return this;
    }

    private protected override void ChangeRound(float? end, bool goesBack)
    {
        if (end is { } last)
        {
            Show(last);
        }

        if (goesBack)
        {
            return;
        }

        _shown = 0;
        foreach (var part in _parts)
        {
            part.Shown = -1;
            part.Tween.Rewind();
        }
    }

    private protected override void Show(float part)
    {
        var time = part * _end;
        var forwards = time >= _shown;
        _shown = time;

        // Going backwards, the earlier of two tweens that move the same thing must have the last word.
        for (var i = 0; i < _parts.Count && State == TweenState.Playing; i++)
        {
            var entry = _parts[forwards ? i : _parts.Count - 1 - i];
            var inside = Math.Clamp(time - entry.Start, 0, entry.Tween.Duration);
            if (inside == entry.Shown || (time < entry.Start - 1e-6 && entry.Shown < 0))
            {
                continue;
            }

            entry.Shown = inside;
            if (entry.Tween.IsAlive)
            {
                entry.Tween.Seek(inside);
            }
        }
    }

    private sealed class Part
    {
        public double Start;
        public double Shown = -1;
        public required Tween Tween;
    }
}
