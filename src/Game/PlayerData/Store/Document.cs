using System.Text.Json;

namespace Vay;

/// <summary>A document in memory. Its text is made, and parsed, once when somebody asks for it, on whatever thread.</summary>
internal sealed class Document(Func<string> makeText)
{
    private readonly Lazy<string> _text = new(makeText);
    private JsonElement? _root;

    public Document(string text) : this(() => text)
    {
    }

    public string Text => _text.Value;

    /// <summary>This text was read from a file, not written in this run.</summary>
    public bool IsFromDisk;

    public JsonElement Root => _root ??= Parse();

    private JsonElement Parse()
    {
        using var document = JsonDocument.Parse(Text);
        return document.RootElement.Clone();
    }
}
