/*
 * Keeps the open live rooms by id and answers what a player sends from entering a room to asking
 * for the result. OpenRoom creates a room with its seats; after that each request names its seat
 * by the room id and player id in its header, and the seat is attached to the connection the
 * request came on. Enter and Reconnect answer an unknown seat with a result code, whereas the
 * handlers that go through Seat throw. Handlers write the player's progress on the seat first and
 * only then push it to the room or call Advance, so both work from the new state.
 */
using LSCommon;
using LSHealthCheck;
using LSLiveFinish;
using LSLiveResult;
using LSRoomCostumeLoadEnd;
using LSRoomEntry;
using LSRoomEntryFinish;
using LSRoomEntryLoadEnd;
using LSRoomReconnect;

namespace Tempolane.StandIn;

/// <summary>The live socket from entering the room to the result.</summary>
public sealed partial class LiveEndpoints : EndpointGroup
{
    /// <summary>Whoever plays again leaves the live first.</summary>
    private const int WayToMatchingSeconds = 3;

    /// <summary>
    /// The key is the room's own id, which clients send back as RoomId in their request headers.
    /// </summary>
    private readonly Dictionary<long, LiveRoom> _rooms = [];

    /// <summary>Replays are found by their room, so no number may come twice.</summary>
    [Kept("lastRoomId")] private long _lastRoomId;

    /// <summary>Who has finished a live and still looks at its result, or has left it just now and may be on the way into the next matching.</summary>
    public IEnumerable<ServerPlayer> PlayersAtResult => _rooms.Values.Where(room => room.HasEnded).SelectMany(room => room.Seats)
        .Where(seat => seat.Connection != null || Now - seat.AbsentSince <= WayToMatchingSeconds).Select(seat => seat.Player);

    /// <summary>
    /// Reads the sequence once into the room's own list. The seat objects themselves stay shared
    /// with the caller.
    /// </summary>
    public LiveRoom OpenRoom(int songId, int vocalIndex, IEnumerable<LiveSeat> seats)
    {
        // The number goes up before it is used, so a counter at 0 gives room 1 and the field holds
        // the last number given out.
        var room = new LiveRoom(++_lastRoomId, Now, songId, vocalIndex);
        room.Seats.AddRange(seats);
        // A new seat has no connection yet, so its absence counts from the opening of the room.
        // With null here, Now - AbsentSince would be null too and a comparison with it false.
        room.Seats.ForEach(seat => seat.AbsentSince = Now);
        return _rooms[room.Id] = room;
    }

    public LiveRoom? FindRoom(long id) => _rooms.GetValueOrDefault(id);

    public LSWSHealthCheckResp HealthCheck(LSWSHealthCheckReq request) => new() { HealthCheckResult = HealthCheckResult.Success };

    /// <summary>The first entry spends the boost points.</summary>
    public LSWSRoomEntryResp Enter(Connection connection, LSWSRoomEntryReq request)
    {
        // The pattern fails only for null, so room and seat are both set after this block.
        if (FindSeat(request.ReqHeader) is not var (room, seat))
        {
            return new() { RoomEntryResult = RoomEntryResult.ErrDataLost };
        }

        var player = seat.Player;
        // Entering again with the same seat skips the stake but still attaches the connection and
        // gets the full response.
        if (!seat.HasEntered)
        {
            seat.HasEntered = true;
            // The balance may be lower than at the preparation: 10 points asked for with 7 left
            // spends 7. The amount stays on the seat because SettleBoostPoints needs it later.
            seat.SpentBoostPoints = Math.Min(player.BoostPoints, seat.Preparation.UseBoostPoint);
            player.StakeBoostPoints(seat.SpentBoostPoints);
        }

        Attach(room, seat, connection);
        return new()
        {
            RoomEntryResult = RoomEntryResult.Success,
            LiveServerNowDt = Now,
            LiveStartDt = StartOf(room),
            PbLivePlayerList = { room.Seats.Select(other => other.Describe()) },
            BoostPoint = player.BoostPoints,
            BoostPointRecoveryDt = player.BoostRecoveryAt,
        };
    }

    public LSWSRoomEntryLoadEndResp LoadEnd(Connection connection, LSWSRoomEntryLoadEndReq request)
    {
        var (room, seat) = Seat(connection, request.ReqHeader);
        seat.State = RoomEntryState.Difficulty;
        // The push reads the state back from the seat, so the state has to be set before it.
        room.Push(new LSWSRoomEntryLoadEndPush { PlayerId = seat.Player.Id, RoomEntryState = seat.State });
        return new() { RoomEntryLoadEndResult = RoomEntryLoadEndResult.Success };
    }

