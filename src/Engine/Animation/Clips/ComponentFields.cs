/*
 * Lets clips move fields of components by names such as "Gauge._rate". KindOf uses Find to locate
 * the component and its field, then has Make wrap the field's typed getter and setter in an
 * AnimatedKind. The result is cached by runtime type and field and holds no component, so it
 * serves other objects too; Finder looks up the component on each of them.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tempolane.Engine;

/// <summary>The fields of components that clips can move: those that files may set.</summary>
internal static class ComponentFields
{
    /// <summary>
    /// A null entry records that the field's type cannot be animated, so Make is not tried again.
    /// </summary>
    private static readonly Dictionary<(Type, SceneField), AnimatedKind?> Kinds = [];

    /// <summary>Finds "Gauge._rate" on an object, by the component's class and the field's name.</summary>
    public static (Component Component, SceneField Field)? Find(string name, SceneObject on)
    {
        // Splits at the first dot, so "Gauge._rate.X" asks for a field "_rate.X". If there is
        // none, AnimatedKind.Named cuts off the suffix and asks again.
        var dot = name.IndexOf('.');
        if (dot < 0)
        {
            return null;
        }

        foreach (var component in on.Components)
        {
            if (!component.IsDestroyed && IsCalled(component, name.AsSpan(0, dot)) && TypeRegistry.Of(component.GetType())?.Field(name[(dot + 1)..]) is { } field)
            {
                return (component, field);
            }
        }

        return null;
    }

    public static AnimatedKind? KindOf(string name, SceneObject on)
    {
        if (Find(name, on) is not var (component, field))
        {
            return null;
        }

        var type = component.GetType();
        if (!Kinds.TryGetValue((type, field), out var kind))
        {
            Kinds[(type, field)] = kind = Make(field, Finder(type));
        }

        return kind;
    }

    /// <summary>
    /// Matches the exact class, unlike IsCalled, because the kind was made for a field of that
    /// runtime type. Of several live components of the class, the first is taken.
    /// </summary>
    public static Func<SceneObject, object?> Finder(Type component) => on =>
    {
        foreach (var one in on.Components)
        {
            if (one.GetType() == component && !one.IsDestroyed)
            {
                return one;
            }
        }

        return null;
    };

    /// <summary>
    /// Base classes count as well, so a track for "Gauge" also reaches a class derived from it. The
    /// walk stops before Component itself.
    /// </summary>
    private static bool IsCalled(Component component, ReadOnlySpan<char> name)
    {
        for (var at = component.GetType(); at != typeof(Component) && at != null; at = at.BaseType)
        {
            if (name.SequenceEqual(at.Name))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Numbers between keys are fitted to the type: an int is rounded, so 1.6 becomes 2, and a bool
    /// is true from 0.5 up. Enums need int as their underlying type, because MakeEnum reinterprets
    /// the bits and both sizes must agree.
    /// </summary>
    private static AnimatedKind? Make(SceneField field, Func<SceneObject, object?> find) => field switch
    {
        SceneField<float> one => new(1, find, o => new Vector4(one.Get(o)), (o, v) => one.Set(o, v.X)),
        SceneField<double> one => new(1, find, o => new Vector4((float)one.Get(o)), (o, v) => one.Set(o, v.X)),
        SceneField<int> one => new(1, find, o => new Vector4(one.Get(o)), (o, v) => one.Set(o, (int)MathF.Round(v.X))),
        SceneField<bool> one => new(1, find, o => new Vector4(one.Get(o) ? 1 : 0), (o, v) => one.Set(o, v.X >= 0.5f)),
        SceneField<Color> one => new(4, find, o => one.Get(o).ToVector(), (o, v) => one.Set(o, new Color(v))),
        SceneField<Vector2> one => new(2, find, o => new Vector4(one.Get(o), 0, 0), (o, v) => one.Set(o, v.AsVector2())),
        SceneField<Vector3> one => new(3, find, o => new Vector4(one.Get(o), 0), (o, v) => one.Set(o, v.AsVector3())),
        SceneField<Vector4> one => new(4, find, o => one.Get(o), one.Set),
        _ when field.Type.IsEnum && Enum.GetUnderlyingType(field.Type) == typeof(int) =>
            (AnimatedKind)typeof(ComponentFields).GetMethod(nameof(MakeEnum), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!
                .MakeGenericMethod(field.Type).Invoke(null, [field, find])!,
        _ => null,
    };

    /// <summary>
    /// Called by reflection, as T is known only at run time; a change to the parameters must be
    /// matched in Make. IsChoice makes a blend switch at half its share instead of passing through
    /// unrelated members.
    /// </summary>
    private static AnimatedKind MakeEnum<T>(SceneField<T> field, Func<SceneObject, object?> find) where T : struct, Enum => new(
        1, find, o => new Vector4(Unsafe.BitCast<T, int>(field.Get(o))), (o, v) => field.Set(o, Unsafe.BitCast<int, T>((int)MathF.Round(v.X))))
    { IsChoice = true };
}
