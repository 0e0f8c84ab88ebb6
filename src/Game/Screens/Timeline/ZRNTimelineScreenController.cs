/*
 * Opens and closes the timeline, talks to the server, and connects the list, the writing panel,
 * the filter dialog and the profile card. Init wires their callbacks and comes before Open. User
 * actions start tasks that fetch or post and then hand the result to the list, while _screenState
 * guards opening, closing and the back key. The avatar pool is shared with the profile card, which
 * owns index 0; the list uses the indices after it.
 */
using System.Globalization;
using PBAApiTweet;
using PBAApiTweetList;
using PBCommonProfile;
using PBCommonTweet;
using Tempolane.Engine;

namespace Vay;

/// <summary>The players' message board, a panel of the home.</summary>
public sealed partial class ZRNTimelineScreenController : BackKeyPanel
{
    private const int ProfileCardAvatarIndex = 0;
    private const int OrderBehindSubScenes = 25;
    private const string TextIdOkButton = "TXT_UI@General_OkButton";

    /// <summary>
    /// In the order of the TweetResult values from ErrRestrict upward; PostAsync finds the text by
    /// that distance, so the two must change together.
    /// </summary>
    private static readonly string[] PostErrorIds = [
        "TXT_UI@Timeline_Tweet_ErrorRestrict", "TXT_UI@Timeline_Tweet_ErrorReplyMax", "TXT_UI@Timeline_Tweet_ErrorCharEmpty",
        "TXT_UI@Timeline_Tweet_ErrorCharLenOver", "TXT_UI@Timeline_Tweet_ErrorCharInvalid"];

    [FromScene] private Canvas _canvas;
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private UIButton _closeButton;
    [FromScene] private UIButton _filterButton;
    [FromScene] private UIButton _newPostButton;
    [FromScene] private ZRNTimelineNormalList _normalList;
    [FromScene] private ZRNTimelineNewPostView _newPostView;
    [FromScene] private ZRNTimelineFilterDialog _filterDialogTemplate;

    private TweetFilter _currentFilter;
    private HashTagNo _currentHashTagNo;
    /// <summary>
    /// Set after an own post was inserted regardless of the filter. Choosing the same filter again
    /// then fetches anew instead of doing nothing.
    /// </summary>
    private bool _isNextFilterForceUpdate;
    private ScreenState _screenState;

    private enum ScreenState { Closed, Opening, Opened, Closing }

    public Action? OnScreenClosed { get; set; }

    /// <summary>
    /// Tag 3 looks for the text TXT_UI@Timeline_Tag03. Tags without a text are skipped.
    /// </summary>
    public static string GetHashTagsMessageString(IReadOnlyCollection<HashTagNo> tags) => tags.Count == 0 ? ""
        : $"<color=Gold>{string.Join(' ', tags.Select(tag => FormattableString.Invariant($"TXT_UI@Timeline_Tag{(int)tag:D2}")).Where(MasterManager.HasText).Select(id => MasterManager.GetText(id)))}</color>";

    /// <summary>
    /// Key for the avatar maps. HashCode is seeded anew per process, so the value must not be saved
    /// or sent.
    /// </summary>
    public static int GetUniqueIdForItem(long playerId, string tweetId) => HashCode.Combine(playerId, tweetId);

    /// <summary>
    /// The sequence keeps several replies by one player under the same post apart.
    /// </summary>
    public static int GetUniqueIdForItem(long playerId, string tweetId, long replySequence) => HashCode.Combine(playerId, tweetId, replySequence);

    public void Init()
    {
        _normalList.Init();
        _normalList.OnRequestUpdate = lastTweetId => UpdateAsync(lastTweetId).Forget("Refreshing the timeline");
        _normalList.OnRequestProfileCard = playerId => OpenProfileAsync(playerId).Forget("Opening a profile");
        // The row and the id travel through the panel and come back to PostAsync, where the list
        // uses them to find the post.
        _normalList.OnReplyButtonClicked = (row, tweetId) => _newPostView.Open(ZRNTimelineNewPostView.Mode.Reply, withTags: false, row, tweetId);
        _newPostView.Init();
        _newPostView.OnPostMessage = (mode, row, request) => PostAsync(mode, row, request).Forget("Posting");
        _closeButton.WhenClicked(() => Close(isForce: false));
        _filterButton.WhenClicked(OpenFilterDialog);
        _newPostButton.WhenClicked(() =>
        {
            if (!NoServerNotice.Refuses())
            {
                _newPostView.Open(ZRNTimelineNewPostView.Mode.NewPost, withTags: true, -1, "");
            }
        });
    }

