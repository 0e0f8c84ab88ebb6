using System.Globalization;
using System.Reflection;

namespace Tempolane.Engine;

/// <summary>Calls methods of components that data files name: clip events and timeline signals.</summary>
internal static class ComponentCalls
{
    private static readonly Dictionary<(Type, string), MethodInfo?> Known = [];

    /// <summary>
    /// Calls the method on all components of the object that have it. When none has, the nearest object above is asked,
    /// so that a dialog hears the clips that play on its parts. Every failure ends up in the log.
    /// </summary>
    public static void Call(SceneObject on, string method, string? argument)
    {
        for (var at = on.Transform; at != null; at = at.Parent)
        {
            var found = false;
            for (var i = 0; i < at.Object.Components.Count; i++)
            {
                var component = at.Object.Components[i];
                if (!component.IsDestroyed && Find(component.GetType(), method) is { } call)
                {
                    found = true;
                    component.Guarded(() => call.Invoke(component, BindingFlags.DoNotWrapExceptions, null, Arguments(call, argument), null), method);
                }
            }

            if (found)
            {
                return;
            }
        }

        Log.Once(LogLevel.Warning, $"Nothing on {on.Path} or above has the method {method} that an event calls");
    }

    private static object?[] Arguments(MethodInfo method, string? argument)
    {
        var parameters = method.GetParameters();
        if (parameters.Length == 0)
        {
            return [];
        }

        var type = parameters[0].ParameterType;
        return [type == typeof(string) ? argument
            : type.IsEnum ? Enum.Parse(type, argument ?? "0")
            : Convert.ChangeType(argument ?? "0", type, CultureInfo.InvariantCulture)];
    }

    private static MethodInfo? Find(Type type, string name)
    {
        if (!Known.TryGetValue((type, name), out var method))
        {
            Known[(type, name)] = method = type.GetMethods(BindingFlags.Instance | BindingFlags.Public)
                .Where(one => one.Name == name && one.GetParameters().Length <= 1).MinBy(one => one.GetParameters().Length);
        }

        return method;
    }
}
