using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The bar of a group that gathers: one icon a member, and a button with which its host gives up or begins, and a guest who is ready leaves.</summary>
public sealed partial class ZRNLetsPlayFooter : Component
{
    private const string TextIdHostConfirmButton = "TXT_UI@LetsPlay_Footer_HostConfirmButton";
    private const string TextIdHostCancelButton = "TXT_UI@LetsPlay_Footer_HostCancelButton";

    private const string TextIdGuestLeaveButton = "TXT_UI@RoomInvite_Header_LeaveButton";
    private const string TextIdHostCaption = "TXT_UI@LetsPlay_Footer_Waiting";
    private const string TextIdGuestCaption = "TXT_UI@LetsPlay_MemberReady";

    /// <summary>Who was about to begin as the last guest left must not give up instead.</summary>
    private const double SettleSeconds = 1;

    [FromScene] private UIButton _decideButton;
    [FromScene] private UITextPro _decideButtonLabel;
    [FromScene] private UITextPro _caption;
    [FromScene] private SceneObject[] _waitingIcons;
    [FromScene] private UIButton _beginLook;
    [FromScene] private UIButton _giveUpLook;
    [FromScene] private Color _beginColor;
    [FromScene] private Color _giveUpColor;

    private int _waitingPlayers;
    private bool _isGuest;

    public Action? OnHostLeaveGroupDecide { get; set; }

    public Action? OnHostStartDecide { get; set; }

    private bool CanBegin => !_isGuest && _waitingPlayers >= 2;

    public void Init()
    {
        _decideButton.OnAcceptedClickAsObservable(playSE: false).Subscribe(_ => Decide()).AddTo(this);
        UpdateWaitingPlayersCount(0);
        Hide();
    }

    public void Show(bool isGuest = false)
    {
        _isGuest = isGuest;
        _caption.TextId = isGuest ? TextIdGuestCaption : TextIdHostCaption;
        ShowButton();
        _decideButton.Interactable = true;
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);

    public void UpdateWaitingPlayersCount(int waitingPlayers)
    {
        var couldBegin = CanBegin;
        _waitingPlayers = waitingPlayers;
        if (couldBegin && !CanBegin && Object.IsActive)
        {
            _decideButton.Interactable = false;
            After(SettleSeconds, () => _decideButton.Interactable = true);
        }

        _waitingIcons.ShowFirst(waitingPlayers);
        ShowButton();
    }

    private void ShowButton()
    {
        _decideButton.LookLike(CanBegin ? _beginLook : _giveUpLook, CanBegin ? _beginColor : _giveUpColor);
        _decideButtonLabel.TextId = CanBegin ? TextIdHostConfirmButton : _isGuest ? TextIdGuestLeaveButton : TextIdHostCancelButton;
    }

    private void Decide()
    {
        UIButton.PlaySE(CanBegin ? SystemSe.OK : SystemSe.Close);
        (CanBegin ? OnHostStartDecide : OnHostLeaveGroupDecide)?.Invoke();
    }
}
