using HSTeamEntry;
using HSTeamLeave;
using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupLeave;
using HSTfLiveGroupOfferEnd;
using HSTfLiveGroupPrepEnd;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// The requests about rooms and groups. A refusal has been shown to the player when they return.
public sealed partial class TeamManager
{
    /// <summary>After these pauses, in seconds, the home goes on without a room.</summary>
    private static readonly double[] FreeRoomRetryPauses = [0.5, 1, 2];

    /// <summary>Enters an open room; null when nothing answered, or when the player has entered a private room meanwhile.</summary>
    public async Task<HSWSTeamEntryResp?> HsFreeRoomEntryAsync(CancellationToken cancellationToken, bool showDialog)
    {
        Forget(GroupEnd.RoomLeft);
        var liveRoomId = VolatileContext.Instance.LiveRoomId;
        VolatileContext.Instance.LiveRoomId = 0;
        var (entry, isRetry) = await HsTeamEntryAsync(InvalidIDTeamNo, liveRoomId, RoomRole.None, showDialog, cancellationToken);
        for (var retry = 0; isRetry && retry < FreeRoomRetryPauses.Length; retry++)
        {
            await Wait.Seconds(FreeRoomRetryPauses[retry], cancellationToken);
            (entry, isRetry) = await HsTeamEntryAsync(InvalidIDTeamNo, 0, RoomRole.None, showDialog, cancellationToken, GameInstance.SendAPI_HomePrepAsync);
        }

        if (isRetry)
        {
            Toast.Show(MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
        }

        return entry;
    }

    /// <summary>Looks once, at the last known address and without a word, whether the server takes the player into an open room again.</summary>
    public async Task TryFreeRoomEntryAsync(CancellationToken cancellationToken)
    {
        if (await HsTeamEntryAsync(InvalidIDTeamNo, 0, RoomRole.None, showDialog: false, cancellationToken) is { Entry: null } && !IsSelfInIDRoom)
        {
            // By itself the socket would go on looking every second.
            await HomeWebSocket.I.Close("Nobody answers.", reconnected: false);
        }
    }

    public async Task<HSWSTeamEntryResp?> HsIDRoomEntryAsync(int teamNo, RoomRole role, CancellationToken cancellationToken)
    {
        var (entry, _) = await HsTeamEntryAsync(teamNo, 0, role, showDialog: true, cancellationToken);
        if (entry is { TeamEntryResult: TeamEntryResult.Success })
        {
            ResetInvites();
        }

        return entry;
    }

    /// <summary>The player is out at once, whatever the server answers: the entry into the next room or the end of the connection moves them there too.</summary>
    public async Task<bool> HsTeamLeaveAsync()
    {
        var leaving = SendAsync(new HSWSTeamLeaveReq(), [0]);
        ResetTeamInfo();
        IDRoomSongSelectManager.I?.ResetInfos();
        VolatileContext.Instance.LiveGroupId = 0;
        return await leaving != null;
    }

    /// <summary>The group itself arrives by push, which may follow the answer.</summary>
    public async Task<bool> HsLetsPlayGroupCreateAsync(int songId, int vocalIndex, CancellationToken cancellationToken)
    {
        var request = new HSWSTfLiveGroupCreateReq { LiveType = PBCommon.LiveType.Normal, SongInfoId = songId, VocalIndex = vocalIndex };
        var result = (await SendAsync(request, [2, 3, 4, 5], OnEntryFailed, CancellationToken.None))?.TfLiveGroupCreateResult;
        if (result == TfLiveGroupCreateResult.ErrLiveGroupExist)
        {
            GroupExists.OnNext(Unit.Default);
            return false;
        }

        if (!await AcceptAsync("LiveGroupCreateResult", result, cancellationToken))
        {
            return false;
        }

        ResetInvites();
        if (!IsSelfInLetsPlayGroup)
        {
            JoinGroup(RoomRole.Host, InvalidLetsPlayGroupIndex);
        }

        return true;
    }

    public async Task<bool> HsLetsPlayGroupEntryAsync(int liveGroupIndex, CancellationToken cancellationToken)
    {
        var result = (await SendAsync(new HSWSTfLiveGroupEntryReq { LiveGroupIndex = liveGroupIndex }, [2, 3, 4], OnEntryFailed, CancellationToken.None))?.TfLiveGroupEntryResult;
        if (!await AcceptAsync("LiveGroupEntryResult", result, cancellationToken))
        {
            if (result == TfLiveGroupEntryResult.ErrGroupNotfound)
            {
                RemoveInvitesLetsPlay(invite => invite.LiveGroupIndex == liveGroupIndex);
            }

            return false;
        }

        JoinGroup(RoomRole.Member, liveGroupIndex);
        AddLetsPlayGroupPlayer(liveGroupIndex, PlayerController.PlayerId);
        ResetInvites();
        return true;
    }

    /// <summary>The player is out at once. Where the server keeps them in, the end of the connection takes them out.</summary>
    public async Task HsLetsPlayGroupLeaveAsync(int liveGroupIndex)
    {
        if (!IsSelfInSameLetsPlayGroup(liveGroupIndex))
        {
            return;
        }

        var leaving = HomeWebSocket.I.Send(new HSWSTfLiveGroupLeaveReq { LiveGroupIndex = liveGroupIndex }, [2, 3, 4]);
        var self = PlayerController.PlayerId;
        OnPushTfLiveGroupLeave(new() { TeamId = TeamId, PlayerId = self, LiveGroupIndex = liveGroupIndex, IsLiveGroupDelete = IsLetsPlayLeader(liveGroupIndex, self) });
        var answer = await leaving;
        if (answer.Code != ResultCode.UnknownError && answer.Resp?.TfLiveGroupLeaveResult is not (TfLiveGroupLeaveResult.Success or TfLiveGroupLeaveResult.ErrGroupNotfound))
        {
            await LoseConnection();
        }
    }

    public async Task<bool> HsLetsPlayGroupOfferEndAsync(int liveGroupIndex, CancellationToken cancellationToken)
    {
        var response = await SendAsync(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = liveGroupIndex }, [2], TellFailure, Group.Token);
        return await AcceptAsync("LiveGroupOfferEndResult", response?.TfLiveGroupOfferEndResult, cancellationToken);
    }

