using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>The developer's menu: its pages, and a song of its list all the way into its live.</summary>
public sealed class BootMenuTests : RunningGame
{
    [Fact]
    public void Pages_open_and_close_and_a_song_of_the_list_comes_on() => Run(BootMenuController.OpenAtStart, device =>
    {
        Until(() => MainScene is BootMenuController && IsFree, "the menu");
        var menu = (BootMenuController)MainScene!;
        var top = menu.TopPage;
        Player.Back().Seconds(0.1);
        Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

        Player.Tap("Scenes").Seconds(0.1);
        Assert.Equal((false, true), (top.IsActive, menu.BackButton.Object.IsActive));
        Show(device, "boot menu scenes");
        Player.Back().Seconds(0.1);
        Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

        Player.Tap("Songs").Seconds(0.1);
        Show(device, "boot menu songs");
        var (id, song) = MasterManager.SongInfoMaster.Records.ElementAt(1);
        var row = menu.Object.GetAllInChildren<BootMenuListIndexItem>().ElementAt(1);
        Assert.Equal(MasterManager.GetText(song.TitleTextId), row.ItemName.Text);
        row.OnSelected();
        Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Matching) && IsFree, "the choice of the difficulty");
        Assert.Equal((id, SceneKeyDef.MVModeStage), (VolatileContext.Instance.SelectedSongInfoId, MainScene!.SceneKey));
        Show(device, "boot menu live");
    });
}
