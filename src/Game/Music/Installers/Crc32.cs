/*
 * Computes a file's CRC-32 block by block: Of runs each byte through a table that Shift filled
 * beforehand, so memory use does not grow with the file.
 */
namespace Vay;

/// <summary>The common 32-bit checksum of files.</summary>
internal static class Crc32
{
    private const uint Polynomial = 0xEDB88320;
    private static readonly uint[] Table = [.. Enumerable.Range(0, 256).Select(index => Shift((uint)index))];

    public static uint Of(string path)
    {
        using var file = File.OpenRead(path);
        var block = new byte[1 << 16];
        var crc = uint.MaxValue;
        for (int count; (count = file.Read(block)) > 0;)
        {
            foreach (var value in block.AsSpan(0, count))
            {
                // The low byte of the running value, mixed with the input byte, picks an entry
                // that replaces eight single-bit steps.
                crc = Table[(byte)(crc ^ value)] ^ (crc >> 8);
            }
        }
        return ~crc;
    }

    private static uint Shift(uint value)
    {
        for (var bit = 0; bit < 8; bit++)
        {
            value = (value & 1) == 0 ? value >> 1 : (value >> 1) ^ Polynomial;
        }
        return value;
    }
}
