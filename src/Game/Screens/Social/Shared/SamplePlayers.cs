using PBCommonProfile;

namespace Vay;

/// <summary>Made-up players for the previews of the social screens.</summary>
internal static class SamplePlayers
{
    public static IEnumerable<ProfileInfo> Take(int count)
    {
        var known = MasterManager.RandomAvatarMaster.Records.Keys.Select(id => OfflineProfiles.Find(id)!).ToList();
        return Enumerable.Range(0, count).Select(i => known[i % known.Count]);
    }
}
