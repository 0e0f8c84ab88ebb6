using Tempolane.Engine;

namespace Vay;

/// <summary>The two dialogs that nearly every screen needs. They close with their owner, whose waiting task is then cancelled.</summary>
public static class DialogPrompts
{
    private const string OkText = "TXT_UI@General_OkButton";
    private const string CancelText = "TXT_UI@General_CancelButton";

    /// <summary>Asks a question with Cancel and OK; true for OK. Each text is an id or a finished text.</summary>
    /// <param name="isFinal">What OK does cannot be taken back, so Enter alone means Cancel.</param>
    public static async Task<bool> ConfirmAsync(
        this Component owner, string titleId, string messageId, string okId = OkText, string cancelId = CancelText, CancellationToken subject = default, bool isFinal = false)
    {
        var dialog = Open(owner).SetButton2(MasterManager.GetText(titleId), MasterManager.GetText(messageId), MasterManager.GetText(cancelId), MasterManager.GetText(okId));
        if (isFinal)
        {
            dialog.FocusClose();
        }

        return await AnswerAsync(owner, dialog.EndWith(subject)) == ButtonKind.Ok;
    }

    /// <summary>Shows a message with one button and waits until it is dismissed.</summary>
    public static Task NotifyAsync(this Component owner, string titleId, string messageId, string buttonId = OkText) =>
        AnswerAsync(owner, Open(owner).SetButton1(MasterManager.GetText(titleId), MasterManager.GetText(messageId), MasterManager.GetText(buttonId)));

    private static ResizableCommonDialog Open(Component owner) => NewDialogManager.I.OpenCommonDialog(CommonDialogSize.Small, owner.Object);

    private static async Task<ButtonKind> AnswerAsync(Component owner, BaseDialog dialog)
    {
        var answer = await dialog.AwaitSelectedAsync(owner.DestroyToken);
        return owner.IsAlive() ? answer : throw new OperationCanceledException();
    }
}
