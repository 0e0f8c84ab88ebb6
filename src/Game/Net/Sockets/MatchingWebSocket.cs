using Google.Protobuf;
using MSCommon;

namespace Vay.Network;

/// <summary>Finds the players and the room for a live that is played together.</summary>
public sealed partial class MatchingWebSocket : CommonWebSocket<MatchingWebSocket>
{
    private readonly MSHealthCheck.MSWSHealthCheckReq _healthCheck = new();

    /// <summary>Goes with every request: who asks, and for which kind of live.</summary>
    public ReqHeader ReqHeader { get; set; } = new();

    public override int ServerType { get; set; } = (int)PBCommon.ServerType.Ms;

    /// <summary>Sends a request and waits for its answer.</summary>
    /// <param name="request">Filled but for its header.</param>
    /// <param name="ignore">Results that the caller handles itself: they count as a success.</param>
    /// <param name="cancellationToken">Ends the wait, and nobody hears of the answer any more.</param>
    public async Task<MatchingResult<TResponse>> Send<TResponse>(IMatchingRequest<TResponse> request, IReadOnlyCollection<int>? ignore = null, CancellationToken cancellationToken = default)
        where TResponse : class, IMessage<TResponse>, new()
    {
        request.ReqHeader = ReqHeader;
        return new(await _Send<TResponse>(IdOf<MSWebSockMsgId>(request), request, ignore, cancellationToken));
    }

    public override string MsgId2String(int msgId) => ((MSWebSockMsgId)msgId).ToString();

    protected override Task SendHealthCheck() => Send(_healthCheck);

    private protected override IMessage Pack(int msgId, ByteString body) => new CommonPacket { MsgId = (MSWebSockMsgId)msgId, ByteData = body };

    private protected override (int MsgId, ByteString Body) Unpack(byte[] frame)
    {
        var packet = CommonPacket.Parser.ParseFrom(frame);
        return ((int)packet.MsgId, packet.ByteData);
    }
}
