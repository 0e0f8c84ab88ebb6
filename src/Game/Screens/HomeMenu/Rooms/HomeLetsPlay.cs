/*
 * Sets up the home's side of a Lets Play group and handles what the host does with it. Init
 * connects the footer's buttons and TeamManager's events to the handlers here and in the member's
 * part of the class. A host creates a group, is marked prepared and ends the offer by button or
 * when the group is full; one whose group already exists may join through a dialog and then
 * follows the member's way. Both ways share Sequence, whose order the guards rely on.
 */
using R3;
using Tempolane.Engine;
using LetsPlaySongSeq = Vay.ZRNHomeMenuController.LetsPlaySongSeq;

namespace Vay;

/// <summary>The home's part in a Lets Play group, for its host and for a member.</summary>
/// <param name="onPreToInGame">Runs when the group's live begins.</param>
internal sealed partial class HomeLetsPlay(HomeParts parts, ZRNLetsPlayFooter footer, ZRNLetsPlayCreateExistDialog createExistDialogTemplate, Action onPreToInGame)
{
    /// <summary>
    /// In milliseconds; the time spent closing screens counts towards it.
    /// </summary>
    private const int LetsPlayReadyToGoLiveCountdown = 3000;

    private ZRNLetsPlayCreateExistDialog? _letsPlayCreateExistDialog;
    /// <summary>
    /// 0 while no offer end has been accepted; otherwise the deadline that the countdown and its
    /// watcher use.
    /// </summary>
    private long _letsPlayCountdownLimitDt;
    private readonly Lifespan _letsPlayMemberEntry = new(parts.Home);

    /// <summary>A member's way from joining to the open preparation; later steps wait for it.</summary>
    private Task _letsPlayMemberEntryTask = Task.CompletedTask;

    public LetsPlaySongSeq Sequence { get; set; }

    public void Init()
    {
        footer.Init();
        // The group index is read when the button is pressed, not when Init runs, so it belongs to
        // the group of that moment.
        footer.OnHostLeaveGroupDecide = () => LetsPlayHostLeaveGroupAsync(TeamManager.I.LetsPlayGroupIndex).Forget("Giving the group up");
        footer.OnHostStartDecide = () => LetsPlayHostConfirmStartAsync(TeamManager.I.LetsPlayGroupIndex).Forget("Ending the offer");
        var (home, team) = (parts.Home, TeamManager.I);
        team.GroupCreated.Subscribe(group => OnLetsPlayHostCreatedGroupAsync(group).Forget("Opening the group")).AddTo(home);
        team.GroupExists.Subscribe(_ => OnLetsPlayHostCreateExistGroup()).AddTo(home);
        team.GroupOfferEnded.Subscribe(offer => OnLetsPlayPlayerOfferEndAsync(offer.Index, offer.LimitDt).Forget("The end of the offer")).AddTo(home);
        team.GroupReady.Subscribe(_ => OnLetsPlayReadyToGoLiveAsync().Forget("The group's way to its live")).AddTo(home);
        // The filter looks at Sequence when the event arrives. From AllPrepFinish on, losing the
        // group no longer resets anything or closes screens.
        team.GroupEnded.Where(_ => Sequence < LetsPlaySongSeq.AllPrepFinish).Subscribe(OnGroupEnded).AddTo(home);
        // Without an own group the count is 0.
        home.Follow(() => team.OwnGroup?.PlayerIdList.Count ?? 0, CountPlayers);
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
        // Normally leads from Idle to PrepFinish; if the offer ended during the request, OfferEnd
        // becomes PrepFinishOfferEnd instead.
        MarkLetsPlayPrepared();
        footer.Show();
    }

    public Task LetsPlayHostLeaveGroupAsync(int liveGroupIndex) => TeamManager.I.HsLetsPlayGroupLeaveAsync(liveGroupIndex);

    public async Task LetsPlayHostConfirmStartAsync(int liveGroupIndex)
    {
        // A refused request leaves the footer in place, so the host can press start again.
        if (await GuardedAsync(TeamManager.I.HsLetsPlayGroupOfferEndAsync(liveGroupIndex, parts.Home.DestroyToken)))
        {
            footer.Hide();
        }
    }

    public void OnLetsPlayHostCreateExistGroup()
    {
        // A repeated event while the dialog is open changes nothing.
        if (!_letsPlayCreateExistDialog.IsAlive())
        {
            _letsPlayCreateExistDialog = NewDialogManager.I.OpenDialogOverlay(createExistDialogTemplate, parts.Home.Object).EndWith(TeamManager.I.Stay.Token);
            _letsPlayCreateExistDialog.OnClickJoinButton = () => OnLetsPlayHostCreateExistGroupEntryAsync().Forget("Joining the group");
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
            // The entry closes and opens screens itself, so it starts only after the dialog has
            // gone.
            await dialog.AwaitClosedAsync(parts.Home.DestroyToken);
            await OnLetsPlayMemberEntryForMemberSelfAsync(dialog.LiveGroupIndex);
        }
    }

    /// <summary>
    /// Blocks input until the answer is there, and releases it even when the request throws. If the
    /// home was destroyed meanwhile it throws too, so callers do not go on to touch the footer.
    /// </summary>
    private async Task<bool> GuardedAsync(Task<bool> request)
    {
        using var guard = parts.InputGuard.Auto();
        var isAccepted = await request;
        parts.Home.DestroyToken.ThrowIfCancellationRequested();
        return isAccepted;
    }

    /// <summary>A full group begins by itself.</summary>
    private void CountPlayers(int count)
    {
        footer.UpdateWaitingPlayersCount(count);
        // Each player's home counts, but only the host's sends the request.
        if (count == TeamManager.LetsPlayGroupMaxPlayer && TeamManager.I.LetsPlayRole == TeamManager.RoomRole.Host)
        {
            LetsPlayHostConfirmStartAsync(TeamManager.I.LetsPlayGroupIndex).Forget("Starting the full group");
        }
    }

    /// <summary>
    /// The OfferEnd arm stands first so that the ended offer is not forgotten. Anything else up to
    /// PrepFinish becomes PrepFinish, and later states stay, so a late confirmation cannot turn
    /// AllPrepFinish back.
    /// </summary>
    private void MarkLetsPlayPrepared() => Sequence = Sequence switch
    {
        LetsPlaySongSeq.OfferEnd => LetsPlaySongSeq.PrepFinishOfferEnd,
        <= LetsPlaySongSeq.PrepFinish => LetsPlaySongSeq.PrepFinish,
        var later => later,
    };

    public void CancelLetsPlayMemberEntryTokenSource() => _letsPlayMemberEntry.End();
}
