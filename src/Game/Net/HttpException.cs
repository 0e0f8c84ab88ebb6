namespace Vay.Network;

/// <summary>Carries the failure of one attempt to whoever decides what follows.</summary>
public sealed class HttpException(ResultCode resultCode, string message) : Exception(message)
{
    public ResultCode ResultCode { get; } = resultCode;
}