    public async Task<bool> HsLetsPlayGroupPrepEndAsync(int liveGroupIndex) =>
        await SendAsync(new HSWSTfLiveGroupPrepEndReq { LiveGroupIndex = liveGroupIndex }, null, TellFailure, Group.Token) != null;

    /// <summary>The response if its result is a success or one of <paramref name="handled"/>; otherwise null.</summary>
    private static async Task<TResponse?> SendAsync<TResponse>(
        IHomeRequest<TResponse> request, int[]? handled, Func<ResultCode, Task>? onFailed = null, CancellationToken cancellationToken = default)
        where TResponse : class, Google.Protobuf.IMessage<TResponse>, new()
    {
        var result = await HomeWebSocket.I.Send(request, handled, cancellationToken);
        if (result.Succeeded)
        {
            return result.Resp;
        }

        await (onFailed?.Invoke(result.Code) ?? Task.CompletedTask);
        return null;
    }

    private static Task TellFailure(ResultCode code)
    {
        RoomDialogs.TellFailure(code);
        return Task.CompletedTask;
    }

    /// <summary>
    /// The player didn't get into a room or group. When no answer came, the server may see them there, so the attempt ends
    /// only with the connection: another one before that would go down with it.
    /// </summary>
    private static async Task OnEntryFailed(ResultCode code)
    {
        Toast.Show(MasterManager.GetText(code == ResultCode.ServerError ? "TXT_GEN@CommonResponseCode_ErrInvalid" : "TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
        if (code == ResultCode.TimeoutError)
        {
            await LoseConnection();
        }
    }

    /// <summary>The room is entered anew over another connection, as after any loss, and both sides agree again.</summary>
    private static Task LoseConnection() => HomeWebSocket.I.Close("The server may see the player elsewhere.", reconnected: true);

    /// <summary>True for a success. A refusal shows the text that is named after it.</summary>
    private static async Task<bool> AcceptAsync(string textPrefix, Enum? result, CancellationToken cancellationToken)
    {
        var isSuccess = result?.ToString() == nameof(TeamEntryResult.Success);
        if (result != null && !isSuccess)
        {
            await OpenErrorDialogAsync($"TXT_GEN@{textPrefix}_{result}", showDialog: true, cancellationToken);
        }

        return isSuccess;
    }

    private static Task OpenErrorDialogAsync(string messageTextId, bool showDialog, CancellationToken cancellationToken) =>
        showDialog ? RoomDialogs.OpenById(messageTextId).AwaitClosedAsync(cancellationToken) : Task.CompletedTask;

    /// <param name="prepare">Connects anew first. False when the player has heard that they go on without a room.</param>
    private async Task<(HSWSTeamEntryResp? Entry, bool IsRetryToNewFreeRoom)> HsTeamEntryAsync(
        int teamNo, long liveRoomId, RoomRole idRoomRole, bool showDialog, CancellationToken cancellationToken, Func<Task<bool>>? prepare = null)
    {
        // A player who is being led back to a square may enter a private room meanwhile, and stays there. Each entry has its own news.
        await Wait.Unless(() => _early == null, DestroyToken);
        List<(long TeamId, Action Handle)> early = _early = [];
        HSWSTeamEntryResp? answer;
        try
        {
            if (teamNo == InvalidIDTeamNo && (IsSelfInIDRoom || (prepare != null && !await prepare())))
            {
                return (null, false);
            }

            var request = new HSWSTeamEntryReq { TeamNo = teamNo, LiveRoomId = liveRoomId };
            answer = await SendAsync(request, [0, 2, 3, 4, 5, 6, 7], teamNo == InvalidIDTeamNo ? null : OnEntryFailed, CancellationToken.None);
        }
        finally
        {
            _early = null;
        }

        if (answer is not { } entry)
        {
            return (null, !cancellationToken.IsCancellationRequested);
        }

        var errorTextId = $"TXT_GEN@TeamEntryResult_{entry.TeamEntryResult}";
        switch (entry.TeamEntryResult)
        {
            case TeamEntryResult.Success:
                SetTeam(entry, idRoomRole);
                early.ForEach(news => InRoom(news.TeamId, news.Handle));
                break;
            case TeamEntryResult.ErrTeamNo or TeamEntryResult.ErrLiveSpan:
                OpenErrorDialogAsync(errorTextId, showDialog, cancellationToken).Forget("A refused room");
                break;
            case not TeamEntryResult.ErrInvalid:
                await OpenErrorDialogAsync(errorTextId, showDialog, cancellationToken);
                return (entry, true);
        }

        return (entry, false);
    }
}
