using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows errors by their category and code, over whatever covers the screen.</summary>
internal static class ErrorDialogs
{
    internal const int Application = 1;
    private const int DefaultMajor = 9999;

    /// <summary>Shows the error of a category and code, or the category's default one.</summary>
    /// <param name="isDestructive">What the OK button does cannot be undone.</param>
    internal static ResizableCommonDialog Open(
        SceneObject? owner, int category, int majorCode, long minorCode, object?[]? descriptionParams, Action? actionOk, Action? actionCancel, bool okCloseDialog, bool isDestructive)
    {
        UncoverScreen();
        var record = MasterManager.FindErrorCodeRecord(category, majorCode, minorCode) ?? MasterManager.FindDefaultErrorCodeRecord(category) ?? new UnnamedError(majorCode, minorCode);
        var hasCancel = !string.IsNullOrEmpty(record.ButtonCancel);
        var title = MasterManager.GetText(record.Title);
        var body = TextOf(MasterManager.GetText(record.Description), category, record.Major, record.Minor, descriptionParams);
        var ok = MasterManager.GetText(record.ButtonOk);
        var dialog = NewDialogManager.I.OpenEmergencyDialog();
        var isAutoLive = AutoLiveManager.IsAutoLivePlaying;
        var isAutoLiveError = isAutoLive && category == NetworkErrors.Category && majorCode == 3000 && minorCode is 999 or 1;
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

        var hidden = new WebViewController.HiddenLock();

        // Who offers a way to end an automatic run gets it from the "End" button; for all others both buttons lead on.
        var cancels = hasCancel || (isAutoLiveError && actionCancel != null);
        var answered = dialog.OnSelected.Where(static kind => kind != ButtonKind.Invalid).Subscribe(kind =>
        {
            hidden.Dispose();
            (cancels && kind != ButtonKind.Ok ? actionCancel : actionOk)?.Invoke();
        });
        owner.Alive()?.Transform.Own(answered);
        dialog.Own(hidden);
        return dialog;
    }

    /// <summary>Says that something went wrong, without a code of its own.</summary>
    internal static void ShowUnnamed(SceneObject? owner, Action? actionOk) => Open(owner, Application, DefaultMajor, 1, null, actionOk, null, okCloseDialog: true, isDestructive: false);

    internal static void ShowToHome(SceneObject? owner, string textIdTitle, string textIdMessage, Action? actionToHome)
    {
        UncoverScreen();
        var title = string.IsNullOrEmpty(textIdTitle) ? "" : MasterManager.GetText(textIdTitle);
        var dialog = NewDialogManager.I!.OpenEmergencyDialog();
        dialog.SetButton1(title, MasterManager.GetText(textIdMessage), MasterManager.GetText("TXT_SYS@Button_ToHome"));
        var hidden = new WebViewController.HiddenLock();
        dialog.Own(hidden);
        var closed = dialog.OnCloseEnd.Subscribe(_ =>
        {
            hidden.Dispose();
            actionToHome?.Invoke();
        });
        owner.Alive()?.Transform.Own(closed);
    }

    /// <summary>Description, a line break and the code.</summary>
    internal static string TextOf(string description, int category, int major, long minor, object?[]? descriptionParams)
    {
        var text = descriptionParams == null ? description : TextFormat.Fill(description, descriptionParams);
        return string.Create(CultureInfo.InvariantCulture, $"{text}\n{category:00}-{major:0000}-{minor:0000}");
    }

    private static void UncoverScreen()
    {
        if (TransitionManager.FindTransition<FadeTransition>() is { IsActive: true } fade)
        {
            TransitionManager.InAsync(fade)?.Subscribe();
        }
        else if (TransitionManager.LastTransition is BootUpTransition)
        {
            TransitionManager.InAsync()?.Subscribe();
        }

        GlobalCanvasManager.Instance.Alive()?.InputGuard?.Deactivate();
    }

    /// <summary>Words for an installation that lost its error tables: silence would strand the player.</summary>
    private sealed record UnnamedError(int Major, long Minor) : IErrorCodeMasterRecord
    {
        public int Category => Application;
        public CommonDialogDesign Design => default;
        public string Title => "Something went wrong";
        public string Description => "The game cannot go on from here.";
        public string ButtonOk => "OK";
        public string ButtonCancel => "";
    }
}
