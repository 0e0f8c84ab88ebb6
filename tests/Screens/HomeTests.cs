using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HomeTests : ScreenFixture
{
    [Theory]
    [InlineData("OK", true)]
    [InlineData("Cancel", false)]
    [InlineData(null, false)]
    public void The_game_quits_only_when_the_player_confirms(string? button, bool quits)
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Back();
        Assert.Contains(MasterManager.GetText("TXT_UI@Home_QuitApplication"), Texts(TopDialog!.Object));

        if (button == null)
        {
            Back();
        }
        else
        {
            TapText(button);
        }

        Assert.Equal((quits, null), (Vay.Program.IsQuitting, TopDialog));
    }

    [Fact]
    public void A_name_with_markup_is_shown_as_it_was_written()
    {
        PlayerController.PlayerName = "<b>Al</b><br>x";
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Assert.Equal("<b>Al</b><br>x", Text("Avatar0/PlayerNameText"));
    }

    [Fact]
    public void A_song_chosen_in_the_list_is_the_one_that_goes_on_stage()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Tap("ToSongSelect");
        var row = Row("Songs/List", RowCount("Songs/List") - 1);
        var title = Text("Title", row);
        Assert.NotEqual(title, Text("Song/Title"));

        Tap(row);
        Assert.Equal(title, Text("Song/Title"));
        Picture("home");

        Tap("Play");
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal(title, SongModel.Get(VolatileContext.Instance.SelectedSongInfoId).Title);
    }
}
