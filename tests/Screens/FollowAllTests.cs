/*
 * Presses the button on a result with three made-up players, while a replaced answer lets the
 * server refuse one of them. If that one is followed already, the others still are and three marks
 * appear; if the limit is reached, it stops there, with one mark or none.
 */
using LSCommon;
using PBAApiFollowReg;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>The result's button that follows everybody who has played along.</summary>
public sealed class FollowAllTests : OnlineScreenFixture
{
    [Theory]
    [InlineData(1, FollowRegResult.ErrRegisted, 3)]
    [InlineData(1, FollowRegResult.ErrFollowCount, 1)]
    [InlineData(0, FollowRegResult.ErrFollowCount, 0)]
    public void It_is_pressed_once_and_passes_over_whoever_is_followed_already(int refused, FollowRegResult answer, int followed)
    {
        Open<ResultScoreView>("Result");
        var others = Server.Players.MadeUp.Take(3).Select(player => new PBLivePlayer { PlayerId = player.Id, PlayerName = player.Name }).ToList();
        var room = VolatileContext.Instance.Room;
        room.Players.Clear();
        // The player's own place comes first, then the three others, and the 0 is a place without
        // a player.
        room.Places = [PlayerController.PlayerId, .. others.Select(player => player.PlayerId), 0];
        others.ForEach(player => room.Players[player.PlayerId] = new LivePlayerData { pbLivePlayer = player });
        Server.Replace<PBAApiFollowRegReq>(request => new PBAApiFollowRegResp { FollowRegResult = request.FollowPlayerId == others[refused].PlayerId ? answer : FollowRegResult.Success });
        // Turns the views until the button can be tapped, at most eight times.
        for (var views = 0; views < 8 && !CanTap("FollowAll"); views++)
        {
            Tap("Buttons/Next");
            Seconds(1.5);
        }

        Tap("FollowAll");
        Seconds(1);
        if (TopDialog != null)
        {
            Back();
        }

        // The marks are counted by their text, and the button must not work a second time.
        Assert.Equal((followed, false), (Texts().Count(text => text == MasterManager.GetText("TXT_UI@Result_Followed")), CanTap("FollowAll")));
    }
}
