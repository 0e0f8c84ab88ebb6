/*
 * Runs score rankings: a try is begun and paid for, its result is scored and rewarded, and a place
 * is settled once the ranking is over. Begin, shared by Start and Retry, takes the boost points
 * and notes the running try in the player's Contests state. Result needs that note and clears it,
 * and Retire clears it without a result. OnAssetsUpdate later sends the rewards for the place to
 * the present box, once per ranking. Ids guards the direct table lookups in IsPast and BestOf,
 * which throw for an unknown ranking.
 */
using PBAApiMatchingPrep;
using PBAApiPlayerAssetsUpdate;
using PBAApiScoreRankingHighScore;
using PBAApiScoreRankingResult;
using PBAApiScoreRankingRetire;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using PBCommonScoreRanking;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Score rankings. There are too few players to compare, so a place follows from the share of perfect notes.</summary>
public sealed class ScoreRankingEndpoints : EndpointGroup
{
    private const int LastPlace = 10000;

    /// <summary>Two tables describe a ranking, and either may lack it.</summary>
    private IEnumerable<int> Ids => Tables.Get<ScoreRankingMaster>().Records.Keys.Where(Tables.Get<ScoreRankingSongMaster>().Records.ContainsKey);

    /// <summary>
    /// Ranking id 0 asks for all rankings; an id that is not in the tables gives an empty list.
    /// </summary>
    public PBAApiScoreRankingHighScoreResp HighScores(ServerPlayer player, PBAApiScoreRankingHighScoreReq request) => new()
    {
        ScoreRankingHighScoreResult = ScoreRankingHighScoreResult.Success,
        ScoreRankingDataList = { Ids.Where(id => request.ScoreRankingId == 0 || request.ScoreRankingId == id).Select(id => BestOf(player, id)) },
    };

    /// <summary>
    /// Initializers run from top to bottom, so Begin has to stay first: the balances after it then
    /// show what the try has cost.
    /// </summary>
    public PBAApiScoreRankingStartResp Start(ServerPlayer player, PBAApiScoreRankingStartReq request) => new()
    {
        ScoreRankingStartResult = Begin(player, request.ScoreRankingId, request.SongInfoId, request.Difficulty),
        BoostPoint = player.BoostPoints,
        BoostPointRecoveryDt = player.BoostRecoveryAt,
        MoneyInfo = player.Money,
        ItemInfo = player.Item(BoostCover.RecoveryItemId),
    };

    /// <summary>
    /// A retry is a full new start, paid again. Results without a counterpart, such as a song
    /// mismatch, become ErrInvalid. As in Start, the balances must be read after Begin.
    /// </summary>
    public PBAApiScoreRankingRetryResp Retry(ServerPlayer player, PBAApiScoreRankingRetryReq request) => new()
    {
        ScoreRankingRetryResult = Begin(player, request.ScoreRankingId, request.SongInfoId, request.Difficulty) switch
        {
            ScoreRankingStartResult.Success => ScoreRankingRetryResult.Success,
            ScoreRankingStartResult.ErrCostShort => ScoreRankingRetryResult.ErrCostShort,
            ScoreRankingStartResult.ErrDtSpan => ScoreRankingRetryResult.ErrDtSpan,
            _ => ScoreRankingRetryResult.ErrInvalid,
        },
        BoostPoint = player.BoostPoints,
        BoostPointRecoveryDt = player.BoostRecoveryAt,
        MoneyInfo = player.Money,
        ItemInfo = player.Item(BoostCover.RecoveryItemId),
    };

    /// <summary>
    /// Drops the running try, so a result sent afterwards is refused. The boost points spent on it
    /// are not given back.
    /// </summary>
    public PBAApiScoreRankingRetireResp Retire(ServerPlayer player, PBAApiScoreRankingRetireReq request)
    {
        player.State<Contests>().Running = null;
        return new() { ScoreRankingRetireResult = ScoreRankingRetireResult.Success };
    }

