using PBAApiPlayLog;
using Vay.Network;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The player's statistics.</summary>
public sealed partial class ZRNPlayLogSceneController : UIMenuControllerBase
{
    public static async Task<PBAApiPlayLogResp?> GetPlayLogInfoAsync(CancellationToken cancellationToken) =>
        await GameHttp.I.Send(new PBAApiPlayLogReq { PlayerId = PlayerController.PlayerId }) is { Succeeded: true } result && !cancellationToken.IsCancellationRequested ? result.Resp : null;

    public Task SetupAsync(PBAApiPlayLogResp? response) => Task.CompletedTask;
}
