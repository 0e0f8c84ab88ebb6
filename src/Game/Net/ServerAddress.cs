namespace Vay.Network;

/// <summary>Requests carry the login token, so only encrypted connections leave this machine.</summary>
public static class ServerAddress
{
    /// <summary>An https address, or a plain one of this very machine.</summary>
    public static Uri Http(string address) => Parse(address, Uri.UriSchemeHttps, Uri.UriSchemeHttp);

    /// <summary>A wss address, or a plain one of this very machine.</summary>
    public static Uri Socket(string address) => Parse(address, Uri.UriSchemeWss, Uri.UriSchemeWs);

    private static Uri Parse(string address, string safe, string plain)
    {
        return Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == safe || (uri.Scheme == plain && uri.IsLoopback))
            ? uri
            : throw new UriFormatException($"A server's address must begin with {safe}://, and {(uri == null ? address : $"{uri.Scheme}://{uri.Host}")} doesn't");
    }
}
