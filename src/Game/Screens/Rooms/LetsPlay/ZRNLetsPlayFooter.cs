using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The host's bar while a group gathers: one icon a member, and a button that gives up or begins.</summary>
public sealed partial class ZRNLetsPlayFooter : Component
{
    private const string TextIdHostConfirmButton = "TXT_UI@LetsPlay_Footer_HostConfirmButton";
    private const string TextIdHostCancelButton = "TXT_UI@LetsPlay_Footer_HostCancelButton";

    /// <summary>Who was about to begin as the last guest left must not give up instead.</summary>
    private const double SettleSeconds = 1;

    [FromScene] private UIButton _decideButton;
    [FromScene] private UITextPro _decideButtonLabel;
    [FromScene] private SceneObject[] _waitingIcons;
    [FromScene] private UIButton _beginLook;
    [FromScene] private UIButton _giveUpLook;
    [FromScene] private Color _beginColor;
    [FromScene] private Color _giveUpColor;

    private int _waitingPlayers;

    public Action? OnHostLeaveGroupDecide { get; set; }

    public Action? OnHostStartDecide { get; set; }

    private bool HasCompany => _waitingPlayers >= 2;

    public void Init()
    {
        _decideButton.OnAcceptedClickAsObservable(playSE: false).Subscribe(_ => Decide()).AddTo(this);
        UpdateWaitingPlayersCount(0);
        Hide();
    }

    public void Show()
    {
        _decideButton.Interactable = true;
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);

    public void UpdateWaitingPlayersCount(int waitingPlayers)
    {
        var hadCompany = HasCompany;
        _waitingPlayers = waitingPlayers;
        if (hadCompany && !HasCompany && Object.IsActive)
        {
            _decideButton.Interactable = false;
            After(SettleSeconds, () => _decideButton.Interactable = true);
        }

        _waitingIcons.ShowFirst(waitingPlayers);
        _decideButton.LookLike(HasCompany ? _beginLook : _giveUpLook, HasCompany ? _beginColor : _giveUpColor);
        _decideButtonLabel.TextId = HasCompany ? TextIdHostConfirmButton : TextIdHostCancelButton;
    }

    private void Decide()
    {
        UIButton.PlaySE(HasCompany ? SystemSe.OK : SystemSe.Close);
        (HasCompany ? OnHostStartDecide : OnHostLeaveGroupDecide)?.Invoke();
    }
}
