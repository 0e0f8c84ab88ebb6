namespace Vay;

/// <summary>The home screen, where every road starts and ends.</summary>
public sealed partial class ZRNHomeMenuController : UIMenuControllerBase
{
    public void SetAvatarRenderingEnable(bool isEnabled) { }

    /// <summary>Shows anew how far the player has come in the event.</summary>
    public void EventBannerRefresh() { }
}
