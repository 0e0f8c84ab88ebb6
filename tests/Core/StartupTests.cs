/*
 * Starts the game offscreen from its startup scene and drives it with a ScriptedDriver until the
 * home can be used. Play surrounds each script: it sets up folders and assets, waits for the first
 * screen, hands over the driver and device, and afterwards puts the shared static state back. The
 * scripts disturb the way with restarts in the middle of a transition, an unknown stage or removed
 * tables. ReachHome then checks that the player still arrives.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Core;

/// <summary>The real start, from the first scene to the home, and what happens when something on the way is missing.</summary>
public class StartupTests
{
    private static GameInstance Game => GameInstance.Instance!;

    /// <summary>
    /// Being the main scene is not enough: the home counts as reached when no input guard, overall
    /// guard or fade is left over it, so a home that is loaded but cannot be touched still fails.
    /// </summary>
    private static bool IsAtHome => SceneSystem.Instance.Alive()?.CurrentMainScene is ZRNHomeMenuController home
        && home.IsAlive() && !GlobalCanvasManager.Instance!.InputGuard.IsActive && !IsCovered && !GlobalCanvasManager.Instance.OverallGuard.IsGuarding;

    private static bool IsCovered => TransitionManager.FindTransition<FadeTransition>() is { IsActive: true };

    [Fact]
    public void A_restart_leads_home_from_anywhere() => Play((player, device) =>
    {
        // The restart is asked for at different moments of the way home, from 0 frames after the
        // request to 45, so that it meets different stages of the scene change.
        foreach (var frames in (int[])[0, 3, 12, 30, 33, 36, 45])
        {
            Game.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
            player.Frames(frames);
            GameInstance.GotoInitializeScene(isCacheClear: false);
            // The old home may still satisfy IsAtHome at this point. Without waiting for it to go,
            // ReachHome could succeed at once on the scene that is being left.
            player.Until(() => SceneSystem.Instance!.CurrentMainScene is not ZRNHomeMenuController, "the restart");
            ReachHome(player, $"{frames} frames");
            string[] loaded = [SceneKeyDef.HomeMenu, SceneKeyDef.HeroList, SceneKeyDef.CardList, SceneKeyDef.Gacha, SceneKeyDef.SongSelect, SceneKeyDef.StoryList];
            // Both sides are sorted, so load order does not matter, but a scene that is missing or
            // left loaded twice by the restart fails the comparison.
            Assert.Equal(loaded.Order(StringComparer.Ordinal), Scene.All.Select(scene => scene.Key).Where(key => key != SceneKeyDef._StartupScene).Order(StringComparer.Ordinal));
        }

        // On the way into a live, while the song's title card is up.
        Game.GotoLiveSceneAsync(null);
        player.Until(() => GlobalCanvasManager.Instance!.SongOpening!.IsActive, "the title card").Seconds(1);
        device.Save("title card");
        GameInstance.GotoInitializeScene(isCacheClear: false);
        player.Seconds(1);
        ReachHome(player, "the title card");
        Assert.False(GlobalCanvasManager.Instance!.SongOpening!.IsActive);
        // Anything of the interrupted live that still ran on would have these three seconds to
        // pull the player away from the home.
        player.Seconds(3);
        Assert.True(IsAtHome);
    });

    [Fact]
    public void A_missing_screen_is_told_and_the_player_gets_on() => Play((player, device) =>
    {
        Game.GotoInGameAsync("NoSuchStage", new VaySceneEntryParamBase(), turnOffBootUpScreen: false, songOpeningOutDuration: 0);
        player.Until(() => NewDialogManager.I.AnyShowingEmergencyDialog, "the error").Seconds(1);
        device.Save("start failed");
        // The error comes up in the middle of a scene change, so cover and guard must already be
        // gone, or the tap on Close below could not get through.
        Assert.Equal((false, false), (IsCovered, GlobalCanvasManager.Instance!.InputGuard.IsActive));
        ReachHome(player.Tap("Close").Seconds(0.5), "an error");
    });

    [Fact]
    public void An_installation_that_lost_its_tables_says_so() => Play(
        (player, device) =>
        {
            player.Seconds(0.5);
            device.Save("tables missing");
            var answered = false;
            GameInstance.ShowErrorDialog(null, 3, 1, 1, null, () => answered = true, null, okCloseDialog: true);
            player.Seconds(0.5);
            device.Save("error without tables");
            // The back key has to count as an answer: it must run the callback that sets answered,
            // not merely hide the dialog.
            NewDialogManager.I.CurrentShowingDialog!.OnPressBackKey();
            player.Seconds(0.5);
            Assert.True(answered);
            player.Tap("Ok").Until(() => SceneSystem.Instance!.CurrentMainScene != null, "the way on");
        },
        hasTables: false);

    private static void ReachHome(ScriptedDriver player, string after)
    {
        try
        {
            player.Until(() => IsAtHome, "the home", seconds: 60);
        }
        catch (TimeoutException)
        {
            // The timeout alone would not tell what held the player up, so the message lists the
            // conditions behind IsAtHome together with the loaded scenes and open dialogs.
            var canvases = GlobalCanvasManager.Instance!;
            Assert.Fail($"Stranded after {after}: main {SceneSystem.Instance!.CurrentMainScene}, scenes {string.Join(' ', Scene.All.Select(scene => scene.Key))}, "
                + $"guard {canvases.InputGuard.IsActive}, block {canvases.OverallGuard.IsGuarding}, covered {IsCovered}, dialogs {NewDialogManager.I.ShowingDialogCount}");
        }
    }

    private static void Play(Action<ScriptedDriver, GraphicsDevice> script, bool hasTables = true) => Offscreen.Run((window, device) =>
    {
        var data = Directory.CreateTempSubdirectory("start-");
        FrameDrawing.IsSuspended = true;
        try
        {
            DataFolder.Path = data.FullName;
            Canvas.ScreenSize = new Vector2(window.Width, window.Height);
            Assets.AddFolder(AssetFolder.Find());
            if (!hasTables)
            {
                Assets.RemoveFolder(Path.Combine(AssetFolder.Find(), "tables"));
                Assets.RemoveFolder(Path.Combine(AssetFolder.Find(), "texts"));
            }

            NewPlayer.IsAutomatic = true;
            SceneLoader.Load(SceneKeyDef._StartupScene)!.Start();
            // Without tables the start ends at an emergency dialog instead of the home, so a
            // script with hasTables: false begins while that dialog is showing.
            var player = new ScriptedDriver().Until(() => hasTables ? IsAtHome : NewDialogManager.I.AnyShowingEmergencyDialog, "the first screen", seconds: 60);
            script(player, device);
        }
        finally
        {
            // Runs after a failed script too, because assets, scenes and game instance are static
            // and would carry over into the next test. The asset folder is added again since the
            // tables and texts may have been removed, and the data folder goes last, after the
            // scenes have been left.
            FrameDrawing.IsSuspended = false;
            SceneSystem.Instance.Alive()?.LeaveAll();
            FreshGame.Start();
            Assets.AddFolder(AssetFolder.Find());
            data.Delete(recursive: true);
        }
    });
}
