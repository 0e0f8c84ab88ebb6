namespace Tempolane.Engine;

/// <summary>The colour that particles start with: one, one between two, or one that changes over the system's duration.</summary>
public sealed record ParticleColor(Color First, Color? Second = null, Gradient? OverTime = null, Gradient? SecondOverTime = null)
{
    public static implicit operator ParticleColor(Color color) => new(color);

    /// <param name="time">How much of the duration has passed, 0 to 1.</param>
    /// <param name="choice">A number from 0 to 1 that picks between the two.</param>
    public Color Pick(float time, float choice)
    {
        var first = OverTime?.Evaluate(time) ?? First;
        return SecondOverTime != null ? Color.Lerp(first, SecondOverTime.Evaluate(time), choice)
            : Second is { } second ? Color.Lerp(first, second, choice)
            : first;
    }
}
