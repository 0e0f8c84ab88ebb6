using Google.Protobuf;

namespace Vay.Network;

/// <summary>The outcome of an HTTP exchange, with the packet that wrapped the answer.</summary>
public sealed record HttpResult<T>(ResultCode Code, T? CommonPacket, IMessage? Resp)
{
    public bool Succeeded => Code == ResultCode.Success;

    public bool Failed => !Succeeded;
}
