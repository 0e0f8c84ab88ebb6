using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupOfferEnd;
using HSTnSongSelect;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>The live preparation of a song that a group or a room has chosen.</summary>
public sealed class GroupPreparationTests : OnlineRoomFixture
{
    private const int Song = 100200;

    [Fact]
    public void A_member_is_asked_before_leaving_the_group()
    {
        using var owner = JoinGroup();
        Back();
        Picture("group leave question");
        TapText("TXT_UI@General_NoButton");
        Assert.True(Team.IsSelfInLetsPlayGroup && CanTap("ToLiveOrPrimeButton"));
        Back();
        TapText("TXT_UI@General_YesButton");
        WaitFor(() => !Team.IsSelfInLetsPlayGroup && CanTap("ToSongSelect"), "the home");
    }

    [Fact]
    public void A_group_has_as_many_places_as_a_live()
    {
        OpenHome();
        var players = Enumerable.Range(0, 6).Select(index => new SocketPlayer(Server, index)).ToList();
        players[0].Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        players[1..].ForEach(player => player.Send(new HSWSTfLiveGroupEntryReq { LiveGroupIndex = 1 }));
        var group = Server.Group<HomeEndpoints>().Members.First(member => member.Player == players[0].Account).Team.Groups.Single();
        Assert.Equal(players[..5].Select(player => player.Account.Id), group.Record.PlayerIdList);
        players.ForEach(player => player.Dispose());
    }

    [Fact]
    public void The_end_of_the_offer_closes_the_leave_question_and_the_deadline_takes_the_member_into_the_live()
    {
        using var owner = JoinGroup();
        Tap("BoostSlider");
        Back();
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
        WaitFor(() => TopDialog == null && IsShown("CountdownRoot"), "the count-down");
        Picture("group count-down");
        WaitFor(() => CanTap("Decide"), "the live");
        Assert.Equal((Song, 5), (Context.SelectedSongInfoId, Context.ConsumeBoostNum));
    }

    [Fact]
    public void A_room_cannot_be_left_during_the_preparation_and_starts_when_its_time_is_up()
    {
        OpenHome();
        using var member = new SocketPlayer(Server);
        ConfirmSongsWith(member, Song, steps: 2);
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        Back();
        Picture("room count-down");
        Assert.True(IsShown("CountdownRoot") && CanTap("ToLiveOrPrimeButton") && !CanTap("BackButton"));
        WaitFor(() => CanTap("Decide"), "the live");
        Assert.Equal(Song, Context.SelectedSongInfoId);
    }

    private SocketPlayer JoinGroup()
    {
        OpenHome();
        var owner = new SocketPlayer(Server);
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        TapWhenReady("JoinButton");
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        return owner;
    }
}
