using Tempolane.Engine;

namespace Vay;

/// <summary>How the invite notice slides and jumps, and what counts as a swipe. Times are seconds; curves run from 0 to 1.</summary>
[SceneData]
public sealed class ZRNInviteHeaderNoticeSettings
{
    public float SwipePixelThreshold { get; set; } = 100;

    public float SwipeTimeThreshold { get; set; } = 0.3f;

    public float AnimationTime { get; set; } = 0.2f;

    public Curve AlphaCurve { get; set; } = Curve.Linear;

    /// <summary>The offset from the resting place; its value at 0 is where the notice hides.</summary>
    public Curve YDeltaPositionCurve { get; set; } = Curve.Constant(0);

    public float JumpTime { get; set; } = 0.2f;

    public Curve JumpYDeltaCurve { get; set; } = Curve.Constant(0);
}
