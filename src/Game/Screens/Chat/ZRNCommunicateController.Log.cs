/*
 * Adds entries and separator lines to the chat log and removes the oldest. Each is a copy of a
 * template object placed under the contents root that SetUp supplies, so SetUp must come first. No
 * limit is kept here: the caller decides when the oldest entry goes.
 */
using PBCommonChat;
using Tempolane.Engine;

namespace Vay;

// The chat log, which the home fills with what the server pushes.
public sealed partial class ZRNCommunicateController
{
    [FromScene] private SceneObject _chatPostObject;
    [FromScene] private SceneObject _chatPostLineObject;

    public void addChatLog(ChatObject chat, string player_name)
    {
        // A phrase arrives as an id and gets its text from the master data; other kinds carry
        // their own text.
        var message = chat.ChatMsgType == ChatMsgType.Phrase ? MasterManager.GetText(MasterManager.ChatPhraseInfoMaster.GetChatPhraseTextId(chat.ChatMsgId)) : chat.ChatMsg;
        // Done before RichText.Literal below, so it acts on the raw message and not on markup that
        // Literal may add.
        message = message.Replace("<noparse>", "", StringComparison.Ordinal).Replace("</noparse>", "", StringComparison.Ordinal);
        _freePostRootParam.EmptySign?.SetActive(false);
        var entry = _chatPostObject.Copy(_freePostRootParam.ContentsRoot);
        entry.GetInChildren<UITextPro>(includeInactive: true)!.Text = TextFormat.Of("TXT_UI@ChatLogDisc01", RichText.Literal(player_name), RichText.Literal(message));
        ScrollLogToEnd();
    }

    public void addChatLine()
    {
        _chatPostLineObject.Copy(_freePostRootParam.ContentsRoot);
        ScrollLogToEnd();
    }

    /// <param name="removeLine">Also removes the separator that followed the oldest entry.</param>
    public void removeChatLogFirst(bool removeLine)
    {
        var log = _freePostRootParam.ContentsRoot;
        for (var left = removeLine ? 2 : 1; left > 0 && log.ChildCount > 0; left--)
        {
            // Destroyed at once, so that the next pass finds the following child at index 0.
            log.Children[0].Object.DestroyNow();
        }
    }

    private void ScrollLogToEnd()
    {
        // A closed log is left alone; ShowOnly scrolls it when a part opens.
        if (FreeChat is { IsActive: true })
        {
            // Rebuilt first, so that the end is measured with the new entry included.
            LayoutPass.Rebuild(_freePostRootParam.ContentsRoot);
            _freePostRootParam.ContentsRoot.Object.GetInParents<ScrollArea>()?.VerticalPosition = 0;
        }
    }
}
