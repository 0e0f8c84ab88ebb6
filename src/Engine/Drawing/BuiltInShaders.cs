namespace Tempolane.Engine;

/// <summary>The shaders that come with the engine, by name.</summary>
internal static class BuiltInShaders
{
    private const string Folder = "Tempolane.Engine.Drawing.Shaders.";

    public static bool Exists(string name) => typeof(BuiltInShaders).Assembly.GetManifestResourceInfo($"{Folder}{name}.glsl") != null;

    public static string Text(string name)
    {
        using var stream = typeof(BuiltInShaders).Assembly.GetManifestResourceStream($"{Folder}{name}.glsl")
            ?? throw new KeyNotFoundException($"The engine has no shader \"{name}\"");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
