using Google.Protobuf;
using PBAApiReplayDataGet;
using PBAApiReplayList;
using PBAApiScoreRankingReplayDataGet;
using PBAApiScoreRankingReplayList;
using PBCommonReplay;
using PBCommonScoreRanking;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Keeps the replay of every finished live. Each player's best one on a ranking's song is that ranking's replay.</summary>
public sealed class ReplayListEndpoints : EndpointGroup
{
    public PBAApiReplayListResp List(ServerPlayer player, PBAApiReplayListReq request) =>
        new() { ReplayListResult = ReplayListResult.Success, ReplayInfoList = { player.State<Replays>().Select(replay => replay.Info) } };

    public PBAApiReplayDataGetResp Get(ServerPlayer player, PBAApiReplayDataGetReq request) => Find(player, request.RoomId) is { } bytes
        ? new() { ReplayDataGetResult = ReplayDataGetResult.Success, ReplayData = bytes }
        : new() { ReplayDataGetResult = ReplayDataGetResult.ErrNotFound };

    public PBAApiScoreRankingReplayListResp RankingList(ServerPlayer player, PBAApiScoreRankingReplayListReq request)
    {
        var best = player.State<Replays>().Select(replay => replay.Info).OrderByDescending(info => info.Score).DistinctBy(info => info.SongInfoId);
        var rows = best.Join(Tables.Get<ScoreRankingSongMaster>().Records.Values, info => info.SongInfoId, song => song.SongInfoId, (info, song) => new ScoreRankingReplayData
        {
            ScoreRankingReplayId = info.RoomId,
            ScoreRankingId = song.ScoreRankingId,
            SongInfoId = info.SongInfoId,
            VocalIndex = info.VocalIndex,
            Difficulty = info.Difficulty,
            Score = info.Score,
            RegDt = info.RoomCreateDt,
            TwoDFlag = info.TwoDFlag,
        });

        return new() { ScoreRankingReplayListResult = ScoreRankingReplayListResult.Success, ScoreRankingReplayDataList = { rows } };
    }

    public PBAApiScoreRankingReplayDataGetResp RankingGet(ServerPlayer player, PBAApiScoreRankingReplayDataGetReq request) => Find(player, request.ScoreRankingReplayId) is { } bytes
        ? new() { ScoreRankingReplayDataGetResult = ScoreRankingReplayDataGetResult.Success, ReplayData = bytes }
        : new() { ScoreRankingReplayDataGetResult = ScoreRankingReplayDataGetResult.ErrNotFound };

    protected internal override void OnLiveFinished(FinishedLive live)
    {
        if (live.Request.ReplayData.IsEmpty)
        {
            return;
        }

        var deck = live.Seat.Describe().LivePlayerCardList.Select(card =>
            new ReplayDeckPositionInfo { DeckPosition = card.DeckPosition, CardInfoId = card.CardInfoId, CardLevel = card.CardLevel, LimitBreakLevel = card.LimitBreakLevel, CardLuck = card.CardLuck });
        var info = new ReplayInfo
        {
            RoomId = live.Room.Id,
            RoomCreateDt = live.Room.CreatedAt,
            SongInfoId = live.Room.SongId,
            VocalIndex = live.Room.VocalIndex,
            Difficulty = live.Seat.Difficulty,
            Score = live.Score.Score,
            TwoDFlag = live.Request.TwoDFlag,
            ReplayDeckPositionInfoList = { deck },
        };

        live.Player.State<Replays>().Insert(0, (info, live.Request.ReplayData));
    }

    private static ByteString? Find(ServerPlayer player, long roomId) => player.State<Replays>().Find(replay => replay.Info.RoomId == roomId).Bytes;

    private sealed class Replays : List<(ReplayInfo Info, ByteString Bytes)>;
}
