using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The bar of a group that gathers, with one icon a member. Its host begins or gives up, and a guest who is ready leaves.</summary>
public sealed partial class ZRNLetsPlayFooter : Component, IFocusKeys
{
    private const string TextIdHostCancelButton = "TXT_UI@LetsPlay_Footer_HostCancelButton";
    private const string TextIdGuestLeaveButton = "TXT_UI@RoomInvite_Header_LeaveButton";
    private const string TextIdHostCaption = "TXT_UI@LetsPlay_Footer_Waiting";
    private const string TextIdGuestCaption = "TXT_UI@LetsPlay_MemberReady";

    [FromScene] private UIButton _decideButton;
    [FromScene] private UIButton _leaveButton;
    [FromScene] private UITextPro _leaveButtonLabel;
    [FromScene] private UITextPro _caption;
    [FromScene] private SceneObject[] _waitingIcons;
    [FromScene] private SceneObject _status;

    /// <summary>What stands between the buttons has the focus first: whoever is still pressing Enter neither gives up nor begins.</summary>
    bool IFocusKeys.IsFocusable => true;

    SceneObject? IFocusKeys.Figure => _status;

    public Action? OnHostLeaveGroupDecide { get; set; }

    public Action? OnHostStartDecide { get; set; }

    public void Init()
    {
        _decideButton.OnAcceptedClickAsObservable().Subscribe(_ => OnHostStartDecide?.Invoke()).AddTo(this);
        _leaveButton.OnAcceptedClickAsObservable().Subscribe(_ => OnHostLeaveGroupDecide?.Invoke()).AddTo(this);
        UpdateWaitingPlayersCount(0);
        Hide();
    }

    public void Show(bool isGuest = false)
    {
        _caption.TextId = isGuest ? TextIdGuestCaption : TextIdHostCaption;
        _leaveButtonLabel.TextId = isGuest ? TextIdGuestLeaveButton : TextIdHostCancelButton;
        _decideButton.SetActive(!isGuest);
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>Right is the way to begin. While nobody can, it must not lead round to giving up.</summary>
    bool IFocusKeys.OnFocusKey(Key key) => key == Key.Right && KeyboardFocus.Current == Object && !_decideButton.CanAct;

    /// <summary>Nobody begins alone. Each button keeps its place and meaning, as others come and go at the moment of a press.</summary>
    public void UpdateWaitingPlayersCount(int waitingPlayers)
    {
        _decideButton.Interactable = waitingPlayers >= 2;
        _waitingIcons.ShowFirst(waitingPlayers);
    }
}
