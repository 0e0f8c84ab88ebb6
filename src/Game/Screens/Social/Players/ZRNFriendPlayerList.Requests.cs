/*
 * Loads the panel's rows and carries out search, follow and favourite requests. SetPlayerListAsync
 * loads the first rows of the current type, and LoadMoreAsync appends a page, using the number of
 * rows held as the offset. The follow list first fetches a sort key for every followed player,
 * sorts those keys locally and then requests profiles for one slice of ids at a time. The page
 * loaders pass their results through Paged, which keeps _mayHaveMore current, and rows reach the
 * screen through SetRows.
 */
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
    /// <summary>
    /// Page size used when the master data has no record for a list.
    /// </summary>
    private const int NetworkListLimitCount = 50;

    /// <summary>
    /// Sort keys in display order, from which follow pages are cut. OnDisable clears them, so they
    /// must be fetched again on opening.
    /// </summary>
    private List<FollowSortInfo> _followInfoSortList = [];
    private int _networkMaxFollowCount = NetworkListLimitCount;
    private int _networkMaxFollowerCount = NetworkListLimitCount;
    private int _networkMaxBlockCount = NetworkListLimitCount;
    private bool _mayHaveMore;

    private void ReadPageSizes()
    {
        _networkMaxFollowCount = Read("FOLLOW_PROFILE_PLAYER_ID_LIST_MAX");
        _networkMaxFollowerCount = Read("FOLLOWER_PROFILE_LIMIT_CNT_MAX");
        _networkMaxBlockCount = Read("BLOCK_PROFILE_PLAYER_ID_LIST_MAX");

        static int Read(string id) => MasterManager.CommonIntInfoMaster.Records.GetValueOrDefault(id)?.Value ?? NetworkListLimitCount;
    }

    /// <summary>
    /// On opening, old rows are removed and everything is fetched anew. After a change of sort
    /// order the shown rows stay until the new first page arrives.
    /// </summary>
    private async Task SetPlayerListAsync(bool isCalledOnOpenScreen)
    {
        // Stays null when a request fails or throws, which the finally block reports as a failure
        // rather than an empty list.
        IEnumerable<ProfileInfoFollow>? rows = null;
        try
        {
            if (isCalledOnOpenScreen)
            {
                _mayHaveMore = false;
                SetRows([]);
            }

            // The search panel starts with recommended players; the other types start at offset 0.
            rows = _type switch
            {
                Type.FollowList => await SortFollowListAsync(isCalledOnOpenScreen),
                Type.FollowerList => await LoadFollowerListAsync(0),
                Type.PlayerSearch => (await SocialApi.SendAsync(this, _inputGuard, new PBAApiPlayerSearchRecommendReq()))?.ProfileList,
                Type.BlockList => await LoadBlockListAsync(0),
                _ => throw new InvalidOperationException($"未実装タイプ: {_type}"),
            };
            SetRows(rows);
            if (isCalledOnOpenScreen && _type != Type.PlayerSearch)
            {
                _scroller.FocusRow(0);
            }
        }
        finally
        {
            // Runs after exceptions too, so the back key works again however the load ended. If a
            // re-sort fails, the old rows are still there and the list does not count as empty.
            _blankListObject.Show(_datas.Count == 0, hasFailed: rows == null);
            _backButtonEnable = true;
        }
    }

    private async Task<IList<ProfileInfoFollow>?> SortFollowListAsync(bool isCalledOnOpenScreen)
    {
        if (isCalledOnOpenScreen)
        {
            if (await GetFollowSortInfoListAsync() is not { } keys)
            {
                return null;
            }

            _followInfoSortList = keys;
        }

        // Sorting all the keys before cutting the first page makes the order hold for the whole
        // list, not just for the profiles loaded so far.
        SortFollowSortInfoList();
        return await LoadFollowListAsync(0);
    }

    private void SortFollowSortInfoList() => _followInfoSortList = PlayerOrder.Sort(_followInfoSortList, _sortType);

    /// <summary>
    /// The guard arm must stay first: it drops a load that the wheel, a drag or the button asks for
    /// while the input guard is active. Search results have no further pages.
    /// </summary>
    private Task LoadMoreAsync() => _type switch
    {
        _ when _inputGuard.IsActive => Task.CompletedTask,
        Type.FollowList => LoadMoreFollowListAsync(),
        Type.FollowerList => LoadMoreFollowerListAsync(),
        Type.BlockList => LoadMoreBlockListAsync(),
        _ => Task.CompletedTask,
    };

    private async Task LoadMoreFollowListAsync() => AddLoadedDataToListAndJumpScroller(await LoadFollowListAsync(_datas.Count));

    private async Task LoadMoreFollowerListAsync() => AddLoadedDataToListAndJumpScroller(await LoadFollowerListAsync(_datas.Count));

    private async Task LoadMoreBlockListAsync() => AddLoadedDataToListAndJumpScroller(await LoadBlockListAsync(_datas.Count));

    private void AddLoadedDataToListAndJumpScroller(IList<ProfileInfoFollow>? page)
    {
        if (page is { Count: > 0 })
        {
            // Taken before SetRows lengthens the list, so that the scroller can return to the row
            // that used to be last.
            var last = _datas.Count - 1;
            // UnionBy keeps the first row for each id, so a player who is already listed is not
            // added twice. Fifty rows and a page of 50 with one repeat give 99.
            SetRows(_datas.UnionBy(page, row => row.PlayerId));
            _scroller.JumpToDataIndex(_datas, last, scrollerOffset: 1, cellOffset: 1);
        }
    }

    /// <summary>Notes whether another page may follow. A failed request changes nothing, so that it can be tried again.</summary>
    private IList<ProfileInfoFollow>? Paged(IList<ProfileInfoFollow>? page, bool hasMore)
    {
        _mayHaveMore = page == null ? _mayHaveMore : hasMore;
        return page;
    }

    private async Task<List<FollowSortInfo>?> GetFollowSortInfoListAsync() => DebugSettingsAsset.IsOffline
        ? [.. OfflineProfiles.FollowRows().Select(row => new FollowSortInfo { PlayerId = row.PlayerId, PlayerName = row.PlayerName, FavoInfo = row.FavoInfo, IsFavorite = row.FollowInfo.IsFavorite })]
        : (await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowSortListReq()))?.FollowSortInfoList.ToList();

    private async Task<IList<ProfileInfoFollow>?> LoadFollowListAsync(int offset)
    {
        // With 120 keys and a page size of 50, offsets 0, 50 and 100 give 50, 50 and 20 ids, and
        // only the last page reports that no more follow.
        var ids = _followInfoSortList.Skip(offset).Take(_networkMaxFollowCount).Select(key => key.PlayerId).ToList();
        if (ids.Count == 0)
        {
            // An empty list, unlike null, means that the load succeeded without rows.
            return [];
        }

        IEnumerable<ProfileInfoFollow>? profiles = DebugSettingsAsset.IsOffline ? OfflineProfiles.FollowRows()
            : await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowProfileListReq { PlayerIdList = { ids } }) is { FollowProfileListResult: FollowProfileListResult.Success } response
                ? response.FollowProfileList : null;
        // Puts the profiles into key order, whatever order they arrived in, and drops ids without
        // a profile. Each dropped id leaves _datas one shorter than the keys used, so the next
        // page overlaps this one and UnionBy removes the repeats.
        var page = profiles == null ? null : ids.Select(id => profiles.FirstOrDefault(profile => profile.PlayerId == id)).OfType<ProfileInfoFollow>().ToList();
        return Paged(page, offset + ids.Count < _followInfoSortList.Count);
    }

    private async Task<IList<ProfileInfoFollow>?> LoadFollowerListAsync(int offset)
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowerProfileListReq { Offset = offset, LimitCnt = _networkMaxFollowerCount });
        var page = response?.FollowerProfileListResult == FollowerProfileListResult.Success ? response.FollowerProfileList : null;
        // The total is not known here, so a full page is taken to mean that more may follow.
        // Exactly one full page of followers therefore costs one further request, which returns
        // nothing.
        return Paged(page, page?.Count >= _networkMaxFollowerCount);
    }

    private async Task<IList<ProfileInfoFollow>?> LoadBlockListAsync(int offset)
    {
        var blocked = PlayerController.Player.PlayerInfoUseCase.BlockList;
        var ids = blocked.Skip(offset).Take(_networkMaxBlockCount).ToList();
        if (ids.Count == 0)
        {
            return [];
        }

        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiBlockProfileListReq { PlayerIdList = { ids } });
        // The ids are held locally, so the end is known from their count and not from the number
        // of profiles returned.
        return Paged(response?.BlockProfileListResult == BlockProfileListResult.Success ? response.BlockProfileList : null, offset + ids.Count < blocked.Count);
    }

    private async Task OnClickSearchButton()
    {
        if (_searchInput.Text == "")
        {
            SocialApi.ShowMessage(this, null, "TXT_UI@PlayerSearch_ErrorDesc02");
            return;
        }

        var found = (await SocialApi.SendAsync(this, _inputGuard, new PBAApiPlayerSearchReq { SearchPlayerName = _searchInput.Text }))?.ProfileList;
        // A search without hits shows a message and leaves the present rows. A failed request,
        // where found is null, changes nothing here.
        if (found?.Count == 0)
        {
            SocialApi.ShowMessage(this, null, "TXT_UI@PlayerSearch_ErrorDesc01");
        }
        else if (found != null)
        {
            SetRows(found);
            // The result has rows at this point, so this hides a sign left by an earlier load.
            _blankListObject.Show(_datas.Count == 0);
        }
    }

    private async Task FollowAsync(int cellDataIndex, long playerId)
    {
        // The list may have become shorter during the request; the row is then null and the update
        // is skipped.
        if (await SocialApi.FollowAsync(this, _inputGuard, playerId) is { } info && _datas.ElementAtOrDefault(cellDataIndex) is { } row)
        {
            // The follower count is raised by one locally instead of being fetched again.
            UpdateCellData(cellDataIndex, new(info, row.FollowerCount + 1));
        }
    }

    private async Task OnToggleFavoriteAsync(int cellDataIndex, long playerId, bool isFavorite, Action onSuccess)
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowFavoriteReq { FollowPlayerId = playerId, IsFavorite = isFavorite }, 2, 3);
        if (response?.FollowFavoriteResult == FollowFavoriteResult.Success)
        {
            // The player's own follow data and the row are both changed before the cell's callback
            // runs, and only after the server has accepted.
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
