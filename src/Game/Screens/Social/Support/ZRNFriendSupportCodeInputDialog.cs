/*
 * Looks up a typed support code and leads on to supporting its player. Confirming sends the code
 * to the server, adds local checks against the slots, then shows a notice or opens the check
 * dialog, whose acceptance adds the player and closes this one. Setup must hand over the slots
 * before a code is confirmed.
 */
using PBAApiSupportRegConfirm;
using PBCommonSupport;
using Tempolane.Engine;
using Vay.FriendSupportNet;

namespace Vay;

/// <summary>Takes a support code and has the server look it up.</summary>
public sealed class ZRNFriendSupportCodeInputDialog : BaseDialog
{
    /// <summary>
    /// Indexed by SupportResult, so the order must follow that enum. The empty entries for
    /// ErrInvalid and Success bring up no notice.
    /// </summary>
    private static readonly string[] TextIDs =
        ["", "", "TXT_UI@Support_Input_ErrCode", "TXT_UI@Support_Input_ErrSelf", "TXT_UI@Support_Input_ErrSupported", "TXT_UI@Support_Input_ErrCntOver"];

    [FromScene] private TextField _inputField;
    [FromScene] private UIButton _inputDirectionButton;

    private ZRNFriendSupportAvatarInfoManager _slots = null!;
    private bool _isAsking;

    private enum SupportResult { ErrInvalid, Success, ErrCode, ErrSelf, ErrSupported, ErrCntOver }

    public void Setup(ZRNFriendSupportAvatarInfoManager slots) => _slots = slots;

    protected override void OnOpenEndInternal()
    {
        base.OnOpenEndInternal();
        _inputField.BeginEditing();
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        _inputDirectionButton.WhenClicked(ConfirmAsync);
        _inputField.SubmitsWith(_inputDirectionButton);
    }

    private async Task ConfirmAsync()
    {
        if (_inputField.Text == "" || _isAsking)
        {
            return;
        }

        _isAsking = true;
        var response = await ZRNFriendSupportReq.GetSupportConfirmReq(DestroyToken, _inputField.Text);
        _isAsking = false;
        if (response == null)
        {
            return;
        }

        var player = response.SupportPlayer ?? new();
        // A refusal by the server comes first, and its number is cast straight into SupportResult,
        // so the two enums must agree. Full slots then win over a duplicate: at SUPPORT_MAX even a
        // player already supported gives ErrCntOver.
        var result = response.SupportRegConfirmResult != SupportRegConfirmResult.Success ? (SupportResult)response.SupportRegConfirmResult
            : _slots.Count >= FriendSupportConstant.SUPPORT_MAX ? SupportResult.ErrCntOver
            : _slots.Find(player)?.SupportPlayer != null ? SupportResult.ErrSupported : SupportResult.Success;
        // A null response has returned before this, so after a failed request the typed code stays
        // and can be sent again.
        _inputField.SetSilently("");
        if (result == SupportResult.Success)
        {
            NewDialogManager.I.OpenFriendSupportPlayerCheckDialog(Object)?.SetInput(player, () => Support(player));
        }
        else if (TextIDs.ElementAtOrDefault((int)result) is { Length: > 0 } errorId)
        {
            SocialApi.ShowNotice(errorId, SocialApi.ConfirmTitle);
        }
    }

    private void Support(SupportPlayer player)
    {
        _slots.Add(player).Forget("Supporting a player");
        Close();
    }
}
