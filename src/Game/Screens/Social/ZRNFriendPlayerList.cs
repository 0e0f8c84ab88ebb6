using Tempolane.Engine;

namespace Vay;

// Stub: only the orders that the sort dialog offers.
/// <summary>A list of followed or following players.</summary>
public sealed partial class ZRNFriendPlayerList : Component
{
    public enum SortType { LogInNewer, LogInOlder, FavoriteMore, FavoriteLess, AlphabeticalAsc, AlphabeticalDesc }
}
