using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The notice that slides in with an invitation to a room or a group, and with the messages of the player's group.</summary>
public sealed partial class ZRNIDRoomInviteNotice : Component
{
    [FromScene] private UIButton _joinButton;
    [FromScene] private UIButton _checkButton;
    [FromScene] private UIButton _dismissButton;
    [FromScene] private ZRNOutgameChangeNotice _changeNotice;
    [FromScene] private ZRNInviteHeaderNoticeSettings _settings;
    [FromScene] private ZRNInviteHeaderNoticeMoveAnimation _noticeMoveAnim;
    [FromScene] private RectTransform _jumpRoot;
    [FromScene] private Vector2 _placeOnSquare;

    private ZRNIDRoomInvitePlayerController? _inviteController;
    private bool _isJumping;
    private float _jumpTime;
    private bool _buttonInteractableFromOutside = true;

    public enum NoticeType { NoSpecify, IDRoom, LetsPlay, LetsPlayMemberJoin, LetsPlayMemberJoinCancel, LetsPlayCountdown, LetsPlayLiveGo }

    /// <summary>Gets the kind of invitation, its room number and its group index.</summary>
    public Action<NoticeType, int, int>? OnClickJoinButton { get; set; }

    public NoticeType CurrentNoticeType { get; private set; }

    public bool IsVisible => !_noticeMoveAnim.IsFullyHided;

    public bool IsShowingIDRoom => IsVisible && CurrentNoticeType == NoticeType.IDRoom;

    private static TeamManager Team => TeamManager.I;

    private bool IsShowingInvitation => IsVisible && CurrentNoticeType is NoticeType.IDRoom or NoticeType.LetsPlay;

    public void Init()
    {
        _changeNotice.Init();
        _changeNotice.OnClickChangeButton = OnChangeNoticeTypeButtonClicked;
        _joinButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickJoinButton?.Invoke(CurrentNoticeType, _teamNo, _liveGroupIndex)).AddTo(this);
        _checkButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickCheckButton()).AddTo(this);
        _dismissButton.OnAcceptedClickAsObservable().Subscribe(_ => _noticeMoveAnim.Dismiss()).AddTo(this);
        _noticeMoveAnim.Init(_settings);
        (_noticeMoveAnim.OnShown, _noticeMoveAnim.OnHided, _noticeMoveAnim.OnSwipeUp) = (HeaderNoticeOnShown, HeaderNoticeOnHided, HeaderNoticeOnSwipeUp);
        ChangeNoticeType(NoticeType.IDRoom);
        RefreshButtonsInteractable();
        FollowInvitations();
    }

    /// <summary>Shows pending invitations, this kind first. A notice that is on screen makes way for them, and the home shows them then.</summary>
    public void Show(NoticeType noticeType)
    {
        _noticeMoveAnim.EnablePointer = true;
        if (IsVisible)
        {
            MakeWay();
        }
        else if (SetDataByPendingInvites(noticeType))
        {
            ShowInternal();
        }
    }

    public void ReShow()
    {
        if (SetDataByPendingInvites(NoticeType.IDRoom) || FillShown())
        {
            Present(enablePointer: true);
        }
    }

    public void Hide()
    {
        if (IsVisible)
        {
            ResetJump();
            _noticeMoveAnim.Hide();
            RefreshButtonsInteractable();
        }
    }

    /// <summary>Messages of the player's group stay.</summary>
    public void HideInvitations()
    {
        _inviteController.Alive()?.Abandon();
        if (IsShowingInvitation)
        {
            Hide();
        }
    }

    /// <summary>It lies on the title of a screen. The square has none, and more room.</summary>
    public void MakeRoom(bool isOnSquare) => _baseRoot.AnchoredPosition = isOnSquare ? _placeOnSquare : Vector2.Zero;

    public void SetButtonsInteractable(bool isInteractable)
    {
        _buttonInteractableFromOutside = isInteractable;
        RefreshButtonsInteractable();
    }

    /// <summary>Nothing can be pressed while the notice slides.</summary>
    public void RefreshButtonsInteractable()
    {
        var isUsable = _buttonInteractableFromOutside && _noticeMoveAnim.IsFullyShown;
        _joinButton.Interactable = _checkButton.Interactable = isUsable;
        _changeNotice.ButtonInteractable = _changeNotice.ButtonEnabled = isUsable && Team is { AnyInvitesID: true, AnyInvitesLetsPlay: true };
    }

    protected override void OnUpdate()
    {
        if (_isJumping)
        {
            _jumpTime += GameTime.Delta;
            _jumpRoot.AnchoredPosition = _jumpRoot.AnchoredPosition with { Y = _settings.JumpYDeltaCurve.Evaluate(_jumpTime / _settings.JumpTime) };
            _isJumping = _jumpTime < _settings.JumpTime;
        }

        UpdateCountdown();
    }

    /// <summary>Slides in, or hops when it is there already.</summary>
    private void Present(bool enablePointer)
    {
        _noticeMoveAnim.EnablePointer = enablePointer;
        if (_noticeMoveAnim.IsFullyShown)
        {
            Jump();
        }
        else
        {
            ShowInternal();
        }
    }

    private void ShowInternal()
    {
        ResetJump();
        _noticeMoveAnim.Show();
        RefreshButtonsInteractable();
    }

    private void Jump() => (_isJumping, _jumpTime) = (true, 0);

    private void ResetJump() => (_isJumping, _jumpRoot.AnchoredPosition) = (false, Vector2.Zero);

    private void HeaderNoticeOnShown()
    {
        RefreshButtonsInteractable();
        if (IsShowingInvitation && Team.AnyPendingInvites)
        {
            MakeWay();
        }
    }

    private void MakeWay()
    {
        if (_noticeMoveAnim.IsFullyShown)
        {
            Hide();
        }
    }

    private void HeaderNoticeOnHided() => (CurrentNoticeType, _isLetsPlayCountdownOk) = (NoticeType.NoSpecify, false);

    /// <summary>Forgets the invitations that were shown; pending ones come next.</summary>
    private bool HeaderNoticeOnSwipeUp()
    {
        var wasJoinMessage = CurrentNoticeType == NoticeType.LetsPlayMemberJoin;
        CurrentNoticeType = NoticeType.NoSpecify;
        if (!wasJoinMessage)
        {
            Team.InvitesID.Clear();
            Team.InvitesLetsPlay.Clear();
            ZRNAvatarManager.Instance.ReleaseAvatarPartsObjectsForSpecialUI(ZRNAvatarManager.SpSlot.InviteNoticeIDRoom);
            ZRNAvatarManager.Instance.ReleaseAvatarPartsObjectsForSpecialUI(ZRNAvatarManager.SpSlot.InviteNoticeLetsPlay);
        }

        return !wasJoinMessage;
    }

    private void OnChangeNoticeTypeButtonClicked()
    {
        if (Fill(CurrentNoticeType == NoticeType.LetsPlay ? NoticeType.IDRoom : NoticeType.LetsPlay))
        {
            Jump();
        }
    }

    private void OnClickCheckButton()
    {
        if (!_inviteController.IsAlive())
        {
            var mode = CurrentNoticeType == NoticeType.LetsPlay ? ZRNIDRoomInvitePlayerList.Mode.InviteLetsPlay : ZRNIDRoomInvitePlayerList.Mode.InviteIDRoom;
            _inviteController = NewDialogManager.I.OpenIDRoomInviteDialog(Object)?.EndWith(Team.Stay.Token);
            _inviteController?.SetupInviteeView(mode, releaseAvatarOnClosed: true);
        }
    }
}
