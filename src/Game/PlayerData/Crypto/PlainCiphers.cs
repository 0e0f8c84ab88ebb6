/*
 * Ignores the key and never returns null, so as the last candidate in CryptoUtil.TryDecryption it
 * accepts whatever CryptoAes could not read.
 */
using System.Text;

namespace Vay.Crypto;

/// <summary>Leaves a text as it is.</summary>
public sealed class CryptoNop : CryptoBase
{
    public override byte[] EncryptionImpl(byte[] data, string key) => data;

    public override byte[] DecryptionImpl(byte[] data, string key) => data;

    public override byte[] ToData(string stored) => Encoding.UTF8.GetBytes(stored);

    public override string ToString(byte[] data) => Encoding.UTF8.GetString(data);
}
