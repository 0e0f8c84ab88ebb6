/*
 * Checks that starting the game clears cached videos of draws that the server no longer lists. An
 * empty file in the cache stands in for a downloaded video.
 */
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class KeptVideoTests : OnlineScreenFixture
{
    /// <summary>Their names hold the server's address, which the start has to learn first.</summary>
    [Fact]
    public void A_start_deletes_the_video_of_a_draw_that_is_over()
    {
        var url = GachaModel.GetAll().Values.First(draw => draw.VideoUrl.Length > 0).VideoUrl;
        var file = WebFileCache.GetCacheFilePathFromUrl(url, WebFileCache.FileType.Video);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, "");
        Restart();
        // While the draw is listed, a restart must keep its video.
        Assert.True(File.Exists(file));

        var name = url[(url.LastIndexOf('/') + 1)..];
        // Publishing the table without the rows that name this video ends the draw for the next
        // start.
        Server.Tables.Publish("GachaInfoTable", string.Join('\n', Server.Tables.Csv("GachaInfoTable").Split('\n').Where(row => !row.Contains(name, StringComparison.Ordinal))));
        Restart();
        Assert.False(File.Exists(file));
    }
}
