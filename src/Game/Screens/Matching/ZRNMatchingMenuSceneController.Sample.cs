/*
 * Brings the screen up for a preview by starting a real live and waiting for it to open the
 * overlay. The shared context has to be filled before the live loads, because the screen reads
 * song, mode and ranking from it when it starts.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class ZRNMatchingMenuSceneController
{
    /// <summary>The live opens this screen itself, over its waiting stage.</summary>
    [Sample("MatchingMenu")]
    internal static async Task<ZRNMatchingMenuSceneController> Sample(Preview preview)
    {
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(preview.Get("song", 100100), SongSoundMaster.DefaultVocalIndex);
        context.Is2DMode = context.IsInGame = true;
        context.IsScoreRankingMode = preview.Get("ranking", false);
        context.IsWatchMode = preview.Get("watch", false);
        context.IngameSceneKey = SceneKeyDef.MVModeStage;
        // Offline play skips the server. Otherwise a room must be obtained first, and the preview
        // stops with an exception if that fails.
        if (!Ingame.IngameControllerBase.IsOfflinePlay && !await GameInstance.Instance!.StartLiveMatchingAsync(consumeBoost: 0, isBuyBoostPoint: false, isAutoLive: false, CancellationToken.None))
        {
            throw new PreviewException("The server has no room for a live");
        }

        var live = await preview.MainAsync<Ingame.IngameControllerBase>(key: SceneKeyDef.MVModeStage);
        // Waits until the overlay has started and no transition is left, which the lookup below
        // relies on. The live's token ends the wait if the live is destroyed.
        await Wait.Until(() => SceneSystem.Instance!.GetExistingScene(SceneKeyDef.Matching) is { HasStarted: true } && TransitionManager.LastTransition == null, live.DestroyToken);
        return SceneSystem.Instance!.GetExistingScene<ZRNMatchingMenuSceneController>()!;
    }
}
