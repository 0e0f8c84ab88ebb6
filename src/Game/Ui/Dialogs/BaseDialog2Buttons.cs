/*
 * Adds an OK button to the base dialog, and builds a text dialog with a single button directly on
 * that base. The setters of SimpleTextDialog return the dialog itself, so that its title, body and
 * label can be set in one chain.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A dialog with an OK button beside the close button.</summary>
public partial class BaseDialog2Buttons : BaseDialog
{
    [FromScene] protected UIButton _okButton;

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        SetButtonEventToDefault(_okButton, ButtonKind.Ok);
    }

    protected void SetOkButtonSE() => _okButton.SetSE(SystemSe.OK);
}

/// <summary>A dialog with a title, a body and one labelled close button.</summary>
public sealed class SimpleTextDialog : BaseDialog
{
    [FromScene] private RichText _bodyText;

    /// <summary>
    /// Hides the base setter to return the derived type; a BaseDialog would end the chain, having
    /// no SetBodyText.
    /// </summary>
    public new SimpleTextDialog SetTitleText(string title)
    {
        base.SetTitleText(title);
        return this;
    }

    public new SimpleTextDialog SetTitleTextById(string textId)
    {
        base.SetTitleTextById(textId);
        return this;
    }

    public SimpleTextDialog SetBodyText(string body)
    {
        SetText(_bodyText, body);
        return this;
    }

    public SimpleTextDialog SetBodyTextById(string textId)
    {
        SetTextById(_bodyText, textId);
        return this;
    }

    public SimpleTextDialog SetButtonLabel(string label)
    {
        // The base treats the close button as optional; without one the label is dropped.
        SetText(_closeButton, label);
        return this;
    }

    public SimpleTextDialog SetButtonLabelById(string textId)
    {
        SetTextById(_closeButton, textId);
        return this;
    }

    public SimpleTextDialog Setup(string title, string body, string buttonLabel) => SetTitleText(title).SetBodyText(body).SetButtonLabel(buttonLabel);
}
