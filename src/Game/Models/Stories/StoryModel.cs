/*
 * Tracks which story episodes the player owns and has read, on top of the master records that
 * SetId loads. TranslateFromServerData opens the listed episodes in the shared cache, from the
 * local store or from the server's message. Read then marks one as read, in that store when
 * offline and by a request otherwise. A reward earned online waits in DeliveredReward until
 * GetDeliveredRewards collects it.
 */
using PBAApiStoryRead;
using PBCommonStory;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>An episode of a story: whether the player can read it, and whether they have.</summary>
public sealed class StoryModel : ICachedModel<int>
{
    private static StoryModel? _empty;
    /// <summary>
    /// 0 until Read succeeds once, and again after a reset, so that LastRead does not point to an
    /// episode from before the reset.
    /// </summary>
    private static int _lastReadId;
    private StoryInfoMasterRecord _record = StoryInfoMasterRecord.Empty;
    private StoryGroupMasterRecord? _groupRecord;

    static StoryModel() => Statics.OnReset(() => _lastReadId = 0);

    public StoryModel()
    {
    }

    public StoryModel(int storyInfoId) => SetId(storyInfoId);

    public static StoryModel Empty => _empty ??= new StoryModel(0);

    /// <summary>The episode that was read last, or the empty one.</summary>
    public static StoryModel LastRead => Get(_lastReadId);

    public InventoryInfoModel Inventory { get; } = new();
    /// <summary>
    /// Starts as true, so an episode that the player's data does not list counts as unread.
    /// </summary>
    public bool IsNoRead { get; set; } = true;
    public HeroModel Hero { get; set; } = HeroModel.Empty;

    /// <summary>What the first reading earns.</summary>
    public RewardModel Reward { get; set; } = RewardModel.Empty;

    /// <summary>What reading just earned, until somebody shows it.</summary>
    public VolatilityProperty<RewardModel?> DeliveredReward { get; } = new();

    public int Id => _record.StoryInfoId;
    public string Name => MasterManager.GetText(_record.StoryNameTextId, this);
    public bool IsDefault => _record.IsDefaultStory;
    public string ImageAsset => _record.StoryAsset;
    public int GroupId => _record.StoryGroupId;
    public int ViewOrder => _record.ViewOrder;
    /// <summary>
    /// The same number as ViewOrder, so reordering episodes in the table also renumbers them.
    /// </summary>
    public int EpisodeNumber => _record.ViewOrder;
    /// <summary>
    /// 0 when the episode's group has no record.
    /// </summary>
    public int GroupViewOrder => _groupRecord?.ViewOrder ?? 0;
    public bool IsEmpty => Id == 0;

    public static StoryModel Get(int storyInfoId) => Key1ModelCache<StoryModel>.Get(storyInfoId);

    public static Dictionary<int, StoryModel> GetAll(Dictionary<int, StoryModel>? buffer = null)
        => ModelCacheHelper.GetAll(buffer ?? [], MasterManager.StoryInfoMaster.Records);

    public static List<StoryModel> GetAllModelsByHeroId(int heroInfoId, List<StoryModel> buffer) => FindAll(buffer, story => story.Hero.Id == heroInfoId);

    public static List<StoryModel> GetAllModelsByGroupId(int storyGroupId, List<StoryModel> buffer) => FindAll(buffer, story => story.GroupId == storyGroupId);

    /// <summary>Takes everything that reading has earned since the last time.</summary>
    public static List<RewardModel> GetDeliveredRewards()
        => Key1ModelCache<StoryModel>.Cache.Values.Select(story => story.DeliveredReward.Get()).OfType<RewardModel>().ToList();

