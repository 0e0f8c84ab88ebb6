/*
 * Binds one list row to a player's profile and turns clicks into callbacks that the owner of the
 * list supplies. Init subscribes the buttons and stores the avatar index; Setup then fills the row
 * and can be repeated for other players. The click handlers read DataIndex, the player id and the
 * favorite state at the moment of the click, so they act on the player that Setup stored last and
 * need no new subscription.
 */
using PBCommonProfile;
using Tempolane.Engine;

namespace Vay;

/// <summary>One player in a list. The face leads to the profile, and so do the buttons that end something, as the action is taken there.</summary>
public sealed class ZRNFriendPlayerListCell : ListScrollerCellView
{
    private static readonly Color FavoColorOff = new(1, 1, 1, 1);
    private static readonly Color FavoColorOn = new(1, 0.86f, 0, 1);

    [FromScene] private RawImage _avatarImage;
    [FromScene] private SceneObject _markOfficial;
    [FromScene] private SceneObject _markMutualFollow;
    [FromScene] private UIButton _faceButton;
    [FromScene] private UIButton _favoriteButton;
    [FromScene] private UIButton _followButton;
    [FromScene] private UIButton _unfollowButton;
    [FromScene] private UIButton _blockButton;
    [FromScene] private UIButton _unblockButton;
    [FromScene] private Image _favoriteStar;
    [FromScene] private RichText _textPlayerName;
    [FromScene] private RichText _textLastLogin;
    [FromScene] private RichText _textFollow;
    [FromScene] private RichText _textFollower;
    [FromScene] private RichText _textWeeklyFavorite;

    /// <summary>
    /// Stays -1 until Init. Setup looks up both the render texture and the avatar controller with
    /// it, so Init has to come first.
    /// </summary>
    private int _avatarIndex = -1;
    private long _playerId;
    private bool _isFavorite;

    public Action<int, long, int, bool>? OnShowProfile { get; set; }
    public Action<int, long>? OnFollow { get; set; }
    public Action<int, long, bool, Action>? OnToggleFavorite { get; set; }

    /// <summary>
    /// Call once per cell: WhenClicked adds a subscription each time, so a second call would run
    /// each handler twice per click.
    /// </summary>
    public void Init(int avatarIndex)
    {
        _avatarIndex = avatarIndex;
        _faceButton.WhenClicked(() => ShowProfile(isBlockOption: false));
        _followButton.WhenClicked(() => OnFollow?.Invoke(DataIndex, _playerId));
        _unfollowButton.WhenClicked(() => ShowProfile(isBlockOption: false));
        _blockButton.WhenClicked(() => ShowProfile(isBlockOption: true));
        _unblockButton.WhenClicked(() => ShowProfile(isBlockOption: true));
        _favoriteButton.WhenClicked(() =>
        {
            var isFavorite = !_isFavorite;
            // The star is not touched here. The receiver gets the wanted state, false for a
            // current favorite, and an action that applies it; the cell keeps its old state until
            // that action runs.
            OnToggleFavorite?.Invoke(DataIndex, _playerId, isFavorite, () => SetFavorite(isFavorite));
        });
    }

    public void Setup(ProfileInfoFollow row, ZRNFriendPlayerList.Type type)
    {
        _playerId = row.PlayerId;
        var avatar = ZRNAvatarManager.Instance.GetAvatarControllerForUI(_avatarIndex);
        _avatarImage.Texture = ZRNAvatarManager.Instance.GetRenderTextureForUI(_avatarIndex);
        // Without a controller only the texture is set. Missing avatar data is replaced by a new,
        // empty object.
        avatar?.SetWhite(cacheUnloadParts: true);
        avatar?.SetContext(row.AvatarInfo ?? new(), loadFromPool: true);
        _markOfficial.SetActive(row.IsOfficial);
        // Comparing with true makes a missing FollowInfo count as not mutual, not favorite and not
        // followed.
        _markMutualFollow.SetActive(row.FollowInfo?.IsBilaterallyFollow == true);
        SetFavorite(row.FollowInfo?.IsFavorite == true);
        _textPlayerName.Text = row.PlayerName;
        _textLastLogin.Text = SocialControls.PassedTime(row.LastLoginDt);
        _textFollow.SetText(row.FollowCount);
        _textFollower.SetText(row.FollowerCount);
        _textWeeklyFavorite.SetText(row.FavoInfo?.FavoPoint ?? 0);
        var isBlockList = type == ZRNFriendPlayerList.Type.BlockList;
        var isFollowed = row.FollowInfo?.IsFollow == true;
        // Read from the player's own data, not from the row, so the buttons follow the block state
        // known at the time of this call.
        var isBlocked = PlayerController.Player.PlayerInfoUseCase.IsBlock(_playerId);
        // The first four conditions exclude each other, so one of these buttons shows. A followed
        // player in FollowList gets unfollow plus favorite; a player in BlockList who is no longer
        // blocked gets only the block button.
        _followButton.SetActive(!isBlockList && !isFollowed);
        _unfollowButton.SetActive(!isBlockList && isFollowed);
        _blockButton.SetActive(isBlockList && !isBlocked);
        _unblockButton.SetActive(isBlockList && isBlocked);
        _favoriteButton.SetActive(type == ZRNFriendPlayerList.Type.FollowList && isFollowed);
    }

    private void ShowProfile(bool isBlockOption) => OnShowProfile?.Invoke(DataIndex, _playerId, _avatarIndex, isBlockOption);

    private void SetFavorite(bool isFavorite)
    {
        _isFavorite = isFavorite;
        _favoriteStar.Color = isFavorite ? FavoColorOn : FavoColorOff;
    }
}
