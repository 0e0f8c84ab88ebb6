/*
 * Leads the player through a takeover: how-to, choice of device, location explanation and
 * permission, then the code copy or code input dialog. A refused permission or closing one of the
 * code dialogs leads back to the choice, until the player leaves it. With _useCodeCopy off, the
 * how-to leads directly to the input dialog and there is no way back to a choice. The static
 * methods also serve the two code dialogs, which check the permission again themselves; they rely
 * on LocationInfoPrefab, set when a controller wakes.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The dialogs that move an account to another device with a one-time code.</summary>
public sealed partial class ZRNConfigTakeoverDialogsController : Component
{
    internal const string NoLocationText = "TXT_UI@Setting_Other_Takeover_Ng_Message01";

    /// <summary>False leads straight to entering a code, for a device without an account.</summary>
    [FromScene(Optional = true)] private bool _useCodeCopy = true;
    [FromScene] private BaseDialog _howToPrefab;
    [FromScene] private ZRNConfigTakeoverSelectDialog _selectPrefab;
    [FromScene] private ZRNConfigTakeoverCodeCopyDialog _codeCopyPrefab;
    [FromScene] private ZRNConfigTakeoverCodeInputDialog _codeInputPrefab;
    [FromScene] private ZRNConfigLocationInfoDialog _locationInfoPrefab;

    /// <summary>
    /// The static property would otherwise keep a prefab from a controller that is gone; OnWake of
    /// the next one sets it again.
    /// </summary>
    static ZRNConfigTakeoverDialogsController() => Statics.OnReset(() => LocationInfoPrefab = null);

    public enum NextDialog { Invalid, CodeCopy, CodeInput }

    public static ZRNConfigLocationInfoDialog? LocationInfoPrefab { get; private set; }

    private static ZRNLocationService Location => ZRNLocationService.Instance!;

    public static BaseDialog OpenErrorDialog(string messageTextId) => NewDialogManager.I.OpenEmergencyDialog()
        .SetButton1(MasterManager.GetText("TXT_UI@General_Error"), MasterManager.GetText(messageTextId), MasterManager.GetText("TXT_UI@General_CloseButton"));

    /// <summary>Explains why the location is needed and asks again. Granted at once where there is no location service.</summary>
    public static async Task<bool> AndroidPermissionCheck(bool isNotEnabledByUser, CancellationToken cancellationToken, SceneObject lifeTimeObj)
    {
        if (Location.IsNotSupported || !isNotEnabledByUser)
        {
            return true;
        }

        var dialog = NewDialogManager.I.OpenDialogOverlay(LocationInfoPrefab!, lifeTimeObj);
        // The split lies between API levels 29 and 30: level 29 gets Message07, level 30 gets
        // Message06.
        dialog.SetTextByID(Location.AndroidAPILevel > 29 ? "TXT_UI@Setting_Other_Takeover_Ng_Message06" : "TXT_UI@Setting_Other_Takeover_Ng_Message07");
        await dialog.AwaitClosedAsync(cancellationToken);
        // The service is started again after the explanation, and the player's new answer is the
        // result. A second refusal is not asked about again within this call.
        Location.StartService();
        return await Location.WaitPlayerInput();
    }

    public void BeginDialogFlow() => BeginDialogFlowAsync().Forget("The account takeover");

    public async Task BeginDialogFlowAsync()
    {
        if (await Open(_howToPrefab).AwaitSelectedAsync(DestroyToken) != ButtonKind.Ok)
        {
            return;
        }

        if (_useCodeCopy)
        {
            OpenSelectDialog();
        }
        else
        {
            OpenCodeInputDialog(isCancelBackToSelect: false);
        }
    }

    /// <summary>
    /// WaitPlayerInput gives true for a granted permission, so it is negated for a parameter that
    /// means the opposite. The owner supplies both the token and the lifetime, which ties the
    /// explanation to the dialog that asked.
    /// </summary>
    internal static async Task<bool> IsLocationAllowedAsync(Component owner) =>
        await AndroidPermissionCheck(!await Location.WaitPlayerInput(), owner.DestroyToken, owner.Object);

    protected override void OnWake() => LocationInfoPrefab = _locationInfoPrefab;

    private T Open<T>(T template) where T : BaseDialog => NewDialogManager.I.OpenDialogOverlay(template, Object);

    private void OpenSelectDialog() => Open(_selectPrefab).OnSelected.Subscribe(kind =>
    {
        if (kind is ButtonKind.Option1 or ButtonKind.Option2)
        {
            OpenLocationInfoDialogAsync(kind == ButtonKind.Option1 ? NextDialog.CodeCopy : NextDialog.CodeInput).Forget("The account takeover");
        }
        else
        {
            // After a refused permission the choice opens again with the service still started, so
            // leaving the choice has to stop it.
            ZRNLocationService.Instance.Alive()?.StopService();
        }
    }).AddTo(this);

    private async Task OpenLocationInfoDialogAsync(NextDialog nextDialog)
    {
        var dialog = Open(_locationInfoPrefab);
        dialog.SetDefault();
        await dialog.AwaitClosedAsync(DestroyToken);
        Location.StartService();
        if (!await IsLocationAllowedAsync(this))
        {
            // Awaited so that the choice does not open until the error has been closed.
            await OpenErrorDialog(NoLocationText).AwaitClosedAsync(DestroyToken);
            OpenSelectDialog();
            return;
        }

        // Here the service was needed only for the permission. The code dialogs start it
        // themselves once open and stop it when they close.
        Location.StopService();
        if (nextDialog == NextDialog.CodeCopy)
        {
            RegisterOpenSelectDialogOnCancel(Open(_codeCopyPrefab));
        }
        else
        {
            OpenCodeInputDialog(isCancelBackToSelect: true);
        }
    }

    private void OpenCodeInputDialog(bool isCancelBackToSelect)
    {
        var dialog = Open(_codeInputPrefab);
        if (isCancelBackToSelect)
        {
            RegisterOpenSelectDialogOnCancel(dialog);
        }
    }

    /// <summary>
    /// Only Close leads back to the choice; other kinds are ignored here. A new choice dialog is
    /// opened each time.
    /// </summary>
    private void RegisterOpenSelectDialogOnCancel(BaseDialog dialog) => dialog.OnSelected.Where(kind => kind == ButtonKind.Close).Subscribe(_ => OpenSelectDialog()).AddTo(this);
}
