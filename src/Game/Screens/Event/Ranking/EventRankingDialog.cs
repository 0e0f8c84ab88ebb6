/*
 * Presents an event's ranking in three tabs, with one list whose rows come from _rankings. The
 * opener calls Setup, and for a past event SetAsPastEvent, before the dialog opens;
 * OnOpenStartInternal then makes the first request and the toggles make later ones. The scroller
 * calls back for rows, and each newly created row gets an avatar slot of its own. Closing clears
 * the avatars and the ranking and profile caches before the opener is told.
 */
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>The ranking of an event: around the player, among followed players, or the top.</summary>
public sealed partial class EventRankingDialog : BaseDialog, IListScrollerDelegate
{
    [FromScene] private UIButton _rewardButton;
    [FromScene] private UIText _titleUIText;
    [FromScene] private Toggle _selfToggle;
    [FromScene] private Toggle _followToggle;
    [FromScene] private Toggle _topToggle;
    [FromScene] private EmptySign _blankText;
    [FromScene] private ScrollView _scrollView;
    [FromScene] private ZRNFixedScrollBarSizeScrollRect _scrollRect;
    [FromScene] private EventRankingListItem _eventRankingListItemPrefab;

    private List<EventRankingModel> _rankings = [];
    private EventModel _model = null!;
    /// <summary>
    /// Handed to each row, where it stops a tap from opening the profile.
    /// </summary>
    private bool _pastEvantFlg;

    public Action? OnClosed { get; set; }

    /// <summary>The player whose past event is shown.</summary>
    public long _playerID { get; set; }

    public bool IsSelfRanking => _selfToggle.IsOn;

    public bool IsFollowRanking => _followToggle.IsOn;

    public bool IsTopRanking => _topToggle.IsOn;

    public override void Init()
    {
        base.Init();
        // Only the toggle that turns on starts a load, so the one turning off causes no second
        // request. The self toggle's first value is skipped, because OnOpenStartInternal makes the
        // first load.
        Observable.Merge(_selfToggle.Values().Skip(1), _followToggle.Values(), _topToggle.Values()).Where(isOn => isOn).Subscribe(_ => StartUpdate()).AddTo(this);
    }

    /// <summary>
    /// Must come before the dialog opens, since the first request already uses the model.
    /// </summary>
    public void Setup(EventModel model)
    {
        _model = model;
        _scrollView.ListScrollerDelegate = this;
        _scrollView.CellViewInstantiated = OnCellViewInstantiate;
        // This title counts only after the event's end and depends on whether the results are
        // still in aggregation; until then the third title is used.
        var ended = model.InAggregate ? "TXT_UI@Event_Ranking_Title04" : "TXT_UI@Event_Ranking_Title05";
        _titleUIText.Text = TextFormat.Of(ServerDateTime.AppNow > model.EndDt ? ended : "TXT_UI@Event_Ranking_Title03", "");
        _titleUIText.AlreadyGetText = true;
    }

    /// <summary>
    /// For another player's past event, the follow and top tabs are disabled and hidden, which
    /// leaves the self tab. The reward button goes in either case.
    /// </summary>
    public void SetAsPastEvent(bool isSelf)
    {
        _rewardButton.SetActive(false);
        _pastEvantFlg = true;
        foreach (var toggle in (Toggle[])[_followToggle, _topToggle])
        {
            toggle.Interactable = isSelf;
            toggle.Object.SetActive(isSelf);
        }
    }

    public int GetNumberOfCells(ListScroller scroller) => _rankings.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _eventRankingListItemPrefab.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        // The scroller may return a used row, so the flag and the player id are set anew each
        // time.
        var row = (EventRankingListItem)scroller.GetCellView(_eventRankingListItemPrefab);
        (row._pastEvantFlg, row._playerId) = (_pastEvantFlg, _playerID);
        row.Setup(_rankings[dataIndex]);
        return row;
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        _rewardButton.Interactable = true;
        _rewardButton.OnAcceptedClickAsObservable().Subscribe(_ => EventNotice.Open(_model, Object, EventNotice.RewardsTitle)).AddTo(this);
    }

    protected override void OnOpenStartInternal()
    {
        // Hooked up here so that the end of a drag reaches the paging check in OnEndDrag.
        _scrollRect.onEndDrag = OnEndDrag;
        StartUpdate();
    }

    /// <summary>
    /// OnClosed comes last, so the opener's callback runs after the caches are cleared.
    /// </summary>
    protected override void OnCloseEndInternal()
    {
        ZRNAvatarManager.Instance.ClearAvatarObjectsForUI();
        EventRankingModel.ClearCache();
        ProfileModel.ClearCache();
        OnClosed?.Invoke();
    }

    [Sample("EventRankingDialog")]
    private static async Task Sample(Preview preview)
    {
        var dialog = await preview.DialogAsync<EventRankingDialog>();
        dialog.Setup(EventModel.Get(preview.Get("event", EventModel.GetCurrent().Id)));
        if (DebugSettingsAsset.IsOffline)
        {
            // The dialog asks for its rows when it opens, and finds none.
            await Wait.Frames(2);
            // Show is called directly, without a request. Repeated players are removed, because
            // each place is looked up by player id.
            dialog.Show([.. SamplePlayers.Take(12).DistinctBy(player => player.PlayerId).Select(SamplePlace)]);
        }
    }

    private static EventRankingModel SamplePlace(PBCommonProfile.ProfileInfo player, int index)
    {
        var place = EventRankingModel.Get(player.PlayerId);
        // Falls by 3,150 a place: 48,200 for the first and 13,550 for the twelfth, so the points
        // stay positive for the rows taken.
        var points = 48_200 - index * 3_150;
        place.SetParameter(index + 1, points, points);
        place.Profile.SetParameter(player.PlayerName);
        place.Profile.Avatar.Wear(player.AvatarInfo);
        return place;
    }

    /// <summary>
    /// Runs when a row is created, not when it is reused, so the avatar slot and the two
    /// subscriptions are made once per row.
    /// </summary>
    private void OnCellViewInstantiate(ListScroller scroller, ListScrollerCellView cell)
    {
        var row = (EventRankingListItem)cell;
        row.AvatarIndex = ZRNAvatarManager.Instance.AddAvatarObjectForUI();
        // The dialog's background button is off while a profile is open over it, and comes back
        // when the profile closes.
        row.OnOpeningProfileAsObservable().Subscribe(_ => _bgButton?.SetActive(false)).AddTo(this);
        row.OnClosedProfileAsObservable().Subscribe(_ => _bgButton?.SetActive(true)).AddTo(this);
    }
}

public sealed partial class NewDialogManager
{
    public EventRankingDialog? OpenEventRankingDialog(Transform parent, SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<EventRankingDialog>("EventRankingDialog", parent, lifetimeParent);
}
