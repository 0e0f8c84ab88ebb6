using R3;
using Tempolane.Engine;

namespace Vay;

// The home's part in a Lets Play group, for its host and for a member.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private ZRNLetsPlayFooter _letsPlayFooter;
    [FromScene] private ZRNLetsPlayCreateExistDialog _letsPlayCreateExistDialogTemplate;

    private ZRNLetsPlayCreateExistDialog? _letsPlayCreateExistDialog;
    private long _letsPlayCountdownLimitDt;
    private CancellationTokenSource? _letsPlayMemberEntryCts;

    /// <summary>A member's way from joining to the open preparation; later steps wait for it.</summary>
    private Task _letsPlayMemberEntryTask = Task.CompletedTask;

    public bool IsLetPlayMemberDeckEditPhaseCancelable => _letsPlaySongSequence < LetsPlaySongSeq.OfferEnd;

    /// <summary>The host is prepared as soon as the group exists.</summary>
    public async Task OnLetsPlayHostCreatedGroupAsync(int liveGroupIndex)
    {
        if (!await GuardedAsync(TeamManager.I.HsLetsPlayGroupPrepEndAsync(liveGroupIndex, _cancellationToken)))
        {
            await LetsPlayHostLeaveGroupAsync(liveGroupIndex);
            return;
        }

        MarkLetsPlayPrepared();
        _letsPlayFooter.UpdateWaitingPlayersCount(TeamManager.I.GetLetsPlayGroup(liveGroupIndex)?.PlayerIdList.Count ?? 1);
        _letsPlayFooter.Show();
        RefreshButtonsIfAllowed();
    }

    public async Task LetsPlayHostLeaveGroupAsync(int liveGroupIndex)
    {
        if (await GuardedAsync(TeamManager.I.HsLetsPlayGroupLeaveAsync(liveGroupIndex, _cancellationToken)))
        {
            EndLetsPlay();
            RefreshButtonsIfAllowed();
        }
    }

    public async Task LetsPlayHostConfirmStartAsync(int liveGroupIndex)
    {
        if (await GuardedAsync(TeamManager.I.HsLetsPlayGroupOfferEndAsync(liveGroupIndex, _cancellationToken)))
        {
            _letsPlayFooter.Hide();
        }
    }

    public void OnLetsPlayMemberEntryForHost(int waitingPlayerCount) => _letsPlayFooter.UpdateWaitingPlayersCount(waitingPlayerCount);

    public void OnLetsPlayMemberLeaveForHost(int waitingPlayerCount) => _letsPlayFooter.UpdateWaitingPlayersCount(waitingPlayerCount);

    public void OnLetsPlayHostCreateExistGroup()
    {
        if (!_letsPlayCreateExistDialog.IsAlive())
        {
            _letsPlayCreateExistDialog = NewDialogManager.I.OpenDialogOverlay(_letsPlayCreateExistDialogTemplate, Object);
            _letsPlayCreateExistDialog.Setup();
        }
    }

    public async Task OnLetsPlayHostCreateExistGroupEntryAsync()
    {
        if (_letsPlayCreateExistDialog.Alive() is not { } dialog)
        {
            return;
        }

        var hasJoined = await dialog.OnDecidedJoinAsync();
        dialog.Close();
        if (hasJoined)
        {
            await dialog.AwaitClosedAsync(_cancellationToken);
            await OnLetsPlayMemberEntryForMemberSelfAsync(dialog.LiveGroupIndex);
        }
    }

    public void LetsPlayGroupExistUpdateWaitingPlayersCount(int waitingPlayers) => _letsPlayCreateExistDialog.Alive()?.UpdateWaitingPlayersCount(waitingPlayers);

    public Task OnLetsPlayMemberEntryForMemberSelfAsync(int liveGroupIndex)
    {
        if (_letsPlaySongSequence > LetsPlaySongSeq.Idle || !TeamManager.I.IsSelfInSameLetsPlayGroup(liveGroupIndex))
        {
            return Task.CompletedTask;
        }

        _letsPlayMemberEntryCts ??= CancellationTokenSource.CreateLinkedTokenSource(_cancellationToken);
        _letsPlaySongSequence = LetsPlaySongSeq.Entry;
        return _letsPlayMemberEntryTask = LetsPlayMemberOpenDeckEditAsync(liveGroupIndex, _letsPlayMemberEntryCts.Token);
    }

    public async Task OnLetsPlayPlayerOfferEndAsync(int liveGroupIndex, long limitDt)
    {
        if (_letsPlayCountdownLimitDt != 0 || _letsPlaySongSequence >= LetsPlaySongSeq.AllPrepFinish)
        {
            return;
        }

        _letsPlayCountdownLimitDt = limitDt;
        if (TeamManager.I.LetsPlayRole == TeamManager.RoomRole.Member)
        {
            // The push can overtake a member's entry at any of its steps.
            await OnLetsPlayMemberEntryForMemberSelfAsync(liveGroupIndex);
            await _letsPlayMemberEntryTask;
        }

        if (!IsWaiting())
        {
            return;
        }

        if (_letsPlaySongSequence == LetsPlaySongSeq.DeckEdit)
        {
            _songSelectScene!.OnLetsPlayPlayerOfferEnd(limitDt);
        }

        _letsPlaySongSequence = _letsPlaySongSequence == LetsPlaySongSeq.PrepFinish ? LetsPlaySongSeq.PrepFinishOfferEnd : LetsPlaySongSeq.OfferEnd;
        InviteNotice?.StartLetsPlayCountdown(limitDt);
        RefreshButtonsIfAllowed();
        await GiveUpAfterAsync(limitDt, IsWaiting);

        bool IsWaiting() => _letsPlayCountdownLimitDt == limitDt && _letsPlaySongSequence < LetsPlaySongSeq.AllPrepFinish;
    }

    public async Task OnLetsPlayReadyToGoLiveAsync()
    {
        if (_letsPlaySongSequence >= LetsPlaySongSeq.AllPrepFinish)
        {
            return;
        }

        _letsPlaySongSequence = LetsPlaySongSeq.AllPrepFinish;
        CancelLetsPlayMemberEntryTokenSource();
        var countdown = Wait.Milliseconds(LetsPlayReadyToGoLiveCountdown, _cancellationToken);
        if (MenuState == ZRNGrandMenuEnum.SongSelect && _songSelectScene?.OnLetsPlayReadyToGoLive() is >= 0 and var boost)
        {
            VolatileContext.Instance.ConsumeBoostNum = boost;
        }

        if (SceneUtils.TryGetProfileScene(out var profile))
        {
            profile.OnCloseController = null;
            await Scenes.UnloadSubSceneAsync(profile);
        }

        await ClosePartedSceneAsObservable().LastOrDefaultAsync(cancellationToken: _cancellationToken);
        await countdown;
        await GoLiveLetsPlayAsync();
    }

    public void OnLetsPlayMemberLeaveForMemberSelf()
    {
        if (_letsPlaySongSequence is >= LetsPlaySongSeq.Entry and <= LetsPlaySongSeq.DeckEdit)
        {
            InviteNotice?.OnLetsPlayMemberJoinCancel();
        }

        EndLetsPlay();
    }

    public void OnLetsPlayGroupDeleteForMember()
    {
        if (_letsPlaySongSequence > LetsPlaySongSeq.Idle)
        {
            Toast.Show(MasterManager.GetText("TXT_GEN@LiveGroupEntryResult_ErrGroupNotfound"));
        }

        AbortLetsPlay();
    }

    public void OnLetsPlayGroupDeleteForPlayer() => EndLetsPlay();

    public void OnHomeServerDisconnectedForLetsPlay()
    {
        if (_letsPlaySongSequence < LetsPlaySongSeq.AllPrepFinish)
        {
            Toast.Show(MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
            AbortLetsPlay();
        }
    }

    private async Task<bool> GuardedAsync(Task<bool> request)
    {
        using var guard = _inputGuard.Auto();
        var isAccepted = await request;
        _cancellationToken.ThrowIfCancellationRequested();
        return isAccepted;
    }

    private async Task LetsPlayMemberOpenDeckEditAsync(int liveGroupIndex, CancellationToken cancellationToken)
    {
        await ClosePartedSceneAsObservable().LastOrDefaultAsync(cancellationToken: cancellationToken);
        if (TeamManager.I.GetLetsPlayGroup(liveGroupIndex) is not { } group)
        {
            return;
        }

        _letsPlaySongSequence = LetsPlaySongSeq.DeckEditOpening;
        var config = await ZRNSongSelectSceneController.GetSongConfigAsync(group.SongInfoId, _inputGuard, cancellationToken);
        await Wait.While(() => TransitionManager.LastTransition != null, cancellationToken);
        var openParam = new ZRNSongSelectSceneController.OpenParam
        {
            SongInfoId = group.SongInfoId,
            VocalIndex = group.VocalIndex,
            IsCardEditNg = ZRNCardDetailSceneController.CantEditCard.FROM_LETSPLAY,
        };
        await _mainMenu.OpenSongSelectAsync(ZRNSongSelectSceneController.ViewMode.LetsPlayMember, openParam, config);
        if (cancellationToken.IsCancellationRequested)
        {
            // The group ended while its preparation was opening.
            this.Alive()?.ClosePartedSceneAsObservable().Subscribe();
            return;
        }

        InviteNotice?.LetsPlayMemberJoin(TeamManager.I.GetTeamPlayerName(group.OwnerPlayerId));
        _letsPlaySongSequence = LetsPlaySongSeq.DeckEdit;
    }

    private void OnLetsPlayMemberCheckConfirmed()
    {
        MarkLetsPlayPrepared();
        if (_letsPlaySongSequence == LetsPlaySongSeq.PrepFinishOfferEnd)
        {
            InviteNotice?.StartLetsPlayCountdown(_letsPlayCountdownLimitDt);
        }
        else
        {
            InviteNotice?.OnLetsPlayMemberJoinPrepFinish();
        }
    }

    private void MarkLetsPlayPrepared() => _letsPlaySongSequence = _letsPlaySongSequence switch
    {
        LetsPlaySongSeq.OfferEnd => LetsPlaySongSeq.PrepFinishOfferEnd,
        <= LetsPlaySongSeq.PrepFinish => LetsPlaySongSeq.PrepFinish,
        var later => later,
    };

    private async Task GoLiveLetsPlayAsync()
    {
        _letsPlaySongSequence = LetsPlaySongSeq.StartingLive;
        var role = TeamManager.I.LetsPlayRole;
        LockChat();
        if (await Game.StartLiveMatchingAsync(VolatileContext.Instance.ConsumeBoostNum, isBuyBoostPoint: false, isAutoLive: false, _cancellationToken))
        {
            OnPreToInGame();
            Game.GotoLiveSceneAsync(_inputGuard, _cancellationToken, CountMission);
        }
        else if (this.IsAlive())
        {
            EndLetsPlay();
            InviteNotice?.Hide();
            CommonUI.Communicate?.SetButtonsInteractable(true);
            RefreshButtonsIfAllowed();
        }

        void CountMission()
        {
            if (role == TeamManager.RoomRole.Host)
            {
                ZRNMissionCountUp.SendAsobouCreate(1);
            }
            else if (role == TeamManager.RoomRole.Member)
            {
                ZRNMissionCountUp.SendAsobouEntry(1);
            }
        }
    }

    /// <summary>Ends the group from outside, and closes its preparation.</summary>
    private void AbortLetsPlay()
    {
        _songSelectScene?.AbortLetsPlayCancelConfirmDialog();
        EndLetsPlay();
        ClosePartedSceneAsObservable().Subscribe();
    }

    private void EndLetsPlay()
    {
        (_letsPlaySongSequence, _letsPlayCountdownLimitDt) = (LetsPlaySongSeq.Idle, 0);
        _letsPlayFooter.Hide();
        CancelLetsPlayMemberEntryTokenSource();
    }

    private void RefreshButtonsIfAllowed()
    {
        if (IsRefreshButtonInteractableOk)
        {
            RefreshMenuButtonsInteractable();
        }
    }

    private void CancelLetsPlayMemberEntryTokenSource()
    {
        _letsPlayMemberEntryCts?.Cancel();
        _letsPlayMemberEntryCts?.Dispose();
        _letsPlayMemberEntryCts = null;
    }
}
