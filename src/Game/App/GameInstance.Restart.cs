/*
 * Ends the current run of the game and leads back to the initialize scene, also after a failed
 * transition. Team data, sockets, running transitions, sound, context and model cache are cleared
 * first, then the screen is blocked and the scene changed.
 */
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

public sealed partial class GameInstance
{
    /// <summary>The one way back to the initialize scene, from anywhere.</summary>
    public static void GotoInitializeScene(bool isCacheClear)
    {
        if (TeamManager.Exists)
        {
            TeamManager.I!.ResetTeamInfo();
            TeamManager.I.ResetInvites();
        }

        if (IDRoomSongSelectManager.Exists)
        {
            IDRoomSongSelectManager.I!.ResetInfos();
        }

        CloseSocket<HomeWebSocket>("Close HomeWebSocket for Restart");
        CloseSocket<MatchingWebSocket>("Close MatchingWebSocket for Restart");
        CloseSocket<LiveWebSocket>("Close LiveWebSocket for Restart");
        LiveWebSocket.I?.ReqHeader.RoomId = 0;
        if (Instance is { } game)
        {
            game.ReturnSongSelect = false;
            // Cancels the running transitions before the scene changes; one that still waited
            // could otherwise open its own scene over the initialize scene.
            game.Run.Begin();
        }

        SoundManager.Instance.Alive()?.StopAll();
        VolatileContext.ResetContext();
        ModelCacheManager.Instance.ClearCacheAll();
        GlobalCanvasManager.Instance.Alive()?.InputGuard?.Activate();
        TransitionManager.SetFade(0.5f, Color.White);
        SceneSystem.Instance.Alive()?.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.Initialize, new Initialize.EntryParam { IsCacheClear = isCacheClear, hideDownloadBar = true });
        ShowAvatarsOfHome();
    }

    private static void CloseSocket<T>(string reason) where T : CommonWebSocket<T>
    {
        // Closing is started but not awaited, so a slow socket does not hold up the restart.
        if (Singleton<T>.Exists && Singleton<T>.I!.IsActive)
        {
            Singleton<T>.I.Close(reason, reconnected: false).Forget(reason);
        }
    }

    /// <summary>
    /// Does nothing unless the current main scene is a living home.
    /// </summary>
    private static void ShowAvatarsOfHome() => (SceneSystem.Instance.Alive()?.CurrentMainScene.Alive() as ZRNHomeMenuController)?.SetAvatarRenderingEnable(true);
}