    /// <summary>Takes over which episodes the player can read; offline from the local store, whatever the message says.</summary>
    public static void TranslateFromServerData(PlayerStoryInfo? playerStoryInfo)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            foreach (var story in ServerDataSave.Read<JsonStory>("Story").storyDataList)
            {
                Open(story.id, story.isNoRead);
            }
        }
        else
        {
            foreach (var story in playerStoryInfo?.StoryInfoList ?? [])
            {
                // Episodes missing from the message are not closed again; they keep the state they
                // had.
                Open(story.StoryInfoId, story.IsNoRead);
            }
        }
    }

    public static void DebugLog()
    {
    }

    public void SetId(int storyInfoId)
    {
        _record = MasterManager.StoryInfoMaster.GetRecord(storyInfoId) ?? StoryInfoMasterRecord.Empty;
        // GroupId reads _record, so the record has to be replaced first; otherwise the group of
        // the previous episode would be looked up.
        _groupRecord = MasterManager.StoryGroupMaster.GetRecord(GroupId);
        Hero = HeroModel.Get(_record.HeroInfoId);
        Reward = RewardModel.Create(_record.RewardComIdType, _record.RewardComId, _record.RewardComCount);
    }

    /// <summary>The player has read the episode. Online the first time earns the reward; a refusal leaves it unread.</summary>
    public async Task<bool> Read()
    {
        // An episode already read skips both the store and the server, so reading it again earns
        // nothing and only updates _lastReadId.
        if (IsNoRead)
        {
            if (DebugSettingsAsset.IsOffline)
            {
                MarkInStore();
            }
            else if (!await ReadOnline())
            {
                // Leaves before the flag and _lastReadId change, so a later call asks the server
                // again.
                return false;
            }
        }

        IsNoRead = false;
        _lastReadId = Id;
        return true;
    }

    /// <summary>
    /// IsSuccess needs both a completed call and the result Success. An ErrReaded answer gives
    /// false, and ReadOnline tells it from other failures by the returned response.
    /// </summary>
    public async Task<(bool IsSuccess, PBAApiStoryReadResp? Response)> StoryReadReq(int storyInfoId)
    {
        var result = await GameHttp.I.Send(new PBAApiStoryReadReq { StoryInfoId = storyInfoId }, [(int)StoryReadResult.ErrReaded]);
        return (result is { Succeeded: true, Resp.StoryReadResult: StoryReadResult.Success }, result.Resp);
    }

    /// <summary>
    /// Clears the caller's buffer, fills it from every record in the table and returns that same
    /// list. A result kept from an earlier call with the same buffer therefore changes too.
    /// </summary>
    private static List<StoryModel> FindAll(List<StoryModel> buffer, Func<StoryModel, bool> isWanted)
    {
        buffer.Clear();
        buffer.AddRange(MasterManager.StoryInfoMaster.Records.Keys.Select(Get).Where(isWanted));
        return buffer;
    }

    /// <summary>
    /// Being listed is what makes an episode the player's own, whether it has been read or not; the
    /// flag only sets the reading state.
    /// </summary>
    private static void Open(int storyInfoId, bool isNoRead)
    {
        var story = Get(storyInfoId);
        story.Inventory.Own();
        story.IsNoRead = isNoRead;
    }

    private void MarkInStore()
    {
        // Reads the whole store afresh and changes one entry, so that writing it back keeps the
        // other episodes.
        var stored = ServerDataSave.Read<JsonStory>("Story");
        // An episode without an entry is not added; the store is then written back with its list
        // unchanged.
        if (stored.storyDataList.Find(story => story.id == Id) is { } entry)
        {
            entry.isNoRead = false;
        }

        ServerDataSave.UpdateStory(stored);
    }

    /// <summary>
    /// True when the episode may count as read: after a success, or when the server answers
    /// ErrReaded, which sets no reward. No response at all gives false.
    /// </summary>
    private async Task<bool> ReadOnline()
    {
        var (isSuccess, response) = await StoryReadReq(Id);
        if (!isSuccess)
        {
            // The server may know it as read, and has paid for it then.
            return response?.StoryReadResult == StoryReadResult.ErrReaded;
        }

        // StoryReadReq reports success only for a response that is not null, so it can be used
        // here. If ReceiveAll returns nothing the value is null, which GetDeliveredRewards filters
        // out.
        DeliveredReward.Value = RewardModel.ReceiveAll([response!.RewardCO]).FirstOrDefault();
        return true;
    }
}
