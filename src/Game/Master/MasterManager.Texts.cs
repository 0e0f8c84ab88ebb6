namespace Vay;

public sealed partial class MasterManager
{
    private readonly Dictionary<string, ITextMasterBase> _textMasterProperties = [];

    /// <summary>
    /// The text behind an id such as "TXT_UI@General_OkButton". Anything that is no id, or the id of no text, comes back
    /// as it is, so a missing text shows on the screen by its id.
    /// </summary>
    public static string GetText(string? textId, object? caller = null)
    {
        if (string.IsNullOrEmpty(textId))
            return "";

        var at = textId.IndexOf('@');
        if (at < 0 || Instance is not { } manager)
            return textId;

        var masters = manager._textMasterProperties.GetAlternateLookup<ReadOnlySpan<char>>();
        return masters.TryGetValue(textId.AsSpan(0, at), out var master) && master.TextRecords.TryGetValue(textId, out var text)
            ? text.Ja
            : textId;
    }

    /// <summary>The address behind an id. What is no id comes back as it is.</summary>
    public static string GetUrl(string? urlId)
    {
        if (string.IsNullOrEmpty(urlId))
            return "";
        if (Instance is null || !CommonUrlInfoMaster.Records.TryGetValue(urlId, out var record))
            return urlId;
        return record.Type == ExcelAsset.UrlType.WebView ? ZrnNetworkManager.Instance.WebViewURL + record.URL : record.URL;
    }
}
