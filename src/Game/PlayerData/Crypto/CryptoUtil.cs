using System.Security.Cryptography;
using System.Text;

namespace Vay.Crypto;

public static class CryptoUtil
{
    private static readonly CryptoBase[] Candidates = [new CryptoAes(), new CryptoNop()];

    /// <summary>Reads an enciphered text, or takes one that never was as it is.</summary>
    public static string TryDecryption(string stored, string key)
    {
        foreach (var candidate in Candidates)
        {
            try
            {
                if (candidate.DecryptionImpl(candidate.ToData(stored), key) is { } data)
                {
                    return Encoding.UTF8.GetString(data);
                }
            }
            catch (Exception failure) when (failure is FormatException or ArgumentException or CryptographicException)
            {
                // Not written with this cipher and key: the next candidate has its turn.
            }
        }

        return "";
    }
}
