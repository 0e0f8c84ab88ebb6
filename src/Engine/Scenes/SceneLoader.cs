namespace Tempolane.Engine;

/// <summary>Makes scenes from their files. A scene comes dormant: fill in what it needs, then call its Start.</summary>
public static class SceneLoader
{
    public static bool Exists(string key) => Assets.Exists<SceneFile>(key);

    /// <summary>Makes the scene inside this call; null when its file is missing or faulty, which the log explains.</summary>
    public static Scene? Load(string key)
    {
        using var use = Assets.Use(typeof(SceneFile), key);
        return Assets.Get(typeof(SceneFile), key) is SceneFile file ? Make(key, file) : null;
    }

    /// <summary>Reads the file and its pictures in the background.</summary>
    public static async Task<Scene?> LoadAsync(string key)
    {
        using var handle = Assets.Load<SceneFile>(key);
        return await handle is { } file ? Make(key, file) : null;
    }

    /// <summary>Starts reading a scene that will be loaded soon, and keeps its file until the result is disposed.</summary>
    public static IDisposable Preload(string key) => Assets.Load<SceneFile>(key);

    /// <summary>Reads the file and its pictures in the background, and makes no objects yet: that would hold up the frame.</summary>
    public static void ReadAhead(string key)
    {
        if (Exists(key))
        {
            Assets.ReadAhead<SceneFile>(key);
        }
    }

    private static Scene Make(string key, SceneFile file)
    {
        var scene = new Scene(key);
        foreach (var root in file.CopyRoots())
        {
            scene.Add(root);
        }

        return scene;
    }
}

/// <summary>A scene file: read once into dormant objects.</summary>
internal sealed class SceneFile : ObjectFile
{
    private readonly SceneObject[] _roots;

    internal SceneFile(string key, ParsedFile file) : base(key)
    {
        _roots = [.. SceneBuilder.BuildScene(file, out var assets)];
        Uses = assets;
    }

    public SceneObject[] CopyRoots()
    {
        var copies = SceneCopy.Sleeping(_roots);
        foreach (var copy in copies)
        {
            KeepFor(copy);
        }

        return copies;
    }

    internal sealed class Reader : IAssetReader
    {
        public const string Ending = ".scene.xml";

        public Type Kind => typeof(SceneFile);

        public IReadOnlyList<string> Endings { get; } = [Ending];

        public object Read(string path) => ParsedFile.Read(path);

        public IEnumerable<(Type, string)> Needs(object read) => ((ParsedFile)read).Needs;

        public object Finish(string key, object read) => new SceneFile(key, (ParsedFile)read);
    }
}