    public void Open()
    {
        if (_screenState == ScreenState.Closed)
        {
            OpenAsync().Forget("Opening the timeline");
        }
    }

    public void Close(bool isForce)
    {
        // Without force, a close while opening or already closing is ignored.
        if (_screenState != ScreenState.Opened && !isForce)
        {
            return;
        }

        // Read before hiding, because the avatar release and the cleanup below are for a screen
        // that was really shown.
        var wasShown = Object.ActiveSelf;
        _screenState = ScreenState.Closing;
        PlayerController.Player.PlayerInfoUseCase.TimelineNotReadCount = 0;
        // The state is Closing here, so a handler that calls Close without force returns at once.
        OnScreenClosed?.Invoke();
        _newPostView.Cancel();
        Object.SetActive(false);
        _screenState = ScreenState.Closed;
        if (wasShown)
        {
            ZRNAvatarManager.Instance.ReleaseAvatarPartsObjectsForUI();
            CleanUpAsync().Forget("Closing the timeline");
        }
    }

    public override void OnPressBackKey()
    {
        // While the first fetch runs, the back key does nothing.
        if (_screenState == ScreenState.Opened)
        {
            EventSystemUtility.ClickIfUsable(_closeButton);
        }
    }

    public async Task<IReadOnlyList<TweetInfo>?> GetTweetListAsync(string lastTweetId, IEnumerable<UpdateTweetInfo>? nowTweetList)
    {
        var request = new PBAApiTweetListReq { Filter = _currentFilter, HashTagNo = _currentHashTagNo, LastTweetId = lastTweetId, UpdateTweetInfoList = { nowTweetList ?? [] } };
        var response = await SocialApi.SendAsync(this, _inputGuard, request, (int)TweetListResult.ErrFilter);
        if (response?.TweetListResult == TweetListResult.ErrFilter)
        {
            SocialApi.ShowNotice("TXT_UI@Timeline_GetTweet_ErrorFilter", buttonId: TextIdOkButton);
        }

        // Null covers a missing answer as well as a refused one. SetData shows it as a failure,
        // and UpdateDatas keeps the present posts.
        return response?.TweetListResult == TweetListResult.Success ? response.TweetInfoList : null;
    }

    public Task<PBAApiTweetResp?> PostOrReplyMessageAsync(PBAApiTweetReq request) => SocialApi.SendAsync(this, _inputGuard, request, 2, 3, 4, 5, 6);

    protected override void OnDisable()
    {
        base.OnDisable();
        // Also covers being hidden without Close, for example along with a parent; Open would
        // otherwise be ignored afterwards.
        _screenState = ScreenState.Closed;
    }

    /// <summary>
    /// Adds an avatar just when the pool is empty, so that it gets index 0. True means that it was
    /// created now, which RestoreAvatars reads as a sign that the pool had been destroyed.
    /// </summary>
    private static bool ReserveProfileAvatar() => ZRNAvatarManager.Instance.AvatarCountForUI == 0 && ZRNAvatarManager.Instance.AddAvatarObjectForUI() == ProfileCardAvatarIndex;

    private async Task OpenAsync()
    {
        _screenState = ScreenState.Opening;
        ReserveProfileAvatar();
        Object.SetActive(true);
        (_currentFilter, _currentHashTagNo) = (default, default);
        _normalList.SetEmpty(reloadImmidiately: true);
        try
        {
            await FetchAsync();
        }
        finally
        {
            // Runs after a failed fetch too, so the screen can still be closed. If it was closed
            // during the fetch, the state is no longer Opening and stays as it is.
            _screenState = _screenState == ScreenState.Opening ? ScreenState.Opened : _screenState;
        }
    }

    private async Task CleanUpAsync()
    {
        // The screen may be opened again within this frame. The state is then not Closed, and the
        // list in use must not be emptied.
        await Wait.Frame(DestroyToken);
        if (_screenState == ScreenState.Closed)
        {
            _normalList.Cleanup();
        }
    }

    private async Task FetchAsync() => _normalList.SetData(await GetTweetListAsync("", null));

    private async Task UpdateAsync(string lastTweetId)
    {
        // A pull or click during a guarded request is dropped, so refreshes don't pile up.
        if (!_inputGuard.IsActive)
        {
            _normalList.UpdateDatas(await GetTweetListAsync(lastTweetId, _normalList.GetTweetListForUpdate()));
        }
    }

    private void OpenFilterDialog()
    {
        var dialog = NewDialogManager.I.OpenDialogOverlay(_filterDialogTemplate);
        dialog.SetLifetimeParent(Object, LifetimeMode.Disable);
        dialog.OnExecuteFilterButton = (filter, tag) => ExecuteFilter((TweetFilter)filter, (HashTagNo)tag);
        dialog.Setup((int)_currentFilter, (int)_currentHashTagNo);
    }

