using System.Net.Http.Headers;
using System.Security.Cryptography;

namespace Vay.Network;

/// <summary>
/// The header by which a server lets the game check that a response has arrived whole (RFC 9530). Half a message can be a valid one,
/// with a draw's cards but without the coins that are left.
/// </summary>
public static class ContentDigest
{
    public const string HeaderName = "Content-Digest";

    private const string Algorithm = "sha-256=";

    public static string Of(ReadOnlySpan<byte> body) => $"{Algorithm}:{Convert.ToBase64String(SHA256.HashData(body))}:";

    /// <summary>False only when the header says so: a server need not send one.</summary>
    internal static bool Matches(HttpResponseHeaders headers, byte[] body) =>
        !headers.TryGetValues(HeaderName, out var values) || values.All(value => !value.StartsWith(Algorithm, StringComparison.Ordinal) || value == Of(body));
}
