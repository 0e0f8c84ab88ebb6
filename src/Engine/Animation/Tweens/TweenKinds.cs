using System.Numerics;

namespace Tempolane.Engine;

public partial class Tween
{
    public static Tween Float(float from, float to, double seconds, Action<float> set) =>
        new(seconds, null, part => set(from + (to - from) * part));

    /// <summary>Counts in whole numbers; the last call gets exactly <paramref name="to"/>.</summary>
    public static Tween Int(int from, int to, double seconds, Action<int> set) =>
        new(seconds, null, part => set(part >= 1 ? to : from + (int)(((long)to - from) * (double)part)));

    /// <summary>Fades from the current opacity.</summary>
    public static Tween Alpha(IFaded target, float to, double seconds)
    {
        var from = 0f;
        return new Tween(seconds, () => from = target.Alpha, part => target.Alpha = from + (to - from) * part, target);
    }

    public static Tween Scale(Transform target, Vector3 to, double seconds)
    {
        var from = Vector3.One;
        return new Tween(seconds, () => from = target.LocalScale, part => target.LocalScale = from + (to - from) * part, target);
    }

    /// <summary>Shakes an object about its place and leaves it exactly there.</summary>
    /// <param name="target">What shakes.</param>
    /// <param name="seconds">How long.</param>
    /// <param name="strength">The greatest distance on each axis.</param>
    /// <param name="vibrato">Swings per second.</param>
    /// <param name="randomness">Degrees by which a swing may miss the way straight back.</param>
    /// <param name="fadeOut">Whether the swings get smaller.</param>
    public static Tween Shake(Transform target, double seconds, Vector3 strength, int vibrato = 10, float randomness = 90, bool fadeOut = true)
    {
        var swings = new Vector3[Math.Max(2, (int)(vibrato * seconds)) + 1];
        var angle = Chance.Shared.NextSingle() * 360;
        for (var i = 1; i < swings.Length - 1; i++)
        {
            angle += 180 + (Chance.Shared.NextSingle() * 2 - 1) * randomness;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            swings[i] = strength * new Vector3(cos, sin, cos) * (fadeOut ? 1 - (float)i / swings.Length : 1);
        }

        var home = Vector3.Zero;
        return new Tween(seconds, () => home = target.LocalPosition, part =>
        {
            var at = part * (swings.Length - 1);
            var i = Math.Min((int)at, swings.Length - 2);
            target.LocalPosition = home + Vector3.Lerp(swings[i], swings[i + 1], at - i);
        }, target).With(Ease.Linear);
    }

    public static Sequence Sequence() => new();
}
