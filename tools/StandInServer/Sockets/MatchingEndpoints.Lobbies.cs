/*
 * Gathers joining players in lobbies and turns each complete lobby into a live room. Enqueue puts
 * a seat into the first lobby that takes it, or a new one, and runs OnTick at once; later ticks
 * check again, because waiting time and the players at home also decide whether a lobby is
 * complete. OnTick then removes the lobby, settles the song, opens the room and pushes its id and
 * address to those who waited.
 */
using MSRoomJoin;

namespace Tempolane.StandIn;

// Who waits for whom. A group waits for its members; free matching waits for the other players who are at home or may want to play again.
public sealed partial class MatchingEndpoints
{
    private const int ShortestWaitSeconds = 2;
    private const int LongestWaitSeconds = 15;

    private readonly Dictionary<long, long[]> _groups = [];
    private readonly List<Lobby> _lobbies = [];

    /// <summary>Announces players who will join together, and returns their live group id.</summary>
    public long Expect(IEnumerable<long> playerIds)
    {
        // Ids start at 1, because a LiveGroupId of 0 means free matching. Deriving them from the
        // count relies on groups never being removed.
        var id = _groups.Count + 1;
        _groups[id] = [.. playerIds];
        return id;
    }

    protected internal override void OnDisconnected(Connection connection)
    {
        _lobbies.ForEach(lobby => lobby.Waiting.RemoveAll(waiting => waiting.Connection == connection));
        // An empty lobby must not stay: it would be complete after the longest wait, and OnTick
        // reads its first player.
        _lobbies.RemoveAll(lobby => lobby.Waiting.Count == 0);
    }

    protected internal override void OnTick()
    {
        // FindAll returns a new list, so the loop may remove lobbies from _lobbies.
        foreach (var lobby in _lobbies.FindAll(IsComplete))
        {
            _lobbies.Remove(lobby);
            // A song asked for by name is played as it is. An automatic one is kept only if the
            // first waiting player has that vocal; otherwise one is drawn from that player's.
            var (songId, vocal) = lobby.Song is var song && (!song.IsAutoSong || lobby.Waiting[0].Seat.Player.Vocals.Contains((song.SongInfoId, song.VocalIndex)))
                ? (song.SongInfoId, song.VocalIndex) : lobby.Waiting[0].Seat.Player.DrawVocal();
            var room = Server.Group<LiveEndpoints>().OpenRoom(songId, vocal, lobby.Waiting.Select(waiting => waiting.Seat));
            var push = new MSWSRoomJoinPush { RoomId = room.Id, SongInfoId = room.SongId, VocalIndex = room.VocalIndex, LiveServerUrl = Server.SocketAddress(SocketProtocol.Live) };
            lobby.Waiting.ForEach(waiting => waiting.Connection.Push(push));
        }
    }

    private void Enqueue(Connection connection, LiveSeat seat)
    {
        var lobby = _lobbies.Find(lobby => lobby.Takes(seat));
        if (lobby == null)
        {
            _lobbies.Add(lobby = new Lobby(seat.Join.LiveGroupId, Now));
        }

        // Joining again replaces the player's earlier entry in this lobby, so nobody gets two
        // seats in one room.
        lobby.Waiting.RemoveAll(waiting => waiting.Seat.Player == seat.Player);
        lobby.Waiting.Add((connection, seat));
        OnTick();
    }

    private bool IsComplete(Lobby lobby)
    {
        var waited = Now - lobby.OpenedAt;
        // Any of these ends the wait at once. A solo lobby is therefore gone before Enqueue
        // returns, and nobody can join it.
        if (waited >= LongestWaitSeconds || lobby.Waiting.Count >= LiveRoom.Capacity || lobby.Waiting.Exists(waiting => waiting.Seat.Preparation.LiveType == LiveType.Solo))
        {
            return true;
        }

        var missing = Server.Group<HomeEndpoints>().Members.Where(member => !lobby.Waiting.Exists(waiting => waiting.Seat.Player == member.Player));
        // A group waits only for expected members who are still at home. A free lobby opened at
        // 100 stays open at 101; from 102 it is complete if everybody else at home is in a private
        // team and nobody at a result may still come.
        return _groups.TryGetValue(lobby.GroupId, out var expected)
            ? !missing.Any(member => expected.Contains(member.Player.Id))
            : waited >= ShortestWaitSeconds && missing.All(member => member.Team.IsPrivate)
                && !Server.Group<LiveEndpoints>().PlayersAtResult.Any(player => !lobby.Waiting.Exists(waiting => waiting.Seat.Player == player) && !IsInPrivateRoom(player));
    }

    /// <summary>From a private room no way leads back into free matching.</summary>
    private bool IsInPrivateRoom(ServerPlayer player) => Server.Group<HomeEndpoints>().Members.Any(member => member.Player == player && member.Team.IsPrivate);

    private sealed record Lobby(long GroupId, long OpenedAt)
    {
        public List<(Connection Connection, LiveSeat Seat)> Waiting { get; } = [];

        /// <summary>The first song that somebody asked for by name.</summary>
        public MSJoin.MSWSJoinReq Song => Waiting.Select(waiting => waiting.Seat.Join).OrderBy(join => join.IsAutoSong).First();

        /// <summary>
        /// Group members fit together whatever song they ask for. In free matching, a lobby for
        /// song 5 with vocal 1 takes automatic requests and the same pair, but not song 5 with
        /// vocal 2.
        /// </summary>
        public bool Takes(LiveSeat seat) => seat.Join.LiveGroupId == GroupId && seat.Preparation.LiveType != LiveType.Solo
            && (GroupId != 0 || seat.Join.IsAutoSong || Song.IsAutoSong || (Song.SongInfoId, Song.VocalIndex) == (seat.Join.SongInfoId, seat.Join.VocalIndex));
    }
}
