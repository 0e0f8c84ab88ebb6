using R3;
using Tempolane.Engine;
using NoticeType = Vay.ZRNIDRoomInviteNotice.NoticeType;

namespace Vay;

/// <summary>Shows who invites the player, and follows an invitation into a private room or a group.</summary>
internal sealed class HomeInvites
{
    private readonly Component _home;
    private readonly InputGuard _inputGuard;
    private readonly Func<int, Task> _enterGroup;

    /// <param name="enterGroup">Opens the preparation of a group that the player has joined.</param>
    public HomeInvites(Component home, InputGuard inputGuard, Func<int, Task> enterGroup)
    {
        (_home, _inputGuard, _enterGroup) = (home, inputGuard, enterGroup);
        TeamManager.I.InviteAccepted.Subscribe(invite => FollowInviteAsync(invite.Kind, invite.GroupIndex).Forget("Following an invitation")).AddTo(home);
    }

    /// <summary>Shows the invitations while they are admitted, new ones first. Otherwise they wait out of sight.</summary>
    public void ShowWhile(Func<bool> isAdmitted) => _home.Follow(() => isAdmitted() ? Waiting.Now : default, CheckAndOpenAnyInvites);

    private static void CheckAndOpenAnyInvites(Waiting waiting)
    {
        if (HomeRoom.InviteNotice is not { } notice)
        {
            return;
        }

        if (!waiting.IsAdmitted)
        {
            notice.HideInvitations();
        }
        else if (waiting.ToRooms > 0)
        {
            TeamManager.I.AcceptedPendingInvitesLetsPlay();
            notice.Show(NoticeType.IDRoom);
        }
        else if (waiting.ToGroups > 0)
        {
            notice.Show(NoticeType.LetsPlay);
        }
        else if (waiting.IsHidden)
        {
            notice.ReShow();
        }
    }

    /// <summary>Clears the screens away after an accepted invitation; a group then opens its preparation.</summary>
    public async Task FollowInviteAsync(NoticeType noticeType, int liveGroupIndex)
    {
        await SceneUtils.CloseAllHomeSubScenes();
        if (noticeType == NoticeType.LetsPlay && _home.IsAlive())
        {
            await _enterGroup(liveGroupIndex);
        }
    }

    public async Task OnClickHeaderNoticeJoinButtonAsync(NoticeType noticeType, int teamNo, int liveGroupIndex)
    {
        using var guard = _inputGuard.Auto();
        await TeamManager.I.AcceptInviteAsync(noticeType, teamNo, liveGroupIndex, _home.DestroyToken);
    }

    /// <param name="ToRooms">How many have not been shown yet.</param>
    /// <param name="IsHidden">There are some, but no notice of them.</param>
    private readonly record struct Waiting(bool IsAdmitted, int ToRooms, int ToGroups, bool IsHidden)
    {
        public static Waiting Now => TeamManager.Exists && TeamManager.I is var team
            ? new(IsAdmitted: true, team.PendingInvitesID.Count, team.PendingInvitesLetsPlay.Count, team.AnyInvitesAll && HomeRoom.InviteNotice is { IsVisible: false })
            : default;
    }
}
