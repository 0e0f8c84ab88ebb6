using System.Globalization;
using PBAApiPlayLog;
using PBCommonFollow;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>
/// The likes of the friends' heroes, for the data copy. Only a friend's play log tells them, so every copy asks for all of these. Until
/// one has come, the last copy's number stands in, and for a new friend the likes that the profile counts.
/// </summary>
internal sealed class FriendLikes
{
    /// <summary>Takes over what the last copy knows, so it must be made before a new one is written.</summary>
    public FriendLikes(IEnumerable<FollowInfo> friends, IEnumerable<ProfileInfo> profiles)
    {
        var known = ServerDataSave.Read<JsonFollowFavo>("FollowFavo").followFavoList.ToLookup(friend => friend.id, friend => friend.favo);
        var counted = profiles.ToLookup(profile => profile.PlayerId, profile => profile.FavoInfo?.FavoPoint ?? 0);
        foreach (var playerId in friends.Select(friend => friend.PlayerId))
        {
            var id = playerId.ToString(CultureInfo.InvariantCulture);
            Document.followFavoList.Add(new() { id = id, favo = known[id].Concat(counted[playerId]).FirstOrDefault() });
        }
    }

    public JsonFollowFavo Document { get; } = new();

    /// <summary>The first failure ends it: who has lost the server would be told so for every friend.</summary>
    public async Task AskAsync(Action<int, int>? progress, CancellationToken token)
    {
        var friends = Document.followFavoList;
        foreach (var (asked, friend) in friends.Index())
        {
            progress?.Invoke(asked, friends.Count);
            var result = await GameHttp.I.Send(new PBAApiPlayLogReq { PlayerId = long.Parse(friend.id, CultureInfo.InvariantCulture) }, cancellationToken: token);
            if (!result.Succeeded)
            {
                Log.Warning($"The likes of {friends.Count - asked} friends did not come: {result.Code}, {result.ResponseCode}");
                return;
            }

            friend.favo = (int)Math.Min(int.MaxValue, result.Resp.HeroFavoList.Sum(hero => hero.FavoPointHero));
        }
    }
}
