/*
 * Reports play logs and song configs, and counts the lives in which a player was the best of the
 * room. The logs are computed on each request from the player's Records, which are only read here.
 * The one thing stored is the Triumphs state, which OnLiveFinished raises and PlayLog reads. Logs
 * can be asked for any player by id, song configs only for the caller.
 */
using PBAApiPlayLog;
using PBAApiPlayLogSong;
using PBAApiPlayLogSongAll;
using PBAApiSongConfigAllGet;
using PBAApiSongConfigGet;
using PBCommonFavo;
using PBCommonPlayLog;
using PBCommonSong;

namespace Tempolane.StandIn;

/// <summary>What finished lives leave behind: play logs, and the deck last used for each song.</summary>
public sealed class RecordEndpoints : EndpointGroup
{
    /// <summary>
    /// An unknown player gets an empty response. Entries come from the difficulties found in
    /// Records, and one without a triumph shows an MvpCount of 0.
    /// </summary>
    public PBAApiPlayLogResp PlayLog(PBAApiPlayLogReq request) => Players.Find(request.PlayerId) is not { } player ? new() : new()
    {
        FavoPointTotal = player.Favo.FavoPoint,
        HeroFavoList = { player.HeroFavo.Select(hero => new HeroFavo { HeroInfoId = hero.Key, FavoPointHero = hero.Value }) },
        DifficultyPlayLogList =
        {
            player.Records.Values.GroupBy(record => record.Difficulty).Select(songs => new DifficultyPlayLogInfo
            {
                Difficulty = songs.Key,
                PlayFinishCount = songs.Sum(song => song.PlayFinishCount),
                MvpCount = player.State<Triumphs>().Counts.GetValueOrDefault(songs.Key),
                FullComboSongCount = songs.Count(song => song.FullComboCount > 0),
                AllPerfectSongCount = songs.Count(song => song.AllPerfectCount > 0),
            }),
        },
    };

    /// <summary>
    /// A song without records, or an unknown player, still gives an entry that carries the song id
    /// and no difficulties.
    /// </summary>
    public PBAApiPlayLogSongResp SongLog(PBAApiPlayLogSongReq request) =>
        new() { SongPlayLogInfo = SongLogs(request.PlayerId).FirstOrDefault(song => song.SongInfoId == request.SongInfoId) ?? new() { SongInfoId = request.SongInfoId } };

    public PBAApiPlayLogSongAllResp AllSongLogs(PBAApiPlayLogSongAllReq request) =>
        new() { PlayLogSongAllResult = PlayLogSongAllResult.Success, SongPlayLogInfoList = { SongLogs(request.PlayerId) } };

    public PBAApiSongConfigGetResp SongConfig(ServerPlayer player, PBAApiSongConfigGetReq request) =>
        new() { SongConfigInfo = player.SongConfigs.GetValueOrDefault(request.SongInfoId) ?? new SongConfigInfo { SongInfoId = request.SongInfoId } };

    public PBAApiSongConfigAllGetResp AllSongConfigs(ServerPlayer player, PBAApiSongConfigAllGetReq request) =>
        new() { SongConfigAllGetResult = SongConfigAllGetResult.Success, SongConfigInfoList = { player.SongConfigs.Values } };

    /// <summary>Who plays alone is nobody's best.</summary>
    protected internal override void OnLiveFinished(FinishedLive live)
    {
        // The score list covers the room, so the MVP's id must be compared with the player this
        // call is for; otherwise others would be credited as well.
        if (live.Room.Seats.Count > 1 && live.Result.FinishScoreList.Any(score => score.IsMvp && score.PlayerId == live.Player.Id))
        {
            var counts = live.Player.State<Triumphs>().Counts;
            counts[live.Seat.Difficulty] = counts.GetValueOrDefault(live.Seat.Difficulty) + 1;
        }
    }

    /// <summary>
    /// Records has one entry per song and difficulty, and this gathers them by song: two
    /// difficulties of one song become one log with two entries. An unknown player yields an empty
    /// sequence.
    /// </summary>
    private IEnumerable<SongPlayLogInfo> SongLogs(long playerId) => (Players.Find(playerId)?.Records ?? [])
        .GroupBy(record => record.Key.SongId, record => record.Value)
        .Select(song => new SongPlayLogInfo { SongInfoId = song.Key, SongDifficultyPlayLogList = { song } });

    [Kept("triumphs")]
    private sealed class Triumphs
    {
        /// <summary>By difficulty, the lives in which the player was the room's best.</summary>
        public Dictionary<int, long> Counts { get; } = [];
    }
}
