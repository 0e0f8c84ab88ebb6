/*
 * Sends the screen's requests and brings the list up to date with their answers. The public entry
 * points start tasks without waiting for them; each blocks input while its request runs. Claiming,
 * changing and RefreshAsync end in RebuildList, whereas UpdateMissionList only renews the models
 * and leaves the rows to its caller.
 */
using PBAApiMissionRandomChange;
using PBAApiMissionRead;
using PBCommon;
using PBCommonMission;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// Refreshing, claiming, changing and reporting missions.
public sealed partial class ZRNMissionScreenController
{
    public async Task UpdateMissionList()
    {
        // Offline the guard is null, which the using statement accepts.
        using var guard = DebugSettingsAsset.IsOffline ? null : GlobalGuard.Auto();
        await MissionApi.RefreshAsync();
    }

    public void Receive(int missionId) => ReceiveImpl([missionId]).Forget("Claiming a mission");

    /// <summary>Also those of collapsed categories.</summary>
    public void ReceiveAll()
    {
        // A cleared mission in an expanded category occurs in both sources, so the ids are made
        // distinct below.
        var cleared = ListedMissions.Concat(CreateMissionList_CollectViewableMissions()).Where(mission => mission.IsCleared);
        ReceiveImpl([.. cleared.Select(mission => mission.Id).Distinct()]).Forget("Claiming all missions");
    }

    public async Task ReceiveImpl(List<int> missionIds)
    {
        // They would be marked as received, and pay nothing.
        missionIds.RemoveAll(id => MissionModel.Get(id).IsOver);
        if (missionIds.Count == 0)
        {
            return;
        }

        MissionApi.Claim? claim;
        // The guard ends with the request, before the rewards are shown.
        using (GlobalGuard.Auto())
        {
            claim = await MissionApi.ClaimAsync(missionIds);
        }

        // The panel may be gone by the time the answer comes. Without a claim the list stays as it
        // is.
        if (claim == null || !this.IsAlive())
        {
            return;
        }

        // Awaited first, so the claimed rows move only after the rewards have been shown.
        await this.ShowItemsAsync(claim.Rewards);
        RebuildList();
    }

    public void RelotteryRandom(int missionId) => RelotteryAsync(missionId).Forget("Changing a mission");

    public async Task CallMissionRead()
    {
        // Only missions with a row are reported, and without such keys no request is sent.
        var keys = ListedMissions.Where(mission => mission.IsNew || mission.IsClearNotice).Select(mission => MissionApi.Key(mission.Id)).ToList();
        if (keys.Count > 0)
        {
            await GameHttp.I.Send(new PBAApiMissionReadReq { MissionKeyInfoList = { keys } });
        }
    }

    private async Task RelotteryAsync(int missionId)
    {
        if (MissionModel.Get(missionId).IsOver)
        {
            return;
        }

        using var guard = GlobalGuard.Auto();
        var result = await GameHttp.I.Send(new PBAApiMissionRandomChangeReq { MissionKeyInfo = MissionApi.Key(missionId) });
        // Both the transport and the answer's own result must report success before the models
        // change.
        if (result is { Succeeded: true, Resp: { MissionRandomChangeResult: MissionRandomChangeResult.Success } answer })
        {
            // The old mission goes first, so it can't stay listed beside its replacement.
            MissionModel.Remove(missionId);
            MissionModel.TranslateFromServerData(answer.MissionInfo is { } replacement ? new[] { replacement } : null);
            MissionModel.TranslateFromServerData(answer.MissionChangeInfo);
        }
        else if (result.ResponseCode == CommonResponseCode.Success)
        {
            // Refused: the server counts the changes otherwise than the list has shown them.
            await MissionApi.RefreshAsync();
        }

        RebuildList();
    }

    private async Task RefreshAsync()
    {
        await UpdateMissionList();
        RebuildList();
    }

    internal void RebuildList()
    {
        // Callers arrive here after an await, when the panel may be closed or destroyed.
        // Rebuilding then would lower new flags and report missions as seen that nobody saw.
        if (this.IsAlive() && Object.IsActive)
        {
            CreateMissionList();
            // Uses the scroll position the current tab has stored, so the list doesn't jump.
            _scroller.ReloadData(_tabs[(int)_currentTab].Scroll);
        }
    }
}