    private void ExecuteFilter(TweetFilter filter, HashTagNo tag)
    {
        // Confirming the dialog without a change costs no request, unless an own post was added
        // since.
        if (_isNextFilterForceUpdate || (filter, tag) != (_currentFilter, _currentHashTagNo))
        {
            (_isNextFilterForceUpdate, _currentFilter, _currentHashTagNo) = (false, filter, tag);
            FetchAsync().Forget("Filtering the timeline");
        }
    }

    private async Task PostAsync(ZRNTimelineNewPostView.Mode mode, int cellDataIndex, PBAApiTweetReq request)
    {
        // Returning early leaves the writing panel open with its text, so the player can try
        // again.
        if (await PostOrReplyMessageAsync(request) is not { } response)
        {
            return;
        }

        // ErrRestrict gives index 0 and the next value 1. Results outside the five texts, negative
        // distances included, give null and show no notice.
        if (PostErrorIds.ElementAtOrDefault(response.TweetResult - TweetResult.ErrRestrict) is { } errorId)
        {
            SocialApi.ShowNotice(errorId, buttonId: TextIdOkButton);
        }

        if (response.TweetResult != TweetResult.Success)
        {
            return;
        }

        ZRNMissionCountUp.SendTweet();
        // Empties the panel now that the post is accepted; mode and cellDataIndex were passed as
        // arguments, so clearing the panel's own copies does no harm.
        _newPostView.Cancel();
        if (mode == ZRNTimelineNewPostView.Mode.NewPost && response.TweetInfo != null)
        {
            _isNextFilterForceUpdate = true;
            _normalList.AddNewPostData(response.TweetInfo);
        }
        else if (response.ReplyInfo != null)
        {
            _normalList.AddNewReply(cellDataIndex, response.ReplyInfo);
        }
    }

    private async Task OpenProfileAsync(long playerId)
    {
        if (await SocialApi.OpenSceneAsync<ZRNProfileController>(SceneKeyDef.ProfileMenu) is not { } profile)
        {
            return;
        }

        // Blocking a player on the card changes what may be shown, so the list is arranged again
        // on return.
        profile.OnCloseController = _ => _normalList.OnClosedProfileCard();
        profile.TimeLineClosed = RestoreAvatars;
        profile.Setup(playerId, ZRNProfileController.OpenController.UI, ProfileCardAvatarIndex, ZRNProfileController.OpenFlag.None);
        // The screens that the profile opens must not end up behind the timeline.
        await ScreenLayer.StepBackUntilClosedAsync(_canvas, profile, OrderBehindSubScenes);
    }

    /// <summary>A ranking dialog destroys all list avatars when it closes.</summary>
    private void RestoreAvatars()
    {
        // If the pool still has avatars, nothing was destroyed and the list stays as it is.
        // Otherwise it is emptied and fetched again, with the current filter.
        if (ReserveProfileAvatar())
        {
            _normalList.Cleanup();
            FetchAsync().Forget("Reloading the timeline");
        }
    }

    [Sample("TimelineScreen")]
    private static async Task Sample(Preview preview)
    {
        var screen = (await preview.HomeAsync()).Object.GetInChildren<ZRNTimelineScreenController>(includeInactive: true)!;
        if (!DebugSettingsAsset.IsOffline)
        {
            await screen.OpenAsync();
            return;
        }

        // Offline there is nothing to fetch, so the steps of OpenAsync that matter are done by
        // hand and sample posts take the place of the answer.
        ReserveProfileAvatar();
        screen.Object.SetActive(true);
        screen._screenState = ScreenState.Opened;
        screen._normalList.SetData([.. SamplePlayers.Take(preview.Get("count", 1000)).Select(SamplePost)]);
    }

    /// <summary>
    /// Posts lie 600 seconds apart, index 0 being ten minutes old and index 5 an hour, so sorting
    /// by time keeps the index order. Tags run from 1 to 7 and start over at index 7.
    /// </summary>
    private static TweetInfo SamplePost(ProfileInfo player, int index) => new()
    {
        TweetId = index.ToString(CultureInfo.InvariantCulture),
        PlayerId = player.PlayerId,
        PlayerName = player.PlayerName,
        AvatarInfo = player.AvatarInfo,
        Message = player.SelfMessage,
        RegUnixSec = ServerDateTime.UtcNowSeconds - 600 * (index + 1),
        HashTagNoList = { (HashTagNo)(1 + index % 7) },
    };
}
