/*
 * Cuts the game's socket to the home square and watches what the player sees until the game is
 * back in it. Server.Fail makes the coming HSWSTeamEntryReq tries lose their connection as well,
 * which sets how long an outage lasts. The tests then follow Team for the state of the connection,
 * and TopDialog, TopScene and toasts for what the player is told.
 */
using HSTeamEntry;
using PBAApiHomePrep;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>What a player notices of a home server that goes away and comes back.</summary>
public sealed class LostServerTests : OnlineRoomFixture
{
    private const string TextConnectionLost = "TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect";

    /// <param name="losses">How many tries to enter a square lose their connection, too.</param>
    [Theory]
    [InlineData(1, null)]
    [InlineData(4, null)]
    [InlineData(7, "ToMemberList")]
    public void Whoever_has_lost_the_others_finds_them_again_without_a_question(int losses, string? open)
    {
        // The home must be open before the other player joins, so that a count of 2 means both are
        // in the same square.
        OpenHome();
        using var other = new SocketPlayer(Server);
        WaitFor(() => Team.TeamPlayers.Count == 2, "the other player");
        if (open != null)
        {
            Tap(open);
        }

        // The second outage shows that the first recovery left the game able to recover again.
        for (var outage = 0; outage < 2; outage++)
        {
            // Remembered per outage: with "ToMemberList" this is the opened member list, which has
            // to be on top still after the reconnection.
            var screen = TopScene;
            // Armed before the cut, or the first new try could get through. The toast is expected
            // from 4 lost tries on; with 1 it isn't checked.
            Server.Fail<HSWSTeamEntryReq>(Fault.Cut, losses);
            OwnConnection.Cut();
            WaitFor(() => Team.TeamType == TeamType.Invalid, "the loss");
            if (losses >= 4)
            {
                WaitForToast(MasterManager.GetText(TextConnectionLost));
            }

            WaitFor(() => Team.TeamPlayers.Count == 2, "the other player again", seconds: 180);
            Assert.Equal((null, screen), (TopDialog, TopScene));
        }
    }

    [Fact]
    public void The_home_opens_without_waiting_for_the_others()
    {
        Server.Fail<HSWSTeamEntryReq>(Fault.Cut, 4);
        OpenHome();
        WaitFor(() => CanTap("ToSongSelect"), "the home", seconds: 5);
        Assert.Equal(TeamType.Invalid, Team.TeamType);
        WaitForToast(MasterManager.GetText(TextConnectionLost));
        // Counted after the toast, so the equal count at the end shows that finding the square
        // again needs no further home request.
        var questions = Server.Received<PBAApiHomePrepReq>().Count;
        WaitFor(() => Team.TeamType == TeamType.Free, "the square");
        Assert.Equal(questions, Server.Received<PBAApiHomePrepReq>().Count);
    }

    [Fact]
    public void A_server_that_is_away_for_an_hour_is_asked_less_and_less()
    {
        OpenHome();
        Server.Fail<HSWSTeamEntryReq>(Fault.Cut, int.MaxValue);
        OwnConnection.Cut();
        WaitForToast(MasterManager.GetText(TextConnectionLost));
        Seconds(300);
        // Counts from here on, after 300 seconds of outage. Between 10 and 20 tries in the next
        // 600 seconds mean one every 30 to 60 seconds on average.
        var (entries, questions) = (Server.Received<HSWSTeamEntryReq>().Count, Server.Received<PBAApiHomePrepReq>().Count);
        Seconds(600);
        Assert.InRange(Server.Received<HSWSTeamEntryReq>().Count - entries, 10, 20);
        Assert.Equal((questions, null), (Server.Received<PBAApiHomePrepReq>().Count, TopDialog));
    }

    [Fact]
    public void The_end_of_a_room_is_told_when_the_player_can_read_it()
    {
        OpenHome();
        CreateRoom();
        Tap("InviteRoot/CloseButton");
        var home = MainScene;
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        // The cut has to fall within the change of screens. Until it is over, the old scene stays
        // and no dialog may appear; the message is dismissed only on the new screen.
        Until(() => TransitionManager.LastTransition != null, "the way to another screen");
        OwnConnection.Cut();
        Until(() => Team.TeamType == TeamType.Invalid, "the loss");
        Assert.Equal((home, null), (MainScene, TopDialog));
        Dismiss("The connection was lost and you have left room");
        Assert.NotEqual(home, MainScene);
        WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToSongSelect"), "the square");
        Assert.Null(TopDialog);
    }
}
