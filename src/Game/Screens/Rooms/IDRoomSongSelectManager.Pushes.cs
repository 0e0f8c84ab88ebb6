/*
 * Takes the home server's pushes about the song choice and turns them into member states,
 * proposals and events. Each handler goes through InRoom with the push's team id; inside, it
 * updates the shared state or raises one of the subjects. RegisterSocketPushEvents has to be
 * called before any push can be handled, and its list of handlers must stay the same as the one in
 * UnregisterSocketPushEvents.
 */
using HSTnSongLivePrep;
using HSTnSongPrep;
using HSTnSongPrepCancel;
using HSTnSongSelect;
using HSTnSongSelectConfirm;
using PBCommonTeam;
using R3;
using Vay.Network;

namespace Vay;

// What the home server tells of the room's song choice. News of another room is ignored.
public sealed partial class IDRoomSongSelectManager
{
    public void RegisterSocketPushEvents()
    {
        // Taking the handlers off first lets this be called again on the same socket, as each
        // successful HomeServer.PrepareAsync does, without a push being handled twice.
        UnregisterSocketPushEvents();
        if (!HomeWebSocket.Exists)
        {
            return;
        }

        var socket = HomeWebSocket.I;
        socket.OnHSWSTnSongPrepPush += OnPushTnSongPrep;
        socket.OnHSWSTnSongPrepCancelPush += OnPushTnSongPrepCancel;
        socket.OnHSWSTnSongSelectPush += OnPushTnSongSelect;
        socket.OnHSWSTnSongSelectConfirmStartPush += OnPushHsTnSongSelectConfirmStart;
        socket.OnHSWSTnSongSelectConfirmPush += OnPushHsTnSongSelectConfirm;
        socket.OnHSWSTnSongSelectFinishPush += OnPushTnSongSelectFinish;
        socket.OnHSWSTnSongLivePrepPush += OnPushTnSongLivePrep;
        socket.OnHSWSTnSongLivePrepFinishPush += OnPushTnSongLivePrepFinish;
    }

    public void UnregisterSocketPushEvents()
    {
        if (!HomeWebSocket.Exists)
        {
            return;
        }

        var socket = HomeWebSocket.I;
        socket.OnHSWSTnSongPrepPush -= OnPushTnSongPrep;
        socket.OnHSWSTnSongPrepCancelPush -= OnPushTnSongPrepCancel;
        socket.OnHSWSTnSongSelectPush -= OnPushTnSongSelect;
        socket.OnHSWSTnSongSelectConfirmStartPush -= OnPushHsTnSongSelectConfirmStart;
        socket.OnHSWSTnSongSelectConfirmPush -= OnPushHsTnSongSelectConfirm;
        socket.OnHSWSTnSongSelectFinishPush -= OnPushTnSongSelectFinish;
        socket.OnHSWSTnSongLivePrepPush -= OnPushTnSongLivePrep;
        socket.OnHSWSTnSongLivePrepFinishPush -= OnPushTnSongLivePrepFinish;
    }

    /// <summary>
    /// Without a TeamManager the handler isn't run at all, which is why the handlers use
    /// TeamManager.I inside it without a check.
    /// </summary>
    private static void InRoom(long teamId, Action handle) => TeamManager.I?.InRoom(teamId, handle);

    private static void UpdateStatus(long teamId, long playerId, TeamPlayerStatus status) => InRoom(teamId, () => TeamManager.I.SetTeamPlayerStatus(playerId, status));

    private void OnPushTnSongPrep(HSWSTnSongPrepPush push) => UpdateStatus(push.TeamId, push.PlayerId, push.TeamPlayerStatus);

    private void OnPushTnSongPrepCancel(HSWSTnSongPrepCancelPush push) => UpdateStatus(push.TeamId, push.PlayerId, push.TeamPlayerStatus);

    private void OnPushTnSongLivePrep(HSWSTnSongLivePrepPush push) => UpdateStatus(push.TeamId, push.PlayerId, push.TeamPlayerStatus);

    private void OnPushTnSongSelect(HSWSTnSongSelectPush push) => InRoom(push.TeamId, () =>
    {
        var at = GetIndexOfSongSelect(push.PlayerId);
        if (at >= 0)
        {
            // Replacing in place keeps the order of the first proposals. It also puts the server's
            // push over the entry that RememberOwnChoice made when the answer came first.
            SongSelects[at] = push;
        }
        else
        {
            SongSelects.Add(push);
        }

        TeamManager.I.SetTeamPlayerStatus(push.PlayerId, push.TeamPlayerStatus);
    });

    private void OnPushHsTnSongSelectConfirmStart(HSWSTnSongSelectConfirmStartPush push) => InRoom(push.TeamId, () =>
    {
        if (TeamManager.I.IsTeamLeader(PlayerController.PlayerId))
        {
            SongsComplete.OnNext(Unit.Default);
        }
    });

    private void OnPushHsTnSongSelectConfirm(HSWSTnSongSelectConfirmPush push) => InRoom(push.TeamId, () =>
    {
        TeamManager.I.SetTeamPlayerStatus(push.PlayerId, push.TeamPlayerStatus);
        // The state is set for either answer; a refusal also drops the proposal. If
        // HsSongSelectConfirmAsync has already removed it, RemoveSongSelect finds nothing and just
        // returns false.
        if (!push.IsConfirmOk)
        {
            RemoveSongSelect(push.PlayerId);
        }
    });

    private void OnPushTnSongSelectFinish(HSWSTnSongSelectFinishPush push) => InRoom(push.TeamId, () =>
    {
        // The stay ends before the event goes out, so that subscribers to SongDrawn already find
        // it over.
        TeamManager.I.EndStay();
        SongDrawn.OnNext(push);
    });

    private void OnPushTnSongLivePrepFinish(HSWSTnSongLivePrepFinishPush push) => InRoom(push.TeamId, () =>
    {
        // Stored first, because OnNext calls the subscribers and they may read the group id.
        VolatileContext.Instance.LiveGroupId = push.LiveGroupId;
        LiveReady.OnNext(Unit.Default);
    });
}
