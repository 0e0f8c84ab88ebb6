using LSCommon;
using LSHealthCheck;
using LSLiveFinish;
using LSLiveResult;
using LSLiveStart;
using LSRoomCostumeLoadEnd;
using LSRoomEntry;
using LSRoomEntryClose;
using LSRoomEntryFinish;
using LSRoomEntryLoadEnd;
using LSRoomReconnect;

namespace Tempolane.StandIn;

/// <summary>The live socket from entering the room to the result. It acts on messages only, never on timers.</summary>
public sealed partial class LiveEndpoints : EndpointGroup
{
    private const int CountDownSeconds = 3;

    private readonly Dictionary<long, LiveRoom> _rooms = [];

    public LiveRoom OpenRoom(int songId, int vocalIndex, IEnumerable<LiveSeat> seats)
    {
        var room = new LiveRoom(_rooms.Count + 1, Now, songId, vocalIndex);
        room.Seats.AddRange(seats);
        return _rooms[room.Id] = room;
    }

    public LSWSHealthCheckResp HealthCheck(LSWSHealthCheckReq request) => new() { HealthCheckResult = HealthCheckResult.Success };

    /// <summary>The first entry spends the boost points.</summary>
    public LSWSRoomEntryResp Enter(Connection connection, LSWSRoomEntryReq request)
    {
        if (FindSeat(request.ReqHeader) is not var (room, seat))
        {
            return new() { RoomEntryResult = RoomEntryResult.ErrDataLost };
        }

        var player = seat.Player;
        if (!seat.HasEntered)
        {
            seat.HasEntered = true;
            player.BoostPoints = Math.Max(0, player.BoostPoints - seat.Preparation.UseBoostPoint);
        }

        seat.Connection = connection;
        return new()
        {
            RoomEntryResult = RoomEntryResult.Success,
            LiveServerNowDt = Now,
            LiveStartDt = room.CreatedAt + Tables.Int("MATCHING_ROOM_DIFFICULTY_WAIT_TIME"),
            PbLivePlayerList = { room.Seats.Select(other => other.Describe()) },
            BoostPoint = player.BoostPoints,
            BoostPointRecoveryDt = player.BoostRecoveryAt,
        };
    }

    public LSWSRoomEntryLoadEndResp LoadEnd(LSWSRoomEntryLoadEndReq request)
    {
        var (room, seat) = SeatOf(request.ReqHeader);
        seat.State = RoomEntryState.Difficulty;
        room.Push(new LSWSRoomEntryLoadEndPush { PlayerId = seat.Player.Id, RoomEntryState = seat.State });
        return new() { RoomEntryLoadEndResult = RoomEntryLoadEndResult.Success };
    }

    public LSWSRoomEntryFinishResp ChooseDifficulty(LSWSRoomEntryFinishReq request)
    {
        var (room, seat) = SeatOf(request.ReqHeader);
        (seat.State, seat.Difficulty) = (RoomEntryState.Finish, request.Difficulty);
        seat.Player.RecordOf(room.SongId, seat.Difficulty).PlayCount++;
        room.Push(new LSWSRoomEntryFinishPush { PlayerId = seat.Player.Id, RoomEntryState = seat.State });
        if (room.Seats.TrueForAll(other => other.State == RoomEntryState.Finish))
        {
            room.Push(new LSWSRoomEntryClosePush { CostumeChangePlayerId = room.Seats[0].Player.Id });
        }

        return new() { RoomEntryFinishResult = RoomEntryFinishResult.Success };
    }

    public LSWSRoomCostumeLoadEndResp CostumesLoaded(LSWSRoomCostumeLoadEndReq request)
    {
        var (room, seat) = SeatOf(request.ReqHeader);
        seat.IsReady = true;
        room.Push(new LSWSRoomCostumeLoadEndPush { PlayerId = seat.Player.Id });
        if (room.Seats.TrueForAll(other => other.IsReady))
        {
            room.Push(new LSWSLiveStartPush { CountDownEndDt = Now + CountDownSeconds });
        }

        return new() { RoomCostumeLoadEndResult = RoomCostumeLoadEndResult.Success };
    }

    public LSWSRoomReconnectResp Reconnect(Connection connection, LSWSRoomReconnectReq request)
    {
        if (FindSeat(request.ReqHeader) is not var (room, seat))
        {
            return new() { RoomReconnectResult = _rooms.ContainsKey(request.ReqHeader.RoomId) ? RoomReconnectResult.ErrNoPlayer : RoomReconnectResult.ErrNoRoom };
        }

        seat.Connection = connection;
        room.Push(new LSWSRoomReconnectPush { PlayerId = seat.Player.Id });
        return new()
        {
            RoomReconnectResult = RoomReconnectResult.Success,
            AlivePlayerIdList = { room.Seats.Where(other => other.Connection != null).Select(other => other.Player.Id) },
        };
    }

    public LSWSLiveFinishResp Finish(LSWSLiveFinishReq request)
    {
        var (room, seat) = SeatOf(request.ReqHeader);
        seat.Finish = request;
        if (room.Seats.TrueForAll(other => other.Finish != null))
        {
            room.Push(new LSWSLiveFinishPush());
        }

        return new() { LiveFinishResult = LiveFinishResult.Success };
    }

    public LSWSLiveResultResp Result(LSWSLiveResultReq request)
    {
        var (room, seat) = SeatOf(request.ReqHeader);
        return seat.Finish == null ? new() { LiveResultResult = LiveResultResult.ErrInvalid } : seat.Result ??= Settle(room, seat, request);
    }

    protected internal override void OnDisconnected(Connection connection)
    {
        foreach (var seat in _rooms.Values.SelectMany(room => room.Seats).Where(seat => seat.Connection == connection))
        {
            seat.Connection = null;
        }
    }

    private (LiveRoom Room, LiveSeat Seat)? FindSeat(LSCommon.ReqHeader header) =>
        _rooms.TryGetValue(header.RoomId, out var room) && room.Seats.Find(seat => seat.Player.Id == header.PlayerId) is { } seat ? (room, seat) : null;

    private (LiveRoom Room, LiveSeat Seat) SeatOf(LSCommon.ReqHeader header) =>
        FindSeat(header) ?? throw new InvalidDataException($"Player {header.PlayerId} is not in room {header.RoomId}");
}
