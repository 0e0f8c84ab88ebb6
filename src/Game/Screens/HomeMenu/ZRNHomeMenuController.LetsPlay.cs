/*
 * Hands the events of a Lets Play group to HomeLetsPlay, seen from its host, a member or another
 * player. The helper is created at first use from the shared Parts, the footer and a dialog
 * template. It keeps the sequence that the back key, the locks and the home's front also read.
 * Methods that return a task pass on the helper's own, so a caller can await it and sees its
 * exceptions.
 */
using Tempolane.Engine;

namespace Vay;

// A Lets Play group, as the room's news and the other screens speak of it.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private ZRNLetsPlayFooter _letsPlayFooter;
    [FromScene] private ZRNLetsPlayCreateExistDialog _letsPlayCreateExistDialogTemplate;

    /// <summary>
    /// The state lives in the helper: a write here, as in SetSceneSequenceToIdle, changes what the
    /// helper itself sees, and the first access creates it.
    /// </summary>
    private LetsPlaySongSeq _letsPlaySongSequence { get => LetsPlay.Sequence; set => LetsPlay.Sequence = value; }

    /// <summary>
    /// OnPreToInGame goes along as a callback. Calling it moves the home, room and Lets Play
    /// sequences to ToInGame together.
    /// </summary>
    private HomeLetsPlay LetsPlay => field ??= new HomeLetsPlay(Parts, _letsPlayFooter, _letsPlayCreateExistDialogTemplate, OnPreToInGame);

    public Task OnLetsPlayHostCreatedGroupAsync(int liveGroupIndex) => LetsPlay.OnLetsPlayHostCreatedGroupAsync(liveGroupIndex);

    public Task LetsPlayHostLeaveGroupAsync(int liveGroupIndex) => LetsPlay.LetsPlayHostLeaveGroupAsync(liveGroupIndex);

    public Task LetsPlayHostConfirmStartAsync(int liveGroupIndex) => LetsPlay.LetsPlayHostConfirmStartAsync(liveGroupIndex);

    public void OnLetsPlayMemberEntryForHost(int waitingPlayerCount) => LetsPlay.OnLetsPlayMemberEntryForHost(waitingPlayerCount);

    public void OnLetsPlayMemberLeaveForHost(int waitingPlayerCount) => LetsPlay.OnLetsPlayMemberLeaveForHost(waitingPlayerCount);

    public void OnLetsPlayHostCreateExistGroup() => LetsPlay.OnLetsPlayHostCreateExistGroup();

    public Task OnLetsPlayHostCreateExistGroupEntryAsync() => LetsPlay.OnLetsPlayHostCreateExistGroupEntryAsync();

    public void LetsPlayGroupExistUpdateWaitingPlayersCount(int waitingPlayers) => LetsPlay.LetsPlayGroupExistUpdateWaitingPlayersCount(waitingPlayers);

    public Task OnLetsPlayMemberEntryForMemberSelfAsync(int liveGroupIndex) => LetsPlay.OnLetsPlayMemberEntryForMemberSelfAsync(liveGroupIndex);

    public Task OnLetsPlayPlayerOfferEndAsync(int liveGroupIndex, long limitDt) => LetsPlay.OnLetsPlayPlayerOfferEndAsync(liveGroupIndex, limitDt);

    public Task OnLetsPlayReadyToGoLiveAsync() => LetsPlay.OnLetsPlayReadyToGoLiveAsync();

    public void OnLetsPlayMemberLeaveForMemberSelf() => LetsPlay.OnLetsPlayMemberLeaveForMemberSelf();

    public void OnLetsPlayGroupDeleteForMember() => LetsPlay.OnLetsPlayGroupDeleteForMember();

    public void OnLetsPlayGroupDeleteForPlayer() => LetsPlay.OnLetsPlayGroupDeleteForPlayer();

    public void OnHomeServerDisconnectedForLetsPlay() => LetsPlay.OnHomeServerDisconnectedForLetsPlay();
}
