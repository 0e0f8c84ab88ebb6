using System.Numerics;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>When a mixer counts an input as weighted.</summary>
public enum WeightTest { NotAboutZero, NotZero, AboveEpsilon }

/// <summary>What the mixers of the stage's tracks share.</summary>
public static class Mixing
{
    /// <summary>A cached position that no clip has, so that the next one is written.</summary>
    public static readonly Vector3 Nowhere = new(999999);

    /// <summary>
    /// Finds the next run of weighted inputs: one clip, or two in a crossfade. It never looks before
    /// <paramref name="lastPlayingIndex"/>, so a timeline must be rebuilt after a jump back.
    /// </summary>
    public static (int First, int End) Scan(TimelineNode mixer, ref int lastPlayingIndex, WeightTest test)
    {
        if (mixer.ActiveInputs.IsEmpty)
        {
            return default;
        }

        var first = lastPlayingIndex;
        while (first < mixer.InputCount && !IsWeighted(mixer.Input(first).Weight, test))
        {
            first++;
        }

        var end = first;
        while (end < mixer.InputCount && IsWeighted(mixer.Input(end).Weight, test))
        {
            end++;
        }

        lastPlayingIndex = end > first ? first : lastPlayingIndex;
        return (first, end);
    }

    public static bool IsSame(Vector4 a, Vector4 b) => Vector4.DistanceSquared(a, b) < 1e-10f;

    public static bool IsSame(Vector3 a, Vector3 b) => IsSame(new Vector4(a, 0), new Vector4(b, 0));

    public static Color Plus(this Color sum, Color color, float weight) => new(sum.ToVector() + color.ToVector() * weight);

    private static bool IsWeighted(float weight, WeightTest test) => test switch
    {
        WeightTest.NotAboutZero => !MathfUtils.Equal(weight, 0),
        WeightTest.NotZero => weight != 0,
        _ => weight > float.Epsilon,
    };
}

/// <summary>A clip that crossfades with the ones it overlaps.</summary>
public abstract class BlendingClip : TimelineClip
{
    public override bool Blends => true;
}
