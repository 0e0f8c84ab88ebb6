using Tempolane.Engine;
using NoticeType = Vay.ZRNIDRoomInviteNotice.NoticeType;

namespace Vay;

/// <summary>Shows who invites the player, and follows an invitation into a private room or a group.</summary>
/// <param name="enterGroup">Opens the preparation of a group that the player has joined.</param>
internal sealed class HomeInvites(Component home, InputGuard inputGuard, Func<int, Task> enterGroup)
{
    public static void CheckAndOpenAnyInvites()
    {
        if (TeamManager.I is not { } team)
        {
            return;
        }

        if (team.AnyPendingInvitesID)
        {
            team.AcceptedPendingInvitesLetsPlay();
            HomeRoom.InviteNotice?.Show(NoticeType.IDRoom);
        }
        else if (team.AnyPendingInvitesLetsPlay)
        {
            HomeRoom.InviteNotice?.Show(NoticeType.LetsPlay);
        }
        else if (team.AnyInvites)
        {
            HomeRoom.InviteNotice?.ReShow();
        }
    }

    /// <summary>Clears the screens away after an accepted invitation; a group then opens its preparation.</summary>
    public async Task FollowInviteAsync(NoticeType noticeType, int liveGroupIndex)
    {
        await SceneUtils.CloseAllHomeSubScenes();
        if (noticeType == NoticeType.LetsPlay && home.IsAlive())
        {
            await enterGroup(liveGroupIndex);
        }
    }

    public async Task OnClickHeaderNoticeJoinButtonAsync(NoticeType noticeType, int teamNo, int liveGroupIndex)
    {
        using (inputGuard.Auto())
        {
            if (!await TeamManager.I.AcceptInviteAsync(noticeType, teamNo, liveGroupIndex, home.DestroyToken))
            {
                return;
            }
        }

        await FollowInviteAsync(noticeType, liveGroupIndex);
    }
}
