using Tempolane.Engine;

namespace Vay;

/// <summary>Which room the player is in, and what all rooms have in common on their way into a live.</summary>
internal static class HomeRoom
{
    private const string TextIdMatchingFailed = "TXT_SYS@D05-MatchingFailed";
    private const string TextIdToHomeButton = "TXT_SYS@Button_ToHome";

    /// <summary>How long after a preparation's deadline the server may take to start the live.</summary>
    private const int StartGraceSeconds = 20;

    internal static ZRNIDRoomInviteNotice? InviteNotice => CommonUIManager.Instance?.RoomInviteNotice;

    internal static TeamType CurrentTeamType => TeamManager.Exists ? TeamManager.I.TeamType : TeamType.Invalid;

    internal static bool HasLetsPlayRole => TeamManager.Exists && TeamManager.I.LetsPlayRole != TeamManager.RoomRole.None;

    internal static bool HasSelectedRoomSong => IDRoomSongSelectManager.Exists && IDRoomSongSelectManager.I.IsSongSelected(PlayerController.PlayerId);

    /// <summary>Takes the player out of their room.</summary>
    internal static void ReturnToSquare()
    {
        if (SceneUtils.TryGetHomeMenuScene(out var home))
        {
            home.Square.ReturnToSquare();
        }
    }

    /// <summary>Leads whoever went on without the others back to them. False when nothing came of it, of which the player has heard.</summary>
    internal static Task<bool> RejoinOthersAsync() => SceneUtils.TryGetHomeMenuScene(out var home) ? home.Square.RejoinOthersAsync() : Task.FromResult(true);

    private static Task ShowLiveStartFailedAsync(CancellationToken cancellationToken) =>
        RoomDialogs.Open(MasterManager.GetText(TextIdMatchingFailed), TextIdToHomeButton).AwaitClosedAsync(cancellationToken);

    /// <summary>Tells the player and restarts when the server lets a deadline pass without starting the live.</summary>
    internal static async Task GiveUpAfterAsync(long limitDt, Func<bool> isWaiting, CancellationToken cancellationToken)
    {
        await Wait.Until(() => !isWaiting() || ServerDateTime.IsExpired(limitDt), cancellationToken);
        await Wait.Seconds(StartGraceSeconds, cancellationToken);
        if (isWaiting())
        {
            await ShowLiveStartFailedAsync(cancellationToken);
            GameInstance.GotoInitializeScene(isCacheClear: false);
        }
    }
}
