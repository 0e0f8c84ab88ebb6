using PBAApiGachaPlay;
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>The rules that the gacha's screens share, apart from any view.</summary>
public static class GachaRules
{
    public static IReadOnlyList<GachaCostMasterRecord> CostsOf(int gachaId) =>
        MasterManager.GachaInfoMaster.GetRecord(gachaId) is { } record ? MasterManager.GachaCostMaster.GetRecords(record.GachaCostId) ?? [] : [];

    public static int CardCount(GachaCostMasterRecord cost) => cost.LotCount + cost.LotCount2;

    /// <summary>One cost of each group: the lowest number that the player can pay, else the highest.</summary>
    public static List<GachaCostMasterRecord> ChooseCosts(IEnumerable<GachaCostMasterRecord> costs) => [.. costs
        .GroupBy(cost => cost.GachaCostGroup)
        .Select(group => group.OrderBy(cost => cost.GachaCostNum).ToList())
        .Select(group => group.Find(GachaUtil.HaveEnoughCost) ?? group[^1])];

    /// <summary>What the button of a cost asks for now.</summary>
    public static GachaCostMasterRecord ChooseAnew(int gachaId, GachaCostMasterRecord cost) =>
        ChooseCosts(CostsOf(gachaId)).Find(other => other.GachaCostGroup == cost.GachaCostGroup) ?? cost;

    public static long DrawsLeft(long lotCount, int period) => period - lotCount % period;

    /// <summary>A card is new when every copy that the player owns came from this draw.</summary>
    public static bool IsNew(CardModel card, IEnumerable<CardModel> drawn) => drawn.Count(other => other.id == card.id) >= card.count;

    public static void Import(PBAApiGachaPlayResp answer)
    {
        if (answer.GachaRecordInfo != null)
        {
            GachaModel.TranslateFromServerData(answer.GachaRecordInfo);
        }

        if (answer.GachaPointGroupInfo != null)
        {
            GachaPointGroupModel.TranslateFromServerData(answer.GachaPointGroupInfo);
        }

        CardModel.TranslateFromServerData(answer.CardInfoList, isFromGacha: true);
    }

    /// <summary>The card's highest event bonus in percent, while the event still advertises it.</summary>
    public static int? EventBonusPercent(CardModel card, EventModel current)
    {
        var isAdvertised = current.Period is EventModel.PeriodType.Open or EventModel.PeriodType.Prev
            || (current.Period == EventModel.PeriodType.End && ServerDateTime.AppNow <= current.EnjoyDt);
        return isAdvertised && card.IsEventSlayer(current, out var rate, isEventBonusMax: true, alltime: true) ? ToPercent(rate) : null;
    }

    public static int ToPercent(float rate) => (int)MathF.Round((rate - 1) * 100, MidpointRounding.ToEven);

    /// <summary>When the draw ends or, once it has, the trading of its points.</summary>
    public static string EndDateText(GachaModel gacha)
    {
        var end = gacha.IsOnlyTrading() ? gacha.TradeEndDate : gacha.EndDate;
        return TextFormat.Of("TXT_GEN@UI_Gacha_EndDateTime", ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(end.ToUnixTimeSeconds()));
    }

    /// <summary>Whether the player holds points of a draw that has ended, and something can still be had for them.</summary>
    public static bool HasPointsLeft(GachaModel gacha) =>
        gacha.IsOnlyTrading() && ZRNGachaSceneController.GetGachaExchangePoint(gacha) > 0 && MasterManager.GachaPointTradeMaster.Records.ContainsKey(gacha.Id);

    public static string FaceIconOf(int heroId) => MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId)?.FaceIconImageAssetName ?? "";
}
