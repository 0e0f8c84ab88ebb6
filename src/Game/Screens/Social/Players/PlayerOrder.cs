/*
 * Sorts the two kinds of player data by the order chosen in the dropdown. Each Sort overload uses
 * the SortType value as an index into its table of comparisons and returns a new list, leaving the
 * input as it was. The comparisons for FollowSortInfo put favourites first and then apply the same
 * key as those for ProfileInfoFollow, which ignore favourites.
 */
using PBCommonFavo;
using PBCommonFollow;
using PBCommonProfile;

namespace Vay;

/// <summary>The six orders of the player lists. Equal players keep their order.</summary>
internal static class PlayerOrder
{
    // Both indexed by ZRNFriendPlayerList.SortType.
    private static readonly Comparison<FollowSortInfo>[] KeyOrders =
    [
        SortLoginNewerFavoritePriority, SortLoginOlderFavoritePriority, SortFavoriteMoreFavoritePriority,
        SortFavoriteLessFavoritePriority, SortAlphabeticalAscendingFavoritePriority, SortAlphabeticalDescendingFavoritePriority,
    ];

    /// <summary>
    /// Positions must match the enum: SortType.FavoriteMore is 2, so SortFavoriteMore has to stay
    /// third.
    /// </summary>
    private static readonly Comparison<ProfileInfoFollow>[] RowOrders =
        [SortLoginNewer, SortLoginOlder, SortFavoriteMore, SortFavoriteLess, SortAlphabeticalAscending, SortAlphabeticalDescending];

    /// <summary>Followed players, favourites first.</summary>
    public static List<FollowSortInfo> Sort(IEnumerable<FollowSortInfo> keys, ZRNFriendPlayerList.SortType type) => [.. keys.Order(Comparer<FollowSortInfo>.Create(KeyOrders[(int)type]))];

    public static List<ProfileInfoFollow> Sort(IEnumerable<ProfileInfoFollow> rows, ZRNFriendPlayerList.SortType type) => [.. rows.Order(Comparer<ProfileInfoFollow>.Create(RowOrders[(int)type]))];

    /// <summary>
    /// The reverse order swaps the arguments instead of reversing a sorted list, so players with
    /// equal keys still keep their order.
    /// </summary>
    private static int SortLoginNewer(ProfileInfoFollow a, ProfileInfoFollow b) => SortLoginOlder(b, a);

    private static int SortLoginOlder(ProfileInfoFollow a, ProfileInfoFollow b) => a.LastLoginDt.CompareTo(b.LastLoginDt);

    private static int SortFavoriteMore(ProfileInfoFollow a, ProfileInfoFollow b) => SortFavoriteLess(b, a);

    private static int SortFavoriteLess(ProfileInfoFollow a, ProfileInfoFollow b) => ByLikes(a.FavoInfo, b.FavoInfo);

    private static int SortAlphabeticalAscending(ProfileInfoFollow a, ProfileInfoFollow b) => ByName(a.PlayerName, b.PlayerName);

    private static int SortAlphabeticalDescending(ProfileInfoFollow a, ProfileInfoFollow b) => SortAlphabeticalAscending(b, a);

    /// <summary>
    /// Only the login comparison is swapped here. Swapping the whole call would move favourites to
    /// the end.
    /// </summary>
    private static int SortLoginNewerFavoritePriority(FollowSortInfo a, FollowSortInfo b) => FavoritesFirst(a, b) ?? b.LastLoginDt.CompareTo(a.LastLoginDt);

    private static int SortLoginOlderFavoritePriority(FollowSortInfo a, FollowSortInfo b) => FavoritesFirst(a, b) ?? a.LastLoginDt.CompareTo(b.LastLoginDt);

    private static int SortFavoriteMoreFavoritePriority(FollowSortInfo a, FollowSortInfo b) => FavoritesFirst(a, b) ?? ByLikes(b.FavoInfo, a.FavoInfo);

    private static int SortFavoriteLessFavoritePriority(FollowSortInfo a, FollowSortInfo b) => FavoritesFirst(a, b) ?? ByLikes(a.FavoInfo, b.FavoInfo);

    private static int SortAlphabeticalAscendingFavoritePriority(FollowSortInfo a, FollowSortInfo b) => FavoritesFirst(a, b) ?? ByName(a.PlayerName, b.PlayerName);

    private static int SortAlphabeticalDescendingFavoritePriority(FollowSortInfo a, FollowSortInfo b) => FavoritesFirst(a, b) ?? ByName(b.PlayerName, a.PlayerName);

    /// <summary>
    /// Null means undecided and lets ?? go on to the next key; a 0 would stop there as a tie. If
    /// only a is a favourite, false.CompareTo(true) is negative and a comes first.
    /// </summary>
    private static int? FavoritesFirst(FollowSortInfo a, FollowSortInfo b) => a.IsFavorite == b.IsFavorite ? null : b.IsFavorite.CompareTo(a.IsFavorite);

    /// <summary>
    /// A player without FavoInfo ranks equal to one with 0 points.
    /// </summary>
    private static int ByLikes(FavoInfo? a, FavoInfo? b) => (a?.FavoPoint ?? 0).CompareTo(b?.FavoPoint ?? 0);

    /// <summary>
    /// Case is ignored, so "anna" and "Anna" tie. The order of other names depends on the current
    /// culture.
    /// </summary>
    private static int ByName(string a, string b) => StringComparer.CurrentCultureIgnoreCase.Compare(a, b);
}
