/*
 * Sells card draws and keeps count of them for limits, points and rewards. Play and Redraw both
 * start with Check, which finds the gacha and its cost option and tests period and limits without
 * charging anything. Play then pays, takes or draws the cards, grants them and counts; Redraw only
 * lays cards aside in Provisional, where the next Play of that gacha picks them up. Trade spends
 * the points that Play earned. The state is one Draws per player, whose records are also sent with
 * the player's assets.
 */
using PBAApiGachaPlay;
using PBAApiGachaPlayRelot;
using PBAApiGachaPointTrade;
using PBAApiGachaRate;
using PBAApiPlayerAssets;
using PBAApiPlayerAssetsUpdate;
using PBCommonGacha;

namespace Tempolane.StandIn;

/// <summary>Draws, redraws, rates and the point exchange.</summary>
public sealed class GachaEndpoints : EndpointGroup
{
    /// <summary>
    /// Numbers by which Draw finds a gacha's lots: LotCount cards come from this one and LotCount2
    /// from the next.
    /// </summary>
    private const int OrdinaryLot = 1;
    private const int GuaranteedLot = 2;
    private const int SecondsPerHour = 3600;

    public PBAApiGachaRateResp Rates(ServerPlayer player, PBAApiGachaRateReq request) =>
        new() { GachaRateInfoList = { GachaLot.Of(Tables, request.GachaInfoId).Select(lot => lot.Describe()) } };

    public PBAApiGachaPlayResp Play(ServerPlayer player, PBAApiGachaPlayReq request)
    {
        var (result, gacha, cost) = Check(player, request.GachaInfoId, request.GachaCostNum);
        var state = player.State<Draws>();
        if (result != GachaPlayResult.Success)
        {
            return new() { GachaPlayResult = result };
        }

        // Relot cards have to be laid out by Redraw first. This comes before the payment, so
        // nothing is charged for the refusal.
        if (gacha.GachaType == GachaType.Relot && !state.Provisional.ContainsKey(gacha.GachaInfoId))
        {
            return new() { GachaPlayResult = GachaPlayResult.ErrRelotCardNone };
        }

        if (!TryPay(player, cost))
        {
            return new() { GachaPlayResult = GachaPlayResult.ErrCostShort };
        }

        // Removing the kept cards makes sure that the same redraw cannot be granted twice; other
        // gachas draw here.
        var cards = state.Provisional.Remove(gacha.GachaInfoId, out var kept) ? kept : Draw(gacha, cost);
        cards.ForEach(id => player.Grant(ComIdType.Card, id, 1));
        var record = state.RecordOf(gacha);
        var lotsBefore = record.LotCount;
        Count(record, cost, cards.Count);
        state.AddPoints(gacha, gacha.AddGachaPoint * cards.Count);

        // The game sets its balances from the answer and then adds the rewards, so the balances are read first.
        var response = new PBAApiGachaPlayResp
        {
            GachaPlayResult = GachaPlayResult.Success,
            CardInfoIdList = { cards },
            CardInfoList = { cards.Distinct().Select(id => player.Cards[id]) },
            GachaRecordInfo = record,
            GachaPointGroupInfo = state.GroupOf(gacha),
            MoneyInfo = player.Money,
            CostItemInfo = cost.GachaCostType == GachaCostType.Ticket ? player.Item(cost.GachaCostParam1) : null,
        };
        // GroupOf returned the stored object, so this raises the group's count in the state too,
        // not only in the answer.
        response.GachaPointGroupInfo?.LotCount += cards.Count;
        foreach (var (period, itemId) in new[] { (gacha.RewardLotCount, gacha.RewardItemInfoId), (gacha.CapLotCount, gacha.CapItemInfoId) })
        {
            // Counts the multiples of the period that were passed. With a period of 10, going from
            // 8 to 21 lots earns 2 - 0 = 2 items. A period of 0 means no reward and is ruled out
            // before the division.
            if (period > 0 && record.LotCount / period - lotsBefore / period is > 0 and var earned)
            {
                response.RewardCOList.Add(player.Grant(ComIdType.Item, itemId, earned));
            }
        }

        // Costumes are handled card by card, so the ownership check for a later card runs after
        // the grants for an earlier one.
        response.RewardCOList.AddRange(cards.SelectMany(id => GrantCostume(player, id)));
        return response;
    }

