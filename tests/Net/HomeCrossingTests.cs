using HSPlayerInviteTeam;
using HSTfLiveGroupCreate;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>What can come to the home by itself, while any other of these is open already.</summary>
public sealed class HomeCrossingTests : OnlineRoomFixture
{
    private static readonly string InvitationNotice = "RoomInviteNotice/BaseRoot";

    private ZRNHomeMenuController _home = null!;

    /// <param name="isFullScreen">An invitation then waits until it is closed.</param>
    [Theory]
    [InlineData("the login bonus", true)]
    [InlineData("a new level", true)]
    [InlineData("a dialog", false)]
    [InlineData("the news", false)]
    [InlineData("the cards", false)]
    [InlineData("the missions", false)]
    public void A_lost_server_and_invitations_wait_their_turn_and_the_home_answers_afterwards(string open, bool isFullScreen)
    {
        OpenHome();
        _home = (ZRNHomeMenuController)MainScene!;
        using var first = new SocketPlayer(Server);
        using var second = new SocketPlayer(Server, 1);
        Show(open);

        // Single throws unless exactly one home connection belongs to the account, so the filter
        // keeps the two socket players out.
        Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account).Cut();
        // Waited for first, as the next wait could otherwise be met by the state from before the
        // cut.
        WaitFor(() => Team.TeamType == TeamType.Invalid, "the loss of the server");
        WaitFor(() => Team.TeamType == TeamType.Free, "the way back");

        var room = second.OpenRoom();
        first.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = 100100, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        second.Send(new HSWSPlayerInviteTeamReq { TeamNo = room, InvitePlayerIdList = { PlayerController.PlayerId } });
        WaitFor(() => Team is { AnyInvitesAll: true, LetsPlayInfos.Count: 1 }, "the invitations");
        PlayerInfoModel.Get().AddLevel = 1;
        _home.PopUps.OpenSubScenesAsync().Forget();
        // A fixed time, since the next check is also about what must not appear: a condition to
        // wait for would not show that.
        Seconds(2);
        Picture("crossing " + open);
        // The level is still 1 in every case, not yet shown. With the login bonus open (1, false)
        // is expected, with a dialog (1, true).
        Assert.Equal((1, !isFullScreen), (PlayerInfoModel.Get().AddLevel, IsShown(InvitationNotice)));

        // The new level comes as soon as the home is in front.
        for (var turn = 0; turn < 20 && !IsFree(); turn++)
        {
            // One step may only uncover the next screen, so this repeats, at most 20 times; a home
            // that never gets free then fails below instead of hanging.
            Back();
            Seconds(1);
        }

        Assert.True(IsFree());
        Assert.Equal((0, true), (PlayerInfoModel.Get().AddLevel, CanTap("JoinButton")));
        Tap("JoinButton");
        WaitFor(() => Team.IsSelfInSameIDRoom(room) && !IsShown(InvitationNotice), "the room");

        // The level counts too, because the home can be in front while a new level has yet to
        // open.
        bool IsFree() => TopScene == SceneKeyDef.HomeMenu && TopDialog == null && PlayerInfoModel.Get().AddLevel == 0 && CanTap("ToSongSelect") && CanTap("Missions");
    }

    [Fact]
    public void What_the_home_and_its_screens_follow_is_read_without_garbage()
    {
        OpenHome();
        Garbage.AssertNone(Loop.Current.FollowedValues.Resume);
        Tap("ToGacha");
        // The second measurement needs the draws on screen, so that it covers more than the home
        // alone.
        WaitFor(() => CanTap("Row/Ten1"), "the draws");
        Garbage.AssertNone(Loop.Current.FollowedValues.Resume);
    }

    private void Show(string what)
    {
        switch (what)
        {
            case "the login bonus":
                // Has to be off before the pop-ups are opened, or the bonus would be passed over.
                HomePopUps.SkipsServerPopUps = false;
                _home.PopUps.OpenSubScenesAsync().Forget();
                WaitFor(() => TopScene == SceneKeyDef.LoginBonus && CanTap("OkButton"), what);
                break;
            case "a new level":
                PlayerInfoModel.Get().AddLevel = 1;
                _home.PopUps.OpenSubScenesAsync().Forget();
                WaitFor(() => TopScene == SceneKeyDef.PlayerLevelUp && CanTap("Window/CloseButton"), what);
                break;
            case "a dialog":
                _home.NotifyAsync("TXT_UI@General_Title_Information", "TXT_UI@SongSelect_CannotStart").Forget();
                WaitFor(() => TopDialog != null, what);
                break;
            case "the news":
                Tap("News");
                WaitFor(() => IsShown("HighlightScreen"), what);
                break;
            case "the cards":
                Tap("ToMemberList");
                WaitFor(() => _home.MenuState == ZRNGrandMenuEnum.CardList, what);
                break;
            case "the missions":
                Tap("Missions");
                Settle();
                break;
        }
    }
}
