namespace Tempolane.Engine;

/// <summary>A component or data class as files see it: how one is made, its fields, its methods.</summary>
public sealed class SceneType
{
    private readonly Func<SceneType>? _base;
    private readonly Func<object>? _make;
    private readonly Func<SceneField[]> _ownFields;
    private readonly Func<string, SceneMethod[]?> _methods;
    private SceneField[]? _fields;

    public SceneType(string name, Type type, Func<SceneType>? @base, Func<object>? make, Func<SceneField[]> fields, Func<string, SceneMethod[]?> methods)
    {
        Name = name;
        Type = type;
        _base = @base;
        _make = make;
        _ownFields = fields;
        _methods = methods;
        IsComponent = typeof(Component).IsAssignableFrom(type);
    }

    public string Name { get; }

    public Type Type { get; }

    public bool IsComponent { get; }

    /// <summary>False for abstract classes and those whose constructor wants something.</summary>
    public bool CanMake => _make != null;

    /// <summary>All fields that files may set, those of the base classes first.</summary>
    public IReadOnlyList<SceneField> Fields => AllFields;

    internal SceneField[] AllFields => LazyInitializer.EnsureInitialized(ref _fields, () =>
    {
        SceneField[] all = [.. _base?.Invoke().AllFields ?? [], .. _ownFields()];
        for (var i = 0; i < all.Length; i++)
        {
            all[i].Order = i;
        }

        return all;
    });

    public object Make() => _make?.Invoke() ?? throw new FormatException($"No file can make a {Name}: it is abstract, or its constructor wants something");

    /// <summary>A field by its name; the underscore and the case of the first letter may be left out.</summary>
    public SceneField? Field(string name)
    {
        SceneField? near = null;
        foreach (var field in AllFields)
        {
            if (field.Name == name)
            {
                return field;
            }

            near ??= SameName(field.Name, name) ? field : null;
        }

        return near;
    }

    internal string NoField(string name)
    {
        var names = AllFields.Select(field => field.Name).ToList();
        return NearName.Ask(name, names) is { Length: > 0 } question ? "no such field" + question : "no such field; there are " + string.Join(", ", names);
    }

    internal SceneMethod[]? Methods(string name) => _methods(name) ?? _base?.Invoke().Methods(name);

    private static bool SameName(string field, string name)
    {
        var bare = field.AsSpan().TrimStart('_');
        return bare.Length == name.Length && bare.Length > 0 && char.ToLowerInvariant(bare[0]) == char.ToLowerInvariant(name[0]) && bare[1..].SequenceEqual(name.AsSpan(1));
    }

    public override string ToString() => Name;
}
