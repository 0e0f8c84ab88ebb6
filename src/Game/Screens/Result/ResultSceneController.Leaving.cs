/*
 * Leads out of the result: into the same live again, home, or on to the next automatic live.
 * ReturnToGame, ReturnToHomeAsync and ProgressAutoLive pass through BeginToLeave, and a caller it
 * turns away does nothing more. RetryGameAsync first settles boost points and matching and then
 * ends in ReturnToGame, which the solo retry button calls directly.
 */
using R3;
using Tempolane.Engine;
using Vay.Ingame;
using Vay.Network;

namespace Vay;

// The ways out of the result.
public sealed partial class ResultSceneController
{
    private const float RetryFade = 0.5f;

    private static bool IsRankingOver => VolatileContext.Instance is { IsScoreRankingMode: true } context && !ScoreRankingEventModel.TakesTries(context.SelectedSongInfoId);

    /// <summary>Plays the same song again.</summary>
    private void ReturnToGame()
    {
        if (!BeginToLeave())
        {
            return;
        }

        // The music stops but its bank stays loaded; EnterLive passes UnloadMusic on, to release
        // it with the scene change.
        BgmManager.Instance.Alive()?.StopBgm(unloadBank: false);
        Cover(RetryFade, Color.White, EnterLive);
    }

    private void EnterLive()
    {
        var context = VolatileContext.Instance;
        if (context.IsAutoSelectSong)
        {
            GameInstance.Instance!.GotoLiveSceneAsync(GlobalCanvasManager.Instance!.InputGuard, UnloadMusic);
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
        await CloseLiveSocketAsync();
        // After an automatic live or a tutorial the player does not come back to the song
        // selection.
        GameInstance.Instance!.ReturnSongSelect = !AutoLiveManager.IsAutoLivePlaying && !IsTutorial;
        GameInstance.Instance.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
    }

    /// <summary>Matches again with the same song and boost points. A ranking live needs no room.</summary>
    private async Task RetryGameAsync()
    {
        var context = VolatileContext.Instance;
        // Asked again on the press, since the ranking may have ended while the result stood open.
        // The button then goes and the player stays here.
        if (IsRankingOver)
        {
            _toRetry.SetActive(false);
            await RankingEnd.TellAsync(DestroyToken);
            return;
        }

        var (held, isBuying) = (BoostCover.HeldPoints, false);
        if (held < context.ConsumeBoostNum)
        {
            var dialog = NewDialogManager.I.OpenSongSelectBoostShortageDialog(Object);
            dialog?.Setup(context.ConsumeBoostNum, held, notBuyVisible: !context.IsScoreRankingMode);
            // Anything but Ok, a dialog that did not open or a negative amount leaves the result
            // as it was. Otherwise the chosen amount replaces the old one: with 3 needed and 1
            // held, the player may settle for 1.
            if (dialog == null || await dialog.AwaitSelectedAsync(DestroyToken) != ButtonKind.Ok || dialog.DecideBP < 0)
            {
                return;
            }

            (context.ConsumeBoostNum, isBuying) = (dialog.DecideBP, dialog.IsBuyBoostPoint);
        }

        // While the guard is held OnPressBackKey does nothing. It is released before ReturnToGame,
        // and also when the matching fails, so that the player can press again.
        using (_inputGuard.Auto())
        {
            await CloseLiveSocketAsync();
            if (!context.IsScoreRankingMode && !await GameInstance.Instance!.StartLiveMatchingAsync(context.ConsumeBoostNum, isBuying, isAutoLive: false, DestroyToken))
            {
                return;
            }
        }

        _toRetry.SetActive(false);
        ReturnToGame();
    }

    private async Task ProgressAutoLive()
    {
        var autoLive = AutoLiveManager.Instance!;
        if (autoLive.IsAutoLiveCancel)
        {
            await autoLive.OpenCancelDialog(Object);
        }

        // Asked a second time because the dialog in between can change the answer: a cancel counts
        // if it still stands afterwards.
        if (autoLive.IsAutoLiveCancel)
        {
            await ReturnToHomeAsync();
        }
        else if (BeginToLeave())
        {
            StopSounds();
            GameInstance.RestartAutoLive();
        }
    }

    private static Task CloseLiveSocketAsync() => LiveWebSocket.I?.Close("Ingame end.", reconnected: false) ?? Task.CompletedTask;

    /// <summary>Only one way out is taken, and nothing can be pressed any more.</summary>
    private bool BeginToLeave()
    {
        if (!TryLeave())
        {
            return false;
        }

        // Comes after TryLeave has succeeded, so a refused second attempt leaves the handler
        // alone.
        PlatformEvent.RemoveBackKeyHandler(this);
        return true;
    }

    private static void UnloadMusic() => BgmManager.Instance.Alive()?.UnloadBank(Music);

    private static void StopSounds() => (SceneSystem.Instance.Alive()?.CurrentMainScene as IngameControllerBase)?.StopSounds();
}
