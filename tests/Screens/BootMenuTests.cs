using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>The developer's menu: its pages, and a song of its list all the way into its live.</summary>
public sealed class BootMenuTests : ScreenFixture
{
    [Fact]
    public void Pages_open_and_close_and_a_song_of_the_list_comes_on()
    {
        var menu = Open<BootMenuController>(SceneKeyDef.BootMenu);
        var top = menu.TopPage;
        Back();
        Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

        Tap("Scenes");
        Assert.Equal((false, true), (top.IsActive, menu.BackButton.Object.IsActive));
        Back();
        Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

        Tap("Songs");
        var (id, song) = MasterManager.SongInfoMaster.Records.ElementAt(1);
        TapText(song.TitleTextId);
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal((id, SceneKeyDef.MVModeStage), (VolatileContext.Instance.SelectedSongInfoId, MainScene!.SceneKey));
    }
}
