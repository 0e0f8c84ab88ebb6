using System.Text.Json;

namespace Vay;

/// <summary>A document in memory, parsed once when somebody asks for its values.</summary>
internal sealed class Document(string text)
{
    private JsonElement? _root;

    public string Text => text;

    /// <summary>This text was read from a file, not written in this run.</summary>
    public bool IsFromDisk;

    public JsonElement Root => _root ??= Parse();

    private JsonElement Parse()
    {
        using var document = JsonDocument.Parse(text);
        return document.RootElement.Clone();
    }
}
