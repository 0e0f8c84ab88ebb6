/*
 * Opens presents on the server and brings the player's data and the list up to date with the
 * answer. Both entry points run through ReceivePresentAsync: OpenPresentsAsync sends the ids and
 * books the rewards, then the received entries leave _presentInfos, a dialog shows the outcome and
 * ShowPresents redraws. If the request fails, the list stays as it was.
 */
using PBAApiPresentBoxOpen;
using PBCommonObject;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// Receiving one present or all that are shown.
public sealed partial class ZRNGetPresentController
{
    private const int PrimeEndChangedAlert = 2;

    private static string ErrorTextId(PresentBoxOpenResult result) => result switch
    {
        PresentBoxOpenResult.ErrNoPresent => "TXT_UI@Present_GetError_NoPresent",
        PresentBoxOpenResult.ErrOpened => "TXT_UI@Present_GetError_Opened",
        PresentBoxOpenResult.ErrRecvlimit => "TXT_UI@Present_GetError_RecvLimit",
        PresentBoxOpenResult.ErrCntOver => "TXT_UI@Present_GetError_CntOver",
        _ => "",
    };

    /// <summary>
    /// Copies the membership dates from the answer into the player's data. The save is not awaited,
    /// so receiving goes on before it has finished.
    /// </summary>
    private static void TakeOverMembership(PBAApiPresentBoxOpenResp response)
    {
        var player = PlayerInfoModel.Get();
        player.PrimeStartDt = response.PrimeStartDt;
        player.PrimeEndDt = player.LastCheckPrimeDate = response.PrimeEndDt;
        player.isNeedPrimeMemberAlertRead = PrimeEndChangedAlert;
        player.PrimeNextLogboDt = response.PrimeNextLogboDt;
        PlayerController.Player.PlayerDataAccessorUseCase.SavePlayerData(PlayerController.Player.PlayerInfoUseCase).LastAsync().Forget("Saving the membership");
    }

    private void ReceivePresentOne(long presentId) => ReceivePresentAsync(isGetAll: false, [presentId]).Forget("Receiving a present");

    /// <summary>
    /// Sends just the ids that the list is showing, not the whole of _presentInfos.
    /// </summary>
    private void ReceivePresentAll() => ReceivePresentAsync(isGetAll: true, _presentList.GetShowingPresentIds()).Forget("Receiving all presents");

    private async Task ReceivePresentAsync(bool isGetAll, List<long> presentIds)
    {
        // WaitAsync ends this wait when the screen is destroyed, but the request itself goes on.
        // Its rewards are still booked in OpenPresentsAsync, and only the work on the screen is
        // skipped.
        if (await OpenPresentsAsync(presentIds).WaitAsync(DestroyToken) is not { } response)
        {
            return;
        }

        // Results are matched to ids by position. For ids 7, 5, 3 with Success, ErrOpened,
        // Success, the set holds 7 and 3.
        var received = presentIds.Zip(response.PresentBoxOpenResultList).Where(pair => pair.Second == PresentBoxOpenResult.Success).Select(pair => pair.First).ToHashSet();
        // Presents whose deadline has passed are removed as well, even if they were not asked for,
        // and count towards the total. One without a limit is not checked for expiry.
        var removed = _presentInfos.RemoveAll(info => received.Contains(info.PresentSeq) || (!info.IsRecvLimitInfinity && ServerDateTime.IsExpired(info.RecvLimitDt)));
        if (response.RewardCOList.Count > 0)
        {
            ShowReceivedPresentsDialog(response.RewardCOList);
        }
        else
        {
            // A single present names its own reason; for several, one general text stands for all
            // the results.
            var textId = isGetAll ? "TXT_UI@Present_MultiGetError_NothingGet" : ErrorTextId(response.PresentBoxOpenResultList.FirstOrDefault());
            NewDialogManager.I.OpenEmergencyDialog().SetButton1("", MasterManager.GetText(textId), MasterManager.GetText(TextIdCloseButton));
        }

        // A full page may have had more presents behind it.
        if (removed > 0 && presentIds.Count >= _presentList.LimitShow && await LoadPresentBoxInfoListAsync(isHistory: false) is { } rest)
        {
            // Replaces the presents only; the reserved and prime bonuses stay as first loaded.
            SetInfoList(_presentInfos, rest.PresentBoxInfoList, SortPresentNewToOld);
        }

        // Receiving one present keeps the scroll position, so the player can go on from there;
        // with two or more ids it is not kept.
        ShowPresents(InvalidPresentId, keepShowPosition: presentIds.Count < 2);
    }

    private async Task<PBAApiPresentBoxOpenResp?> OpenPresentsAsync(List<long> presentIds)
    {
        using var guard = _inputGuard.Auto();
        var result = await GameHttp.I.Send(new PBAApiPresentBoxOpenReq { PresentSeqList = { presentIds } });
        if (!result.Succeeded)
        {
            return null;
        }

        // Booked before returning, so the player's data is up to date even if the caller has
        // stopped waiting.
        ProcessReceivedPresents(result.Resp);
        return result.Resp;
    }

    private static void ProcessReceivedPresents(PBAApiPresentBoxOpenResp response)
    {
        var rewards = RewardModel.ReceiveAll(response.RewardCOList, ignoreDtCheck: true);
        if (rewards.Exists(reward => reward.IsPrimeTicket))
        {
            TakeOverMembership(response);
        }

        // A prime ticket also refreshes the boost points, so both values are taken from the answer
        // in that case too.
        if (rewards.Exists(reward => reward.IsBoostPoint || reward.IsPrimeTicket))
        {
            BoostRecovery.Set(response.BoostPoint, response.BoostPointRecoveryDt);
        }
    }

    private void ShowReceivedPresentsDialog(IReadOnlyList<CommonObject> receivedPresents) => this.ShowItemsAsync(receivedPresents).Forget("Showing received presents");
}
