namespace Tempolane.Engine;

/// <summary>A thing in a scene: a name, a place in the tree, a switch, and components.</summary>
public sealed class SceneObject
{
    private readonly List<Component> _components = [];
    private bool _activeSelf = true;
    private Transform? _walked;

    /// <summary>Makes an object that is active at once. Give a dormant parent or use <see cref="Create"/> to fill it first.</summary>
    public SceneObject(string name, Transform? parent = null, bool rect = false)
        : this(name, rect, dormant: false)
    {
        if (parent != null)
        {
            Transform.SetParent(parent, keepWorldPlace: false);
        }
        else
        {
            RefreshActive();
        }
    }

    private SceneObject(string name, bool rect, bool dormant)
    {
        Name = name;
        IsDormant = dormant;
        Transform = rect ? new RectTransform() : new Transform();
        Transform.Object = this;
        _components.Add(Transform);
    }

    public string Name { get; set; }

    /// <summary>Number of the drawing layer; names in <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    public Transform Transform { get; }

    public RectTransform Rect => Transform as RectTransform ?? throw new InvalidOperationException($"{Path} has no rectangle");

    public bool HasRect => Transform is RectTransform;

    public Listing<Component> Components => new(_components);

    /// <summary>The object's own switch, whatever its parents say.</summary>
    public bool ActiveSelf => _activeSelf;

    /// <summary>Switched on with all its parents, and awake.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The scene that the object belongs to; null for kept objects.</summary>
    public Scene? Scene => Transform.Root.Object.OwnScene;

    /// <summary>True for a template: its fields can be read, no hook ever runs.</summary>
    public bool IsDormant { get; internal set; }

    public string Path => Transform.Parent is { } parent ? parent.Object.Path + "/" + Name : Name;

    internal bool IsDestroyed { get; private set; }
    internal Scene? OwnScene { get; set; }

    /// <summary>The file that a root came from, which stays loaded as long as the object lives.</summary>
    internal ObjectFile? File { get; set; }

    /// <summary>Its counterpart while it is being copied.</summary>
    internal SceneObject? CopiedTo { get; set; }

    /// <summary>Creates an object that stays dormant until <see cref="Awaken"/>: for loaders that fill it first.</summary>
    public static SceneObject Create(string name, bool rect, bool activeSelf = true) =>
        new(name, rect, dormant: true) { _activeSelf = activeSelf };

    /// <summary>Activates an object made by <see cref="Create"/>, with everything below it, and runs the hooks that are due.</summary>
    public void Awaken()
    {
        EndSleep();
        RefreshActive();
    }

    public void SetActive(bool active)
    {
        if (_activeSelf == active)
        {
            return;
        }

        _activeSelf = active;
        RefreshActive();
        Transform.Parent?.ChildrenChanged();
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        UpdateList.Learn(component.GetType());
        component.Object = this;
        _components.Add(component);
        if (IsActive)
        {
            component.Wake();
            component.Activate();
        }

        return component;
    }

