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
        return FinishedScore.Collect(_chartPlayer!.ScoreManager, _chartPlayer.ComboManager, clearState);
    }

    private protected async Task ShowResult(ResultScoreData result)
    {
        var opened = await SceneSystem.Instance!.LoadSubSceneAsync<ResultSceneController>(SceneKeyDef.Result, new VaySceneEntryParamBase(), this);
        if (opened?.LoadedScene is { } scene)
        {
            // A wide window shows the stage beside the result, where an empty lane would lead nowhere.
            _backGroundPlayer.Alive()?.SetNote3DCameraVisible(false);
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
}
