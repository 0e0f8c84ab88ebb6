using System.Text.Json;

namespace Vay;

/// <summary>A document in memory, parsed once when somebody asks for its values.</summary>
internal sealed class Document(string text)
{
    private JsonElement? _root;

    public string Text => text;

    /// <summary>Waits for its turn to be written.</summary>
    public bool IsUnwritten;

    public JsonElement Root => _root ??= Parse();

    public bool IsObject
    {
        get
        {
            try
            {
                return Root.ValueKind == JsonValueKind.Object;
            }
            catch (JsonException)
            {
                return false;
            }
        }
    }

    private JsonElement Parse()
    {
        using var document = JsonDocument.Parse(text);
        return document.RootElement.Clone();
    }
}