    /// <summary>The first component of this kind on the object, also an interface's; destroyed ones don't count.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && !component.IsDestroyed)
            {
                return found;
            }
        }

        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive && !IsDormant)
        {
            return null;
        }

        if (Get<T>() is { } own)
        {
            return own;
        }

        foreach (var child in Transform.Children)
        {
            if (child.Object.IsAlive() && (includeInactive || child.Object.ActiveSelf) && child.Object.GetInChildren<T>(includeInactive) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>All components of this kind here and below, in the order of the tree.</summary>
    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    public T? GetInParents<T>() where T : class
    {
        for (var at = Transform; at != null; at = at.Parent)
        {
            if (at.Object.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Puts this object and everything below it on a layer.</summary>
    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children)
        {
            child.Object.SetLayerOfTree(layer);
        }
    }

    /// <summary>The object below this one at a path such as "Viewport/Content".</summary>
    public SceneObject? Find(string path) => Transform.Find(path)?.Object;

    /// <summary>Marks a root object, with everything below it, to outlive scenes.</summary>
    public void Keep()
    {
        Transform.SetParent(null);
        OwnScene?.Release(this);
        OwnScene = null;
        Loop.Current.Hold(this);
    }

    /// <summary>Counts as gone at once; carried out after this frame's late updates.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        MarkDestroyed();
        Loop.Current.DestroyPending(this);
    }

    /// <summary>Carries the destruction out inside the call.</summary>
    public void DestroyNow()
    {
        MarkDestroyed();
        End();
    }

    internal void Remove(Component component) => _components.Remove(component);

    internal void RefreshActive()
    {
        var active = _activeSelf && !IsDormant && !IsDestroyed && (Transform.Parent?.Object.IsActive ?? true);
        if (active == IsActive)
        {
            return;
        }

        SetActiveBelow(active);
        if (active)
        {
            if (Transform.Parent == null && OwnScene == null)
            {
                Loop.Current.Hold(this);
            }

            WakeBelow();
            ActivateBelow();
        }
        else
        {
            DeactivateBelow();
        }
    }

    internal void End()
    {
        SetActiveBelow(false);
        DeactivateBelow();
        EndBelow();
        Transform.Detach();
        OwnScene?.Release(this);
        Loop.Current.Release(this);
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var component in _components)
        {
            component.MarkDestroyed();
        }

        foreach (var child in Transform.Children)
        {
            child.Object.MarkDestroyed();
        }
    }

    private void EndBelow()
    {
        // A hook may still add to the tree, so both walks go by index.
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            Transform.Children[i].Object.EndBelow();
        }

        IsDestroyed = true;
        for (var i = 0; i < _components.Count; i++)
        {
            _components[i].End();
        }
    }

    private void EndSleep()
    {
        IsDormant = false;
        foreach (var child in Transform.Children)
        {
            child.Object.EndSleep();
        }
    }

    private void SetActiveBelow(bool active)
    {
        IsActive = active;
        foreach (var child in Transform.Children)
        {
            if (child.Object._activeSelf && child.Object.IsActive != active && !(active && child.Object.IsDestroyed))
            {
                child.Object.SetActiveBelow(active);
            }
        }
    }

    private void WakeBelow()
    {
        for (var i = 0; i < _components.Count && IsActive; i++)
        {
            _components[i].Wake();
        }

        for (var i = 0; i < Transform.Children.Count && IsActive; i = After(i))
        {
            var child = Transform.Children[i];
            if (child.Object.IsActive)
            {
                child.Object.WakeBelow();
            }

            // An object that left the tree while waking, to outlive its scene, is missed by the enabling pass.
            if (child.Parent != Transform && child.Object.IsActive)
            {
                child.Object.ActivateBelow();
            }

            _walked = child;
        }
    }

    /// <summary>The place after the child that was walked last; its hooks may have moved it or its siblings.</summary>
    private int After(int place)
    {
        var children = Transform.Children;
        if (place < children.Count && children[place] == _walked)
        {
            return place + 1;
        }

        return _walked!.Parent == Transform ? _walked.SiblingIndex + 1 : place;
    }

    private void ActivateBelow()
    {
        for (var i = 0; i < _components.Count && IsActive; i++)
        {
            _components[i].Activate();
        }

        for (var i = 0; i < Transform.Children.Count && IsActive; i++)
        {
            if (Transform.Children[i].Object.IsActive)
            {
                Transform.Children[i].Object.ActivateBelow();
            }
        }
    }

    private void DeactivateBelow()
    {
        for (var i = 0; i < _components.Count && !IsActive; i++)
        {
            _components[i].StopRoutines();
            _components[i].Deactivate();
        }

        for (var i = 0; i < Transform.Children.Count && !IsActive; i++)
        {
            Transform.Children[i].Object.DeactivateBelow();
        }
    }

    private void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (IsDestroyed || (!includeInactive && !_activeSelf))
        {
            return;
        }

        foreach (var component in _components)
        {
            if (component is T match && !component.IsDestroyed)
            {
                found.Add(match);
            }
        }

        foreach (var child in Transform.Children)
        {
            child.Object.Collect(found, includeInactive);
        }
    }

    /// <summary>Whether the object bears the last name of a path, and ancestors the names before it: "Song/Title". There may be others between them.</summary>
    public bool IsAt(ReadOnlySpan<char> path)
    {
        var slash = path.LastIndexOf('/');
        if (!path[(slash + 1)..].SequenceEqual(Name))
        {
            return false;
        }

        if (slash < 0)
        {
            return true;
        }

        for (var above = Transform.Parent; above != null; above = above.Parent)
        {
            if (above.Object.IsAt(path[..slash]))
            {
                return true;
            }
        }

        return false;
    }

    public override string ToString() => Path;
}
