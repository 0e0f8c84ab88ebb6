/*
 * Puts a finished text, or the text behind an id, into the kinds of label and button that dialogs
 * use. UIText and UIButton are handed the id itself, while for the other targets it is looked up
 * here through MasterManager.
 */
using Tempolane.Engine;

namespace Vay;

// Setters that accept a missing target, for the many optional texts of dialogs.
public partial class BaseDialog
{
    protected static void SetText(RichText? target, string text)
    {
        if (target != null)
        {
            target.Text = text;
        }
    }

    protected static void SetText(UIText? target, string text)
    {
        if (target != null)
        {
            target.Text = text;
        }
    }

    protected static void SetText(UITextPro? target, string text) => SetText(target?.RichText, text);

    protected static void SetText(UIButton? target, string text) => target?.SetButtonText(text);

    /// <summary>
    /// The id is looked up before the null check, so a missing target costs a lookup too.
    /// </summary>
    protected static void SetTextById(RichText? target, string textId) => SetText(target, MasterManager.GetText(textId));

    protected static void SetTextById(UIText? target, string textId)
    {
        if (target != null)
        {
            target.TextId = textId;
        }
    }

    protected static void SetTextById(UITextPro? target, string textId) => SetText(target, MasterManager.GetText(textId));

    protected static void SetTextById(UIButton? target, string textId) => target?.SetButtonTextById(textId);
}
