using HSTeamEntry;
using HSTeamLeave;
using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupLeave;
using HSTfLiveGroupOfferEnd;
using HSTfLiveGroupPrepEnd;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// The requests about rooms and groups. A refusal has been shown to the player when they return.
public sealed partial class TeamManager
{
    /// <summary>In seconds.</summary>
    private const double LongestWaitForOwnGroup = 2;

    /// <summary>After these pauses, in seconds, the home goes on without a room.</summary>
    private static readonly double[] FreeRoomRetryPauses = [0.5, 1, 2];

    /// <summary>Enters an open room; null when nothing answered.</summary>
    public async Task<HSWSTeamEntryResp?> HsFreeRoomEntryAsync(CancellationToken cancellationToken, bool showDialog)
    {
        var liveRoomId = VolatileContext.Instance.LiveRoomId;
        VolatileContext.Instance.LiveRoomId = 0;
        var (entry, isRetry) = await HsTeamEntryAsync(InvalidIDTeamNo, liveRoomId, RoomRole.None, showDialog, cancellationToken);
        for (var retry = 0; isRetry && retry < FreeRoomRetryPauses.Length; retry++)
        {
            await Wait.Seconds(FreeRoomRetryPauses[retry], cancellationToken);
            await GameInstance.SendAPI_HomePrepAsync();
            (entry, isRetry) = await HsTeamEntryAsync(InvalidIDTeamNo, 0, RoomRole.None, showDialog, cancellationToken);
        }

        return entry;
    }

    public async Task<HSWSTeamEntryResp?> HsIDRoomEntryAsync(int teamNo, RoomRole role, CancellationToken cancellationToken)
    {
        var (entry, _) = await HsTeamEntryAsync(teamNo, 0, role, showDialog: true, cancellationToken);
        if (entry is { TeamEntryResult: TeamEntryResult.Success })
        {
            HideInviteNoticeAndClearAllInvites();
            IDRoomSongSelectManager.I?.ResetInfos();
            Header?.Show();
            Home?.HomeServerOnTeamEntry(entry);
        }
        else if (entry == null && !cancellationToken.IsCancellationRequested)
        {
            Toast.Show(MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
        }

        return entry;
    }

    public async Task<bool> HsTeamLeaveAsync(CancellationToken cancellationToken)
    {
        if (await SendAsync(new HSWSTeamLeaveReq(), [0], cancellationToken) == null)
        {
            return false;
        }

        ForgetTeam();
        return true;
    }

    /// <summary>The player is in no room any more, whether the server has said so or not.</summary>
    public void ForgetTeam()
    {
        if (IsSelfInIDRoom)
        {
            Header?.Hide();
        }

        ResetTeamInfo();
        IDRoomSongSelectManager.I?.ResetInfos();
        VolatileContext.Instance.LiveGroupId = 0;
        Home?.ResetAllPlayerStatusWindows();
    }

    /// <summary>The group itself arrives by push, which may follow the answer. The home must know of it before it comes to the front.</summary>
    public async Task<bool> HsLetsPlayGroupCreateAsync(int songId, int vocalIndex, CancellationToken cancellationToken)
    {
        var request = new HSWSTfLiveGroupCreateReq { LiveType = PBCommon.LiveType.Normal, SongInfoId = songId, VocalIndex = vocalIndex };
        var result = (await AskAsync(request, [2, 3, 4, 5], cancellationToken))?.TfLiveGroupCreateResult;
        if (result == TfLiveGroupCreateResult.ErrLiveGroupExist && Home is { } home)
        {
            home.OnLetsPlayHostCreateExistGroup();
            return false;
        }

        if (!await AcceptAsync("LiveGroupCreateResult", result, cancellationToken))
        {
            return false;
        }

        HideInviteNoticeAndClearAllInvites();
        var limit = GameTime.RealNow + LongestWaitForOwnGroup;
        await Wait.Until(() => IsSelfInLetsPlayGroup || GameTime.RealNow > limit, cancellationToken);
        return true;
    }

    public async Task<bool> HsLetsPlayGroupEntryAsync(int liveGroupIndex, CancellationToken cancellationToken)
    {
        var result = (await AskAsync(new HSWSTfLiveGroupEntryReq { LiveGroupIndex = liveGroupIndex }, [2, 3, 4], cancellationToken))?.TfLiveGroupEntryResult;
        if (!await AcceptAsync("LiveGroupEntryResult", result, cancellationToken))
        {
            if (result == TfLiveGroupEntryResult.ErrGroupNotfound)
            {
                RemoveInvitesLetsPlay(invite => invite.LiveGroupIndex == liveGroupIndex);
                Notice?.Hide();
            }

            return false;
        }

        (LetsPlayRole, LetsPlayGroupIndex) = (RoomRole.Member, liveGroupIndex);
        AddLetsPlayGroupPlayer(liveGroupIndex, PlayerController.PlayerId);
        HideInviteNoticeAndClearAllInvites();
        return true;
    }

    public async Task<bool> HsLetsPlayGroupLeaveAsync(int liveGroupIndex, CancellationToken cancellationToken)
    {
        var response = await SendAsync(new HSWSTfLiveGroupLeaveReq { LiveGroupIndex = liveGroupIndex }, [2, 3, 4], cancellationToken, IsStillIn);

        // The group may have ended in the meantime, and the player knows.
        return !cancellationToken.IsCancellationRequested && (!IsStillIn() || await AcceptAsync("LiveGroupLeaveResult", response?.TfLiveGroupLeaveResult, cancellationToken));

        bool IsStillIn() => IsSelfInSameLetsPlayGroup(liveGroupIndex);
    }

    public async Task<bool> HsLetsPlayGroupOfferEndAsync(int liveGroupIndex, CancellationToken cancellationToken)
    {
        var response = await AskAsync(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = liveGroupIndex }, [2], cancellationToken);
        return await AcceptAsync("LiveGroupOfferEndResult", response?.TfLiveGroupOfferEndResult, cancellationToken);
    }

