using Tempolane.Engine;

namespace Vay;

/// <summary>Tells the player why no room came about, and leads on from there.</summary>
internal static class MatchingDialogs
{
    /// <summary>The refusals that are shown here, from 2 on; 0 is tried again.</summary>
    internal static readonly string[] PrepErrors = ["ErrNotOpen", "ErrBpShort", "ErrMoneyShort", "ErrAutoLiveBp"];

    internal static readonly string[] JoinErrors =
    [
        "ErrSongDtSpan", "ErrSongNoOpen", "ErrDeckPositionError", "ErrDeckCardNotHave", "ErrDeckCardDuplicate",
        "ErrCostumeNoHero", "ErrCostumeNotHave", "ErrLiveGroupParam", "ErrLiveGroupPlayer",
    ];

    /// <returns>Whether the player was told why; a result that is not known here says nothing.</returns>
    internal static async Task<bool> ShowRefusalAsync(string kind, string[] names, int result, CancellationToken cancellationToken)
    {
        var at = result - 2;
        if (at < 0 || at >= names.Length)
        {
            return false;
        }

        await OpenMatchingErrorDialogAsync(cancellationToken, $"TXT_GEN@{kind}_{names[at]}");
        return true;
    }

    internal static async Task OpenMatchingErrorDialogAsync(CancellationToken cancellationToken, string messageTextId)
    {
        var dialog = NewDialogManager.I.OpenEmergencyDialog().SetButton1("", MasterManager.GetText(messageTextId), MasterManager.GetText("TXT_GEN@Error_ToReset"));
        await dialog.AwaitClosedAsync(cancellationToken);
    }

    /// <returns>Whether the player wants another matching; otherwise the game starts over.</returns>
    internal static async Task<bool> OpenMatchingRetryConfirmDialogAsync(CancellationToken cancellationToken)
    {
        var dialog = NewDialogManager.I.OpenEmergencyDialog().SetButton2(
            "", MasterManager.GetText("TXT_GEN@MatchingPushFail_ReMatching"), MasterManager.GetText("TXT_GEN@Error_ToReset"), MasterManager.GetText("TXT_GEN@Error_Retry"));
        if (await dialog.AwaitSelectedAsync(cancellationToken) == ButtonKind.Ok)
        {
            return true;
        }

        GameInstance.GotoInitializeScene(isCacheClear: false);
        return false;
    }

    internal static async Task OpenMatchingErrorToInitializationSceneAsync()
    {
        await Wait.Frames(2);
        if (AutoLiveManager.IsAutoLivePlaying)
        {
            GameInstance.RestartAutoLive();
        }
        else
        {
            GameInstance.GotoInitializeScene(isCacheClear: false);
        }
    }
}
