/*
 * Holds the timeline's posts as measured models and feeds them to the scroller. SetData replaces
 * them, UpdateDatas merges a server answer, and the AddNew methods put in the player's own posts
 * and replies. Models are measured before a reload, because the scroller asks GetCellViewSize for
 * heights. Pulling down, the wheel or the refresh button ends in OnRequestUpdate, whose owner
 * fetches and calls back into UpdateDatas.
 */
using PBCommonTweet;
using Tempolane.Engine;
using Vay.Tweet;

namespace Vay;

/// <summary>The posts with their replies. Row 0 is the pull-to-refresh sign; row n shows post n - 1.</summary>
public sealed partial class ZRNTimelineNormalList : Component, ITimelineList, IListScrollerDelegate
{
    private const float DragUpdateThreshold = 200;
    private const int UpdateSignCellIndex = 0;
    private const int DefaultReplyCountMaxPerTweet = 100;

    [FromScene] private ScrollArea _scrollRect;
    [FromScene] private ListScroller _scroller;
    [FromScene] private WheelAtEnds _wheel;
    [FromScene] private TimelineUpdateSignCell _topDragToUpdateTemplate;
    [FromScene] private TimelinePostItemCell _cellTemplate;
    [FromScene] private TimelinePostItemCell _calcPostItem;
    [FromScene] private TimelinePostReplyItem _calcReplyItem;
    [FromScene] private UIButton _toTopButton;
    [FromScene] private UIButton _refreshButton;
    [FromScene] private EmptySign _blankListObject;

    private readonly List<PostModel> _datas = [];
    /// <summary>
    /// Filled when SetEmpty shrinks the list and used up by CreateModel.
    /// </summary>
    private readonly Stack<PostModel> _recycleModels = new();

    /// <summary>The replies that the server has sent. The player's own don't count: somebody else's may have come before them.</summary>
    private List<UpdateTweetInfo> _tweetUpdateRequestParams = [];

    private long _lastUpdateListDt;
    /// <summary>
    /// Id of the newest shown post, set by Arrange and sent with a refresh; empty when no post is
    /// shown.
    /// </summary>
    private string _lastTweetId = "";
    private int _replyCountMaxPerTweet;

    public bool IsShowedOnce => _scroller.ScrollArea != null;

    public Action<string>? OnRequestUpdate { get; set; }
    public Action<long>? OnRequestProfileCard { get; set; }
    public Action<int, string>? OnReplyButtonClicked { get; set; }

    public void Init()
    {
        _scroller.Delegate = this;
        _scroller.CellViewInstantiated = OnCellViewInstantiated;
        _scroller.ScrollerScrolled = (_, _) => _needUpdateAvatar = true;
        _scrollRect.DragEnded.Add(_ => OnDragEnded());
        _wheel.PushedAtTop = RequestUpdate;
        _refreshButton.WhenClicked(RequestUpdate);
        if (DebugSettingsAsset.IsOffline)
        {
            _blankListObject.Explain("TXT_UI@Timeline_Empty", "TXT_UI@Timeline_NeedsServer");
        }

        _toTopButton.WhenClicked(() => _scroller.JumpToDataIndex(UpdateSignCellIndex));
        _replyCountMaxPerTweet = MasterManager.CommonIntInfoMaster.Records.GetValueOrDefault("TWEET_REPLY_COUNT_MAX")?.Value ?? DefaultReplyCountMaxPerTweet;
    }

    public void SetEmpty(bool reloadImmidiately)
    {
        ListPoolUtils.ResizeDataList(_datas, _recycleModels, 0);
        // SetData passes false because it reloads by itself after filling the list.
        if (reloadImmidiately)
        {
            _scroller.ReloadData();
            _blankListObject.Show(isEmpty: false);
        }
    }

    public void SetData(IReadOnlyList<TweetInfo>? posts)
    {
        _lastUpdateListDt = ServerDateTime.UtcNowSeconds;
        SetEmpty(reloadImmidiately: false);
        _datas.AddRange((posts ?? []).Select(CreateModel));
        Arrange();
        NoteReplies();
        // Null stands for a failed request, except offline, where the list is just empty.
        Reload(hasFailed: posts == null && !DebugSettingsAsset.IsOffline);
    }

