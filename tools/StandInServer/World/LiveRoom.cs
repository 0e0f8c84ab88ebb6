using ExcelAsset;
using LSCommon;
using LSLiveFinish;
using LSLiveResult;
using MSJoin;
using PBAApiMatchingPrep;

namespace Tempolane.StandIn;

/// <summary>The players of one live, from the matching to the result.</summary>
public sealed class LiveRoom(long id, long createdAt, int songId, int vocalIndex)
{
    public const int Capacity = 5;

    public long Id => id;

    public long CreatedAt => createdAt;

    public int SongId => songId;

    public int VocalIndex => vocalIndex;

    public List<LiveSeat> Seats { get; } = [];

    /// <summary>The seats that the room still waits for.</summary>
    public IEnumerable<LiveSeat> Present => Seats.Where(seat => !seat.IsDropped);

    /// <summary>Everybody has chosen a difficulty.</summary>
    public bool IsClosed { get; set; }

    public LSLiveStart.LSWSLiveStartPush? StartPush { get; set; }

    public bool HasEnded { get; set; }

    /// <summary>What the players' luck has found, once somebody has asked for a result.</summary>
    public List<LuckFind>? Finds { get; set; }

    /// <summary>Sends a push to every connected player, the sender included.</summary>
    public void Push(IMessage push) => Seats.ForEach(seat => seat.Connection?.Push(push));
}

/// <summary>What one player's luck has found for the room.</summary>
public sealed record LuckFind(long PlayerId, SongLuckRewardTableRecord Reward, bool IsRare);

/// <summary>One player's place in a live room. It outlasts a lost connection.</summary>
public sealed class LiveSeat(ServerPlayer player, PBAApiMatchingPrepReq preparation, MSWSJoinReq join)
{
    public ServerPlayer Player => player;

    /// <summary>Holds the boost points to spend and whether this is an auto live.</summary>
    public PBAApiMatchingPrepReq Preparation => preparation;

    /// <summary>Holds the deck and the costumes.</summary>
    public MSWSJoinReq Join => join;

    public Connection? Connection { get; set; }

    /// <summary>Since when the seat has no connection.</summary>
    public long? AbsentSince { get; set; }

    public bool IsDropped { get; set; }

    /// <summary>The score at the fever's costume change.</summary>
    public int? FeverScore { get; set; }

    /// <summary>The players whom this one has liked.</summary>
    public HashSet<long> Liked { get; } = [];

    public bool HasEntered { get; set; }

    public int SpentBoostPoints { get; set; }

    public RoomEntryState State { get; set; }

    public int Difficulty { get; set; }

    public bool IsReady { get; set; }

    public LSWSLiveFinishReq? Finish { get; set; }

    /// <summary>Kept, so that a repeated request earns nothing twice.</summary>
    public LSWSLiveResultResp? Result { get; set; }

    /// <summary>Once for each live, whatever happens to the seat afterwards.</summary>
    public void SettleBoostPoints(bool isReturned)
    {
        player.SettleBoostPoints(SpentBoostPoints, isReturned);
        SpentBoostPoints = 0;
    }

    public PBLivePlayer Describe() => new()
    {
        PlayerId = player.Id,
        PlayerName = player.Name,
        AvatarInfo = player.Avatar,
        FavoInfo = player.Favo,
        RoomEntryState = State,
        ProfileLabelSettingInfoList = { player.ShownLabels },
        LiveCostumeInfoList = { join.LiveCostumeInfoList },
        LivePlayerCardList =
        {
            from place in @join.DeckPositionInfoList
            let card = player.Cards[place.CardInfoId]
            select new PBLivePlayerCard
            {
                DeckPosition = place.DeckPosition,
                CardInfoId = card.CardInfoId,
                CardLevel = card.CardLevel,
                LimitBreakLevel = card.LimitBreakLevel,
                CardLuck = card.CardLuck,
                Index = place.Index,
            },
        },
    };
}
