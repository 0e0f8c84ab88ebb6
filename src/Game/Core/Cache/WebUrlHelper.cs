namespace Vay;

public static class WebUrlHelper
{
    private const string SchemeMark = "://";

    public static UriKind GetUriKind(string url) => url.Contains(SchemeMark) ? UriKind.Absolute : UriKind.Relative;

    /// <summary>Puts relative addresses, as tables and servers write them, on the address of the game's pages.</summary>
    public static string ConvertToGameAbsoluteUrl(string? url)
    {
        var pages = ZrnNetworkManager.Instance.WebViewURL;
        return string.IsNullOrEmpty(url) ? pages : GetUriKind(url) == UriKind.Absolute ? url : pages + (url.StartsWith('/') ? url[1..] : url);
    }
}
