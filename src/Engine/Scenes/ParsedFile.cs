/*
 * Loads XML and walks its tree once, in the constructor, so that a caller can learn from Needs
 * which assets to load before anything is built. Look carries the data class that applies at an
 * element down to its children and asks that class's fields what a text or attribute value needs;
 * the answers come back through Need.
 */
using System.Xml;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>A file's text as a tree, with the assets that it names. Parsing runs on any thread.</summary>
internal sealed class ParsedFile
{
    private readonly HashSet<(Type, string)> _needs = [];

    private ParsedFile(string name, XElement root)
    {
        Name = name;
        Root = root;
        Look(root, null);
    }

    public string Name { get; }

    public XElement Root { get; }

    public IEnumerable<(Type, string)> Needs => _needs;

    public static ParsedFile Read(string path)
    {
        using var stream = File.OpenRead(path);
        return Read(stream, Path.GetFileName(path));
    }

    public static ParsedFile Read(Stream stream, string name)
    {
        try
        {
            using var reader = XmlReader.Create(stream, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true, IgnoreProcessingInstructions = true });
            // Without the line info, the places that FileReading puts into its messages would have
            // no line number.
            return new ParsedFile(name, XElement.Load(reader, LoadOptions.SetLineInfo));
        }
        catch (XmlException failure)
        {
            throw new SceneFileException($"{name}({failure.LineNumber}): {failure.Message}");
        }
    }

    public void Need<T>(string key) => _needs.Add((typeof(T), key));

    private void Look(XElement element, SceneType? above)
    {
        if (element.Attribute("template") is { } template)
        {
            Need<SceneTemplate>(template.Value);
        }

        if (element.Attribute("model") is { } model)
        {
            Need<Model>(model.Value);
        }

        // An element is named after its class or after the field that it fills.
        var field = above?.Field(element.Name.LocalName);
        // Only an element of bare text is taken as a field's value; the children and attributes of
        // others are looked at below.
        if (field != null && !element.HasElements && !element.HasAttributes)
        {
            field.FindNeeds(this, element.Value.Trim());
        }

        // The element's own class wins, then the class of the field's type. With neither, the
        // class above stays in force, so its fields are still recognised further down.
        var type = TypeRegistry.Find(element.Name.LocalName) ?? (field == null ? null : TypeRegistry.Of(field.Type)) ?? above;
        foreach (var attribute in element.Attributes())
        {
            type?.Field(attribute.Name.LocalName)?.FindNeeds(this, attribute.Value);
        }

        foreach (var child in element.Elements())
        {
            Look(child, type);
        }
    }
}
