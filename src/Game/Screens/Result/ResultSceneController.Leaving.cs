using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// The ways out of the result.
public sealed partial class ResultSceneController
{
    private const float RetryFade = 0.5f;

    /// <summary>Plays the same song again.</summary>
    private void ReturnToGame()
    {
        if (!BeginToLeave())
        {
            return;
        }

        BgmManager.Instance.Alive()?.StopBgm(unloadBank: false);
        Cover(RetryFade, Color.White, EnterLive);
    }

    private void EnterLive()
    {
        var context = VolatileContext.Instance;
        if (context.IsAutoSelectSong)
        {
            GameInstance.Instance!.GotoLiveSceneAsync(GlobalCanvasManager.Instance!.InputGuard, DestroyToken, UnloadMusic);
            return;
        }

        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(context.IngameSceneKey, new VaySceneEntryParamBase()).Subscribe(static _ => UnloadMusic());
    }

    private async Task ReturnToHomeAsync()
    {
        if (!BeginToLeave())
        {
            return;
        }

        StopSounds();
        if (Singleton<LiveWebSocket>.I is { } socket)
        {
            await socket.Close("Ingame end.", reconnected: false);
        }

        GameInstance.Instance!.ReturnSongSelect = !AutoLiveManager.IsAutoLivePlaying;
        GameInstance.Instance.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
    }

    /// <summary>Only one way out is taken, and nothing can be pressed any more.</summary>
    private bool BeginToLeave()
    {
        if (!TryLeave())
        {
            return false;
        }

        PlatformEvent.RemoveBackKeyHandler(this);
        return true;
    }

    private static void UnloadMusic() => BgmManager.Instance.Alive()?.UnloadBank(Music);

    private static void StopSounds()
    {
        BgmManager.Instance.Alive()?.StopBgm(unloadBank: true);
        if (SoundManager.Instance.Alive() is not { } sound || !MasterManager.SongStageMaster.Records.TryGetValue(VolatileContext.Instance.SelectedSongInfoId, out var stage))
        {
            return;
        }

        foreach (var bank in stage.Places.Where(place => place.HeroInfoId != 0).Select(place => HeroModel.Get(place.HeroInfoId).VoiceBank).Distinct().Where(sound.IsBankLoaded))
        {
            sound.UnloadBank(bank);
        }
    }
}
