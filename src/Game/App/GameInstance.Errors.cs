/*
 * Takes error reports from other classes and hands them on without keeping state: dialogs go to
 * ErrorDialogs, server errors to NetworkErrors. An error given as text is first split into
 * category, major and minor code, then goes the same way as one given in numbers. What the player
 * chooses comes back through the actions that the caller passes in.
 */
using PBCommon;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// Errors as other classes report them; ErrorDialogs shows them, NetworkErrors knows those of the servers.
public sealed partial class GameInstance
{
    /// <summary>The game API's failure hook: shows the dialog and answers whether to send again.</summary>
    public static Task<bool> NetworkErrorHandling(ResultCode code, ServerType srvType, string apiPath, int apiPathNo, int commErrCode, int errCode, ErrorOption errorOption) =>
        NetworkErrors.HandleAsync(code, srvType, apiPath, apiPathNo, commErrCode, errCode, errorOption);

    public static ErrorCodeNetworkMasterRecord? FindNetworkErrorRecord(int reqNo, int commErrCode, int errCode) => NetworkErrors.Find(reqNo, commErrCode, errCode);

    public static void NetworkErrorAction(TaskCompletionSource<bool> answer, NetworkErrorActionType errorActionType) => NetworkErrors.Act(answer, errorActionType);

    public static void OpenStorePage() => GameWindow.OpenUrl(MasterManager.GetText("TXT_SYS@ANDROID_APP_STORE_URL"));

    /// <summary>
    /// Passes isDestructive as false, so during an automatic live a dialog with two buttons is set
    /// to click OK by itself. An OK action that cannot be undone needs ErrorDialogs.Open with true.
    /// </summary>
    public static void ShowErrorDialog(SceneObject? owner, int category, int majorCode, long minorCode, object?[]? descriptionParams, Action? actionOk, Action? actionCancel, bool okCloseDialog) =>
        ErrorDialogs.Open(owner, category, majorCode, minorCode, descriptionParams, actionOk, actionCancel, okCloseDialog, isDestructive: false);

    /// <summary>The same for an error given as "category-major-minor".</summary>
    public void ShowErrorDialog(SceneObject? owner, string errorCode, object?[]? descriptionParams, Action? actionOk, Action? actionCancel)
    {
        var (category, major, minor) = MasterManager.SeparateErrorCode(errorCode);
        // Three zeros open no dialog, and then neither action runs; (1, 0, 0) is still shown.
        if ((category, major, minor) != (0, 0, 0))
        {
            ShowErrorDialog(owner, category, major, minor, descriptionParams, actionOk, actionCancel, okCloseDialog: true);
        }
    }

    public void ShowDialogToHome(SceneObject? owner, string textIdTitle, string textIdMessage, Action? actionToHome) =>
        ErrorDialogs.ShowToHome(owner, textIdTitle, textIdMessage, actionToHome);
}
