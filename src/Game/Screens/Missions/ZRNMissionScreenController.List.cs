/*
 * Turns the mission models into the flat row lists of the three tabs. CreateMissionList drives it:
 * it empties the old rows, collects and sorts what may be seen, and for each tab adds the titles,
 * then the missions under them, then the fixed rows. All per-tab arrays are indexed by TabType.
 * Rows and counts are made anew each time, while _isShowList outlives a rebuild and so keeps
 * categories collapsed.
 */
using PBCommonMission;
using Tempolane.Engine;

namespace Vay;

// Which missions are listed, and under which titles.
public sealed partial class ZRNMissionScreenController
{
    private readonly List<MissionInfo>[] _missionIds = [[], [], []];
    private readonly List<ShowInfo>[] _isShowList = [[], [], []];
    /// <summary>
    /// For each category of a tab, the number of missions not yet received, counted whether it is
    /// expanded or not.
    /// </summary>
    private readonly Dictionary<int, int>[] _missionTabCounts = [[], [], []];

    /// <summary>
    /// The values index _cellHeights, which is filled in enum order, so they must run from 0
    /// without gaps.
    /// </summary>
    public enum CellType { UpdateSign, Title, Normal, WithBanner, MessageOnly }

    /// <summary>The numbers of categories and of rows that are not missions. On the song tab a category's number is its song id.</summary>
    public enum NonRecordKey { Invalid, UpdateSign, Main, Loop, Daily, Weekly, Tutorial, SongName, EventName, Cleared, Received, AllCleared, NoEvent, MAX }

    internal IReadOnlyList<MissionInfo> Rows => _missionIds[(int)_currentTab];

    /// <summary>
    /// Covers all tabs but only missions that have a row; those of collapsed categories are
    /// missing.
    /// </summary>
    private IEnumerable<MissionModel> ListedMissions => _missionIds.SelectMany(rows => rows).Select(row => row.model).OfType<MissionModel>();

    /// <summary>
    /// The tab outranks the mission type: a weekly mission on the limited tab is filed under
    /// EventName, not Weekly.
    /// </summary>
    public static int CalcCategoryNumber(MissionModel.TabType tab, MissionModel mission) => (tab, mission.MissionType) switch
    {
        (MissionModel.TabType.Song, _) => (int)mission.TaskValue1,
        (MissionModel.TabType.Limited, _) => (int)NonRecordKey.EventName,
        (_, MissionType.Weekly) => (int)NonRecordKey.Weekly,
        (_, MissionType.Daily or MissionType.RandDaily) => (int)NonRecordKey.Daily,
        (_, MissionType.Loop) => (int)NonRecordKey.Loop,
        _ => (int)NonRecordKey.Main,
    };

    /// <summary>Expands or collapses a category.</summary>
    public void ShowCellChange(MissionModel.TabType tab, int nonRecordKey)
    {
        var rowCount = _missionIds[(int)tab].Count;
        GetShowInfo(tab, nonRecordKey).isShow ^= true;
        CreateMissionList();
        // The count stays the same when the category has nothing to hide, such as Received without
        // received missions. The reload is still needed to redraw the title's arrow.
        if (_missionIds[(int)tab].Count == rowCount)
        {
            _scroller.ReloadData(_scroller.NormalizedScrollPosition);
        }
        else
        {
            _scroller.ReloadKeepingPosition();
        }
    }

    /// <summary>
    /// Received missions stay visible, except loop missions. A mission in a view group must also be
    /// one of those picked for its group.
    /// </summary>
    internal static List<MissionModel> CreateMissionList_CollectViewableMissions()
    {
        var shownInGroups = CreateMissionList_CreateViewGroupId();
        return MissionModel.GetAll().Values.Where(mission =>
            mission.Id != 0 && !mission.IsExpired && (mission.IsView || mission.IsReceived)
            && !(mission.IsReceived && mission.MissionType == MissionType.Loop)
            && (mission.ViewGroup == 0 || shownInGroups.Contains(mission.Id))).ToList();
    }

    /// <summary>Of each view group: the current mission and the one received just before it.</summary>
    private static HashSet<int> CreateMissionList_CreateViewGroupId()
    {
        var ids = new HashSet<int>();
        foreach (var group in MissionModel.ViewGroupList.Values.Where(group => group.Count > 0))
        {
            // Counts the received missions at the head of the group. With 2 of 4 received, the
            // picks are index 2 and index 1. With none received both are 0, and with all 4 both
            // are 3, so the set holds one id. An empty group would give index -1, hence the filter
            // above.
            var received = group.TakeWhile(mission => mission.IsReceived).Count();
            ids.Add(group[Math.Min(received, group.Count - 1)].Id);
            ids.Add(group[Math.Max(received - 1, 0)].Id);
        }

        return ids;
    }

