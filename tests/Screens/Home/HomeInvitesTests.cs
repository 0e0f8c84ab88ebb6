/*
 * Checks how HomeInvites shows pending invitations in the common notice and follows them into a
 * room or a group. The constructor gives it a bare home object, the input guard and a callback
 * that records the group it is called with, so _entered tells whether a preparation would have
 * opened. ShowWhile takes the condition under which invitations may be shown. The notice belongs
 * to CommonUIManager, and a test that looks at it creates and initialises it there.
 */
using HSPlayerInviteTeam;
using HSTfLiveGroupCreate;
using Tempolane.Engine;
using Tempolane.Tests.Net;
using Vay;
using NoticeType = Vay.ZRNIDRoomInviteNotice.NoticeType;

namespace Tempolane.Tests.Screens;

public sealed class HomeInvitesTests : HomeRoomFixture
{
    private const int SongWithTheLongestTitle = 101400;

    private readonly List<int> _entered = [];
    private readonly SceneObject _home;
    private readonly HomeInvites _invites;

    public HomeInvitesTests()
    {
        _home = new SceneObject("Home");
        // The callback stands where the home would open a group's preparation; it notes the index
        // and completes at once.
        _invites = new HomeInvites(_home.Transform, Parts.InputGuard, group =>
        {
            _entered.Add(group);
            return Task.CompletedTask;
        });
    }

    [Fact]
    public void Only_a_group_that_took_the_player_in_opens_its_preparation()
    {
        Finish(Team.HsFreeRoomEntryAsync(default, showDialog: false));
        // A second player on a socket owns the group, so the invitation comes through the server
        // and not straight into the list.
        using var owner = new SocketPlayer(Server);
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = 100100, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        // The invitation is pushed, so it has to be awaited; indexing the list earlier would throw
        // while it is empty.
        WaitFor(() => Team.AnyPendingInvitesLetsPlay, "the invitation");
        var group = Team.PendingInvitesLetsPlay[0].LiveGroupIndex;

        // No group has the index group + 1, so the entry is refused. The task is kept and finished
        // further down, because the test must first tap the error dialog away.
        var refused = _invites.OnClickHeaderNoticeJoinButtonAsync(NoticeType.LetsPlay, TeamManager.InvalidIDTeamNo, group + 1);
        WaitForText("TXT_GEN@LiveGroupEntryResult_ErrGroupNotfound");
        TapText("TXT_UI@General_CloseButton");
        Finish(refused);
        // Besides opening nothing, a refusal has to release the input guard, or the home would go
        // on ignoring presses.
        Assert.Equal((0, false), (_entered.Count, Parts.InputGuard.IsActive));

        Finish(_invites.OnClickHeaderNoticeJoinButtonAsync(NoticeType.LetsPlay, TeamManager.InvalidIDTeamNo, group));
        Assert.Equal([group], _entered);
    }

    [Theory]
    [InlineData(NoticeType.LetsPlay, false, 1)]
    [InlineData(NoticeType.IDRoom, false, 0)]
    [InlineData(NoticeType.LetsPlay, true, 0)]
    public void A_followed_invitation_opens_a_preparation_only_for_a_group_and_while_there_is_a_home(NoticeType kind, bool isHomeGone, int entries)
    {
        if (isHomeGone)
        {
            _home.Destroy();
        }

        // Index 3 is passed in all rows; the callback runs for the group invitation with a living
        // home, but not for a room's invitation or after the home is destroyed.
        Finish(_invites.FollowInviteAsync(kind, liveGroupIndex: 3));
        Assert.Equal(entries, _entered.Count);
    }

    [Fact]
    public void An_invitation_that_made_way_for_a_group_comes_back_when_the_group_ends_at_once()
    {
        var common = CommonUIManager.Instance!;
        common.CreateRoomInviteNotice();
        var notice = common.RoomInviteNotice!;
        notice.Init();
        _invites.ShowWhile(static () => true);
        Team.PendingInvitesID.Add(new HSWSPlayerInviteTeamPush { PlayerId = 2, PlayerName = "Ada", TeamNo = 12345 });
        Settle();
        Team.PendingInvitesLetsPlay.Add(new HSWSTfLiveGroupCreatePush { PlayerId = 1, SongInfoId = 100100 });
        Until(() => !CanTap("JoinButton"), "the notice to make way");
        // The group's invitation is withdrawn while the notice is still changing over and its
        // button is out of reach. The room's invitation, already pushed aside, must return and not
        // be lost.
        Team.ClearInvitesLetsPlay();
        Settle();
        Assert.True(notice.IsShowingIDRoom && CanTap("JoinButton"));
    }

    /// <param name="frames">For how long there is a group to join.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(60)]
    public void A_notice_ends_with_its_invitation(int frames)
    {
        var common = CommonUIManager.Instance!;
        common.CreateRoomInviteNotice();
        common.RoomInviteNotice!.Init();
        _invites.ShowWhile(static () => true);
        Team.PendingInvitesLetsPlay.Add(new HSWSTfLiveGroupCreatePush { PlayerId = 1, SongInfoId = SongWithTheLongestTitle });
        // One to three frames end the invitation while the notice has barely appeared, sixty when
        // it has been up for a while; it must go away in either case.
        Player.Frames(frames);
        Assert.True(common.RoomInviteNotice.IsVisible);
        Team.ClearInvitesLetsPlay();
        Settle();
        Assert.False(common.RoomInviteNotice.IsVisible);
    }

    [Fact]
    public void A_room_s_invitation_comes_before_a_group_s_and_both_come_back_to_the_next_home()
    {
        var common = CommonUIManager.Instance!;
        var isAdmitted = true;
        // The lambda captures the variable, so the assignments to isAdmitted further down change
        // the condition without another call to ShowWhile.
        _invites.ShowWhile(() => isAdmitted);
        ShowNotice();
        Assert.False(common.RoomInviteNotice!.IsVisible);

        Team.PendingInvitesLetsPlay.Add(new HSWSTfLiveGroupCreatePush { PlayerId = 1, SongInfoId = 100100 });
        Team.PendingInvitesID.Add(new HSWSPlayerInviteTeamPush { PlayerId = 2, PlayerName = "Ada", TeamNo = 12345 });
        for (var home = 0; home < 2; home++)
        {
            ShowNotice();
            // AnyPendingInvites is false because showing the invitations takes them off Team's
            // lists. The second pass still finds both, so they must be kept somewhere that
            // outlives the notice.
            Assert.Equal((true, false), (common.RoomInviteNotice!.IsShowingIDRoom, Team.AnyPendingInvites));
            Tap("ChangeButton");
            Assert.Equal(NoticeType.LetsPlay, common.RoomInviteNotice.CurrentNoticeType);
        }

        // Once nothing is admitted, the visible notice has to go, and the invitation that arrives
        // meanwhile waits until the condition holds again.
        isAdmitted = false;
        Team.PendingInvitesID.Add(new HSWSPlayerInviteTeamPush { PlayerId = 3, PlayerName = "Bea", TeamNo = 54321 });
        Settle();
        Assert.False(common.RoomInviteNotice!.IsVisible);
        isAdmitted = true;
        Settle();
        Assert.Equal((true, false), (common.RoomInviteNotice.IsShowingIDRoom, Team.AnyPendingInvites));

        void ShowNotice()
        {
            // Removing and creating the notice again plays the change to another home, while
            // _invites stays the same.
            common.RemoveRoomInviteNotice();
            common.CreateRoomInviteNotice();
            common.RoomInviteNotice!.Init();
            Settle();
        }
    }
}
