/*
 * Cleans up after a lost home server connection, in a song by resetting the team alone, elsewhere
 * with dialogs and perhaps a new room. The second path closes the socket, notes what it needs from
 * TeamManager before resetting it, tidies the home scene and then either leads to the start scene
 * or shows the dialog and enters a free room. The home scene may vanish during an await, hence the
 * repeated IsAlive checks.
 */
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// What happens when the home server is lost. The home screen chooses which of the two handlers listens.
public sealed partial class GameInstance
{
    /// <summary>A live goes on without the home server; only the room is gone.</summary>
    public Task OnHomeWebSocketDisconnectedInGameAsync()
    {
        if (TeamManager.Exists)
        {
            TeamManager.I.ResetTeamInfo();
        }

        return Task.CompletedTask;
    }

    /// <summary>Clears the room away, tells the player, and enters a new room where the home allows it.</summary>
    public async Task OnHomeWebSocketDisconnectedOutGameAsync()
    {
        var hadTeam = TeamManager.Exists;
        if (HomeWebSocket.Exists)
        {
            HomeWebSocket.I.Close("HomeWebSocket is disconnected.", reconnected: false).Forget("Closing the home server");
        }

        var idTeamNo = 0;
        var hadRole = false;
        if (hadTeam)
        {
            // Both values are read before the reset below, for the dialog and the role clean-up
            // further down.
            idTeamNo = TeamManager.I.IDTeamNo;
            hadRole = TeamManager.I.LetsPlayRole != TeamManager.RoomRole.None;
            TeamManager.I.ResetTeamInfo();
            TeamManager.I.ClearInvitesLetsPlay();
        }

        CommonUIManager.Instance.Alive()?.HideRoomNews();
        if (!SceneUtils.TryGetHomeMenuScene(out var home))
        {
            return;
        }

        if (home.IsSetAvatarOk)
        {
            home.RemoveAllPlayerAvatars();
        }

        if (hadRole)
        {
            home.OnHomeServerDisconnectedForLetsPlay();
        }

        // With the live front guard up the way leads to the start scene, not into a new room. If
        // an emergency dialog is already on screen, no second one opens and the scene stays.
        if (home.IsActiveLiveFrontGuard)
        {
            if (!NewDialogManager.I.AnyShowingEmergencyDialog)
            {
                using (new WebViewController.HiddenLock())
                {
                    await home.ShowDialogAsyncByDisconnectedLiveStart();
                }

                GotoInitializeScene(isCacheClear: false);
            }

            return;
        }

        // Read once, so what the dialog was told still holds for the entry after it.
        var entersAgain = home.IsReTeamEntryOnDisconnectedOk;
        using (new WebViewController.HiddenLock())
        {
            await home.ShowHomeServerDisconnectedDialogAsync(entersAgain, idTeamNo);
        }

        if (hadTeam && entersAgain && home.IsAlive())
        {
            await EnterFreeRoomAsync();
        }

        if (home.IsAlive() && home.IsRefreshButtonInteractableOk)
        {
            home.RefreshMenuButtonsInteractable();
        }

        async Task EnterFreeRoomAsync()
        {
            // A new room needs a freshly prepared socket first; TeamManager is checked again
            // because it may go during the await.
            if (!await SendAPI_HomePrepAsync() || !TeamManager.Exists)
            {
                return;
            }

            var entry = await TeamManager.I.HsFreeRoomEntryAsync(_cancellationToken, showDialog: true);
            if (home.IsAlive() && entry is { TeamEntryResult: HSTeamEntry.TeamEntryResult.Success })
            {
                home.HomeServerOnTeamEntry(entry);
            }
        }
    }
}