    public PBAApiScoreRankingResultResp Result(ServerPlayer player, PBAApiScoreRankingResultReq request)
    {
        // The pattern fails when no try is running. The ranking is checked again because the
        // tables may no longer have it, and the lookups below would throw.
        if (player.State<Contests>().Running is not var (id, difficulty) || !Ids.Contains(id))
        {
            return new() { ScoreRankingResultResult = ScoreRankingResultResult.ErrInvalid };
        }

        // Cleared before anything is granted, so that one paid start yields one result: sending it
        // twice gives ErrInvalid the second time.
        player.State<Contests>().Running = null;

        // The song was played and paid for, so its rewards are given even when the score comes too late for the ranking.
        var isLate = IsPast(id, ranking => ranking.AggregatedMin);
        var (best, song) = (BestOf(player, id), Tables.Get<ScoreRankingSongMaster>().Records[id]);
        // The first result counts whatever its score, even 0; after that only a higher one does,
        // and an equal score keeps the old. The fields are replaced together, so they describe a
        // single run.
        if (!isLate && (!best.PlayedFlg || request.Score > best.Score))
        {
            // At least 1, so that a result without notes does not divide by zero; it gets the last
            // place.
            var notes = Math.Max(1, request.PerfectCount + request.GreatCount + request.GoodCount + request.MissCount);
            (best.PlayedFlg, best.Difficulty, best.Score, best.MaxCombo) = (true, difficulty, request.Score, request.MaxCombo);
            (best.PerfectCount, best.GreatCount, best.GoodCount, best.MissCount) = (request.PerfectCount, request.GreatCount, request.GoodCount, request.MissCount);
            // The place grows with the share of notes that were not perfect. With 490 perfect out
            // of 500 it is 10000 * 10 / 500 = 200; with none it is 10000, and with all of them the
            // 0 is raised to 1.
            best.Rank = Math.Max(1, LastPlace * (notes - request.PerfectCount) / notes);
            // With only perfect notes there is no better place to reach, so the own score is the
            // target. Otherwise it lies the points of one perfect note higher.
            best.NextRankPoint = request.PerfectCount == notes ? request.Score : request.Score + song.PointPerfect;
        }

        player.AddExp(song.PlayerExp);
        // ToList is needed: Grant changes the player, and the response goes through the rewards
        // twice, so a lazy query would grant them twice.
        var rewards = (Tables.Get<ScoreRankingPlayRewardMaster>().Records.GetValueOrDefault(song.SongPlayRewardGroupId)?.Values ?? [])
            .Select(reward => player.Grant(reward.RewardComIdType, reward.RewardComId, reward.RewardComCount)).ToList();
        Server.Group<ReplayListEndpoints>().KeepRanked(player, song, difficulty, request);
        var hits = request.PerfectCount + request.GreatCount;
        var response = new PBAApiScoreRankingResultResp
        {
            ScoreRankingResultResult = isLate ? ScoreRankingResultResult.ErrDtSpan : ScoreRankingResultResult.Success,
            MissionInfoList = { Server.Group<MissionEndpoints>().Count(player, new(song.SongInfoId, request.FullComboState, request.MaxCombo, hits, song.UseBB, ScoreRankId: 0, player.State<Contests>().BeganAt)) },
            AddPlayerExp = song.PlayerExp,
            ScoreRankingData = isLate ? null : best,
            RewardCOList = { rewards },
            PlayRewardList = { rewards.Select(reward => new LivePlayReward { RewardCO = reward }) },
        };
        // The event is chosen by when the try began, not by when its result arrives. Points are
        // added first, so that the total read afterwards includes them.
        var events = Server.Group<EventEndpoints>();
        if (events.EventOf(player.State<Contests>().BeganAt) is { } eventId)
        {
            response.EventPointRewardSeqList.Add(events.AddPoints(player, eventId, song.EventPoint));
            (response.EventId, response.AddEventPoint, response.EventPoint) = (eventId, song.EventPoint, EventEndpoints.EntryOf(player, eventId).Points);
        }

        return response;
    }

