namespace Tempolane.Engine;

/// <summary>Objects that were loaded together and go together.</summary>
public sealed class Scene(string key)
{
    private static readonly List<Scene> Open = [];
    private readonly List<SceneObject> _roots = [];

    public string Key { get; } = key;

    /// <summary>All scenes that are open, in the order in which they were opened.</summary>
    public static IReadOnlyList<Scene> All => Open;

    public IReadOnlyList<SceneObject> Roots => _roots;

    /// <summary>Adds a root object, dormant or awake.</summary>
    public void Add(SceneObject root)
    {
        root.OwnScene = this;
        _roots.Add(root);
        Loop.Current.Release(root);
    }

    /// <summary>Wakes everything in the scene: all objects wake before any has its first frame.</summary>
    public void Start()
    {
        Open.Add(this);
        foreach (var root in _roots.ToArray())
        {
            root.Awaken();
        }
    }

    /// <summary>Destroys the scene to the last hook inside the call. Unloading twice is harmless.</summary>
    public void Unload()
    {
        Open.Remove(this);
        foreach (var root in _roots.ToArray())
        {
            root.DestroyNow();
        }

        _roots.Clear();
    }

    public T? Find<T>(bool includeInactive = true) where T : class
    {
        foreach (var root in _roots)
        {
            if (root.IsAlive() && root.GetInChildren<T>(includeInactive) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The first object with this name, switched on or off, anywhere in the scene.</summary>
    public SceneObject? FindObject(string name)
    {
        foreach (var root in _roots)
        {
            if (root.IsAlive() && (root.Name == name ? root : root.Transform.FindBelow(name)?.Object) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    internal void Release(SceneObject root) => _roots.Remove(root);

    internal static void Reset() => Open.Clear();
}
