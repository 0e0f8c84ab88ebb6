namespace Tempolane.Engine;

/// <summary>The shape of a movement between two values. "In" is slow at the start, "Out" slow at the end.</summary>
public enum Ease
{
    Linear,
    /// <summary>Holds the first value and changes at the end.</summary>
    Step,
    /// <summary>Slow at both ends, and two crossing ones add up to 1.</summary>
    Smooth,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <summary>How far a movement has come, 0 to 1, after the part <paramref name="t"/> of its time. Some shapes pass 1 on their way.</summary>
    public static float Apply(this Ease ease, float t)
    {
        if (t <= 0)
        {
            return 0;
        }

        if (t >= 1)
        {
            return 1;
        }

        switch (ease)
        {
            case Ease.Linear:
                return t;
            case Ease.Step:
                return 0;
            case Ease.Smooth:
                return t * t * (3 - 2 * t);
        }

        // From here on the shapes come in threes: in, out, in and out.
        var at = ease - Ease.InSine;
        var shape = Ease.InSine + at / 3 * 3;
        return (at % 3) switch
        {
            0 => In(shape, t),
            1 => 1 - In(shape, 1 - t),
            _ => t < 0.5f ? In(shape, t * 2) / 2 : 1 - In(shape, 2 - t * 2) / 2,
        };
    }

    private static float In(Ease shape, float t) => shape switch
    {
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.InQuad => t * t,
        Ease.InCubic => t * t * t,
        Ease.InQuart => t * t * t * t,
        Ease.InQuint => t * t * t * t * t,
        Ease.InExpo => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10),
        Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
        Ease.InBack => (Overshoot + 1) * t * t * t - Overshoot * t * t,
        Ease.InElastic => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * t - 10) * MathF.Sin((t * 10 - 10.75f) * 2 * MathF.PI / 3),
        _ => 1 - BounceOut(1 - t),
    };

    private static float BounceOut(float t)
    {
        const float strength = 7.5625f;
        const float span = 2.75f;
        return t switch
        {
            < 1 / span => strength * t * t,
            < 2 / span => strength * (t -= 1.5f / span) * t + 0.75f,
            < 2.5f / span => strength * (t -= 2.25f / span) * t + 0.9375f,
            _ => strength * (t -= 2.625f / span) * t + 0.984375f,
        };
    }
}