    public async Task<bool> HsLetsPlayGroupPrepEndAsync(int liveGroupIndex, CancellationToken cancellationToken) =>
        await AskAsync(new HSWSTfLiveGroupPrepEndReq { LiveGroupIndex = liveGroupIndex }, null, cancellationToken) != null;

    /// <summary>The response if its result is a success or one of <paramref name="handled"/>; otherwise null.</summary>
    /// <param name="tellsFailure">Asked after the answer: whether the player still waits for something to come of it.</param>
    private static async Task<TResponse?> SendAsync<TResponse>(IHomeRequest<TResponse> request, int[]? handled, CancellationToken cancellationToken, Func<bool>? tellsFailure = null)
        where TResponse : class, Google.Protobuf.IMessage<TResponse>, new()
    {
        var result = await HomeWebSocket.I.Send(request, handled);
        if (cancellationToken.IsCancellationRequested)
        {
            return null;
        }

        if (tellsFailure?.Invoke() == true)
        {
            RoomDialogs.TellFailure(result.Code);
        }

        return result.Succeeded ? result.Resp : null;
    }

    /// <summary>The same for what a player has pressed, who reads when nothing comes of it.</summary>
    private static Task<TResponse?> AskAsync<TResponse>(IHomeRequest<TResponse> request, int[]? handled, CancellationToken cancellationToken)
        where TResponse : class, Google.Protobuf.IMessage<TResponse>, new() => SendAsync(request, handled, cancellationToken, static () => true);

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

    private async Task<(HSWSTeamEntryResp? Entry, bool IsRetryToNewFreeRoom)> HsTeamEntryAsync(
        int teamNo, long liveRoomId, RoomRole idRoomRole, bool showDialog, CancellationToken cancellationToken)
    {
        if (await SendAsync(new HSWSTeamEntryReq { TeamNo = teamNo, LiveRoomId = liveRoomId }, [0, 2, 3, 4, 5, 6, 7], cancellationToken) is not { } entry)
        {
            return (null, !cancellationToken.IsCancellationRequested);
        }

        var errorTextId = $"TXT_GEN@TeamEntryResult_{entry.TeamEntryResult}";
        switch (entry.TeamEntryResult)
        {
            case TeamEntryResult.Success:
                SetTeam(entry);
                IDRole = idRoomRole;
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
