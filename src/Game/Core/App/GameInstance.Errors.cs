/*
 * Turns error codes into dialogs and the pressed buttons into decisions. NetworkErrorHandling
 * looks up a record for a failed request, posts the dialog to the loop and waits on a task that
 * NetworkErrorAction completes. OpenErrorDialog is the common builder, also behind the
 * ShowErrorDialog overloads: it uncovers the screen, finds the texts, chooses one or two buttons
 * and ties the actions to the answer. ErrorRelogin links this to the way home, which clears it
 * once its requests succeed; until then master data errors stay without a dialog.
 */
using System.Globalization;
using PBCommon;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

public sealed partial class GameInstance
{
    private const int ApplicationCategory = 1;
    private const int NetworkCategory = 5;
    private const int DefaultMajor = 9999;
    private const int CodeSuccess = 1;
    private const int CodeMaintenance = 3;
    private const int CodeMasterData = 5;

    /// <summary>The game API's failure hook: shows the dialog and answers whether to send again.</summary>
    public static async Task<bool> NetworkErrorHandling(ResultCode code, ServerType srvType, string apiPath, int apiPathNo, int commErrCode, int errCode, ErrorOption errorOption)
    {
        // Fills {0} to {2} of the description. Server type 1, path 12, common code 1 and error 40
        // give "1-12-1-40"; outside maintenance {2} is null, which formatting turns into nothing.
        object?[] messageParams =
        [
            string.Create(CultureInfo.InvariantCulture, $"{(int)srvType}-{apiPathNo}-{commErrCode}-{errCode}"),
            code.ToString(),
            commErrCode == CodeMaintenance ? TimeUtils.GetAppDtoFromUnixTime(errorOption.MaintenanceEndDt) : null,
        ];
        var record = FindNetworkErrorRecord(apiPathNo, commErrCode, errCode);
        if (record == null)
        {
            return true;
        }

        // Fails the request without a word when the record wants no dialog, or for a master data
        // error while a relogin is already under way.
        if (!record.IsUseDialog || (commErrCode == CodeMasterData && Instance is { ErrorRelogin: true }))
        {
            return false;
        }

        var answer = new TaskCompletionSource<bool>();
        // The dialog is opened from the loop, while this method waits without blocking.
        Loop.Current.Post(Ask);
        return await answer.Task;

        void Ask()
        {
            // An exception in a posted action would not reach the awaiting caller, who would then
            // wait for good; the task passes it on.
            try
            {
                // For AppVerup a press leaves the dialog open; for DeleteAccount the destructive
                // flag keeps an automatic live from pressing OK.
                var dialog = OpenErrorDialog(
                    Instance?.Object, NetworkCategory, record.Major, record.Minor, messageParams,
                    () => NetworkErrorAction(answer, record.ActionTypeOk), () => NetworkErrorAction(answer, record.ActionTypeCancel),
                    okCloseDialog: record.ActionTypeOk != NetworkErrorActionType.AppVerup, isDestructive: record.ActionTypeOk == NetworkErrorActionType.DeleteAccount);

                // A dialog that goes without an answer, as with a change of the screen, must not keep all later requests waiting.
                dialog.Own(Disposable.Create(() => answer.TrySetResult(false)));
            }
            catch (Exception failure)
            {
                answer.TrySetException(failure);
            }
        }
    }

    public static ErrorCodeNetworkMasterRecord? FindNetworkErrorRecord(int reqNo, int commErrCode, int errCode)
    {
        // Goes from the special to the general. Request 12 with common code 3 and error 40 tries
        // 999/3, 12/40, 12/999 and then the category's default; with common code 1 the search
        // starts at 12/40.
        return (commErrCode != CodeSuccess ? Find(999, commErrCode) : null)
            ?? Find(reqNo, errCode)
            ?? Find(reqNo, 999)
            ?? MasterManager.FindDefaultErrorCodeRecord(NetworkCategory) as ErrorCodeNetworkMasterRecord;

        // A record of another type becomes null, so the next lookup gets its turn.
        static ErrorCodeNetworkMasterRecord? Find(int major, long minor) => MasterManager.FindErrorCodeRecord(NetworkCategory, major, minor) as ErrorCodeNetworkMasterRecord;
    }

