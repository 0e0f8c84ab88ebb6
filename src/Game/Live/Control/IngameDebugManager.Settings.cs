namespace Vay.Ingame;

// The switches of the debug settings that reach into a live.
public sealed partial class IngameDebugManager
{
    private static DebugGameConfigModel Config => PlayerController.Player.DebugGameConfigUseCase.Model!;

    public void SetupGameConfigParams()
    {
        ShowButton(Config.ShowIngameDebugButton);
        ShowNotes(Config.ShowIngameNoteObjects);
        _uiController.SetAvatarVisible(Config.ShowIngameAvatars);
        _uiController.SetHudVisible(Config.ShowIngameUI);
        SetPlayMode(Config.IngamePlayMode);
        SetDebugFever(Config.EnableInagmeDebugFever);
    }

    private void AttachDebugGameConfigParams()
    {
        Config.Event_OnValueChanged_ShowIngameDebugButton += ShowButton;
        Config.Event_OnValueChanged_ShowIngameNoteObjects += ShowNotes;
        Config.Event_OnValueChanged_ShowIngameAvatars += _uiController.SetAvatarVisible;
        Config.Event_OnValueChanged_ShowIngameUI += _uiController.SetHudVisible;
        Config.Event_OnValueChanged_IngamePlayMode += SetPlayMode;
        Config.Event_OnValueChanged_EnableInagmeDebugFever += SetDebugFever;
        Config.Event_OnValueChanged_GL_Monitor_Jacket += FixMonitor;
    }

    private void DetachDebugGameConfigParams()
    {
        Config.Event_OnValueChanged_ShowIngameDebugButton -= ShowButton;
        Config.Event_OnValueChanged_ShowIngameNoteObjects -= ShowNotes;
        Config.Event_OnValueChanged_ShowIngameAvatars -= _uiController.SetAvatarVisible;
        Config.Event_OnValueChanged_ShowIngameUI -= _uiController.SetHudVisible;
        Config.Event_OnValueChanged_IngamePlayMode -= SetPlayMode;
        Config.Event_OnValueChanged_EnableInagmeDebugFever -= SetDebugFever;
        Config.Event_OnValueChanged_GL_Monitor_Jacket -= FixMonitor;
    }

    private void ShowButton(bool value) => IngameUIControllerBase.SetComponentVisible(_debugDropDownButton, value);

    private void ShowNotes(bool value)
    {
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
}
