using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The menu over a live that is being prepared: the choice of the difficulty, and who plays along.</summary>
internal static class LiveMatchingMenu
{
    internal static ZRNMatchingMenuSceneController? Find() =>
        SceneSystem.Instance.Alive()?.GetExistingScene(SceneKeyDef.Matching) as ZRNMatchingMenuSceneController;

    /// <param name="onDifficultySelected">Runs when the player has chosen.</param>
    public static async Task OpenAsync(VaySceneBase live, LiveTerms terms, Action onDifficultySelected)
    {
        if (SceneSystem.Instance.Alive() is not { } scenes || Assets.FindFile(SceneKeyDef.Matching + ".scene.xml") == null)
        {
            return;
        }

        var opened = await scenes.LoadSubSceneAsync<ZRNMatchingMenuSceneController>(SceneKeyDef.Matching, new VaySceneEntryParamBase(), live);
        if (opened?.LoadedScene is not { } matching)
        {
            return;
        }

        matching.OnDifficultySelected = onDifficultySelected;
        matching.SetCountDownTime(0, false);
        if (terms.IsForOne || DebugSettingsAsset.IsOffline)
        {
            matching.SetSoloModeBeforeStageLoad();
        }
        else
        {
            matching.ApplyWaitingViewStatus(true);
        }
    }
}
