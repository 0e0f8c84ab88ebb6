/*
 * Turns a file into one data object in the steps that IAssetReader divides: Read parses the text,
 * Needs lists the assets that it names, and Finish makes and fills the object. The ParsedFile that
 * Read returns is what the other two cast back. Make does the building without a key, so only
 * Finish can name nameless data after its file.
 */
namespace Tempolane.Engine;

/// <summary>
/// Reads data classes from files of their own: the root element names the class, so that one reader serves all of them.
/// </summary>
internal sealed class DataFile : IAssetReader
{
    public Type Kind => typeof(DataFile);

    public IReadOnlyList<string> Endings { get; } = [".xml"];

    public bool Makes(Type kind) => TypeRegistry.Of(kind) is { IsComponent: false };

    public object Read(string path) => ParsedFile.Read(path);

    public IEnumerable<(Type, string)> Needs(object read) => ((ParsedFile)read).Needs;

    public object Finish(string key, object read)
    {
        var data = Make((ParsedFile)read);
        if (data is INamedData { Name: "" } named)
        {
            named.Name = key;
        }

        return data;
    }

    internal static object Make(ParsedFile parsed)
    {
        var (file, element) = (parsed.Name, parsed.Root);
        var type = TypeRegistry.Find(element.Name.LocalName);
        if (type is not { IsComponent: false })
        {
            throw new SceneFileException($"{file}: there is no data class called {element.Name.LocalName}");
        }

        var reading = new FileReading(file);
        var data = type.Make();
        RecordReader.Fill(reading, data, type, element);
        // The faults of all fields are thrown together here, so data with an error never reaches
        // SharedData.
        reading.ThrowFaults();
        SharedData.Add(data, reading);
        return data;
    }
}
