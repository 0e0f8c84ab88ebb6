/*
 * Wraps each server call of the support feature in a typed method that fills the request and
 * passes it to SocialApi.SendAsync with the caller's token. Registering and confirming identify
 * the other player by support code, removing by player id.
 */
using PBAApiSupportCodeIssuance;
using PBAApiSupportInfo;
using PBAApiSupportReg;
using PBAApiSupportRegConfirm;
using PBAApiSupportRemove;

namespace Vay.FriendSupportNet;

/// <summary>The requests of the support screen. Each returns null after a failure or a cancellation.</summary>
public static class ZRNFriendSupportReq
{
    public static Task<PBAApiSupportInfoResp?> GetSupportInfoReq(CancellationToken token) => SocialApi.SendAsync(new PBAApiSupportInfoReq(), token);

    public static Task<PBAApiSupportCodeIssuanceResp?> GetSupportIssuanceReq(CancellationToken token) => SocialApi.SendAsync(new PBAApiSupportCodeIssuanceReq(), token);

    public static Task<PBAApiSupportRegResp?> GetSupportReq(CancellationToken token, string code) => SocialApi.SendAsync(new PBAApiSupportRegReq { SupportCode = code }, token);

    public static Task<PBAApiSupportRemoveResp?> GetSupportRemoveReq(CancellationToken token, long playerId) =>
        SocialApi.SendAsync(new PBAApiSupportRemoveReq { SupportPlayerId = playerId }, token);

    /// <summary>
    /// Passes the numbers of ErrCode and ErrSelf along with the request. The code input dialog has
    /// a notice for each of these results, and can only show it when a response comes back instead
    /// of null.
    /// </summary>
    public static Task<PBAApiSupportRegConfirmResp?> GetSupportConfirmReq(CancellationToken token, string code) =>
        SocialApi.SendAsync(new PBAApiSupportRegConfirmReq { SupportCode = code }, token, (int)SupportRegConfirmResult.ErrCode, (int)SupportRegConfirmResult.ErrSelf);
}
