/*
 * Joins the master tables of one contest into a model: dates and texts, the song with its points,
 * play rewards, bonus songs and explaining pages. Get hands out instances from a cache by id, and
 * SetId fills them by looking up each table. Besides master data an instance holds state, namely
 * the delivered rewards and Started, which SetId resets. TranslateFromServerData turns final
 * places into rewards and leaves them on the contest's cached instance for whoever reads them
 * next.
 */
using PBCommonScoreRanking;
using Vay.Ingame;

namespace Vay;

/// <summary>A contest for the best score on one song.</summary>
public sealed partial class ScoreRankingEventModel : ICachedModel<int>
{
    private static ScoreRankingEventModel? _empty;

    /// <summary>
    /// The records start as their Empty versions and fall back to them for unknown ids, so the
    /// properties can be read without null checks.
    /// </summary>
    private ScoreRankingMasterRecord _scoreRankingEventRecord = ScoreRankingMasterRecord.Empty;
    private ScoreRankingSongMasterRecord _rankingSongRecords = ScoreRankingSongMasterRecord.Empty;
    private IReadOnlyDictionary<int, ScoreRankingPlayRewardMasterRecord> _scoreRankingPlayRewardRecord = ScoreRankingPlayRewardMasterRecord.Empties;
    private IReadOnlyDictionary<int, ScoreRankingBonusSongMasterRecord> _bonusSongRecord = ScoreRankingBonusSongMasterRecord.Empties;

    public ScoreRankingEventModel()
    {
    }

    public ScoreRankingEventModel(int scoreRankingId) => SetId(scoreRankingId);

    /// <summary>
    /// Made on first use and then shared, so anything set on it is seen by everybody who holds it.
    /// </summary>
    public static ScoreRankingEventModel Empty => _empty ??= new ScoreRankingEventModel(0);

    public int Id { get; private set; }
    /// <summary>
    /// Goes by the id asked for, not by the record found. An id without a master record therefore
    /// gives a model that is not empty but has empty data.
    /// </summary>
    public bool IsEmpty => Id == 0;
    public string EventNameId => _scoreRankingEventRecord.EventNameTextId;
    public string EventName => MasterManager.GetText(EventNameId, this);

    /// <summary>The pages that explain the contest.</summary>
    public List<string> HowToImageAssets { get; private set; } = [];
    public SongModel SongInfo { get; private set; } = SongModel.Empty;

    /// <summary>Boost points that a try takes.</summary>
    public int UseBB => _rankingSongRecords.UseBB;

    /// <summary>Added once for the hardest chart.</summary>
    public int VeryHardPlusPoint => _rankingSongRecords.PointVeryHardPluss;
    public int TargetHeroInfoId => _scoreRankingEventRecord.TargetHeroInfoId;

    /// <summary>Nobody lists the rewards of places yet.</summary>
    public List<EventModel.RankingReward> RankingRewards { get; } = [];

    /// <summary>What the server has given since somebody last looked.</summary>
    public AutoCreateVolatilityProperty<List<RewardModel>> DeliveredStartRewards { get; } = new();
    public AutoCreateVolatilityProperty<List<RewardModel>> DeliveredRankingRewards { get; } = new();
    public VolatilityProperty<bool> Started { get; } = new();

    public static ScoreRankingEventModel Get(int scoreRankingId) => Key1ModelCache<ScoreRankingEventModel>.Get(scoreRankingId);

    /// <summary>The contests that somebody has asked for so far.</summary>
    public static List<ScoreRankingEventModel> GetList() => [.. Key1ModelCache<ScoreRankingEventModel>.Cache.Values];

    /// <summary>
    /// Goes by the master records and not by the cache, so contests that nobody has asked for yet
    /// are included, unlike in GetList.
    /// </summary>
    public static Dictionary<int, ScoreRankingEventModel> GetAll(Dictionary<int, ScoreRankingEventModel>? buffer = null)
        => ModelCacheHelper.GetAll(buffer ?? [], MasterManager.ScoreRankingMaster.Records);

