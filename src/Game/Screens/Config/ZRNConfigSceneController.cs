/*
 * Builds the settings screen, opens it on the tab that the entry parameter asks for, and saves the
 * configuration when it unloads. StartMe prepares the tabs first, then the views, then loads the
 * banks of the test sounds; OnBeforeUnload releases the same banks. The views share the one
 * ConfigDataModel, so a full reset in the Other view only needs the four others to read it again.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The settings screen. Its tabs edit the player's configuration in place; it is saved when the screen closes.</summary>
public sealed class ZRNConfigSceneController : UIMenuControllerBase
{
    [FromScene] private ZRNConfigTab[] _tabs;
    [FromScene] private ZRNConfigLiveView _liveView;
    [FromScene] private ZRNConfigSoundView _soundView;
    [FromScene] private ZRNConfigSystemView _systemView;
    [FromScene] private ZRNConfigStoryView _storyView;
    [FromScene] private ZRNConfigOtherView _otherView;
    [FromScene] private UIButton _backButton;
    /// <summary>
    /// The note look at opening, kept to tell at unload whether the player changed it.
    /// </summary>
    private int _selectingNotePatternId;

    /// <summary>
    /// The values index _tabs, so their order must match the order of the tabs in the scene.
    /// </summary>
    private enum Tab { Live, Sound, System, Story, Other }

    /// <summary>
    /// Skips volumes without a test sound, which have no bank. Loading and unloading both go
    /// through this list and so stay paired.
    /// </summary>
    private IEnumerable<ZRNConfigSoundView.TestingCueNames> TestCues => _soundView.CueNameBySlider.Where(test => test.cue.Length > 0);

    /// <summary>
    /// Goes through the button, so the back key follows the same path as a click and does nothing
    /// while the button is unusable.
    /// </summary>
    public override void OnPressBackKey() => EventSystemUtility.ClickIfUsable(_backButton);

    protected override void StartMe()
    {
        base.StartMe();
        Uncover();
        InitializeTabs(EntryParam as ZRNConfigSceneEntryParam);
        _liveView.Initialize();
        _soundView.Initialize();
        _systemView.Initialize();
        _storyView.Initialize();
        _otherView.Initialize();

        // Read only now: the Live view may have replaced a look that is no longer available.
        _selectingNotePatternId = ConfigDataModel.Get().NoteShapePattern;
        foreach (var test in TestCues)
        {
            SoundManager.Instance.Alive()?.LoadBank(test.Bank, test.streaming);
        }

        _otherView.OnDecideResetObservable.Subscribe(_ =>
        {
            _liveView.ReflectConfigData();
            _soundView.ReflectConfigData();
            _systemView.ReflectConfigData();
            _storyView.ReflectConfigData();
        }).AddTo(this);
        _backButton.OnAcceptedClickAsObservable().Subscribe(_ => Close()).AddTo(this);
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        var config = ConfigDataModel.Get();
        // Opened with pattern 2 and left with 5, the old pattern becomes 2. Left unchanged, the
        // old pattern of an earlier visit stays.
        if (config.NoteShapePattern != _selectingNotePatternId)
        {
            config.NoteShapePatternOld = _selectingNotePatternId;
        }

        // Must follow the change above, or the old pattern would miss this save.
        ConfigDataModel.SaveLocalData();
        foreach (var test in TestCues)
        {
            SoundManager.Instance.Alive()?.UnloadBank(test.Bank);
        }
    }

    [Sample("ZRNConfig")]
    private static async Task Sample(Preview preview)
    {
        var scene = await preview.OverHomeAsync<ZRNConfigSceneController>(new ZRNConfigSceneEntryParam { storyMode = preview.Get("story", false) });
        var tab = scene._tabs[(int)preview.Choice("tab", Tab.Live)];
        // The story mode disables some tabs, and a disabled one is not selected.
        if (tab.Object.IsActive)
        {
            tab.Toggle.IsOn = true;
        }
    }

    private void InitializeTabs(ZRNConfigSceneEntryParam? entryParam)
    {
        // Has to come before SetTabActive, because it hides each tab's view, the first one
        // included.
        Array.ForEach(_tabs, tab => tab.Initialize());
        // The story mode wins if both flags are set; no parameter, or neither flag, opens Live.
        var first = entryParam switch { { storyMode: true } => Tab.Story, { songSelectStreamer: true } => Tab.System, _ => Tab.Live };
        _tabs[(int)first].SetTabActive();
        _tabs[(int)first].Object.Add<DefaultFocus>();
        // Leaves only Story and Sound to choose from.
        if (first == Tab.Story)
        {
            _tabs[(int)Tab.Live].Disable();
            _tabs[(int)Tab.System].Disable();
            _tabs[(int)Tab.Other].Disable();
        }
    }

    private void Close()
    {
        // A refused leave changes nothing, so the screen stays open and the header is not
        // restored.
        if (!TryLeave(raiseGuard: false))
        {
            return;
        }

        BackToPreviousScene(dontpop: false, changeInputGuard: false);
        CommonUIManager.Instance.Alive()?.OutgameHeader.Alive()?.RestoreViewSetting(keepsTitle: true);
        ZRNHeroInformationMedalView.Instance.Alive()?.HeroNameBarActive(true);
    }
}
