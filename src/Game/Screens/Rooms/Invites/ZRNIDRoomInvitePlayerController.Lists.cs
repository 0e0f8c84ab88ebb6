using HSPlayerOnlineStatus;
using PBAApiProfileMiniList;
using PBAApiProfileMiniListEncount;
using PBCommon;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.Network;
using static Vay.ZRNIDRoomInvitePlayerList;

namespace Vay;

// Fetching the rows. Null stands for a failed fetch.
public sealed partial class ZRNIDRoomInvitePlayerController
{
    private const int DefaultProfileMiniRequestLimit = 10;

    private List<long>? _mutualFollowList;
    private int _mutualFollowRequestOffset;
    private bool _isLoadingMore;

    /// <summary>Counts the lists asked for, so that a late answer does not land on another tab.</summary>
    private int _listVersion;

    private static int ProfileMiniRequestLimit =>
        MasterManager.CommonIntInfoMaster.GetValue("PROFILE_MINI_PLAYER_ID_LIST_MAX") is > 0 and var limit ? limit : DefaultProfileMiniRequestLimit;

    private static List<InfoModel> RowsOf(IEnumerable<ProfileInfoMini> profiles) =>
        [.. profiles.Select(profile => new InfoModel { PlayerId = profile.PlayerId, PlayerName = profile.PlayerName, AvatarInfo = profile.AvatarInfo, LastLoginDt = profile.LastLoginDt })];

    private static List<InfoModel> RoomInvites() =>
        [.. TeamManager.I.InvitesID.Select(invite => new InfoModel { PlayerId = invite.PlayerId, PlayerName = invite.PlayerName, AvatarInfo = invite.AvatarInfo, TeamNo = invite.TeamNo })];

    private static List<InfoModel> GroupInvites() =>
    [
        .. TeamManager.I.InvitesLetsPlay.Where(invite => TeamManager.I.GetLetsPlayGroup(invite.LiveGroupIndex) != null).Select(invite => new InfoModel
        {
            PlayerId = invite.PlayerId,
            PlayerName = TeamManager.I.GetTeamPlayerName(invite.PlayerId),
            AvatarInfo = TeamManager.I.GetTeamPlayerAvatar(invite.PlayerId),
            LiveGroupIndex = invite.LiveGroupIndex,
        }),
    ];

    private async Task<List<InfoModel>?> GetRecentPlayPlayerList() =>
        await GameHttp.I.Send(new PBAApiProfileMiniListEncountReq(), cancellationToken: DestroyToken) is { Succeeded: true } result ? RowsOf(result.Resp!.PiMiniList) : null;

    private async Task SetupListAsync(Mode mode)
    {
        var version = ++_listVersion;
        (_mode, _mutualFollowRequestOffset) = (mode, 0);
        _inviteButton.Interactable = false;
        _playerList.SetEmpty();
        RefreshMoreButton();
        var rows = await GetListAsync(mode, isFirstPage: true);
        if (version != _listVersion)
        {
            return;
        }

        if (rows == null)
        {
            Close();
        }
        else
        {
            _playerList.SetDatas(rows, _view, mode);
            RefreshMoreButton();
        }
    }

    private async Task LoadMoreMutualFollowListAsync()
    {
        if (_isLoadingMore || _mutualFollowRequestOffset == 0)
        {
            return;
        }

        var version = _listVersion;
        _isLoadingMore = true;
        var rows = await GetListAsync(Mode.MutualFollow, isFirstPage: false);
        if (version == _listVersion && rows != null)
        {
            _playerList.AddDatas(rows);
            RefreshMoreButton();
        }

        _isLoadingMore = false;
    }

    private void RefreshMoreButton() => _moreButton.SetActive(_mutualFollowRequestOffset > 0 && _mutualFollowRequestOffset < _mutualFollowList!.Count);

    private async Task<List<InfoModel>?> GetListAsync(Mode mode, bool isFirstPage)
    {
        var rows = mode switch
        {
            Mode.MutualFollow => !isFirstPage || await UpdateMutualFollowList() ? await GetMutualFollowPlayerList() : null,
            Mode.InviteIDRoom => RoomInvites(),
            Mode.InviteLetsPlay => GroupInvites(),
            _ => await GetRecentPlayPlayerList(),
        };
        return rows != null && await GetPlayerOnlineStatus(rows) ? rows : null;
    }

    private async Task<bool> UpdateMutualFollowList()
    {
        var update = await GameInstance.Instance!.UpdateFollowListAsync(DestroyToken);
        if (update == GameInstance.UpdateResult.Success || _mutualFollowList == null)
        {
            _mutualFollowList = [.. PlayerController.Player.PlayerInfoUseCase.FollowList
                .Where(follow => follow.IsBilaterallyFollow).OrderByDescending(follow => follow.IsFavorite).Select(follow => follow.PlayerId)];
        }

        return update != GameInstance.UpdateResult.Failed;
    }

    private async Task<List<InfoModel>?> GetMutualFollowPlayerList()
    {
        var (offset, version) = (_mutualFollowRequestOffset, _listVersion);
        var request = new PBAApiProfileMiniListReq { PlayerIdList = { _mutualFollowList!.Skip(offset).Take(ProfileMiniRequestLimit) } };
        if (request.PlayerIdList.Count == 0)
        {
            return [];
        }

        var result = await GameHttp.I.Send(request, [(int)ProfileMiniListResult.ErrListCntOver], DestroyToken);
        if (!result.Succeeded || version != _listVersion)
        {
            return null;
        }

        if (result.Resp!.ProfileMiniListResult == ProfileMiniListResult.ErrListCntOver)
        {
            RoomDialogs.OpenById("TXT_UI@IDRoom_Invitation_ErrorProfileGet_ListCntOver");
            return null;
        }

        _mutualFollowRequestOffset = offset + request.PlayerIdList.Count;
        return RowsOf(result.Resp.PiMiniList);
    }

    /// <summary>A player whom the answer leaves out counts as offline.</summary>
    private async Task<bool> GetPlayerOnlineStatus(List<InfoModel> rows)
    {
        if (rows.Count == 0)
        {
            return true;
        }

        using var guard = _inputGuard.Auto();
        var result = await HomeWebSocket.I.Send(new HSWSPlayerOnlineStatusReq { PlayerIdList = { rows.Select(row => row.PlayerId) } }, cancellationToken: DestroyToken);
        rows.ForEach(row => row.OnlineStatus =
            result.Resp?.PlayerOnlineStatusInfoList.FirstOrDefault(status => status.PlayerId == row.PlayerId)?.PlayerOnlineStatus ?? PlayerOnlineStatus.PosOffline);
        return result.Succeeded;
    }
}
