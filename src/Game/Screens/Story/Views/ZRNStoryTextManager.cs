using Tempolane.Engine;

namespace Vay;

/// <summary>The text table of the episode that is playing.</summary>
public sealed class ZRNStoryTextManager : Component
{
    public const string PlayerNamePlaceholder = "[プレイヤー名]";

    private Dictionary<string, ZRNStoryTextDataRecord> _records = [];

    /// <summary>Replaces the table. Throws when a text id occurs twice.</summary>
    public void SetData(ZRNStoryTextData data) => _records = data.Texts.ToDictionary(record => record.textId);

    /// <summary>The id itself when there is no such text.</summary>
    public string GetText(string textId) => _records.GetValueOrDefault(textId)?.jp is { Length: > 0 } text ? text : textId;

    public int GetFont(string textId) => _records.GetValueOrDefault(textId)?.font ?? -1;

    public int GetWindow(string textId) => _records.GetValueOrDefault(textId)?.window ?? -1;

    /// <summary>The text with the player's name filled in. Markup in the name is shown as written.</summary>
    public string GetTextWithPlayerName(string textId) =>
        GetText(textId).Replace(PlayerNamePlaceholder, RichText.Literal(PlayerController.PlayerName), StringComparison.Ordinal);
}
