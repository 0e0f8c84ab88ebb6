using PBAApiAvatarPartsBuy;
using Vay;

namespace Tempolane.StandIn;

public sealed class AvatarShopEndpoints : EndpointGroup
{
    public PBAApiAvatarPartsBuyResp Buy(ServerPlayer player, PBAApiAvatarPartsBuyReq request)
    {
        var parts = request.AvPartsInfoIdList.Distinct().Select(id => Tables.Get<AvPartsInfoMaster>().Records.GetValueOrDefault(id)).ToList();
        var result = parts.Exists(part => part is not { IsBuyEnable: true }) ? AvatarPartsBuyResult.ErrBuyDisable
            : request.AvPartsInfoIdList.Any(player.AvatarParts.Contains) ? AvatarPartsBuyResult.ErrHaved
            : player.TrySpendMoney(parts.Sum(part => part!.MoneyFree)) ? AvatarPartsBuyResult.Success
            : AvatarPartsBuyResult.ErrMoneyShort;
        if (result == AvatarPartsBuyResult.Success)
        {
            parts.ForEach(part => player.AvatarParts.Add(part!.AvPartsInfoId));
            player.AvatarSets.UnionWith(parts.Select(part => part!.AvSetInfoId).Where(id => id != 0));
        }

        return new() { AvatarPartsBuyResult = result, MoneyStore = player.Money.MoneyStore, MoneyFree = player.Money.MoneyFree };
    }
}
