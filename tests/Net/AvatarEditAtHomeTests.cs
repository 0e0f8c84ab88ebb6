using PBAApiAvatarChange;
using PBAApiAvatarPartsBuy;
using Tempolane.StandIn;
using Tempolane.Tests.Screens;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>The avatar editor over a home that hears from its server meanwhile.</summary>
public sealed class AvatarEditAtHomeTests : OnlineRoomFixture
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_look_that_is_being_tried_on_outlives_a_lost_connection(bool isBought)
    {
        OpenEditor();
        Tap(isBought ? "SetTab" : "TopsTab");
        Tap("Cell2", Row("Parts", 1));
        // Worn goes on changing with the editor, so a copy has to hold the look of this moment for
        // both later comparisons.
        var chosen = AvatarEditTests.Worn.CreateCopy();
        var lost = Server.Connections(SocketProtocol.Home).Single(connection => connection.Player == Account);
        lost.Cut();
        // The cut connection may still be listed, hence the demand for a different one. Players in
        // the team show that the room has been entered again too.
        WaitFor(() => Server.Connections(SocketProtocol.Home).Any(connection => connection != lost && connection.Player == Account) && Team.TeamPlayers.Count > 0, "the square");
        Seconds(1);
        Assert.True(AvatarEditTests.Worn.IsEquals(chosen));

        Tap("Done");
        if (isBought)
        {
            Tap("OkButton");
            WaitForText("TXT_UI@General_Desc_Purchased");
            Seconds(0.5);
            TapText("TXT_UI@General_CloseButton");
        }

        WaitFor(() => TopScene != SceneKeyDef.AvatarEdit, "the editor to close");
        Assert.Equal(chosen.ToAvatarInfo().TopsAvPartsInfoId, Account.Avatar.TopsAvPartsInfoId);
        ReturnHome();
        Assert.True(AvatarEditTests.Worn.IsEquals(chosen));
    }

    [Fact]
    public void A_refused_look_leaves_the_editor_open_for_another_one()
    {
        OpenEditor();
        // The last argument limits the refusal to one request. The second Done gets the server's
        // own answer and can close the editor.
        Server.Replace<PBAApiAvatarChangeReq>(_ => new PBAApiAvatarChangeResp { AvatarChangeResult = AvatarChangeResult.ErrNotHave }, 1);
        Tap("Cell2", Row("Parts", 1));
        Tap("Done");
        WaitForText("TXT_ERR@LookRefused_Text");
        Picture("avatar-refused");
        Seconds(0.5);
        Back();
        Tap("Cell3", Row("Parts", 1));
        Tap("Done");
        WaitFor(() => TopScene != SceneKeyDef.AvatarEdit, "the editor to close");
        Assert.Equal(AvatarEditTests.Worn.ToAvatarInfo().FaceAvPartsInfoId, Account.Avatar.FaceAvPartsInfoId);
    }

    [Fact]
    public void Parts_are_yours_although_the_look_is_refused()
    {
        OpenEditor();
        Server.Replace<PBAApiAvatarChangeReq>(_ => new PBAApiAvatarChangeResp { AvatarChangeResult = AvatarChangeResult.ErrNotHave }, 1);
        Tap("SetTab");
        Tap("Cell2", Row("Parts", 1));
        Tap("Done");
        Tap("OkButton");
        WaitForText("TXT_ERR@LookRefused_Text");
        Seconds(0.5);
        Back();
        WaitForText("TXT_UI@General_Desc_Purchased");
        Seconds(0.5);
        Back();
        // No OkButton follows this time, because the parts already belong to the player. The
        // single purchase request at the end confirms it.
        Tap("Done");
        WaitFor(() => TopScene != SceneKeyDef.AvatarEdit, "the editor to close");
        Assert.Equal(950001, Account.Avatar.TopsAvPartsInfoId);
        Assert.Single(Server.Received<PBAApiAvatarPartsBuyReq>());
    }

    private void OpenEditor()
    {
        OpenHome();
        WaitFor(() => IsHomeIdle, "the home");
        Tap(Home.GetSelfHomeMenuAvatar()!.Object);
        TapWhenReady("AvatarEditButton");
        WaitFor(() => CanTap("Done"), "the editor");
    }
}
