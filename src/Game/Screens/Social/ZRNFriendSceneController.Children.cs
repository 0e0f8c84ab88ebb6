/*
 * Opens the hub's child screens and wires their way back. Most go through OpenChildAsync, which
 * makes the child's close button leave the hub as well, by way of CloseWithAsync. Screens that
 * need server data ask for it first, under the input guard, and stay closed when the request
 * fails. Callbacks on the children carry their changes back to the hub's header, buttons and
 * player list.
 */
using Tempolane.Engine;
using Vay.FriendSupportNet;

namespace Vay;

// The screens that the hub opens on top of itself.
public sealed partial class ZRNFriendSceneController
{
    /// <summary>The guild screen has no server behind it, so no button leads there.</summary>
    public static Task ShowGuilds() => SocialApi.OpenSceneAsync<ZRNGuildMenuController>(SceneKeyDef.GuildMenu);

    private async Task<T?> OpenChildAsync<T>(string sceneKey) where T : SocialChildScene
    {
        var child = await SocialApi.OpenSceneAsync<T>(sceneKey);
        // Closing a child means leaving the whole hub, unlike going back from it. A child that
        // failed to open is null, and nothing is assigned.
        child?.OnClickCloseButton = () => CloseWithAsync(child).Forget("Closing the social hub");
        return child;
    }

    private async Task CloseWithAsync(Gpf.SceneBase child)
    {
        // The hub goes dark first, or it would show for a moment between the child's unloading and
        // its own closing.
        _rootCanvas.Enabled = false;
        // The child's history entry is removed by hand, because CloseScene then goes back from the
        // hub and should not meet a screen that is already unloaded.
        PopHistory(child.SceneKey);
        await SceneSystem.Instance!.UnloadSubSceneAsync(child);
        CloseScene();
    }

    private async Task ShowFriendInvitations()
    {
        var screen = await OpenChildAsync<ZRNFriendInvitationsSceneController>(SceneKeyDef.FriendInvitations);
        // The count is added to the follower number already shown, which saves asking the server
        // again. The follow count is reread from the local list.
        screen?.OnBackAction = count =>
        {
            _playerInfo.AddFollowerCount(count);
            _playerInfo.UpdateAndRefreshData();
        };
    }

    private async Task ShowIDRoomCreate()
    {
        if (await SocialApi.OpenSceneAsync<ZRNIDRoomCreateSceneController>("ZRNIDRoomCreate") is { } screen)
        {
            screen.OnBackDialog = RefreshIDRoomButton;
            // The same wiring as in OpenChildAsync, written out because this screen is opened
            // directly.
            screen.OnClickCloseButton = () => CloseWithAsync(screen).Forget("Closing the social hub");
            await ScreenLayer.StepBackUntilClosedAsync(_rootCanvas, screen);
        }
    }

    private Task ShowReplayMenu() => OpenChildAsync<ZRNReplaySceneController>(SceneKeyDef.ReplayMenu);

    // These ask the server first. The guard stays up until the new screen covers the hub, which would light up in between.
    private async Task ShowSNSIntegrationAsync()
    {
        using var scope = _inputGuard.Auto();
        if (await ZRNSNSIntegrationSceneController.GetSNSIntegrationInfosAsync(DestroyToken))
        {
            await OpenChildAsync<ZRNSNSIntegrationSceneController>("ZRNSNSIntegration");
        }
    }

    private async Task ShowPlayLogAsync()
    {
        using var scope = _inputGuard.Auto();
        var response = DebugSettingsAsset.IsOffline ? null : await ZRNPlayLogSceneController.GetPlayLogInfoAsync(DestroyToken);
        // A null response means two things: offline, the screen opens without data and SetupAsync
        // receives null; online, the request failed and the screen stays closed.
        if ((response != null || DebugSettingsAsset.IsOffline) && await OpenChildAsync<ZRNPlayLogSceneController>(SceneKeyDef.PlayLog) is { } screen)
        {
            await screen.SetupAsync(response);
        }
    }

    private async Task ShowSupport()
    {
        using var scope = _inputGuard.Auto();
        if (await ZRNFriendSupportReq.GetSupportInfoReq(DestroyToken) is { } response
            && await OpenChildAsync<ZRNFriendSupportSceneController>(SceneKeyDef.FriendSupport) is { } screen)
        {
            // Not awaited, because SetupAsync lasts until a first-time tutorial is closed, and the
            // guard would block input all that while.
            screen.SetupAsync(response).Forget("Showing the supported players");
        }
    }

    private async Task OnClickShowProfileToFollow(int cellDataIndex, long playerId, int avatarIndex, bool isBlockOption)
    {
        if (await SocialApi.OpenSceneAsync<ZRNProfileController>(SceneKeyDef.ProfileMenu) is { } profile)
        {
            // The row index is fixed when the profile opens. The list may be gone by the time it
            // closes, in which case the update is dropped.
            profile.OnCloseController = status => _playerListRoot.Alive()?.UpdateCellData(cellDataIndex, status);
            profile.Setup(playerId, ZRNProfileController.OpenController.UI, avatarIndex, isBlockOption ? ZRNProfileController.OpenFlag.Option : ZRNProfileController.OpenFlag.None);
        }
    }
}
