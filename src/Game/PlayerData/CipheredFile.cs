using System.IO.Compression;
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
            throw new InvalidOperationException($"{path} cannot be written without a key");
        return DataFolder.Write(path, () => Pack(path, cipher.EncryptionString(text, key)));
    }

    /// <summary>Null for a file that does not exist.</summary>
    public static async Task<string?> Read(string path, string key)
        => await DataFolder.Read(path) is { } content ? CryptoUtil.TryDecryption(Unpack(path, content), key) : null;

    private static byte[] Pack(string path, string text)
    {
        var content = Encoding.UTF8.GetBytes(text);
        if (!IsCompressed(path))
            return content;

        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal))
            zip.Write(content);
        return packed.ToArray();
    }

    private static string Unpack(string path, byte[] content)
    {
        using Stream stream = IsCompressed(path) ? new GZipStream(new MemoryStream(content), CompressionMode.Decompress) : new MemoryStream(content);
        using var reader = new StreamReader(stream, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    private static bool IsCompressed(string path) => path.EndsWith(".gz", StringComparison.Ordinal);
}
