using PBAApiBlockProfileList;
using PBAApiFollowerProfileList;
using PBAApiFollowFavorite;
using PBAApiFollowProfileList;
using PBAApiFollowSortList;
using PBAApiPlayerSearch;
using PBAApiPlayerSearchRecommend;
using PBCommonFollow;
using PBCommonProfile;

namespace Vay;

// Fetches the rows, page by page. A null page means that nothing came.
public sealed partial class ZRNFriendPlayerList
{
    private const int NetworkListLimitCount = 50;

    private List<FollowSortInfo> _followInfoSortList = [];
    private bool _mayHaveMore;

    private int PageSize => MasterManager.CommonIntInfoMaster.Records.GetValueOrDefault(_type switch
    {
        Type.FollowList => "FOLLOW_PROFILE_PLAYER_ID_LIST_MAX",
        Type.FollowerList => "FOLLOWER_PROFILE_LIMIT_CNT_MAX",
        _ => "BLOCK_PROFILE_PLAYER_ID_LIST_MAX",
    })?.Value ?? NetworkListLimitCount;

    private async Task SetPlayerListAsync(bool isCalledOnOpenScreen)
    {
        try
        {
            if (isCalledOnOpenScreen)
            {
                _mayHaveMore = false;
                SetRows([]);
                _followInfoSortList = _type == Type.FollowList ? await GetFollowSortInfoListAsync() : [];
            }

            _followInfoSortList = PlayerOrder.Sort(_followInfoSortList, _sortType);
            if (await LoadPageAsync(0) is { } page)
            {
                SetRows(page);
            }
        }
        finally
        {
            RefreshBlankListObject();
            _backButtonEnable = true;
        }
    }

    private async Task LoadMoreAsync()
    {
        var shown = _datas.Count;
        if (_type == Type.PlayerSearch || _inputGuard.IsActive || await LoadPageAsync(shown) is not { Count: > 0 } page)
        {
            return;
        }

        SetRows(_datas.UnionBy(page, row => row.PlayerId));
        _scroller.JumpToDataIndex(_datas, shown - 1, scrollerOffset: 1, cellOffset: 1);
    }

    private async Task<IList<ProfileInfoFollow>?> LoadPageAsync(int offset)
    {
        var page = _type switch
        {
            Type.FollowList => await LoadFollowListAsync(offset),
            Type.FollowerList => await LoadFollowerListAsync(offset),
            Type.PlayerSearch => (await SocialApi.SendAsync(this, _inputGuard, new PBAApiPlayerSearchRecommendReq()))?.ProfileList,
            Type.BlockList => await LoadBlockListAsync(offset),
            _ => throw new InvalidOperationException($"未実装タイプ: {_type}"),
        };

        _mayHaveMore = _type != Type.PlayerSearch && page?.Count >= PageSize;
        return page;
    }

    private async Task<List<FollowSortInfo>> GetFollowSortInfoListAsync() => DebugSettingsAsset.IsOffline
        ? [.. OfflineProfiles.FollowRows().Select(row => new FollowSortInfo { PlayerId = row.PlayerId, PlayerName = row.PlayerName, FavoInfo = row.FavoInfo, IsFavorite = row.FollowInfo.IsFavorite })]
        : [.. (await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowSortListReq()))?.FollowSortInfoList ?? []];

    private async Task<IList<ProfileInfoFollow>?> LoadFollowListAsync(int offset)
    {
        var ids = _followInfoSortList.Skip(offset).Take(PageSize).Select(key => key.PlayerId).ToList();
        if (ids.Count == 0)
        {
            return null;
        }

        IEnumerable<ProfileInfoFollow>? profiles = DebugSettingsAsset.IsOffline ? OfflineProfiles.FollowRows()
            : await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowProfileListReq { PlayerIdList = { ids } }) is { FollowProfileListResult: FollowProfileListResult.Success } response
                ? response.FollowProfileList : null;
        return profiles == null ? null : ids.Select(id => profiles.FirstOrDefault(profile => profile.PlayerId == id)).OfType<ProfileInfoFollow>().ToList();
    }

    private async Task<IList<ProfileInfoFollow>?> LoadFollowerListAsync(int offset)
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowerProfileListReq { Offset = offset, LimitCnt = PageSize });
        return response?.FollowerProfileListResult == FollowerProfileListResult.Success ? response.FollowerProfileList : null;
    }

    private async Task<IList<ProfileInfoFollow>?> LoadBlockListAsync(int offset)
    {
        var ids = PlayerController.Player.PlayerInfoUseCase.BlockList.Skip(offset).Take(PageSize).ToList();
        var response = ids.Count == 0 ? null : await SocialApi.SendAsync(this, _inputGuard, new PBAApiBlockProfileListReq { PlayerIdList = { ids } });
        return response?.BlockProfileListResult == BlockProfileListResult.Success ? response.BlockProfileList : null;
    }

    private async Task OnClickSearchButton()
    {
        if (_searchInput.Text == "")
        {
            SocialApi.ShowMessage(this, null, "TXT_UI@PlayerSearch_ErrorDesc02");
            return;
        }

        var found = (await SocialApi.SendAsync(this, _inputGuard, new PBAApiPlayerSearchReq { SearchPlayerName = _searchInput.Text }))?.ProfileList;
        if (found?.Count == 0)
        {
            SocialApi.ShowMessage(this, null, "TXT_UI@PlayerSearch_ErrorDesc01");
        }
        else if (found != null)
        {
            SetRows(found);
            RefreshBlankListObject();
        }
    }

    private async Task OnToggleFavoriteAsync(int cellDataIndex, long playerId, bool isFavorite, Action onSuccess)
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowFavoriteReq { FollowPlayerId = playerId, IsFavorite = isFavorite }, 2, 3);
        if (response?.FollowFavoriteResult == FollowFavoriteResult.Success)
        {
            PlayerController.Player.PlayerInfoUseCase.ChangeIsFavorite(playerId, isFavorite);
            _datas.ElementAtOrDefault(cellDataIndex)?.FollowInfo?.IsFavorite = isFavorite;
            onSuccess();
        }
        else if (response?.FollowFavoriteResult is FollowFavoriteResult.ErrNotFollow or FollowFavoriteResult.ErrFavorited)
        {
            SocialApi.ShowNotice(SocialApi.FavoriteErrorId(response.FollowFavoriteResult, isFavorite));
        }
    }
}
