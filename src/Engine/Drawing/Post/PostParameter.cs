using System.Numerics;

namespace Tempolane.Engine;

/// <summary>One value of a post effect. A volume contributes only the parameters that are marked as overridden.</summary>
public abstract class PostParameter
{
    public bool IsOverridden { get; set; }

    /// <summary>Gives back the value that <see cref="PostParameter{T}.Animate"/> covered.</summary>
    public abstract void EndAnimation();

    /// <summary>Moves the value towards that of another parameter of the same type.</summary>
    internal abstract void BlendTo(PostParameter other, float weight);
}

/// <summary>In a file it is written like its value, which also marks it as overridden.</summary>
public class PostParameter<T> : PostParameter
{
    private (T Value, bool IsOverridden)? _own;

    public T Value { get; set; } = default!;

    public void Override(T value) => (Value, IsOverridden, _own) = (value, true, null);

    /// <summary>Overrides the value for a while.</summary>
    public void Animate(T value)
    {
        _own ??= (Value, IsOverridden);
        (Value, IsOverridden) = (value, true);
    }

    public override void EndAnimation()
    {
        if (_own is { } own)
        {
            (Value, IsOverridden, _own) = (own.Value, own.IsOverridden, null);
        }
    }

    internal override void BlendTo(PostParameter other, float weight)
    {
        var to = ((PostParameter<T>)other).Value;
        Value = weight >= 1 ? to : Lerp(Value, to, weight);
    }

    // The runtime compiles these casts away for each value type, so nothing is boxed.
    private static T Lerp(T from, T to, float weight) =>
        typeof(T) == typeof(float) ? (T)(object)float.Lerp((float)(object)from!, (float)(object)to!, weight)
        : typeof(T) == typeof(Vector2) ? (T)(object)Vector2.Lerp((Vector2)(object)from!, (Vector2)(object)to!, weight)
        : typeof(T) == typeof(Vector4) ? (T)(object)Vector4.Lerp((Vector4)(object)from!, (Vector4)(object)to!, weight)
        : typeof(T) == typeof(Color) ? (T)(object)Color.Lerp((Color)(object)from!, (Color)(object)to!, weight)
        : to;
}
