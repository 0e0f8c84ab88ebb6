using HarfBuzzSharp;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Knows which characters a typeface draws together as one glyph: families, flags, skin tones, letters with accents of their own.</summary>
internal sealed unsafe class SignShaper(SKTypeface typeface)
{
    private readonly HarfBuzzSharp.Font _font = Open(typeface);

    /// <summary>0 when the characters stay apart, or when the typeface lacks one of them.</summary>
    public ushort FindGlyph(ReadOnlySpan<char> sign)
    {
        using var buffer = new HarfBuzzSharp.Buffer { Flags = BufferFlags.RemoveDefaultIgnorables };
        buffer.AddUtf16(sign);
        buffer.GuessSegmentProperties();
        _font.Shape(buffer);
        return buffer.GetGlyphInfoSpan() is [var only] ? (ushort)only.Codepoint : (ushort)0;
    }

    private static HarfBuzzSharp.Font Open(SKTypeface typeface)
    {
        // Only the tables that are asked for are read: the pictures of an emoji font weigh ten megabytes.
        var face = new Face((_, tag) => typeface.TryGetTableData(tag, out var table) ? Copy(table) : Blob.Empty);
        var font = new HarfBuzzSharp.Font(face);
        font.SetFunctionsOpenType();
        return font;
    }

    /// <summary>HarfBuzz reads a table for as long as the font lives, and then frees it by itself.</summary>
    private static Blob Copy(byte[] table)
    {
        // Not from a stream: such a blob points into an array that the garbage collector moves and frees.
        fixed (byte* start = table)
        {
            var blob = new Blob((IntPtr)start, table.Length, MemoryMode.Duplicate);
            GC.SuppressFinalize(blob);
            return blob;
        }
    }
}
