/*
 * Opens the result for a preview without a song having been played. It runs the matching sample to
 * get a live, unloads the matching scene, writes the chosen mode and difficulty into
 * VolatileContext and hands a made-up score to the controller. The context is filled before the
 * scene opens, since the controller picks its chain of views from it.
 */
using Vay.Ingame;

namespace Vay;

public sealed partial class ResultSceneController
{
    [Sample("Result")]
    private static async Task Sample(Preview preview)
    {
        var matching = await ZRNMatchingMenuSceneController.Sample(preview);
        var live = (IngameNormalStageController)matching.ParentScene!;
        await SceneSystem.Instance!.UnloadSubSceneAsync(matching);
        live.UIController.AtShowResultUI();

        var context = VolatileContext.Instance;
        context.isSoloMode = preview.Get("practice", false);
        context.IsScoreRankingMode = preview.Get("ranking", false);
        context.SelectedDifficulty = preview.Choice("difficulty", ChartPlayer.Difficulty.Hard);
        var chart = MasterManager.SongChart2DMaster.Records[context.SelectedSongInfoId][context.SelectedDifficulty];
        // The default score is 93 percent of the last border, so it falls just short of the
        // highest rank.
        float[] borders = [.. MasterManager.ScoreRankBorderMaster.Records[chart.ScoreRankBorderId].Values.Select(rank => rank.BaseDeckPower)];
        var (perfect, great, good, miss) = (preview.Get("perfect", 212), preview.Get("great", 18), preview.Get("good", 3), preview.Get("miss", 2));
        // Combo and flags follow from the counts so that they agree: 212 + 18 + 3 hits and 2
        // misses give a best combo of 233 / 3 = 77.
        var score = new ResultScoreData
        {
            Score = preview.Get("score", (int)(borders[^1] * 0.93f)),
            RankBorder = borders,
            PerfectCount = perfect,
            GreatCount = great,
            GoodCount = good,
            MissCount = miss,
            BestComboCount = (perfect + great + good) / (miss + 1),
            HasComboCanceled = miss > 0,
            IsFullCombo = miss == 0,
            IsAllPerfect = great + good + miss == 0,
        };
        if (!IngameControllerBase.IsOfflinePlay)
        {
            // The server would wait for a song that was played.
            context.ResultInfo = ResultViewSamples.Rewards(score.GetRankId());
        }

        (await preview.OverAsync<ResultSceneController>(live)).SetResultScore(score);
    }
}
