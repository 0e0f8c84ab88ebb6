/*
 * Empties the content store in the settings, starts the full download and follows it home, where
 * nothing may be missing any more.
 */
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class DownloadAllTests : OnlineScreenFixture
{
    [Fact]
    public void What_is_missing_is_named_by_its_size_and_fetched_on_the_way_home()
    {
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Other");
        ResourceManager.Content.ClearAll();
        Tap("DownloadCache");
        Assert.Contains("Fetch 5.00 MB now?", Texts(TopDialog!.Object));
        Player.Tap("Ok");
        Until(() => IsShown("TipsRoot") && Texts(Find("TipsRoot")).Count > 0, "a tip during the download");
        Picture("download all");
        Until(() => TopScene == SceneKeyDef.HomeMenu && CanTap("ToSongSelect"), "the home");
        Assert.Equal((0L, true), (SampleContent.MissingBytes, DownloadCheck.IsDone));
    }

    protected override void BeforeStart()
    {
        // The sample content must be on the server before the game starts, since the size offered
        // in the dialog and the download itself depend on it.
        Server.PublishSampleContent();
        base.BeforeStart();
    }
}
