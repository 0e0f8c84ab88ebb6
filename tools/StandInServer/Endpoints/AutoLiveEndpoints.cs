/*
 * Handles automatic play: it stores replays, counts the lives of a run and reports the totals.
 * SetCount opens a run by noting the stock the player starts with. OnLiveFinished then files each
 * automatic live in the run's results, while a live played by hand may replace the song's stored
 * replay. OnAssetsUpdate sums the results into the response and clears them. All of this is shared
 * through the player's Run state.
 */
using Google.Protobuf;
using PBAApiLiveAutoCountGet;
using PBAApiLiveAutoCountSet;
using PBAApiPlayerAssetsUpdate;
using PBAApiReplaySongDataGet;
using PBCommonAutoLive;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Keeps the replay of each song's best live, counts the lives of a run and sums up what they earned.</summary>
public sealed class AutoLiveEndpoints : EndpointGroup
{
    /// <summary>
    /// Both a song without a stored replay and a replay whose Read yields null end as ErrNotFound.
    /// </summary>
    public PBAApiReplaySongDataGetResp Replay(ServerPlayer player, PBAApiReplaySongDataGetReq request) =>
        player.State<Run>().Replays.GetValueOrDefault(request.SongInfoId)?.Read() is { } bytes
            ? new() { ReplaySongDataGetResult = ReplaySongDataGetResult.Success, ReplayData = bytes }
            : new() { ReplaySongDataGetResult = ReplaySongDataGetResult.ErrNotFound };

    public PBAApiLiveAutoCountSetResp SetCount(ServerPlayer player, PBAApiLiveAutoCountSetReq request)
    {
        var run = player.State<Run>();
        run.Count = request.AutoLiveCount;
        // The starting stamina and money have to be noted before the run's lives change them; the
        // summary later starts from this snapshot.
        run.Sum = new() { StartItemCount = player.Item(AutoLiveManager.Item_Stamina).ItemCount, StartMoneyFree = player.MoneyFree, StartMoneyStore = player.MoneyStore };
        return new() { LiveAutoCountSetResult = LiveAutoCountSetResult.Success };
    }

    public PBAApiLiveAutoCountGetResp GetCount(ServerPlayer player, PBAApiLiveAutoCountGetReq request) => new()
    {
        LiveAutoCountGetResult = LiveAutoCountGetResult.Success,
        AutoLiveCount = player.State<Run>().Count,
        AutoLiveExeCount = player.State<Run>().Results.Count,
    };

    protected internal override void OnLiveFinished(FinishedLive live)
    {
        var run = live.Player.State<Run>();
        // An automatic live goes into the run and leaves the stored replay alone, even if its
        // score is higher.
        if (live.Seat.Preparation.IsAutoLive)
        {
            run.Results.Add(live.Result);
        }
        else if (!live.Request.ReplayData.IsEmpty && live.Score.Score >= run.Scores.GetValueOrDefault(live.Room.SongId))
        {
            // Score and replay are replaced together so that they describe the same live. A tie
            // counts as best: with 900000 stored, another 900000 takes over and 899999 does not. A
            // first live is compared with 0.
            run.Scores[live.Room.SongId] = live.Score.Score;
            run.Replays[live.Room.SongId] = new(live.Request.ReplayData);
        }
    }

    /// <summary>The sum is told once, on the way home, which ends the run.</summary>
    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants)
    {
        var run = player.State<Run>();
        // Leaving here keeps the results, so they wait for an update that does ask for them. The
        // count test also makes the access to the last result below valid.
        if (run.Results.Count == 0 || !wants(ReqPlayerAssetsUpdateType.AutoLiveResult))
        {
            return;
        }

        // The copy constructor clones the snapshot, so the totals are set on the response's own
        // object and run.Sum keeps just the starting figures.
        response.AutoLiveResultInfo = new(run.Sum)
        {
            IsAutoLiveResult = true,
            PlayCount = run.Results.Count,
            PlayFinishCount = run.Results.Count,
            EventId = run.Results[^1].EventId,
            EventPoint = run.Results.Sum(result => result.AddEventPoint),
            FavoPointHero = run.Results.Sum(result => result.HeroLiveFavoList.Count(like => like.TargetPlayerId == player.Id)),
            RewardCOList = { run.Results.SelectMany(result => result.RewardCOList) },
        };
        run.Results.Clear();
    }

    [Kept("autoLives")]
    private sealed class Run
    {
        public Dictionary<int, Replay> Replays { get; } = [];

        public Dictionary<int, int> Scores { get; } = [];

        /// <summary>
        /// Automatic lives not yet reported; their number is also the count of executed lives that
        /// GetCount returns.
        /// </summary>
        public List<LSLiveResult.LSWSLiveResultResp> Results { get; } = [];

        public AutoLiveResultInfo Sum { get; set; } = new();

        public int Count { get; set; }
    }
}
