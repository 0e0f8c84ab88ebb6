using System.IO.Compression;
using Google.Protobuf;

namespace Vay;

public sealed partial class ReplayDataManager
{
    /// <summary>Far more than a live can hold; what claims to be larger is refused before it fills the memory.</summary>
    private const int LargestRecord = 64 << 20;

    /// <exception cref="InvalidDataException">The bytes are no record.</exception>
    public static ReplayData ConvertByteStringToReplayData(ByteString bytes) => ReplayRecordReader.Read(Decompress(bytes.ToByteArray()));

    public static byte[] Compress(byte[] bytes)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal, leaveOpen: true))
        {
            deflate.Write(bytes);
        }

        // Nothing written leaves no stream at all, which others could not read.
        return packed.Length > 0 ? packed.ToArray() : [0x03, 0x00];
    }

    public static byte[] Decompress(byte[] bytes)
    {
        using var deflate = new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        var part = new byte[81920];
        int count;
        while ((count = deflate.Read(part)) > 0)
        {
            if (plain.Length + count > LargestRecord)
            {
                throw new InvalidDataException("The record of a live is too large");
            }

            plain.Write(part, 0, count);
        }

        return plain.ToArray();
    }
}
