/*
 * Switches the header between two states, told apart by whether the code is empty: a message with
 * the issue button, or the code with its supporter count. Init binds the buttons, and Setup draws
 * everything from the code and count. Issuing a code ends in Setup again, so the header changes
 * over without reloading the screen.
 */
using PBAApiSupportCodeIssuance;
using Tempolane.Engine;
using Vay.FriendSupportNet;

namespace Vay;

/// <summary>The support screen's header: the own code, or the button that issues one.</summary>
public sealed class ZRNFriendSupportPlayerInfo : ShowPlayerInfoUIBase
{
    private const int SUPPORT_COUNT_MAX = int.MaxValue;

    [FromScene] private UIButton _codeIssueButton;
    [FromScene] private UIButton _codeCopyButton;
    [FromScene] private RichText _supportCodeText;
    [FromScene] private RichText _supportCountText;
    [FromScene] private RichText _codeMessage;
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private SimpleTextDialog _codeIssueDialogTemplate;

    /// <summary>
    /// Kept from the last Setup, because the answer to issuing a code is used for its code alone
    /// and the redraw needs a count too.
    /// </summary>
    private int _count;

    public string Code => _supportCodeText.Text;

    public override void Init()
    {
        base.Init();
        _codeIssueButton.WhenClicked(IssueAsync);
        _codeCopyButton.WhenClicked(() => Toast.Copy(Code));
    }

    public void Setup(string code, int count)
    {
        var hasCode = code != "";
        _codeIssueButton.SetActive(!hasCode);
        _codeIssueButton.Interactable = PlayerInfoModel.Get().Level >= FriendSupportConstant.SUPPORT_CODE_ISSUE_LEVEL;
        // A count of int.MaxValue hides the copy button, though the code and the count stay
        // visible.
        _codeCopyButton.SetActive(hasCode && count != SUPPORT_COUNT_MAX);
        _supportCodeText.Transform.Parent!.Object.SetActive(hasCode);
        _supportCountText.Transform.Parent!.Object.SetActive(hasCode);
        _supportCodeText.Text = code;
        _supportCountText.SetText(_count = count);
        _codeMessage.Object.SetActive(!hasCode);
        _codeMessage.Text = TextFormat.Of("TXT_UI@Support_NoCode", FriendSupportConstant.SUPPORT_CODE_ISSUE_LEVEL);
    }

    private async Task IssueAsync()
    {
        // Blocks input until the method ends, whichever way it ends, so the button cannot be
        // pressed again during the request.
        using var scope = _inputGuard.Auto();
        // A null response and any result but Success both fail this pattern, leaving the header as
        // it was.
        if (await ZRNFriendSupportReq.GetSupportIssuanceReq(DestroyToken) is { SupportCodeIssuanceResult: SupportCodeIssuanceResult.Success } response)
        {
            Setup(response.SupportCode, _count);
            NewDialogManager.I.OpenDialogOverlay(_codeIssueDialogTemplate, Object)
                .Setup(MasterManager.GetText("TXT_UI@Support_IssuedTitle"), response.SupportCode, MasterManager.GetText("TXT_UI@General_OkButton"));
        }
    }
}
