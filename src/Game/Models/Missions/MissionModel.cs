using PBCommonMission;

namespace Vay;

/// <summary>A mission, of the older table or turned into its form.</summary>
public sealed partial class MissionModel : MissionBase<MissionModel>
{
    private static MissionModel? _empty;

    public MissionModel()
    {
    }

    public MissionModel(int missionInfoId) => SetId(missionInfoId);

    /// <summary>The tabs of the mission screen.</summary>
    public enum TabType { Permanent, Song, Limited, MAX }

    /// <summary>What became of a mission of the newer table.</summary>
    public enum MissionV2SearchResult { NotFound, EventEnd, Success }

    public static MissionModel Empty => _empty ??= new MissionModel(0);

    public int Id => Record.MissionInfoId;
    public bool IsSecret => Record.MissionViewType == MissionViewType.Secret;

    public TabType InTab => CheckTabType();

    public TabType CheckTabType() => MissionType switch
    {
        MissionType.Event or MissionType.EventDays or MissionType.ScoreRanking or MissionType.AllPlayer => TabType.Limited,
        MissionType.MainSong => TabType.Song,
        _ => TabType.Permanent,
    };

    public static Dictionary<int, MissionModel> GetAllFromRecord()
        => ModelCacheHelper.GetAll(new Dictionary<int, MissionModel>(), MasterManager.MissionInfoMaster.Records);

    public static MissionInfoMasterRecord TranslateFromMissionV2InfoMasterRecord(MissionV2InfoMasterRecord v2Record)
    {
        var record = new MissionInfoMasterRecord();
        record.TranslateFromV2(v2Record);
        return record;
    }

    /// <summary>Takes over how far the player has come. Of events that are over, only what can still be received counts.</summary>
    public static void TranslateFromServerData(IEnumerable<MissionInfo>? missionInfoList)
    {
        foreach (var info in missionInfoList ?? [])
        {
            if (Find(info) is not { } mission)
            {
                continue;
            }

            mission.SetServerData(info);
            mission.AddOwnViewGroup();
            Key1ModelCache<MissionModel>.Set(mission.Id, mission);
        }

        SortViewGroups();
    }

    public override void SetId(int missionInfoId)
        => SetRecord(MasterManager.MissionInfoMaster.Records.GetValueOrDefault(missionInfoId, MissionInfoMasterRecord.Empty));

    public void SetIdV2(int missionV2InfoId) => SetRecord(TranslateFromMissionV2InfoMasterRecord(
        MasterManager.MissionV2InfoMaster.Records.GetValueOrDefault(missionV2InfoId, MissionV2InfoMasterRecord.Empty)));

    /// <summary>Null for a mission that is in no table, or of an event that does not run and with nothing to receive.</summary>
    private static MissionModel? Find(MissionInfo info)
    {
        var (id, isDue) = (info.MissionInfoId, info.MissionState == MissionState.Clear);
        if (MasterManager.MissionInfoMaster.Records.TryGetValue(id, out var record))
        {
            return isDue || !IsEventOver(record.MissionType, record.DatetimeInfoId) ? Get(id) : null;
        }

        if (!MasterManager.MissionV2InfoMaster.Records.TryGetValue(id, out var v2Record) || (!isDue && IsEventOver(v2Record.MissionType, v2Record.DatetimeInfoId)))
        {
            return null;
        }

        var mission = new MissionModel();
        mission.SetIdV2(id);
        return mission;
    }
}
