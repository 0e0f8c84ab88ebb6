using Tempolane.Engine;

namespace Vay;

/// <summary>When a hero on a screen or in a story blinks, and the faces of one blink.</summary>
internal sealed class BlinkClock
{
    public const string HalfEye = "fc_halfeye";
    private const float ShortestInterval = 5;
    private const float LongestInterval = 10.5f;

    private FixedStep _steps;
    private float countTime;
    private float blinkTriggerTime = ShortestInterval;

    public static IReadOnlyList<Face> Faces { get; } = [new(HalfEye, 0.008f), new("fc_blink", 0.04f), new(HalfEye, 0.015f)];

    /// <summary>Counts this frame. True when a blink is due.</summary>
    public bool Advance()
    {
        countTime += _steps.Advance(GameTime.Delta) * FixedStep.Seconds;
        if (countTime <= blinkTriggerTime)
        {
            return false;
        }

        (countTime, blinkTriggerTime) = (0, float.Lerp(ShortestInterval, LongestInterval, Chance.Shared.NextSingle()));
        return true;
    }

    public sealed record Face(string Clip, float Seconds)
    {
        public int State { get; } = Animator.Hash("face." + Clip);
    }
}
