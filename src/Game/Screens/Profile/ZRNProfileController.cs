/*
 * Loads one player's profile and moves between its card and its edit panel, which hand over to
 * each other through callbacks wired in StartMe. Setup starts SetupAsync, which fills both views
 * and the shared ProfileCard avatar before it opens the card. _isGetProfile records whether that
 * loading succeeded; Close reads it to decide whether the caller hears of the follow state.
 */
using PBAApiProfile;
using PBCommonFollow;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>A player's profile: the card and, for the own profile, the edit panel.</summary>
public sealed partial class ZRNProfileController : UIMenuControllerBase
{
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private ZRNProfileRootView _topRoot;
    [FromScene] private ZRNProfileEditView _editRoot;

    private bool _isGetProfile;

    public enum OpenController { Home, UI }

    [Flags]
    public enum OpenFlag { None = 0, Option = 1, ViewOnly = 2 }

    /// <summary>
    /// Invoked by Close just before the screen goes back, and only if a profile was loaded.
    /// </summary>
    public Action<SocialStatus>? OnCloseController { get; set; }
    /// <summary>
    /// Read once, when the profile has arrived, so it must be assigned before then; a later
    /// assignment doesn't reach the card.
    /// </summary>
    public Action? TimeLineClosed { get; set; }

    public void Setup(long playerId, OpenController openController, int avatarIndex, OpenFlag openFlag) =>
        SetupAsync(playerId, openController, avatarIndex, openFlag).Forget("Loading a profile");

    public void ForceClose() => _topRoot.Close(exit: true);

    public override void OnPressBackKey()
    {
        // The edit panel is asked first, so it takes the key even if the card is active too.
        if (_editRoot.IsActiveAndEnabled)
        {
            _editRoot.OnPressBackKeyMethod();
        }
        else if (_topRoot.Object.IsActive)
        {
            _topRoot.OnPressBackKeyMethod();
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        _topRoot.OnClosed = exit =>
        {
            // The card also reports closings that don't leave the screen; those pass false and are
            // ignored here.
            if (exit)
            {
                Close();
            }
        };

        _topRoot.OnEditViewCalled = _editRoot.Open;
        _editRoot.OnClosed = profile =>
        {
            // The edited profile goes into the card before it reopens, so that it doesn't appear
            // with the old data.
            _topRoot.SetProfileInfo(profile);
            _topRoot.Open();
        };

        _topRoot.Init(_inputGuard);
    }

    protected override void OnDestroy()
    {
        ZRNAvatarManager.Existing?.DestroyAvatarObjectForSpecialUI(ZRNAvatarManager.SpSlot.ProfileCard);
        base.OnDestroy();
    }

    /// <summary>
    /// True if at least one bit of checkFlag is set: Option | ViewOnly is 3, and 3 &amp; 2 is 2, so
    /// ViewOnly is found. None matches nothing.
    /// </summary>
    private static bool HasAnyFlag(OpenFlag flag, OpenFlag checkFlag) => (flag & checkFlag) != 0;

    private async Task SetupAsync(long playerId, OpenController openController, int avatarIndex, OpenFlag openFlag)
    {
        _isGetProfile = false;
        var avatar = ZRNAvatarManager.Instance.GetOrCreateAvatarControllerForSpecialUI(ZRNAvatarManager.SpSlot.ProfileCard);
        avatar.SetWhite(cacheUnloadParts: true);
        // Held until the method ends, so it covers the loading, the frame's wait and the opening
        // of the card.
        using var scope = _inputGuard.Auto();
        try
        {
            if (await LoadAsync(playerId) is not { } profile)
            {
                return;
            }

            // Parts that the profile lacks become empty objects, because the avatar and both views
            // are filled from them below.
            profile.AvatarInfo ??= new();
            profile.FollowInfo ??= new();
            profile.FavoInfo ??= new();
            profile.LoginInfo ??= new();
            avatar.SetContext(profile.AvatarInfo, loadFromPool: true);
            avatar.SetDirection(Direction.Left);
            avatar.StartAnim(AnimationType.Normal, isKeep: false);
            _topRoot.SetOriginalAvatarController(openController, avatarIndex);
            _topRoot.SetPlayerData(profile);
            _topRoot.PastEventOnClosed = TimeLineClosed;
            _editRoot.SetProfile(profile);
            // Set last: an exception or an early return before this point leaves it false, and the
            // finally block then closes the screen.
            _isGetProfile = true;
        }
        finally
        {
            // Without a card there would be no button to leave the screen with.
            if (!_isGetProfile && this.IsAlive())
            {
                Close();
            }
        }

        await Wait.Frame(DestroyToken);
        // Buttons are disabled before the card opens, while the option view is opened on top of
        // the opened card.
        if (HasAnyFlag(openFlag, OpenFlag.ViewOnly))
        {
            _topRoot.DisableFeatureButtons();
        }

        _topRoot.Open();
        if (HasAnyFlag(openFlag, OpenFlag.Option))
        {
            _topRoot.OpenOptionView();
        }
    }

    /// <summary>
    /// Null means that there is nothing to show, and SetupAsync then closes the screen. The toast
    /// appears only if the lookup itself worked but found no player; a failed request returns
    /// earlier, without it.
    /// </summary>
    private async Task<ProfileInfo?> LoadAsync(long playerId)
    {
        ProfileInfo? profile;
        if (DebugSettingsAsset.IsOffline)
        {
            profile = OfflineProfiles.Find(playerId);
        }
        else if (await SocialApi.SendAsync(this, null, new PBAApiProfileReq { PlayerId = playerId }) is { } response)
        {
            profile = response.ProfileInfo;
        }
        else
        {
            return null;
        }

        if (profile == null)
        {
            Toast.Show(MasterManager.GetText("TXT_UI@PlayerSearch_NotFound"));
        }

        return profile;
    }

    private void Close()
    {
        // If leaving is refused, neither the callback nor the way back runs.
        if (!TryLeave(raiseGuard: false))
        {
            return;
        }

        if (_isGetProfile)
        {
            OnCloseController?.Invoke(_topRoot.SocialStatus);
        }

        BackToPreviousScene(dontpop: false, changeInputGuard: false);
    }

    [Sample("ZRNProfile")]
    private static async Task Sample(Preview preview)
    {
        var screen = await preview.OverHomeAsync<ZRNProfileController>();
        // Awaits SetupAsync rather than calling Setup, so that a failure reaches the preview.
        await screen.SetupAsync(preview.Get("player", PlayerController.PlayerId), OpenController.Home, 0, preview.Choice("flag", OpenFlag.None));
    }

    public record struct SocialStatus(FollowInfo? FollowInfo, int FollowerCount);
}
