/*
 * Checks that packing for a song puts to rest a large picture left unused since BeginWatch, while
 * one used since then and an icon stay as they are.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Drawing;

public class UnseenPicturesTests
{
    [Fact]
    public void A_song_packs_the_large_pictures_that_it_does_not_show() => Offscreen.Run((_, _) =>
    {
        GameFiles.Add();
        ProcessMemory.IsTrimmed = true;
        try
        {
            var pictures = new[] { "FestivalNight", "PracticeRoom", "IconPlay" }.Select(name => Assets.Get<Sprite>(name)!.Texture).ToList();
            pictures.ForEach(picture => _ = picture.Image);
            var loadingSince = UnseenPictures.BeginWatch();
            Loop.Current.RunFrame();
            // Asking for the image after BeginWatch counts as use.
            _ = pictures[1].Image;

            var packing = UnseenPictures.PackForSongAsync(loadingSince, CancellationToken.None);
            RunFrames.Until(() => packing.IsCompleted, "the packing");
            // CanRest is false for the packed picture, as it rests already.
            Assert.Equal([false, true, true], pictures.Select(picture => picture.CanRest));
        }
        finally
        {
            ProcessMemory.IsTrimmed = false;
        }
    });
}
