using System.Diagnostics.CodeAnalysis;
using Google.Protobuf;

namespace Vay.Network;

/// <summary>How a socket's request ended. A refused one has its answer too.</summary>
public abstract class SocketResult<THeader, TResponse>
    where THeader : class, IMessage
    where TResponse : class, IMessage
{
    private protected SocketResult(WebSocketResult exchange)
    {
        Code = exchange.Code;
        Resp = exchange.Data as TResponse;
        Header = Resp == null ? null : (THeader?)SocketAnswer.Header(Resp);
    }

    public ResultCode Code { get; }

    public THeader? Header { get; }

    public TResponse? Resp { get; }

    /// <summary>The answer came, and neither its header nor its result refuses the request.</summary>
    [MemberNotNullWhen(true, nameof(Resp), nameof(Header))]
    public bool Succeeded => Code == ResultCode.Success && Header != null && Resp != null;

    public override string ToString() => $"code={Code}, header={Header}, resp={Resp}";
}

public sealed class HomeResult<TResponse>(WebSocketResult exchange) : SocketResult<HSCommon.RespHeader, TResponse>(exchange)
    where TResponse : class, IMessage;

public sealed class MatchingResult<TResponse>(WebSocketResult exchange) : SocketResult<MSCommon.RespHeader, TResponse>(exchange)
    where TResponse : class, IMessage;

public sealed class LiveResult<TResponse>(WebSocketResult exchange) : SocketResult<LSCommon.RespHeader, TResponse>(exchange)
    where TResponse : class, IMessage
{
    /// <summary>For the caller's own use; the socket leaves it at 0.</summary>
    public int ApiResult { get; set; }
}
