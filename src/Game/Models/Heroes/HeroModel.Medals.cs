using PBAApiHeroMedalUse;
using PBCommon;
using PBCommonHero;

namespace Vay;

/// <summary>The medals that a player gives a hero, and what they earn.</summary>
public partial class HeroModel
{
    public ItemModel MedalItemModel { get; private set; } = ItemModel.Empty;

    /// <summary>What the medals earn step by step, from 1 on; null for a hero without medals.</summary>
    public IReadOnlyDictionary<int, HeroMedalStepMasterRecord>? MedalStepMaster { get; private set; }

    /// <summary>Medals that the hero has been given.</summary>
    public int UsedMedalCount { get; set; }

    /// <summary>Takes over medals and which heroes have been introduced; offline from the local store, whatever is handed in.</summary>
    public static void TranslateFromServerData(PlayerHeroInfo? playerHeroInfo, IEnumerable<int>? eventIds)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            var stored = ServerDataSave.GetDocument("PlayerAsset");
            foreach (var info in stored.Items("playerHeroInfo.heroInfoList"))
            {
                Get(info.Int("heroInfoId")).UsedMedalCount = info.Int("heroMedalItemCount");
            }

            eventIds = stored.Ints("eventIdList");
        }
        else
        {
            foreach (var info in playerHeroInfo?.HeroInfoList ?? [])
            {
                Get(info.HeroInfoId).UsedMedalCount = info.HeroMedalItemCount;
            }
        }

        var openEvents = (eventIds ?? []).ToHashSet();
        foreach (var hero in GetAllModels())
        {
            hero.IsShowList = hero.EventId == 0 || openEvents.Contains(hero.EventId);
        }
    }

    public void TranslateFromServerData(PBAApiHeroMedalUseResp response) => UsedMedalCount = response.HeroMedalItemCount;

    /// <summary>The steps that a number of medals reaches. Like its neighbours it takes a negative number for the medals given so far.</summary>
    public int GetCurrentMedalStep(int medalCount = -1) => ReachedSteps(medalCount).Count();

    /// <summary>The bonus that the reached steps give, by kind of note.</summary>
    public int[] GetCurrentMedalNoteBonuses(int medalCount = -1)
    {
        var bonuses = new int[Enum.GetValues<NoteBonusType>().Length];
        foreach (var step in ReachedSteps(medalCount))
        {
            if (MasterManager.NoteBonusInfoMaster.GetInfo(step.NoteBonusInfoId) is { } bonus)
            {
                bonuses[(int)bonus.NoteBonusType] += bonus.NoteBonusValue;
            }
        }

        return bonuses;
    }

    /// <summary>Medals beyond the last step that they reach.</summary>
    public int GetSurplusMedalCount(int medalCount = -1)
        => (medalCount < 0 ? UsedMedalCount : medalCount) - ReachedSteps(medalCount).Sum(step => step.NeedItemCount);

    /// <summary>Null behind the last step.</summary>
    public HeroMedalStepMasterRecord? GetNextStepInfo() => MedalStepMaster?.GetValueOrDefault(GetCurrentMedalStep() + 1);

    private IEnumerable<HeroMedalStepMasterRecord> ReachedSteps(int medalCount)
    {
        var left = medalCount < 0 ? UsedMedalCount : medalCount;
        for (var number = 1; MedalStepMaster is not null && MedalStepMaster.TryGetValue(number, out var step) && left >= step.NeedItemCount; number++)
        {
            left -= step.NeedItemCount;
            yield return step;
        }
    }
}
