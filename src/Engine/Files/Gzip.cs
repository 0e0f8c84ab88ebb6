using System.Buffers.Binary;
using System.IO.Compression;

namespace Tempolane.Engine;

/// <summary>Packs whole contents as gzip files and back.</summary>
public static class Gzip
{
    private const int Shortest = 18;

    public static byte[] Pack(byte[] content)
    {
        using var packed = new MemoryStream();
        using (var packer = new GZipStream(packed, CompressionLevel.Optimal))
        {
            packer.Write(content);
        }

        return packed.ToArray();
    }

    /// <summary>Fails on anything that is not whole: a cut file ends with another length than its own.</summary>
    /// <param name="largestBytes">Fails as soon as the content grows beyond this.</param>
    public static byte[] Unpack(byte[] packed, int largestBytes = int.MaxValue)
    {
        using var unpacker = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        using var content = new MemoryStream();
        Span<byte> buffer = stackalloc byte[1 << 14];
        for (int count; (count = unpacker.Read(buffer)) > 0;)
        {
            if (content.Length + count > largestBytes)
            {
                throw new InvalidDataException("The archive's content is too large");
            }

            content.Write(buffer[..count]);
        }

        return packed.Length >= Shortest && BinaryPrimitives.ReadUInt32LittleEndian(packed.AsSpan(packed.Length - 4)) == (uint)content.Length
            ? content.ToArray()
            : throw new InvalidDataException("The archive is cut off");
    }
}
