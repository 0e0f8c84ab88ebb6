using LSCommon;
using LSLiveFinish;
using LSLiveResult;
using LSLiveStart;
using LSMemberDel;
using LSRoomEntryClose;

namespace Tempolane.StandIn;

// A room moves on when all who are still there have taken a step. Whoever stays away too long is dropped, and pays nothing for a live that had not begun.
public sealed partial class LiveEndpoints
{
    private const int CountDownSeconds = 3;
    private const int AbsenceSeconds = 15;
    private const int LoadingGraceSeconds = 20;

    /// <summary>For whoever has lost the connection and still has to fetch the result.</summary>
    private const int EmptyRoomSeconds = 600;

    protected internal override void OnDisconnected(Connection connection)
    {
        foreach (var seat in _rooms.Values.SelectMany(room => room.Seats).Where(seat => seat.Connection == connection))
        {
            (seat.Connection, seat.AbsentSince) = (null, Now);
        }
    }

    /// <summary>The player's game has started anew, so it can no longer fetch the result of a song that was played to its end.</summary>
    protected internal override void OnLogin(ServerPlayer player) => GiveUpResults(_rooms.Values.SelectMany(room => room.Seats).Where(seat => seat.Player == player));

    protected internal override void OnTick()
    {
        foreach (var room in _rooms.Values.Where(room => !room.HasEnded))
        {
            var isWaitedFor = room.StartPush == null && Now > StartOf(room) + LoadingGraceSeconds && room.Present.Any(seat => seat.IsReady);
            foreach (var seat in room.Present.Where(seat => seat.Finish == null && (Now - seat.AbsentSince > AbsenceSeconds || (isWaitedFor && !seat.IsReady))).ToList())
            {
                seat.IsDropped = true;
                seat.SettleBoostPoints(isReturned: room.StartPush == null);
                seat.Connection?.Cut();
                room.Push(new LSWSMemberDelPush { DelPlayerIdList = { seat.Player.Id } });
            }

            Advance(room);
        }

        foreach (var room in _rooms.Values.Where(room => room.HasEnded && room.Seats.TrueForAll(seat => Now - seat.AbsentSince > EmptyRoomSeconds)))
        {
            GiveUpResults(room.Seats);
            _rooms.Remove(room.Id);
        }
    }

    /// <summary>A result that nobody has fetched has cost nothing, and brings nothing to a request that comes too late.</summary>
    private static void GiveUpResults(IEnumerable<LiveSeat> seats)
    {
        foreach (var seat in seats.Where(seat => seat is { Finish: not null, Result: null }))
        {
            seat.SettleBoostPoints(isReturned: true);
            seat.Result = new() { LiveResultResult = LiveResultResult.ErrInvalid };
        }
    }

    private long StartOf(LiveRoom room) => room.CreatedAt + Tables.Int("MATCHING_ROOM_DIFFICULTY_WAIT_TIME");

    private void Advance(LiveRoom room)
    {
        if (!room.IsClosed && room.Present.All(seat => seat.State == RoomEntryState.Finish))
        {
            room.IsClosed = true;
            room.Push(new LSWSRoomEntryClosePush { CostumeChangePlayerId = room.Present.FirstOrDefault()?.Player.Id ?? 0 });
        }

        if (room.StartPush == null && room.Present.All(seat => seat.IsReady))
        {
            room.Push(room.StartPush = new LSWSLiveStartPush { CountDownEndDt = Now + CountDownSeconds });
        }

        if (!room.HasEnded && room.Present.All(seat => seat.Finish != null))
        {
            room.HasEnded = true;
            room.Push(new LSWSLiveFinishPush());
        }
    }

    /// <summary>Gives a seat its connection, and repeats the push that it may have missed without one.</summary>
    private static void Attach(LiveRoom room, LiveSeat seat, Connection connection)
    {
        if (seat.Connection == connection)
        {
            return;
        }

        (seat.Connection, seat.AbsentSince) = (connection, null);
        if ((room.HasEnded ? new LSWSLiveFinishPush() : (IMessage?)room.StartPush) is { } missed)
        {
            connection.Push(missed);
        }
    }
}
