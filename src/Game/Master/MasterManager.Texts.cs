using Tempolane.Engine;

namespace Vay;

public sealed partial class MasterManager
{
    private readonly Dictionary<string, ITextMasterBase> _textMasterProperties = [];

    /// <summary>
    /// The text behind an id such as "TXT_UI@General_OkButton". Anything that is no id, or the id of no text, comes back
    /// as it is, so a missing text shows on the screen by its id. An unknown id is logged as an error, once.
    /// </summary>
    public static string GetText(string? textId, object? caller = null)
    {
        if (string.IsNullOrEmpty(textId))
        {
            return "";
        }

        var master = TextMasterOf(textId);
        if (master != null && master.TextRecords.TryGetValue(textId, out var text))
        {
            return KeyPlaces.NameKeys(text.Ja);
        }

        // A table that is not loaded yet, or is missing as a whole, says nothing about the id.
        var isUnknown = master != null ? master.TextRecords.Count > 0 : Instance != null && textId.StartsWith("TXT_", StringComparison.Ordinal) && textId.Contains('@');
        if (isUnknown)
        {
            Log.Once(LogLevel.Error, $"There is no text \"{textId}\"");
        }

        return textId;
    }

    /// <summary>
    /// What the player reads for a Japanese wording that the code fixes: the text of that name, or the wording itself without one.
    /// "{0}" in either stands for the value.
    /// </summary>
    public static string GetFixedText(string wording, string value = "")
    {
        var textId = $"TXT_UI@Fixed_{wording}";
        return (HasText(textId) ? GetText(textId) : wording).Replace("{0}", value, StringComparison.Ordinal).Trim();
    }

    /// <summary>For ids that may have no text on purpose.</summary>
    public static bool HasText(string textId) => TextMasterOf(textId)?.TextRecords.ContainsKey(textId) == true;

    private static ITextMasterBase? TextMasterOf(string textId) =>
        textId.IndexOf('@') is >= 0 and var at && Instance is { } manager
        && manager._textMasterProperties.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(textId.AsSpan(0, at), out var master) ? master : null;

    /// <summary>The address behind an id. What is no id comes back as it is.</summary>
    public static string GetUrl(string? urlId)
    {
        if (string.IsNullOrEmpty(urlId))
        {
            return "";
        }

        if (Instance is null || !CommonUrlInfoMaster.Records.TryGetValue(urlId, out var record))
        {
            return urlId;
        }

        return record.Type == ExcelAsset.UrlType.WebView ? ZrnNetworkManager.Instance.WebViewURL + record.URL : record.URL;
    }
}
