using HSPlayerInviteTeam;
using HSTeamEntry;
using HSTfLiveGroupCreate;
using NoticeType = Vay.ZRNIDRoomInviteNotice.NoticeType;

namespace Vay;

// An invitation is pending until the notice has shown it. The newest one is the last of its list.
public sealed partial class TeamManager
{
    public List<HSWSPlayerInviteTeamPush> PendingInvitesID { get; } = [];

    public List<HSWSPlayerInviteTeamPush> InvitesID { get; } = [];

    public List<HSWSTfLiveGroupCreatePush> PendingInvitesLetsPlay { get; } = [];

    public List<HSWSTfLiveGroupCreatePush> InvitesLetsPlay { get; } = [];

    public bool AnyPendingInvitesID => PendingInvitesID.Count > 0;

    public bool AnyPendingInvitesLetsPlay => PendingInvitesLetsPlay.Count > 0;

    public bool AnyInvitesID => InvitesID.Count > 0;

    public bool AnyInvitesLetsPlay => InvitesLetsPlay.Count > 0;

    public bool AnyPendingInvites => AnyPendingInvitesID || AnyPendingInvitesLetsPlay;

    public bool AnyInvites => AnyInvitesID || AnyInvitesLetsPlay;

    public bool AnyInvitesAll => AnyPendingInvites || AnyInvites;

    public void AcceptedPendingInvitesID()
    {
        InvitesID.AddRange(PendingInvitesID);
        PendingInvitesID.Clear();
    }

    public void AcceptedPendingInvitesLetsPlay()
    {
        InvitesLetsPlay.AddRange(PendingInvitesLetsPlay);
        PendingInvitesLetsPlay.Clear();
    }

    public void ClearInvitesLetsPlay() => RemoveInvitesLetsPlay(static _ => true);

    public void ResetInvites()
    {
        RemoveInvitesID(static _ => true);
        ClearInvitesLetsPlay();
    }

    public async Task<bool> AcceptInviteAsync(NoticeType noticeType, int teamNo, int liveGroupIndex, CancellationToken cancellationToken)
    {
        if (noticeType != NoticeType.IDRoom)
        {
            return noticeType == NoticeType.LetsPlay && await HsLetsPlayGroupEntryAsync(liveGroupIndex, cancellationToken);
        }

        var result = (await HsIDRoomEntryAsync(teamNo, RoomRole.Member, cancellationToken))?.TeamEntryResult;
        if (result is TeamEntryResult.ErrTeamNo or TeamEntryResult.ErrNoExist)
        {
            RemoveInvitesID(invite => invite.TeamNo == teamNo);
            Notice?.Hide();
        }

        return result == TeamEntryResult.Success;
    }

    private void HideInviteNoticeAndClearAllInvites()
    {
        Notice?.Hide();
        ResetInvites();
    }

    private void RemoveInvitesID(Predicate<HSWSPlayerInviteTeamPush> match)
    {
        InvitesID.RemoveAll(match);
        PendingInvitesID.RemoveAll(match);
    }

    private void RemoveInvitesLetsPlay(Predicate<HSWSTfLiveGroupCreatePush> match)
    {
        InvitesLetsPlay.RemoveAll(match);
        PendingInvitesLetsPlay.RemoveAll(match);
    }

    private bool ContainsInviteID(int teamNo) => InvitesID.Concat(PendingInvitesID).Any(invite => invite.TeamNo == teamNo);

    private void OnPushPlayerInviteTeam(HSWSPlayerInviteTeamPush push)
    {
        if (IsSelfInSameIDRoom(push.TeamNo) || ContainsInviteID(push.TeamNo))
        {
            return;
        }

        RemoveInvitesID(invite => invite.PlayerId == push.PlayerId);
        PendingInvitesID.Add(push);
        if (Home is { IsShowInviteNoticeOk: true })
        {
            Notice?.Show(NoticeType.IDRoom);
        }
    }
}
