using PBAApiPlayerAssetsUpdate;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>What screens need of the tutorials: one-time pop-ups, how-to pages, and the end of the first play.</summary>
public static class TutorialHelper
{
    public const int FirstPlaySongId = 100100;
    public const int SongId = 100100;
    private const int PopupIndex = 1;

    public static bool IsNeedTutorial(int tutorialId) => !IsPassedTutorial(tutorialId, out _);

    /// <summary>Shows a tutorial's pages if the player has not been through them, and records it when they are closed.</summary>
    public static Task CheckAndShowPopAsync(int tutorialId, SceneObject? lifetimeParent, CancellationToken cancellationToken) =>
        IsPassedTutorial(tutorialId, out var model) ? Task.CompletedTask : CheckAndShowPopInternalAsync(model, lifetimeParent, cancellationToken);

    public static IntroductionDialog ShowHowToDialog(SceneObject? lifetimeParent, int tutorialId, bool canCloseReachedLastPage) =>
        ShowHowToDialog(lifetimeParent, TutorialModel.Get(tutorialId), canCloseReachedLastPage);

    /// <summary>Shows a tutorial's pages and records nothing.</summary>
    public static IntroductionDialog ShowHowToDialog(SceneObject? lifetimeParent, TutorialModel tutorialModel, bool canCloseReachedLastPage)
    {
        var dialog = NewDialogManager.I.OpenIntroductionDialog(lifetimeParent)!;
        dialog.SetupForTutorial(tutorialModel.PopupImageAssets[PopupIndex], canCloseReachedLastPage);
        return dialog;
    }

    /// <summary>Ends the first-play tutorial: fades to white, waits for the background download, and enters the home.</summary>
    public static async Task FinishTutorialAsync(ZRNTutorialNavigator navigator, CancellationToken cancellationToken)
    {
        if (!await OnCompletedAllTutorialsAsync(cancellationToken))
        {
            return;
        }

        var downloader = ZRNBackBootLoadingController.Instance;
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        navigator.HideMaskImmediate();
        PlayerController.Player.IsHomeTutorialEnding = true;
        await TransitionManager.FadeOut(null, Color.White).LastOrDefaultAsync(cancellationToken: cancellationToken);
        if (downloader.IsAlive())
        {
            downloader.TutorialFinish = true;
            downloader.SetActiveDLBar(true);
        }

        await Wait.Until(() => !downloader.IsAlive() || downloader.DownloadFinish, cancellationToken);
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true);
    }

    private static bool IsPassedTutorial(int tutorialId, out TutorialModel model)
    {
        model = TutorialModel.Get(tutorialId);
        return model.Passed;
    }

    private static async Task CheckAndShowPopInternalAsync(TutorialModel model, SceneObject? lifetimeParent, CancellationToken cancellationToken)
    {
        // The screen that is opening may still hold the guard, which would keep the pages from being turned.
        await Wait.Frame(cancellationToken);
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        await ShowHowToDialog(lifetimeParent, model, canCloseReachedLastPage: true).AwaitClosedAsync(cancellationToken);
        cancellationToken.ThrowIfCancellationRequested();
        model.Pass().Forget("Recording a tutorial");
    }

    /// <summary>Online, the end of the tutorial starts the newcomers' draw.</summary>
    private static async Task<bool> OnCompletedAllTutorialsAsync(CancellationToken cancellationToken)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return true;
        }

        var result = await GameHttp.I.Send(new PBAApiPlayerAssetsUpdateReq { ReqPlayerAssetsUpdateTypeList = { ReqPlayerAssetsUpdateType.Gacha } }, cancellationToken: cancellationToken);
        if (!result.Succeeded)
        {
            return false;
        }

        GachaModel.TranslateFromServerData(result.Resp!.PlayerGachaUpdateInfo);
        return true;
    }
}
