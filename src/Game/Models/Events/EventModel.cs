/*
 * Builds an event from the master tables and spreads its rewards into flat lists. SetId is the
 * centre: it finds the event's own record, follows its ids to the dates and rewards, makes the
 * lists of cards and songs, and finally resets the player's progress. The two RewardsOf methods
 * turn one table row into several rewards, for steps of points and for bands of final places.
 * Missing rows become empty records or empty lists, so the getters work for an unknown event too.
 */
using PBCommonEvent;
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>An event: when it runs, what counts for it and what it gives.</summary>
public sealed partial class EventModel : ICachedModel<int>
{
    /// <summary>What a card is worth that has nothing to do with the event.</summary>
    public const float DefaultSlayerRate = 1;

    private static EventModel? _empty;

    private EventMasterRecord _eventRecord = EventMasterRecord.Empty;
    private IReadOnlyDictionary<int, EventRankingRewardMasterRecord> _rankingRewardRecords = EventRankingRewardMasterRecord.Empties;

    /// <summary>
    /// Leaves the empty records and lists in place until SetId is called.
    /// </summary>
    public EventModel()
    {
    }

    public EventModel(int eventId) => SetId(eventId);

    /// <summary>
    /// Built on first use through SetId(0), so the master tables are read at that moment.
    /// </summary>
    public static EventModel Empty => _empty ??= new EventModel(0);

    /// <summary>
    /// Holds the number asked for even if the table has no such event. IsEmpty therefore tells only
    /// that the id is 0, not that a record was found.
    /// </summary>
    public int Id { get; private set; }
    public bool IsEmpty => Id == 0;
    public EventType EventType => _eventRecord.EventType;
    public string EventNameId => _eventRecord.EventNameTextId;
    public string EventName => MasterManager.GetText(EventNameId, this);
    public string BackgroundImageAsset => _eventRecord.BackgroundImageAsset;
    public string OpeningAsset => _eventRecord.OpeningAsset;

    /// <summary>A hero stands on the event's screen.</summary>
    public bool IsHeroModelDisplayFlag => _eventRecord.IsHeroModelDisplayFlag;
    public string NoticeWebUrl => WebUrlHelper.ConvertToGameAbsoluteUrl(_eventRecord.InfoCommonUrlInfoId);

    /// <summary>The pages that explain the event.</summary>
    public List<string> HowToImageAssets { get; set; } = [];

    /// <summary>The cards that earn more, by card.</summary>
    public Dictionary<int, EventCard> CardInfoList { get; set; } = [];

    /// <summary>The songs that count, by song.</summary>
    public Dictionary<int, EventSong> SongInfoList { get; set; } = [];

    /// <summary>What event points earn. A step that gives several things has an entry for each.</summary>
    public List<PointReward> PointRewards { get; private set; } = [];

    /// <summary>What final places earn, likewise.</summary>
    public List<RankingReward> RankingRewards { get; private set; } = [];

    /// <summary>The hero that the event screen chose when it last opened.</summary>
    public HeroModel? Hero { get; set; }

    public static EventModel Get(int eventId) => Key1ModelCache<EventModel>.Get(eventId);

    /// <summary>The events that somebody has asked for so far.</summary>
    public static List<EventModel> GetList() => [.. Key1ModelCache<EventModel>.Cache.Values];

    public static Dictionary<int, EventModel> GetAll(Dictionary<int, EventModel>? buffer = null)
        => ModelCacheHelper.GetAll(buffer ?? [], MasterManager.EventMaster.Records);

