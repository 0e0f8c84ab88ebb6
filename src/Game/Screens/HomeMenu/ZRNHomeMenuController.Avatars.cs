/*
 * Sets up the square's avatars and handles taps on them. SetupAvatar sizes the shared avatar
 * manager, prepares and empties each slot, shows the player in slot 0 and fills the others only
 * for the tutorial or offline. A tap leads to OnAvatarTappedAsync, which checks the room's state,
 * lets the avatar greet and loads the profile over the home. The manager is kept in a field so
 * that ReleaseAvatarBodies can free the bodies at the end.
 */
using Tempolane.Engine;

namespace Vay;

// Who stands on the square at the start, in which order they are drawn, and what a tap opens.
public sealed partial class ZRNHomeMenuController
{
    public const int MaxAvatarNum = 10;
    public const int SelfAvatarIndex = 0;
    public const long DummyPlayerId = 0;
    /// <summary>
    /// Must not be 0, which Init reads as a wish for no separate canvas.
    /// </summary>
    private const int AvatarBodyOrder = -1;
    private const int AvatarTextureSize = 320;

    [FromScene] private List<ZRNHomeMenuAvatar> _avatars;
    [FromScene] private Canvas _avatarCanvas;
    [FromScene] private SceneObject _decorations;

    private HomeAvatarOrder? _avatarOrder;
    private ZRNAvatarManager? _avatarManager;

    public IReadOnlyList<ZRNHomeMenuAvatar> getAvatars() => _avatars;

    public ZRNHomeMenuAvatar? GetSelfHomeMenuAvatar() => _avatars.ElementAtOrDefault(SelfAvatarIndex);

    private void RefreshSelfAvatarInfo() => GetSelfHomeMenuAvatar()?.SetSelfData();

    /// <summary>Switches everything that moves on the square; it is off while a screen covers the home.</summary>
    public void SetAvatarRenderingEnable(bool isEnable)
    {
        ZRNAvatarManager.Instance.SetAvatarRenderingEnable(isEnable);
        _avatarCanvas.Enabled = isEnable;
        _decorations.SetActive(isEnable);
    }

    private void SetupAvatar()
    {
        _avatarManager = ZRNAvatarManager.Instance;
        // Comes before the loop and GetAvatarController, which address the bodies by index.
        _avatarManager.SetAvatarNum(_avatars.Count, AvatarTextureSize);
        SetAvatarRenderingEnable(true);
        foreach (var (index, avatar) in _avatars.Index())
        {
            avatar.Init(AvatarBodyOrder);
            avatar.SetAvatarIndex(index, isOutlineOn: true, isForUI: false);
            avatar.OnAvatarTapped = () => OnAvatarTappedAsync(avatar).Forget("Opening a profile");
            // Every slot starts empty, so those that nobody fills below stay hidden.
            avatar.HideImmediately();
        }

        if (DebugSettingsAsset.IsOffline)
        {
            PlayerController.Player.LabelInfo = HomeVisitors.LabelsOf(ServerDataSave.Read<JsonUserProfile>("UserProfile").profileInfo);
        }

        _avatarManager.GetAvatarController(SelfAvatarIndex)!.SetContext(PlayerInfoModel.Get().Profile.Avatar, loadFromPool: false);
        _avatars[SelfAvatarIndex].ShowImmediately();
        var visitors = new HomeVisitors(_avatars);
        // Tested first, so a tutorial home shows the fixed figures even offline.
        if (_isTutorialDummyHome)
        {
            visitors.AddDummyAvatars();
        }
        else if (DebugSettingsAsset.IsOffline)
        {
            visitors.AddOfflineAvatars();
        }

        _avatarOrder = new HomeAvatarOrder(_avatars);
    }

    /// <summary>The manager outlives the home; without this the ten bodies would be drawn all through a live.</summary>
    private void ReleaseAvatarBodies() => _avatarManager.Alive()?.SetAvatarNum(0);

    private async Task OnAvatarTappedAsync(ZRNHomeMenuAvatar avatar)
    {
        // Read before the wait below: the slot may pass to somebody else while the profile loads,
        // and the card must show the player who was tapped.
        var playerId = avatar.PlayerId;
        if (playerId == DummyPlayerId || (HomeRoom.CurrentTeamType == TeamType.Teamno && HomeRoom.HasSelectedRoomSong))
        {
            return;
        }

        // Held until the method returns, so it spans the loading of the profile and is released on
        // each early exit.
        using var guard = GlobalGuard.Auto();
        UIButton.PlaySE(SystemSe.Tap);
        // Placed after the sound, so this refused tap is still heard, unlike the ones refused
        // above.
        if (HomeRoom.HasLetsPlayRole && _letsPlaySongSequence > LetsPlaySongSeq.PrepFinishOfferEnd)
        {
            return;
        }

        avatar.Greet();
        var openFlag = HomeRoom.HasLetsPlayRole ? ZRNProfileController.OpenFlag.ViewOnly : ZRNProfileController.OpenFlag.None;
        var profile = await this.LoadOverAsync<ZRNProfileController>(SceneKeyDef.ProfileMenu);
        profile?.Setup(playerId, ZRNProfileController.OpenController.Home, avatar.AvatarIndex, openFlag);
    }
}
