using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Decodes a picture through Skia's C interface. <see cref="SKCodec"/> does the same, but is a managed object for every picture.</summary>
internal static unsafe partial class NativeCodec
{
    private const string Library = "libSkiaSharp";

    // The C interface's own numbers.
    private const int Rgba8888 = 4;
    private const int Premultiplied = 2;
    private const int Success = 0;

    /// <summary>Writes RGBA, top row first. False when the picture is damaged or cannot be decoded at this size.</summary>
    public static bool Decode(SKData picture, int width, int height, Span<byte> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(pixels.Length, width * height * 4);
        var codec = Create(picture.Handle);

        // From here on the codec holds the data itself.
        GC.KeepAlive(picture);
        if (codec == 0)
        {
            return false;
        }

        fixed (byte* at = pixels)
        {
            var info = new ImageInfo(0, width, height, Rgba8888, Premultiplied);
            var result = GetPixels(codec, &info, at, (nuint)width * 4, options: 0);
            Destroy(codec);
            return result == Success;
        }
    }

    [LibraryImport(Library, EntryPoint = "sk_codec_new_from_data")]
    private static partial nint Create(nint data);

    [LibraryImport(Library, EntryPoint = "sk_codec_get_pixels")]
    private static partial int GetPixels(nint codec, ImageInfo* info, byte* pixels, nuint rowBytes, nint options);

    [LibraryImport(Library, EntryPoint = "sk_codec_destroy")]
    private static partial void Destroy(nint codec);

    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct ImageInfo(nint ColorSpace, int Width, int Height, int ColorType, int AlphaType);
}
