using PBCommon;
using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

// What a finished live has brought: counted, saved and shown.
public sealed partial class IngameNormalStageController
{
    private const int FeverConditionOfFinish = 5;

    protected override void UpdateOnFinish()
    {
        var context = VolatileContext.Instance;
        if (context.IsWatchMode)
        {
            SetState(PlayState.Close);
            StopSounds();
            Clock.Stop();
            Cover(QuickFade, Color.Black, () => GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true));
            return;
        }

        context.IngamePlayCounts[context.SelectedSongInfoId] = context.IngamePlayCounts.GetValueOrDefault(context.SelectedSongInfoId) + 1;
        _uiController.EndLive();
        var clearState = JudgeCombo();
        context.IsFullCombo |= clearState == FullComboState.FullCombo;
        var isSaved = DebugSettingsAsset.IsOffline && !context.isSoloMode && IngameDebugManager.Instance is not { DebugResultRank: not 0 };
        if (isSaved && !context.IsFirstDRD && !context.IsFirstRMK)
        {
            SaveExp();
        }

        ReportFinish(clearState);
        context.ResultScore = _chartPlayer!.ScoreManager.Score;
        var result = CollectResult(clearState);
        context.OldHighScore = SongModel.Get(context.SelectedSongInfoId).GetPlayData(context.SelectedDifficulty).HighScore;
        if (isSaved)
        {
            SaveHighScore(result, clearState);
        }

        if (context.IsReplayMode)
        {
            OpenReplayDialog();
        }
        else
        {
            OpenResult(result).Forget("The result");
        }

        base.UpdateOnFinish();
    }

    /// <summary>The level that so much experience reaches from here, and how many levels that is.</summary>
    internal static int CountLevelUps(int level, long exp)
    {
        var levels = MasterManager.PlayerExpMaster.Records;
        var gain = 0;
        while (level + gain < levels.Count && levels.TryGetValue(level + gain + 1, out var next) && exp >= next.PlayerExp)
        {
            gain++;
        }

        return gain;
    }

    private FullComboState JudgeCombo()
    {
        var score = _chartPlayer!.ScoreManager;
        var combo = _chartPlayer.ComboManager!;
        score.HasComboCanceled = combo.HasCanceledCombo;
        var isFullCombo = score.IsFullCombo(combo.BestComboCount, _chartPlayer.SpecifiedNoteCombos);
        return score.IsAllPerfect(isFullCombo) ? FullComboState.AllPerfect : isFullCombo ? FullComboState.FullCombo : FullComboState.None;
    }

    private void SaveExp()
    {
        var player = PlayerInfoModel.Get();
        var gained = (int)MathF.Floor(_songChartMaster!.PlayerExpRate * 100);
        var exp = player.Exp + gained;
        var levels = CountLevelUps(player.Level, exp);
        ServerDataSave.UpdateExp(gained, levels, exp, player.Level + levels);
    }

    private void ReportFinish(FullComboState clearState)
    {
        if (VolatileContext.Instance.isSoloMode && !isGameRetired)
        {
            return;
        }

        var score = _chartPlayer!.ScoreManager;
        var combo = _chartPlayer.ComboManager!;
        var threshold = MasterManager.FeverConditionMaster.Records.GetValueOrDefault(FeverConditionOfFinish)?.Threshold ?? 1;
        SendFinishLive(
            score.Score, combo.BestComboCount, score.Count_Perfect, score.Count_Great, score.Count_Good, score.Count_Miss, clearState,
            score.Count_SecretNoteSuccess, score.SkillNoteSuccessCount, combo.TotalComboSuccessCount,
            score.CurrentTotalJudgeSuccessRateUptoFever >= threshold, _chartPlayer.ClearsFeverCondition);
    }

    private ResultScoreData CollectResult(FullComboState clearState)
    {
        _uiController.AtShowResultUI();
        var context = VolatileContext.Instance;
        var score = _chartPlayer!.ScoreManager;
        var combo = _chartPlayer.ComboManager!;
        var result = IngameDebugManager.Instance is { DebugResultRank: not 0 } debug
            ? debug.GetDebugDummyRankData()
            : new ResultScoreData
            {
                SecretCount = score.Count_SecretNoteSuccess,
                judgedFullCombo = clearState != FullComboState.None,
                judgedAllPerfect = clearState == FullComboState.AllPerfect,
                Score = score.Score,
                RankBorder = score.RankBorder,
                PerfectCount = score.Count_Perfect,
                GreatCount = score.Count_Great,
                GoodCount = score.Count_Good,
                MissCount = score.Count_Miss,
                NoteCategoryHistory = score.NoteCategoryHistory,
                BestComboCount = combo.BestComboCount,
                HasComboCanceled = combo.HasCanceledCombo,
            };
        if (context is { IsScoreRankingMode: true, SelectedDifficulty: ChartPlayer.Difficulty.VeryHardPlus })
        {
            result.Score += ScoreRankingEventModel.GetCurrent().VeryHardPlusPoint;
        }

        return result;
    }

    private void SaveHighScore(ResultScoreData result, FullComboState clearState)
    {
        var context = VolatileContext.Instance;
        var record = new JsonSongDifficultyPlayLogList
        {
            difficulty = (int)context.SelectedDifficulty,
            highScore = result.Score,
            highScoreRankId = context.CalcScoreRankId(),
            maxPerfectCount = result.PerfectCount,
        };
        ServerDataSave.UpdateHighScore(context.SelectedSongInfoId, record, (int)clearState, _chartPlayer!.SpecifiedNoteCombos);
    }

    private async Task OpenResult(ResultScoreData result)
    {
        var opened = await SceneSystem.Instance!.LoadSubSceneAsync<ResultSceneController>(SceneKeyDef.Result, new VaySceneEntryParamBase(), this);
        if (opened?.LoadedScene is { } scene)
        {
            scene.isStartInIdRoom = _isStartInIdRoom;
            scene.SetResultScore(result);
            return;
        }

        // What was won is saved: a result that cannot be shown must not hold the player.
        TransitionManager.InAsync()?.Subscribe();
        GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true);
    }

    private void StopSounds()
    {
        BgmManager.Instance.Alive()?.StopBgm(unloadBank: true);
        foreach (var bank in StageHeroes().Select(hero => HeroModel.Get(hero).VoiceBank).Where(SoundManager.Instance!.IsBankLoaded))
        {
            SoundManager.Instance.UnloadBank(bank);
        }
    }
}
