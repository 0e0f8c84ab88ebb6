/*
 * Fills the event screen and refreshes it while it stays open. Setup stores the model, shows a
 * panel and awaits the reward display; later reloads come from a purchase, a public call or the
 * passing of an event date, and go through ReloadEventDataAsync. Reloads, and a Setup that does
 * not rebuild, fetch fresh progress in RefreshProgressAsync, which calls ShowPeriod again and so
 * sets the next date that FollowPeriod waits for. The button handlers read the shared model at the
 * click, not when they are bound.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The body of the event screen: its set-up, buttons and refresh.</summary>
public sealed partial class ZRNEventTopView : Component
{
    [FromScene] private ZRNEventSceneController _mainScene;
    [FromScene] private UIImage _banner;
    [FromScene] private UITextPro _eventName;
    [FromScene] private UIButton _bannerButton;
    [FromScene] private UIButton _howToButton;
    [FromScene] private UIButton _rankingButton;
    [FromScene] private UIButton _missionButton;
    [FromScene] private UIButton _storyButton;
    [FromScene] private UIButton _songSelectButton;
    [FromScene] private Transform _rankingDialogParent;

    private EventModel? _model;
    private InputGuard? _asyncInputGuard;
    private Func<Task>? _onPreGoToStorySceneAsync;

    public bool IsSetupCompleted { get; private set; }

    private static bool IsInIdRoom => TeamManager.Exists && TeamManager.I.TeamType == TeamType.Teamno;

    private static ZRNHomeMenuController? Home => SceneUtils.TryGetHomeMenuScene(out var home) ? home : null;

    /// <summary>
    /// The empty model stands in until Setup has run, so the handlers need no null check.
    /// </summary>
    private EventModel Model => _model ?? EventModel.Empty;

    public async Task Setup(EventModel model, Func<Task>? onPreGoToStorySceneAsync, InputGuard asyncInputGuard, bool rebuild)
    {
        (_model, _onPreGoToStorySceneAsync, _asyncInputGuard) = (model, onPreGoToStorySceneAsync, asyncInputGuard);
        try
        {
            _eventName.Text = model.EventName;
            ShowPeriod();
            // A rebuild skips the visit dialog and the request, takes its rewards from the story
            // and ends on the story panel; otherwise the point rewards are read, after the
            // refresh, and the point panel is shown.
            if (!rebuild)
            {
                await ShowVisitDialogAsync();
                await RefreshProgressAsync();
            }

            var rewards = rebuild ? StoryModel.GetDeliveredRewards() : model.DeliveredPointRewards.Get();
            UpdateViewState(rewards);
            if (rebuild)
            {
                UpdateViewStateStoryPanel();
            }
            else
            {
                UpdateViewStatePointPanel();
            }

            await OpenRewardItems(rewards);
        }
        finally
        {
            // Also after a failure: until then the screen cannot be left.
            IsSetupCompleted = true;
        }
    }

    public void ReloadEventDataFromStore() => ReloadEventData();

    /// <summary>
    /// Ends on the point panel whichever panel is open; FollowPeriod passes the open panel's update
    /// instead.
    /// </summary>
    public void ReloadEventData() => ReloadEventData(UpdateViewStatePointPanel);

    protected override void OnWake()
    {
        Bind(_howToButton, () => ShowHowToDialog(canCloseReachedLastPage: false).Forget("Explaining the event"));
        Bind(_rankingButton, OnClickRanking);
        Bind(_missionButton, () => Home?.OpenMissionScreen((int)MissionModel.TabType.Limited));
        Bind(_storyButton, UpdateViewStateStoryPanel);
        Bind(_bannerButton, () => EventNotice.Open(Model, Object));
        Bind(_songSelectButton, () => Home?.OpenSongsOfEventAsync(Model.Id).Forget("Opening the event's songs"));
        FollowPeriod();
        _pointScroller.Delegate = _storyScroller.Delegate = this;
        _storyScroller.CellViewInstantiated = (_, cell) => ((StoryListEpisodeCell)cell).Init();

        // AddTo ties each subscription to this component, so the handlers end with it.
        void Bind(UIButton button, Action action) => button.OnAcceptedClickAsObservable().Subscribe(_ => action()).AddTo(this);
    }

    protected override void OnEnable()
    {
        _mainScene.Character3DModel.ClearRenderTexture();
        // Paired with OnDisable, so that enabling the view again does not add a second handler and
        // reload twice for one purchase.
        CommonUIManager.Instance?.StoreMenu?.OnPurchaseSuccess += ReloadEventData;
    }

    protected override void OnDisable() => CommonUIManager.Instance?.StoreMenu?.OnPurchaseSuccess -= ReloadEventData;

    private void ReloadEventData(Action showPanel) => ReloadEventDataAsync(showPanel).Forget("Reloading the event");

    private async Task ReloadEventDataAsync(Action showPanel)
    {
        await RefreshProgressAsync();
        showPanel();
        var rewards = Model.DeliveredPointRewards.Get();
        if (rewards.Count > 0)
        {
            // Not awaited, so the reaction can play while the reward items open.
            _mainScene.StartHeroEventRewardAction().Forget("The hero's reward reaction");
        }

        await OpenRewardItems(rewards);
    }

    private async Task RefreshProgressAsync()
    {
        // The guard covers just the request, and the using block releases it even when the request
        // throws.
        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            await Model.RefreshProgressForEventScene();
        }

        // The view may have been destroyed during the request; throwing here keeps ShowPeriod and
        // the caller's next steps from touching it.
        DestroyToken.ThrowIfCancellationRequested();

        // Whether the points are still being added up is known only now.
        ShowPeriod();
    }

    private void UpdateViewState(List<RewardModel> rewards)
    {
        if (Model.IsHeroModelDisplayFlag)
        {
            _mainScene.SetCharacter3DModelAsync(rewards).Forget("Showing the event's hero");
        }

        _storyButton.Interactable = Model.Stories.Count > 0 && !IsInIdRoom;
        _banner.LoadBanner(Model.Banner);
    }

    private void OnClickRanking()
    {
        // Rank 0 stands for no place, so a message chosen by the date and the event's period is
        // shown instead of the dialog.
        if (Model.MyRanking.Rank != 0)
        {
            if (NewDialogManager.I.OpenEventRankingDialog(_rankingDialogParent, Object) is { } dialog)
            {
                dialog.Setup(Model);
                CommonUIManager.Instance?.OutgameHeader?.HideWhile(dialog);
            }
        }
        else
        {
            ShowMessage(UnrankedMessageId(Model, ServerDateTime.AppNow));
        }
    }
}
