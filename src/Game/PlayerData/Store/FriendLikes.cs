using System.Globalization;
using PBAApiPlayLog;
using PBCommonFollow;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>
/// The likes of the friends' heroes, for the data copy. Only a friend's play log tells them. As long as nobody has asked for it, the
/// likes that the profile counts stand in, and as long as those are the same as at the last copy, so are the heroes'.
/// </summary>
internal sealed class FriendLikes
{
    private readonly List<JsonFollowFavo.FollowFavoData> _unknown = [];

    /// <summary>Compares with the last copy, so it must be made before a new one is written.</summary>
    public FriendLikes(IEnumerable<FollowInfo> friends, IEnumerable<ProfileInfo> profiles)
    {
        var counts = profiles.DistinctBy(profile => profile.PlayerId).ToDictionary(profile => profile.PlayerId, profile => profile.FavoInfo?.FavoPoint ?? 0);
        var countsBefore = ServerDataSave.GetDocument("FollowProfileList").Items("profileInfoList").ToLookup(profile => profile.Long("playerId"), profile => profile.Int("favoInfo.favoPoint"));
        var likesBefore = ServerDataSave.GetDocument("FollowFavo").Items("followFavoList").ToLookup(friend => friend.Long("id"), friend => friend.Int("favo"));
        foreach (var id in friends.Select(friend => friend.PlayerId))
        {
            var count = counts.GetValueOrDefault(id);
            var friend = new JsonFollowFavo.FollowFavoData { id = id.ToString(CultureInfo.InvariantCulture), favo = count };
            Document.followFavoList.Add(friend);

            // What equals the profile's count may only have stood in for the heroes' likes.
            if (countsBefore[id].Contains(count) && likesBefore[id].Any(likes => likes != count || count == 0))
            {
                friend.favo = likesBefore[id].First();
            }
            else
            {
                _unknown.Add(friend);
            }
        }
    }

    public JsonFollowFavo Document { get; } = new();

    /// <summary>Asks for what is unknown. The first failure ends that: who has lost the server would be told so for every friend.</summary>
    public async Task CompleteAsync(Action<int, int>? progress)
    {
        foreach (var (asked, friend) in _unknown.Index())
        {
            progress?.Invoke(asked, _unknown.Count);
            var result = await GameHttp.I.Send(new PBAApiPlayLogReq { PlayerId = long.Parse(friend.id, CultureInfo.InvariantCulture) });
            if (!result.Succeeded)
            {
                Log.Warning($"The likes of {_unknown.Count - asked} friends did not come: {result.Code}, {result.ResponseCode}");
                return;
            }

            friend.favo = (int)Math.Min(int.MaxValue, result.Resp.HeroFavoList.Sum(hero => hero.FavoPointHero));
        }
    }
}
