using PBCommonGacha;
using Tempolane.Engine;

namespace Vay;

/// <summary>When a draw can be had. Those for newcomers run from the day on which the player came.</summary>
public sealed partial class GachaModel
{
    private static readonly long UnknownStart = DateTimeOffset.MinValue.ToUnixTimeSeconds() + 1;

    /// <summary>In Unix seconds; 0 for a player who is no newcomer. Until a server says so, everybody came long ago.</summary>
    private static long _newPlayerStart = UnknownStart;

    static GachaModel() => Statics.OnReset(() => _newPlayerStart = UnknownStart);

    public DateTimeOffset StartDate { get; private set; }

    /// <summary>The smallest date for a draw without an end.</summary>
    public DateTimeOffset EndDate { get; private set; }

    /// <summary>Points that are left when a draw ends can still be traded until then.</summary>
    public DateTimeOffset TradeEndDate => IsLimitedTime() ? EndDate.AddHours(_record.TradeEndHour) : EndDate;

    private bool IsForNewPlayer => _record.GachaOpenType == GachaOpenType.NewPlayer;

    public static void TranslateFromServerData(PlayerGachaUpdateInfo? info)
    {
        if (info is null || info.NewPlayerGachaStartDt == _newPlayerStart)
        {
            return;
        }

        _newPlayerStart = info.NewPlayerGachaStartDt;
        UpdateCachedEndDates();
    }

    public static void UpdateCachedEndDates()
    {
        foreach (var gacha in Key1ModelCache<GachaModel>.Cache.Values)
        {
            gacha.SetEndDate();
        }
    }

    public bool IsDisplayableInList()
    {
        if (IsForNewPlayer && _newPlayerStart == 0)
        {
            return false;
        }

        return !TimeUtils.IsValid(EndDate) || TimeUtils.CheckPeriod(StartDate, EndDate);
    }

    /// <summary>The draw is over, and its points can still be traded.</summary>
    public bool IsOnlyTrading() => IsLimitedTime() && TimeUtils.CheckPeriod(EndDate, TradeEndDate);

    public bool IsLimitedTime() => TimeUtils.IsValid(EndDate) && EndDate != DatetimeInfoMasterRecord.NoEndDateTime;

    private void SetEndDate()
    {
        if (!IsForNewPlayer)
        {
            EndDate = MasterManager.DatetimeInfoMaster.GetEndDate(_record.DatetimeInfoId);
        }
        else
        {
            EndDate = _newPlayerStart == 0 ? DateTimeOffset.MinValue : ServerDateTime.ToAppDateTime(_newPlayerStart).AddDays(_record.GachaOpenTypeParam);
        }
    }
}
