/*
 * Fills in the player's inquiry number, lets the player copy it, and opens the inquiry page from
 * the OK button.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the number that support asks for, and leads to the inquiry page.</summary>
public sealed class ZRNConfigInquiryDialog : BaseDialog2Buttons
{
    public const string UrlId = "INQUIRY_SETTING_URL";

    [FromScene] private UIButton _copyButton;
    [FromScene] private UITextPro _inquiryNumber;

    public override void Init()
    {
        base.Init();
        _inquiryNumber.Text = PlayerController.InquireId;
        // This button does nothing but open the page, so it is hidden when there is no address for
        // it.
        _okButton.SetActive(LocalPages.HasAddress(UrlId));
    }

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        _okButton.OnAcceptedClickAsObservable().Subscribe(_ => GameWindow.OpenUrl(MasterManager.GetUrl(UrlId))).AddTo(this);
        // Copies the text on show, so the copy matches what the player reads.
        _copyButton.OnAcceptedClickAsObservable().Subscribe(_ => Toast.Copy(_inquiryNumber.Text)).AddTo(this);
    }

    [Sample("InquiryDialog")]
    private static async Task Sample(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNConfigInquiryDialog>();
        dialog._inquiryNumber.Text = preview.Get("number", "0000-0010-0004-1762");
    }
}
