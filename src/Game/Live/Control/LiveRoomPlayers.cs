using LSCommon;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>The players of the present live, for the screens before and after the song.</summary>
public static class LiveRoomPlayers
{
    public static PBLivePlayer? Find(long playerId) => VolatileContext.Instance.Room.Find(playerId);

    public static PBLivePlayer? AtPlace(int place) => VolatileContext.Instance.Room.AtPlace(place);

    /// <summary>Stores a player and gives them the first free place. One who finds none is known, but not shown.</summary>
    public static void Seat(PBLivePlayer player, long[] places)
    {
        VolatileContext.Instance.Room.Players[player.PlayerId] = new LivePlayerData { pbLivePlayer = player };
        var free = Array.IndexOf(places, 0);
        if (free >= 0 && !places.Contains(player.PlayerId))
        {
            places[free] = player.PlayerId;
        }
    }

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

    /// <summary>The deck counts as the room knows it.</summary>
    public static void TakeDeck(PBLivePlayer player)
    {
        var deck = DeckDataModel.Get().GetDeckAsCopy();
        foreach (var card in player.LivePlayerCardList.Where(card => card.DeckPosition is >= 1 and <= DeckDataEntity.DeckSize))
        {
            deck[card.DeckPosition - 1] = card.CardInfoId;
        }

        DeckDataModel.Get().SetDeck(deck);
    }

    /// <summary>Takes the players of the matching; alone the player has the only place.</summary>
    /// <returns>Whether they come from a private room.</returns>
    public static bool TakePlayerPlaces(LiveTerms terms, LiveRoom room)
    {
        if (terms.IsOffline)
        {
            // No matching has replaced the players of the live before.
            room.Players.Clear();
        }

        if (terms.IsForOne)
        {
            room.Places = [PlayerController.PlayerId];
            return false;
        }

        if (GameInstance.Instance is { } game)
        {
            room.Places = game.PlayerIds;
            if (!DebugSettingsAsset.IsOffline)
            {
                game.PlayerIds = new long[5];
            }
        }

        return TeamManager.Exists && TeamManager.I!.TeamType == TeamType.Teamno;
    }
}
