/*
 * Pairs a player's profile with rank and points, which are set apart from each other: SetId picks
 * the player, SetParameter the numbers.
 */
namespace Vay;

/// <summary>A player's place in an event.</summary>
public sealed class EventRankingModel : ICachedModel<long>
{
    private static EventRankingModel? _empty;

    public EventRankingModel()
    {
    }

    public EventRankingModel(long playerId) => SetId(playerId);

    public static EventRankingModel Empty => _empty ??= new EventRankingModel(0);

    public long PlayerId { get; private set; }
    public ProfileModel Profile { get; private set; } = ProfileModel.Empty;

    /// <summary>0 for a player without a place.</summary>
    public int Rank { get; set; }
    public int Point { get; set; }
    public int PointTotal { get; set; }
    public bool IsSelf => PlayerId == PlayerController.PlayerId;
    public bool IsEmpty => PlayerId == 0;

    public static EventRankingModel Get(long playerId) => ModelCache<long, EventRankingModel>.Get(playerId);

    public static void ClearCache() => ModelCache<long, EventRankingModel>.Clear();

    /// <summary>
    /// Rank and points stay as they were, so a model turned to another player needs SetParameter as
    /// well.
    /// </summary>
    public void SetId(long playerId)
    {
        PlayerId = playerId;
        Profile = ProfileModel.Get(playerId);
    }

    /// <summary>
    /// Sets the three together, so that a rank is not left beside the points of an earlier answer.
    /// </summary>
    public void SetParameter(int rank, int point, int pointTotal) => (Rank, Point, PointTotal) = (rank, point, pointTotal);
}
