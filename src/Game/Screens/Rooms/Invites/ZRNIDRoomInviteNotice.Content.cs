/*
 * Fills the notice either with an invitation, to a room or to a group, or with a plain message
 * about the player's group. FillIDRoom and FillLetsPlay accept the pending invitations, call
 * ChangeNoticeType and end in Offer, which remembers the invitation and turns on its button.
 * Messages use the countdown text instead. FollowInvitations watches the lists and moves on when
 * the invitation shown has ended; UpdateCountdown keeps the seconds current.
 */
using Tempolane.Engine;
using SpSlot = Vay.ZRNAvatarManager.SpSlot;

namespace Vay;

// What the notice shows: the newest invitation of a kind, or a message of the player's group.
public sealed partial class ZRNIDRoomInviteNotice
{
    private const string TextIdNoticeIDRoomMessageOneFormat = "TXT_UI@RoomInvite_NoticeID_MessageOneFormat";
    private const string TextIdNoticeIDRoomMessageManyFormat = "TXT_UI@RoomInvite_NoticeID_MessageManyFormat";
    private const string TextIdChangeLabelIDRoom = "TXT_UI@RoomInvite_NoticeTypeLabel_IDRoom";
    private const string TextIdChangeLabelLetsPlay = "TXT_UI@RoomInvite_NoticeTypeLabel_LetsPlay";
    private const string TextIdLetsPlayCountdownFormat = "TXT_UI@RoomInvite_NoticeLetsPlay_CountdownFormat";
    private const string TextIdLetsPlayReadyToGoLive = "TXT_UI@RoomInvite_NoticeLetsPlay_ReadyToGoLive";

    [FromScene] private RectTransform _baseRoot;
    [FromScene] private SceneObject _waitingRoot;
    [FromScene] private SceneObject[] _waitingIcons;
    [FromScene] private RectTransform _idRoomRoot;
    [FromScene] private ZRNAvatarImage _idRoomAvatarImage;
    [FromScene] private RichText _idRoomNoticeMessageText;
    [FromScene] private RectTransform _letsPlayRoot;
    [FromScene] private ZRNAvatarImage _letsPlayAvatarImage;
    [FromScene] private RichText _letsPlaySongTitleText;
    [FromScene] private RichText _letsPlayCountdownText;

    /// <summary>
    /// Holds either kind of invitation. Of the two numbers below, the one that belongs to the other
    /// kind gets its invalid value from Offer's callers.
    /// </summary>
    private object? _invitation;
    private int _teamNo;
    private int _liveGroupIndex;
    private bool _isLetsPlayCountdownOk;
    private long _letsPlayCountdownLimitDt;
    /// <summary>
    /// The seconds last written to the text; -1 at the start makes a countdown with time left write
    /// at once.
    /// </summary>
    private int _shownSeconds;

    /// <summary>The invitation of which the notice still tells although it has ended.</summary>
    private object? EndedInvitation => IsShowingInvitation && !Team.IsOpen(_invitation) ? _invitation : null;

    /// <summary>
    /// A countdown or the final call to play isn't replaced by news of a joined group or by a
    /// second countdown.
    /// </summary>
    private bool IsAboutToPlay => CurrentNoticeType is NoticeType.LetsPlayCountdown or NoticeType.LetsPlayLiveGo;

    public void LetsPlayMemberJoin(string hostName)
    {
        if (!IsAboutToPlay)
        {
            _letsPlayCountdownText.Text = TextFormat.Of("TXT_UI@RoomInvite_NoticeLetsPlay_GroupEntryFormat", RichText.Literal(hostName));
            ChangeNoticeType(NoticeType.LetsPlayMemberJoin);
            Present(enablePointer: true);
        }
    }

