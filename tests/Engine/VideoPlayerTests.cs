/*
 * Checks how VideoClip and VideoPlayer decode, seek, loop and refuse videos, with tiny ones that
 * the tests write themselves. Prepare writes them into a temporary folder, adds it to Assets and
 * returns a player that is either prepared or has failed. From there the tests run frames and read
 * pixels: in "Count" the grey of the upper half gives away the frame's number. Dispose takes the
 * folder back out of Assets and deletes it.
 */
using SkiaSharp;
using Tempolane.Engine;

namespace Tempolane.Tests.Engine;

public sealed class VideoPlayerTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tempolane-");

    public void Dispose()
    {
        // The folder leaves Assets before it is deleted, so that no lookup is led to files that
        // are gone.
        Assets.RemoveFolder(_folder.FullName);
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void Any_frame_is_reached_by_a_seek_and_shown_upright() => Offscreen.Run((_, device) =>
    {
        // The file is called Count.video: the player finds it by its bare name, without the folder
        // and the ending in the address.
        var player = Prepare("Video/Count.mp4");
        var seeks = 0;
        player.SeekCompleted += _ => seeks++;
        // A jump ahead, one back and a step to the very next frame.
        foreach (var frame in (int[])[15, 3, 4])
        {
            // Noted before the time is set, so that a seek that completes inside the setter counts
            // too.
            var before = seeks;
            player.Time = frame / 10.0;
            RunFrames.Until(() => seeks > before, "the seek");
            using var pixels = device.Pixels((RenderTarget)player.Texture!);
            // Row 2 lies in the grey half, row 29 in the white one, which shows that the picture
            // is upright. JPEG changes colours a little, hence the margin: frame 15 may give 147
            // to 153.
            Assert.InRange(pixels.GetPixel(8, 2).Red, frame * 10 - 3, frame * 10 + 3);
            Assert.True(pixels.GetPixel(8, 29).Red > 240);
        }

        using var square = new RenderTarget("Square", 32, 32);
        (player.TargetTexture, player.Time) = (square, 1);
        // Three seeks came before, so the fourth is this one. One report too many would fail here
        // as well.
        RunFrames.Until(() => seeks == 4, "the last seek");
        using var copy = device.Pixels(square);
        // A picture of 16 by 32 fills only the middle 16 columns of the square. Column 16 is
        // white, while 2 and 29 lie in the empty margins.
        Assert.Equal([false, true, false], ((int[])[2, 16, 29]).Select(x => copy.GetPixel(x, 29).Red > 240));

        // The next video is ready with its own first frame.
        (player.TargetTexture, player.Url) = (null, "White");
        player.Prepare();
        RunFrames.Until(() => player.IsPrepared, "the next video");
        using var next = device.Pixels((RenderTarget)player.Texture!);
        // Row 2 was grey in the video before, so white here can only come from the new one.
        Assert.True(next.GetPixel(8, 2).Red > 240);
    });

    [Fact]
    public void A_frame_is_decoded_without_garbage_and_a_damaged_one_is_refused()
    {
        FreshGame.Start();
        var (clip, pixels) = (Prepare("Count").Clip!, new byte[16 * 32 * 4]);
        Garbage.AssertNone(() => clip.Decode(7, pixels));
        // Red of the last pixel in the buffer, about 70 for frame 7. That it is grey, not white,
        // shows that the rows are stored from the bottom up.
        Assert.InRange(pixels[^4], 67, 73);

        // One good frame, one of another width than the buffer is made for, and one that is no
        // JPEG. Decode answers false to the last two and does not throw.
        var (path, frames) = (Path.Combine(_folder.FullName, "Mixed.video"), new byte[][] { Jpeg(16), Jpeg(64), [1, 2, 3] });
        VideoClip.Write(path, 10, frames);
        using var mixed = VideoClip.Read(path);
        Assert.Equal([true, false, false], frames.Select((_, frame) => mixed.Decode(frame, pixels)));

        static byte[] Jpeg(int width)
        {
            using var bitmap = new SKBitmap(width, 32);
            using var jpeg = bitmap.Encode(SKEncodedImageFormat.Jpeg, 95);
            return jpeg.ToArray();
        }
    }

    [Theory]
    [InlineData(true, 0.5)]
    [InlineData(false, 2)]
    public void At_its_end_a_video_starts_over_or_stops(bool loops, double time)
    {
        FreshGame.Start();
        var player = Prepare("Count");
        var ends = 0;
        player.EndReached += _ => ends++;
        player.IsLooping = loops;
        player.Play();

        // A time that is set is shown before the video runs on.
        Loop.Current.Post(() => player.Time = 0);
        Loop.Current.RunFrame(0.25);
        Assert.Equal(0, player.Time);
        // Ten frames make 2.5 seconds for a video of 2: it has started over and stands at 0.5, or
        // it has stopped at 2.
        for (var frame = 0; frame < 10; frame++)
        {
            Loop.Current.RunFrame(0.25);
        }

        Assert.Equal((1, loops, time), (ends, player.IsPlaying, player.Time));
        // In a loop the shorter way may lead over the end: from 0.5 back to 1.9 it is 0.6, not
        // 1.4. Without one it is 2 - 1.9 = 0.1.
        Assert.Equal(loops ? 0.6 : 0.1, player.DistanceTo(1.9), 6);
        player.Stop();
        Assert.Equal((false, 0), (player.IsPlaying, player.Time));
    }

    [Theory]
    [InlineData("Video/Missing.mp4")]
    [InlineData("Foreign")]
    [InlineData("NoPictures")]
    [InlineData("../../etc/passwd")]
    [InlineData("")]
    public void A_video_that_cannot_be_played_fails_and_the_next_one_plays(string url)
    {
        FreshGame.Start();
        var player = Prepare(url);
        Assert.True(player.HasFailed);
        // The same player goes on after its failure, and Play alone prepares the new video.
        player.Url = "Count";
        player.Play();
        RunFrames.Until(() => player.IsPlaying, "the next video");
    }

    /// <summary>An author's own film may last a whole song.</summary>
    [Fact]
    public void A_film_from_outside_has_a_limit_and_names_it()
    {
        var path = Path.Combine(_folder.FullName, "Long.video");
        // One byte over the limit, the smallest film that has to be refused.
        VideoClip.Write(path, 10, [new byte[WebLimits.LargestFilm + 1]]);
        Assert.Contains("more than 64 MB", Assert.Throws<InvalidDataException>(() => VideoClip.Read(path)).Message, StringComparison.Ordinal);
        File.Delete(path);
        // The second path is a neighbour whose name merely begins like the folder's. Comparing the
        // beginnings of the texts would take it for a part of the folder.
        Assert.Equal((false, false, true), (AssetFolder.Holds(path), AssetFolder.Holds(AssetFolder.Find() + "2/a"), AssetFolder.Holds(Path.Combine(AssetFolder.Find(), "videos", "a"))));
    }

    /// <summary>"Count" has 20 frames in 2 seconds: white below, and above a grey of ten times the frame's number.</summary>
    private VideoPlayer Prepare(string url)
    {
        VideoClip.Write(Path.Combine(_folder.FullName, "Count.video"), 10, Enumerable.Range(0, 20).Select(frame =>
        {
            using var bitmap = new SKBitmap(16, 32);
            bitmap.Erase(SKColors.White);
            // Covers the upper 16 rows. The brightest grey is 190, well below the 240 from which
            // the tests call a pixel white.
            bitmap.Erase(new SKColor((byte)(frame * 10), (byte)(frame * 10), (byte)(frame * 10)), new SKRectI(0, 0, 16, 16));
            using var jpeg = bitmap.Encode(SKEncodedImageFormat.Jpeg, 95);
            return jpeg.ToArray();
        }));
        using var white = new SKBitmap(16, 32);
        white.Erase(SKColors.White);
        using var whiteFrame = white.Encode(SKEncodedImageFormat.Jpeg, 95);
        VideoClip.Write(Path.Combine(_folder.FullName, "White.video"), 10, [whiteFrame.ToArray()]);
        // Properly written as a video, but its only frame is no JPEG. The next file is not even a
        // video inside.
        VideoClip.Write(Path.Combine(_folder.FullName, "NoPictures.video"), 10, [[1, 2, 3]]);
        File.WriteAllText(Path.Combine(_folder.FullName, "Foreign.video"), "ftypmp42");
        Assets.AddFolder(_folder.FullName);

        var player = new SceneObject("Video").Add<VideoPlayer>();
        player.Url = url;
        player.Prepare();
        // Either outcome ends the waiting, so addresses that must fail come back from here too.
        RunFrames.Until(() => player.IsPrepared || player.HasFailed, "the end of preparing");
        return player;
    }
}