    /// <summary>Carries out what a button of a network error dialog stands for and answers the waiting request.</summary>
    public static void NetworkErrorAction(TaskCompletionSource<bool> answer, NetworkErrorActionType errorActionType)
    {
        // The Try calls let the first answer win, since the end of the dialog completes the same
        // task with false.
        switch (errorActionType)
        {
            case NetworkErrorActionType.None:
                answer.TrySetResult(false);
                break;
            case NetworkErrorActionType.Retry:
                answer.TrySetResult(true);
                break;
            case NetworkErrorActionType.ReLogin:
                // The flag goes up before the answer: completing the task may run the waiting
                // request's continuation at once, and a further master data error there must
                // already find it set.
                if (Instance is { } game)
                {
                    game.ErrorRelogin = true;
                }

                answer.TrySetResult(false);
                GotoInitializeScene(isCacheClear: false);
                break;
            case NetworkErrorActionType.DeleteAccount:
                ZRNAvatarManager.Instance.DestoryAvatar();
                PlayerController.Player.PlayerDataAccessorUseCase.DeletePlayerData().Subscribe();
                PlayerController.Player.LabelInfo = null;
                PlayerController.Player.ConfigDataUseCase.Model!.InfoSettingNameLabel = true;
                answer.TrySetResult(false);
                GotoInitializeScene(isCacheClear: false);
                break;
            case NetworkErrorActionType.AppVerup:
                // The request stays open and so does the dialog: every press opens the page again.
                OpenStorePage();
                break;
        }
    }

    public static void OpenStorePage() => GameWindow.OpenUrl(MasterManager.GetText("TXT_SYS@ANDROID_APP_STORE_URL"));

    /// <summary>Shows the error of a category and code, or the category's default one.</summary>
    public static void ShowErrorDialog(SceneObject? owner, int category, int majorCode, long minorCode, object?[]? descriptionParams, Action? actionOk, Action? actionCancel, bool okCloseDialog) =>
        OpenErrorDialog(owner, category, majorCode, minorCode, descriptionParams, actionOk, actionCancel, okCloseDialog, isDestructive: false);

    private static ResizableCommonDialog OpenErrorDialog(SceneObject? owner, int category, int majorCode, long minorCode, object?[]? descriptionParams, Action? actionOk, Action? actionCancel, bool okCloseDialog, bool isDestructive)
    {
        UncoverScreen();
        // The chain ends in UnnamedError, so the code below can rely on a record even with empty
        // tables.
        var record = MasterManager.FindErrorCodeRecord(category, majorCode, minorCode) ?? MasterManager.FindDefaultErrorCodeRecord(category) ?? new UnnamedError(majorCode, minorCode);
        var hasCancel = !string.IsNullOrEmpty(record.ButtonCancel);
        var title = MasterManager.GetText(record.Title);
        var body = ErrorText(MasterManager.GetText(record.Description), category, record.Major, record.Minor, descriptionParams);
        var ok = MasterManager.GetText(record.ButtonOk);
        var dialog = NewDialogManager.I.OpenEmergencyDialog();
        var isAutoLive = AutoLiveManager.IsAutoLivePlaying;
        // The pattern "999 or 1" belongs together, so the conditions before it hold for both
        // codes. Such an error gets two buttons even if its record names no cancel button.
        var isAutoLiveError = isAutoLive && category == NetworkCategory && majorCode == 3000 && minorCode is 999 or 1;
        if (hasCancel || isAutoLiveError)
        {
            var cancel = MasterManager.GetText(record.ButtonCancel);
            if (isAutoLive)
            {
                // What cannot be undone is never pressed by itself.
                if (!isDestructive)
                {
                    dialog.SetAutoClick(5, ButtonKind.Ok).Forget();
                }

                if (isAutoLiveError)
                {
                    ok = MasterManager.GetText("TXT_UI@General_Retry");
                    cancel = MasterManager.GetText("TXT_UI@Result_Button05");
                }
            }

            dialog.SetButton2(title, body, cancel, ok, SystemSe.Close, SystemSe.OK, okCloseDialog);
        }
        else
        {
            dialog.SetButton1(title, body, ok, ButtonKind.Close, SystemSe.Close, okCloseDialog);
        }

        // Keeps web views hidden while the question is open. An answer releases the lock, and the
        // dialog owns it for the case that it goes without one.
        var hidden = new WebViewController.HiddenLock();

        // Who offers a way to end an automatic run gets it from the "End" button; for all others both buttons lead on.
        var cancels = hasCancel || (isAutoLiveError && actionCancel != null);
        // A single button reports Close, not Ok, yet leads to actionOk because cancels is false
        // then. The same holds for both buttons of an automatic live error whose record has no
        // cancel text and whose caller gave no actionCancel.
        var answered = dialog.OnSelected.Subscribe(kind =>
        {
            hidden.Dispose();
            (cancels && kind != ButtonKind.Ok ? actionCancel : actionOk)?.Invoke();
        });
        // Ties the actions to the owner: once it is destroyed, a press no longer calls into it.
        // Without a living owner the subscription is tied to nothing here.
        owner.Alive()?.Transform.Own(answered);
        dialog.Own(hidden);
        return dialog;
    }

