/*
 * Shows the number of the player's private room and offers an invite dialog and a confirmed exit.
 * Init wires the buttons and leaves the bar hidden; Show then fills it for each new state of the
 * room. Both dialogs are tied to the Stay token of TeamManager, so they do not outlast the time in
 * which the player may invite or leave. Leaving itself is left to whoever sets OnLeave.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The bar that shows a private room's number, with the buttons to invite and to leave.</summary>
public sealed partial class ZRNIDRoomHeader : Component
{
    [FromScene] private AlphaGroup _canvasGroup;
    [FromScene] private RichText _roomIdNoText;
    [FromScene] private UIButton _exitButton;
    [FromScene] private UITextPro _exitText;
    [FromScene] private UIButton _inviteButton;

    private ZRNIDRoomInvitePlayerController? _inviteController;
    private ResizableCommonDialog? _exitConfirmDialog;

    /// <summary>Takes the player out of the room.</summary>
    public Action? OnLeave { get; set; }

    private static bool IsHost => TeamManager.I.IDRole == TeamManager.RoomRole.Host;

    public void OnInstantiate() => SetVisible(true);

    public void Init()
    {
        _exitButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickExitButton().Forget("Leaving the room")).AddTo(this);
        _inviteButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickInviteButton()).AddTo(this);
        Show(TeamManager.RoomRole.None, TeamManager.InvalidIDTeamNo);
    }

    /// <param name="role">With none, the player is in no private room, and there is nothing to show.</param>
    public void Show(TeamManager.RoomRole role, int teamNo)
    {
        // The role passed in decides only whether the bar is active. The exit text and the invite
        // button follow TeamManager's IDRole, so that must already hold the new role when this is
        // called.
        Object.SetActive(role != TeamManager.RoomRole.None);
        _roomIdNoText.Text = teamNo.ToString(CultureInfo.InvariantCulture);
        _exitText.TextId = IsHost ? "TXT_UI@RoomInvite_Header_DisbandButton" : "TXT_UI@RoomInvite_Header_LeaveButton";
        _inviteButton.SetActive(IsHost);
    }

    /// <summary>
    /// Works apart from Show: the object stays active, and touches are switched off with the alpha
    /// so that a transparent bar does not catch them.
    /// </summary>
    public void SetVisible(bool isVisible) => (_canvasGroup.Alpha, _canvasGroup.TakesTouches) = (isVisible ? 1 : 0, isVisible);

    public void OnPressBackKeyMethod() => EventSystemUtility.ClickIfUsable(_exitButton);

    private void OnClickInviteButton()
    {
        // A second click does nothing while the dialog is open; once it is gone, a new one is
        // made.
        if (!_inviteController.IsAlive())
        {
            _inviteController = NewDialogManager.I.OpenIDRoomInviteDialog()?.EndWith(TeamManager.I.Stay.Token);
            _inviteController?.SetupLeaderView(TeamManager.I.IDTeamNo, releaseAvatarOnClosed: true);
        }
    }

    private async Task OnClickExitButton()
    {
        if (_exitConfirmDialog.IsAlive())
        {
            return;
        }

        _exitConfirmDialog = NewDialogManager.I.OpenCommonDialog(CommonDialogSize.Small, Object).EndWith(TeamManager.I.Stay.Token).SetButton2(
            MasterManager.GetText("TXT_UI@IDRoom_HeaderExit_Title"),
            MasterManager.GetText(IsHost ? "TXT_UI@IDRoom_HeaderExit_DescLeader" : "TXT_UI@IDRoom_HeaderExit_DescMember"),
            MasterManager.GetText("TXT_UI@IDRoom_HeaderExit_No"), MasterManager.GetText("TXT_UI@IDRoom_HeaderExit_Yes"));
        // Any answer but Ok leaves the player in the room.
        if (await _exitConfirmDialog.AwaitSelectedAsync(DestroyToken) == ButtonKind.Ok)
        {
            OnLeave?.Invoke();
        }
    }
}
