/*
 * Asks the server whether the account is linked to the platform and shapes the save group of the
 * Other tab from the answer. InitializePlatformSave wires the button at once, while the request
 * waits until the view is first active. Its answer goes into isSavePlatformOn, which the click
 * handler reads and only DoPlatformSaveSetting refreshes.
 */
using PBAApiPlatformStatus;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Whether the account is linked to the platform's game service. Online only.</summary>
public sealed partial class ZRNConfigOtherView
{
    [FromScene] private SceneObject _PlatformSaveNow;
    [FromScene] private UIButton _PlatformSaveButton_google;
    [FromScene(Optional = true)] private UIButton? _PlatformSaveButton_apple;
    [FromScene] private UITextPro _PlatformSaveButtonText;
    [FromScene] private SceneObject _PlatformSaveGroup;
    [FromScene] private ZRNConfigDataLinkDialogsController _dataLinkController;
    private bool isSavePlatformOn;

    /// <summary>
    /// A failed request counts as not linked; Resp is read only once Succeeded is true.
    /// </summary>
    public static async Task<bool> IsPlatformSaveSetting(CancellationToken cancellationToken)
    {
        var result = await GameHttp.I.Send(new PBAApiPlatformStatusReq(), cancellationToken: cancellationToken);
        return result.Succeeded && result.Resp!.IsPlatformReg;
    }

    public void InitializePlatformSave()
    {
        AskWhenShownAsync().Forget("Asking for the account's link");
        _PlatformSaveButton_apple?.SetActive(false);
        _PlatformSaveButton_google.SetActive(true);
        // The flag is read at the click, not here, so the dialogs get the latest answer.
        OnClick(_PlatformSaveButton_google, () => _dataLinkController.BeginDialogFlow(isSavePlatformOn, ZRNConfigDataLinkDialogsController.Mode.SaveOrRelease, this));
    }

    public async Task<bool> DoPlatformSaveSetting(CancellationToken cancellationToken)
    {
        isSavePlatformOn = await IsPlatformSaveSetting(cancellationToken);
        _PlatformSaveNow.SetActive(isSavePlatformOn);

        // A link from another device can be released anywhere, but not made without an account to sign in to.
        _PlatformSaveGroup.SetActive(isSavePlatformOn || OutsideServices.Current.HasSignIn);
        // The inner assignment keeps the id in TextId and hands the same id to SetTextById.
        _PlatformSaveButtonText.SetTextById(_PlatformSaveButtonText.TextId = isSavePlatformOn ? "TXT_UI@platform_save_button_release" : "TXT_UI@platform_save_button_auth");
        return isSavePlatformOn;
    }

    /// <summary>The other tabs need no server.</summary>
    private async Task AskWhenShownAsync()
    {
        // DestroyToken ends the wait if the view is destroyed before its tab is ever opened.
        await Wait.Until(() => Object.IsActive, DestroyToken);
        await DoPlatformSaveSetting(DestroyToken);
    }
}
