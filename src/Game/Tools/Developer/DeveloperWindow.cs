using Tempolane.Engine;

namespace Vay;

/// <summary>The frame of a developer's panel. While it is shown, the back key presses its close button.</summary>
public sealed class DeveloperWindow : Component, PlatformEvent.IBackKeyHandler
{
    [FromScene] private Button _closeButton;

    public void OnPressBackKey() => _closeButton.Clicked.Raise();

    protected override void OnEnable() => PlatformEvent.PushBackKeyHandler(this);

    protected override void OnDisable() => PlatformEvent.RemoveBackKeyHandler(this);
}
