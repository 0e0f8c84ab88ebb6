using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Shapes a value from frame to frame. Each user keeps its own context, so one filter can serve several animators.</summary>
public abstract class FilterBase : Component
{
    public abstract float Input(float value, Context? context);

    public abstract Context? InitContext();

    public class Context;
}

/// <summary>Passes the value on unchanged.</summary>
public sealed class Nop : FilterBase
{
    public override float Input(float value, Context? context) => value;

    public override Context InitContext() => new();
}

/// <summary>Mixes the value with that of some frames ago, or with its own earlier output.</summary>
public sealed class Delay : FilterBase
{
    [FromScene(Optional = true)] private int m_Length = 1;
    [FromScene(Optional = true)] private float m_WetGain = 1;
    [FromScene(Optional = true)] private float m_DryGain;
    [FromScene(Optional = true)] private bool m_IIR;

    public override float Input(float value, Context? context)
    {
        var state = (MyContext)context!;
        var next = (state.m_WP + 1) % state.m_Samples.Length;
        var output = m_DryGain * value + m_WetGain * state.m_Samples[next];
        state.m_Samples[state.m_WP] = m_IIR ? output : value;
        state.m_WP = next;
        return output;
    }

    public override Context InitContext() => new MyContext { m_Samples = new float[Math.Max(m_Length, 1)] };

    public sealed class MyContext : Context
    {
        public float[] m_Samples = [];
        public int m_WP;
    }
}

/// <summary>The mean of the last frames.</summary>
public sealed class MeanFilter : FilterBase
{
    [FromScene(Optional = true)] private int m_Length = 1;

    public override float Input(float value, Context? context)
    {
        var state = (MyContext)context!;
        state.m_Samples[state.m_WP] = value;
        state.m_WP = (state.m_WP + 1) % state.m_Samples.Length;
        return state.m_Samples.Average();
    }

    public override Context InitContext() => new MyContext { m_Samples = new float[Math.Max(m_Length, 1)] };

    public sealed class MyContext : Context
    {
        public float[] m_Samples = [];
        public int m_WP;
    }
}

/// <summary>Follows a rise at the rate of its attack, holds it for a while, then lets it die away.</summary>
public sealed class SmoothDecay : FilterBase
{
    [FromScene(Optional = true)] private float m_Attack = 1;
    [FromScene(Optional = true)] private float m_Sustain;
    [FromScene(Optional = true)] private float m_Decay = 0.9f;

    public override float Input(float value, Context? context)
    {
        var state = (MyContext)context!;
        var current = state.m_CurrentValue;
        if (value < current)
        {
            state.m_SustainTimer += m_Sustain > 0 ? GameTime.Delta : 0;
            var isHeld = m_Sustain > 0 && state.m_SustainTimer <= m_Sustain;
            return state.m_CurrentValue = isHeld ? current : Math.Max(current * m_Decay, value);
        }

        state.m_SustainTimer = 0;
        return state.m_CurrentValue = current == float.MinValue ? value : Math.Min(current + (value - current) * m_Attack, value);
    }

    public override Context InitContext() => new MyContext();

    public sealed class MyContext : Context
    {
        public float m_CurrentValue = float.MinValue;
        public float m_SustainTimer;
    }
}

public enum QuantizeType { Truncate, Round, RoundUp }

/// <summary>Lets the value move in whole steps only.</summary>
public sealed class Step : FilterBase
{
    [FromScene(Optional = true)] private float m_Step = 1;
    [FromScene(Optional = true)] private QuantizeType m_Quantize = QuantizeType.Round;

    public override float Input(float value, Context? context) => m_Step * m_Quantize switch
    {
        QuantizeType.Truncate => MathF.Truncate(value / m_Step),
        QuantizeType.Round => MathF.Round(value / m_Step),
        _ => MathF.Truncate(value / m_Step + 1),
    };

    public override Context? InitContext() => null;
}
