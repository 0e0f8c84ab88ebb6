using LSCommon;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>The players of the current live, for the screens before and after the song.</summary>
public static class LiveRoomPlayers
{
    public static PBLivePlayer? Find(long playerId) => VolatileContext.Instance.LivePlayers.GetValueOrDefault(playerId)?.pbLivePlayer;

    public static PBLivePlayer? AtPlace(int place) => Find(VolatileContext.Instance.PlayerIds.ElementAtOrDefault(place));

    /// <summary>The server sends the phrase back to everybody, the sender included.</summary>
    public static void SendPhrase(int chatPhraseInfoId)
    {
        SendAsync().Forget("Sending a phrase");

        async Task SendAsync()
        {
            await LiveWebSocket.I.Send(new LSChat.LSWSChatReq { ChatMsgType = PBCommonChat.ChatMsgType.Phrase, ChatMsgId = chatPhraseInfoId });
            ZRNMissionCountUp.SendChatUseLive();
        }
    }
}