    /// <summary>The same for an error given as "category-major-minor".</summary>
    public void ShowErrorDialog(SceneObject? owner, string errorCode, object?[]? descriptionParams, Action? actionOk, Action? actionCancel)
    {
        var (category, major, minor) = MasterManager.SeparateErrorCode(errorCode);
        // Three zeros stand for no usable code: no dialog opens and neither action runs.
        if ((category, major, minor) != (0, 0, 0))
        {
            ShowErrorDialog(owner, category, major, minor, descriptionParams, actionOk, actionCancel, okCloseDialog: true);
        }
    }

    public void ShowDialogToHome(SceneObject? owner, string textIdTitle, string textIdMessage, Action? actionToHome)
    {
        UncoverScreen();
        var title = string.IsNullOrEmpty(textIdTitle) ? "" : MasterManager.GetText(textIdTitle);
        var dialog = NewDialogManager.I!.OpenEmergencyDialog();
        dialog.SetButton1(title, MasterManager.GetText(textIdMessage), MasterManager.GetText(TextIdToHomeButton));
        var hidden = new WebViewController.HiddenLock();
        dialog.Own(hidden);
        // Waits for the end of closing and not for the press, so actionToHome starts when the
        // dialog is gone.
        var closed = dialog.OnCloseEnd.Subscribe(_ =>
        {
            hidden.Dispose();
            actionToHome?.Invoke();
        });
        owner.Alive()?.Transform.Own(closed);
    }

    /// <summary>Description, a line break and the code. A description with a stray brace is shown as it is.</summary>
    internal static string ErrorText(string description, int category, int major, long minor, object?[]? descriptionParams)
    {
        if (descriptionParams != null)
        {
            try
            {
                // A placeholder beyond the parameters throws as well, such as {3} with the three
                // values of NetworkErrorHandling; the unformatted description is kept then. With
                // null parameters no formatting happens, and braces stay as written.
                description = string.Format(CultureInfo.CurrentCulture, description, descriptionParams);
            }
            catch (FormatException)
            {
                Log.Warning($"The text of the error {category}-{major}-{minor} has a stray brace");
            }
        }

        // Category 5, major 12 and minor 40 give "05-0012-0040". The widths are minimums: a longer
        // number is written in full.
        return string.Create(CultureInfo.InvariantCulture, $"{description}\n{category:00}-{major:0000}-{minor:0000}");
    }

    private static void UncoverScreen()
    {
        // An active fade is lifted first, the boot cover only where there is no such fade. Nothing
        // waits for the end of it: the dialog opens meanwhile.
        if (TransitionManager.FindTransition<FadeTransition>() is { IsActive: true } fade)
        {
            TransitionManager.InAsync(fade)?.Subscribe();
        }
        else if (TransitionManager.LastTransition is BootUpTransition)
        {
            TransitionManager.InAsync()?.Subscribe();
        }

        // LoadHomeMenuSceneAsync raises this guard before its fade; it is lowered here so that a
        // dialog in the middle of a change can be answered.
        GlobalCanvasManager.Instance.Alive()?.InputGuard?.Deactivate();
    }

    /// <summary>Words for an installation that lost its error tables: silence would strand the player.</summary>
    private sealed record UnnamedError(int Major, long Minor) : IErrorCodeMasterRecord
    {
        /// <summary>
        /// Does not affect the code on screen, since OpenErrorDialog prints the category it was
        /// called with.
        /// </summary>
        public int Category => ApplicationCategory;
        public CommonDialogDesign Design => default;
        public string Title => "Something went wrong";
        public string Description => "The game cannot go on from here.";
        public string ButtonOk => "OK";
        /// <summary>
        /// Empty, so OpenErrorDialog normally builds a dialog with one button.
        /// </summary>
        public string ButtonCancel => "";
    }
}
