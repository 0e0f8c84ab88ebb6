/*
 * Drives the account link from its first dialog to the result. BeginDialogFlow opens the release
 * or the how-to dialog, and OnOk ties its Ok button to one run at a time. A save or load run
 * authenticates first, then branches on whether the platform account already has a player: without
 * one it registers, or reports an error when loading; with one it asks the player first. The bool
 * handed back through the run tells DoSavePlatformAsync whether to finish the flow; on false the
 * first dialog is left as it is.
 */
using PBApiPlatformAuth;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The dialogs that link an account to the platform's game service, load it from there, or remove the link.</summary>
public sealed partial class ZRNConfigDataLinkDialogsController : Component
{
    [FromScene] private ZRNConfigDataLinkHowToDialog _howToPrefab;
    [FromScene] private ZRNConfigDataLinkOverwriteDialog _overwritePrefab;
    [FromScene] private ZRNConfigDataLinkReleaseDialog _releasePrefab;
    [FromScene] private ZRNConfigDataLinkResultDialog _resultPrefab;
    [FromScene] private ZRNConfigDataLinkErrorDialog _errorPrefab;
    [FromScene] private ZRNConfigDataLinkDataSelectDialog _dataSelectDialog;

    public enum Mode { SaveOrRelease, LoadOnly }

    /// <param name="parent">The settings' Other tab, or for <see cref="Mode.LoadOnly"/> the registration.</param>
    public void BeginDialogFlow(bool hasSaveData, Mode mode, Component parent)
    {
        // Rejects a number cast to Mode. Later code compares with one mode at a time, so an
        // undefined value would be handled as a save in some places and as a load in others.
        if (!Enum.IsDefined(mode))
        {
            throw new NotImplementedException("未実装");
        }

        if (mode == Mode.SaveOrRelease && hasSaveData)
        {
            var release = Open(_releasePrefab);
            OnOk(release, () => DoReleaseFlowAsync(parent, release));
            return;
        }

        var howTo = Open(_howToPrefab);
        howTo.SetText(mode);
        OnOk(howTo, () => DoSavePlatformAsync(mode, parent, howTo));
    }

    /// <summary>
    /// A dialog that is already gone when the run ends is skipped.
    /// </summary>
    private static void CloseDialog(BaseDialog dialog) => dialog.Alive()?.Close();

    private T Open<T>(T template) where T : BaseDialog => NewDialogManager.I.OpenDialogOverlay(template, Object);

    /// <summary>Presses during a run are dropped, since each run changes the account.</summary>
    private void OnOk(BaseDialog dialog, Func<Task> run)
    {
        // Starts as a completed task so that the first press passes. Each call captures its own
        // variable, so each opened dialog has its own lock. A run that failed with an exception
        // also counts as completed, which lets the player press again.
        var running = Task.CompletedTask;
        dialog.OnSelected.Where(kind => kind == ButtonKind.Ok && running.IsCompleted).Subscribe(_ => (running = run()).Forget("Linking the account")).AddTo(this);
    }

    private async Task DoSavePlatformAsync(Mode mode, Component parent, BaseDialog dialogToClose)
    {
        if (!await DoSavePlatformInternalAsync(mode, parent))
        {
            return;
        }

        // Only a new link has a setting to update and a result to show. After a load,
        // SavePlatformDataCheck has already handed the account to the registration, so closing the
        // dialog is enough.
        if (mode == Mode.SaveOrRelease)
        {
            await SavePlatformComplete(isRegister: true, parent, dialogToClose);
        }
        else
        {
            CloseDialog(dialogToClose);
        }
    }

    private async Task<bool> DoSavePlatformInternalAsync(Mode mode, Component parent)
    {
        // Each pattern tests a step and binds its value, and the first null stops the chain, so no
        // later step runs without the value it needs. The empty argument is the Apple code, since
        // the sign-in here yields a Google code.
        if (await RequestPlatformAuthPrepareAsync() is not { } prep || await DoPlatformSignInAsync() is not { } code || await RequestPlatformAuthAsync(prep.State, "", code) is not { } linked)
        {
            return false;
        }

        // An empty name means that the platform account has no player yet. Saving can then
        // register this one directly, while loading has nothing to load.
        if (linked.PlayerName.Length > 0)
        {
            return await (mode == Mode.LoadOnly ? SavePlatformDataCheck(linked, parent) : SavePlatformDataSelectCheck(linked));
        }

        if (mode == Mode.LoadOnly)
        {
            await OpenErrorDialogAsync(NotLinkedText);
            return false;
        }

        return await SavePlatformDataAsync(linked.PlatformId);
    }

