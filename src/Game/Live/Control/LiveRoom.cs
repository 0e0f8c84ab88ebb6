using LSChat;
using LSCommon;
using LSLiveFavo;
using LSLiveIGBestPlayer;
using LSLiveIGFeverScore;
using LSLiveIGScoreShare;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>What a live knows of those who play it together. It is filled while they gather, and the result still asks it.</summary>
public sealed class LiveRoom
{
    public const int MostPlayers = 5;

    private bool _isListening;

    /// <summary>The players by their ids.</summary>
    public Dictionary<long, LivePlayerData> Players { get; set; } = [];

    /// <summary>The ids of the players on the live's places, the own one first; 0 for a free place.</summary>
    public long[] Places { get; set; } = new long[MostPlayers];

    /// <summary>The player whose costumes the heroes wear in the fever.</summary>
    public long CostumePlayerId { get; set; }

    /// <summary>That player's place in the display.</summary>
    public int CostumePlayerIndex { get; set; }

    /// <summary>The place of the best player; none until the room names one.</summary>
    public int? BestPlace { get; set; }

    /// <summary>Another player has reached the fever.</summary>
    public bool IsFeverReached { get; private set; }

    /// <summary>While the song plays, what is said waits for the result.</summary>
    public bool KeepsChat { get; set; }

    public List<LSWSChatPush> Chats { get; set; } = [];

    /// <summary>Who liked the player during the live.</summary>
    public List<long> Likes { get; set; } = [];

    /// <summary>Forgets what happened in the live before. Those who play stay known: they gathered before the live began.</summary>
    public void Begin()
    {
        BestPlace = null;
        IsFeverReached = KeepsChat = false;
        Chats.Clear();
        Likes.Clear();
    }

    public PBLivePlayer? Find(long playerId) => Players.GetValueOrDefault(playerId)?.pbLivePlayer;

    public PBLivePlayer? AtPlace(int place) => Find(Places.ElementAtOrDefault(place));

    /// <summary>How well the player on a place hits the notes, from 0 to 1.</summary>
    public float SuccessRateAt(int place) => Players.GetValueOrDefault(Places[place])?.noteSuccessRate ?? 0;

    /// <summary>Hears from the live server how the others do.</summary>
    public void Listen()
    {
        if (_isListening || !LiveWebSocket.Exists)
        {
            return;
        }

        _isListening = true;
        var socket = LiveWebSocket.I;
        socket.OnLSWSLiveIGScoreSharePush += Take;
        socket.OnLSWSLiveIGFeverScorePush += Take;
        socket.OnLSWSLiveIGBestPlayerPush += Take;
        socket.OnLSWSLiveFavoPush += Take;
    }

    public void StopListening()
    {
        if (!_isListening || !LiveWebSocket.Exists)
        {
            return;
        }

        _isListening = false;
        var socket = LiveWebSocket.I;
        socket.OnLSWSLiveIGScoreSharePush -= Take;
        socket.OnLSWSLiveIGFeverScorePush -= Take;
        socket.OnLSWSLiveIGBestPlayerPush -= Take;
        socket.OnLSWSLiveFavoPush -= Take;
    }

    public void Take(LSWSLiveIGScoreSharePush push)
    {
        foreach (var share in push.ScoreShareList)
        {
            if (Players.TryGetValue(share.PlayerId, out var player))
            {
                player.noteSuccessRate = share.NoteSuccessRate;
            }
        }
    }

    public void Take(LSWSLiveIGFeverScorePush push) => IsFeverReached |= push.PlayerId != PlayerController.PlayerId;

    public void Take(LSWSLiveIGBestPlayerPush push) => BestPlace = Array.IndexOf(Places, push.PlayerId) is >= 0 and var place ? place : null;

    public void Take(LSWSLiveFavoPush push) => Likes.Add(push.SendPlayerId);
}
