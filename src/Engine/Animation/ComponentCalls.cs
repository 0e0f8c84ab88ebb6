namespace Tempolane.Engine;

/// <summary>Calls methods of components by name, for clip events, timeline signals and those who pass them on.</summary>
public static class ComponentCalls
{
    /// <summary>
    /// Calls the method on all components of the object that have it. When none has, the nearest object above is asked,
    /// so that a dialog hears the clips that play on its parts. Every failure ends up in the log.
    /// </summary>
    public static void Call(SceneObject on, string method, string? argument = null)
    {
        for (var at = on.Transform; at != null; at = at.Parent)
        {
            var found = false;
            for (var i = 0; i < at.Object.Components.Count; i++)
            {
                var component = at.Object.Components[i];
                if (!component.IsDestroyed && TypeRegistry.Of(component.GetType())?.Methods(method) is { } forms)
                {
                    found = true;
                    component.Guarded(() => Call(component, forms, method, argument), method);
                }
            }

            if (found)
            {
                return;
            }
        }

        Log.Once(LogLevel.Warning, $"Nothing on {on.Path} or above has the method {method} that an event calls");
    }

    private static void Call(Component component, SceneMethod[] forms, string method, string? argument)
    {
        var form = Array.Find(forms, one => one.Argument == null == (argument == null)) ?? forms[0];
        if (form.Argument == null)
        {
            form.Call(component, null);
            return;
        }

        using var reading = new FileReading($"the event that calls {method}");
        form.Call(component, form.Argument.ReadBoxed(reading, argument ?? ""));
    }
}