    public PBAApiGachaPlayRelotResp Redraw(ServerPlayer player, PBAApiGachaPlayRelotReq request)
    {
        var (result, gacha, cost) = Check(player, request.GachaInfoId, request.GachaCostNum);
        if (result != GachaPlayResult.Success || gacha.GachaType != GachaType.Relot)
        {
            // The cast carries the other failures over by number, so both enums have to agree on
            // the values that Check returns.
            return new() { GachaPlayRelotResult = result == GachaPlayResult.Success ? GachaPlayRelotResult.ErrNotRelotGacha : (GachaPlayRelotResult)result };
        }

        // Replaces the cards of the redraw before. Nothing is paid or counted, so redraws do not
        // use up the limit that Check tests.
        var cards = player.State<Draws>().Provisional[gacha.GachaInfoId] = Draw(gacha, cost);
        return new() { GachaPlayRelotResult = GachaPlayRelotResult.Success, CardInfoIdList = { cards } };
    }

    public PBAApiGachaPointTradeResp Trade(ServerPlayer player, PBAApiGachaPointTradeReq request)
    {
        var gacha = Tables.Get<GachaInfoMaster>().GetRecord(request.GachaInfoId);
        var offer = Tables.Get<GachaPointTradeMaster>().Records.GetValueOrDefault(request.GachaInfoId)?.GetValueOrDefault(request.GachaPointTradeSeq);
        if (gacha == null || offer == null)
        {
            return new() { GachaPointTradeResult = GachaPointTradeResult.ErrInvalid };
        }

        // Points can still be traded for TradeEndHour hours after the end: with 24, the second
        // test asks whether the gacha was open this time yesterday.
        if (!Tables.IsOpen(gacha.DatetimeInfoId, Now) && !Tables.IsOpen(gacha.DatetimeInfoId, Now - gacha.TradeEndHour * SecondsPerHour))
        {
            return new() { GachaPointTradeResult = GachaPointTradeResult.ErrDtSpan };
        }

        var state = player.State<Draws>();
        if (state.PointsOf(gacha) < offer.NeededGachaPoint)
        {
            return new() { GachaPointTradeResult = GachaPointTradeResult.ErrPointShort };
        }

        state.AddPoints(gacha, -offer.NeededGachaPoint);
        return new()
        {
            GachaPointTradeResult = GachaPointTradeResult.Success,
            GachaPoint = state.PointsOf(gacha),
            RewardCOList = { player.Grant(offer.ComIdType, offer.ComId, offer.ComCount), offer.ComIdType == ComIdType.Card ? GrantCostume(player, offer.ComId) : [] },
        };
    }

