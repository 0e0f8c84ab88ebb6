/*
 * Keeps a single list of up to 200 posts and serves it newest first, in pages of up to 50. Ids
 * count up from 0 and go on when old posts are dropped, so the newest id plus one is the number of
 * posts so far. List stores that number for the player, and OnAssetsUpdate counts the posts of
 * others from there on. Reading goes through Posts, which fills an empty list with the first
 * posts.
 */
using System.Globalization;
using PBAApiPlayerAssetsUpdate;
using PBAApiTweet;
using PBAApiTweetList;
using PBCommonTweet;

namespace Tempolane.StandIn;

/// <summary>One timeline for all players. It starts with a few posts of made-up players.</summary>
public sealed class TimelineEndpoints : EndpointGroup
{
    private const int PageSize = 50;
    private const int MostPosts = 200;

    private static readonly (string Message, HashTagNo Tag)[] FirstPosts = [
        ("Just started. Which song should I try first?", HashTagNo.Beginner), ("Watch the lane, not your fingers. It changed everything for me.", HashTagNo.CheatInt),
        ("Looking for people to play with tonight. Follow me and I will follow back!", HashTagNo.Friend), ("My first full combo! My hands are still shaking.", HashTagNo.Random)];

    /// <summary>
    /// Add has to use this field and not Posts: while the list is empty, Posts would call Add again
    /// without end.
    /// </summary>
    [Kept("posts")] private readonly List<TweetInfo> _posts = [];

    /// <summary>Oldest first; a post's id is how many there were before it.</summary>
    private List<TweetInfo> Posts
    {
        get
        {
            if (_posts.Count == 0)
            {
                // Zip stops at the shorter of the two, so an author without a message, or a
                // message without an author, is left out.
                foreach (var (author, (message, tag)) in Players.MadeUp.Zip(FirstPosts))
                {
                    // The count grows with each post, which spaces them half an hour apart: with
                    // four messages they are 7200, 5400, 3600 and 1800 seconds old.
                    Add(author, message, [tag], Now - 1800 * (FirstPosts.Length - _posts.Count));
                }
            }

            return _posts;
        }
    }

    /// <summary>Sends the newest posts that the player does not have yet, and known ones that have newer replies.</summary>
    public PBAApiTweetListResp List(ServerPlayer player, PBAApiTweetListReq request)
    {
        // Any call marks all posts as seen, whatever its filter or hash tag.
        player.State<Reading>().SeenCount = CountSoFar(Posts);
        // ToDictionary throws on a repeated key, so the first entry for each post is used.
        var known = request.UpdateTweetInfoList.DistinctBy(entry => entry.TweetId).ToDictionary(entry => entry.TweetId, entry => entry.LastReplySeq);
        // The page is cut before known posts are left out, so a response can hold fewer than 50
        // while older posts exist. An unknown post counts as -1 and is sent even without replies;
        // one known up to reply 3 is sent again once it has a fourth.
        var posts = Enumerable.Reverse(Posts)
            .Where(post => !player.Blocks.Contains(post.PlayerId) && (request.HashTagNo == HashTagNo.None || post.HashTagNoList.Contains(request.HashTagNo)))
            .Where(post => request.Filter == TweetFilter.None || (request.Filter == TweetFilter.MySelf ? post.PlayerId == player.Id : player.FavoriteFollows.Contains(post.PlayerId)))
            .Take(PageSize).Where(post => post.ReplyList.Count > known.GetValueOrDefault(post.TweetId, -1));
        return new() { TweetListResult = Enum.IsDefined(request.Filter) ? TweetListResult.Success : TweetListResult.ErrFilter, TweetInfoList = { posts } };
    }

    public PBAApiTweetResp Post(ServerPlayer player, PBAApiTweetReq request)
    {
        var parent = Posts.Find(post => post.TweetId == request.TweetId);
        // The first check that fails decides. Replying to a post that has been dropped gives
        // ErrRestrict. For a new post parent is null, which makes the reply comparison false.
        var result = string.IsNullOrWhiteSpace(request.Message) ? TweetResult.ErrCharEmpty
            : request.Message.Length > Tables.Int("TWEET_CHARA_MAX") ? TweetResult.ErrCharLenOver
            : request.TweetId != "" && parent == null ? TweetResult.ErrRestrict
            : parent?.ReplyList.Count >= Tables.Int("TWEET_REPLY_COUNT_MAX") ? TweetResult.ErrReplyMax : TweetResult.Success;
        if (result != TweetResult.Success)
        {
            return new() { TweetResult = result };
        }

        if (parent == null)
        {
            return new() { TweetResult = result, TweetInfo = Add(player, request.Message, request.HashTagNoList, Now) };
        }

        // Replies are numbered from 1 and only appended, so the last number equals the reply
        // count, which List relies on.
        var sequence = parent.ReplyList.Count + 1;
        parent.ReplyList.Add(new ReplyInfo { TweetId = parent.TweetId, ReplySeq = sequence, PlayerId = player.Id, PlayerName = player.Name, AvatarInfo = player.Avatar, Message = request.Message, RegUnixSec = Now });
        return new() { TweetResult = result, ReplyInfo = parent.ReplyList[^1] };
    }

    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants)
    {
        if (wants(ReqPlayerAssetsUpdateType.TweetCount))
        {
            // Ids start at 0, so with a SeenCount of 10 the post with id 10 is the first unseen
            // one.
            response.TweetCount = Posts.Count(post => IdOf(post) >= player.State<Reading>().SeenCount && post.PlayerId != player.Id && !player.Blocks.Contains(post.PlayerId));
        }
    }

    private static int IdOf(TweetInfo post) => int.Parse(post.TweetId, CultureInfo.InvariantCulture);

    /// <summary>
    /// The list's length would stop growing at 200, so the newest id is used: 249 gives 250.
    /// </summary>
    private static int CountSoFar(List<TweetInfo> posts) => posts is [.., var newest] ? IdOf(newest) + 1 : 0;

    private TweetInfo Add(ServerPlayer author, string message, IEnumerable<HashTagNo> tags, long at)
    {
        var id = CountSoFar(_posts).ToString(CultureInfo.InvariantCulture);
        // Makes room for the new post: a list of 200 loses its oldest, a shorter one loses
        // nothing.
        _posts.RemoveRange(0, Math.Max(0, _posts.Count + 1 - MostPosts));
        _posts.Add(new() { TweetId = id, PlayerId = author.Id, PlayerName = author.Name, AvatarInfo = author.Avatar, Message = message, HashTagNoList = { tags }, RegUnixSec = at });
        return _posts[^1];
    }

    [Kept("reading")]
    private sealed class Reading
    {
        /// <summary>How many posts there were when the player last looked.</summary>
        public int SeenCount { get; set; }
    }
}