    /// <summary>Takes over the final places in contests that have ended, and lists what they earned.</summary>
    public static void TranslateFromServerData(PlayerScoreRankingRewardInfo? info)
    {
        // A missing message or list counts as no places at all.
        foreach (var final in info?.ScoreRankingRewardList ?? [])
        {
            // Both ends of a band belong to it: with a band from 1 to 10, place 10 matches and
            // place 11 does not. Should bands overlap, the first one found wins. A contest without
            // bands yields null.
            var band = MasterManager.ScoreRankingRewardMaster.Records.GetValueOrDefault(final.ScoreRankingId, ScoreRankingRewardMasterRecord.Empties)
                .Values.FirstOrDefault(record => record.StartRank <= final.Rank && final.Rank <= record.EndRank);
            if (band is null)
            {
                continue;
            }

            // The band only names a reward group; the group's records are the rewards themselves.
            var rewards = MasterManager.ScoreRankingRewardGroupMaster.Records
                .GetValueOrDefault(band.ScoreRankingRewardGroupId, ScoreRankingRewardGroupMasterRecord.Empties).Values;
            // Appends to the list, so several places handled before somebody reads it add up
            // instead of replacing each other.
            Get(final.ScoreRankingId).DeliveredRankingRewards.Value.AddRange(
                rewards.Select(reward => RewardModel.Create(reward.RewardComIdType, reward.RewardComId, reward.RewardComCount)));
        }
    }

    /// <summary>
    /// Order matters here: the song record has to be in place before the play rewards and SongInfo,
    /// as both are found through its fields. The other tables go by the contest id directly.
    /// </summary>
    public void SetId(int scoreRankingId)
    {
        Id = scoreRankingId;
        _scoreRankingEventRecord = MasterManager.ScoreRankingMaster.Records.GetValueOrDefault(scoreRankingId, ScoreRankingMasterRecord.Empty);
        _rankingSongRecords = MasterManager.ScoreRankingSongMaster.Records.GetValueOrDefault(scoreRankingId, ScoreRankingSongMasterRecord.Empty);
        // Keyed by the reward group that the song record names, not by the contest, so contests
        // may share one table.
        _scoreRankingPlayRewardRecord = MasterManager.ScoreRankingPlayRewardMaster.Records
            .GetValueOrDefault(_rankingSongRecords.SongPlayRewardGroupId, ScoreRankingPlayRewardMasterRecord.Empties);
        _bonusSongRecord = MasterManager.ScoreRankingBonusSongMaster.Records.GetValueOrDefault(scoreRankingId, ScoreRankingBonusSongMasterRecord.Empties);
        HowToImageAssets = MasterManager.EventHowToMaster.Records.GetValueOrDefault(scoreRankingId, EventHowToMasterRecord.Empties)
            .Values.Select(page => page.HowToAsset).ToList();
        SongInfo = SongModel.Get(_rankingSongRecords.SongInfoId);
        RankingRewards.Clear();
        // The results are dropped on purpose: these reads are made for their effect on the
        // properties, which hold what has come since the last look.
        DeliveredStartRewards.Get();
        DeliveredRankingRewards.Get();
        Started.Value = false;
    }

    /// <summary>The points of a hit.</summary>
    public int GetScoreByGrade(NoteControllerBase.Grade grade) => grade switch
    {
        NoteControllerBase.Grade.Perfect => _rankingSongRecords.PointPerfect,
        NoteControllerBase.Grade.Great => _rankingSongRecords.PointGreat,
        NoteControllerBase.Grade.Good => _rankingSongRecords.PointGood,
        NoteControllerBase.Grade.Miss => _rankingSongRecords.PointMiss,
        _ => 0,
    };

    /// <summary>What playing along can earn.</summary>
    public IReadOnlyDictionary<int, ScoreRankingPlayRewardMasterRecord> GetPlayRewardTable() => _scoreRankingPlayRewardRecord;

    /// <summary>
    /// Gives the AddBonus of the empty record for a song that is not on the list, so callers need
    /// not ask IsScoreBonusSong first.
    /// </summary>
    public int GetScoreBonus(int songInfoId) => _bonusSongRecord.GetValueOrDefault(songInfoId, ScoreRankingBonusSongMasterRecord.Empty).AddBonus;

    /// <summary>
    /// Asks only whether the song is listed, whatever the size of its bonus.
    /// </summary>
    public bool IsScoreBonusSong(int songInfoId) => _bonusSongRecord.ContainsKey(songInfoId);
}