    protected internal override void OnAssets(ServerPlayer player, PBAApiPlayerAssetsResp response, Func<ReqPlayerAssetsType, bool> wants)
    {
        response.PlayerGachaRecordInfo?.GachaRecordInfoList.AddRange(player.State<Draws>().Records.Values);
        response.PlayerGachaRecordInfo?.GachaPointGroupInfoList.AddRange(player.State<Draws>().Groups.Values);
    }

    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants) =>
        response.PlayerGachaUpdateInfo = new() { NewPlayerGachaStartDt = player.State<Draws>().ArrivedAt };

    /// <summary>
    /// Starts the period for gachas that open for a NewPlayer, which Check measures in days from
    /// here.
    /// </summary>
    protected internal override void OnPlayerCreated(ServerPlayer player) => player.State<Draws>().ArrivedAt = Now;

    /// <summary>Draws that were counted while the clock was ahead would stop the daily ones until then.</summary>
    protected internal override void OnLogin(ServerPlayer player)
    {
        foreach (var record in player.State<Draws>().Records.Values)
        {
            // A time of 0 makes CountToday start afresh and Repeat see no earlier draw. The total
            // GachaCount stays, so lifetime limits hold.
            record.GachaCountDt = IsAhead(record.GachaCountDt) ? 0 : record.GachaCountDt;
            foreach (var paid in record.GachaRecordCostInfoList.Where(paid => IsAhead(paid.GachaCountDt)))
            {
                paid.GachaCountDt = 0;
            }
        }

        bool IsAhead(long time) => time > Now;
    }

    /// <summary>
    /// The parameters change meaning with the type: item and amount for a ticket, otherwise the
    /// price in money. For MoneyStoreDaily, Check uses the second as the daily limit.
    /// </summary>
    private static bool TryPay(ServerPlayer player, GachaCostMasterRecord cost) => cost.GachaCostType switch
    {
        GachaCostType.Free => true,
        GachaCostType.Ticket => player.TrySpendItem(cost.GachaCostParam1, cost.GachaCostParam2),
        _ => player.TrySpendMoney(cost.GachaCostParam1, GachaUtil.IsStoreMoneyOnly(cost.GachaCostType)),
    };

    private (GachaPlayResult Result, GachaInfoMasterRecord Gacha, GachaCostMasterRecord Cost) Check(ServerPlayer player, int gachaId, int costNum)
    {
        var gacha = Tables.Get<GachaInfoMaster>().GetRecord(gachaId) ?? GachaInfoMasterRecord.Empty;
        if (Tables.Get<GachaCostMaster>().GetRecords(gacha.GachaCostId)?.FirstOrDefault(candidate => candidate.GachaCostNum == costNum) is not { } cost)
        {
            return (GachaPlayResult.ErrInvalid, gacha, GachaCostMasterRecord.Empty);
        }

        var record = player.State<Draws>().RecordOf(gacha);
        // Normal and Relot have a lifetime limit, where 0 means none; Daily counts the plays of
        // the day. Repeat waits hours since the last play: with 8, the next is possible once more
        // than 28800 seconds have gone by.
        var isUsedUp = gacha.GachaType switch
        {
            GachaType.Normal or GachaType.Relot => gacha.GachaTypeParam > 0 && record.GachaCount >= gacha.GachaTypeParam,
            GachaType.Daily => CountToday(record.GachaCountToday, record.GachaCountDt) >= gacha.GachaTypeParam,
            GachaType.Repeat => record.GachaCountDt != 0 && Now <= record.GachaCountDt + gacha.GachaTypeParam * SecondsPerHour,
            _ => false,
        };
        // Limits this cost option alone; other ways to pay for the gacha keep their own counts.
        var isCostUsedUp = cost.GachaCostType == GachaCostType.MoneyStoreDaily
            && record.GachaRecordCostInfoList.Any(paid => paid.GachaCostNum == costNum && CountToday(paid.GachaCountToday, paid.GachaCountDt) >= cost.GachaCostParam2);
        var isTooLate = gacha.GachaOpenType == GachaOpenType.NewPlayer && Now >= player.State<Draws>().ArrivedAt + gacha.GachaOpenTypeParam * TimeSpan.SecondsPerDay;
        // The first reason that applies is reported: the period, then the gacha's limit, then that
        // of the cost.
        var result = isTooLate || !Tables.IsOpen(gacha.DatetimeInfoId, Now) ? GachaPlayResult.ErrDtSpan
            : isUsedUp ? GachaPlayResult.ErrCountOver
            : isCostUsedUp ? GachaPlayResult.ErrCostCountOver
            : GachaPlayResult.Success;
        return (result, gacha, cost);
    }

    /// <summary>Daily limits end at midnight, as the game counts them.</summary>
    private int CountToday(int count, long countedAt) => ServerDateTime.ToAppDateTime(countedAt).Date == ServerDateTime.ToAppDateTime(Now).Date ? count : 0;

    /// <summary>
    /// A play of ten cards adds 1 to the play counts and 10 to LotCount. CountToday gets the old
    /// date, since the right side is worked out before the assignment, so the first play of a day
    /// gives 1.
    /// </summary>
    private void Count(GachaRecordInfo record, GachaCostMasterRecord cost, int cards)
    {
        (record.GachaCountToday, record.GachaCountDt) = (CountToday(record.GachaCountToday, record.GachaCountDt) + 1, Now);
        record.GachaCount++;
        record.LotCount += cards;
        var paid = record.GachaRecordCostInfoList.FirstOrDefault(known => known.GachaCostNum == cost.GachaCostNum);
        if (paid == null)
        {
            record.GachaRecordCostInfoList.Add(paid = new() { GachaCostId = cost.GachaCostId, GachaCostNum = cost.GachaCostNum });
        }

        (paid.GachaCountToday, paid.GachaCountDt) = (CountToday(paid.GachaCountToday, paid.GachaCountDt) + 1, Now);
        paid.GachaCount++;
    }

    private List<int> Draw(GachaInfoMasterRecord gacha, GachaCostMasterRecord cost)
    {
        var lots = GachaLot.Of(Tables, gacha.GachaInfoId).ToDictionary(lot => lot.Number);
        // With LotCount 9 and LotCount2 1, nine cards come from lot 1 and then one from lot 2. A
        // lot number missing from the gacha throws once a card is due from it.
        return [.. Enumerable.Repeat(OrdinaryLot, cost.LotCount).Concat(Enumerable.Repeat(GuaranteedLot, cost.LotCount2)).Select(number => lots[number].Draw(Server.Random))];
    }

    /// <summary>The costume that comes with a card before any limit break, unless the player has it.</summary>
    private List<CommonObject> GrantCostume(ServerPlayer player, int cardId) => [.. Tables.Rows<ExcelAsset.CardCostumeTableRecord>("CardCostumeTable")
        .Where(row => row.cardInfoId == cardId && row.cardLlimitBreakLevel == 0 && row.costumeInfoId != CostumeModel.DefaultCostumeId)
        .Where(row => !player.Costumes.Contains((row.heroInfoId, row.costumeInfoId)))
        .Select(row => player.Grant(ComIdType.HeroCostume, row.heroInfoId, row.costumeInfoId))];

    /// <summary>
    /// RecordOf and GroupOf create what is missing, so even a refused play can leave an empty
    /// record behind.
    /// </summary>
    [Kept("draws")]
    private sealed class Draws
    {
        /// <summary>When the player came to the festival.</summary>
        public long ArrivedAt { get; set; }

        public Dictionary<int, GachaRecordInfo> Records { get; } = [];

        public Dictionary<int, GachaPointGroupInfo> Groups { get; } = [];

        /// <summary>Redrawn cards that the player has not kept yet, by gacha.</summary>
        public Dictionary<int, List<int>> Provisional { get; } = [];

        public GachaRecordInfo RecordOf(GachaInfoMasterRecord gacha) =>
            Records.GetValueOrDefault(gacha.GachaInfoId) ?? (Records[gacha.GachaInfoId] = new() { GachaInfoId = gacha.GachaInfoId });

        /// <summary>
        /// Gachas with the same group id share one balance; id 0 means no group, and then points
        /// are kept in the gacha's own record.
        /// </summary>
        public GachaPointGroupInfo? GroupOf(GachaInfoMasterRecord gacha) => gacha.GachaPointGroupId is not 0 and var id
            ? Groups.GetValueOrDefault(id) ?? (Groups[id] = new() { GachaPointGroupId = id })
            : null;

        public int PointsOf(GachaInfoMasterRecord gacha) => GroupOf(gacha)?.GachaPoint ?? RecordOf(gacha).GachaPoint;

        public void AddPoints(GachaInfoMasterRecord gacha, int points)
        {
            if (GroupOf(gacha) is { } group)
            {
                group.GachaPoint += points;
            }
            else
            {
                RecordOf(gacha).GachaPoint += points;
            }
        }
    }
}
