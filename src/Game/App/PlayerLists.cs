/*
 * Fills the FollowList and BlockList of PlayerInfoUseCase from the server; offline, follows come
 * from the saved document and blocks stay as they are. UpdateFollowsAsync puts a time gap in front
 * of FetchFollowsAsync, which can also be called directly and restarts the gap when it has filled
 * the list. Both lists are emptied and refilled in place after a successful answer, so a failed
 * request leaves the old entries standing.
 */
using Tempolane.Engine;
using Vay.Network;
using UpdateResult = Vay.GameInstance.UpdateResult;

namespace Vay;

/// <summary>Fetches whom the player follows and blocks.</summary>
internal sealed class PlayerLists
{
    /// <summary>
    /// Minus infinity makes the elapsed time infinite, so the first call fetches whatever the clock
    /// says.
    /// </summary>
    private double _lastGetFollowList = double.NegativeInfinity;

    /// <summary>Fetches the follow list unless that was done in the last half minute.</summary>
    public async Task<UpdateResult> UpdateFollowsAsync(CancellationToken cancellationToken)
    {
        // With a gap of 30, a list fetched at 100 is kept at 129.9 and fetched again at 130.
        if (GameTime.RealNow - _lastGetFollowList < GameInstance.FollowListUpdateGapSeconds)
        {
            return UpdateResult.NotUpdate;
        }

        return await FetchFollowsAsync(cancellationToken) ? UpdateResult.Success : UpdateResult.Failed;
    }

    public async Task<bool> FetchFollowsAsync(CancellationToken cancellationToken)
    {
        List<PBCommonFollow.FollowInfo> follows;
        if (DebugSettingsAsset.IsOffline)
        {
            var saved = ServerDataSave.GetDocument("FollowList");
            // No saved list is a success that changes neither the list nor the time, so the next
            // update looks again.
            if (!saved.Has("followInfoList"))
            {
                return true;
            }

            follows = [.. saved.Items("followInfoList").Select(follow => new PBCommonFollow.FollowInfo
            {
                PlayerId = follow.Long("playerId"),
                IsFollow = follow.Bool("isFollow"),
                IsFavorite = follow.Bool("isFavorite"),
                IsBilaterallyFollow = follow.Bool("isBilaterallyFollow"),
            })];
        }
        else
        {
            var result = await GameHttp.I.Send(new PBAApiFollowList.PBAApiFollowListReq(), cancellationToken: cancellationToken);
            if (!result.Succeeded)
            {
                return false;
            }

            follows = [.. result.Resp!.FollowInfoList];
        }

        var list = PlayerController.Player.PlayerInfoUseCase.FollowList;
        list.Clear();
        list.AddRange(follows);
        _lastGetFollowList = GameTime.RealNow;
        return true;
    }

    public async Task<bool> FetchBlocksAsync(CancellationToken cancellationToken)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return true;
        }

        var result = await GameHttp.I.Send(new PBAApiBlockList.PBAApiBlockListReq(), cancellationToken: cancellationToken);
        if (!result.Succeeded)
        {
            return false;
        }

        var list = PlayerController.Player.PlayerInfoUseCase.BlockList;
        list.Clear();
        list.AddRange(result.Resp!.BlockPlayerIdList);
        return true;
    }
}
