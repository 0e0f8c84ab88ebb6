using PBAApiFollowFavorite;
using PBAApiFollowReg;
using PBCommonFollow;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>How the social screens send requests and report refusals.</summary>
internal static class SocialApi
{
    public const string InformationTitle = "TXT_UI@General_Title_Information";
    public const string ConfirmTitle = "TXT_UI@General_Title_Confirm";
    public const string CloseLabel = "TXT_UI@General_CloseButton";

    public static InputGuard GlobalGuard => GlobalCanvasManager.Instance!.InputGuard;

    /// <summary>Returns the response, or null after a failure that the player has already been told about.</summary>
    /// <param name="guard">Raised while the request runs.</param>
    /// <param name="handled">The result codes that the caller reports itself.</param>
    public static async Task<T?> SendAsync<T>(Component owner, InputGuard? guard, IApiRequest<T> request, params int[] handled) where T : class, Google.Protobuf.IMessage<T>, new()
    {
        using var scope = guard?.Auto();
        return await SendAsync(request, owner.DestroyToken, handled);
    }

    /// <summary>Returns null after a failure.</summary>
    public static async Task<T?> SendAsync<T>(IApiRequest<T> request, CancellationToken token, params int[] handled) where T : class, Google.Protobuf.IMessage<T>, new() =>
        await GameHttp.I.Send(request, handled, token) is { Succeeded: true } result ? result.Resp : null;

    /// <summary>Returns null after a refusal that the player has already been told about.</summary>
    public static async Task<FollowInfo?> FollowAsync(Component owner, InputGuard guard, long playerId)
    {
        var response = await SendAsync(owner, guard, new PBAApiFollowRegReq { FollowPlayerId = playerId }, 2, 3);
        if (!IsAccepted((int?)response?.FollowRegResult, "TXT_UI@Profile_ErrorFollowReg_Registed", "TXT_UI@Profile_ErrorFollowReg_FollowCount"))
        {
            return null;
        }

        var info = response!.FollowInfo ?? new() { PlayerId = playerId, IsFollow = true };
        PlayerController.Player.PlayerInfoUseCase.AddNewestFollow(info);
        return info;
    }

    /// <summary>True for result 1. Results from 2 on show their text.</summary>
    public static bool IsAccepted(int? result, params string[] errorIds)
    {
        if (result != null && errorIds.ElementAtOrDefault(result.Value - 2) is { } errorId)
        {
            ShowNotice(errorId, InformationTitle);
        }

        return result == 1;
    }

    public static ResizableCommonDialog ShowNotice(string messageId, string? titleId = null, string buttonId = CloseLabel) =>
        NewDialogManager.I.OpenEmergencyDialog().SetButton1(titleId == null ? "" : MasterManager.GetText(titleId), MasterManager.GetText(messageId), MasterManager.GetText(buttonId));

    /// <summary>Opens a small dialog on the overlay layer, and lowers the global guard once it is open.</summary>
    public static ResizableCommonDialog ShowMessage(Component owner, string? titleId, string messageId, CommonDialogSize size = CommonDialogSize.Small)
    {
        var dialog = NewDialogManager.I.OpenCommonDialog(size, owner.Object)
            .SetButton1(titleId == null ? "" : MasterManager.GetText(titleId), MasterManager.GetText(messageId), MasterManager.GetText(CloseLabel));
        dialog.OnOpenEnd.Subscribe(_ => GlobalGuard.Deactivate()).AddTo(owner);
        return dialog;
    }

    public static string FavoriteErrorId(FollowFavoriteResult result, bool isFavorite) =>
        result == FollowFavoriteResult.ErrNotFollow ? "TXT_UI@General_FollowFavoriteError_NotFollow"
        : isFavorite ? "TXT_UI@General_FollowFavoriteError_AlreadyFavorited" : "TXT_UI@General_FollowFavoriteError_AlreadyRemoved";

    /// <summary>Loads a sub-scene beside the main scene under the global guard. Returns null when it did not load.</summary>
    public static async Task<T?> OpenSceneAsync<T>(string sceneKey, Gpf.SceneEntryParamBase? entryParam = null) where T : Gpf.SceneBase
    {
        using var scope = GlobalGuard.Auto();
        return await SceneSystem.Instance!.LoadOverMainSceneAsync<T>(sceneKey, entryParam ?? new VaySceneEntryParamBase());
    }
}
