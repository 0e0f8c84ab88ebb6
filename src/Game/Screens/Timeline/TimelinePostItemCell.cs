/*
 * Lays out a post and its replies in one list cell from heights that are stored in the PostModel.
 * CalculateCellHeights fills the model and must run before Setup, and again when the replies
 * change, since Setup reads one height for each reply. Reply views are copied from a template when
 * needed and kept for later posts, so there can be more views than replies. Init passes on the
 * clicks of the post and its reply button.
 */
using PBCommonTweet;
using Tempolane.Engine;
using Vay.Tweet;

namespace Vay;

/// <summary>A post with its replies underneath. Its heights are measured once and set by code.</summary>
public sealed partial class TimelinePostItemCell : ListScrollerCellView
{
    private const float Gap = 12;

    [FromScene] private TimelineMessageView _message;
    [FromScene] private UIButton _replyButton;
    [FromScene] private TimelinePostReplyItem _replyTemplate;
    [FromScene] private RectTransform _replyRoot;

    private readonly List<TimelinePostReplyItem> _replies = [];
    /// <summary>
    /// The number of reply views in use. Those behind it in _replies are inactive and can still
    /// hold a reply of an earlier post.
    /// </summary>
    private int _replyCount;
    private int _maxReplyPerTweet;

    public string TweetId { get; private set; } = "";
    public Action<long>? OnRequestProfileCard { get; set; }
    public Action<int, string>? OnReplyButtonClicked { get; set; }

    public void Init(int maxReplyPerTweet)
    {
        _maxReplyPerTweet = maxReplyPerTweet;
        _message.OnRequestProfileCard = RequestProfileCard;
        // Index and id are read at the click, so this one handler fits whichever post the cell
        // shows then.
        _replyButton.WhenClicked(() => OnReplyButtonClicked?.Invoke(DataIndex, TweetId));
    }

    public void CalculateCellHeights(PostModel model, TimelinePostReplyItem measuringReply)
    {
        (model.PostMessageTextHeight, model.PostMessageTotalHeight) = CalculateMessageBoxHeight(model.TweetInfo!);
        model.TotalReplyMessagesHeight = CalculateReplyMessagesHeight(model, measuringReply);
        // A post of 152 with two replies of 100 gives 152 + 2 × (100 + 12) + 12 = 388. The last
        // gap separates the cell from the next one.
        model.CellHeight = model.PostMessageTotalHeight + model.TotalReplyMessagesHeight + Gap;
    }

    /// <summary>
    /// Measures the same string that Setup shows; a difference between the two would make the
    /// stored height wrong.
    /// </summary>
    public (float Text, float Total) CalculateMessageBoxHeight(TweetInfo post) => _message.Measure(ShownText(post));

    public static float CalculateReplyMessagesHeight(PostModel model, TimelinePostReplyItem measuringReply)
    {
        // Emptied first, so that measuring again replaces the old values. The entries must stay in
        // the order of ReplyList, because Setup pairs the two by index.
        model.ReplyMessageHeights.Clear();
        model.ReplyMessageHeights.AddRange(model.TweetInfo!.ReplyList.Select(measuringReply.CalculateHeights));
        return model.ReplyMessageHeights.Sum(heights => heights.BoxHeight + Gap);
    }

    public void Setup(PostModel model)
    {
        var post = model.TweetInfo!;
        (TweetId, _replyCount) = (post.TweetId, post.ReplyList.Count);
        _message.Show(ZRNTimelineScreenController.GetUniqueIdForItem(post.PlayerId, TweetId), post.PlayerId, post.PlayerName, post.AvatarInfo, post.RegUnixSec, ShownText(post), model.PostMessageTextHeight);
        // With a limit of 3, the button still works at two replies and is disabled at three.
        _replyButton.Interactable = _replyCount < _maxReplyPerTweet;
        while (_replies.Count < _replyCount)
        {
            _replies.Add(_replyTemplate.Copy(_replyRoot));
            _replies[^1].Message.OnRequestProfileCard = RequestProfileCard;
        }

        // The first reply starts right below the post, for instance at 152. After a reply box of
        // 100 the next one starts at 152 + 100 + 12 = 264.
        var top = model.PostMessageTotalHeight;
        for (var i = 0; i < _replies.Count; i++)
        {
            // Views left over from a post with more replies are switched off, not destroyed.
            _replies[i].Object.SetActive(i < _replyCount);
            if (i < _replyCount)
            {
                _replies[i].Setup(post.ReplyList[i], model.ReplyMessageHeights[i], top);
                top += model.ReplyMessageHeights[i].BoxHeight + Gap;
            }
        }
    }

    /// <summary>
    /// Passed time and follow icon do not enter the measured heights, so no new layout is needed.
    /// </summary>
    public override void RefreshCellView()
    {
        _message.Refresh();
        _replies.ForEach(reply => reply.Message.Refresh());
    }

    public void AddVisibleItems(RectTransform viewport, List<IItemWithAvatar> items)
    {
        if (_message.IsAvatarInside(viewport))
        {
            items.Add(_message);
        }

        CheckAndAddAvatarVisibleReplyItem(viewport, items);
    }

    public void CheckAndAddAvatarVisibleReplyItem(RectTransform viewport, List<IItemWithAvatar> items)
    {
        // Counts to _replyCount and not to the end of _replies, so that leftover views borrow no
        // avatar.
        for (var i = 0; i < _replyCount; i++)
        {
            if (_replies[i].Message.IsAvatarInside(viewport))
            {
                items.Add(_replies[i].Message);
            }
        }
    }

    private static string ShownText(TweetInfo post)
    {
        // The tags are removed from the raw message before Literal shortens it and turns it into
        // plain text. The hash tags are added afterwards on a line of their own, so the length
        // limit does not cut them off.
        var message = TimelineMessageView.Literal(post.Message.Replace("<noparse>", "", StringComparison.Ordinal).Replace("</noparse>", "", StringComparison.Ordinal));
        return post.HashTagNoList.Count == 0 ? message : $"{message}\n{ZRNTimelineScreenController.GetHashTagsMessageString(post.HashTagNoList)}";
    }

    private void RequestProfileCard(long playerId) => OnRequestProfileCard?.Invoke(playerId);
}
