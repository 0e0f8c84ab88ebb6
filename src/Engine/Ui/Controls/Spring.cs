namespace Tempolane.Engine;

/// <summary>A critically damped spring: moves a value to its goal without overshooting.</summary>
internal static class Spring
{
    /// <param name="seconds">Roughly how long the way takes.</param>
    public static float Step(float value, float goal, ref float speed, float seconds, float delta)
    {
        var pull = 2 / MathF.Max(0.001f, seconds);
        var x = pull * delta;
        var fade = MathF.Exp(-x);
        var distance = value - goal;
        var push = (speed + pull * distance) * delta;
        speed = (speed - pull * push) * fade;
        return goal + (distance + push) * fade;
    }
}
