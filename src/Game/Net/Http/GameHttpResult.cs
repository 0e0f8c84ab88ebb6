using System.Diagnostics.CodeAnalysis;
using PBCommon;

namespace Vay.Network;

/// <summary>How a call of the game API ended. A refused call has its answer too.</summary>
public sealed class GameHttpResult<TResponse> where TResponse : class
{
    public ResultCode Code { get; init; }

    /// <summary>The server's verdict on the call as a whole; 0 when no answer was read.</summary>
    public CommonResponseCode ResponseCode { get; init; }

    public TResponse? Resp { get; init; }

    [MemberNotNullWhen(true, nameof(Resp))]
    public bool Succeeded => Code == ResultCode.Success && ResponseCode == CommonResponseCode.Success && Resp != null;

    public override string ToString() => $"code={Code}, ResponseCode={ResponseCode}, resp={Resp}";
}
