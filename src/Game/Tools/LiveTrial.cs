using System.Diagnostics;
using System.Globalization;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>
/// Opens a live at once, without the way through the menus: for a look at a stage, a chart or the display. Where nobody
/// plays, the notes play themselves. "VayStg102_d?song=100500&amp;difficulty=Hard&amp;solo=true&amp;second=42&amp;paused=true" chooses what is played, and
/// from where on it is shown; "vocal=101" plays another vocal, "level=4" sets the graphic level, "dimming=2" the dimming, "shifted=true" the shifted lane, "moments=NAME" writes twelve pictures of the song, or those of "seconds=12.5,40".
/// "blends=2" gives every change of the 3D stage's lights a blend clip of two seconds.
/// </summary>
public static class LiveTrial
{
    private const int FirstSong = 100100;
    private const double LongestLoading = 300;
    private const int Moments = 12;

    /// <summary>Hair and sparks need ordinary frames before a picture.</summary>
    private const int SettlingFrames = 20;

    /// <summary>Frames of this length hurry through what nobody wants to see.</summary>
    private const double HurriedFrame = 0.1;

    private static IngameControllerBase? Live => SceneSystem.Instance?.CurrentMainScene as IngameControllerBase;

    /// <summary>Whether this key names the scene of a live.</summary>
    public static bool Handles(string sceneKey) => sceneKey.Split('?')[0] is var key && (key == SceneKeyDef.InGameSample || key == SceneKeyDef.MVModeStage || key == SceneKeyDef.ShowStage);

    /// <param name="playsItself">Nobody plays and nobody watches it load: comes back when the count-down begins, or at the second that was asked for.</param>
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

        if (playsItself && Live is not { State: >= IngameControllerBase.PlayState.CountDown })
        {
            Log.Error("The live did not start");
            return;
        }

        if (playsItself && ScenePreview.Arguments.TryGetValue("second", out var second))
        {
            HurryTo(float.Parse(second, CultureInfo.InvariantCulture));
        }

        if (playsItself && ScenePreview.Arguments.TryGetValue("moments", out var prefix))
        {
            CaptureMoments(prefix);
        }

        if (ScenePreview.Arguments.ContainsKey("paused"))
        {
            (Live as IngameNormalStageController)?.UIController.SetPauseToggleState(true);
        }
    }

    private static void HurryTo(float second)
    {
        while (Live is { State: < IngameControllerBase.PlayState.EndProduction }
            && !(Live.State == IngameControllerBase.PlayState.Playing && BeatSyncManager.Instance!.CurrentMusicTime.Second >= second))
        {
            // What loads during the count-down gets its time, as it does when nobody hurries.
            Assets.FinishReading();
            Loop.Current.RunFrame(SoundManager.Instance!.IsBankLoading() ? HurriedFrame / 100 : HurriedFrame);
        }
    }

    /// <summary>Writes pictures of the moments that were asked for, or of some that are spread evenly over the song.</summary>
    private static void CaptureMoments(string prefix)
    {
        HurryTo(0);
        var (wasSuspended, length) = (FrameDrawing.IsSuspended, BeatSyncManager.Instance!.GetLengthMSec() / 1000f);
        float[] seconds = ScenePreview.Arguments.TryGetValue("seconds", out var list)
            ? [.. list.Split(',').Select(second => float.Parse(second, CultureInfo.InvariantCulture))]
            : [.. Enumerable.Range(0, Moments).Select(moment => length * (moment + 0.4f) / Moments)];
        for (var moment = 0; moment < seconds.Length; moment++)
        {
            FrameDrawing.IsSuspended = true;
            HurryTo(seconds[moment] - SettlingFrames / 60f);
            for (var frame = SettlingFrames; frame > 0; frame--)
            {
                FrameDrawing.IsSuspended = frame > 2;
                Loop.Current.RunFrame(1 / 60.0);
            }

            GraphicsDevice.Current?.Capture(string.Create(CultureInfo.InvariantCulture, $"{prefix}-{moment + 1:00}.png"));
        }

        FrameDrawing.IsSuspended = wasSuspended;
    }

    private static async Task OpenAsync(string sceneKey, bool playsItself)
    {
        NewPlayer.IsAutomatic = true;
        SceneLoader.Load(SceneKeyDef._StartupScene)?.Start();

        // A home that is left behind the boot screen would never take it away.
        await Wait.Until(() => SceneSystem.Instance?.CurrentMainScene is ZRNHomeMenuController && !GlobalCanvasManager.Instance!.OverallGuard.IsGuarding && TransitionManager.LastTransition == null);
        await EnterAsync(sceneKey, playsItself);
    }

    /// <summary>Changes from the home to the live that the preview's arguments describe.</summary>
    internal static async Task EnterAsync(string sceneKey, bool playsItself)
    {
        var arguments = ScenePreview.Arguments;
        var context = VolatileContext.Instance;
        context.IngameSceneKey = sceneKey;
        context.Terms = new LiveTerms
        {
            SongId = int.Parse(arguments.GetValueOrDefault("song", FirstSong.ToString(CultureInfo.InvariantCulture)), CultureInfo.InvariantCulture),
            VocalIndex = int.Parse(arguments.GetValueOrDefault("vocal", $"{SongSoundMaster.DefaultVocalIndex}"), CultureInfo.InvariantCulture),
            Difficulty = Enum.Parse<ChartPlayer.Difficulty>(arguments.GetValueOrDefault("difficulty", nameof(ChartPlayer.Difficulty.Easy))),
            Is2D = sceneKey != SceneKeyDef.ShowStage,
            IsSolo = bool.Parse(arguments.GetValueOrDefault("solo", "false")),

            // The difficulty is chosen already, as when a song is played again.
            IsRetry = true,
        };

        if (arguments.TryGetValue("level", out var level))
        {
            ConfigDataModel.Get().GraphicLevel = int.Parse(level, CultureInfo.InvariantCulture);
        }

        if (arguments.TryGetValue("size", out var size))
        {
            ConfigDataModel.Get().NoteSize = int.Parse(size, CultureInfo.InvariantCulture);
        }

        if (arguments.TryGetValue("shifted", out var shifted))
        {
            ConfigDataModel.Get().RailPosition = bool.Parse(shifted);
        }

        if (arguments.TryGetValue("dimming", out var dimming))
        {
            ConfigDataModel.Get().BlackMode = int.Parse(dimming, CultureInfo.InvariantCulture);
        }

        if (arguments.TryGetValue("blends", out var length) && MasterManager.SongStageMaster.Records.GetValueOrDefault(context.SelectedSongInfoId)?.LightingColorTimelineAsset is { } lights
            && await ResourceManager.RequestLoadAssetAsync<TimelineAsset>(lights, GameInstance.Instance!) is { } timeline)
        {
            LightBlends.Cut(timeline, double.Parse(length, CultureInfo.InvariantCulture));
        }

        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = playsItself ? ChartPlayer.PlayMode.APAuto : ChartPlayer.PlayMode.Casual;
        BgmManager.Instance?.StopBgm(unloadBank: false);
        await SceneSystem.Instance!.ChangeMainSceneAsync<Gpf.SceneBase>(sceneKey, new VaySceneEntryParamBase());
    }
}
