using System.Xml;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>What is wrong with a file, one line each with file, line, object and field.</summary>
public sealed class SceneFileException(string message) : Exception(message)
{
    public override string ToString() => Message;
}

/// <summary>The state of reading one file: its errors, the assets it uses, and the objects that its references can name.</summary>
internal class FileReading(string file) : IDisposable
{
    private readonly List<string> _faults = [];

    /// <summary>The component that is being filled; references start from its object.</summary>
    public Component? Owner { get; protected set; }

    /// <summary>Runs one reading step; an error is recorded and reading continues.</summary>
    public void Guard(XObject source, string what, Action read)
    {
        try
        {
            read();
        }
        catch (Exception fault) when (fault is FormatException or SceneFileException or ArgumentException or InvalidOperationException or InvalidCastException)
        {
            Fault(source, what, fault.Message);
        }
    }

    public void Fault(XObject source, string what, string text) => _faults.Add(Place(source, what) + text);

    public void ThrowFaults()
    {
        if (_faults.Count > 0)
        {
            Dispose();
            throw new SceneFileException(string.Join(Environment.NewLine, _faults));
        }
    }

    /// <summary>The assets that the file names. Keep this, not the reading, which holds the whole text.</summary>
    public AssetUses Uses { get; } = new();

    public T? Asset<T>(string key) where T : class => (T?)DataAsset(typeof(T), key);

    public object? DataAsset(Type type, string key)
    {
        if (!Assets.Exists(type, key))
        {
            Log.Warning($"{file}: {Owner?.ToString() ?? "the data"} wants a {type.Name} called \"{key}\", which is missing");
            return null;
        }

        return Uses.Get(type, key);
    }

    /// <summary>The object that a reference means: a template's for "@Key", otherwise one of this file.</summary>
    public SceneObject Find(string text, Func<SceneObject, bool> fits) => text.StartsWith('@') ? Template(text[1..]).Root : FindInFile(text, fits);

    public virtual IEnumerable<SceneObject> FindMany(string text, Func<SceneObject, bool> fits) => [Find(text, fits)];

    /// <summary>The one object below the owner that has a field's name.</summary>
    public virtual SceneObject? FindNamesake(string field, Func<SceneObject, bool> fits) => null;

    public virtual List<SceneObject>? ChildrenOfNamesake(string field, Func<SceneObject, bool> fits) => null;

    public SceneTemplate Template(string key) => !Assets.Exists<SceneTemplate>(key) ? throw new FormatException($"there is no template called \"{key}\"{NearName.Ask(key, Assets.Keys<SceneTemplate>())}")
        : Asset<SceneTemplate>(key) ?? throw new FormatException($"the template \"{key}\" is faulty or includes itself");

    /// <summary>Gives back the assets that the file used.</summary>
    public void Dispose() => Uses.Dispose();

    protected virtual SceneObject FindInFile(string text, Func<SceneObject, bool> fits) =>
        throw new FormatException($"a data file has no objects, so \"{text}\" means nothing here; only templates can be named, as @Key");

    protected virtual string Place(XObject source, string what) => $"{file}({((IXmlLineInfo)source).LineNumber}): {what}: ";
}