    /// <summary>The player is out of the group of which the notice tells.</summary>
    public void OnLetsPlayMemberJoinCancel()
    {
        // LetsPlayLiveGo is not among these, so after the final call a cancel leaves the notice as
        // it is.
        if (CurrentNoticeType is NoticeType.LetsPlayMemberJoin or NoticeType.LetsPlayCountdown)
        {
            _isLetsPlayCountdownOk = false;
            ChangeNoticeType(NoticeType.LetsPlayMemberJoinCancel);
            _noticeMoveAnim.EnablePointer = false;
            Hide();
        }
    }

    public void OnLetsPlayMemberJoinPrepFinish()
    {
        if (CurrentNoticeType == NoticeType.LetsPlayMemberJoin)
        {
            Hide();
        }
    }

    public void StartLetsPlayCountdown(long limitDt)
    {
        if (!IsAboutToPlay)
        {
            (_letsPlayCountdownLimitDt, _isLetsPlayCountdownOk, _shownSeconds) = (limitDt, true, -1);
            UpdateCountdown();
            ChangeNoticeType(NoticeType.LetsPlayCountdown);
            Present(enablePointer: false);
        }
    }

    public void LetsPlayReadyToGoLive()
    {
        if (CurrentNoticeType != NoticeType.LetsPlayLiveGo)
        {
            // Stops the countdown, which writes to the same text and would overwrite this message.
            _isLetsPlayCountdownOk = false;
            _letsPlayCountdownText.Text = MasterManager.GetText(TextIdLetsPlayReadyToGoLive);
            ChangeNoticeType(NoticeType.LetsPlayLiveGo);
            Present(enablePointer: false);
        }
    }

    /// <summary>The notice says what is left of the invitations, and how many gather in a group.</summary>
    private void FollowInvitations()
    {
        // The counts alone would miss one invitation ending while another arrives, say 1 before
        // and 1 after; EndedInvitation then turns from null to the old one and sets off the
        // change.
        Follow(() => (Team.InvitesID.Count, Team.InvitesLetsPlay.Count, EndedInvitation), _ => SwitchToOldLetsPlayOrIDRoomOrHide());
        // Zero for other kinds of notice and for a group that is gone, which hides the waiting
        // icons.
        Follow(() => CurrentNoticeType == NoticeType.LetsPlay ? Team.GetLetsPlayGroup(_liveGroupIndex)?.PlayerIdList.Count ?? 0 : 0, UpdateWaitingPlayersCount);
    }

    private void SwitchToOldLetsPlayOrIDRoomOrHide()
    {
        // Each Fill shows what it finds, and the chain stops at the first that succeeds: the
        // current kind, then a group, then a room. Hide is reached when nothing is left of either.
        if (IsShowingInvitation && !Fill(CurrentNoticeType) && !Fill(NoticeType.LetsPlay) && !Fill(NoticeType.IDRoom))
        {
            Hide();
        }
    }

    private void UpdateWaitingPlayersCount(int waitingPlayers)
    {
        _waitingRoot.SetActive(waitingPlayers > 0);
        _waitingIcons.ShowFirst(waitingPlayers);
    }

    private void UpdateCountdown()
    {
        // The cast drops fractions, so 2.9 seconds left shows 2, and the text is written only when
        // the whole second changes. At 0.4 it shows 0, the flag turns false, and later calls do
        // nothing.
        if (_isLetsPlayCountdownOk && (int)ServerDateTime.GetRemainingTimeSpan(_letsPlayCountdownLimitDt).TotalSeconds is var seconds && seconds != _shownSeconds)
        {
            (_shownSeconds, _isLetsPlayCountdownOk) = (seconds, seconds > 0);
            _letsPlayCountdownText.Text = TextFormat.Of(TextIdLetsPlayCountdownFormat, seconds);
        }
    }

