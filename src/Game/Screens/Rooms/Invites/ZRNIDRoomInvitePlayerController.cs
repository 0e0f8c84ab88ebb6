using HSPlayerInviteTeam;
using R3;
using Tempolane.Engine;
using Vay.Network;
using static Vay.ZRNIDRoomInvitePlayerList;
using NoticeType = Vay.ZRNIDRoomInviteNotice.NoticeType;

namespace Vay;

/// <summary>The dialog in which a host picks players to invite, or a player picks one of several invitations.</summary>
public sealed partial class ZRNIDRoomInvitePlayerController : BaseDialog
{
    private const string TextIdTitleViewLeader = "TXT_UI@RoomInvite_ListTitle_Invite";
    private const string TextIdTitleViewInvitee = "TXT_UI@RoomInvite_ListTitle_Check";

    [FromScene] private InputGuard _inputGuard;
    [FromScene] private UIButton _inviteButton;
    [FromScene] private UIButton _moreButton;
    [FromScene] private ZRNIDRoomInvitePlayerList _playerList;
    [FromScene] private SceneObject _tabsRoot;
    [FromScene] private List<Toggle> _tabs;

    private int _teamNo;
    private bool _releaseAvatarOnClosed;
    private View _view;
    private Mode _mode;

    public Action? OnClosed { get; set; }

    public override void Init()
    {
        base.Init();
        _inputGuard.Deactivate();
        foreach (var (index, tab) in _tabs.Index())
        {
            tab.Changed.AsObservable().Where(isOn => isOn && (Mode)index != _mode).Subscribe(_ => SetupListAsync((Mode)index).Forget("The invite list")).AddTo(this);
        }

        _playerList.Init();
        _playerList.OnRequestLoadMoreMutualFollowList = () => LoadMoreMutualFollowListAsync().Forget("More follows");
        _playerList.OnToggleCheckBox = isAnyChecked => _inviteButton.Interactable = isAnyChecked;
        _playerList.OnClickJoinButton = (teamNo, group) => OnClickJoinTeamButtonAsync(teamNo, group).Forget("Accepting an invitation");
    }

    public void SetupLeaderView(int teamNo, bool releaseAvatarOnClosed) => Setup(View.Leader, Mode.RecentPlay, teamNo, releaseAvatarOnClosed);

    public void SetupInviteeView(Mode mode, bool releaseAvatarOnClosed) => Setup(View.Invitee, mode, TeamManager.InvalidIDTeamNo, releaseAvatarOnClosed);

    protected override void InitButtons()
    {
        base.InitButtons();
        _inviteButton.Interactable = false;
        _inviteButton.OnAcceptedClickAsObservable().Subscribe(_ => OnInvitePlayerAsync().Forget("Inviting")).AddTo(this);
        _moreButton.WhenClicked(LoadMoreMutualFollowListAsync);
    }

    /// <summary>At once: what opens next, such as the song's draw, may dress the same avatars.</summary>
    protected override void OnCloseEndInternal()
    {
        if (_releaseAvatarOnClosed)
        {
            ZRNAvatarManager.Existing?.ReleaseAvatarPartsObjectsForUI();
        }
    }

    protected override void OnDestroy()
    {
        OnClosed?.Invoke();
        base.OnDestroy();
    }

    [Sample("IDRoomInvitePlayerListDialog")]
    private static async Task Sample(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNIDRoomInvitePlayerController>();
        dialog.SetupInviteeView(Mode.InviteIDRoom, releaseAvatarOnClosed: true);
        if (DebugSettingsAsset.IsOffline)
        {
            dialog._playerList.SetDatas(
                [.. SamplePlayers.Take(3).Select(player => new InfoModel
                {
                    PlayerId = player.PlayerId,
                    PlayerName = player.PlayerName,
                    AvatarInfo = player.AvatarInfo,
                    OnlineStatus = PBCommon.PlayerOnlineStatus.PosOnline,
                })],
                View.Invitee,
                Mode.InviteIDRoom);
        }
    }

    private void Setup(View view, Mode mode, int teamNo, bool releaseAvatarOnClosed)
    {
        (_view, _teamNo, _releaseAvatarOnClosed) = (view, teamNo, releaseAvatarOnClosed);
        SetTitleTextById(view == View.Leader ? TextIdTitleViewLeader : TextIdTitleViewInvitee);
        _tabsRoot.SetActive(view == View.Leader);
        _inviteButton.SetActive(view == View.Leader);
        if (view == View.Invitee)
        {
            _playerList.Rect.Stretch();
        }

        SetupListAsync(mode).Forget("The invite list");
    }

    private async Task OnInvitePlayerAsync()
    {
        var selected = _playerList.GetSelectedPlayerIds();
        if (selected.Count == 0)
        {
            RoomDialogs.OpenById("TXT_UI@IDRoom_Invitation_NoPlayerSelected");
            return;
        }

        var request = new HSWSPlayerInviteTeamReq { TeamNo = _teamNo, InvitePlayerIdList = { selected.Except(TeamManager.I.TeamPlayers.Select(member => member.PlayerId)) } };
        if (request.InvitePlayerIdList.Count == 0)
        {
            Close();
            return;
        }

        using var guard = _inputGuard.Auto();
        var result = await HomeWebSocket.I.Send(request, [(int)PlayerInviteTeamResult.ErrNoLeader], DestroyToken);
        if (!result.Succeeded)
        {
            RoomDialogs.TellFailure(result.Code);
            return;
        }

        if (result.Resp.PlayerInviteTeamResult == PlayerInviteTeamResult.Success)
        {
            Close();
        }
        else
        {
            RoomDialogs.OpenById("TXT_UI@IDRoom_Invitation_ErrorNotLeader");
        }
    }

    private async Task OnClickJoinTeamButtonAsync(int teamNo, int liveGroupIndex)
    {
        var kind = teamNo != TeamManager.InvalidIDTeamNo ? NoticeType.IDRoom : NoticeType.LetsPlay;
        using (_inputGuard.Auto())
        {
            if (!await TeamManager.I.AcceptInviteAsync(kind, teamNo, liveGroupIndex, DestroyToken))
            {
                if (this.IsAlive())
                {
                    // It may be gone.
                    await SetupListAsync(_mode);
                }

                return;
            }
        }

        Close();
    }
}
