/*
 * Sells avatar parts: the whole request is checked first, and then either everything in it is paid
 * for and added to the player or nothing is.
 */
using PBAApiAvatarPartsBuy;
using Vay;

namespace Tempolane.StandIn;

public sealed class AvatarShopEndpoints : EndpointGroup
{
    public PBAApiAvatarPartsBuyResp Buy(ServerPlayer player, PBAApiAvatarPartsBuyReq request)
    {
        var all = Tables.Get<AvPartsInfoMaster>().Records;
        var parts = request.AvPartsInfoIdList.Distinct().Select(id => all.GetValueOrDefault(id)).ToList();
        // Set id 0 marks a part that belongs to no set, so it is left out of the sets to complete.
        var outfits = parts.Select(part => part?.AvSetInfoId ?? 0).Where(id => id != 0).ToHashSet();
        // The order matters: the first test rejects unknown ids, so later ones may treat parts as
        // non-null, and payment comes last so that a refusal costs nothing. Sets sell whole: if a
        // set has parts 1, 2 and 3, asking for 1 and 2 gives ErrBuyDisableSet.
        var result = parts.Exists(part => part is not { IsBuyEnable: true }) ? AvatarPartsBuyResult.ErrBuyDisable
            : parts.Exists(part => player.HasAvatarPart(part!)) ? AvatarPartsBuyResult.ErrHaved
            : all.Values.Any(part => outfits.Contains(part.AvSetInfoId) && !parts.Contains(part)) ? AvatarPartsBuyResult.ErrBuyDisableSet
            : player.TrySpendMoney(parts.Sum(part => part!.MoneyFree), storeMoneyOnly: true) ? AvatarPartsBuyResult.Success
            : AvatarPartsBuyResult.ErrMoneyShort;
        if (result == AvatarPartsBuyResult.Success)
        {
            parts.ForEach(part => player.AvatarParts.Add(part!.AvPartsInfoId));
            player.AvatarSets.UnionWith(outfits);
        }

        return new() { AvatarPartsBuyResult = result, MoneyStore = player.Money.MoneyStore, MoneyFree = player.Money.MoneyFree };
    }
}