    private void ChangeNoticeType(NoticeType noticeType)
    {
        CurrentNoticeType = noticeType;
        var (isRoom, isGroup) = (noticeType == NoticeType.IDRoom, noticeType == NoticeType.LetsPlay);
        _idRoomRoot.Object.SetActive(isRoom);
        _letsPlayRoot.Object.SetActive(isGroup);
        _letsPlayCountdownText.Object.SetActive(!isRoom && !isGroup);
        _baseRoot.Height = (isGroup ? _letsPlayRoot : _idRoomRoot).Height;
        _changeNotice.Object.SetActive(isRoom || isGroup);
        _changeNotice.SetLabel(isGroup ? TextIdChangeLabelLetsPlay : TextIdChangeLabelIDRoom);
        // Compares by the order of the enum's values, so moving or adding a NoticeType can change
        // which notices can be dismissed.
        _dismissButton.SetActive(noticeType <= NoticeType.LetsPlayMemberJoin);
        // Both start hidden and Offer turns on the right one, so Offer has to come after this
        // method.
        _joinButton.SetActive(false);
        _checkButton.SetActive(false);
    }

    /// <summary>
    /// A group goes first only when asked for; otherwise a room does, with a group as the fallback.
    /// </summary>
    private bool SetDataByPendingInvites(NoticeType first) =>
        (first == NoticeType.LetsPlay && FillLetsPlay(isPending: true)) || FillIDRoom(isPending: true) || FillLetsPlay(isPending: true);

    /// <summary>The newest invitation that was shown before.</summary>
    private bool FillShown() => FillIDRoom(isPending: false) || FillLetsPlay(isPending: false);

    /// <summary>A pending invitation of this kind, or else one that was shown before.</summary>
    private bool Fill(NoticeType kind) =>
        kind == NoticeType.IDRoom ? FillIDRoom(isPending: true) || FillIDRoom(isPending: false) : FillLetsPlay(isPending: true) || FillLetsPlay(isPending: false);

    private bool FillIDRoom(bool isPending)
    {
        if ((isPending ? Team.PendingInvitesID : Team.InvitesID) is not [.., var newest])
        {
            return false;
        }

        // Accepted before counting, since InvitesID must include the newest. With three
        // invitations others is 2, which gives the text for many and the check button; with one it
        // is 0, and the notice offers to join directly.
        Team.AcceptedPendingInvitesID();
        var others = Team.InvitesID.Count - 1;
        ChangeNoticeType(NoticeType.IDRoom);
        _idRoomNoticeMessageText.Text = TextFormat.Of(others == 0 ? TextIdNoticeIDRoomMessageOneFormat : TextIdNoticeIDRoomMessageManyFormat, RichText.Literal(newest.PlayerName), others);
        _idRoomAvatarImage.UseSpecialAvatar(SpSlot.InviteNoticeIDRoom);
        _idRoomAvatarImage.ShowLook(newest.AvatarInfo.ToLook());
        Offer(newest, newest.TeamNo, TeamManager.InvalidLetsPlayGroupIndex, others == 0 ? _joinButton : _checkButton);
        return true;
    }

    private bool FillLetsPlay(bool isPending)
    {
        if ((isPending ? Team.PendingInvitesLetsPlay : Team.InvitesLetsPlay) is not [.., var newest])
        {
            return false;
        }

        Team.AcceptedPendingInvitesLetsPlay();
        ChangeNoticeType(NoticeType.LetsPlay);
        _letsPlaySongTitleText.Text = RoomViews.SongTitle(newest.SongInfoId);
        _letsPlayAvatarImage.UseSpecialAvatar(SpSlot.InviteNoticeLetsPlay);
        _letsPlayAvatarImage.ShowLook(Team.GetTeamPlayerAvatar(newest.PlayerId).ToLook());
        // Groups aren't counted: the newest is offered for joining directly, however many there
        // are.
        Offer(newest, TeamManager.InvalidIDTeamNo, newest.LiveGroupIndex, _joinButton);
        return true;
    }

    private void Offer(object invitation, int teamNo, int liveGroupIndex, UIButton button)
    {
        (_invitation, _teamNo, _liveGroupIndex) = (invitation, teamNo, liveGroupIndex);
        button.SetActive(true);
        RefreshButtonsInteractable();
    }
}
