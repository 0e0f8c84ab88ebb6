using PBCommon;
using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

// Handing a finished live's score to the result scene.
public abstract partial class IngameControllerBase
{
    private protected ResultScoreData CollectScore(FullComboState clearState)
    {
        _uiController.AtShowResultUI();
        var score = _chartPlayer!.ScoreManager;
        var combo = _chartPlayer.ComboManager!;
        return IngameDebugManager.IsRankForced
            ? IngameDebugManager.Instance!.GetDebugDummyRankData()
            : new ResultScoreData
            {
                SecretCount = score.Count_SecretNoteSuccess,
                IsFullCombo = clearState != FullComboState.None,
                IsAllPerfect = clearState == FullComboState.AllPerfect,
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
    }

    private protected async Task ShowResult(ResultScoreData result)
    {
        var opened = await SceneSystem.Instance!.LoadSubSceneAsync<ResultSceneController>(SceneKeyDef.Result, new VaySceneEntryParamBase(), this);
        if (opened?.LoadedScene is { } scene)
        {
            scene.isStartInIdRoom = _isStartInIdRoom;
            scene.SetResultScore(result);
            return;
        }

        LeaveWithoutResult();
    }

    /// <summary>A result that cannot be shown must not hold the player.</summary>
    private protected static void LeaveWithoutResult()
    {
        TransitionManager.InAsync()?.Subscribe();
        GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true);
    }

    private protected void StopSounds()
    {
        BgmManager.Instance.Alive()?.StopBgm(unloadBank: true);
        foreach (var bank in StageHeroes().Select(hero => HeroModel.Get(hero).VoiceBank).Where(SoundManager.Instance!.IsBankLoaded))
        {
            SoundManager.Instance.UnloadBank(bank);
        }
    }
}
