/*
 * Measures and fills one reply row in two steps. CalculateHeights derives the box and text heights
 * from the literal message, and Setup later takes those stored heights back with the same literal
 * text, so a reply whose text changes must be measured again first.
 */
using PBCommonTweet;
using Tempolane.Engine;
using Vay.Tweet;

namespace Vay;

/// <summary>One reply under a post.</summary>
public sealed partial class TimelinePostReplyItem : Component
{
    [FromScene] private TimelineMessageView _message;

    public TimelineMessageView Message => _message;

    public PostModel.ReplyHeightInfo CalculateHeights(ReplyInfo reply)
    {
        var (text, total) = _message.Measure(TimelineMessageView.Literal(reply.Message));
        return new() { BoxHeight = total, MessageTextHeight = text, MessageTotalHeight = total };
    }

    public void Setup(ReplyInfo reply, PostModel.ReplyHeightInfo heights, float top)
    {
        Rect.Height = heights.BoxHeight;
        // top is a distance downward, so it is negated: 120 becomes Y = -120.
        Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = -top };
        var id = ZRNTimelineScreenController.GetUniqueIdForItem(reply.PlayerId, reply.TweetId, reply.ReplySeq);
        _message.Show(id, reply.PlayerId, reply.PlayerName, reply.AvatarInfo, reply.RegUnixSec, TimelineMessageView.Literal(reply.Message), heights.MessageTextHeight);
    }
}