    public LSWSRoomEntryFinishResp ChooseDifficulty(Connection connection, LSWSRoomEntryFinishReq request)
    {
        var (room, seat) = Seat(connection, request.ReqHeader);
        (seat.State, seat.Difficulty) = (RoomEntryState.Finish, request.Difficulty);
        // Counts the play when the difficulty is chosen, so a live that is never finished counts
        // as well. The record depends on song and difficulty, hence the assignment above must come
        // first.
        seat.Player.RecordOf(room.SongId, seat.Difficulty).PlayCount++;
        room.Push(new LSWSRoomEntryFinishPush { PlayerId = seat.Player.Id, RoomEntryState = seat.State });
        Advance(room);
        return new() { RoomEntryFinishResult = RoomEntryFinishResult.Success };
    }

    public LSWSRoomCostumeLoadEndResp CostumesLoaded(Connection connection, LSWSRoomCostumeLoadEndReq request)
    {
        var (room, seat) = Seat(connection, request.ReqHeader);
        seat.IsReady = true;
        room.Push(new LSWSRoomCostumeLoadEndPush { PlayerId = seat.Player.Id });
        Advance(room);
        return new() { RoomCostumeLoadEndResult = RoomCostumeLoadEndResult.Success };
    }

    public LSWSRoomReconnectResp Reconnect(Connection connection, LSWSRoomReconnectReq request)
    {
        if (FindSeat(request.ReqHeader) is not var (room, seat))
        {
            // Tells the two failures of FindSeat apart: the room exists without this player, or
            // there is no such room.
            return new() { RoomReconnectResult = _rooms.ContainsKey(request.ReqHeader.RoomId) ? RoomReconnectResult.ErrNoPlayer : RoomReconnectResult.ErrNoRoom };
        }

        // A dropped seat cannot be taken again here. That case wins over the other: a dropped seat
        // on the same connection gets ErrTimeout, not ErrConnected.
        if (seat.IsDropped || seat.Connection == connection)
        {
            return new() { RoomReconnectResult = seat.IsDropped ? RoomReconnectResult.ErrTimeout : RoomReconnectResult.ErrConnected };
        }

        // Must precede the push and the list of ids below, since both go by which seats have a
        // connection.
        Attach(room, seat, connection);
        room.Push(new LSWSRoomReconnectPush { PlayerId = seat.Player.Id });
        return new()
        {
            RoomReconnectResult = RoomReconnectResult.Success,
            AlivePlayerIdList = { room.Seats.Where(other => other.Connection != null).Select(other => other.Player.Id) },
        };
    }

    public LSWSLiveFinishResp Finish(Connection connection, LSWSLiveFinishReq request)
    {
        var (room, seat) = Seat(connection, request.ReqHeader);
        // The whole request is kept, because the score is read from it when the result is settled.
        // Until it is set, Result answers ErrInvalid.
        seat.Finish = request;
        Advance(room);
        return new() { LiveFinishResult = LiveFinishResult.Success };
    }

    public LSWSLiveResultResp Result(Connection connection, LSWSLiveResultReq request)
    {
        var (room, seat) = Seat(connection, request.ReqHeader);
        // The first request after the finish runs Settle and stores its response on the seat; a
        // later one gets that same response without settling again.
        return seat.Finish == null ? new() { LiveResultResult = LiveResultResult.ErrInvalid } : seat.Result ??= Settle(room, seat, request);
    }

    /// <summary>The sender's seat, which any request takes again after a lost connection.</summary>
    private (LiveRoom Room, LiveSeat Seat) Seat(Connection connection, LSCommon.ReqHeader header)
    {
        // The lookup comes first, so a header with an unknown room or player throws before any
        // seat is attached.
        var (room, seat) = SeatOf(header);
        Attach(room, seat, connection);
        return (room, seat);
    }

    private (LiveRoom Room, LiveSeat Seat)? FindSeat(LSCommon.ReqHeader header) =>
        _rooms.TryGetValue(header.RoomId, out var room) && room.Seats.Find(seat => seat.Player.Id == header.PlayerId) is { } seat ? (room, seat) : null;

    private (LiveRoom Room, LiveSeat Seat) SeatOf(LSCommon.ReqHeader header) =>
        FindSeat(header) ?? throw new InvalidDataException($"Player {header.PlayerId} is not in room {header.RoomId}");
}
