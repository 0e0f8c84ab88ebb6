using R3;
using Tempolane.Engine;
using LetsPlaySongSeq = Vay.ZRNHomeMenuController.LetsPlaySongSeq;

namespace Vay;

/// <summary>The home's part in a Lets Play group, for its host and for a member.</summary>
/// <param name="onPreToInGame">Runs when the group's live begins.</param>
internal sealed partial class HomeLetsPlay(HomeParts parts, ZRNLetsPlayFooter footer, ZRNLetsPlayCreateExistDialog createExistDialogTemplate, Action onPreToInGame)
{
    private const int LetsPlayReadyToGoLiveCountdown = 3000;

    private ZRNLetsPlayCreateExistDialog? _letsPlayCreateExistDialog;
    private long _letsPlayCountdownLimitDt;
    private readonly Lifespan _letsPlayMemberEntry = new(parts.Home);

    /// <summary>A member's way from joining to the open preparation; later steps wait for it.</summary>
    private Task _letsPlayMemberEntryTask = Task.CompletedTask;

    public LetsPlaySongSeq Sequence { get; set; }

    public void Init()
    {
        footer.Init();
        footer.OnHostLeaveGroupDecide = () => LetsPlayHostLeaveGroupAsync(TeamManager.I.LetsPlayGroupIndex).Forget("Giving the group up");
        footer.OnHostStartDecide = () => LetsPlayHostConfirmStartAsync(TeamManager.I.LetsPlayGroupIndex).Forget("Ending the offer");
    }

    /// <summary>The host is prepared as soon as the group exists.</summary>
    public async Task OnLetsPlayHostCreatedGroupAsync(int liveGroupIndex)
    {
        if (!await GuardedAsync(TeamManager.I.HsLetsPlayGroupPrepEndAsync(liveGroupIndex)))
        {
            // The group would lock the home without any way out of it.
            await LetsPlayHostLeaveGroupAsync(liveGroupIndex);
            return;
        }

        SongAvailability.FetchAhead(TeamManager.I.GetLetsPlayGroup(liveGroupIndex)?.SongInfoId ?? 0);
        MarkLetsPlayPrepared();
        CountPlayersOfOwnGroup();
        footer.Show();
    }

    public Task LetsPlayHostLeaveGroupAsync(int liveGroupIndex) => TeamManager.I.HsLetsPlayGroupLeaveAsync(liveGroupIndex);

    public async Task LetsPlayHostConfirmStartAsync(int liveGroupIndex)
    {
        if (await GuardedAsync(TeamManager.I.HsLetsPlayGroupOfferEndAsync(liveGroupIndex, parts.Home.DestroyToken)))
        {
            footer.Hide();
        }
    }

    public void OnLetsPlayMemberEntryForHost(int waitingPlayerCount) => footer.UpdateWaitingPlayersCount(waitingPlayerCount);

    public void OnLetsPlayMemberLeaveForHost(int waitingPlayerCount) => footer.UpdateWaitingPlayersCount(waitingPlayerCount);

    public void OnLetsPlayHostCreateExistGroup()
    {
        if (!_letsPlayCreateExistDialog.IsAlive())
        {
            _letsPlayCreateExistDialog = NewDialogManager.I.OpenDialogOverlay(createExistDialogTemplate, parts.Home.Object).EndWith(TeamManager.I.Stay.Token);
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
            await dialog.AwaitClosedAsync(parts.Home.DestroyToken);
            await OnLetsPlayMemberEntryForMemberSelfAsync(dialog.LiveGroupIndex);
        }
    }

    public void LetsPlayGroupExistUpdateWaitingPlayersCount(int waitingPlayers)
    {
        _letsPlayCreateExistDialog.Alive()?.UpdateWaitingPlayersCount(waitingPlayers);
        if (Sequence == LetsPlaySongSeq.PrepFinish)
        {
            CountPlayersOfOwnGroup();
        }
    }

    /// <summary>The player is out of the group, by whatever way. One that is on its way into the live does without it.</summary>
    public void OnLetsPlayGroupDeleteForPlayer()
    {
        if (Sequence < LetsPlaySongSeq.AllPrepFinish)
        {
            (Sequence, _letsPlayCountdownLimitDt) = (LetsPlaySongSeq.Idle, 0);
            footer.Hide();
            CancelLetsPlayMemberEntryTokenSource();
        }
    }

    public void OnHomeServerDisconnectedForLetsPlay()
    {
        if (Sequence < LetsPlaySongSeq.AllPrepFinish)
        {
            Toast.Show(MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
            parts.Screens.ClosePartedSceneAsObservable().Subscribe();
        }
    }

    private async Task<bool> GuardedAsync(Task<bool> request)
    {
        using var guard = parts.InputGuard.Auto();
        var isAccepted = await request;
        parts.Home.DestroyToken.ThrowIfCancellationRequested();
        return isAccepted;
    }

    private void CountPlayersOfOwnGroup() => footer.UpdateWaitingPlayersCount(TeamManager.I.GetLetsPlayGroup(TeamManager.I.LetsPlayGroupIndex)?.PlayerIdList.Count ?? 1);

    private void MarkLetsPlayPrepared() => Sequence = Sequence switch
    {
        LetsPlaySongSeq.OfferEnd => LetsPlaySongSeq.PrepFinishOfferEnd,
        <= LetsPlaySongSeq.PrepFinish => LetsPlaySongSeq.PrepFinish,
        var later => later,
    };

    public void CancelLetsPlayMemberEntryTokenSource() => _letsPlayMemberEntry.End();
}
