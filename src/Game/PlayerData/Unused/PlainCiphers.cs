using System.Text;

namespace Vay.Crypto;

/// <summary>Turns the bytes of a text around.</summary>
public sealed class CryptoReverse : CryptoBase
{
    public override byte[] EncryptionImpl(byte[] data, string key) => [.. data.AsEnumerable().Reverse()];

    public override byte[] DecryptionImpl(byte[] data, string key) => EncryptionImpl(data, key);

    public override byte[] ToData(string stored) => Encoding.UTF8.GetBytes(stored);

    public override string ToString(byte[] data) => Encoding.UTF8.GetString(data);
}

/// <summary>Mixes every byte with a character of the key.</summary>
public sealed class CryptoXOR : CryptoBase
{
    public override byte[] EncryptionImpl(byte[] data, string key) => [.. data.Select((value, i) => (byte)(value ^ key[i % key.Length]))];

    public override byte[] DecryptionImpl(byte[] data, string key) => EncryptionImpl(data, key);
}
