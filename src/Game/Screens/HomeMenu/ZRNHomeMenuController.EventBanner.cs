/*
 * Passes refreshes on to the event banner and turns a click on it into the event's screen or, for
 * an event in the Prev period, its notice. SetupEventBanner also goes to the event scene as a
 * callback, so that scene can have the banner set up again.
 */
using Tempolane.Engine;

namespace Vay;

// The current event, from its banner to its screen.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private HomeEventBanner _eventBannerView;

    public void EventBannerRefresh() => _eventBannerView.EventBannerRefresh();

    /// <summary>Recomputes the gauge without asking the server.</summary>
    public void EventBannerLocalRefresh() => _eventBannerView.EventBannerLocalRefresh();

    public Task SetupEventBanner(bool returnFromEventScene) => _eventBannerView.SetupEventBanner(returnFromEventScene);

    public async Task OpenEventAsync(EventModel model, bool rebuild)
    {
        (await this.LoadOverAsync<ZRNEventSceneController>(SceneKeyDef.Event))?.Setup(model, OnPreGoToStorySceneAsync, SetupEventBanner, rebuild);
        // Reached also when the scene did not load and Setup was skipped, so the buttons are
        // brought up to date in both cases.
        if (IsRefreshButtonInteractableOk)
        {
            RefreshMenuButtonsInteractable();
        }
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
            OpenEventNotice(current);
        }
        else
        {
            OpenEventAsync(current, rebuild: false).Forget("Opening the event");
        }
    }

    private void OpenEventNotice(EventModel model) => EventNotice.Open(model.NoticeWebUrl, Object);
}