    private async Task<bool> SavePlatformDataSelectCheck(PBApiPlatformAuthResp authResponse)
    {
        var dialog = Open(_dataSelectDialog);
        dialog.Setup(authResponse);
        switch (await dialog.AwaitSelectedAsync(DestroyToken))
        {
            // Keeping this device's player replaces the linked one on the platform, so it needs a
            // confirmation and then a registration. Its bool goes up unchanged, and a true one
            // leads to the result dialog.
            case ButtonKind.Option1:
                return await SavePlatformOverwriteCheckAsync(authResponse);
            case ButtonKind.Option2:
                // After a switch the game restarts, and there is no link to report.
                await SaveClientOverwriteCheckAsync(authResponse);
                return false;
            default:
                return false;
        }
    }

    /// <summary>
    /// Shows the player that would be replaced, not the one that stays: with level 12 on this
    /// device and level 40 linked, the dialog shows level 40. The registration is sent only after
    /// Ok.
    /// </summary>
    private async Task<bool> SavePlatformOverwriteCheckAsync(PBApiPlatformAuthResp authResponse) =>
        await IsOkAsync(OpenOverwrite(authResponse.PlayerLevel, authResponse.PlayerName, ZRNConfigDataLinkPlayerCell.LastLoginOf(authResponse))) && await SavePlatformDataAsync(authResponse.PlatformId);

    /// <summary>
    /// The mirror case: the linked player stays, so the dialog shows the player on this device,
    /// level 12 in the same example, with no last login.
    /// </summary>
    private async Task SaveClientOverwriteCheckAsync(PBApiPlatformAuthResp authResponse)
    {
        if (await IsOkAsync(OpenOverwrite(PlayerInfoModel.Get().Level, PlayerController.PlayerName, null)))
        {
            await AccountSwitch.RunAsync(authResponse.PlayerId, authResponse.DeviceId);
        }
    }

    private async Task<bool> SavePlatformDataCheck(PBApiPlatformAuthResp authResponse, Component parent)
    {
        var dialog = OpenOverwrite(authResponse.PlayerLevel, authResponse.PlayerName, null);
        dialog.HideMessage();
        if (!await IsOkAsync(dialog))
        {
            return false;
        }

        // Loading requires the registration as parent. Another component would fail at this cast,
        // after the player has already confirmed.
        await ((ZRNPlayerRegistrationController)parent).SavePlatformLoading(authResponse.PlayerId, authResponse.DeviceId);
        return true;
    }

    private ZRNConfigDataLinkOverwriteDialog OpenOverwrite(int level, string name, string? lastLogin)
    {
        var dialog = Open(_overwritePrefab);
        dialog.Setup(level, name, lastLogin);
        return dialog;
    }

    private async Task<bool> IsOkAsync(BaseDialog dialog) => await dialog.AwaitSelectedAsync(DestroyToken) == ButtonKind.Ok;

    private async Task SavePlatformComplete(bool isRegister, Component parent, BaseDialog dialogToClose)
    {
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            // The cast requires the settings' Other tab as parent. Its update is awaited before
            // the first dialog closes and the result appears.
            await ((ZRNConfigOtherView)parent).DoPlatformSaveSetting(DestroyToken);
        }

        CloseDialog(dialogToClose);
        await ShowAsync(_resultPrefab, isRegister ? "TXT_UI@platform_save_result_01" : "TXT_UI@platform_save_result_02");
    }

    private Task OpenErrorDialogAsync(string messageId) => ShowAsync(_errorPrefab, messageId);

    private Task ShowAsync(ZRNConfigDataLinkMessageDialog template, string messageId)
    {
        // Throws instead of opening a dialog for a destroyed controller, which also ends the run
        // that wanted to show the message.
        DestroyToken.ThrowIfCancellationRequested();
        var dialog = Open(template);
        dialog.SetMessageById(messageId);
        return dialog.AwaitClosedAsync(DestroyToken);
    }
}
