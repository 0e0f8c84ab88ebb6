using System.Collections.Concurrent;
using System.Net.WebSockets;
using Google.Protobuf;

namespace Tempolane.Tests.Net;

/// <summary>Answers on the sockets of a <see cref="LocalServer"/> by a script: what comes in, and the frames that go back.</summary>
internal sealed class RoomServer
{
    private readonly LocalServer _server;
    private readonly Func<byte[], IEnumerable<IMessage>> _answer;
    private readonly ConcurrentQueue<WebSocket> _open = new();

    public RoomServer(LocalServer server, Func<byte[], IEnumerable<IMessage>> answer)
    {
        _server = server;
        _answer = answer;

        // Not on the thread pool, where it would take a thread from the game for as long as it waits.
        new Thread(Accept) { IsBackground = true }.Start();
    }

    /// <summary>Sends something unasked to everybody.</summary>
    public void Push(IMessage frame)
    {
        foreach (var socket in _open)
        {
            socket.SendAsync(frame.ToByteArray(), WebSocketMessageType.Binary, true, default).Wait(1000);
        }
    }

    private void Accept()
    {
        foreach (var socket in _server.Sockets.GetConsumingEnumerable())
        {
            _open.Enqueue(socket);
            _ = ServeAsync(socket);
        }
    }

    private async Task ServeAsync(WebSocket socket)
    {
        var buffer = new byte[8192];
        try
        {
            while (true)
            {
                var received = await socket.ReceiveAsync(buffer, default);
                if (received.MessageType == WebSocketMessageType.Close)
                {
                    await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", default);
                    return;
                }

                foreach (var frame in _answer(buffer[..received.Count]))
                {
                    await socket.SendAsync(frame.ToByteArray(), WebSocketMessageType.Binary, true, default);
                }
            }
        }
        catch (Exception failure) when (failure is WebSocketException or IOException or ObjectDisposedException)
        {
            // The game is gone.
        }
    }
}
