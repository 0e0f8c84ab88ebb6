/*
 * Sends avatar acts, phrases and typed text over the home's web socket. Each sender must first
 * pass its cooldown, whose length SetUp reads once for all of them. SendAsync then either answers
 * locally when offline, or sends the request and turns the reply into a closed panel or an error
 * dialog.
 */
using HSChat;
using PBCommonChat;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// Each kind of message has a cooldown of its own. Offline only avatar acts have an effect; the others need a server.
public sealed partial class ZRNCommunicateController
{
    private const int TextMessageId = 1;

    /// <summary>
    /// Passed to Send as the results that this class answers itself; SendAsync has a text for each.
    /// </summary>
    private static readonly int[] HandledResults = [(int)ChatResult.ErrCharEmpty, (int)ChatResult.ErrCharInvalid];

    private readonly ChatCooldown _emotionSend = new();
    private readonly ChatCooldown _fixedPhraseSend = new();
    private readonly ChatCooldown _chatMessageSend = new();
    private int _chatCooldownSec;

    /// <summary>Gets the typed text of every accepted send.</summary>
    public Action<string>? OnSendCommentMessage { get; set; }

    private void SendEmotion(int act) => SendFromList(_emotionSend, ChatMsgType.Avatar, act);

    private void SendPhrase(int phraseId) => SendFromList(_fixedPhraseSend, ChatMsgType.Phrase, phraseId);

    /// <summary>
    /// The list closes as soon as sending starts, without waiting for the reply. During the
    /// cooldown a tap does nothing and the list stays open.
    /// </summary>
    private void SendFromList(ChatCooldown cooldown, ChatMsgType kind, int id)
    {
        if (cooldown.TryPass(GameTime.RealNow, _chatCooldownSec))
        {
            SendAsync(kind, id, "").Forget("Sending a chat message");
            ShowOnly(null);
        }
    }

    private void SendText()
    {
        // Checked before the text is read, so a tap during the cooldown reaches neither the
        // callback nor the server.
        if (!_chatMessageSend.TryPass(GameTime.RealNow, _chatCooldownSec))
        {
            return;
        }

        var text = _freePostRootParam.InputField.Text;
        OnSendCommentMessage?.Invoke(text);
        // The callback has run by now, even for an empty text. Only sending needs some text and,
        // unless offline, a connection.
        if (text.Length > 0 && (DebugSettingsAsset.IsOffline || ZrnNetworkManager.Instance.IsNetwork))
        {
            // Line breaks are dropped, so two lines "a" and "b" go out as "ab". The field itself
            // is cleared only on success, so a refused message can be edited and sent again.
            SendAsync(ChatMsgType.Text, TextMessageId, text.ReplaceLineEndings("")).Forget("Sending a chat message");
        }
    }

    private async Task SendAsync(ChatMsgType kind, int id, string text)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            // Phrases and texts only announce that a server is missing, while an avatar act plays
            // directly on the player's own avatar if the home scene is found.
            if (kind != ChatMsgType.Avatar)
            {
                Messages.Publish(new NoServerMessage(nameof(HSWSChatReq)));
            }
            else if (SceneUtils.TryGetHomeMenuScene(out var home))
            {
                home.Players.SetAnimetion(PlayerInfoModel.Get().PlayerId, id);
            }

            return;
        }

        var result = await HomeWebSocket.I.Send(new HSWSChatReq { ChatMsgType = kind, ChatMsgId = id, ChatMsg = text }, HandledResults, DestroyToken);
        // Failure has two levels: Succeeded covers the request itself, and ChatResult in the reply
        // tells whether the message was accepted.
        if (!result.Succeeded)
        {
            RoomDialogs.TellFailure(result.Code);
            return;
        }

        if (result.Resp!.ChatResult == ChatResult.Success)
        {
            CloseAll();
            return;
        }

        // Results without a text of their own fall to the restriction message.
        var errorId = result.Resp.ChatResult switch
        {
            ChatResult.ErrCharEmpty => "TXT_UI@HomeChat_ErrorCharEmpty",
            ChatResult.ErrCharInvalid => "TXT_UI@HomeChat_ErrorCharInvalid",
            _ => "TXT_UI@HomeChat_ErrorRestrict",
        };
        NewDialogManager.I.OpenEmergencyDialog().SetButton1("", MasterManager.GetText(errorId), MasterManager.GetText("TXT_UI@General_OkButton"));
    }
}
