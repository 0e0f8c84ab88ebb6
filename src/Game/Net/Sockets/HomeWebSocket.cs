using Google.Protobuf;
using HSCommon;

namespace Vay.Network;

/// <summary>Carries the rooms of the home: who is there, what they say, and the song they choose together.</summary>
public sealed partial class HomeWebSocket : CommonWebSocket<HomeWebSocket>
{
    /// <summary>Goes with every request: who asks, and in which room.</summary>
    public ReqHeader ReqHeader { get; set; } = new();

    public override int ServerType { get; set; } = (int)PBCommon.ServerType.Hs;

    /// <summary>Sends a request and waits for its answer.</summary>
    /// <param name="request">Filled but for its header.</param>
    /// <param name="ignore">Results that the caller handles itself: they count as a success.</param>
    /// <param name="cancellationToken">Ends the wait, and nobody hears of the answer any more.</param>
    public async Task<HomeResult<TResponse>> Send<TResponse>(IHomeRequest<TResponse> request, IReadOnlyCollection<int>? ignore = null, CancellationToken cancellationToken = default)
        where TResponse : class, IMessage<TResponse>, new()
    {
        request.ReqHeader = ReqHeader;
        return new(await _Send<TResponse>(IdOf<HSWebSockMsgId>(request), request, ignore, cancellationToken));
    }

    /// <summary>Sends a message that has no answer.</summary>
    public Task<ResultCode> Send(IHomeReport report)
    {
        report.ReqHeader = ReqHeader;
        return _Report(IdOf<HSWebSockMsgId>(report), report);
    }

    public override string MsgId2String(int msgId) => ((HSWebSockMsgId)msgId).ToString();

    private protected override IMessage Pack(int msgId, ByteString body) => new CommonPacket { MsgId = (HSWebSockMsgId)msgId, ByteData = body };

    private protected override (int MsgId, ByteString Body) Unpack(byte[] frame)
    {
        var packet = CommonPacket.Parser.ParseFrom(frame);
        return ((int)packet.MsgId, packet.ByteData);
    }
}
