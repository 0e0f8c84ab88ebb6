/*
 * Opens the dialogs around a run of automatic lives and acts on their answers. Confirming the cost
 * starts the run, and closing that dialog leads back to the settings through ReturnToSettings. The
 * three set-up dialogs are kept in fields so that CloseDialogsInHome can close them together,
 * while the pause and result dialogs are only awaited. NewDialogManager loads each dialog's
 * template by name.
 */
using Tempolane.Engine;

namespace Vay;

// The dialogs before, during and after a run.
public sealed partial class AutoLiveManager
{
    // Loaded by name when they are needed: this component stands in the start-up scene, which must load quickly.
    private AutoLiveSettingDialog? _settingDialog;
    private AutoLiveConsumeConfirmDialog? _consumeConfirmDialog;
    private AutoLiveDetailDialog? _detailDialog;

    /// <summary>The setting dialog is reopened and shows this manager's values, not the saved ones.</summary>
    public bool ReturnSettingDialog { get; set; }

    public Task OpenAutoLiveConfig()
    {
        _settingDialog = NewDialogManager.I.OpenAutoLiveDialog<AutoLiveSettingDialog>(Object);
        return Task.CompletedTask;
    }

    public void OpenAutoLiveDetailConfig() => _detailDialog = NewDialogManager.I.OpenAutoLiveDialog<AutoLiveDetailDialog>(Object);

    public async Task OpenConsumeConfirmDialog()
    {
        _consumeConfirmDialog = NewDialogManager.I.OpenAutoLiveDialog<AutoLiveConsumeConfirmDialog>(null);
        // A dialog that could not be opened counts as Invalid, for which there is no case: the run
        // neither starts nor returns to the settings.
        switch (await (_consumeConfirmDialog?.AwaitSelectedAsync(DestroyToken) ?? Task.FromResult(ButtonKind.Invalid)))
        {
            case ButtonKind.Ok:
                // Begun ahead of StartAutoLive, because each cycle of the run asks the server for
                // this count.
                LiveAutoCountSetRequestAsync().Forget("Telling the number of automatic lives");
                StartAutoLive();
                break;
            case ButtonKind.Close:
                await ReturnToSettings();
                break;
        }
    }

    public async Task OpenBMShortageDialog()
    {
        if (!await this.ConfirmAsync("TXT_UI@General_Title_Confirm", "TXT_UI@LackOfBB_Desc01", okId: "TXT_UI@LackOfBM_Button01"))
        {
            return;
        }

        _settingDialog.Alive()?.Close();
        var store = await StoreOpener.OpenAsync(StoreOpener.BoostPage);
        // Waits for the old settings dialog as well as the store, so that the settings are not
        // opened a second time while the first is still closing.
        await Wait.While(() => store.IsAlive() || _settingDialog.IsAlive(), DestroyToken);
        // The player may have left the home screen by now; the settings come back only there.
        if (SceneUtils.TryGetHomeMenuScene(out _))
        {
            await ReturnToSettings();
        }
    }

    /// <summary>Asks whether the run really stops, and keeps the answer in <see cref="IsAutoLiveCancel"/>.</summary>
    public async Task OpenCancelDialog(SceneObject? lifetimeParent)
    {
        // Without a dialog IsAutoLiveCancel keeps its value; with one, every answer but OK sets it
        // to false.
        if (NewDialogManager.I.OpenAutoLivePauseDialog(lifetimeParent) is { } dialog)
        {
            IsAutoLiveCancel = await dialog.AwaitSelectedAsync(DestroyToken) == ButtonKind.Ok;
        }
    }

    public void OpenAutoLiveResult(Action onClosed)
    {
        FinishAutoLive();
        ShowAsync().Forget("The result of the automatic lives");

        async Task ShowAsync()
        {
            // If the dialog cannot be made, a completed task takes its place and onClosed runs at
            // once, so the caller is not left waiting.
            await (NewDialogManager.I.OpenAutoLiveResultDialog(Object)?.AwaitClosedAsync(DestroyToken) ?? Task.CompletedTask);
            onClosed();
        }
    }

    public void CloseDialogsInHome()
    {
        foreach (var dialog in (BaseDialog?[])[_settingDialog, _detailDialog, _consumeConfirmDialog])
        {
            dialog.Alive()?.CloseImmediately();
        }

        (_settingDialog, _detailDialog, _consumeConfirmDialog) = (null, null, null);
    }

    private Task ReturnToSettings()
    {
        // Set before the dialog opens, so that it finds the flag already there.
        ReturnSettingDialog = true;
        return OpenAutoLiveConfig();
    }
}

public sealed partial class NewDialogManager
{
    /// <summary>
    /// The dialogs for pause and result go under _parentOverlay, those that set a run up under
    /// _parentOverHeader.
    /// </summary>
    public AutoLivePauseDialog? OpenAutoLivePauseDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<AutoLivePauseDialog>("AutoLivePauseDialog", _parentOverlay, lifetimeParent);

    public AutoLiveResultDialog? OpenAutoLiveResultDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<AutoLiveResultDialog>("AutoLiveResultDialog", _parentOverlay, lifetimeParent);

    public AutoLiveResultItemDialog? OpenAutoLiveResultItemDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<AutoLiveResultItemDialog>("AutoLiveResultItemDialog", _parentOverlay, lifetimeParent);

    /// <summary>The dialogs that set a run up. Their templates are called like their classes.</summary>
    internal T? OpenAutoLiveDialog<T>(SceneObject? lifetimeParent) where T : BaseDialog => LoadAndCreateDialog<T>(typeof(T).Name, _parentOverHeader, lifetimeParent);
}
