namespace Tempolane.Engine;

/// <summary>A template file: read once into a dormant object whose fields can be read, and copied as often as needed.</summary>
public sealed class SceneTemplate : ObjectFile
{
    internal SceneTemplate(string key, ParsedFile file) : base(key)
    {
        Root = SceneBuilder.BuildTemplate(file, out var assets, out var exposed);
        Root.File = this;
        Uses = assets;
        Exposed = exposed;
    }

    /// <summary>The dormant object. No hook ever runs on it.</summary>
    public SceneObject Root { get; }

    internal IReadOnlyDictionary<string, ExposedField> Exposed { get; }

    /// <summary>Makes a copy under a parent; it is awake when the call returns.</summary>
    public SceneObject Instantiate(Transform? parent = null) => Root.Copy(parent);

    /// <summary>Makes a copy and gives the component that it is made for.</summary>
    public T Instantiate<T>(Transform? parent = null) where T : class
    {
        var copy = Instantiate(parent);
        return copy.GetInChildren<T>(includeInactive: true) ?? throw new InvalidOperationException($"The template {Root.Name} has no {typeof(T).Name}");
    }

    internal sealed class Reader : IAssetReader
    {
        public const string Ending = ".template.xml";

        public Type Kind => typeof(SceneTemplate);

        public IReadOnlyList<string> Endings { get; } = [Ending];

        public object Read(string path) => ParsedFile.Read(path);

        public IEnumerable<(Type, string)> Needs(object read) => ((ParsedFile)read).Needs;

        public object Finish(string key, object read) => new SceneTemplate(key, (ParsedFile)read);
    }
}
