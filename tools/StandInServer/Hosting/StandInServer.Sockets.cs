/*
 * Carries each WebSocket from its acceptance to its end. A loop reads one frame after another and
 * handles it inside Edit, while SendAllAsync writes out the connection's frames beside it. What a
 * handler answers or pushes goes into the shared _outbox first, which leaves once the players are
 * kept. When the reading stops, Disconnect takes the connection from the list, ends its sending
 * and tells the groups, and the socket is given up after that.
 */
using System.Net.WebSockets;
using Microsoft.AspNetCore.Http;

namespace Tempolane.StandIn;

// The sockets: one message per binary frame, handled in the order of arrival.
public sealed partial class StandInServer
{
    private readonly List<Connection> _connections = [];

    /// <summary>The open connections that have named their player.</summary>
    public List<Connection> Connections(SocketProtocol protocol)
    {
        lock (_gate)
        {
            return _connections.FindAll(connection => connection.Protocol == protocol && connection.Player != null);
        }
    }

    /// <summary>The messages of all connections that a player has now; null for a stranger.</summary>
    public (int Handled, int Sent)? TrafficOf(long playerId)
    {
        lock (_gate)
        {
            var (handled, sent) = (0, 0);
            foreach (var connection in _connections)
            {
                // A cut connection stays in the list until its loop has run Disconnect, so it is
                // left out here. A known player without connections gets (0, 0).
                if (connection.Player?.Id == playerId && !connection.IsCut)
                {
                    (handled, sent) = (handled + connection.Handled, sent + connection.Sent);
                }
            }

            return Players.Find(playerId) == null ? null : (handled, sent);
        }
    }

    private async Task ServeSocketAsync(HttpContext context, SocketProtocol protocol)
    {
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var connection = new Connection(protocol, _outbox, socket.Abort);
        Edit(() => _connections.Add(connection));
        var sending = SendAllAsync(socket, connection);
        try
        {
            while (await ReceiveFrameAsync(socket) is { } frame)
            {
                Edit(() => HandleFrame(connection, frame));
            }
        }
        catch (Exception failure) when (IsDisconnect(failure))
        {
            // The client is gone; the groups hear of it below.
        }

        Edit(() => Disconnect(connection));
        // The socket is disposed on return, so the sender has to finish first. It can, because
        // Disconnect has completed the connection.
        await sending;
    }

    private void HandleFrame(Connection connection, byte[] frame)
    {
        connection.Handled++;
        try
        {
            var request = connection.Protocol.Unpack(frame);
            var header = (IMessage)Routes.HeaderOf(request).Accessor.GetValue(request);
            var playerId = (long)header.Descriptor.FindFieldByName("playerId").Accessor.GetValue(header);
            // An unknown player throws before the assignment: the connection keeps the player it
            // had, the failure is logged below and the loop goes on reading.
            connection.Player = Players.Find(playerId) ?? throw new InvalidDataException($"{request.Descriptor.Name} names the unknown player {playerId}");
            var fault = Receive(request);
            if (fault is null or Fault.LoseResponse or Fault.DelayResponse)
            {
                // The response goes out before what was pushed meanwhile.
                var place = _outbox.Count;
                var response = Replacement(request) ?? _routes.Handle(connection, request);
                if (fault != null)
                {
                    // The request has counted, but its sender hears nothing: pushes queued for
                    // this connection go as well, those for others stay.
                    _outbox.RemoveAll(message => message.Connection == connection);
                }
                else if (response != null)
                {
                    // With two frames waiting, place is 2. If the handler pushes two more, they
                    // sit at 2 and 3; the response takes 2 and moves them to 3 and 4.
                    _outbox.Insert(place, (connection, connection.Protocol.Pack(response)));
                }
            }

            if (fault is Fault.Cut or Fault.LoseResponse)
            {
                connection.Cut();
            }
        }
        catch (Exception failure)
        {
            LogError($"A message on the {connection.Protocol.Path} socket failed: {failure}");
        }
    }

    private void Disconnect(Connection connection)
    {
        _connections.Remove(connection);
        connection.Complete();
        try
        {
            if (connection.Player != null)
            {
                Notify(group => group.OnDisconnected(connection));
            }
        }
        catch (Exception failure)
        {
            LogError($"Closing the {connection.Protocol.Path} socket failed: {failure}");
        }
    }

    /// <summary>Null once the client has closed the socket.</summary>
    private static async Task<byte[]?> ReceiveFrameAsync(WebSocket socket)
    {
        using var frame = new MemoryStream();
        var buffer = new byte[4096];
        while (true)
        {
            var piece = await socket.ReceiveAsync(buffer, CancellationToken.None);
            // A long message comes in pieces: 10,000 bytes need at least three reads of up to
            // 4,096. An empty message gives an empty array, and only a close gives null.
            frame.Write(buffer, 0, piece.Count);
            if (piece.EndOfMessage)
            {
                return piece.MessageType == WebSocketMessageType.Close ? null : frame.ToArray();
            }
        }
    }

    private static async Task SendAllAsync(WebSocket socket, Connection connection)
    {
        try
        {
            await foreach (var frame in connection.Sending.ReadAllAsync())
            {
                await socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None);
            }

            // Comes after the last queued frame and does not wait for the client's own close,
            // which is the reading loop's to receive.
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", CancellationToken.None);
        }
        catch (Exception failure) when (IsDisconnect(failure))
        {
            // The receiving side notices the same loss.
        }
    }

    private static bool IsDisconnect(Exception failure) => failure is WebSocketException or IOException or OperationCanceledException or ObjectDisposedException;
}
