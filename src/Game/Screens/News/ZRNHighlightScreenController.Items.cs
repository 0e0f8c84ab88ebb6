/*
 * Holds the fetched news items and tracks which of them are new. SendAPI_InformationTable replaces
 * the whole list and derives the marks from the player's unread counts. GetList filters and sorts
 * that list on each call, and the other methods build on it. ConfirmNew takes back the marks and
 * the counts of a category and reports it to the server.
 */
using PBAApiInformationRead;
using PBAApiInformationTable;
using PBCommonInformation;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// Fetching the items, and which of them are new.
public sealed partial class ZRNHighlightScreenController
{
    private List<InformationData> _informationDatas = [];

    /// <summary>
    /// Empty while the player has no information info, so callers need no null check.
    /// </summary>
    private static IEnumerable<InformationInfo> UnreadCounts => PlayerController.Player.PlayerInfoUseCase.PlayerInformationInfo?.InformationInfoList ?? [];

    public static async Task<(bool IsSuccess, PBAApiInformationReadResp? Response)> InformationReadReq(InfoCategory category)
    {
        var result = await GameHttp.I.Send(new PBAApiInformationReadReq { InfoCategory = category });
        return (result.Succeeded, result.Resp);
    }

    /// <summary>A failed fetch keeps the previous items.</summary>
    public async Task<bool> SendAPI_InformationTable(CancellationToken cancellationToken)
    {
        var result = await GameHttp.I.Send(new PBAApiInformationTableReq(), cancellationToken: cancellationToken);
        if (!result.Succeeded)
        {
            return false;
        }

        _informationDatas = [.. result.Resp!.InformationList.Select(row => new InformationData
        {
            InformationId = row.InformationId,
            Category = (InfoCategory)row.Category,
            ViewOrder = row.ViewOrder,
            Title = row.TitleText,
            Description = row.DescText,
            StartDt = ServerDateTime.ToLocalDateTime(row.StartDt),
            EndDt = ServerDateTime.ToLocalDateTime(row.EndDt),
            BannerUrl = WebUrlHelper.ConvertToGameAbsoluteUrl(row.BannerUrl),
            BannerAction = (BannerActionType)row.BannerAction,
            BannerActionParam = row.BannerActionParam,
        })];
        // The counts do not say which items are unread, so the first ones in display order are
        // taken: with a NoReadCount of 2 and view orders of 30, 20 and 10, the items at 30 and 20
        // become new. A count above the number of items marks them all.
        foreach (var item in UnreadCounts.SelectMany(unread => GetList(unread.InfoCategory).Take(unread.NoReadCount)))
        {
            item.IsNew = true;
        }

        return true;
    }

    /// <summary>The items of a category that are in their period, in display order. <see cref="InfoCategory.Invalid"/> gives all categories.</summary>
    public List<InformationData> GetList(InfoCategory category) =>
        [.. _informationDatas.Where(item => item.InViewPeriod && (category == InfoCategory.Invalid || item.Category == category)).OrderByDescending(item => item.ViewOrder)];

    public bool ExistsNew(InfoCategory category) => GetList(category).Exists(item => item.IsNew);

    public void ConfirmNew(InfoCategory category)
    {
        // Offline, both marks and counts stay as they are.
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        // Has to come before the marks are cleared, or there would be nothing left to report. The
        // request is not awaited, so the marks go at once whatever its outcome.
        if (ExistsNew(category))
        {
            InformationReadReq(category).Forget("Marking the news as read");
        }

        GetList(category).ForEach(item => item.IsNew = false);
        // If the counts stayed, a later fetch that reads them would mark the same items as new
        // again.
        foreach (var unread in UnreadCounts.Where(unread => unread.InfoCategory == category))
        {
            unread.NoReadCount = 0;
        }
    }
}
