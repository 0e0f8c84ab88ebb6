/*
 * Takes the player's name, registers it, and later runs the first avatar edit. Typing, leaving the
 * field and the random button all go through ShowName, which keeps the text, the hint's colour and
 * the decide button in step; the decide button leads to PlayerNameDecide. Success plays the
 * closing animation and invokes OnPlayerNameDecide. OpenAvatarEdit is a separate entry point: it
 * waits for the editor to close, renews the player's data and then invokes the entry's
 * OnSceneCloseAction.
 */
using PBAApiPlayerNameReg;
using R3;
using Tempolane.Engine;
using Vay.Initialize;
using Vay.Network;

namespace Vay;

// The player's name, and the hand-over to the avatar editor.
public sealed partial class ZRNPlayerRegistrationController
{
    /// <summary>
    /// Passed along with the request, because SendAPI_PlayerNameReg judges these results itself:
    /// the first two are explained to the player, and ErrReged counts as registered.
    /// </summary>
    private static readonly int[] HandledNameResults = [(int)PlayerNameRegResult.ErrInvalidChar, (int)PlayerNameRegResult.ErrNgWord, (int)PlayerNameRegResult.ErrReged];

    [FromScene] private SceneObject _second;
    [FromScene] private Animator _secondScreenAnim;
    [FromScene] private TextField _inputField;
    [FromScene] private RichText _nameHint;
    [FromScene] private Color _tooLongColor;
    [FromScene] private UIButton _randomButton;
    [FromScene] private UIButton _decideButton;
    /// <summary>
    /// Taken from the scene in StartName, before ShowName can change the colour, so that it can be
    /// restored when the name is short enough again.
    /// </summary>
    private Color _usualHintColor;
    private int _nameMax;

    /// <summary>Called when a name has been registered.</summary>
    public Action? OnPlayerNameDecide { get; set; }

    /// <summary>No blanks at either end, and cut between whole characters. Empty when nobody could see it.</summary>
    public static string CleanName(string text, int longest) => text.Trim().CutAtCharacter(longest).TrimEnd() is var name && name.IsInvisible() ? "" : name;

    public void OpenAvatarEdit() => OpenAvatarEditAsync().Forget("The first avatar");

    private void StartName()
    {
        _nameMax = MasterManager.CommonIntInfoMaster.GetValue("PLAYER_NAME_MAX");
        _nameHint.Text = TextFormat.Of("TXT_UI@CreateAccount_NameHint", _nameMax);
        _usualHintColor = _nameHint.Color;
        _second.SetActive(true);
        _decideButton.Interactable = false;
        // While typing, only leading blanks are removed. A trailing blank may be the gap before
        // the next word, and a text that is too long only colours the hint; the cut comes when
        // editing ends.
        _inputField.Changed.Add(text => ShowName(text.TrimStart()));
        _inputField.Ended.Add(text =>
        {
            ShowName(CleanName(text, _nameMax));
            // ShowName has just updated the button, so an unusable name sends the focus to the
            // random button instead.
            KeyboardFocus.Set(_decideButton.Interactable ? _decideButton.Object : _randomButton.Object);
        });
        OnClick(_randomButton, () =>
        {
            ShowName(CleanName(NewPlayer.PickName(_inputField.Text), _nameMax));

            // The next Enter accepts the name rather than drawing yet another one.
            KeyboardFocus.Set(_decideButton.Object);
        });
        // Cleans the text once more, since the field may still hold what was typed, uncut.
        OnClick(_decideButton, () => PlayerNameDecide(CleanName(_inputField.Text, _nameMax)).Forget("Registering the name"), isGuarded: true);
        _inputField.SubmitsWith(_decideButton);
        _inputField.BeginEditing();
    }

    private void ShowName(string name)
    {
        // Writes back only a text that differs, and silently, so that the Changed handler isn't
        // set off by its own correction.
        if (_inputField.Text != name)
        {
            _inputField.SetSilently(name);
        }

        _decideButton.Interactable = !name.IsInvisible();
        // Trailing blanks don't count, as CleanName drops them: with a limit of 8, eight letters
        // and a blank keep the usual colour.
        _nameHint.Color = name.TrimEnd().Length > _nameMax ? _tooLongColor : _usualHintColor;
    }

