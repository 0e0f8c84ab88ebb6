/*
 * Turns pushed chat entries into avatar motions, speech windows and log lines. OnPushChatAdd skips
 * senders who are the dummy, have no avatar here or are muted, and hands readable messages on to
 * AddChatLog. There chatLog keeps step with the lines in the panel: both grow and lose their
 * oldest entry together.
 */
using HSChat;
using PBCommonChat;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows what the players on the square say and do, above their avatars and in the chat's log.</summary>
/// <param name="content">The lines of the log.</param>
internal sealed class HomeChat(HomeAvatars players, RectTransform content, int maxChatLog)
{
    private readonly List<ChatObject> chatLog = [];

    public void OnPushChatAdd(HSWSChatPush hSWSChatPush)
    {
        foreach (var chat in hSWSChatPush.ChatObjList)
        {
            if (chat.PlayerId == ZRNHomeMenuController.DummyPlayerId || players.FindAvatar(chat.PlayerId) is not { IsMute: false } sender)
            {
                continue;
            }

            if (chat.ChatMsgType == ChatMsgType.Avatar)
            {
                players.SetAnimetion(chat.PlayerId, chat.ChatMsgId);
            }
            else if (MessageOf(chat) is { } message)
            {
                var isSelf = sender.AvatarIndex == ZRNHomeMenuController.SelfAvatarIndex;
                sender.SetChatWindow(message, isSelf);
                AddChatLog(chat, sender.PlayerName);
                if (isSelf)
                {
                    ZRNMissionCountUp.SendChatUseHome();
                }
            }
        }

        // Null for an unknown phrase id, so such an entry gets neither a window nor a log line.
        static string? MessageOf(ChatObject chat) => chat.ChatMsgType switch
        {
            ChatMsgType.Text => chat.ChatMsg,
            ChatMsgType.Phrase when MasterManager.ChatPhraseInfoMaster.Records.TryGetValue(chat.ChatMsgId, out var phrase) => MasterManager.GetText(phrase.PhraseTextId),
            _ => null,
        };
    }

    /// <summary>A reader who has scrolled back keeps the lines in view.</summary>
    private void AddChatLog(ChatObject chat, string player_name)
    {
        if (CommonUIManager.Instance!.Communicate is not { } panel)
        {
            return;
        }

        // Measured before any line changes, because removing or adding one can move the content.
        // An area that is inactive or has no room to scroll doesn't count as scrolled back.
        var isReadingBack = content.Object.GetInParents<ScrollArea>() is { Object.IsActive: true, Room.Y: > 0, VerticalPosition: > 0.01f };
        var position = content.AnchoredPosition;
        chatLog.Add(chat);
        if (chatLog.Count > maxChatLog)
        {
            var height = content.Height;
            chatLog.RemoveAt(0);
            panel.removeChatLogFirst(removeLine: true);
            LayoutPass.Rebuild(content);
            // The rebuild above makes the new height readable. If the content shrinks from 1000 to
            // 960, the remembered position moves by 40 to make up for the lost line.
            position.Y -= height - content.Height;
        }

        // The separator goes between entries, so the first one gets none.
        if (chatLog.Count > 1)
        {
            panel.addChatLine();
        }

        panel.addChatLog(chat, player_name);
        if (isReadingBack)
        {
            content.AnchoredPosition = position;
        }
    }
}
