/*
 * Collects invitations to rooms and to Lets Play groups in two stores, each with a pending and a
 * shown list. A push adds to the pending list, the Accepted methods pass on to the store's Accept,
 * and AcceptInviteAsync sends the entry request that fits the kind of notice. A successful entry
 * clears both stores, and InviteAccepted then tells of it.
 */
using HSPlayerInviteTeam;
using HSTeamEntry;
using HSTfLiveGroupCreate;
using NoticeType = Vay.ZRNIDRoomInviteNotice.NoticeType;

namespace Vay;

// Who invites the player, and to what.
public sealed partial class TeamManager
{
    private readonly Invitations<HSWSPlayerInviteTeamPush> _toRooms = new();
    private readonly Invitations<HSWSTfLiveGroupCreatePush> _toGroups = new();

    /// <summary>
    /// This must lead to the store's own list, as OnPushPlayerInviteTeam adds through it.
    /// </summary>
    public List<HSWSPlayerInviteTeamPush> PendingInvitesID => _toRooms.Pending;

    public List<HSWSPlayerInviteTeamPush> InvitesID => _toRooms.Shown;

    public List<HSWSTfLiveGroupCreatePush> PendingInvitesLetsPlay => _toGroups.Pending;

    public List<HSWSTfLiveGroupCreatePush> InvitesLetsPlay => _toGroups.Shown;

    public bool AnyPendingInvitesID => PendingInvitesID.Count > 0;

    public bool AnyPendingInvitesLetsPlay => PendingInvitesLetsPlay.Count > 0;

    public bool AnyInvitesID => InvitesID.Count > 0;

    public bool AnyInvitesLetsPlay => InvitesLetsPlay.Count > 0;

    public bool AnyPendingInvites => AnyPendingInvitesID || AnyPendingInvitesLetsPlay;

    public bool AnyInvites => AnyInvitesID || AnyInvitesLetsPlay;

    public bool AnyInvitesAll => AnyPendingInvites || AnyInvites;

    /// <summary>The room or group still waits for the player.</summary>
    public bool IsOpen(object? invitation) =>
        invitation is HSWSPlayerInviteTeamPush toRoom ? InvitesID.Contains(toRoom) : invitation is HSWSTfLiveGroupCreatePush toGroup && InvitesLetsPlay.Contains(toGroup);

    public void AcceptedPendingInvitesID() => _toRooms.Accept();

    public void AcceptedPendingInvitesLetsPlay() => _toGroups.Accept();

    public void ClearInvitesLetsPlay() => _toGroups.Clear();

    public void ResetInvites()
    {
        _toRooms.Clear();
        _toGroups.Clear();
    }

    /// <summary>Enters the room or the group of an invitation. One that leads nowhere is forgotten.</summary>
    public async Task<bool> AcceptInviteAsync(NoticeType noticeType, int teamNo, int liveGroupIndex, CancellationToken cancellationToken)
    {
        // Any kind but IDRoom and LetsPlay gives false without a request. A room is entered by
        // teamNo and a group by liveGroupIndex; the other number plays no part in the entry.
        if (!(noticeType == NoticeType.IDRoom ? await EnterInvitingRoomAsync(teamNo, cancellationToken)
            : noticeType == NoticeType.LetsPlay && await HsLetsPlayGroupEntryAsync(liveGroupIndex, cancellationToken)))
        {
            return false;
        }

        InviteAccepted.OnNext((noticeType, liveGroupIndex));
        return true;
    }

    private async Task<bool> EnterInvitingRoomAsync(int teamNo, CancellationToken cancellationToken)
    {
        var result = (await HsIDRoomEntryAsync(teamNo, RoomRole.Member, cancellationToken))?.TeamEntryResult;
        // Just these two refusals remove the invitation. After another refusal, or no answer,
        // which gives null, it stays and can be tried again.
        if (result is TeamEntryResult.ErrTeamNo or TeamEntryResult.ErrNoExist)
        {
            RemoveInvitesID(invite => invite.TeamNo == teamNo);
        }

        return result == TeamEntryResult.Success;
    }

    private void RemoveInvitesID(Predicate<HSWSPlayerInviteTeamPush> match) => _toRooms.Remove(match);

    private void RemoveInvitesLetsPlay(Predicate<HSWSTfLiveGroupCreatePush> match) => _toGroups.Remove(match);

    private bool ContainsInviteID(int teamNo) => _toRooms.Exists(invite => invite.TeamNo == teamNo);

    private void OnPushPlayerInviteTeam(HSWSPlayerInviteTeamPush push)
    {
        // The first invitation to a room stays: if two players ask this one into room 12, the
        // second push is dropped. If the first of them later asks into room 15, their earlier
        // invitation gives way to it.
        if (IsSelfInSameIDRoom(push.TeamNo) || ContainsInviteID(push.TeamNo))
        {
            return;
        }

        // Whoever invites again has another room now.
        RemoveInvitesID(invite => invite.PlayerId == push.PlayerId);
        PendingInvitesID.Add(push);
    }
}
