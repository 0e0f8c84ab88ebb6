using System.Diagnostics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>
/// Opens a live at once, without the way through the menus: for a look at a stage, a chart or the display. Where nobody
/// plays, the notes play themselves.
/// </summary>
public static class LiveTrial
{
    private const int FirstSong = 100100;
    private const double LongestLoading = 60;

    private static IngameControllerBase? Live => SceneSystem.Instance?.CurrentMainScene as IngameControllerBase;

    /// <summary>Whether this key names the scene of a live.</summary>
    public static bool Handles(string sceneKey) => sceneKey == SceneKeyDef.InGameSample || sceneKey == SceneKeyDef.MVModeStage;

    /// <param name="playsItself">Nobody plays and nobody watches it load: comes back when the count-down begins.</param>
    public static void Open(string sceneKey, bool playsItself)
    {
        var opening = OpenAsync(sceneKey, playsItself);
        opening.Forget("Trying out a live");
        var latest = Stopwatch.StartNew();
        while (playsItself && Live is not { State: >= IngameControllerBase.PlayState.CountDown } && !(opening.IsCompleted && Live == null) && latest.Elapsed.TotalSeconds < LongestLoading)
        {
            Loop.Current.RunFrame();
            Thread.Sleep(1);
        }
    }

    private static async Task OpenAsync(string sceneKey, bool playsItself)
    {
        SceneLoader.Load(SceneKeyDef._StartupScene)?.Start();
        await Wait.Until(() => SceneSystem.Instance?.CurrentMainScene is ZRNHomeMenuController && !GlobalCanvasManager.Instance!.OverallGuard.IsGuarding);
        var context = VolatileContext.Instance;
        context.SelectedSongInfoId = FirstSong;
        context.Is2DMode = sceneKey == SceneKeyDef.MVModeStage;
        context.IngameSceneKey = sceneKey;
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = playsItself ? ChartPlayer.PlayMode.APAuto : ChartPlayer.PlayMode.Casual;
        BgmManager.Instance?.StopBgm(unloadBank: false);
        await SceneSystem.Instance!.ChangeMainSceneAsync<Gpf.SceneBase>(sceneKey, new VaySceneEntryParamBase());
    }
}
