using System.Numerics;
using System.Reflection;

namespace Tempolane.Engine;

/// <summary>The fields of components that clips can move: those that files may set.</summary>
internal static class ComponentFields
{
    private static readonly Dictionary<(Type, string), AnimatedKind?> Known = [];

    /// <summary>Finds "Gauge._rate" on an object, by the component's class and the field's name.</summary>
    public static AnimatedKind? Find(string name, SceneObject on)
    {
        var dot = name.IndexOf('.');
        if (dot < 0)
        {
            return null;
        }

        var type = name[..dot];
        var field = name[(dot + 1)..];
        foreach (var component in on.Components)
        {
            for (var at = component.GetType(); at != typeof(Component) && at != null; at = at.BaseType)
            {
                if (at.Name == type)
                {
                    return Of(component.GetType(), field);
                }
            }
        }

        return null;
    }

    private static AnimatedKind? Of(Type component, string name)
    {
        if (!Known.TryGetValue((component, name), out var kind))
        {
            Known[(component, name)] = kind = Make(component, name);
        }

        return kind;
    }

    private static AnimatedKind? Make(Type component, string name)
    {
        for (var at = component; at != null; at = at.BaseType)
        {
            const BindingFlags flags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            var member = (MemberInfo?)at.GetField(name, flags) ?? at.GetProperty(name, flags);
            if (member?.GetCustomAttribute<FromSceneAttribute>() == null)
            {
                continue;
            }

            var type = member is FieldInfo f ? f.FieldType : ((PropertyInfo)member).PropertyType;
            object Read(object on) => member is FieldInfo field ? field.GetValue(on)! : ((PropertyInfo)member).GetValue(on)!;
            void Write(object on, object value)
            {
                if (member is FieldInfo field)
                {
                    field.SetValue(on, value);
                }
                else
                {
                    ((PropertyInfo)member).SetValue(on, value);
                }
            }

            return Kind(component, type, Read, Write);
        }

        return null;
    }

    private static AnimatedKind? Kind(Type component, Type type, Func<object, object> read, Action<object, object> write)
    {
        object? Find(SceneObject on) => on.Components.FirstOrDefault(one => one.GetType() == component && !one.IsDestroyed);
        return type switch
        {
            _ when type == typeof(float) => new(1, Find, o => new Vector4((float)read(o)), (o, v) => write(o, v.X)),
            _ when type == typeof(int) => new(1, Find, o => new Vector4((int)read(o)), (o, v) => write(o, (int)MathF.Round(v.X))),
            _ when type == typeof(bool) => new(1, Find, o => new Vector4((bool)read(o) ? 1 : 0), (o, v) => write(o, v.X >= 0.5f)),
            _ when type.IsEnum => new(1, Find, o => new Vector4(Convert.ToInt32(read(o))), (o, v) => write(o, Enum.ToObject(type, (int)MathF.Round(v.X)))),
            _ when type == typeof(Color) => new(4, Find, o => AnimatedKind.FromColor((Color)read(o)), (o, v) => write(o, AnimatedKind.ToColor(v))),
            _ when type == typeof(Vector2) => new(2, Find, o => new Vector4((Vector2)read(o), 0, 0), (o, v) => write(o, v.AsVector2())),
            _ when type == typeof(Vector3) => new(3, Find, o => new Vector4((Vector3)read(o), 0), (o, v) => write(o, v.AsVector3())),
            _ => null,
        };
    }
}
