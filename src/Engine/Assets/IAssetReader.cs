namespace Tempolane.Engine;

/// <summary>Turns a file into an asset of one kind.</summary>
public interface IAssetReader
{
    /// <summary>The kind of asset that comes out.</summary>
    Type Kind { get; }

    /// <summary>Whether assets of this type come from here; one reader can make several classes.</summary>
    bool Makes(Type type) => type == Kind;

    /// <summary>Endings of the files it reads, such as ".png" or ".bank.xml"; the asset's key is the file name without it.</summary>
    IReadOnlyList<string> Endings { get; }

    /// <summary>The key of a file, given its name without the ending.</summary>
    string KeyOf(string name) => name;

    /// <summary>The heavy part, on any thread.</summary>
    object Read(string path);

    /// <summary>Other assets that <see cref="Finish"/> will ask for: they load at the same time.</summary>
    IEnumerable<(Type Type, string Key)> Needs(object read) => [];

    /// <summary>The part that needs the main thread, such as an upload to the graphics card.</summary>
    object Finish(string key, object read) => read;

    /// <summary>An asset that exists without a file, when there is one of this name.</summary>
    object? BuiltIn(string key) => null;
}
