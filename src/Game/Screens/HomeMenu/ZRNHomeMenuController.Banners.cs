using Tempolane.Engine;
using Vay.HomeBanner;

namespace Vay;

// The current event, from its banner to its screen, and what other banners open.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private HomeEventBanner _eventBannerView;
    [FromScene] private ZRNHomeBannerManager _bannerManager;

    public HomeEventBanner EventBanner => _eventBannerView;

    internal BannerActions BannerActions => field ??= new BannerActions(this, _mainMenu, NoticeActions);

    /// <summary>Also from its songs or stories: whoever leaves it then finds the keyboard's focus on its banner.</summary>
    public async Task OpenEventAsync(EventModel model, bool rebuild)
    {
        KeyboardFocus.Set(_eventBannerView.Button.Object);
        (await this.LoadOverAsync<ZRNEventSceneController>(SceneKeyDef.Event))?.Setup(model, OnPreGoToStorySceneAsync, EventBanner.SetupEventBanner, rebuild);
    }

    /// <summary>They lead back to the event.</summary>
    public async Task OpenSongsOfEventAsync(int eventId)
    {
        await _mainMenu.OpenSongSelectAsync(ZRNSongSelectSceneController.ViewMode.Normal, null, null);
        _songSelectScene?.EventId = eventId;
    }

    private void OnEventBannerClicked()
    {
        var current = EventModel.GetCurrent();
        if (current.IsEmpty)
        {
            return;
        }

        if (current.Period == EventModel.PeriodType.Prev)
        {
            EventNotice.Open(current, Object);
        }
        else
        {
            OpenEventAsync(current, rebuild: false).Forget("Opening the event");
        }
    }
}
