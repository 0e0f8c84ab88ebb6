namespace Tempolane.Engine;

/// <summary>OpenGL counts the rows of a picture from the bottom, everyone else from the top.</summary>
internal static class PixelRows
{
    public static void Flip(Span<byte> pixels, int rowBytes)
    {
        Span<byte> row = rowBytes <= 16384 ? stackalloc byte[rowBytes] : new byte[rowBytes];
        for (int top = 0, bottom = pixels.Length - rowBytes; top < bottom; top += rowBytes, bottom -= rowBytes)
        {
            pixels.Slice(top, rowBytes).CopyTo(row);
            pixels.Slice(bottom, rowBytes).CopyTo(pixels[top..]);
            row.CopyTo(pixels[bottom..]);
        }
    }
}
