using System.Net.WebSockets;
using Google.Protobuf;
using HSCommon;
using Tempolane.StandIn;

namespace Tempolane.Tests.Net;

/// <summary>Another player on the home socket, without a game. Disposing it drops the connection as a killed process would.</summary>
public sealed class SocketPlayer : IDisposable
{
    private readonly ClientWebSocket _socket = new();
    private readonly StandInServer _server;

    public SocketPlayer(StandInServer server, int index = 0)
    {
        _server = server;
        Account = server.Players.MadeUp.ElementAt(index);
        Task.Run(() => _socket.ConnectAsync(new Uri(server.SocketAddress(SocketProtocol.Home)), default)).GetAwaiter().GetResult();
        Send(new HSTeamEntry.HSWSTeamEntryReq());
    }

    public ServerPlayer Account { get; }

    /// <summary>Opens and enters a private room, and returns its number.</summary>
    public int OpenRoom()
    {
        var number = 0;
        _server.Edit(() => number = _server.Group<HomeEndpoints>().Create(Account, new()).TeamNo);
        Send(new HSTeamEntry.HSWSTeamEntryReq { TeamNo = number });
        return number;
    }

    /// <summary>Returns when the server has handled the request.</summary>
    public void Send<TRequest>(TRequest request) where TRequest : IMessage
    {
        request.Descriptor.FindFieldByNumber(1).Accessor.SetValue(request, new ReqHeader { PlayerId = Account.Id });
        var packet = new CommonPacket { MsgId = Enum.Parse<HSWebSockMsgId>(request.Descriptor.Name, ignoreCase: true), ByteData = request.ToByteString() };
        var before = _server.Received<TRequest>().Count;
        Task.Run(() => _socket.SendAsync(packet.ToByteArray(), WebSocketMessageType.Binary, endOfMessage: true, default)).GetAwaiter().GetResult();
        Assert.True(SpinWait.SpinUntil(() => _server.Received<TRequest>().Count > before, TimeSpan.FromMinutes(1)));
    }

    /// <summary>Returns when the server has noticed.</summary>
    public void Dispose()
    {
        _socket.Abort();
        _socket.Dispose();
        SpinWait.SpinUntil(() => _server.TrafficOf(Account.Id) == (0, 0), TimeSpan.FromMinutes(1));
    }
}