    /// <summary>Merges an answer: known posts take their new replies.</summary>
    public void UpdateDatas(IReadOnlyList<TweetInfo>? posts)
    {
        _lastUpdateListDt = ServerDateTime.UtcNowSeconds;
        // Null (failed) and empty (nothing new) both leave the posts as they are and refresh the
        // cells; after a failure the empty sign stays untouched.
        if (posts is not { Count: > 0 })
        {
            RefreshScrollerCells();
            if (posts != null)
            {
                _blankListObject.Show(_datas.Count == 0);
            }

            return;
        }

        // Inserting at the front reverses the order, so the walk goes backwards: for C, B it
        // inserts B, then C, giving C, B. Arrange sorts stably, so posts of the same second keep
        // that order.
        foreach (var post in posts.Reverse())
        {
            if (_datas.Find(model => model.TweetInfo!.TweetId == post.TweetId) is not { } known)
            {
                _datas.Insert(0, CreateModel(post));
            }
            else if (post.ReplyList.Count > 0)
            {
                // Replies already held win over a second copy with the same ReplySeq. Held 1, 2, 4
                // and received 3, 4 become 1, 2, 3, 4.
                SetReplies(known, known.TweetInfo!.ReplyList.UnionBy(post.ReplyList, reply => reply.ReplySeq).OrderBy(reply => reply.ReplySeq));
            }
        }

        Arrange();
        NoteReplies();
        Reload();
    }

    public void AddNewPostData(TweetInfo post)
    {
        _lastUpdateListDt = ServerDateTime.UtcNowSeconds;
        _datas.Insert(0, CreateModel(post));
        Arrange();
        Reload();
    }

    public void AddNewReply(int dataIndex, ReplyInfo reply)
    {
        // The answer arrives later, when the row may show another post or have no cell. The reply
        // is then not added here.
        if ((_scroller.GetCellViewAtDataIndex(dataIndex) as TimelinePostItemCell)?.TweetId != reply.TweetId)
        {
            return;
        }

        // Row 0 is the sign, so row 3 is the model at index 2.
        var model = _datas[dataIndex - 1];
        // NoteReplies isn't called here. If 2 was the last reply noted and the player's own is 4,
        // the next refresh still reports 2, so that 3 can arrive.
        model.TweetInfo!.ReplyList.Add(reply);
        Measure(model);
        Reload();
        _scroller.JumpToDataIndex(dataIndex, scrollerOffset: 1, cellOffset: 1, useSpacing: false);
    }

    public void Cleanup()
    {
        _datas.Clear();
        _tweetUpdateRequestParams.Clear();
        _recycleModels.Clear();
        _scroller.ClearAll();
        _blankListObject.Show(isEmpty: false);
        // AssignAvatars would otherwise carry these indices over to avatars that have since been
        // released or destroyed.
        _thisTimeUniqueIdToAvatarIndexMap.Clear();
    }

    public List<UpdateTweetInfo> GetTweetListForUpdate() => _tweetUpdateRequestParams;

    public void RefreshScrollerCells() => _scroller.RefreshActiveCellViews();

    /// <summary>The player may have been blocked there.</summary>
    public void OnClosedProfileCard()
    {
        // Removes posts and replies of players blocked meanwhile, without a request. Those of an
        // unblocked player return when the server sends them again.
        Arrange();
        _scroller.ReloadKeepingPosition();
        _blankListObject.Show(_datas.Count == 0);
    }

    public int GetNumberOfCells(ListScroller scroller) => _datas.Count + 1;

    /// <summary>
    /// The sign takes up no height, so the first post starts at the top while the list is at rest.
    /// </summary>
    public float GetCellViewSize(ListScroller scroller, int dataIndex) => dataIndex == UpdateSignCellIndex ? 0 : _datas[dataIndex - 1].CellHeight;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        if (dataIndex == UpdateSignCellIndex)
        {
            return scroller.GetCellView(_topDragToUpdateTemplate);
        }

