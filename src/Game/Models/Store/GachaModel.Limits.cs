using PBCommonGacha;

namespace Vay;

/// <summary>How often the player has drawn, and whether they may again. Only a server counts.</summary>
public sealed partial class GachaModel
{
    private const int MostDays = 365;

    private List<GachaRecordCostInfo>? _purchaseInfos;

    public long DrawCount { get; private set; }

    /// <summary>Draws on the day of the last one.</summary>
    public int CountToday { get; private set; }

    /// <summary>The last draw in Unix seconds, or 0.</summary>
    public long CountDate { get; private set; }
    public int LotCount { get; private set; }

    /// <summary>Points for this draw alone.</summary>
    public int GachaPoint { get; private set; }

    public static void SetHaveGachaPoint(int gachaInfoId, int point) => Get(gachaInfoId).GachaPoint = point;

    public static void TranslateFromServerData(PlayerGachaRecordInfo? info)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        foreach (var record in info?.GachaRecordInfoList ?? [])
        {
            TranslateFromServerData(record);
        }
    }

    public static void TranslateFromServerData(GachaRecordInfo info)
    {
        var gacha = Get(info.GachaInfoId);
        gacha.DrawCount = info.GachaCount;
        gacha.CountToday = info.GachaCountToday;
        gacha.CountDate = info.GachaCountDt;
        gacha.LotCount = info.LotCount;
        gacha.GachaPoint = info.GachaPoint;
        gacha._purchaseInfos ??= [];
        foreach (var cost in info.GachaRecordCostInfoList)
        {
            var index = gacha._purchaseInfos.FindIndex(known => known.GachaCostNum == cost.GachaCostNum);
            if (index < 0)
            {
                gacha._purchaseInfos.Add(cost);
            }
            else
            {
                gacha._purchaseInfos[index] = cost;
            }
        }
    }

    /// <summary>How often the player has paid in one of the ways; null when they never have.</summary>
    public GachaRecordCostInfo? GetPurchasedCostInfo(int gachaCostNum)
    {
        for (var i = 0; i < _purchaseInfos?.Count; i++)
        {
            if (_purchaseInfos[i].GachaCostNum == gachaCostNum)
            {
                return _purchaseInfos[i];
            }
        }

        return null;
    }

    /// <summary>How often the player has paid in one of the ways today.</summary>
    public int GetPaidToday(int gachaCostNum) => GetPurchasedCostInfo(gachaCostNum) is { } paid && IsToday(paid.GachaCountDt) ? paid.GachaCountToday : 0;

    /// <summary>True when the player may not draw now.</summary>
    public bool CheckLotteryLimit(int gachaCostNum) => GachaType switch
    {
        GachaType.Normal or GachaType.Relot => (_record.GachaTypeParam != 0 && DrawCount >= _record.GachaTypeParam) || CheckLotteryLimitCost(gachaCostNum),
        GachaType.Daily => CountDate != 0 && IsToday(CountDate) && CountToday >= _record.GachaTypeParam,
        GachaType.Repeat => CountDate != 0 && ServerDateTime.UtcNowSeconds <= CountDate + _record.GachaTypeParam * 3600L,
        _ => false,
    };

    /// <summary>True when the player has paid in this way as often as a day allows.</summary>
    public bool CheckLotteryLimitCost(int gachaCostNum)
        => FindCost(gachaCostNum) is { GachaCostType: GachaCostType.MoneyStoreDaily } cost && GetPaidToday(gachaCostNum) >= cost.GachaCostParam2;

    /// <summary>The button changes with every draw, as the price is for once a day.</summary>
    public bool IsNeedRefreshButtonEveryTime(int gachaCostNum)
        => GachaType == GachaType.Normal && FindCost(gachaCostNum)?.GachaCostType == GachaCostType.MoneyStoreDaily;

    /// <summary>These days begin at midnight.</summary>
    private static bool IsToday(long time)
        => TimeUtils.GetAcrossDaysCountMidnight(ServerDateTime.ToAppDateTime(time), ServerDateTime.AppNow, MostDays) < 1;

    /// <summary>Without an allocation, as the draw's buttons ask in every frame.</summary>
    private GachaCostMasterRecord? FindCost(int gachaCostNum)
    {
        for (var i = 0; i < _costs?.Count; i++)
        {
            if (_costs[i].GachaCostNum == gachaCostNum)
            {
                return _costs[i];
            }
        }

        return null;
    }
}
