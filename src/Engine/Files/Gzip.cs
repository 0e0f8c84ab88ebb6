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
    public static byte[] Unpack(byte[] packed)
    {
        using var unpacker = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        using var content = new MemoryStream();
        unpacker.CopyTo(content);
        return packed.Length >= Shortest && BinaryPrimitives.ReadUInt32LittleEndian(packed.AsSpan(packed.Length - 4)) == (uint)content.Length
            ? content.ToArray()
            : throw new InvalidDataException("The archive is cut off");
    }
}
