/*
 * Copies records, colours and gradients: records through their own DeepCopy, lists element by
 * element in the same order.
 */
using Tempolane.Engine;

namespace Vay.SLAEditor;

/// <summary>A record of the stage's direction that can copy itself with all it holds.</summary>
[SceneData]
public abstract class DeepCopyObject
{
    public abstract DeepCopyObject DeepCopy();
}

public static class CopyHelper
{
    /// <summary>
    /// The result is null when the record's DeepCopy returns something that is no T.
    /// </summary>
    public static T? DeepCopy<T>(T source) where T : DeepCopyObject => source.DeepCopy() as T;

    public static List<T?> DeepCopyList<T>(List<T> source) where T : DeepCopyObject => source.ConvertAll(DeepCopy);

    public static Color DeepCopy(Color source) => source;

    public static Gradient? DeepCopy(Gradient? source) => source == null ? null : new Gradient(source.Keys.ToArray());

    /// <summary>
    /// The with expression alone would leave both gradients shared between source and copy.
    /// </summary>
    public static ParticleColor[] DeepCopy(ParticleColor[] source) =>
        Array.ConvertAll(source, color => color with { OverTime = DeepCopy(color.OverTime), SecondOverTime = DeepCopy(color.SecondOverTime) });
}
