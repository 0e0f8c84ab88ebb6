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

    /// <summary>Takes only what leads to the web: an address from outside must not open files or programs.</summary>
    public static Uri ToWebAddress(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp)
            ? address
            : throw new FormatException($"\"{url}\" is no web address");
}
