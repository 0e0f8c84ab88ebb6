using Tempolane.Engine;

namespace Vay;

/// <summary>A dialog that announces something received. The guard that its caller raised for the request ends with its opening.</summary>
public abstract class AnnouncementDialog : BaseDialog
{
    [FromScene(Optional = true)] private UIText? _titleUiText;
    [FromScene(Optional = true)] private UIText? _messageText;

    public new void SetTitleTextById(string titleId) => SetTextById(_titleUiText, titleId);

    public void SetMessageById(string messageId) => SetTextById(_messageText, messageId);

    protected override void OnOpenEndInternal() => LowerInputGuard();
}
