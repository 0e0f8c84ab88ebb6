/*
 * Encrypts with AES-CBC under a key of exactly 16 UTF-8 bytes; both directions check it first and
 * report an unfit one by their return value.
 */
using System.Security.Cryptography;
using System.Text;

namespace Vay.Crypto;

/// <summary>The cipher of the player's files. Every text is written with a fresh vector, which stands in front of it.</summary>
public sealed class CryptoAes : CryptoBase
{
    public const int IVLength = 16;

    private const int KeyLength = 16;

    public static bool IsKey(string key) => Encoding.UTF8.GetByteCount(key) == KeyLength;

    public override byte[] EncryptionImpl(byte[] data, string key)
    {
        if (!IsKey(key))
        {
            // EncryptionString turns this into an empty text, not an error.
            return [];
        }

        using var aes = Create(key);
        var vector = RandomNumberGenerator.GetBytes(IVLength);
        // Padding always adds 1 to 16 bytes: 5 bytes of data become 16 + 16 = 32.
        return [.. vector, .. aes.EncryptCbc(data, vector)];
    }

    public override byte[]? DecryptionImpl(byte[] data, string key)
    {
        if (!IsKey(key))
        {
            return null;
        }

        using var aes = Create(key);
        // Throws if data is shorter than the vector.
        return aes.DecryptCbc(data.AsSpan(IVLength), data.AsSpan(0, IVLength));
    }

    private static Aes Create(string key)
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return aes;
    }
}
