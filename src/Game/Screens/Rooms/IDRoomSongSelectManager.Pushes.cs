using HSTnSongLivePrep;
using HSTnSongPrep;
using HSTnSongPrepCancel;
using HSTnSongSelect;
using HSTnSongSelectConfirm;
using PBCommonTeam;
using Vay.Network;

namespace Vay;

// What the home server tells of the room's song choice. News of another room is ignored.
public sealed partial class IDRoomSongSelectManager
{
    public void RegisterSocketPushEvents()
    {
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

    private static ZRNHomeMenuController? Home => SceneUtils.TryGetHomeMenuScene(out var home) ? home : null;

    private static bool IsOwnRoom(long teamId) => TeamManager.Exists && TeamManager.I.TeamId == teamId;

    private static void UpdateStatus(long teamId, long playerId, TeamPlayerStatus status)
    {
        if (IsOwnRoom(teamId))
        {
            TeamManager.I.SetTeamPlayerStatus(playerId, status);
            Home?.SetPlayerStatusWindow(playerId, status);
        }
    }

    private void OnPushTnSongPrep(HSWSTnSongPrepPush push) => UpdateStatus(push.TeamId, push.PlayerId, push.TeamPlayerStatus);

    private void OnPushTnSongPrepCancel(HSWSTnSongPrepCancelPush push) => UpdateStatus(push.TeamId, push.PlayerId, push.TeamPlayerStatus);

    private void OnPushTnSongLivePrep(HSWSTnSongLivePrepPush push) => UpdateStatus(push.TeamId, push.PlayerId, push.TeamPlayerStatus);

    private void OnPushTnSongSelect(HSWSTnSongSelectPush push)
    {
        if (!IsOwnRoom(push.TeamId))
        {
            return;
        }

        var at = GetIndexOfSongSelect(push.PlayerId);
        if (at >= 0)
        {
            SongSelects[at] = push;
        }
        else
        {
            SongSelects.Add(push);
        }

        UpdateStatus(push.TeamId, push.PlayerId, push.TeamPlayerStatus);
    }

    private void OnPushHsTnSongSelectConfirmStart(HSWSTnSongSelectConfirmStartPush push)
    {
        if (IsOwnRoom(push.TeamId) && TeamManager.I.IsTeamLeader(PlayerController.PlayerId))
        {
            Home?.OpenIDRoomFinalConfirmGoDialog();
        }
    }

    private void OnPushHsTnSongSelectConfirm(HSWSTnSongSelectConfirmPush push)
    {
        UpdateStatus(push.TeamId, push.PlayerId, push.TeamPlayerStatus);
        if (IsOwnRoom(push.TeamId) && !push.IsConfirmOk)
        {
            RemoveSongSelect(push.PlayerId);
        }
    }

    private void OnPushTnSongSelectFinish(HSWSTnSongSelectFinishPush push)
    {
        if (IsOwnRoom(push.TeamId))
        {
            Home?.OpenIDRoomSongLotDialog(push);
        }
    }

    private void OnPushTnSongLivePrepFinish(HSWSTnSongLivePrepFinishPush push)
    {
        if (IsOwnRoom(push.TeamId))
        {
            VolatileContext.Instance.LiveGroupId = push.LiveGroupId;
            Home?.GoLiveIDRoom();
        }
    }
}
