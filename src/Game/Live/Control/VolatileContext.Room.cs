using Vay.Ingame;

namespace Vay;

public sealed partial class VolatileContext
{
    // Who plays along. All members but the first hand on to it.
    public sealed partial class Context
    {
        /// <summary>The players of the present live, and of the next one while they gather.</summary>
        public LiveRoom Room { get; } = new();

        /// <summary>The players of the present live by player id.</summary>
        public Dictionary<long, LivePlayerData> LivePlayers { get => Room.Players; set => Room.Players = value; }

        /// <summary>The player whose costumes the heroes wear at the fever.</summary>
        public long CostumeChangePlayerId { get => Room.CostumePlayerId; set => Room.CostumePlayerId = value; }

        public int CostumeChangePlayerIndex { get => Room.CostumePlayerIndex; set => Room.CostumePlayerIndex = value; }

        /// <summary>The players of the live's five places, the own one first.</summary>
        public long[] PlayerIds { get => Room.Places; set => Room.Places = value; }

        /// <summary>While set, chat is kept for the result instead of being shown.</summary>
        public bool IsChatOff { get => Room.KeepsChat; set => Room.KeepsChat = value; }

        public List<long> ReceivedFavoPlayerIdList { get => Room.Likes; set => Room.Likes = value; }

        public List<LSChat.LSWSChatPush> ChatObjList { get => Room.Chats; set => Room.Chats = value; }
    }
}
