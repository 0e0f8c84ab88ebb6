using System.Text;
using Tempolane.Engine;
using Vay.Crypto;

namespace Vay;

/// <summary>
/// Texts on disk that nobody should read or change by hand: enciphered, and compressed where the name ends in ".gz".
/// All of it happens on worker threads. A text that was stored plainly can be read as well.
/// </summary>
internal static class CipheredFile
{
    /// <summary>Leaves the old file alone when there is no sound key.</summary>
    public static Task Write(string path, string text, string key, CryptoBase cipher)
    {
        if (cipher is CryptoAes && !CryptoAes.IsKey(key))
        {
            throw new InvalidOperationException($"{path} cannot be written without a key");
        }

        return DataFolder.Write(path, () =>
        {
            var content = Encoding.UTF8.GetBytes(cipher.EncryptionString(text, key));
            return IsCompressed(path) ? Gzip.Pack(content) : content;
        });
    }

    /// <summary>Null for a file that does not exist.</summary>
    public static async Task<string?> Read(string path, string key)
        => await DataFolder.Read(path) is { } content
            ? await Task.Run(() => CryptoUtil.TryDecryption(Encoding.UTF8.GetString(IsCompressed(path) ? Gzip.Unpack(content) : content), key))
            : null;

    /// <summary>Whether an exception means that a file or its key is not available.</summary>
    public static bool IsFailure(Exception failure) => failure is IOException or UnauthorizedAccessException or InvalidOperationException;

    private static bool IsCompressed(string path) => path.EndsWith(".gz", StringComparison.Ordinal);
}
