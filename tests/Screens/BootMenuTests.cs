using Tempolane.Engine;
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

    [Fact]
    public void Every_listed_screen_opens_and_F2_leads_back_to_a_clean_menu()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        var texts = Texts().ToList();
        Tap("Samples");
        var keys = Find<Transform>("SamplePage/Rows").Object.GetAllInChildren<BootMenuListItem>().ConvertAll(row => row.ItemName.Text);
        Back();
        foreach (var key in keys)
        {
            Tap("Samples");
            Find<Transform>("SamplePage/Rows").Object.GetAllInChildren<BootMenuListItem>().Find(row => row.ItemName.Text == key)!.OnSelected();
            Finish(DeveloperTools.OpeningSample);
            Seconds(0.2);
            Press(Key.F2);
            Until(() => MainScene is BootMenuController && CanTap("Samples"), $"the way back from {key}");
            Until(() => !Texts().Except(texts).Any(), $"a menu without remains of {key}");
        }
    }
}
