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
}
