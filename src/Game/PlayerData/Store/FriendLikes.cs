using System.Globalization;
using PBAApiPlayLog;
using PBCommonFollow;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>
/// The likes of the friends' heroes, for the data copy. Only a friend's play log tells them. As long as nobody has asked for it, the
/// likes that the profile counts stand in. Those begin anew every week, so whether there may be more is told by them, by those of the
/// week before and by the days on which the friend has logged in. Only what somebody earned later on the day of a copy, and before two
/// weeks without a login, is counted no sooner than they are back.
/// </summary>
internal sealed class FriendLikes
{
    private readonly List<(JsonFollowFavo.FollowFavoData Friend, string Profile)> _unknown = [];

    /// <summary>Takes over what the last copy knows, so it must be made before a new one is written.</summary>
    public FriendLikes(IEnumerable<FollowInfo> friends, IEnumerable<ProfileInfo> profiles)
    {
        var byId = profiles.ToLookup(profile => profile.PlayerId);
        var counted = ServerDataSave.Read<JsonFollowFavo>("FollowFavo").followFavoList.ToLookup(friend => (friend.id, friend.profile));
        foreach (var playerId in friends.Select(friend => friend.PlayerId))
        {
            var (id, info) = (playerId.ToString(CultureInfo.InvariantCulture), byId[playerId].FirstOrDefault() ?? new());
            var likes = info.FavoInfo ?? new();
            var profile = string.Create(CultureInfo.InvariantCulture, $"{likes.FavoPoint} {likes.LastWeekFavoPoint} {info.LoginInfo?.TotalLoginCount ?? 0}");
            var friend = counted[(id, profile)].FirstOrDefault();
            if (friend == null)
            {
                friend = new() { id = id, favo = likes.FavoPoint };
                _unknown.Add((friend, profile));
            }

            Document.followFavoList.Add(friend);
        }
    }

    public JsonFollowFavo Document { get; } = new();

    /// <summary>Asks for what is unknown. The first failure ends that: who has lost the server would be told so for every friend.</summary>
    public async Task CompleteAsync(Action<int, int>? progress)
    {
        foreach (var (asked, (friend, profile)) in _unknown.Index())
        {
            progress?.Invoke(asked, _unknown.Count);
            var result = await GameHttp.I.Send(new PBAApiPlayLogReq { PlayerId = long.Parse(friend.id, CultureInfo.InvariantCulture) });
            if (!result.Succeeded)
            {
                Log.Warning($"The likes of {_unknown.Count - asked} friends did not come: {result.Code}, {result.ResponseCode}");
                return;
            }

            (friend.favo, friend.profile) = ((int)Math.Min(int.MaxValue, result.Resp.HeroFavoList.Sum(hero => hero.FavoPointHero)), profile);
        }
    }
}
