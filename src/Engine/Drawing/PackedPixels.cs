using System.IO.Compression;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>
/// The pixels of a picture that nobody sees at present. A drawing packs to less than a tenth, and unpacking takes a twentieth
/// of the time that its file would: 2 ms for a background, next to nothing for an icon. All of it is unmanaged memory, as the
/// collector would let its heap grow for the garbage of packing.
/// </summary>
internal sealed unsafe class PackedPixels
{
    /// <summary>Pixels that can't be packed take a little more than before.</summary>
    private const int MostOverhead = 4096;
    private readonly SKImageInfo _info;
    private readonly SKData _packed;

    public PackedPixels(SKImage image)
    {
        using var pixels = image.PeekPixels();
        _info = pixels.Info;
        var capacity = _info.BytesSize + MostOverhead;
        var room = (byte*)NativeMemory.Alloc((nuint)capacity);
        try
        {
            using var packed = new UnmanagedMemoryStream(room, 0, capacity, FileAccess.Write);
            using (var packer = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            {
                for (var row = 0; row < _info.Height; row++)
                {
                    packer.Write(new ReadOnlySpan<byte>((byte*)pixels.GetPixels() + ((long)row * pixels.RowBytes), _info.RowBytes));
                }
            }

            _packed = SKData.CreateCopy((nint)room, (ulong)packed.Position);
        }
        finally
        {
            NativeMemory.Free(room);
        }
    }

    public SKImage Unpack()
    {
        using var pixels = SKData.Create(_info.BytesSize);
        using var packed = new UnmanagedMemoryStream((byte*)_packed.Data, _packed.Size);
        using var unpacker = new DeflateStream(packed, CompressionMode.Decompress);
        unpacker.ReadExactly(new Span<byte>((void*)pixels.Data, _info.BytesSize));
        GC.KeepAlive(_packed);
        return SKImage.FromPixels(_info, pixels, _info.RowBytes);
    }
}
