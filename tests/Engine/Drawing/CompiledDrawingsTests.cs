/*
 * Writes a pack of compiled drawings to a temporary folder and compares each with its SVG file,
 * pixel by pixel. The pack is searched by the bytes of a file, not by its path.
 */
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Drawing;

public class CompiledDrawingsTests
{
    /// <summary>Every so many drawings of the game are compared.</summary>
    private const int Step = 20;

    [Fact]
    public void A_compiled_drawing_gives_the_same_pixels_as_its_file_and_is_left_out_once_that_has_changed()
    {
        // Sorted by ordinal names, so the choice of files 0, 20, 40 and so on does not depend on
        // the order the file system lists them in.
        var files = Directory.GetFiles(AssetFolder.Find(), "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal).Where((_, i) => i % Step == 0).ToList();
        var folder = Directory.CreateTempSubdirectory("drawings-");
        var path = Path.Combine(folder.FullName, CompiledDrawings.FileName);
        CompiledDrawings.Write(path, files);
        // The block disposes the pack before its folder is deleted, since an open file could
        // prevent that.
        using (var pack = new CompiledDrawings(path))
        {
            Assert.All(files, file =>
            {
                var bytes = File.ReadAllBytes(file);
                using var compiled = pack.Find(bytes);
                var (image, size) = Drawings.Rasterise(compiled!, scale: 1);
                var (expected, expectedSize) = Drawings.Rasterise(file, scale: 1);
                Assert.Equal(expectedSize, size);
                Assert.True(Pixels(expected).SequenceEqual(Pixels(image)));
                // A trailing space changes nothing in the picture but does change the bytes, and
                // that alone must make the entry count as outdated.
                Assert.Null(pack.Find([.. bytes, (byte)' ']));
            });
        }

        folder.Delete(recursive: true);
    }

    /// <summary>
    /// Takes over the image and disposes it, so the bytes are copied out before that and the caller
    /// must not use it again.
    /// </summary>
    private static byte[] Pixels(SKImage image)
    {
        using (image)
        {
            using var pixels = image.PeekPixels();
            return pixels.GetPixelSpan().ToArray();
        }
    }
}