    private void CreateMissionList()
    {
        ClearBannerIds();
        // Has to come before the rows are filled, because it works on the missions listed until
        // now.
        CreateMissionList_DownNewFlag();
        var missions = CreateMissionList_CollectViewableMissions().OrderBy(mission => mission.ViewOrder).ToList();
        for (var index = 0; index < TabTypeMax; index++)
        {
            var tab = (MissionModel.TabType)index;
            var inTab = missions.FindAll(mission => mission.InTab == tab);
            // The three calls depend on their order: missions are placed by their title, and the
            // fixed rows need the finished counts.
            CreateTitle(tab, inTab);
            CreateMissionList_CreateCategoryList(tab, inTab);
            CreateMissionList_NonRecordData(tab);
        }

        var hasLimited = missions.Exists(mission => mission.InTab == MissionModel.TabType.Limited);
        if (!hasLimited)
        {
            _missionIds[(int)MissionModel.TabType.Limited].Add(new MissionInfo(0, (int)NonRecordKey.NoEvent));
        }

        _tabs[(int)MissionModel.TabType.Limited].Object.SetActive(hasLimited);
        _receiveAllButton.Interactable = missions.Exists(mission => mission.IsCleared);
        _emptySign.SetActive(missions.Count == 0);
        // Reports the rows just built. Their new flags stay up until the next rebuild or the
        // closing of the screen.
        CallMissionRead().Forget("Reporting seen missions");
        _updateHomemenuNotice?.Invoke(CheckHomeMenuNotice(missions));
    }

    private void CreateMissionList_DownNewFlag()
    {
        // The flags must drop before the rows are cleared, since ListedMissions reads those rows.
        // Missions in collapsed categories keep their flag, as the player hasn't seen them.
        ListedMissions.ForEach(mission => mission.DownNewFlag());
        Array.ForEach(_missionIds, rows => rows.Clear());
    }

    private void CreateTitle(MissionModel.TabType tab, List<MissionModel> missions)
    {
        // Received missions count here too, so a category keeps its title after its last mission
        // is claimed. Titles follow the view order of each category's first mission.
        var categories = missions.Where(mission => !mission.IsSecret).Select(mission => CalcCategoryNumber(tab, mission)).Distinct().ToList();
        _missionTabCounts[(int)tab] = categories.ToDictionary(category => category, _ => 0);
        _missionIds[(int)tab].AddRange(categories.Append((int)NonRecordKey.Received).Select(category => new MissionInfo(0, category)));
    }

    private void CreateMissionList_CreateCategoryList(MissionModel.TabType tab, List<MissionModel> missions)
    {
        foreach (var mission in missions)
        {
            var category = mission.IsReceived ? (int)NonRecordKey.Received : CalcCategoryNumber(tab, mission);
            if (!mission.IsReceived)
            {
                // Counted before the check for expansion, so a collapsed category isn't mistaken
                // for a finished one.
                _missionTabCounts[(int)tab][category]++;
            }

            AppendIfExpanded(tab, new MissionInfo(mission.Id, category, mission));
        }
    }

    private void CreateMissionList_NonRecordData(MissionModel.TabType tab)
    {
        _missionIds[(int)tab].Insert(0, new MissionInfo(0, (int)NonRecordKey.UpdateSign));
        // A count of 0 means that all missions of the category are received; the id -1 makes the
        // row a message.
        foreach (var (category, _) in _missionTabCounts[(int)tab].Where(entry => entry.Value == 0))
        {
            AppendIfExpanded(tab, new MissionInfo(-1, category));
        }
    }

    private void AppendIfExpanded(MissionModel.TabType tab, MissionInfo row)
    {
        var rows = _missionIds[(int)tab];
        if (GetShowInfo(tab, row.nonRecordKey).isShow)
        {
            // Puts the row behind the last one of its category. With the titles Main, Daily,
            // Received, a first Main mission goes to index 1 and the next to 2. Without a title
            // the search gives -1, and the row would land at the top.
            rows.Insert(rows.FindLastIndex(other => other.nonRecordKey == row.nonRecordKey) + 1, row);
        }
    }

    /// <summary>
    /// Never returns null: a category asked for the first time gets an entry, which starts
    /// expanded.
    /// </summary>
    private ShowInfo GetShowInfo(MissionModel.TabType tab, int category)
    {
        var infos = _isShowList[(int)tab];
        var info = infos.Find(known => known.Get(category) != null);
        if (info == null)
        {
            infos.Add(info = new ShowInfo(category));
        }

        return info;
    }

    /// <summary>One row. The id is a mission's, 0 for titles and fixed rows, or -1 for "all received".</summary>
    public sealed record MissionInfo(int ID, int nonRecordKey, MissionModel? model = null)
    {
        /// <summary>
        /// Written when the row is measured and read when its cell is made.
        /// </summary>
        public CellType cellType { get; set; }
    }

    private sealed record ShowInfo(int ID)
    {
        public bool isShow { get; set; } = true;

        public ShowInfo? Get(int id) => ID == id ? this : null;
    }
}
