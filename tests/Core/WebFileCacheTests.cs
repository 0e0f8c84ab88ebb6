/*
 * Checks the web file cache from the download to the sprite: one transfer shared by several
 * callers, cancelling, expiry, failures, and the names that addresses get on disk. Server.OnPost
 * chooses the reply, and a TaskCompletionSource may hold it back so that the test decides what
 * overlaps. The constructor points the static DataFolder.Path at a temporary folder before a test
 * runs, and End puts the old path back. DataFolder and ZrnNetworkManager.Instance are static, so a
 * change to them lasts until it is undone.
 */
using SkiaSharp;
using Tempolane.Engine;
using Tempolane.Tests.Net;
using Vay;
using Xunit;
using static Vay.WebFileCache;

namespace Tempolane.Tests.Core;

public sealed class WebFileCacheTests : NetTest
{
    /// <summary>
    /// Field initializers run before the constructor body, so this still reads the path from before
    /// the test.
    /// </summary>
    private readonly string _before = DataFolder.Path;
    private readonly string _folder = Directory.CreateTempSubdirectory("tempolane").FullName;

    public WebFileCacheTests() => DataFolder.Path = _folder;

    protected override void End()
    {
        DataFolder.Path = _before;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_picture_is_downloaded_once_and_read_as_a_sprite()
    {
        using var picture = new SKBitmap(3, 2);
        // The reply is held until both calls below are made, so the second one meets a download
        // that has not ended.
        var (asked, held) = (0, new TaskCompletionSource<Reply?>());
        Server.OnPost = (_, _) =>
        {
            asked++;
            return held.Task;
        };
        // Longer than the name of a file may be.
        var banner = new string('b', 300) + ".png";
        var url = Server.HttpAddress + $"a/{banner}?v=2";
        var both = Task.WhenAll(CacheFileAsync(url, FileType.Image), CacheFileAsync(url, FileType.Image));
        held.SetResult(new Reply(200, picture.Encode(SKEncodedImageFormat.Png, 100).ToArray()));
        var (success, path) = Result(both)[1];
        Assert.Equal((true, 1), (success, asked));
        Assert.True(IsCacheExists(url, FileType.Image) && !IsCacheExists(url, FileType.Video));
        Assert.Equal(new System.Numerics.Vector2(3, 2), Result(LoadCachedSpriteAsync(path))?.Size);
        // Both addresses end in the same 300 letters and differ in folder and query, so a local
        // name made from a shortened last part alone would mix them up.
        Assert.NotEqual(path, GetCacheFilePathFromUrl(Server.HttpAddress + "b/" + banner, FileType.Image));
        // One hour short of the life span the file stays, and at the full span it goes. The age is
        // taken from the last write time.
        File.SetLastWriteTimeUtc(path, DateTime.UtcNow.AddHours(1 - LifeSpanHours));
        ClearAllOldCaches();
        Assert.True(File.Exists(path));
        File.SetLastWriteTimeUtc(path, DateTime.UtcNow.AddHours(-LifeSpanHours));
        ClearAllOldCaches();
        Assert.False(File.Exists(path));
    }

    [Fact]
    public void Half_a_picture_is_not_shown_and_the_next_one_who_asks_gets_the_whole()
    {
        using var picture = new SKBitmap(64, 64);
        for (var pixel = 0; pixel < 64 * 64; pixel++)
        {
            // Pixel 70 lands in column 6 of row 1. The product wraps at 32 bits and scatters the
            // colours, so the PNG compresses badly and half of it breaks off within the picture
            // data.
            picture.SetPixel(pixel % 64, pixel / 64, new SKColor((uint)pixel * 2654435761));
        }

        var whole = picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        var sent = whole[..(whole.Length / 2)];
        Server.OnPost = (_, _) => Task.FromResult<Reply?>(new Reply(200, sent));
        // The broken file must not stay as a cached hit, or the second call would read the same
        // half again.
        Assert.Null(Ask());
        sent = whole;
        Assert.Equal(new System.Numerics.Vector2(64, 64), Ask()?.Size);

        Sprite? Ask() => Result(LoadCachedSpriteAsync(Result(CacheFileAsync(Server.HttpAddress + "a.png", FileType.Image)).LocalPath));
    }

    [Fact]
    public void A_transfer_waits_until_nobody_writes_to_its_place_though_others_were_given_up_in_between()
    {
        BackgroundWork.Begin();
        using var leaving = new CancellationTokenSource();
        var (written, order) = (new TaskCompletionSource(), new System.Collections.Concurrent.ConcurrentQueue<string>());
        Begin("slow", written.Task, leaving.Token);
        Until(() => !order.IsEmpty);
        // The body awaits written.Task without a token, so it goes on writing although its caller
        // has left.
        leaving.Cancel();
        // None of these may enter its name, nor let the last one start while the slow one still
        // holds the place.
        for (var i = 0; i < 500; i++)
        {
            Begin($"given up {i}", Task.CompletedTask, leaving.Token);
        }

        var last = Begin("last", Task.CompletedTask, default);
        BackgroundWork.Finish();
        written.SetResult();
        Until(() => last.IsCompleted);
        Assert.Equal(["slow", "slow has ended", "last", "last has ended"], order);

        // A run notes its name at both ends, so two bodies that overlap would show up as a name
        // between another's start and end.
        Task Begin(string name, Task work, CancellationToken token) => FileTransfers.Run("place", name, replaces: true, async (_, _) =>
        {
            order.Enqueue(name);
            await work;
            order.Enqueue(name + " has ended");
        }, static _ => { }, token);
    }

    [Fact]
    public void Who_waits_for_a_download_that_somebody_gives_up_gets_the_file()
    {
        var (asked, held) = (0, new TaskCompletionSource<Reply?>());
        Server.OnPost = (_, _) =>
        {
            Interlocked.Increment(ref asked);
            return held.Task;
        };
        using var leaving = new CancellationTokenSource();
        var left = CacheFileAsync(Server.HttpAddress + "a.png", FileType.Image, leaving.Token);
        var waiting = CacheFileAsync(Server.HttpAddress + "a.png", FileType.Image);
        Until(() => Volatile.Read(ref asked) == 1);
        leaving.Cancel();
        Assert.False(Result(left).Success);
        // One byte is no picture, but caching stores bytes without decoding them, so it counts as
        // success.
        held.SetResult(new Reply(200, [1]));
        Assert.Equal((true, 1), (Result(waiting).Success, asked));
    }

    /// <summary>A screen closes just as its picture comes, and the next one shows the same.</summary>
    [Fact]
    public void Who_asks_as_a_download_ends_does_not_fetch_it_again()
    {
        var asked = 0;
        Server.OnPost = (_, _) =>
        {
            Interlocked.Increment(ref asked);
            return Task.FromResult<Reply?>(new Reply(200, [1]));
        };
        var (hasCome, mayEnd, settle) = (new TaskCompletionSource(), new TaskCompletionSource(), DataFolder.Settle);
        // Holds the transfer between the arrival of its bytes and its end, which is where the
        // first caller leaves and the second one asks.
        DataFolder.Settle = _ =>
        {
            hasCome.TrySetResult();
            mayEnd.Task.Wait();
        };
        try
        {
            using var leaving = new CancellationTokenSource();
            var left = CacheFileAsync(Server.HttpAddress + "a.png", FileType.Image, leaving.Token);
            Until(() => hasCome.Task.IsCompleted);
            leaving.Cancel();
            Assert.False(Result(left).Success);
            var next = CacheFileAsync(Server.HttpAddress + "a.png", FileType.Image);
            mayEnd.SetResult();
            Assert.Equal((true, 1), (Result(next).Success, asked));
        }
        finally
        {
            // Releases a blocked transfer when an assertion fails early; after a normal run the
            // result is set already, hence Try.
            mayEnd.TrySetResult();
            DataFolder.Settle = settle;
        }
    }

    [Fact]
    public void What_fails_leaves_nothing_behind_and_everybody_hears_it()
    {
        Server.OnPost = (path, _) => Task.FromResult<Reply?>(path == "/cut" ? null : new Reply(404, [1]));
        foreach (var url in new[] { Server.HttpAddress + "gone.png", Server.HttpAddress + "cut", "file:///etc/passwd", "no address" })
        {
            var both = Result(Task.WhenAll(CacheFileAsync(url, FileType.Image), CacheFileAsync(url, FileType.Image)));
            Assert.All(both, one => Assert.False(one.Success));
        }

        // The 404 came with a body of one byte, which must not be kept, nor any unfinished file in
        // a subfolder.
        Assert.Empty(Directory.GetFiles(_folder, "*", SearchOption.AllDirectories));
        Assert.Null(Result(LoadCachedSpriteAsync(Path.Combine(_folder, "none"))));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_picture_that_fails_to_load_leaves_the_one_that_is_shown(bool fromOwnServer)
    {
        using var picture = new SKBitmap(3, 2);
        Server.OnPost = (path, _) => Task.FromResult<Reply?>(path.StartsWith("/good", StringComparison.Ordinal) ? new Reply(200, picture.Encode(SKEncodedImageFormat.Png, 100).ToArray()) : new Reply(404, [1]));
        ZrnNetworkManager.Instance.WebViewURL = fromOwnServer ? Server.HttpAddress : "";
        var image = new SceneObject("Banner", rect: true).Add<UIImage>();
        Assert.True(Result(image.LoadImageUrlAsync(Server.HttpAddress + "good.png")));
        var shown = image.Sprite;

        Assert.False(Result(image.LoadImageUrlAsync(Server.HttpAddress + "gone.png", () => Assert.Fail("It was reported as loaded"))));
        Assert.Same(shown, image.Sprite);
        Assert.Equal(new System.Numerics.Vector2(3, 2), shown!.Size);

        // A row that is used for something else meanwhile.
        using var row = new CancellationTokenSource();
        // The row's token is never cancelled; CancelAndReleaseAll alone has to end this load and
        // drop the shown sprite.
        var late = image.LoadImageUrlAsync(Server.HttpAddress + "good_too.png", () => Assert.Fail("It came after it was given up"), row.Token);
        image.CancelAndReleaseAll();
        Assert.False(Result(late));
        Assert.Null(image.Sprite);
    }

    /// <summary>
    /// GetFullPath resolves the dots before the folder is compared, so a name like ".." would show
    /// as a place outside Cache01.
    /// </summary>
    [Theory]
    [InlineData("https://a.b/../../x/..%2f..\\evil:name.png")]
    [InlineData("https://a.b/")]
    [InlineData("https://a.b/..")]
    public void No_address_leads_out_of_the_folder(string url) =>
        Assert.Equal(Path.Combine(_folder, "Cache01"), Path.GetDirectoryName(Path.GetFullPath(GetCacheFilePathFromUrl(url, FileType.Image))));

    /// <summary>
    /// The base ends in a slash, so "/news/1" and "news/1" must both join with a single one, while
    /// an address with its own host passes unchanged.
    /// </summary>
    [Theory]
    [InlineData("", "https://pages/")]
    [InlineData("/news/1", "https://pages/news/1")]
    [InlineData("news/1", "https://pages/news/1")]
    [InlineData("https://else/1", "https://else/1")]
    public void Relative_addresses_stand_on_the_games_pages(string url, string expected)
    {
        var before = ZrnNetworkManager.Instance.WebViewURL;
        ZrnNetworkManager.Instance.WebViewURL = "https://pages/";
        Assert.Equal(expected, WebUrlHelper.ConvertToGameAbsoluteUrl(url));
        ZrnNetworkManager.Instance.WebViewURL = before;
    }
}
