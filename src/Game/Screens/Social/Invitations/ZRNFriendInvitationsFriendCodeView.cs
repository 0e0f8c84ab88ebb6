/*
 * Shows the player's friend code and handles four actions on it: copy, share, reissue and
 * registering someone else's code. Initialize must run first, since it fills the label and
 * connects the buttons. Reissue and register each send one request through SocialApi under the
 * shared input guard and pick a dialog from the result. Successful registrations are counted in
 * RegisterSuccessCount, which the scene controller reads when it closes.
 */
using PBAApiFriendCodeChange;
using PBAApiFriendCodeInput;
using PBCommonFollow;
using Tempolane.Engine;

namespace Vay;

/// <summary>Copies, shares, reissues and registers friend codes.</summary>
public sealed class ZRNFriendInvitationsFriendCodeView : Component
{
    private const string TextIdSNSShareFixedPhrase = "TXT_GEN@FriendInvite_SNSShare_FixedPhrase";

    [FromScene] private InputGuard _inputGuard;
    [FromScene] private RichText _myFriendCode;
    [FromScene] private UIButton _reissueButton;
    [FromScene] private UIButton _copyButton;
    [FromScene] private UIButton _shareButton;
    [FromScene] private UIButton _registerButton;
    [FromScene] private TextField _codeInputField;
    [FromScene] private ZRNFriendInvitationsReissueDialog _reissueDialogTemplate;
    [FromScene] private SimpleTextDialog _registerDialogTemplate;
    [FromScene] private ZRNFriendInvitationsOutsideTheReissuePeriodDialog _outsideTheReissuePeriodDialogTemplate;

    public int RegisterSuccessCount { get; private set; }

    public void Initialize()
    {
        RegisterSuccessCount = 0;
        _codeInputField.SetSilently("");
        _codeInputField.Changed.Add(text => _registerButton.Interactable = text != "");
        // The label is read at the click, so a code that was reissued meanwhile is the one copied.
        _copyButton.WhenClicked(() => Toast.Copy(_myFriendCode.Text));
        _shareButton.WhenClicked(() => Toast.Copy(MasterManager.GetText(TextIdSNSShareFixedPhrase)));
        _reissueButton.WhenClicked(ReissueAsync);
        _registerButton.WhenClicked(RegisterAsync);
        _codeInputField.SubmitsWith(_registerButton);
        // The Changed handler was added after the field had been cleared, so the button's first
        // state has to be set here.
        _registerButton.Interactable = false;
        _myFriendCode.Text = PlayerInfoModel.Get().FriendCode;
    }

    private async Task ReissueAsync()
    {
        // A missing record counts as 0 hours, and the dialog then shows today's date. A value of
        // 48 shows the date two days from now.
        var hours = MasterManager.CommonIntInfoMaster.Records.GetValueOrDefault("FRIEND_CODE_CHANGE_HOUR")?.Value ?? 0;
        var question = NewDialogManager.I.OpenDialogOverlay(_reissueDialogTemplate, Object);
        question.Setup(ServerDateTime.UtcNow.AddHours(hours).ToUnixTimeSeconds());
        // Any choice other than Ok ends here, before a request is sent.
        if (await question.AwaitSelectedAsync(DestroyToken) != ButtonKind.Ok)
        {
            return;
        }

        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiFriendCodeChangeReq(), (int)FriendCodeChangeResult.ErrModidt);
        if (response?.FriendCodeChangeResult == FriendCodeChangeResult.Success)
        {
            // The model is updated together with the label, so a later Initialize shows the new
            // code as well.
            _myFriendCode.Text = PlayerInfoModel.Get().FriendCode = response.FriendCode;
        }
        else if (response?.FriendCodeChangeResult == FriendCodeChangeResult.ErrModidt)
        {
            // Both times come from the response, not from the hours computed above.
            NewDialogManager.I.OpenDialogOverlay(_outsideTheReissuePeriodDialogTemplate, Object).Setup(response.FriendCodeModiDt, response.ChangeEnableDt);
        }
    }

    private async Task RegisterAsync()
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiFriendCodeInputReq { FriendCode = _codeInputField.Text }, 2, 3, 4);
        // The follow list and the count change only when the result is Success and a FollowInfo
        // came with it. The message below depends on the result alone.
        if (response is { FriendCodeInputResult: FriendCodeInputResult.Success, FollowInfo: { } followed })
        {
            PlayerController.Player.PlayerInfoUseCase.AddNewestFollow(followed);
            RegisterSuccessCount++;
        }

        // No response, or a result without a text here, gives null, and no dialog opens.
        var messageId = response?.FriendCodeInputResult switch
        {
            FriendCodeInputResult.Success => RegisterMessage.TextIdSuccess,
            FriendCodeInputResult.ErrSelf => RegisterMessage.TextIdErrorSelf,
            FriendCodeInputResult.ErrCode => RegisterMessage.TextIdErrorCode,
            FriendCodeInputResult.ErrRegisted => RegisterMessage.TextIdErrorRegisted,
            _ => null,
        };

        if (messageId != null)
        {
            NewDialogManager.I.OpenDialogOverlay(_registerDialogTemplate, Object).SetBodyTextById(messageId);
        }
    }

    private static class RegisterMessage
    {
        public const string TextIdSuccess = "TXT_UI@InviteFriends_Register_ConfirmDesc01";
        public const string TextIdErrorCode = "TXT_UI@InviteFriends_Register_ConfirmDesc02";
        public const string TextIdErrorRegisted = "TXT_UI@InviteFriends_Register_ConfirmDesc03";
        public const string TextIdErrorSelf = "TXT_UI@InviteFriends_Register_ConfirmDesc04";
    }
}
