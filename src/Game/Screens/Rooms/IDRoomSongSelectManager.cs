using HSTnSongSelect;
using HSTnSongSelectConfirm;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Keeps the songs that the members of a private room propose, and the traffic about them.</summary>
public sealed partial class IDRoomSongSelectManager : Singleton<IDRoomSongSelectManager>
{
    /// <summary>The latest proposal of each member, in the order in which they first came.</summary>
    public List<HSWSTnSongSelectPush> SongSelects { get; } = [];

    /// <summary>Everybody has proposed a song, and the player, who leads the room, is asked whether to begin.</summary>
    public Subject<Unit> SongsComplete { get; } = new();

    public Subject<HSWSTnSongSelectFinishPush> SongDrawn { get; } = new();

    /// <summary>Everybody is prepared for the drawn song.</summary>
    public Subject<Unit> LiveReady { get; } = new();

    public void ResetInfos() => SongSelects.Clear();

    public HSWSTnSongSelectPush? GetSongSelect(long playerId) => SongSelects.Find(push => push.PlayerId == playerId);

    public int GetIndexOfSongSelect(long playerId) => SongSelects.FindIndex(push => push.PlayerId == playerId);

    /// <summary>The home asks in every frame.</summary>
    public bool IsSongSelected(long playerId)
    {
        foreach (var push in SongSelects)
        {
            if (push.PlayerId == playerId)
            {
                return true;
            }
        }

        return false;
    }

    public bool RemoveSongSelect(long playerId)
    {
        var at = SongSelects.FindLastIndex(push => push.PlayerId == playerId);
        if (at < 0)
        {
            return false;
        }

        SongSelects.RemoveAt(at);
        return true;
    }

    public void HsSongSelecting() => HomeWebSocket.I.Send(new HSTnSongPrep.HSWSTnSongPrepReq()).Forget("Telling the room of the song choice");

    public void HsSongSelectCancel() => HomeWebSocket.I.Send(new HSTnSongPrepCancel.HSWSTnSongPrepCancelReq()).Forget("Taking the song choice back");

    /// <summary>Proposes a song. False when the room does not take it; a reason that the player can mend is shown.</summary>
    public async Task<bool> HsSongSelectedAsync(bool isAutoSong, int songInfoId, int vocalIndex, CancellationToken cancellationToken)
    {
        var request = new HSWSTnSongSelectReq { SongInfoId = songInfoId, VocalIndex = vocalIndex, IsAutoSong = isAutoSong };
        var result = await HomeWebSocket.I.Send(request, [2, 3], cancellationToken);
        if (!result.Succeeded)
        {
            RoomDialogs.TellFailure(result.Code);
            return false;
        }

        switch (result.Resp.TnSongSelectResult)
        {
            case TnSongSelectResult.Success:
                RememberOwnChoice(request);
                return true;
            case TnSongSelectResult.ErrSongDtSpan:
                OpenErrorDialog("TXT_UI@IDRoom_SongSelect_ErrSongDtSpan");
                return false;
            case TnSongSelectResult.ErrSongNoOpen:
                OpenErrorDialog("TXT_UI@IDRoom_SongSelect_ErrSongNoOpen");
                return false;
            default:
                return false;
        }
    }

    /// <summary>The leader's last word on the proposals; none when the server doesn't answer.</summary>
    public async Task<bool?> HsSongSelectConfirmAsync(bool isConfirmOk, CancellationToken cancellationToken)
    {
        var result = await HomeWebSocket.I.Send(new HSWSTnSongSelectConfirmReq { IsConfirmOk = isConfirmOk }, [(int)TnSongSelectConfirmResult.ErrNoLeader], cancellationToken);
        if (!result.Succeeded)
        {
            RoomDialogs.TellFailure(result.Code);
            return result.Code == ResultCode.TimeoutError ? null : false;
        }

        if (result.Resp.TnSongSelectConfirmResult == TnSongSelectConfirmResult.ErrNoLeader)
        {
            OpenErrorDialog("TXT_UI@IDRoom_HostConfirm_ErrNoLeader");
        }

        if (result.Resp.TnSongSelectConfirmResult != TnSongSelectConfirmResult.Success)
        {
            return false;
        }

        if (!isConfirmOk)
        {
            RemoveSongSelect(PlayerController.PlayerId);
        }

        return true;
    }

    protected override void OnSingletonDestroyed() => UnregisterSocketPushEvents();

    /// <summary>The push with the choice may come after the answer. Until then the song select, which now closes, would take the choice back.</summary>
    private void RememberOwnChoice(HSWSTnSongSelectReq request)
    {
        if (!IsSongSelected(PlayerController.PlayerId))
        {
            SongSelects.Add(new()
            {
                TeamId = TeamManager.I.TeamId,
                PlayerId = PlayerController.PlayerId,
                SongInfoId = request.SongInfoId,
                VocalIndex = request.VocalIndex,
                IsAutoSong = request.IsAutoSong,
                TeamPlayerStatus = PBCommonTeam.TeamPlayerStatus.SongSelect,
            });
        }
    }

    private static void OpenErrorDialog(string messageTextId) => RoomDialogs.OpenById(messageTextId);
}
