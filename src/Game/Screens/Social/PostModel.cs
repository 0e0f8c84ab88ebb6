/*
 * Holds the measured heights of a post and its replies next to the post itself, so that a pooled
 * instance can be cleared by Reset and filled again.
 */
using PBCommonTweet;

namespace Vay.Tweet;

/// <summary>How a post of the board is laid out; lists use the models again.</summary>
public class PostModel : IListPoolModel
{
    public float CellHeight;
    public float PostMessageTextHeight;
    public float PostMessageTotalHeight;
    public float TotalReplyMessagesHeight;

    public List<ReplyHeightInfo> ReplyMessageHeights { get; } = [];

    public TweetInfo? TweetInfo { get; set; }

    public void Reset()
    {
        CellHeight = PostMessageTextHeight = PostMessageTotalHeight = TotalReplyMessagesHeight = 0;
        // Emptied in place, as the property has no setter; a reference to this list taken earlier
        // sees it emptied too.
        ReplyMessageHeights.Clear();
        TweetInfo = null;
    }

    public struct ReplyHeightInfo
    {
        public float BoxHeight;
        public float MessageTextHeight;
        public float MessageTotalHeight;
    }
}
