using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Turns a band of a meter into one number a frame, through a curve and a chain of filters.</summary>
public abstract class AnimatorBase : Component, IPaced
{
    [FromScene(Optional = true)] protected Component? m_FilterSource;

    [FromScene(Optional = true)] private MultiBandMeter? m_Meter;

    /// <summary>A band of the meter; when negative, a bin of the raw spectrum.</summary>
    [FromScene(Optional = true)] private int m_Band;
    [FromScene(Optional = true)] private float m_Scale = 1;
    [FromScene(Optional = true)] private bool m_UseNormalizedBand = true;
    [FromScene(Optional = true)] private Curve? m_Curve;
    [FromScene(Optional = true)] private Mode m_Mode;
    [FromScene(Optional = true)] private FilterBase[] m_Filters = [];

    private float m_CurrentValue;
    private FilterBase.Context?[] m_FilterContexts = [];

    public enum Mode
    {
        Normal,

        /// <summary>The value adds up from frame to frame.</summary>
        Accumulate,

        /// <summary>The resting value is read anew in every frame, so the effect adds to whatever else moves the target.</summary>
        MultiAccumulate,
    }

    public float currentValue => m_CurrentValue;

    /// <summary>At 0 it keeps its value, as in a pause.</summary>
    public float Speed { get; set; } = 1;

    protected float rawValue => m_Meter == null ? 0 : m_Band < 0 ? m_Meter.GetRawSpectrumPower(-m_Band) : m_Meter.GetPower(m_Band, m_UseNormalizedBand);

    /// <summary>Captures the resting value of the target.</summary>
    protected virtual void UpdateBaseValue() { }

    protected override void OnFirstFrame()
    {
        m_Meter ??= Object.Scene?.Find<MultiBandMeter>() ?? Transform.Root.Object.GetInChildren<MultiBandMeter>();
        if (m_Filters.Length == 0)
        {
            var filters = new List<FilterBase>();
            foreach (var component in (m_FilterSource ?? this).Object.Components)
            {
                if (component is FilterBase filter)
                {
                    filters.Add(filter);
                }
            }

            m_Filters = [.. filters];
        }

        m_FilterContexts = Array.ConvertAll(m_Filters, filter => filter.InitContext());
        UpdateBaseValue();
    }

    protected override void OnUpdate()
    {
        if (Speed <= 0 || GameTime.Delta <= 0)
        {
            return;
        }

        if (m_Mode == Mode.MultiAccumulate)
        {
            UpdateBaseValue();
        }

        var value = m_UseNormalizedBand && m_Curve is { Keys.Length: > 0 } ? m_Curve.Evaluate(rawValue) : rawValue;
        for (var i = 0; i < m_Filters.Length; i++)
        {
            value = m_Filters[i].Enabled ? m_Filters[i].Input(value, m_FilterContexts[i]) : value;
        }

        m_CurrentValue = (m_Mode == Mode.Accumulate ? m_CurrentValue : 0) + value * m_Scale;
    }
}

/// <summary>Drives a component by that number: the one it is given, or the one on its own object. A missing target is skipped.</summary>
public abstract class AnimatorBase<T> : AnimatorBase where T : Component
{
    [FromScene(Optional = true)] public T? m_Target;

    protected virtual void ReadBase(T target) { }

    protected virtual void Apply(T target) { }

    protected override void UpdateBaseValue()
    {
        if (m_Target.Alive() is { } target)
        {
            ReadBase(target);
        }
    }

    protected override void OnFirstFrame()
    {
        m_Target ??= Transform as T ?? Get<T>();
        base.OnFirstFrame();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (m_Target.Alive() is { } target)
        {
            Apply(target);
        }
    }
}
