using PBCommonAvatar;
using PBCommonTweet;
using Tempolane.Engine;

namespace Vay.Tweet;

public interface ITimelineList
{
    /// <summary>One entry for each shown post, so that the server sends only newer replies.</summary>
    List<UpdateTweetInfo> GetTweetListForUpdate();

    void UpdateDatas(IReadOnlyList<TweetInfo>? posts);
}

/// <summary>A post or a reply that borrows an avatar while it is in view.</summary>
public interface IItemWithAvatar
{
    AvatarInfo Look { get; }

    int GetUniqueId();

    void SetAvatar(Texture? texture);
}