    /// <summary>
    /// Can be called again on the same model: the lists are built anew, and changes made to the old
    /// ones are lost.
    /// </summary>
    public void SetId(int eventId)
    {
        Id = eventId;
        // Comes before the dates, which are found through this record's DatetimeInfoId.
        _eventRecord = MasterManager.EventMaster.Records.GetValueOrDefault(eventId, EventMasterRecord.Empty);
        _dateRecord = MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(_eventRecord.DatetimeInfoId, DatetimeInfoMasterRecord.Empty);
        _rankingRewardRecords = MasterManager.EventRankingRewardMaster.Records.GetValueOrDefault(eventId, EventRankingRewardMasterRecord.Empties);

        HowToImageAssets = MasterManager.EventHowToMaster.Records.GetValueOrDefault(eventId, EventHowToMasterRecord.Empties)
            .Values.Select(page => page.HowToAsset).ToList();
        CardInfoList = MasterManager.EventCardMaster.Records.GetValueOrDefault(eventId, EventCardMasterRecord.Empties)
            .ToDictionary(entry => entry.Key, entry => new EventCard(entry.Value));
        SongInfoList = MasterManager.EventSongMaster.Records.GetValueOrDefault(eventId, EventSongMasterRecord.Empties)
            .ToDictionary(entry => entry.Key, entry => new EventSong(entry.Value));
        // The entries stand in the order of the table here; RefreshEventPointRewardList sorts them
        // by points later.
        PointRewards = MasterManager.EventPointRewardMaster.Records.GetValueOrDefault(eventId, EventPointRewardMasterRecord.Empties)
            .Values.SelectMany(RewardsOf).ToList();
        // A band with three rewards gives three entries with the same ranks. The records are kept
        // besides, as the final places from the server are matched against them.
        RankingRewards = _rankingRewardRecords.Values
            .SelectMany(band => RewardsOf(band).Select(reward => new RankingReward(band.StartRank, LastRankOf(band), reward)))
            .ToList();
        // Drops rewards still waiting to be shown, and points MyRanking at the player chosen with
        // SetPlayerId or else at the one who plays.
        ResetProgress();
    }

    /// <summary>One of the event's heroes; 0 for an event without heroes.</summary>
    public int GetHeroInfoIdByRandom()
    {
        // Unused slots hold 0 and are taken out before the draw: 7, 0 and 9 leave a choice between
        // 7 and 9.
        var heroIds = new[] { _eventRecord.HeroInfoId, _eventRecord.HeroInfoId2, _eventRecord.HeroInfoId3 }.Where(id => id != 0).ToList();
        return heroIds.Count == 0 ? 0 : heroIds[Chance.Shared.Next(heroIds.Count)];
    }

    /// <summary>What a hero wears for the event, or 0.</summary>
    public int GetCostumeId(int heroInfoId)
    {
        // The slots are tried from the third to the first, so a hero entered twice wears the
        // costume of the later slot.
        if (heroInfoId == _eventRecord.HeroInfoId3)
        {
            return _eventRecord.HeroCostumeId3;
        }

        if (heroInfoId == _eventRecord.HeroInfoId2)
        {
            return _eventRecord.HeroCostumeId2;
        }

        return heroInfoId == _eventRecord.HeroInfoId ? _eventRecord.HeroCostumeId1 : 0;
    }

    /// <summary>
    /// Yields up to three entries, the story first. All share the step's Seq, so a step with Seq 4,
    /// a story and one item gives two entries, and a server status for 4 marks both as received or
    /// not.
    /// </summary>
    private static IEnumerable<PointReward> RewardsOf(EventPointRewardMasterRecord step)
    {
        if (step.RewardStoryInfoId != 0)
        {
            yield return Make(ComIdType.Story, step.RewardStoryInfoId, 1);
        }

        if (step.RewardComIdType1 != ComIdType.Invalid)
        {
            yield return Make(step.RewardComIdType1, step.RewardComId1, step.RewardComCount1);
        }

        if (step.RewardComIdType2 != ComIdType.Invalid)
        {
            yield return Make(step.RewardComIdType2, step.RewardComId2, step.RewardComCount2);
        }

        PointReward Make(ComIdType type, int id, int count)
            => new(step.EventPointRewardSeq, step.EventPoint, RewardModel.Create(type, id, count), step.PrimeFlag);
    }

    /// <summary>
    /// A group id without rows gives no rewards. The sequence is lazy, so RewardModel.Create runs
    /// again with each walk through it.
    /// </summary>
    private static IEnumerable<RewardModel> RewardsOf(EventRankingRewardMasterRecord band)
        => MasterManager.EventRankingRewardGroupMaster.Records
            .GetValueOrDefault(band.EventRankingRewardGroupId, EventRankingRewardGroupMasterRecord.Empties)
            .Values.Select(reward => RewardModel.Create(reward.RewardComIdType, reward.RewardComId, reward.RewardComCount));

    /// <summary>
    /// An EndRank of 0 leaves the band open below: with StartRank 1001 it covers place 5000 and
    /// whatever follows.
    /// </summary>
    private static int LastRankOf(EventRankingRewardMasterRecord band) => band.EndRank == 0 ? int.MaxValue : band.EndRank;
}
