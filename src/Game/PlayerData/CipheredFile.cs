using System.Text;
using Tempolane.Engine;
using Vay.Crypto;

namespace Vay;

/// <summary>
/// Texts on disk that nobody should read or change by hand: enciphered, and compressed where the name ends in ".gz".
/// A text that was stored plainly can be read as well.
/// </summary>
internal static class CipheredFile
{
    /// <summary>The bytes of the file. Throws without a sound key, so that the old file is left alone.</summary>
    public static byte[] Encode(string path, string text, string key, CryptoBase cipher)
    {
        if (cipher is CryptoAes)
        {
            RequireKey(path, key);
        }

        var content = Encoding.UTF8.GetBytes(cipher.EncryptionString(text, key));
        return IsCompressed(path) ? Gzip.Pack(content) : content;
    }

    /// <summary>The text of the file. Throws without a sound key, with which a healthy file would look damaged.</summary>
    public static string Decode(string path, byte[] content, string key)
    {
        RequireKey(path, key);
        return CryptoUtil.TryDecryption(Encoding.UTF8.GetString(IsCompressed(path) ? Gzip.Unpack(content) : content), key);
    }

    /// <summary>Null for a file that does not exist.</summary>
    public static async Task<string?> Read(string path, string key)
        => await DataFolder.Read(path) is { } content ? await Task.Run(() => Decode(path, content, key)) : null;

    /// <summary>Whether an exception means that a file or its key is not available.</summary>
    public static bool IsFailure(Exception failure) => failure is IOException or UnauthorizedAccessException or InvalidOperationException;

    private static void RequireKey(string path, string key)
    {
        if (!CryptoAes.IsKey(key))
        {
            throw new InvalidOperationException($"There is no key for {path}");
        }
    }

    private static bool IsCompressed(string path) => path.EndsWith(".gz", StringComparison.Ordinal);
}