    private async Task PlayerNameDecide(string nameText)
    {
        if (nameText.Length == 0)
        {
            // The click came in guarded, so the guard has to be lowered or the player couldn't try
            // again.
            Guard.Deactivate();
            return;
        }

        if (DebugSettingsAsset.IsOffline)
        {
            ServerDataSave.UpdateName(nameText);
            // Offline, the name is set here; online, SendAPI_PlayerNameReg does it.
            PlayerController.PlayerName = nameText;
        }
        else if (!await SendAPI_PlayerNameReg(nameText))
        {
            return;
        }

        _secondScreenAnim.Play(CloseState);
        OnPlayerNameDecide?.Invoke();
    }

    /// <summary>False when the player has been told why not, and may try again. A name that arrived although its response was lost counts.</summary>
    private async Task<bool> SendAPI_PlayerNameReg(string nameText)
    {
        var result = await GameHttp.I.Send(new PBAApiPlayerNameRegReq { PlayerName = nameText }, HandledNameResults, DestroyToken);
        if (!result.Succeeded)
        {
            // The request itself failed. The error's button lowers the guard, and the name window
            // stays open for another try.
            await ShowRequestErrorAsync(Guard.Deactivate);
            return false;
        }

        if (result.Resp.PlayerNameRegResult is not (PlayerNameRegResult.ErrInvalidChar or PlayerNameRegResult.ErrNgWord))
        {
            PlayerController.PlayerName = nameText;
            return true;
        }

        // The name window makes way for the dialog and returns once it is closed. The guard stays
        // up until the dialog has opened, so that nothing can be pressed in between.
        _second.SetActive(false);
        var dialog = NewDialogManager.I.OpenEmergencyDialog().SetButton1(
            MasterManager.GetText("TXT_UI@ProfileCardEdit_NameChange_Desc05"),
            MasterManager.GetText(result.Resp.PlayerNameRegResult == PlayerNameRegResult.ErrInvalidChar ? "TXT_UI@ProfileCardEdit_NameChange_ErrorDesc01" : "TXT_UI@ProfileCardEdit_NameChange_ErrorDesc02"),
            MasterManager.GetText("TXT_UI@General_CloseButton"));
        await dialog.AwaitOpenedAsync(DestroyToken);
        Guard.Deactivate();
        await dialog.AwaitClosedAsync(DestroyToken);
        // The screen may have been destroyed while the dialog was open.
        _second.Alive()?.SetActive(true);
        return false;
    }

    private async Task OpenAvatarEditAsync()
    {
        _second.SetActive(false);
        // The notice needs input, so the guard is down while it shows and up again while the
        // editor loads.
        Guard.Deactivate();
        await this.NotifyAsync("TXT_UI@CreateAccount_AvatarTitle", "TXT_UI@CreateAccount_Desc04");
        Guard.Activate();
        var editor = await SceneSystem.Instance!.LoadSubSceneAsync<ZRNAvatarEditSceneController>(SceneKeyDef.AvatarEdit, new ZRNAvatarEditSceneEntryParam { _isFirstEdit = true }, this);
        Guard.Deactivate();
        // Taken before the long wait. If the game restarts while the editor is open, the check
        // below throws, and no data is reset for a run that has ended.
        var restarted = GameInstance.Instance!.Run.Token;
        await Wait.While(() => editor?.LoadedScene.Alive() != null, DestroyToken);
        restarted.ThrowIfCancellationRequested();
        using (Guard.Auto())
        {
            if (!await StartWithFreshDataAsync())
            {
                // Without fresh data the close action isn't invoked; the scope still lowers the
                // guard.
                return;
            }
        }

        _entry.OnSceneCloseAction?.Invoke();
    }

    /// <summary>Clears what an earlier player left on this device, but keeps the account.</summary>
    private async Task<bool> StartWithFreshDataAsync()
    {
        // Only a login brings the friend code, and that was before.
        var (player, friendCode) = (PlayerController.Player, PlayerInfoModel.Get().FriendCode);
        foreach (var useCase in player.PlayerDataUseCases.Where(useCase => useCase != player.SavedAccountInfoUseCase))
        {
            useCase.Reset();
        }

        // Put back before the load and the save, since the loop has reset the model that held it.
        PlayerInfoModel.Get().FriendCode = friendCode;
        ConfigDataModel.Get().SetDefaultAll();
        if (!await ZRNInitializeSceneController.LoadRegisteredPlayerAsync(this))
        {
            return false;
        }

        // Saves only after a successful load. The save is started but not awaited, so true doesn't
        // mean that it has finished.
        player.PlayerDataAccessorUseCase.SavePlayerData().Subscribe();
        return true;
    }
}
