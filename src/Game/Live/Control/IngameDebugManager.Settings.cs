/*
 * Carries the debug settings into the running live. SetupGameConfigParams applies current values
 * in one go, while AttachDebugGameConfigParams follows later changes until
 * DetachDebugGameConfigParams ends them. Both lead to the same small setters, which pass the value
 * to the HUD, the chart player or the stage. Chart player and stage may be missing, and then a
 * setter drops the value without keeping it for later.
 */
using R3;

namespace Vay.Ingame;

// The switches of the debug settings that reach into a live.
public sealed partial class IngameDebugManager
{
    /// <summary>
    /// Holds all the subscriptions as one, so that a single Dispose ends them.
    /// </summary>
    private IDisposable? _settings;

    /// <summary>
    /// Looked up at each use, so a player with a loaded model must exist before anything here reads
    /// it.
    /// </summary>
    private static DebugGameConfigModel Config => PlayerController.Player.DebugGameConfigUseCase.Model!;

    /// <summary>
    /// Asked anew each time, because the chart player may get its stage later than this component
    /// wakes.
    /// </summary>
    private BeatSync.BackgroundPlayer? Stage => _chartPlayer?.BgPlayer;

    /// <summary>
    /// Needs _uiController from OnWake. The graphics switches (GL_) are not applied here; they act
    /// only when their values change.
    /// </summary>
    public void SetupGameConfigParams()
    {
        ShowButton(Config.ShowIngameDebugButton);
        ShowNotes(Config.ShowIngameNoteObjects);
        _uiController.SetAvatarVisible(Config.ShowIngameAvatars);
        _uiController.SetHudVisible(Config.ShowIngameUI);
        SetPlayMode(Config.IngamePlayMode);
        SetClothRate(Config.ClothUpdateCount);
        SetDebugFever(Config.EnableInagmeDebugFever);
    }

    /// <summary>
    /// Call it once per component: a second call would replace _settings, and the first group could
    /// no longer be disposed. The two _uiController methods are bound to the object held at this
    /// moment, so OnWake must have run.
    /// </summary>
    private void AttachDebugGameConfigParams() => _settings = Disposable.Combine(
        Config.Event_OnValueChanged_ShowIngameDebugButton.Subscribe(ShowButton),
        Config.Event_OnValueChanged_ShowIngameNoteObjects.Subscribe(ShowNotes),
        Config.Event_OnValueChanged_ShowIngameAvatars.Subscribe(_uiController.SetAvatarVisible),
        Config.Event_OnValueChanged_ShowIngameUI.Subscribe(_uiController.SetHudVisible),
        Config.Event_OnValueChanged_IngamePlayMode.Subscribe(SetPlayMode),
        Config.Event_OnValueChanged_EnableInagmeDebugFever.Subscribe(SetDebugFever),
        Config.Event_OnValueChanged_GL_Monitor_Jacket.Subscribe(FixMonitor),
        Config.Event_OnValueChanged_ClothUpdateCount.Subscribe(SetClothRate),
        Config.Event_OnValueChanged_GL_BloomBG.Subscribe(ShowBloomBG),
        Config.Event_OnValueChanged_GL_BloomAll.Subscribe(ShowBloomAll),
        Config.Event_OnValueChanged_GL_ColorGrading.Subscribe(ShowColorGrading),
        Config.Event_OnValueChanged_GL_DOF.Subscribe(ShowDOF),
        Config.Event_OnValueChanged_GL_Flare.Subscribe(ShowFlare),
        Config.Event_OnValueChanged_GL_RefFloor.Subscribe(ShowFloorReflection),
        Config.Event_OnValueChanged_GL_ScreenScaleIndex.Subscribe(SetMonitorScale),
        Config.Event_OnValueChanged_GL_ResolutionScaleIndex.Subscribe(SetResolutionScale));

    /// <summary>
    /// Does nothing if nothing was attached.
    /// </summary>
    private void DetachDebugGameConfigParams() => _settings?.Dispose();

    private void ShowButton(bool value) => IngameUIControllerBase.SetComponentVisible(_debugDropDownButton, value);

    private void ShowNotes(bool value)
    {
        // Camera and effects change together or not at all: if either the stage or the effect pool
        // is missing, the value is dropped.
        if (_chartPlayer is { BgPlayer: { } stage, NotesEffectPooler: { } effects })
        {
            stage.SetNote3DCameraVisible(value);
            effects.SetVisible(value);
        }
    }

    private void SetPlayMode(ChartPlayer.PlayMode mode)
    {
        if (_chartPlayer != null)
        {
            // Sets the mode that the chart player uses while the player's auto button is off, not
            // the state of that button.
            _chartPlayer.PlayModeInUserAutoButtonOff = mode;
        }
    }

    private void SetDebugFever(bool value)
    {
        if (_chartPlayer != null)
        {
            _chartPlayer.EnableDebugFever = value;
        }
    }

    private void FixMonitor(bool value) => _chartPlayer?.BgPlayer?.ScreenContentsController?.FroceChangeMonitorJacket(value);

    private void SetClothRate(int updatesPerSecond) => Stage?.ChangeClothUpdateCount(updatesPerSecond);

    private void ShowBloomBG(bool value) => Stage?.GraphicLevelController?.ShowBloomBG(value);

    private void ShowBloomAll(bool value) => Stage?.GraphicLevelController?.ShowBloomAll(value);

    private void ShowColorGrading(bool value) => Stage?.GraphicLevelController?.ShowColorGrading(value);

    private void ShowDOF(bool value) => Stage?.GraphicLevelController?.ShowDOF(value);

    private void ShowFlare(bool value) => Stage?.GraphicLevelController?.ShowFlare(value);

    /// <summary>Like the other effect switches, it is raised only while the debug switches decide the graphics.</summary>
    private void ShowFloorReflection(bool value) => Stage?.ShowPlaneReflection(value, isForce: false, graphicLevelControl: true);

    /// <summary>
    /// An index outside the list, or a missing asset, gives 0: with three entries, index 3 sets the
    /// factor to 0. Without a stage or its screen controller the right side is not even evaluated.
    /// </summary>
    private void SetMonitorScale(int index) => Stage?.ScreenContentsController?.ScreenScaleFactor = IngameSettingsAsset.UseAsset?.ScreenScaleSetting.ElementAtOrDefault(index) ?? 0;

    private void SetResolutionScale(int index)
    {
        if (Stage?.RenderTargetScaler is { } scaler)
        {
            // Both scales get the same number, FixedScale first. As with the monitor scale, an
            // unknown index or a missing asset gives 0.
            scaler.ScreenScale = scaler.FixedScale = IngameSettingsAsset.UseAsset?.ResolutionScaleSetting.ElementAtOrDefault(index) ?? 0;
        }
    }
}