    /// <summary>A player's best result in a ranking; without one it is marked as not played.</summary>
    public ScoreRankingData BestOf(ServerPlayer player, int id)
    {
        // Just asking creates the entry, marked as not played. The stored object itself is
        // returned, not a copy, which is how Result updates the best by writing to it.
        var song = Tables.Get<ScoreRankingSongMaster>().Records[id];
        var bests = player.State<Contests>().Bests;
        bests.TryAdd(id, new() { ScoreRankingId = id, SongInfoId = song.SongInfoId, VocalIndex = song.VocalIndex });
        return bests[id];
    }

    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants)
    {
        if (wants(ReqPlayerAssetsUpdateType.ScoreRankingReward))
        {
            // Settled.Add is false for a ranking already paid, so each is rewarded once. It has to
            // stay behind the PlayedFlg test, or unplayed rankings would be marked too.
            var due = Ids.Where(id => IsPast(id, ranking => ranking.RewardDistMin)).Select(id => BestOf(player, id)).Where(best => best.PlayedFlg && player.State<Contests>().Settled.Add(best.ScoreRankingId));
            response.PlayerScoreRankingRewardInfo = new() { ScoreRankingRewardList = { due.Select(best => Settle(player, best)) } };
        }
    }

    private ScoreRankingRewardInfo Settle(ServerPlayer player, ScoreRankingData best)
    {
        // Both ends of a band belong to it. A place outside the bands is still reported, with
        // sequence 0.
        var band = Tables.Get<ScoreRankingRewardMaster>().Records.GetValueOrDefault(best.ScoreRankingId)?.Values.FirstOrDefault(known => known.StartRank <= best.Rank && best.Rank <= known.EndRank);
        var rewards = Tables.Get<ScoreRankingRewardGroupMaster>().Records.GetValueOrDefault(band?.ScoreRankingRewardGroupId ?? 0)?.Values ?? [];
        return new()
        {
            ScoreRankingId = best.ScoreRankingId,
            ScoreRankingRewardSeq = band?.ScoreRankingRewardSeq ?? 0,
            Rank = best.Rank,
            Score = best.Score,
            PresentBoxCOList = { rewards.Select(reward => player.State<PresentBox>().Add(PresentBox.Reward(reward.RewardComIdType, reward.RewardComId, reward.RewardComCount), "Score ranking reward", Now)) },
        };
    }

    /// <summary>Whether the minutes after the end of a ranking are over.</summary>
    private bool IsPast(int id, Func<ScoreRankingMasterRecord, double> minutes) =>
        Tables.Get<ScoreRankingMaster>().Records[id] is var ranking && Now >= ranking.EndDt.AddMinutes(minutes(ranking)).ToUnixTimeSeconds();

    private ScoreRankingStartResult Begin(ServerPlayer player, int id, int songId, int difficulty)
    {
        // Also makes sure that song is assigned below: getting past this test means the ranking
        // exists and its row was read.
        if (!Ids.Contains(id) || Tables.Get<ScoreRankingSongMaster>().Records[id] is var song && song.SongInfoId != songId)
        {
            return ScoreRankingStartResult.ErrSongMismatch;
        }

        if (IsPast(id, _ => 0))
        {
            return ScoreRankingStartResult.ErrDtSpan;
        }

        // Only the shortfall is bought: a cost of 3 with 1 point left asks for 2. Zero or less
        // means that the points suffice.
        var missing = song.UseBB - player.BoostPoints;
        if (missing > 0 && !Server.Group<MatchingEndpoints>().TryBuyBoostPoints(player, new PBAApiMatchingPrepResp { ShortBoostPoint = missing }))
        {
            return ScoreRankingStartResult.ErrCostShort;
        }

        // Spent only after every check has passed. A try still running is simply replaced by the
        // new one.
        player.BoostPoints -= song.UseBB;
        (player.State<Contests>().Running, player.State<Contests>().BeganAt) = ((id, difficulty), Now);
        return ScoreRankingStartResult.Success;
    }

    [Kept("contests")]
    private sealed class Contests
    {
        public Dictionary<int, ScoreRankingData> Bests { get; } = [];

        public HashSet<int> Settled { get; } = [];

        public (int Id, int Difficulty)? Running { get; set; }

        /// <summary>
        /// Stays set when Running is cleared, because Result still needs it for missions and
        /// events.
        /// </summary>
        public long BeganAt { get; set; }
    }
}
