/*
 * Stores replays sent with finished lives and ranking tries, and hands them back by list and by
 * id. Each kind has its own per-player collection, pairing the details to show with the Replay
 * that holds the bytes. OnLiveFinished fills the first, KeepRanked the second, which the score
 * ranking group calls after a try. Lists send only the details; the bytes are read when a single
 * replay is asked for.
 */
using Google.Protobuf;
using PBAApiReplayDataGet;
using PBAApiReplayList;
using PBAApiScoreRankingReplayDataGet;
using PBAApiScoreRankingReplayList;
using PBAApiScoreRankingResult;
using PBCommonReplay;
using PBCommonScoreRanking;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Keeps the newest replays of finished lives, and of tries in score rankings.</summary>
public sealed class ReplayListEndpoints : EndpointGroup
{
    public PBAApiReplayListResp List(ServerPlayer player, PBAApiReplayListReq request) =>
        new() { ReplayListResult = ReplayListResult.Success, ReplayInfoList = { player.State<Replays>().Select(replay => replay.Info) } };

    /// <summary>
    /// A replay of a live is identified by its room id, which OnLiveFinished put into the details.
    /// </summary>
    public PBAApiReplayDataGetResp Get(ServerPlayer player, PBAApiReplayDataGetReq request) => Find(player, request.RoomId) is { } bytes
        ? new() { ReplayDataGetResult = ReplayDataGetResult.Success, ReplayData = bytes }
        : new() { ReplayDataGetResult = ReplayDataGetResult.ErrNotFound };

    public PBAApiScoreRankingReplayListResp RankingList(ServerPlayer player, PBAApiScoreRankingReplayListReq request) =>
        new() { ScoreRankingReplayListResult = ScoreRankingReplayListResult.Success, ScoreRankingReplayDataList = { player.State<RankedReplays>().Select(replay => replay.Info) } };

    /// <summary>
    /// The entries are value tuples, so a failed search gives a default tuple whose Replay is null.
    /// That null, like one from Read, ends as ErrNotFound.
    /// </summary>
    public PBAApiScoreRankingReplayDataGetResp RankingGet(ServerPlayer player, PBAApiScoreRankingReplayDataGetReq request) =>
        player.State<RankedReplays>().FirstOrDefault(replay => replay.Info.ScoreRankingReplayId == request.ScoreRankingReplayId).Replay?.Read() is { } bytes
            ? new() { ScoreRankingReplayDataGetResult = ScoreRankingReplayDataGetResult.Success, ReplayData = bytes }
            : new() { ScoreRankingReplayDataGetResult = ScoreRankingReplayDataGetResult.ErrNotFound };

    internal void KeepRanked(ServerPlayer player, ScoreRankingSongMasterRecord song, int difficulty, PBAApiScoreRankingResultReq result)
    {
        // A result may come without a replay; storing it would list an entry with nothing to play.
        if (result.ReplayData.IsEmpty)
        {
            return;
        }

        var replays = player.State<RankedReplays>();
        // The new id is one above that of the first entry, which therefore has to be the newest:
        // after 7 comes 8. In an empty collection the default tuple has no Info, so ids start at
        // 1. Numbering by the count instead could repeat ids once old entries are gone.
        var info = new ScoreRankingReplayData
        {
            ScoreRankingReplayId = 1 + (replays.FirstOrDefault().Info?.ScoreRankingReplayId ?? 0),
            ScoreRankingId = song.ScoreRankingId,
            SongInfoId = song.SongInfoId,
            VocalIndex = song.VocalIndex,
            Difficulty = difficulty,
            Score = result.Score,
            RegDt = Now,
            TwoDFlag = result.TwoDFlag,
        };

        replays.AddNewest((info, new(result.ReplayData)));
    }

    protected internal override void OnLiveFinished(FinishedLive live)
    {
        if (live.Request.ReplayData.IsEmpty)
        {
            return;
        }

        // Copies the deck as it was played, so that the list can show the card levels of that live
        // even after the cards have grown.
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

        live.Player.State<Replays>().AddNewest((info, new(live.Request.ReplayData)));
    }

    private static ByteString? Find(ServerPlayer player, long roomId) => player.State<Replays>().FirstOrDefault(replay => replay.Info.RoomId == roomId).Replay?.Read();

    [Kept("replays")]
    private sealed class Replays : Newest<(ReplayInfo Info, Replay Replay)>;

    [Kept("rankedReplays")]
    private sealed class RankedReplays : Newest<(ScoreRankingReplayData Info, Replay Replay)>;
}
