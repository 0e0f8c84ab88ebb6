/*
 * Queues the prime presents that are still to be shown, each under an id made up here. Every
 * message that contains a present adds a new model, so two messages before the first is shown
 * leave two in the cache. Showed takes the model out again.
 */
using PBCommonLogbo;

namespace Vay;

/// <summary>The daily present of prime members. It is forgotten once it was shown.</summary>
public sealed class PrimeLoginBonusModel : LoginBonusModel, ICachedModel<int>
{
    private const int FirstId = 2;

    private static PrimeLoginBonusModel? _empty;

    public static PrimeLoginBonusModel Empty => _empty ??= new PrimeLoginBonusModel();

    public override LoginBonusType Type => LoginBonusType.Prime;
    public int Id { get; private set; }
    public bool IsEmpty => Id == 0;

    /// <summary>When the next one comes.</summary>
    public DateTimeOffset NextDate { get; private set; }

    public static PrimeLoginBonusModel Get(int id) => Key1ModelCache<PrimeLoginBonusModel>.Get(id);

    public static List<PrimeLoginBonusModel> GetList() => [.. Key1ModelCache<PrimeLoginBonusModel>.Cache.Values];

    public static PrimeLoginBonusModel Create() => Get(GenerateId());

    /// <summary>
    /// One above the highest id in the cache: 2 when it is empty, since the default 1 is raised by
    /// one, and 4 when it holds 2 and 3. An id can return once its model is removed.
    /// </summary>
    public static int GenerateId() => Key1ModelCache<PrimeLoginBonusModel>.Cache.Keys.DefaultIfEmpty(FirstId - 1).Max() + 1;

    /// <summary>Null when there is no present.</summary>
    public static new PrimeLoginBonusModel? TranslateFromServerData(PrimeLogboRewardInfo? info)
    {
        if (info?.PrimeLogboReward is not { } given)
        {
            return null;
        }

        var bonus = Create();
        bonus.Reward = RewardModel.Create(given.RewardCO);
        bonus.NeedsShow = true;
        bonus.NextDate = ServerDateTime.ToAppDateTime(given.PrimeNextLogboDt);
        return bonus;
    }

    public void SetId(int id) => Id = id;

    public override void Showed()
    {
        base.Showed();
        Key1ModelCache<PrimeLoginBonusModel>.Remove(Id);
    }
}
