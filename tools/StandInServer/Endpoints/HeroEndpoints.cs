/*
 * Reads a hero's heart points and turns the hero's medals into step rewards. player.HeroMedals
 * holds the running total of medals used per hero, and UseMedals compares that total before and
 * after a use with the summed needs of the steps to find which rewards to grant.
 */
using PBAApiHeroFavoGet;
using PBAApiHeroMedalUse;
using PBCommonObject;
using PBCommonFavo;
using Vay;

namespace Tempolane.StandIn;

/// <summary>The medals and hearts of heroes.</summary>
public sealed class HeroEndpoints : EndpointGroup
{
    public PBAApiHeroFavoGetResp Favo(ServerPlayer player, PBAApiHeroFavoGetReq request) =>
        new() { HeroFavo = new HeroFavo { HeroInfoId = request.HeroInfoId, FavoPointHero = player.HeroFavo.GetValueOrDefault(request.HeroInfoId) } };

    /// <summary>Uses all of the hero's medals, up to the last step, and grants the rewards of the steps reached.</summary>
    public PBAApiHeroMedalUseResp UseMedals(ServerPlayer player, PBAApiHeroMedalUseReq request)
    {
        var itemId = Tables.Get<HeroInfoMaster>().Records.GetValueOrDefault(request.HeroInfoId)?.HeroMedalItemInfoId ?? 0;
        var steps = Tables.Get<HeroMedalStepMaster>().Records.GetValueOrDefault(request.HeroInfoId, HeroMedalStepMasterRecord.Empties).Values;
        var (held, before) = (player.Item(itemId).ItemCount, player.HeroMedals.GetValueOrDefault(request.HeroInfoId));
        // Each step's need counts from the step before it, so their sum is the hero's limit. With
        // needs of 5, 10 and 20 and 3 medals used before, 32 still fit, and 15 held medals are all
        // used.
        var used = Math.Min(held, steps.Sum(step => step.NeedItemCount) - before);
        if (used <= 0 || !player.TrySpendItem(itemId, used))
        {
            return new() { HeroMedalUseResult = held == 0 ? HeroMedalUseResult.ErrNotHava : HeroMedalUseResult.ErrMedalStepLimit };
        }

        var after = player.HeroMedals[request.HeroInfoId] = before + used;
        var response = new PBAApiHeroMedalUseResp { HeroMedalUseResult = HeroMedalUseResult.Success, HeroMedalItemCount = after, ItemInfo = player.Item(itemId) };
        // Running sum of the needs, which relies on the steps coming in ascending order. Going
        // from 3 to 18 medals passes the sums 5 and 15 and grants both rewards, while 35 stays out
        // of reach.
        var needed = 0;
        foreach (var step in steps)
        {
            needed += step.NeedItemCount;
            if (needed > before && needed <= after && step.RewardComIdType != ComIdType.Invalid)
            {
                response.RewardCOList.Add(player.Grant(step.RewardComIdType, step.RewardComId, step.RewardComCount));
            }
        }

        return response;
    }
}
