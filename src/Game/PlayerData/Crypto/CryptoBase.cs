using System.Text;

namespace Vay.Crypto;

/// <summary>Turns a text into a stored text and back. A cipher keeps nothing between calls.</summary>
public abstract class CryptoBase
{
    public byte[] Encryption(string? text, string key) => text is null ? [] : EncryptionImpl(Encoding.UTF8.GetBytes(text), key);

    public string EncryptionString(string? text, string key) => ToString(Encryption(text, key));

    public string Decryption(byte[] data, string key) => Encoding.UTF8.GetString(DecryptionImpl(data, key) ?? []);

    public string Decryption(string stored, string key) => Decryption(ToData(stored), key);

    public byte[]? DecryptionRaw(string stored, string key) => DecryptionImpl(ToData(stored), key);

    public abstract byte[] EncryptionImpl(byte[] data, string key);

    /// <summary>Null when there is no such key; an exception when the data was not written with it.</summary>
    public abstract byte[]? DecryptionImpl(byte[] data, string key);

    public virtual byte[] ToData(string stored) => Convert.FromBase64String(stored);

    public virtual string ToString(byte[] data) => Convert.ToBase64String(data);
}
