using PBCommonFavo;
using PBCommonFollow;
using PBCommonProfile;

namespace Vay;

internal static class PlayerOrder
{
    /// <summary>Followed players, favourites first.</summary>
    public static List<FollowSortInfo> Sort(IEnumerable<FollowSortInfo> keys, ZRNFriendPlayerList.SortType type) =>
        Then(keys.OrderByDescending(key => key.IsFavorite), type, key => key.LastLoginDt, key => key.FavoInfo, key => key.PlayerName);

    public static List<ProfileInfoFollow> Sort(IEnumerable<ProfileInfoFollow> rows, ZRNFriendPlayerList.SortType type) =>
        Then(rows.OrderBy(_ => 0), type, row => row.LastLoginDt, row => row.FavoInfo, row => row.PlayerName);

    private static List<T> Then<T>(IOrderedEnumerable<T> players, ZRNFriendPlayerList.SortType type, Func<T, long> login, Func<T, FavoInfo?> favo, Func<T, string> name) => (type switch
    {
        ZRNFriendPlayerList.SortType.LogInNewer => players.ThenByDescending(login),
        ZRNFriendPlayerList.SortType.LogInOlder => players.ThenBy(login),
        ZRNFriendPlayerList.SortType.FavoriteMore => players.ThenByDescending(player => favo(player)?.FavoPoint ?? 0),
        ZRNFriendPlayerList.SortType.FavoriteLess => players.ThenBy(player => favo(player)?.FavoPoint ?? 0),
        ZRNFriendPlayerList.SortType.AlphabeticalAsc => players.ThenBy(name, StringComparer.CurrentCultureIgnoreCase),
        _ => players.ThenByDescending(name, StringComparer.CurrentCultureIgnoreCase),
    }).ToList();
}
