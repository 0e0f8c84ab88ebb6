using System.Text.Json;
using PBAApiScoreRankingHighScore;
using PBCommonScoreRanking;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The player's best scores in all contests.</summary>
public sealed partial class ScoreRankingEventModel
{
    /// <summary>As last fetched.</summary>
    public static List<ScoreRankingData> HighScoreRankingDataList { get; private set; } = [];

    static ScoreRankingEventModel() => Statics.OnReset(() => HighScoreRankingDataList = []);

    /// <summary>Fetches the best scores; offline from the local store. Without an answer the last ones stay.</summary>
    public static async Task SendScoreRankingHighScore(int scoreRankingId)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            HighScoreRankingDataList = ServerDataSave.GetDocument("ScoreRanking").Items("scoreRankingDataList").Select(Read).ToList();
            return;
        }

        var result = await GameHttp.I.Send(new PBAApiScoreRankingHighScoreReq { ScoreRankingId = scoreRankingId });
        if (result.Succeeded)
        {
            HighScoreRankingDataList = [.. result.Resp.ScoreRankingDataList];
        }
    }

    /// <summary>The best score on a song in the latest contest that has begun, as another one may have had the same song.</summary>
    public static ScoreRankingData? FindBest(int songInfoId) => HighScoreRankingDataList.Where(data => data.SongInfoId == songInfoId)
        .MaxBy(data => Get(data.ScoreRankingId).StartDt is var start && start <= ServerDateTime.AppNow ? start : DateTimeOffset.MinValue);

    /// <summary>Replaces the best score on a song by a better one. A song without an entry gets none.</summary>
    public static void SetHighScoreData(int songInfoId, ResultScoreData result)
    {
        if (FindBest(songInfoId) is not { } best || best.Score >= result.Score)
        {
            return;
        }

        best.Score = result.Score;
        best.PerfectCount = result.PerfectCount;
        best.GreatCount = result.GreatCount;
        best.GoodCount = result.GoodCount;
        best.MissCount = result.MissCount;
        best.MaxCombo = result.BestComboCount;
    }

    private static ScoreRankingData Read(JsonElement stored) => new()
    {
        ScoreRankingId = stored.Int("scoreRankingId"),
        SongInfoId = stored.Int("songInfoId"),
        VocalIndex = stored.Int("vocalIndex"),
        Difficulty = stored.Int("difficulty"),
        Score = stored.Int("score"),
        MaxCombo = stored.Int("maxCombo"),
        PerfectCount = stored.Int("perfectCount"),
        GreatCount = stored.Int("greatCount"),
        GoodCount = stored.Int("goodCount"),
        MissCount = stored.Int("missCount"),
        Rank = stored.Int("rank"),
        NextRankPoint = stored.Int("nextRankPoint"),
        PlayedFlg = stored.Bool("playedFlg"),
    };
}
