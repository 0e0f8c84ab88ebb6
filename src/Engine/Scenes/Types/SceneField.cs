using System.Xml.Linq;

namespace Tempolane.Engine;

public delegate ref T FieldAccess<T>(object owner);

/// <summary>One field or property that files may set.</summary>
public abstract class SceneField(string name, bool isOptional)
{
    public string Name { get; } = name;

    public abstract Type Type { get; }

    /// <summary>The code copes without a value.</summary>
    internal bool IsOptional { get; } = isOptional;

    /// <summary>Its place in the class, base classes first: fields are set and copied in this order, whatever a file's order is.</summary>
    internal int Order { get; set; }

    /// <summary>Notes the assets that a text names.</summary>
    internal abstract void FindNeeds(ParsedFile file, string text);

    internal abstract void Read(FileReading at, object owner, XObject source);

    /// <summary>Fills a field that the file does not mention: references find the object of their name.</summary>
    internal abstract void Bind(FileReading at, object owner);

    internal abstract void Copy(object from, object to);

    /// <summary>Reads several values at once and gives what sets one of them: for clips that switch pictures and texts.</summary>
    internal abstract Action<object, int> Choices(FileReading at, IReadOnlyList<string> texts);
}

/// <summary>One field with fast access to its value: what clips need that move fields every frame.</summary>
public sealed class SceneField<T> : SceneField
{
    private readonly ValueKind<T> _kind;
    private readonly FieldAccess<T>? _access;
    private readonly Func<object, T>? _get;
    private readonly Action<object, T>? _set;

    public SceneField(string name, bool isOptional, ValueKind<T> kind, FieldAccess<T> access) : base(name, isOptional)
    {
        _kind = kind;
        _access = access;
    }

    public SceneField(string name, bool isOptional, ValueKind<T> kind, Func<object, T> get, Action<object, T> set) : base(name, isOptional)
    {
        _kind = kind;
        _get = get;
        _set = set;
    }

    public override Type Type => typeof(T);

    public T Get(object owner) => _access != null ? _access(owner) : _get!(owner);

    public void Set(object owner, T value)
    {
        if (_access != null)
        {
            _access(owner) = value;
        }
        else
        {
            _set!(owner, value);
        }
    }

    internal override void FindNeeds(ParsedFile file, string text) => _kind.FindNeeds(file, text);

    internal override void Read(FileReading at, object owner, XObject source)
    {
        var value = source is XAttribute attribute ? _kind.Read(at, attribute.Value) : _kind.ReadElement(at, (XElement)source);
        Take(owner, value!);
    }

    internal override void Bind(FileReading at, object owner)
    {
        if (_kind.TryBind(at, Name, out var found))
        {
            Set(owner, found!);
        }
        else if (!IsOptional && Get(owner) is null)
        {
            if (_kind.WhenUnset is { } value)
            {
                Set(owner, value);
            }
            else
            {
                throw new FormatException("is not set, and nothing below has its name; write \"none\" to leave it empty");
            }
        }
    }

    internal override void Copy(object from, object to) => Take(to, _kind.Copy(Get(from))!);

    private void Take(object owner, T value) => Set(owner, _kind.Merges ? _kind.Merge(Get(owner), value) : value);

    internal override Action<object, int> Choices(FileReading at, IReadOnlyList<string> texts)
    {
        var values = texts.Select(text => _kind.Read(at, text)).ToArray();
        return (owner, index) => Set(owner, values[index]!);
    }
}
