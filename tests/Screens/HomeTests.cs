using Tempolane.Engine;
using Vay;
using Vay.Network;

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
    public void One_press_reaches_a_usable_song_select_in_under_half_a_second()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Player.Tap("ToSongSelect");
        var pressed = GameTime.RealNow;
        Until(() => CanTap("SelectButton") && TransitionManager.LastTransition == null, "the songs");
        Assert.InRange(GameTime.RealNow - pressed, 0, 0.45);
    }

    [Fact]
    public void The_event_banner_follows_its_event_through_every_period()
    {
        var model = EventModel.GetCurrent();
        (DateTimeOffset Change, string Caption)[] periods =
            [(model.StartDt, "TXT_UI@Home_EventOpen"), (model.EnjoyDt, "TXT_UI@Home_EventEnd"), (model.RewardRecvLimitDt, "TXT_UI@Home_NoEvent")];
        GameHttp.I.UpdateServerTime(model.StartPrevDt.ToUnixTimeSeconds() + 1);
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var shown = "TXT_UI@Home_EventPrev";
        foreach (var (change, caption) in periods)
        {
            GameHttp.I.UpdateServerTime(change.ToUnixTimeSeconds() - 3);
            Seconds(2);
            Assert.Equal(MasterManager.GetText(shown), Text("EventCaption"));
            Seconds(3);
            Assert.Equal(MasterManager.GetText(shown = caption), Text("EventCaption"));
            Assert.Equal(caption == "TXT_UI@Home_EventOpen", IsShown("EventNextPanel"));
        }

        Assert.False(Find<UIButton>("EventBannerButton").Enabled);
    }

    [Fact]
    public void A_name_with_markup_is_shown_as_it_was_written()
    {
        PlayerController.PlayerName = "<b>Al</b><br>x";
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Assert.Equal("<b>Al</b><br>x", Text("Avatar0/PlayerNameText"));
    }
}
