using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Screens are loaded before they are opened, and stay when they are closed. What their pictures take meanwhile can be less.</summary>
public static class UnseenPictures
{
    /// <summary>By then every canvas in view has drawn itself anew.</summary>
    private const int FramesToBeSeen = 3;
    private const int LeastPixels = 64 * 64;

    /// <summary>A song has no time for the smallest ones.</summary>
    private const int LeastPixelsInSong = 160 * 160;

    /// <summary>Packs the pixels of all loaded pictures that no canvas shows. For a screen on which the player stays; files are read for it.</summary>
    public static async Task PackAsync(CancellationToken cancellationToken)
    {
        if (!ProcessMemory.IsTrimmed)
        {
            return;
        }

        var start = BeginWatch();
        await Wait.Frames(FramesToBeSeen, cancellationToken);
        await PackAsync(start, LeastPixels, cancellationToken);
    }

    /// <summary>From now on every picture that is in view says so. Gives the present frame.</summary>
    public static int BeginWatch()
    {
        Canvas.RedrawAll();
        return GameTime.Frame;
    }

    /// <summary>
    /// Packs large pictures that were not drawn since a song began to load, such as the menus' background. What the song
    /// will show has been drawn by now, to get it ready.
    /// </summary>
    public static Task PackForSongAsync(int loadingSince, CancellationToken cancellationToken) =>
        ProcessMemory.IsTrimmed ? PackAsync(loadingSince, LeastPixelsInSong, cancellationToken) : Task.CompletedTask;

    private static async Task PackAsync(int start, int leastPixels, CancellationToken cancellationToken)
    {
        // All in one go, as a task for each would leave garbage behind while a song begins.
        var unseen = Assets.LoadedPictures().Where(IsUnseen).Select(picture => (Picture: picture, Read: picture.ReadAgain!)).ToList();
        var packed = await Task.Run(() => unseen.ConvertAll(one => Pack(one.Read)), cancellationToken);
        foreach (var ((picture, read), readPacked) in unseen.Zip(packed))
        {
            if (IsUnseen(picture) && picture.ReadAgain == read)
            {
                picture.Rest(readPacked);
            }
        }

        ProcessMemory.NoteChange();

        bool IsUnseen(Texture picture) => picture.CanRest && picture.DrawnInFrame <= start && picture.Width * picture.Height >= leastPixels;
    }

    private static Func<SKImage> Pack(Func<SKImage> read)
    {
        if (read.Target is PackedPixels)
        {
            return read;
        }

        using var image = read();
        return new PackedPixels(image).Unpack;
    }
}
