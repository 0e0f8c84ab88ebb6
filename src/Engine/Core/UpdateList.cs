using System.Reflection;

namespace Tempolane.Engine;

/// <summary>The components that have an update (or a late update), in the order of their numbers, then of their entry.</summary>
internal sealed class UpdateList(bool late)
{
    private static readonly Dictionary<Type, (bool Update, bool Late, bool Notices)> Hooks = [];
    private readonly List<Component> _components = new(512);
    private readonly List<Component> _entering = new(128);
    private readonly List<Component> _listening = [];
    private bool _running;

    /// <summary>Looks up the hooks of a type ahead of its first use, which may be in the middle of a song.</summary>
    public static void Learn(Type type) => HooksOf(type);

    public void Add(Component component)
    {
        var hooks = HooksOf(component.GetType());
        if (!late && hooks.Notices && !_listening.Contains(component))
        {
            _listening.Add(component);
        }

        if (late ? !hooks.Late || component.InLateList : !hooks.Update || component.InUpdateList)
        {
            return;
        }

        SetListed(component, true);
        if (_running)
        {
            _entering.Add(component);
        }
        else
        {
            Insert(component);
        }
    }

    public void Run()
    {
        _running = true;
        var kept = 0;
        for (var i = 0; i < _components.Count; i++)
        {
            var component = _components[i];
            if (!component.IsRunning)
            {
                SetListed(component, false);
                continue;
            }

            _components[kept++] = component;
            if (component.IsDestroyed)
            {
                continue;
            }

            try
            {
                if (late)
                {
                    component.OnLateUpdate();
                }
                else
                {
                    component.OnUpdate();
                }
            }
            catch (Exception failure)
            {
                Log.Error($"{component} failed in its update", failure);
            }
        }

        _components.RemoveRange(kept, _components.Count - kept);
        _running = false;
        foreach (var component in _entering)
        {
            Insert(component);
        }

        _entering.Clear();
        // A destroyed component would keep its whole tree in memory, and the next window event may be hours away.
        _listening.RemoveAll(static component => component.IsDestroyed);
    }

    /// <summary>Visits all components that handle pause or focus events.</summary>
    public void ForAll(Action<Component> notice)
    {
        foreach (var component in _listening.ToArray())
        {
            if (component.IsRunning)
            {
                component.Guarded(() => notice(component), "a notice of the window");
            }
        }
    }

    private void Insert(Component component)
    {
        var at = _components.Count;
        while (at > 0 && _components[at - 1].UpdateOrder > component.UpdateOrder)
        {
            at--;
        }

        _components.Insert(at, component);
    }

    private void SetListed(Component component, bool listed)
    {
        if (late)
        {
            component.InLateList = listed;
        }
        else
        {
            component.InUpdateList = listed;
        }
    }

    // Looked up once a type, so that components without an update cost nothing.
    private static (bool Update, bool Late, bool Notices) HooksOf(Type type)
    {
        ref var hooks = ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(Hooks, type, out var known);
        if (!known)
        {
            hooks = (Overrides(type, nameof(Component.OnUpdate)), Overrides(type, nameof(Component.OnLateUpdate)),
                Overrides(type, nameof(Component.OnPause), typeof(bool)) || Overrides(type, nameof(Component.OnFocus), typeof(bool)));
        }

        return hooks;
    }

    /// <summary>A class may have other methods of a hook's name.</summary>
    private static bool Overrides(Type type, string hook, params Type[] parameters) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, parameters)!.DeclaringType != typeof(Component);
}
