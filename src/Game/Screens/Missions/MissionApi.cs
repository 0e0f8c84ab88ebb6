using PBAApiMissionRewardGet;
using PBAApiPlayerAssetsUpdate;
using PBCommonMission;
using PBCommonObject;
using Vay.Network;

namespace Vay;

/// <summary>The mission requests that several screens send.</summary>
internal static class MissionApi
{
    public static MissionKeyInfo Key(int missionId) => new() { MissionInfoId = missionId };

    /// <summary>Fetches the player's missions. Does nothing offline.</summary>
    public static async Task RefreshAsync()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        var result = await GameHttp.I.Send(new PBAApiPlayerAssetsUpdateReq { ReqPlayerAssetsUpdateTypeList = { ReqPlayerAssetsUpdateType.Mission } });
        if (result is { Succeeded: true, Resp.PlayerMissionInfo: { } missions })
        {
            MissionModel.SetCurrentUpdateTime();
            MissionModel.TranslateFromServerData(missions.MissionInfoList);
            MissionModel.TranslateFromServerData(missions.MissionChangeInfoList);
        }
    }

    /// <summary>Claims missions and applies their rewards. Returns null when the request failed.</summary>
    public static async Task<Claim?> ClaimAsync(IEnumerable<int> missionIds)
    {
        var keys = missionIds.Select(Key).ToList();
        var result = await GameHttp.I.Send(new PBAApiMissionRewardGetReq { MissionKeyInfoList = { keys } });
        if (!result.Succeeded)
        {
            return null;
        }

        // In this order, because a repeatable mission is among the newly opened ones again.
        MissionModel.TranslateReceived(keys);
        MissionModel.TranslateFromServerData(result.Resp.NewOpenMissionInfoList);
        return new Claim([.. result.Resp.RewardCOList], RewardModel.ReceiveAll(result.Resp.RewardCOList));
    }

    public sealed record Claim(List<CommonObject> Rewards, List<RewardModel> Models);
}
