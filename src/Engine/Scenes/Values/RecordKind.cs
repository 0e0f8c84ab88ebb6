using System.Runtime.CompilerServices;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>A data class: written in place as an element with its fields, or a file of its own, named by its key.</summary>
internal sealed class RecordKind<T> : ValueKind<T>
{
    public static readonly RecordKind<T> Only = new();

    internal override T? Read(FileReading at, string text)
    {
        if (ClipInModel(text) is var (file, name))
        {
            return (T)(object)(at.Asset<Model>(file)?.Clip(name) ?? throw new FormatException($"the model \"{file}\" has no clip \"{name}\""));
        }

        return text == "none" ? default : (T?)at.DataAsset(typeof(T), text);
    }

    internal override void FindNeeds(ParsedFile file, string text)
    {
        if (ClipInModel(text) is var (model, _))
        {
            file.Need<Model>(model);
        }
        else if (text is not ("" or "none"))
        {
            file.Need<T>(text);
        }
    }

    internal override T? ReadElement(FileReading at, XElement element)
    {
        if (!element.HasAttributes && !element.HasElements && element.Value.Trim() is { Length: > 0 } key)
        {
            return Read(at, key);
        }

        // A class derived from the field's is named by the element itself, or by a single one inside it.
        var type = Named(element);
        if (type == null && !element.HasAttributes && element.Elements().ToList() is [var inner] && Named(inner) is { } innerType)
        {
            (element, type) = (inner, innerType);
        }

        type ??= TypeRegistry.Of(typeof(T)) ?? throw new FormatException($"No file can hold a {typeof(T).Name}");
        var record = type.Make();
        RecordReader.Fill(at, record, type, element);
        return (T)record;
    }

    internal override T Copy(T value)
    {
        if (value is null or ISharedData || SharedData.Contains(value))
        {
            return value;
        }

        var type = TypeRegistry.Of(value.GetType());
        if (type is not { CanMake: true })
        {
            return value;
        }

        var copy = type.Make();
        foreach (var field in type.AllFields)
        {
            field.Copy(value, copy);
        }

        (copy as IAfterDeserialize)?.OnAfterDeserialize();
        return (T)copy;
    }

    // A clip inside a model file has the key "File/Clip".
    private static (string File, string Name)? ClipInModel(string key) =>
        typeof(T) == typeof(AnimationClip) && key.Split('/') is [var file, var name] ? (file, name) : null;

    private static SceneType? Named(XElement element) =>
        TypeRegistry.Find(element.Name.LocalName) is { } type && typeof(T).IsAssignableFrom(type.Type) ? type : null;
}

/// <summary>Fills data classes from elements: attributes and child elements are fields.</summary>
internal static class RecordReader
{
    public static void Fill(FileReading at, object record, SceneType type, XElement element)
    {
        var set = new HashSet<SceneField>();
        foreach (var source in element.Attributes().Cast<XObject>().Concat(element.Elements()))
        {
            var name = source is XAttribute attribute ? attribute.Name.LocalName : ((XElement)source).Name.LocalName;
            at.Guard(source, $"{type.Name}.{name}", () =>
            {
                var field = type.Field(name) ?? throw new FormatException(type.NoField(name));
                set.Add(field);
                field.Read(at, record, source);
            });
        }

        foreach (var field in type.AllFields)
        {
            if (!set.Contains(field))
            {
                at.Guard(element, $"{type.Name}.{field.Name}", () => field.Bind(at, record));
            }
        }

        if (record is IAfterDeserialize loaded)
        {
            at.Guard(element, type.Name, loaded.OnAfterDeserialize);
        }
    }
}

/// <summary>Data that came from a file of its own, with the assets that it uses: copies of an object share it, what is written in place they own.</summary>
internal static class SharedData
{
    private static readonly ConditionalWeakTable<object, IDisposable> All = [];

    /// <summary>Set while a deep copy runs.</summary>
    [field: ThreadStatic]
    public static bool IsIgnored { get; set; }

    public static void Add(object data, IDisposable uses) => All.AddOrUpdate(data, uses);

    public static bool Contains(object data) => !IsIgnored && All.TryGetValue(data, out _);

    public static void Release(object? data)
    {
        if (data != null && All.TryGetValue(data, out var uses))
        {
            uses.Dispose();
        }
    }
}
