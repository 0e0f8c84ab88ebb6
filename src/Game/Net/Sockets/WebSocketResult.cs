using Google.Protobuf;

namespace Vay.Network;

/// <summary>How one exchange over a socket ended.</summary>
public sealed class WebSocketResult
{
    public ResultCode Code { get; init; }

    /// <summary>The answer, also of a refused request.</summary>
    public IMessage? Data { get; init; }

    public bool Succeeded => Code == ResultCode.Success;
}
