using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>The messages of one game's open sockets, as the game has counted them. All zero without any.</summary>
public readonly record struct SocketTraffic(long PlayerId, int Written, int Received)
{
    public static SocketTraffic OfThisGame => default(SocketTraffic)
        .Plus(HomeWebSocket.I?.ReqHeader.PlayerId, HomeWebSocket.I?.Traffic)
        .Plus(MatchingWebSocket.I?.ReqHeader.PlayerId, MatchingWebSocket.I?.Traffic)
        .Plus(LiveWebSocket.I?.ReqHeader.PlayerId, LiveWebSocket.I?.Traffic);

    private SocketTraffic Plus(long? playerId, (int Written, int Received)? socket) =>
        socket is { Written: > 0 } counts ? new(playerId!.Value, Written + counts.Written, Received + counts.Received) : this;
}
