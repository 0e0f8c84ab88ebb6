using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// The preparation of a live with others: in a private room, or in a group of the open room.
public sealed partial class ZRNSongSelectSceneController
{
    public Action? OnIDRoomFinalCheckConfirmed { get; set; }

    public Action? OnIDRoomCountdownTimeOver { get; set; }

    public Action? OnLetsPlayMemberCheckConfirmed { get; set; }

    public void GoLiveIDRoom() => GoLiveIDRoomAsync().Forget("Starting the room's live");

    /// <summary>Ends the preparation and answers the boost points to spend, or -1 when nothing is being prepared.</summary>
    public int OnLetsPlayReadyToGoLive()
    {
        if (!_songDetail.Object.IsActive)
        {
            return -1;
        }

        var consumeBoost = _songDetail.OnGoLiveIDRoomOrLetsPlay();
        SaveForGroup(consumeBoost);
        return consumeBoost;
    }

    public void OnLetsPlayPlayerOfferEnd(long limitDt)
    {
        if (_openParam != null)
        {
            _openParam.TimeLimitDt = limitDt;
            _songDetail.StartLetsPlayCountdown();
        }
    }

    public void OnIDRoomTeamBreakPreAutoGoLive() => _songDetail.OnIDRoomTeamBreakPreAutoGoLive();

    private void SaveForGroup(int consumeBoost)
    {
        SaveModelDataMulti(consumeBoost);
        SaveModelDataShare();
    }

    private async Task GoLiveIDRoomAsync()
    {
        var consumeBoost = _songDetail.OnGoLiveIDRoomOrLetsPlay();
        _liveStartCover.ShowIDRoomWait(false);
        _liveStartCover.LockScreen(true);

        // Whoever let the time run out has confirmed nothing here, and may only have watched the live before.
        Context.Terms = Context.Terms.Anew();
        if (await SongRequests.FetchUnknownDeckAsync(_songId, _inputGuard, HomeToken) && await PrepareGoLiveValues(consumeBoost, isSolo: false, isScoreRankingMode: false))
        {
            await StartLiveMatchingAsync(consumeBoost, isBuyBoost: false);
        }
        else
        {
            // The others play without this player.
            _liveStartCover.LockScreen(false);
            HomeRoom.ReturnToSquare();
        }
    }

    private async Task<bool> OnIDRoomFinalCheckConfirmedAsync()
    {
        if (IsInIDRoom)
        {
            using var guard = _inputGuard.Auto();
            if (await HomeWebSocket.I.Send(new HSTnSongLivePrep.HSWSTnSongLivePrepReq()).WaitAsync(LeaveToken) != ResultCode.Success)
            {
                return false;
            }
        }

        _liveStartCover.ShowIDRoomWait(true);
        OnIDRoomFinalCheckConfirmed?.Invoke();
        return true;
    }

    private void OnIDRoomCountdownTimeOverInternal()
    {
        _liveStartCover.ShowIDRoomWait(true);
        OnIDRoomCountdownTimeOver?.Invoke();
    }

    private Task<bool> OnLetsPlayHostCreateGroupAsync(int consumeBoost) => CloseOnSuccessAsync(CreateGroupAsync(), () => SaveForGroup(consumeBoost));

    private async Task<bool> CreateGroupAsync() =>
        await HomeRoom.RejoinOthersAsync() && await TeamManager.I.HsLetsPlayGroupCreateAsync(_songId, _header.VocalIndex, LeaveToken);

    private Task<bool> OnLetsPlayMemberCheckConfirmedAsync(int consumeBoost) =>
        CloseOnSuccessAsync(TeamManager.I.HsLetsPlayGroupPrepEndAsync(TeamManager.I.LetsPlayGroupIndex), () =>
        {
            SaveForGroup(consumeBoost);
            OnLetsPlayMemberCheckConfirmed?.Invoke();
        });

    /// <summary>Guards the screen while a request to the room runs. When it is accepted the home takes over.</summary>
    private async Task<bool> CloseOnSuccessAsync(Task<bool> request, Action? beforeClosing = null)
    {
        using var guard = _inputGuard.Auto();
        if (!await request)
        {
            return false;
        }

        beforeClosing?.Invoke();
        CloseAsObservable().Subscribe();
        return true;
    }
}
