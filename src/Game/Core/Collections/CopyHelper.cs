namespace Vay.SLAEditor;

/// <summary>A record of the stage's direction that can copy itself with all it holds.</summary>
public abstract class DeepCopyObject
{
    public abstract DeepCopyObject DeepCopy();
}

public static class CopyHelper
{
    public static T? DeepCopy<T>(T source) where T : DeepCopyObject => source.DeepCopy() as T;

    public static List<T?> DeepCopyList<T>(List<T> source) where T : DeepCopyObject => source.ConvertAll(DeepCopy);
}
