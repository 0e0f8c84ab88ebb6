/*
 * Sells goods from the store tables and reports what a player has bought. Buy looks up the goods
 * record and passes it to Sell, which checks the sale period, the purchase limit and the
 * membership, takes the payment and only then logs the purchase and grants its contents. The log
 * in the player's Purchases state feeds both the limit check and the counts that OnAssets adds to
 * the assets response.
 */
using PBAApiPlayerAssets;
using PBAApiStoreGoodsBuy;
using PBCommonStore;

namespace Tempolane.StandIn;

/// <summary>Sells the store's goods for coins and tickets. Nothing is sold for real money.</summary>
public sealed class StoreEndpoints : EndpointGroup
{
    /// <summary>
    /// 90 days are 7,776,000 seconds. This is compared with the time left before a purchase, not
    /// after it.
    /// </summary>
    private const long LongestMembershipSeconds = 90L * 24 * 60 * 60;

    /// <summary>
    /// Initializer members are evaluated from top to bottom, so the sale has to stay first: the
    /// balances and dates below it are then those after the purchase.
    /// </summary>
    public PBAApiStoreGoodsBuyResp Buy(ServerPlayer player, PBAApiStoreGoodsBuyReq request) => new()
    {
        StoreGoodsBuyResult = Tables.Get<StorePurchaseGoodsMaster>().GetRecord(request.GoodsId) is { } goods ? Sell(player, goods) : StoreGoodsBuyResult.ErrInvalid,
        MoneyFree = player.MoneyFree,
        MoneyStore = player.MoneyStore,
        PrimeStartDt = player.State<Purchases>().PrimeStartAt,
        PrimeEndDt = player.PrimeEndAt,
        PrimeNextLogboDt = player.PrimeEndAt > Now ? LoginBonusEndpoints.NextDay(Now) : 0,
        BoostPoint = player.BoostPoints,
        BoostPointRecoveryDt = player.BoostRecoveryAt,
    };

    protected internal override void OnAssets(ServerPlayer player, PBAApiPlayerAssetsResp response, Func<ReqPlayerAssetsType, bool> wants)
    {
        // Goods that were never bought get no entry. Goods bought only in earlier months still get
        // a month entry, with a count of 0.
        foreach (var goods in player.State<Purchases>().Log.GroupBy(purchase => purchase.GoodsId, purchase => purchase.Time))
        {
            response.PlayerStoreInfo?.GoodsInfoList.Add(new GoodsInfo { GoodsId = goods.Key, BuyCount = goods.Count() });
            response.PlayerStoreInfo?.GoodsInfoMonthList.Add(new GoodsInfo { GoodsId = goods.Key, BuyCount = goods.Count(IsThisMonth) });
        }
    }

    /// <summary>
    /// Spends the price if the player can afford it. A cost type without a case here counts as
    /// unpaid, which Sell reports as ErrCostShort.
    /// </summary>
    private static bool TryPay(ServerPlayer player, StorePurchaseGoodsMasterRecord goods) => goods.GoodsCostType switch
    {
        GoodsCostType.RareTicket => player.TrySpendItem(ZRNStoreSceneController.DefaultRareTicketId, goods.GoodsCostParam1),
        GoodsCostType.RareFinal => player.TrySpendItem(ZRNStoreSceneController.DefaultFinareTicketId, goods.GoodsCostParam1),
        GoodsCostType.Money or GoodsCostType.MoneyStore => player.TrySpendMoney(goods.GoodsCostParam1, goods.GoodsCostType == GoodsCostType.MoneyStore),
        _ => false,
    };

    /// <summary>
    /// Both times are converted first, so the month changes with the app's calendar. The year is
    /// compared too, or last May would count as this May.
    /// </summary>
    private bool IsThisMonth(long time) => (ServerDateTime.ToAppDateTime(time), ServerDateTime.ToAppDateTime(Now)) is var (then, now) && (then.Year, then.Month) == (now.Year, now.Month);

    private StoreGoodsBuyResult Sell(ServerPlayer player, StorePurchaseGoodsMasterRecord goods)
    {
        var purchases = player.State<Purchases>();
        // Goods with a monthly period count this month's purchases; others count the whole log.
        var bought = purchases.Log.Count(purchase => purchase.GoodsId == goods.PurchaseGoodsId && (goods.BuyPeriod != GoodsBuyPeriod.Month || IsThisMonth(purchase.Time)));
        // The first check that fails decides. TryPay must stay last because it takes the payment,
        // and a refusal for another reason must cost nothing. A BuyCntMax of 0 means no limit.
        var result = goods.SellDatetimeInfoId != 0 && !Tables.IsOpen(goods.SellDatetimeInfoId, Now) ? StoreGoodsBuyResult.ErrDtSpan
            : goods.BuyCntMax > 0 && bought >= goods.BuyCntMax ? StoreGoodsBuyResult.ErrBuyCnt
            : goods.GoodsParam1 > 0 && player.PrimeEndAt - Now >= LongestMembershipSeconds ? StoreGoodsBuyResult.ErrPrimeExtendDay
            : TryPay(player, goods) ? StoreGoodsBuyResult.Success
            : StoreGoodsBuyResult.ErrCostShort;
        if (result != StoreGoodsBuyResult.Success)
        {
            return result;
        }

        purchases.Log.Add((goods.PurchaseGoodsId, Now));
        player.Grant(ComIdType.MoneyStore, 0, goods.MoneyStore);
        player.Grant(ComIdType.MoneyFree, 0, goods.MoneyFree);
        player.Grant(ComIdType.BoostPoint, 0, goods.GoodsParam2);
        if (goods.GoodsParam1 > 0)
        {
            // This comes before the days are granted, while PrimeEndAt still tells whether a
            // membership is running. A running one keeps its start; a lapsed or first one starts
            // now.
            purchases.PrimeStartAt = player.PrimeEndAt > Now ? purchases.PrimeStartAt : Now;
            player.Grant(ComIdType.PrimeDay, 0, goods.GoodsParam1);
        }

        // A goods group without rows gives an empty list, so nothing more is granted.
        foreach (var reward in Tables.Get<StoreGetItemMaster>().Records.GetValueOrDefault(goods.GoodsGroupId)?.Values.ToList() ?? [])
        {
            player.Grant(reward.rewardComIdType, reward.rewardComId, reward.rewardComCount);
        }

        return result;
    }

    [Kept("purchases")]
    private sealed class Purchases
    {
        public List<(int GoodsId, long Time)> Log { get; } = [];

        public long PrimeStartAt { get; set; }
    }
}
