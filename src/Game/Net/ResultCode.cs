namespace Vay.Network;

/// <summary>How an exchange with a server ended.</summary>
public enum ResultCode
{
    UnknownError = 0,
    Success = 1,
    HttpError = 2,
    ProtobufError = 3,
    TimeoutError = 4,

    /// <summary>The server answered, and refused.</summary>
    ServerError = 5,
}
