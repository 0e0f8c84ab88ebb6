using System.Diagnostics;
using R3;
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

    /// <summary>Whether this key names the scene of a live.</summary>
    public static bool Handles(string? sceneKey) =>
        sceneKey != null && (sceneKey == SceneKeyDef.InGameSample || sceneKey == SceneKeyDef.MVModeStage || MasterStages().Contains(sceneKey));

    /// <param name="playsItself">Nobody plays and nobody watches it load: comes back when the count-down begins.</param>
    public static void Open(string sceneKey, bool playsItself)
    {
        var opening = OpenAsync(sceneKey, playsItself);
        opening.Forget("Trying out a live");
        var latest = Stopwatch.StartNew();
        while (playsItself && latest.Elapsed.TotalSeconds < LongestLoading && !IsReady && !(opening.IsCompleted && Live == null))
        {
            Loop.Current.RunFrame();
            Thread.Sleep(1);
        }
    }

    private static IngameControllerBase? Live => SceneSystem.Instance?.CurrentMainScene as IngameControllerBase;

    private static bool IsReady => Live is { State: >= IngameControllerBase.PlayState.CountDown };

    private static IEnumerable<string> MasterStages() => MasterManager.Instance == null ? [] : MasterManager.SongStageMaster.Records.Values.Select(stage => stage.StageAsset);

    private static async Task OpenAsync(string sceneKey, bool playsItself)
    {
        if (!SceneSystem.Exists)
        {
            await MakeApp();
        }

        var context = VolatileContext.Instance;
        if (!MasterManager.SongSoundMaster.Records.ContainsKey(context.SelectedSongInfoId))
        {
            context.SelectedSongInfoId = FirstSong;
        }

        context.Is2DMode = sceneKey == SceneKeyDef.MVModeStage;
        context.IngameSceneKey = sceneKey;
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = playsItself ? ChartPlayer.PlayMode.APAuto : ChartPlayer.PlayMode.Casual;
        await SceneSystem.Instance!.ChangeMainSceneAsync<Gpf.SceneBase>(sceneKey, new VaySceneEntryParamBase());
    }

    /// <summary>The services, tables and player files that the start-up would have brought.</summary>
    private static async Task MakeApp()
    {
        foreach (var part in (string[])["AppServices", "SoundManager", "AppCanvases"])
        {
            Assets.Get<SceneTemplate>(part)!.Instantiate();
        }

        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings");
        ZRNConfigSceneAsset.Instance = new ZRNConfigSceneAsset();
        PlayerController.CreatePlayer();
        await MasterManager.LoadMastersFromLocal().LastAsync();
        await PlayerController.Player.PlayerDataAccessorUseCase.LoadPlayerData([]).LastAsync();
        await NewPlayer.PrepareAsync();
        await TransitionManager.Setup(GlobalCanvasManager.Instance!.TransitionCanvas.Object);
    }
}
