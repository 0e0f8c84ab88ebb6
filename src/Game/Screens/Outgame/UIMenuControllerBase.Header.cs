using Tempolane.Engine;

namespace Vay;

// Screens below the common header leave by its button.
public abstract partial class UIMenuControllerBase
{
    protected void OnPressBackKeyForOutgameHeader() => CommonUIManager.Instance.Alive()?.OutgameHeader?.OnPressBackKeyMethod();
}