        var cell = (TimelinePostItemCell)scroller.GetCellView(_cellTemplate);
        cell.Setup(_datas[dataIndex - 1]);
        _needUpdateAvatar = true;
        return cell;
    }

    protected override void OnUpdate()
    {
        if (_needUpdateAvatar)
        {
            AssignAvatars();
        }

        _toTopButton.SetActive(_scroller.NormalizedScrollPosition > 0.001f);
        // A negative position means that the list is pulled below its top.
        if (_scroller.ScrollPosition < -0.001f && _scroller.GetCellViewAtDataIndex(UpdateSignCellIndex) is TimelineUpdateSignCell sign)
        {
            sign.SetHowToText(_scroller.ScrollPosition < -DragUpdateThreshold);
            sign.SetLastUpdateText(_lastUpdateListDt);
        }
    }

    private void OnDragEnded()
    {
        // Letting go at -250 requests an update; at -150 it doesn't.
        if (_scroller.ScrollPosition < -DragUpdateThreshold)
        {
            RequestUpdate();
        }
    }

    private void RequestUpdate() => OnRequestUpdate?.Invoke(_lastTweetId);

    private void OnCellViewInstantiated(ListScroller scroller, ListScrollerCellView view)
    {
        // Runs when a cell is created, not when it is reused. The handlers look up the list's
        // callbacks at the time of the click, so these may be set after Init.
        if (view is TimelinePostItemCell cell)
        {
            cell.Init(_replyCountMaxPerTweet);
            cell.OnRequestProfileCard = playerId => OnRequestProfileCard?.Invoke(playerId);
            cell.OnReplyButtonClicked = (row, tweetId) => OnReplyButtonClicked?.Invoke(row, tweetId);
        }
    }

    private PostModel CreateModel(TweetInfo post)
    {
        var model = _recycleModels.TryPop(out var used) ? used : new();
        model.TweetInfo = post;
        // The model carries the CellHeight that the scroller reads, so whoever changes its post or
        // replies must measure again.
        Measure(model);
        return model;
    }

    /// <summary>Whatever the posts came with: the newest is on top, and who is blocked isn't heard.</summary>
    private void Arrange()
    {
        // ToList must run before the clear, since the query reads _datas itself.
        var shown = _datas.Where(model => !IsBlocked(model.TweetInfo!.PlayerId)).OrderByDescending(model => model.TweetInfo!.RegUnixSec).ToList();
        _datas.Clear();
        _datas.AddRange(shown);
        foreach (var model in shown.Where(model => model.TweetInfo!.ReplyList.Any(reply => IsBlocked(reply.PlayerId))))
        {
            SetReplies(model, model.TweetInfo!.ReplyList.Where(reply => !IsBlocked(reply.PlayerId)));
        }

        _lastTweetId = shown.FirstOrDefault()?.TweetInfo!.TweetId ?? "";
    }

    private void SetReplies(PostModel model, IEnumerable<ReplyInfo> replies)
    {
        // Copied first, because replies may be a query over the very ReplyList that is cleared
        // next.
        var all = replies.ToList();
        model.TweetInfo!.ReplyList.Clear();
        model.TweetInfo.ReplyList.AddRange(all);
        Measure(model);
    }

    /// <summary>
    /// Takes the last reply as the highest, which relies on ReplyList being in ReplySeq order; a
    /// post without replies reports 0. It runs after Arrange, so blocked posts and replies are not
    /// counted.
    /// </summary>
    private void NoteReplies() => _tweetUpdateRequestParams =
        [.. _datas.Select(model => new UpdateTweetInfo { TweetId = model.TweetInfo!.TweetId, LastReplySeq = model.TweetInfo.ReplyList.LastOrDefault()?.ReplySeq ?? 0 })];

    private static bool IsBlocked(long playerId) => PlayerController.Player.PlayerInfoUseCase.IsBlock(playerId);

    private void Measure(PostModel model) => _calcPostItem.CalculateCellHeights(model, _calcReplyItem);

    private void Reload(bool hasFailed = false)
    {
        _scroller.ReloadData();
        _blankListObject.Show(_datas.Count == 0, hasFailed);
    }
}
