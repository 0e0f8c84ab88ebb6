/*
 * Sets a timeline's time from the music value, counted from its initial time, and evaluates it at
 * once.
 */
using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Scrubs a timeline with the music.</summary>
public sealed class TimelineAnimator : AnimatorBase<TimelinePlayer>
{
    [FromScene(Optional = true)] private bool m_NormalizeByDuration = true;

    private double m_BaseTime;

    protected override void ReadBase(TimelinePlayer target) => m_BaseTime = target.InitialTime;

    protected override void Apply(TimelinePlayer target)
    {
        // A start of 2, a duration of 8 and a value of 0.5 give 6, or 2.5 without normalizing.
        target.Time = m_BaseTime + (m_NormalizeByDuration ? target.Duration : 1) * currentValue;
        target.Evaluate();
    }
}
