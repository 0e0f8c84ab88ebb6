using System.Numerics;

namespace Tempolane.Engine;

/// <summary>An object's place in the tree and in space. Every object has exactly one.</summary>
public class Transform : Component
{
    private readonly List<Transform> _children = [];
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _toWorld = Matrix4x4.Identity;
    private bool _stale = true;

    public Transform? Parent { get; private set; }

    public Transform Root
    {
        get
        {
            var at = this;
            while (at.Parent != null)
            {
                at = at.Parent;
            }

            return at;
        }
    }

    /// <summary>The children in their order, which is also the order of drawing in a user interface.</summary>
    public Listing<Transform> Children => new(_children);

    public int ChildCount => _children.Count;

    /// <summary>Incremented whenever the world transform changes: compare it to see whether something moved.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition != value)
            {
                _localPosition = value;
                Touch();
            }
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation != value)
            {
                _localRotation = value;
                Touch();
            }
        }
    }

    /// <summary>Degrees about Z, then X, then Y; read back from 0 up to 360.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.FromRotation(_localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale != value)
            {
                _localScale = value;
                Touch();
            }
        }
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocalPoint(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? _localRotation : Quaternion.Normalize(Parent.Rotation * _localRotation);
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    /// <summary>The scale with that of all parents, as far as it can be told when they are turned.</summary>
    public Vector3 WorldScale => Parent == null ? _localScale : Parent.WorldScale * _localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>From this object's space to the world, for row vectors.</summary>
    public Matrix4x4 ToWorld
    {
        get
        {
            if (_stale)
            {
                var local = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
                local.Translation = LocalPosition;
                _toWorld = Parent == null ? local : local * Parent.ToWorld;
                _stale = false;
            }

            return _toWorld;
        }
    }

    public Vector3 ToWorldPoint(Vector3 local) => Vector3.Transform(local, ToWorld);

    public Vector3 ToLocalPoint(Vector3 world) => Matrix4x4.Invert(ToWorld, out var inverse) ? Vector3.Transform(world, inverse) : default;

    public void LookAt(Vector3 point, Vector3? up = null) => Rotation = Angles.Look(point - Position, up ?? Vector3.UnitY);

    /// <summary>Moves the object to the end of the new parent's children; the parent it already has keeps its place.</summary>
    public void SetParent(Transform? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent)
        {
            return;
        }

        for (var at = parent; at != null; at = at.Parent)
        {
            if (at == this)
            {
                throw new InvalidOperationException($"{Object.Path} cannot move below itself");
            }
        }

        var position = Position;
        var rotation = Rotation;
        var scale = WorldScale;
        var scene = Object.Scene;
        if (Parent == null)
        {
            Object.OwnScene?.Release(Object);
            Object.OwnScene = null;
            Loop.Current.Release(Object);
        }

        var former = Parent;
        Parent?._children.Remove(this);
        Parent = parent;
        former?.ChildrenChanged();
        parent?._children.Add(this);
        if (parent == null && scene != null)
        {
            scene.Add(Object);
        }
        else if (parent == null && Object.IsActive)
        {
            Loop.Current.Hold(Object);
        }

        ParentChanged();
        if (keepWorldPlace)
        {
            var above = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Divide(scale.X, above.X), Divide(scale.Y, above.Y), Divide(scale.Z, above.Z));
            Rotation = rotation;
            Position = position;
        }

        Touch();
        Object.RefreshActive();

        static float Divide(float a, float b) => b == 0 ? a : a / b;
    }

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null || SiblingIndex == value)
            {
                return;
            }

            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.ChildrenChanged();
        }
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public void SetAsFirstSibling() => SiblingIndex = 0;

    /// <summary>A child at a path such as "Viewport/Content"; ".." climbs.</summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (var name in path.AsSpan().Split('/'))
        {
            at = path.AsSpan(name) is ".." ? at.Parent : at.ChildNamed(path.AsSpan(name));
            if (at == null)
            {
                return null;
            }
        }

        return at;
    }

    private Transform? ChildNamed(ReadOnlySpan<char> name)
    {
        foreach (var child in _children)
        {
            if (name.SequenceEqual(child.Object.Name) && child.Object.IsAlive())
            {
                return child;
            }
        }

        return null;
    }

    /// <summary>The first object below with this name, depth first, switched on or off.</summary>
    public Transform? FindBelow(string name)
    {
        foreach (var child in _children)
        {
            if (child.IsAlive() && (child.Object.Name == name ? child : child.FindBelow(name)) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    public void DestroyChildren()
    {
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            _children[i].Object.Destroy();
        }
    }

    /// <summary>Attaches a dormant object to a parent without running any hooks.</summary>
    internal void Attach(Transform parent)
    {
        Parent = parent;
        parent._children.Add(this);
        ParentChanged();
        Touch();
    }

    /// <summary>Copies another transform's local values.</summary>
    internal virtual void CopyPlace(Transform from)
    {
        _localPosition = from._localPosition;
        _localRotation = from._localRotation;
        _localScale = from._localScale;
        Touch();
    }

    internal void Detach()
    {
        Parent?._children.Remove(this);
        Parent?.ChildrenChanged();
        Parent = null;
    }

    /// <summary>Called when children came, went or changed places.</summary>
    protected internal virtual void ChildrenChanged() { }

    protected virtual void ParentChanged() => Parent?.ChildrenChanged();

    /// <summary>Called when this transform or a parent moved. It runs often, so it only sets flags.</summary>
    protected virtual void Moved() { }

    /// <summary>Marks this place and all below as moved.</summary>
    protected void Touch()
    {
        Version++;
        Moved();
        if (_stale && _children.Count == 0)
        {
            return;
        }

        _stale = true;
        foreach (var child in _children)
        {
            child.Touch();
        }
    }
}
