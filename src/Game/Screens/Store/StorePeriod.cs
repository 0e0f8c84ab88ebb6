namespace Vay;

/// <summary>The period in which the store's first three categories are on sale.</summary>
internal static class StorePeriod
{
    /// <summary>Null when the table has no such period.</summary>
    public static bool? IsOpen => Contains(DatetimeInfoMaster.Id_PurchaseStop);

    public static bool? Contains(int datetimeInfoId) =>
        MasterManager.DatetimeInfoMaster.Records.TryGetValue(datetimeInfoId, out var period) ? TimeUtils.CheckPeriod(period.StartDt, period.EndDt) : null;
}
