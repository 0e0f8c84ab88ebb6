using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Net.WebSockets;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>The connection: opening, receiving, closing, and what follows from a loss. Every connection is cleared away by the loop that served it.</summary>
[SuppressMessage("Design", "CA1001", Justification = "The receive loop disposes the socket when it ends.")]
public abstract partial class CommonWebSocket<T>
{
    internal const int MostWaitingMessages = 256;

    private readonly Queue<byte[]> _received = new();

    /// <summary>What has been read and not yet handed on. While there is no room nothing more is read, and the server has to wait.</summary>
    private readonly SemaphoreSlim _room = new(MostWaitingMessages);
    private ClientWebSocket? _connection;
    private (int Written, int Received) _traffic;

    /// <summary>The messages of the present connection. Compared with the server's count, it tells whether one is on its way.</summary>
    internal (int Written, int Received) Traffic => _connection == null ? default : _traffic;

    /// <summary>The last connection that was begun; completes when it stands or has failed.</summary>
    internal Task? Connecting { get; private set; }

    /// <summary>What the handlers of the last lost connection do about it; completed when they are done.</summary>
    internal Task Recovery { get; private set; } = Task.CompletedTask;

    /// <summary>Closes the connection. With <paramref name="reconnected"/> it counts as lost and opens again where the settings say so.</summary>
    public async Task Close(string reasonMessage, bool reconnected)
    {
        IsActive = reconnected;
        if (_connection is not { } connection)
        {
            return;
        }

        _connection = null;
        var wasOpen = connection.State is not (WebSocketState.None or WebSocketState.Connecting);
        await SayFarewell(connection, WebSocketCloseStatus.NormalClosure, $"closed by client. Reason: {reasonMessage}");
        connection.Dispose();
        if (reconnected && wasOpen)
        {
            await ReportLoss();
        }
    }

    private async Task<bool> Open(WebSocketSetting setting)
    {
        var connection = _connection = new ClientWebSocket();
        _traffic = default;
        try
        {
            connection.Options.KeepAliveInterval = setting.KeepAliveInterval;
            connection.Options.KeepAliveTimeout = setting.KeepAliveTimeout;
            connection.Options.Cookies = new CookieContainer();
            using var limit = new CancellationTokenSource(setting.ConnectTimeout);
            await (Connecting = connection.ConnectAsync(ServerAddress.Socket(setting.Uri), limit.Token));
        }
        catch (Exception failure)
        {
            Log.Once(LogLevel.Warning, $"{Name} cannot connect yet: {failure.Message}");
            connection.Dispose();
            if (_connection == connection)
            {
                _connection = null;
            }

            return false;
        }

        if (_connection != connection)
        {
            return false;
        }

        Receive(connection, setting.ReceiveBufferSize).Forget();
        foreach (var handler in Delegate.EnumerateInvocationList(OnConnect))
        {
            try
            {
                handler();
            }
            catch (Exception failure)
            {
                Log.Error($"{Name}: a handler of the new connection failed", failure);
            }
        }

        return true;
    }

    private async Task Receive(ClientWebSocket connection, int limit)
    {
        try
        {
            await ReceiveAll(connection, new byte[limit], Loop.Current);
        }
        catch (Exception failure) when (failure is WebSocketException or OperationCanceledException or ObjectDisposedException or InvalidOperationException)
        {
            Log.Info($"{Name}: {failure.Message}");
        }

        await ClearAway(connection);
    }

    /// <summary>Goes on beside the frames. Each hands on only what had arrived before it began: a request's answer never comes in the frame that sends it.</summary>
    private async Task ReceiveAll(ClientWebSocket connection, byte[] buffer, Loop frames)
    {
        while (await ReceiveOne(connection, buffer, frames).ConfigureAwait(false))
        {
        }
    }

    /// <summary>Receives one message, in whatever pieces it comes; false when it was the last.</summary>
    private async Task<bool> ReceiveOne(ClientWebSocket connection, byte[] buffer, Loop frames)
    {
        var message = new ArrayBufferWriter<byte>();
        ValueWebSocketReceiveResult piece;
        do
        {
            piece = await connection.ReceiveAsync(buffer.AsMemory(), CancellationToken.None).ConfigureAwait(false);
            if (piece.MessageType == WebSocketMessageType.Close)
            {
                await SayFarewell(connection, WebSocketCloseStatus.NormalClosure, "closed by server.");
                return false;
            }

            if (message.WrittenCount + piece.Count >= buffer.Length)
            {
                await SayFarewell(connection, WebSocketCloseStatus.InvalidPayloadData, $"That's too long.: max={buffer.Length}");
                return false;
            }

            message.Write(buffer.AsSpan(0, piece.Count));
        }
        while (!piece.EndOfMessage);

        if (piece.MessageType == WebSocketMessageType.Binary && message.WrittenCount > 0 && _connection == connection)
        {
            var frame = message.WrittenSpan.ToArray();
            await _room.WaitAsync().ConfigureAwait(false);
            frames.Post(() => Take(connection, frame));
            _traffic.Received++;
        }

        return true;
    }

    private void Take(ClientWebSocket connection, byte[] frame)
    {
        if (_connection == connection)
        {
            _received.Enqueue(frame);
        }
        else
        {
            _room.Release();
        }
    }

    private async Task ClearAway(ClientWebSocket connection)
    {
        var lost = _connection == connection;
        connection.Dispose();
        FailAttempt(connection, lost);
        if (lost)
        {
            _connection = null;
            await ReportLoss();
        }
    }

    private async Task ReportLoss()
    {
        if (!IsActive)
        {
            return;
        }

        IsActive = false;
        await (Recovery = Task.WhenAll(OnDisConnect.GetInvocationList().Select(handler => Hear((Func<Task>)handler))));

        // A handler may have sent a request, which made the socket active again.
        IsActive |= _setting!.ReConnectOnDisconnect && this.IsAlive();
    }

    private async Task Hear(Func<Task> handler)
    {
        try
        {
            await handler();
        }
        catch (OperationCanceledException)
        {
            // The screen that told of the loss has gone, as when the game is closed.
        }
        catch (Exception failure)
        {
            Log.Error($"{Name}: a handler of the lost connection failed", failure);
        }
    }

    /// <summary>Closes politely, but never waits long for a server that doesn't answer.</summary>
    private static async Task SayFarewell(ClientWebSocket connection, WebSocketCloseStatus status, string reason)
    {
        try
        {
            using var limit = new CancellationTokenSource(WebSocketSetting.FarewellPatience);
            await connection.CloseAsync(status, reason, limit.Token);
        }
        catch (Exception failure) when (failure is WebSocketException or OperationCanceledException or ObjectDisposedException or InvalidOperationException)
        {
            // It is gone already, which is all that was wanted.
        }
    }
}
