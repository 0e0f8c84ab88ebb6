using PBCommonGacha;

namespace Vay;

/// <summary>What a draw costs, and whether the player can pay for it.</summary>
public static class GachaUtil
{
    /// <summary>Name and picture of coins, whether received or bought.</summary>
    public const int CoinsConfigId = 10102;

    public const int BoughtCoinsConfigId = 10103;

    private const int FreeConfigId = 10101;

    /// <summary>Names and pictures of the currencies, by way of paying. Tickets bring their own.</summary>
    private static readonly int[] GachaCostConfigIds = [0, FreeConfigId, BoughtCoinsConfigId, BoughtCoinsConfigId, CoinsConfigId, 0];

    public static bool IsFree(GachaCostType type) => type == GachaCostType.Free;

    /// <summary>Only bought money counts.</summary>
    public static bool IsStoreMoneyOnly(GachaCostType type) => type is GachaCostType.MoneyStoreDaily or GachaCostType.MoneyStore;

    public static bool IsRelottable(GachaType type) => type == GachaType.Relot;

    /// <summary>The price of one draw.</summary>
    public static int GetCostValue(GachaCostMasterRecord cost) => cost.GachaCostType == GachaCostType.Ticket ? cost.GachaCostParam2 : cost.GachaCostParam1;

    public static int GetCostHaveValue(GachaCostMasterRecord cost) => cost.GachaCostType switch
    {
        GachaCostType.MoneyStoreDaily or GachaCostType.MoneyStore => PlayerInfoModel.Get().MoneyStore,
        GachaCostType.Money => PlayerInfoModel.Get().Money,
        GachaCostType.Ticket => ItemModel.Get(cost.GachaCostParam1).count,
        _ => 0,
    };

    public static bool HaveEnoughCost(GachaCostMasterRecord cost) => GetCostHaveValue(cost) >= GetCostValue(cost);

    public static string GetCostNameTextId(GachaCostMasterRecord cost) => cost.GachaCostType == GachaCostType.Ticket
        ? MasterManager.ItemInfoMaster.Records.GetValueOrDefault(cost.GachaCostParam1, ItemInfoMasterRecord.Empty).ItemNameTextId
        : CurrencyOf(cost).NameTextId;

    public static string GetCostImageAssetName(GachaCostMasterRecord cost) => cost.GachaCostType == GachaCostType.Ticket
        ? MasterManager.ItemInfoMaster.Records.GetValueOrDefault(cost.GachaCostParam1, ItemInfoMasterRecord.Empty).ImageAsset
        : CurrencyOf(cost).ImageAsset;

    private static ConfigImageAssetMasterRecord CurrencyOf(GachaCostMasterRecord cost)
        => MasterManager.ConfigImageAssetMaster.Get(GachaCostConfigIds.ElementAtOrDefault((int)cost.GachaCostType));
}
