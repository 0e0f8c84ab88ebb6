/*
 * Fades the story's small menu in and out and turns its buttons into actions: automatic play, log,
 * skip and settings. The buttons are wired once in OnFirstFrame, and those with an action do it
 * only while IsShowing is true. IsPauseRequesting joins the state of the three windows that can
 * lie over the story. The settings open as a sub-scene, so their end is learned from a
 * scene-unloaded message, and the saved values are then read back into the menu and the player.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The small menu of a story: automatic play, log, settings and skip.</summary>
public sealed class ZRNStoryMenu : Component
{
    private const float FadeSeconds = 0.1f;

    [FromScene] private UIToggleOnOff _autoToggle;
    [FromScene] private UIButton _menuButton;
    [FromScene] private UIButton _skipButton;
    [FromScene] private UIButton _logButton;
    [FromScene] private UIButton _configButton;
    [FromScene] private ZRNStoryConfigAsset _storyConfigAsset;
    [FromScene] private ZRNStoryPlayer _storyPlayer;
    [FromScene] private ZRNStoryLogWindow _logWindow;

    /// <summary>Gets the keyboard focus back when the menu is closed, so that Enter goes on with the story.</summary>
    [FromScene] private SceneObject _tapArea;

    private AlphaGroup _canvasGroup = null!;
    private Tween? _tween;
    private bool _autoPlayEnabled;
    private int _textSpeedIndex;
    private bool _configOpened;
    private bool _skipDialogOpened;
    /// <summary>
    /// Set by RejectShow and not reset in this class. It only stops later calls of Show; a menu
    /// that is already showing stays until Hide.
    /// </summary>
    private bool _isForceReject;

    public bool IsShowing { get; private set; }

    /// <summary>The log, the settings or the skip confirmation is open.</summary>
    public bool IsPauseRequesting => _logWindow.IsShowing || _configOpened || _skipDialogOpened;

    /// <summary>
    /// Changes only the menu's own copy and its toggle. The player is not told, so a caller has to
    /// hand it the same values itself.
    /// </summary>
    public void SetConfig(bool autoPlayEnabled, int textSpeedIndex)
    {
        (_autoPlayEnabled, _textSpeedIndex) = (autoPlayEnabled, textSpeedIndex);
        _autoToggle.Toggle.SetSilently(autoPlayEnabled);
        _autoToggle.OnToggleValueChanged(autoPlayEnabled);
    }

    public void Show()
    {
        if (_isForceReject)
        {
            return;
        }

        // Touches are accepted only when the fade has ended, while IsShowing is true at once. A
        // ToggleShow during the fade therefore hides the menu again.
        Fade(1).OnEnd(() => _canvasGroup.TakesTouches = true);
        IsShowing = true;
    }

    public void Hide()
    {
        // Taken away before the fade, so that a button that is fading out can no longer be
        // pressed.
        _canvasGroup.TakesTouches = false;
        Fade(0);
        IsShowing = false;
    }

    public void ToggleShow()
    {
        if (IsShowing)
        {
            Hide();
            KeyboardFocus.Set(_tapArea);
        }
        else
        {
            Show();
        }
    }

    /// <summary>The menu cannot be opened any more.</summary>
    public void RejectShow() => _isForceReject = true;

    public void OpenSkipConfirmDialog()
    {
        // Set before the dialog opens, so that IsPauseRequesting covers it from the start. Either
        // button clears it, but only Ok skips the story.
        _skipDialogOpened = true;
        UIButton.PlaySE(SystemSe.Open);
        NewDialogManager.I!.OpenCommonDialog(CommonDialogSize.VerySmall, Object, DialogParent.Overlay)
            .SetButton2(
                MasterManager.GetText("TXT_UI@General_Title_Confirm"),
                MasterManager.GetText("TXT_UI@Story_Desc01"),
                MasterManager.GetText("TXT_UI@General_CancelButton"),
                MasterManager.GetText("TXT_UI@Story_Button01"))
            .OnSelected.Subscribe(button =>
            {
                _skipDialogOpened = false;
                if (button == ButtonKind.Ok)
                {
                    _storyPlayer.Skip();
                }
            }).AddTo(this);
    }

    protected override void OnWake() => _canvasGroup = Get<AlphaGroup>()!;

    protected override void OnFirstFrame()
    {
        // The first value is dropped, so that only later changes reach the player and the saved
        // setting.
        _autoToggle.Toggle.Values().Skip(1).Where(_ => IsShowing).Subscribe(isOn =>
        {
            _storyPlayer.SetAutoPlay(isOn);
            ConfigDataModel.Get().StoryAutoMode = isOn;
        }).AddTo(this);
        _menuButton.OnAcceptedClickAsObservable().Subscribe().AddTo(this);
        OnClick(_logButton, autoGuard: true, _logWindow.Show);
        OnClick(_skipButton, autoGuard: false, OpenSkipConfirmDialog);
        OnClick(_configButton, autoGuard: true, () => OpenConfigAsync().Forget("Opening the settings"));
        Messages.Receive<Gpf.SceneUnloadedMessage>().Where(message => message.UnloadedSceneKey == SceneKeyDef.Config).Subscribe(_ => OnConfigClosed()).AddTo(this);
    }

    /// <summary>
    /// IsShowing is tested at each click, not when the button is wired, so one subscription serves
    /// every showing and hiding.
    /// </summary>
    private void OnClick(UIButton button, bool autoGuard, Action action) =>
        button.OnAcceptedClickAsObservable(autoGuard).Where(_ => IsShowing).Subscribe(_ => action()).AddTo(this);

    private Tween Fade(float alpha)
    {
        // The former fade must stop first, or two tweens would drive the same alpha.
        _tween?.Stop();
        return _tween = Tween.Alpha(_canvasGroup, alpha, FadeSeconds);
    }

    private async Task OpenConfigAsync()
    {
        // Set before the wait, so that the story counts as paused while the settings are still
        // loading. When the load returns null no scene will be unloaded later, so the flag has to
        // be cleared here instead of in OnConfigClosed.
        _configOpened = true;
        var scenes = SceneSystem.Instance!;
        if (await scenes.LoadSubSceneAsync<Gpf.SceneBase>(SceneKeyDef.Config, new ZRNConfigSceneEntryParam { storyMode = true }, scenes.CurrentMainScene) == null)
        {
            _configOpened = false;
            GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        }
    }

    // Also runs when the menu has been hidden meanwhile: the story would otherwise stay paused for good.
    private void OnConfigClosed()
    {
        _configOpened = false;
        var config = ConfigDataModel.Get();
        // Must come first: it fills _autoPlayEnabled and _textSpeedIndex, which the two calls to
        // the player read.
        SetConfig(config.StoryAutoMode, config.StoryTextSpeed);
        _storyPlayer.SetAutoPlay(_autoPlayEnabled);
        _storyPlayer.SetTextSpeed(_storyConfigAsset.DurationAt(_textSpeedIndex));
    }
}
