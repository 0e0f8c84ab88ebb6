using Google.Protobuf;
using LSCommon;

namespace Vay.Network;

/// <summary>Carries one live that is played together, from entering the room to the likes after the result.</summary>
public sealed partial class LiveWebSocket : CommonWebSocket<LiveWebSocket>
{
    /// <summary>Goes with every request: who asks, and in which room.</summary>
    public ReqHeader ReqHeader { get; set; } = new();

    /// <summary>The matching server's value on purpose: with its own, lost requests would be repeated and block the reconnection behind them.</summary>
    public override int ServerType { get; set; } = (int)PBCommon.ServerType.Ms;

    /// <summary>Sends a request and waits for its answer.</summary>
    /// <param name="request">Filled but for its header.</param>
    /// <param name="ignore">Results that the caller handles itself: they count as a success.</param>
    /// <param name="cancellationToken">Ends the wait, and nobody hears of the answer any more.</param>
    public async Task<LiveResult<TResponse>> Send<TResponse>(ILiveRequest<TResponse> request, IReadOnlyCollection<int>? ignore = null, CancellationToken cancellationToken = default)
        where TResponse : class, IMessage<TResponse>, new()
    {
        request.ReqHeader = ReqHeader;
        return new(await _Send<TResponse>(IdOf<LSWebSockMsgId>(request), request, ignore, cancellationToken));
    }

    /// <summary>Sends a message that has no answer.</summary>
    public Task<ResultCode> Send(ILiveReport report)
    {
        report.ReqHeader = ReqHeader;
        return _Report(IdOf<LSWebSockMsgId>(report), report);
    }

    public override string MsgId2String(int msgId) => ((LSWebSockMsgId)msgId).ToString();

    private protected override IMessage Pack(int msgId, ByteString body) => new CommonPacket { MsgId = (LSWebSockMsgId)msgId, ByteData = body };

    private protected override (int MsgId, ByteString Body) Unpack(byte[] frame)
    {
        var packet = CommonPacket.Parser.ParseFrom(frame);
        return ((int)packet.MsgId, packet.ByteData);
    }
}
