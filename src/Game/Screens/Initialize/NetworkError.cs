namespace Vay;

/// <summary>Which step of a chain of requests failed. Given back, not thrown.</summary>
public sealed class NetworkError : Exception
{
    public NetworkError(int errorCode) : base($"The step {(Code)errorCode} failed") => ErrorCode = errorCode;

    public NetworkError(Code errorCode) : this((int)errorCode) { }

    public enum Code
    {
        Unspecific,
        AccessPoint,
        Login,
        PlayerNoticeTokenSet,
        PurchaseInit,
        PlayerParam,
        PlayerAssets,
        PlayerAssetsUpdate,
        FollowList,
        BlockList,
    }

    public int ErrorCode { get; set; }
}
