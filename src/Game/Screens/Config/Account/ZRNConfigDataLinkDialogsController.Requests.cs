/*
 * Runs the sign-in and the server requests of the link flow. Requests go through SendAsync, which
 * gives the response, or null after a failure, so callers only have to stop on null. The order
 * matters: the state from the prepare step and the code from the sign-in both go into the
 * authentication, whose response carries the platform id that is registered afterwards. Removal is
 * the exception, since DoReleaseFlowAsync chooses the text for its refusals itself.
 */
using PBAApiPlatformReg;
using PBAApiPlatformRemove;
using PBApiPlatformAuth;
using PBApiPlatformAuthPrep;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The sign-in and the requests. Each shows its own refusal; a failed transfer is shown by the shared network dialog.</summary>
public sealed partial class ZRNConfigDataLinkDialogsController
{
    private const string InvalidText = "TXT_GEN@CommonResponseCode_ErrInvalid";
    private const string SignInFailedText = "TXT_UI@platform_login_error";
    private const string NotLinkedText = "TXT_UI@platform_saved_not_platform";

    private Task<PBApiPlatformAuthPrepResp?> RequestPlatformAuthPrepareAsync() =>
        SendAsync(new PBApiPlatformAuthPrepReq(), [0], response => response.PlatformAuthPrepResult == PlatformAuthPrepResult.Success ? null : InvalidText);

    /// <summary>The code by which the server knows the platform account; null when the sign-in failed.</summary>
    private async Task<string?> DoPlatformSignInAsync()
    {
        string? code;
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            // The guard covers only the sign-in. Its scope ends before the error dialog below
            // opens, because that dialog waits for the player to close it.
            code = await GooglePlayGamesManager.SignInAsync(DestroyToken);
        }

        // An empty code counts as a failure just like null. If the controller was destroyed
        // meanwhile, the token check in ShowAsync ends the run instead of opening a dialog.
        if (string.IsNullOrEmpty(code) || !this.IsAlive())
        {
            await OpenErrorDialogAsync(SignInFailedText);
            return null;
        }

        return code;
    }

    private Task<PBApiPlatformAuthResp?> RequestPlatformAuthAsync(string codeCSRF, string appleCode, string googleCode) =>
        SendAsync(new PBApiPlatformAuthReq { State = codeCSRF, IdToken = appleCode, AuthCode = googleCode }, [0, 2], response => response.PlatformAuthResult switch
        {
            PlatformAuthResult.Success => null,
            PlatformAuthResult.ErrAuth => SignInFailedText,
            _ => InvalidText,
        });

    private async Task<bool> SavePlatformDataAsync(string platformId) =>
        await SendAsync(new PBAApiPlatformRegReq { PlatformId = platformId }, [0, 2], response => response.PlatformRegResult switch
        {
            PlatformRegResult.Success => null,
            PlatformRegResult.ErrRegist => "TXT_UI@platform_saved_account",
            _ => InvalidText,
        }) != null;

    /// <summary>
    /// No refusal is reported through errorOf, because DoReleaseFlowAsync needs the result itself
    /// to choose between success and three texts. A null response becomes ErrInvalid and so takes
    /// the default branch there.
    /// </summary>
    private async Task<PlatformRemoveResult> RequestReleaseSavePlatformDataAsync() =>
        (await SendAsync(new PBAApiPlatformRemoveReq(), [0, 2, 3], _ => null))?.PlatformRemoveResult ?? PlatformRemoveResult.ErrInvalid;

    /// <summary>
    /// The inner await gets the result, the switch starts the matching task and the outer await
    /// waits for it. The run therefore lasts until the result or error dialog is closed, and OnOk
    /// drops presses until then.
    /// </summary>
    private async Task DoReleaseFlowAsync(Component parent, BaseDialog dialogToClose) => await (await RequestReleaseSavePlatformDataAsync() switch
    {
        PlatformRemoveResult.Success => SavePlatformComplete(isRegister: false, parent, dialogToClose),
        PlatformRemoveResult.ErrNotRegist => OpenErrorDialogAsync(NotLinkedText),
        PlatformRemoveResult.ErrRemoved => OpenErrorDialogAsync("TXT_UI@platform_saved_removed"),
        _ => OpenErrorDialogAsync(InvalidText),
    });

    /// <param name="errorOf">The text id of a response's refusal; null for a success.</param>
    private async Task<T?> SendAsync<T>(IApiRequest<T> request, int[] handled, Func<T, string?> errorOf) where T : class, Google.Protobuf.IMessage<T>, new()
    {
        var result = await GameHttp.I.Send(request, handled, DestroyToken);
        if (!result.Succeeded)
        {
            return null;
        }

        // Resp is read only after Succeeded was checked. The refusal dialog is awaited, so the
        // caller gets its null once the player has closed it.
        if (errorOf(result.Resp!) is { } error)
        {
            await OpenErrorDialogAsync(error);
            return null;
        }

        return result.Resp;
    }
}
