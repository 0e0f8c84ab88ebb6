/*
 * Decides whether missions of a type may be drawn again today. The server's change records are
 * kept in one static list, which the two TranslateFromServerData overloads replace whole or one
 * mission type at a time. CanRelottery picks the record of its own MissionType from that list and
 * holds the day's count against a limit from the common settings.
 */
using PBCommonMission;
using Tempolane.Engine;

namespace Vay;

/// <summary>Random missions can be drawn again, a few times a day.</summary>
public sealed partial class MissionModel
{
    private const int MostDays = 365;

    private static List<MissionChangeInfo>? _changeList;

    static MissionModel() => Statics.OnReset(() => _changeList = null);

    public static void TranslateFromServerData(IEnumerable<MissionChangeInfo>? changeList) => _changeList = changeList?.ToList();

    /// <summary>Replaces what was known about the type.</summary>
    public static void TranslateFromServerData(MissionChangeInfo? changeInfo)
    {
        // Null leaves the list as it is, whereas a null list in the other overload clears it.
        if (changeInfo is not null)
        {
            _changeList = [.. _changeList?.Where(info => info.MissionType != changeInfo.MissionType) ?? [], changeInfo];
        }
    }

    public bool CanRelottery()
    {
        if (_changeList?.Find(info => info.MissionType == MissionType) is not { } change)
        {
            // With no list yet, or no record for this type, there is no count to hold against the
            // limit.
            return true;
        }

        // Without the setting the limit is 1: a count of 0 passes, a count of 1 does not.
        var limit = CommonInfoModel.IntInfoRecords.TryGetValue("MISSION_DAY_CHANGE_COUNT", out var setting) ? setting.Value : 1;
        return GetTodayChangeCount(change) < limit;
    }

    /// <summary>Starts over with every game day.</summary>
    public int GetTodayChangeCount(MissionChangeInfo info)
    {
        // Reading can write: once a game day has passed, the shared record itself is set to 0 and
        // stamped with now, so later calls on the same day count from there.
        var last = ServerDateTime.ToUtcDateTime(info.TodayChageCountDt);
        if (TimeUtils.GetAcrossDaysCountNotMidnight(last, ServerDateTime.UtcNow, MostDays) > 0)
        {
            (info.TodayChageCount, info.TodayChageCountDt) = (0, ServerDateTime.UtcNowSeconds);
        }

        return info.TodayChageCount;
    }
}
