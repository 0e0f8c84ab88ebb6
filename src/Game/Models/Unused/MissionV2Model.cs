/*
 * Brings the missions of the newer table into the shared MissionBase. SetId converts a table
 * record to the form that the base takes, and TranslateFromServerData applies one server entry to
 * the cached mission. The returned result tells the caller whether the entry was applied or which
 * check stopped it.
 */
using PBCommonMission;

namespace Vay;

/// <summary>A mission of the newer table.</summary>
public sealed class MissionV2Model : MissionBase<MissionV2Model>
{
    private static MissionV2Model? _empty;

    public static MissionV2Model Empty => _empty ??= new MissionV2Model();

    public int MissionV2InfoId => Record.MissionInfoId;
    public int MissionGroup => Record.MissionGroup;
    public MissionViewType MissionViewType => Record.MissionViewType;
    public MissionTask MissionTask => Record.MissionTask;

    /// <summary>
    /// A mission type not named here lands in the permanent tab.
    /// </summary>
    public MissionModel.TabType InTab => MissionType switch
    {
        MissionType.Event or MissionType.EventDays or MissionType.ScoreRanking => MissionModel.TabType.Limited,
        MissionType.MainSong => MissionModel.TabType.Song,
        _ => MissionModel.TabType.Permanent,
    };

    public static Dictionary<int, MissionV2Model> GetAllFromRecord()
        => ModelCacheHelper.GetAll(new Dictionary<int, MissionV2Model>(), MasterManager.MissionV2InfoMaster.Records);

    public static MissionModel.MissionV2SearchResult TranslateFromServerData(MissionInfo info)
    {
        // Checked before Get, because SetId would quietly fall back to the empty record for an
        // unknown id.
        if (!MasterManager.MissionV2InfoMaster.Records.TryGetValue(info.MissionInfoId, out var record))
        {
            return MissionModel.MissionV2SearchResult.NotFound;
        }

        // Stops before the mission is touched, so an ended event adds nothing to the view groups.
        if (IsEventOver(record.MissionType, record.DatetimeInfoId))
        {
            return MissionModel.MissionV2SearchResult.EventEnd;
        }

        var mission = Get(info.MissionInfoId);
        mission.SetServerData(info);
        mission.AddOwnViewGroup();
        // Sorting comes after adding, so that the new group is put in order too.
        SortViewGroups();
        return MissionModel.MissionV2SearchResult.Success;
    }

    public override void SetId(int missionV2InfoId) => SetRecord(MissionModel.TranslateFromMissionV2InfoMasterRecord(
        MasterManager.MissionV2InfoMaster.Records.GetValueOrDefault(missionV2InfoId, MissionV2InfoMasterRecord.Empty)));
}
