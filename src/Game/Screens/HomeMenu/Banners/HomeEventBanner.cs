using Tempolane.Engine;

namespace Vay;

/// <summary>The banner of the current event, with the gauge towards its next reward.</summary>
public sealed class HomeEventBanner : Component
{
    [FromScene] private SceneObject _eventRootObj;
    [FromScene] private UIButton _eventBannerButton;
    [FromScene] private SceneObject _eventBannerBlock;
    [FromScene] private UIImage _eventBanner;
    [FromScene] private SceneObject _eventPoster;
    [FromScene] private RichText _eventName;
    [FromScene] private RichText _eventCaption;
    [FromScene] private Transform _eventNextPanel;
    [FromScene] private Transform _eventCompletePanel;
    [FromScene] private RewardItem _eventNextItem;
    [FromScene] private BarGauge _eventNextGauge;
    [FromScene] private SceneObject _eventNextTextObj;
    [FromScene] private SceneObject _eventGaugeTextObj;
    [FromScene] private SceneObject _shiningGauge;
    [FromScene] private UITextPro _shiningAmount;
    [FromScene] private UITextPro _ready;
    [FromScene(Optional = true)] private SceneObject? _finaleRootObj;
    [FromScene(Optional = true)] private UIButton? _finaleBannerButton;
    [FromScene(Optional = true)] private UIImage? _finaleBanner;

    private IDisposable? _watch;

    /// <summary>Null until the banner is first set up.</summary>
    private (int Id, EventModel.PeriodType Period, bool IsRunning)? _shown;

    public UIButton Button => _eventBannerButton;

    public UIButton? FinaleButton => _finaleBannerButton;

    private static (int Id, EventModel.PeriodType Period, bool IsRunning) Current => EventModel.GetCurrent() is var current ? (current.Id, current.Period, current.IsRunning) : default;

    /// <summary>For the reward below the banner, which shines when it can be had. What blocks the banner does not lie over the reward.</summary>
    public void PressEventBanner()
    {
        if (!_eventBannerBlock.ActiveSelf)
        {
            EventSystemUtility.ClickIfEnabled(_eventBannerButton);
        }
    }

    public void EventBannerRefresh() => SetupEventBanner(returnFromEventScene: false).Forget("The event banner");

    /// <summary>Recomputes the gauge without asking the server.</summary>
    public void EventBannerLocalRefresh()
    {
        if (EventModel.GetCurrent() is { IsEmpty: false, Period: EventModel.PeriodType.Open } current)
        {
            ShowEventGauge(current, showsReached: true);
        }
    }

    public async Task SetupEventBanner(bool returnFromEventScene)
    {
        var current = EventModel.GetCurrent();
        var isReplaced = !current.IsEmpty && current.Period is EventModel.PeriodType.Open or EventModel.PeriodType.End && _finaleRootObj is { ActiveSelf: true };
        _eventRootObj.SetActive(!isReplaced);
        _shown = Current;
        if (isReplaced)
        {
            return;
        }

        _eventNextPanel.Object.SetActive(false);
        _eventCompletePanel.Object.SetActive(false);
        ShowEventPicture(current);
        if (current.IsEmpty)
        {
            return;
        }

        var isFresh = returnFromEventScene || await current.RefreshProgressForHomeScene().WaitAsync(DestroyToken);
        if (isFresh && current.Period == EventModel.PeriodType.Open)
        {
            ShowEventGauge(current, showsReached: !returnFromEventScene);
        }
    }

    /// <summary>A live follows: no period counts any more.</summary>
    public void StopWatching() => _watch?.Dispose();

    /// <summary>Rebuilds the banner when the event enters its next period, its points no longer count, or another event takes its place.</summary>
    protected override void OnFirstFrame() => _watch = Follow(static () => Current, _ => After(1, RefreshIfOutdated));

    /// <summary>A second after the change, when it has come on the server's clock as well.</summary>
    private void RefreshIfOutdated()
    {
        if (_shown != null && _shown != Current)
        {
            EventBannerRefresh();
        }
    }

    /// <summary>A poster with the event's name lies under the picture, which only a server can deliver.</summary>
    private void ShowEventPicture(EventModel model)
    {
        _eventBannerButton.Enabled = !model.IsEmpty;
        _eventName.Text = model.IsEmpty ? MasterManager.GetText("TXT_UI@Home_SquareName") : model.EventName;

        // Its page stays open for a while after the last point.
        var period = model is { Period: EventModel.PeriodType.Open, IsRunning: false } ? EventModel.PeriodType.Over : model.Period;
        _eventCaption.Text = MasterManager.GetText(model.IsEmpty ? "TXT_UI@Home_NoEvent" : $"TXT_UI@Home_Event{period}");
        _eventPoster.SetActive(true);
        _eventBanner.Enabled = false;
        if (!model.IsEmpty && !model.Banner.IsEmpty && !DebugSettingsAsset.IsOffline)
        {
            _eventBanner.LoadImageUrlAsync(model.Banner.BannerUri, () =>
            {
                _eventBanner.Enabled = true;
                _eventPoster.SetActive(false);
            }).Forget("The event banner's picture");
        }
    }

    private void ShowEventGauge(EventModel model, bool showsReached)
    {
        // Offline nobody earns points.
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        var (total, isPrime) = (model.MyRanking.PointTotal, PlayerController.Player.PlayerInfoUseCase.IsPrime);
        var due = showsReached ? model.GettablePointRewards.FindAll(entry => entry.Point <= total && (isPrime ? !entry.Reward.Received : !entry.IsPrime)) : [];
        var reached = due.FirstOrDefault();
        var shown = reached ?? model.NextPointReward;
        var isComplete = reached == null && shown.Reward.IsEmpty;
        _shiningGauge.SetActive(reached != null);
        _eventNextTextObj.SetActive(reached == null);
        _eventGaugeTextObj.SetActive(true);
        _eventCompletePanel.Object.SetActive(isComplete);
        _eventNextPanel.Object.SetActive(reached != null || (!isComplete && model.IsRunning));
        if (isComplete)
        {
            return;
        }

        var previous = model.PrevPointReward.Point;
        var progress = total >= previous ? total - previous : total;
        _eventNextItem.Setup(shown.Reward, isNewLine: true);
        _eventNextGauge.SetRate(reached != null ? 1 : (float)progress / Math.Max(1, shown.Point - previous));

        // With several rewards the points are those of the last one, and no amount fits all.
        _eventNextGauge.SetValue(total, (due.LastOrDefault() ?? shown).Point);
        _shiningAmount.Text = due.Count > 1 ? "" : "×" + CountText.Of(shown.Reward.Count);
        _ready.Text = due.Count > 1 ? TextFormat.Of("TXT_UI@Home_EventReadyMany", due.Count) : MasterManager.GetText("TXT_UI@Home_EventReady");
    }
}
