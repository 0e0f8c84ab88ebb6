/*
 * Shows a location text that can be swapped for another by id and set back, because the id found
 * on waking is kept as the default.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Explains what the location is used for.</summary>
public sealed class ZRNConfigLocationInfoDialog : BaseDialog
{
    [FromScene] private UITextPro _messageText;
    private string _defaultMessage = "";

    public void SetTextByID(string textId) => _messageText.SetTextById(_messageText.TextId = textId);

    public void SetDefault() => SetTextByID(_defaultMessage);

    protected override void OnWake() => _defaultMessage = _messageText.TextId;
}
