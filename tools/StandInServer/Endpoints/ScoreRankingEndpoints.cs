using PBAApiMatchingPrep;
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

    public PBAApiScoreRankingHighScoreResp HighScores(ServerPlayer player, PBAApiScoreRankingHighScoreReq request) => new()
    {
        ScoreRankingHighScoreResult = ScoreRankingHighScoreResult.Success,
        ScoreRankingDataList = { Tables.Get<ScoreRankingSongMaster>().Records.Keys.Where(id => request.ScoreRankingId == 0 || request.ScoreRankingId == id).Select(id => BestOf(player, id)) },
    };

    public PBAApiScoreRankingStartResp Start(ServerPlayer player, PBAApiScoreRankingStartReq request) => new()
    {
        ScoreRankingStartResult = Begin(player, request.ScoreRankingId, request.SongInfoId, request.Difficulty),
        BoostPoint = player.BoostPoints,
        BoostPointRecoveryDt = player.BoostRecoveryAt,
        MoneyInfo = player.Money,
        ItemInfo = player.Item(BoostCover.RecoveryItemId),
    };

    public PBAApiScoreRankingRetryResp Retry(ServerPlayer player, PBAApiScoreRankingRetryReq request) => new()
    {
        ScoreRankingRetryResult = Begin(player, request.ScoreRankingId, request.SongInfoId, request.Difficulty) switch
        {
            ScoreRankingStartResult.Success => ScoreRankingRetryResult.Success,
            ScoreRankingStartResult.ErrCostShort => ScoreRankingRetryResult.ErrCostShort,
            _ => ScoreRankingRetryResult.ErrInvalid,
        },
        BoostPoint = player.BoostPoints,
        BoostPointRecoveryDt = player.BoostRecoveryAt,
        MoneyInfo = player.Money,
        ItemInfo = player.Item(BoostCover.RecoveryItemId),
    };

    public PBAApiScoreRankingRetireResp Retire(ServerPlayer player, PBAApiScoreRankingRetireReq request)
    {
        player.State<Contests>().Running = null;
        return new() { ScoreRankingRetireResult = ScoreRankingRetireResult.Success };
    }

    public PBAApiScoreRankingResultResp Result(ServerPlayer player, PBAApiScoreRankingResultReq request)
    {
        if (player.State<Contests>().Running is not var (id, difficulty))
        {
            return new() { ScoreRankingResultResult = ScoreRankingResultResult.ErrInvalid };
        }

        player.State<Contests>().Running = null;
        var (best, song) = (BestOf(player, id), Tables.Get<ScoreRankingSongMaster>().Records[id]);
        if (!best.PlayedFlg || request.Score > best.Score)
        {
            var notes = Math.Max(1, request.PerfectCount + request.GreatCount + request.GoodCount + request.MissCount);
            (best.PlayedFlg, best.Difficulty, best.Score, best.MaxCombo) = (true, difficulty, request.Score, request.MaxCombo);
            (best.PerfectCount, best.GreatCount, best.GoodCount, best.MissCount) = (request.PerfectCount, request.GreatCount, request.GoodCount, request.MissCount);
            best.Rank = Math.Max(1, LastPlace * (notes - request.PerfectCount) / notes);
            best.NextRankPoint = request.PerfectCount == notes ? request.Score : request.Score + song.PointPerfect;
        }

        player.AddExp(song.PlayerExp);
        var rewards = Tables.Get<ScoreRankingPlayRewardMaster>().Records[song.SongPlayRewardGroupId].Values
            .Select(reward => player.Grant(reward.RewardComIdType, reward.RewardComId, reward.RewardComCount)).ToList();
        return new()
        {
            ScoreRankingResultResult = ScoreRankingResultResult.Success,
            AddPlayerExp = song.PlayerExp,
            ScoreRankingData = best,
            RewardCOList = { rewards },
            PlayRewardList = { rewards.Select(reward => new LivePlayReward { RewardCO = reward }) },
        };
    }

    private ScoreRankingStartResult Begin(ServerPlayer player, int id, int songId, int difficulty)
    {
        if (Tables.Get<ScoreRankingSongMaster>().Records.GetValueOrDefault(id) is not { } song || song.SongInfoId != songId)
        {
            return ScoreRankingStartResult.ErrSongMismatch;
        }

        var missing = song.UseBB - player.BoostPoints;
        if (missing > 0 && !Server.Group<MatchingEndpoints>().TryBuyBoostPoints(player, new PBAApiMatchingPrepResp { ShortBoostPoint = missing }))
        {
            return ScoreRankingStartResult.ErrCostShort;
        }

        player.BoostPoints -= song.UseBB;
        player.State<Contests>().Running = (id, difficulty);
        return ScoreRankingStartResult.Success;
    }

    private ScoreRankingData BestOf(ServerPlayer player, int id)
    {
        var song = Tables.Get<ScoreRankingSongMaster>().Records[id];
        var bests = player.State<Contests>().Bests;
        bests.TryAdd(id, new() { ScoreRankingId = id, SongInfoId = song.SongInfoId, VocalIndex = song.VocalIndex });
        return bests[id];
    }

    private sealed class Contests
    {
        public Dictionary<int, ScoreRankingData> Bests { get; } = [];

        public (int Id, int Difficulty)? Running { get; set; }
    }
}
