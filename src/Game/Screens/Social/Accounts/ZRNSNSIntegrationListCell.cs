/*
 * Shows one service with its icon, title and link state, and reports clicks with true for link and
 * false for unlink. Init wires the buttons once per cell, while Setup may run again with other
 * data; the handlers therefore read the platform only when clicked.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One outside service and the state of its link.</summary>
public sealed class ZRNSNSIntegrationListCell : ListScrollerCellView
{
    [FromScene] private Image _iconImage;
    [FromScene] private RichText _titleText;
    [FromScene] private RichText _linkStatusText;
    [FromScene] private UIButton _linkButton;
    [FromScene] private UIButton _unlinkButton;

    private SNSPlatform _platform;

    public Action<SNSPlatform, bool>? OnClickLinkButton { get; set; }

    public void Init()
    {
        _linkButton.WhenClicked(() => OnClickLinkButton?.Invoke(_platform, true));
        _unlinkButton.WhenClicked(() => OnClickLinkButton?.Invoke(_platform, false));
    }

    public void Setup(ViewModel data)
    {
        (_platform, _iconImage.Sprite, _titleText.Text) = (data.Platform, data.Icon, MasterManager.GetText(data.TitleTextId));
        UpdateLinkStatus(data.LinkedAccountName);
    }

    public void UpdateLinkStatus(string accountName)
    {
        // Both buttons test the same name in opposite ways, so exactly one of them is active after
        // each update.
        _linkButton.SetActive(accountName == "");
        _unlinkButton.SetActive(accountName != "");
        _linkStatusText.Text = accountName == "" ? MasterManager.GetText("TXT_UI@SNS_NotLinked") : accountName;
    }

    public sealed record ViewModel(SNSPlatform Platform, Sprite Icon, string TitleTextId, string LinkedAccountName);
}
