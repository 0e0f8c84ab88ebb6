/*
 * Loads the presents and the history from the server and keeps sorted copies for the rest of the
 * controller. Both setup methods empty their view first, fetch through LoadPresentBoxInfoListAsync
 * and then replace the stored lists. ShowPresents draws from those fields alone, so it can also
 * run after a present was received, without another request.
 */
using PBAApiPresentBoxList;
using PBCommonLogbo;
using PBCommonPresentBox;
using Vay.Network;

namespace Vay;

// Fetching and sorting the two lists.
public sealed partial class ZRNGetPresentController
{
    private readonly List<PresentBoxInfo> _presentInfos = [];
    private readonly List<LogboReservePresentBoxInfo> _logboReserveInfos = [];
    private readonly List<PresentBoxInfo> _historyInfos = [];

    private PrimeLogboReward? _primeRewardInfo;
    /// <summary>
    /// The newest id of the last loaded list, or InvalidPresentId until a load has found a present.
    /// Close stores it as the last viewed one.
    /// </summary>
    private long _lastRegistedPresentId = InvalidPresentId;

    private static int SortPresentNewToOld(PresentBoxInfo left, PresentBoxInfo right) => right.PresentSeq.CompareTo(left.PresentSeq);

    private static int SortHistoryRecentFirst(PresentBoxInfo left, PresentBoxInfo right) => right.RecvDt.CompareTo(left.RecvDt);

    /// <summary>
    /// Compares the id first and the day second, both descending: (5, 3) comes before (5, 2), and
    /// that before (4, 9).
    /// </summary>
    private static int SortLogboReserveNewToOld(LogboReservePresentBoxInfo left, LogboReservePresentBoxInfo right) =>
        (right.LogboReserveInfoId, right.ReserveDay).CompareTo((left.LogboReserveInfoId, left.ReserveDay));

    /// <summary>
    /// Clears the target before reading the new data, so the data must not be drawn from the target
    /// itself.
    /// </summary>
    private static void SetInfoList<T>(List<T> targetList, IEnumerable<T> datas, Comparison<T> sorter)
    {
        targetList.Clear();
        targetList.AddRange(datas);
        targetList.Sort(sorter);
    }

    private async Task SetupPresentListAsync()
    {
        // Reset before the request, so that closing after a failed load does not record an id from
        // an earlier visit.
        _lastRegistedPresentId = InvalidPresentId;
        _presentList.SetEmpty();
        _emptySign.SetActive(false);
        if (await LoadPresentBoxInfoListAsync(isHistory: false) is not { } response)
        {
            // Forced, because the window may still be opening and a normal Close would then be
            // ignored.
            Close(isForce: true);
            return;
        }

        SetInfoList(_presentInfos, response.PresentBoxInfoList, SortPresentNewToOld);
        SetInfoList(_logboReserveInfos, response.LogboReservePBInfoList, SortLogboReserveNewToOld);
        _primeRewardInfo = response.PrimeLogboReward;
        // Uses the id from the previous visit, so presents that came since can be marked as new.
        // Close replaces that id later.
        ShowPresents(PlayerInfoModel.Get().LastViewedPresentId, keepShowPosition: false);
        // The list is sorted newest first, so the first entry has the highest id.
        _lastRegistedPresentId = _presentInfos.FirstOrDefault()?.PresentSeq ?? InvalidPresentId;
    }

    private async Task SetupHistoryListAsync()
    {
        _historyList.SetEmpty();
        if (await LoadPresentBoxInfoListAsync(isHistory: true) is { } response)
        {
            SetInfoList(_historyInfos, response.PresentBoxInfoList, SortHistoryRecentFirst);
            _historyList.SetData(_historyInfos, keepShowPosition: false);
        }
    }

    /// <summary>
    /// Returns null on failure. The input guard is held until the answer is there and is released
    /// on failure too.
    /// </summary>
    private async Task<PBAApiPresentBoxListResp?> LoadPresentBoxInfoListAsync(bool isHistory)
    {
        using var guard = _inputGuard.Auto();
        var result = await GameHttp.I.Send(new PBAApiPresentBoxListReq { IsOpen = isHistory }, cancellationToken: DestroyToken);
        return result.Succeeded ? result.Resp : null;
    }

    /// <summary>
    /// Reserved and prime bonuses keep the empty sign away but do not bring up the button, which
    /// handles presents only.
    /// </summary>
    private void ShowPresents(long lastViewedPresentId, bool keepShowPosition)
    {
        _presentList.SetData(lastViewedPresentId, _presentInfos, _logboReserveInfos, _primeRewardInfo, keepShowPosition);
        _getAllPresentButton.SetActive(_presentInfos.Count > 0);
        _emptySign.SetActive(_presentInfos.Count == 0 && _logboReserveInfos.Count == 0 && _primeRewardInfo == null);
    }
}
