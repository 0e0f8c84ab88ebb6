using Tempolane.Engine;

namespace Vay;

/// <summary>A panel that receives the back key while it is shown.</summary>
public abstract class BackKeyPanel : Component, PlatformEvent.IBackKeyHandler
{
    public abstract void OnPressBackKey();

    protected override void OnEnable() => PlatformEvent.PushBackKeyHandler(this);

    protected override void OnDisable() => PlatformEvent.RemoveBackKeyHandler(this);
}
