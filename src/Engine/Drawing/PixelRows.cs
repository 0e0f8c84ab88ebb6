namespace Tempolane.Engine;

/// <summary>OpenGL counts the rows of a picture from the bottom, everyone else from the top.</summary>
internal static class PixelRows
{
    public static void Flip(byte[] pixels, int rowBytes)
    {
        var row = new byte[rowBytes];
        for (int top = 0, bottom = pixels.Length - rowBytes; top < bottom; top += rowBytes, bottom -= rowBytes)
        {
            pixels.AsSpan(top, rowBytes).CopyTo(row);
            pixels.AsSpan(bottom, rowBytes).CopyTo(pixels.AsSpan(top));
            row.CopyTo(pixels.AsSpan(bottom));
        }
    }
}
