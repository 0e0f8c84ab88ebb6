/*
 * Fills one player's card and keeps its liked and followed state, from which the buttons and marks
 * are derived. SetPlayerData serves the result and SetMatcingPlayerData the matching; both start
 * with ShowPlayer, which stores who the player is and draws figure and profile labels. Clicks run
 * SelectFollow or SelectFavo, which pass the player's id to the callbacks set by the owner and
 * then raise OnUpdateFollowGoodAll, so that the owner can refresh buttons that depend on several
 * cards. A follow is shown only after the callback confirms it, a like before it is sent.
 */
using PBCommonFavo;
using R3;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>The card of one player of the live: in the result with the buttons to like and to follow, in the matching without.</summary>
public sealed class ResultSendFavoritePlayerInfo : Component
{
    internal const string LikeCue = "SE_Result_Like";

    [FromScene] private ResultPlayerAvatarInfo _avatarInfo;
    [FromScene] private List<ResultPlayerLabel> _labels;
    [FromScene] private ZRNProfileLabelItem _mainProfileLabel;
    [FromScene] private ZRNProfileLabelItem _subProfileLabel;
    [FromScene] private SceneObject _mutualFollow;
    [FromScene] private SceneObject _followed;
    [FromScene] private UIButton _toFollowButton;
    [FromScene] private UIButton _toFavoriteButton;
    [FromScene] private SceneObject _favoriteImage;
    [FromScene] private SceneObject _notFavoriteImage;
    [FromScene] private SceneObject _npcImage;

    private bool _isFavorite;
    private bool _isBilaterallyFollow;
    private bool _isFollow;

    public Func<long, Task<bool>>? OnSelectFavo { get; set; }

    public Func<long, Task<bool>>? OnSelectFollow { get; set; }

    public Action? OnUpdateFollowGoodAll { get; set; }

    public long PlayerID { get; private set; }

    public string PlayerName { get; private set; } = "";

    public bool IsNPC { get; private set; }

    public bool CanBeLiked => IsOtherPlayer && !_isFavorite;

    public bool CanBeFollowed => IsOtherPlayer && !_isFollow;

    /// <summary>
    /// Id 0 means that no player has been set. The user's own card and NPCs are excluded too, so
    /// none of these can be liked or followed.
    /// </summary>
    private bool IsOtherPlayer => PlayerID != 0 && PlayerID != PlayerController.PlayerId && !IsNPC;

    /// <summary>
    /// Auto live hides the buttons only; CanBeLiked and CanBeFollowed don't take it into account.
    /// </summary>
    private bool HasButtons => IsOtherPlayer && !AutoLiveManager.IsAutoLivePlaying;

    public void Initialize()
    {
        _avatarInfo.Initialize();
        _mainProfileLabel.Object.SetActive(false);
        _subProfileLabel.Object.SetActive(false);
    }

    public void SetPlayerData(string playerName, IReadOnlyList<FavoLabelInfo>? labels, long playerId, bool isNpc)
    {
        // Has to come first: the two status setters below decide what to show from PlayerID and
        // IsNPC, which this call stores.
        ShowPlayer(playerName, playerId, isNpc);
        _avatarInfo.SetPlayerName(playerName);
        var follow = VolatileContext.Instance.ResultInfo?.FollowInfoList.FirstOrDefault(info => info.PlayerId == playerId);
        SetFavoStatus(false);
        SetFollowStatus(follow?.IsBilaterallyFollow ?? false, follow?.IsFollow ?? false);
        foreach (var (index, label) in _labels.Index())
        {
            // A label object beyond the end of the list, or with no list at all, gets null and
            // hides itself.
            label.SetLabel(labels?.ElementAtOrDefault(index));
        }
    }

    /// <summary>
    /// Leaves the like and follow states, their buttons and their marks untouched; the name goes to
    /// the frame instead of the label.
    /// </summary>
    public void SetMatcingPlayerData(string playerName, long playerId, int favoValue, int frameId, bool isNpc)
    {
        ShowPlayer(playerName, playerId, isNpc);
        _avatarInfo.SetPlayerFlame(playerId, playerName, favoValue, frameId, playerId == PlayerController.PlayerId);
    }

    public void SetFavoStatus(bool isLiked)
    {
        _isFavorite = isLiked;
        _toFavoriteButton.SetActive(HasButtons);
        _favoriteImage.SetActive(isLiked);
        _notFavoriteImage.SetActive(!isLiked);
    }

    public void SetFollowStatus(bool isBilaterallyFollow, bool isFollow)
    {
        (_isBilaterallyFollow, _isFollow) = (isBilaterallyFollow, isFollow);
        _npcImage.SetActive(IsNPC);
        // Three cases for another player outside auto live: not followed gives a working button;
        // followed one way gives a disabled button and the followed mark; mutual gives no button
        // and only the mutual mark.
        _toFollowButton.SetActive(HasButtons && !isBilaterallyFollow);
        _toFollowButton.Interactable = !isFollow;
        _mutualFollow.SetActive(IsOtherPlayer && isBilaterallyFollow);
        _followed.SetActive(IsOtherPlayer && isFollow && !isBilaterallyFollow);
    }

    public void AvatarSetActive(bool isActive) => _avatarInfo.AvatarSetActive(isActive);

    public async Task SelectFollow()
    {
        // The card may be destroyed while the answer is awaited, so it is checked before anything
        // on it is touched. Without a callback, or on a refusal, the state stays as it was and the
        // button can be pressed again.
        if (OnSelectFollow != null && await OnSelectFollow(PlayerID) && this.IsAlive())
        {
            SetFollowStatus(_isBilaterallyFollow, isFollow: true);
            OnUpdateFollowGoodAll?.Invoke();
        }
    }

    /// <summary>The like shows at once, whatever the server answers.</summary>
    public async Task SelectFavo()
    {
        SoundManager.Instance.Alive()?.PlayByCueId(LikeCue);
        if (!_isFavorite)
        {
            // Set before the await, so a second click during the request finds the player already
            // liked and sends nothing; only the sound plays again.
            SetFavoStatus(true);
            OnUpdateFollowGoodAll?.Invoke();
            await (OnSelectFavo?.Invoke(PlayerID) ?? Task.CompletedTask);
        }
    }

    protected override void OnWake()
    {
        _toFollowButton.OnAcceptedClickAsObservable().Subscribe(_ => SelectFollow().Forget("Following")).AddTo(this);
        // The button's own sound is off because SelectFavo plays LikeCue itself.
        _toFavoriteButton.OnAcceptedClickAsObservable(playSE: false).Subscribe(_ => SelectFavo().Forget("Liking")).AddTo(this);
    }

    private void ShowPlayer(string playerName, long playerId, bool isNpc)
    {
        (PlayerName, PlayerID, IsNPC) = (playerName, playerId, isNpc);
        // For a player not in the live room, name and id are stored already, but figure and
        // profile labels stay as they were.
        if (LiveRoomPlayers.Find(playerId) is not { } player)
        {
            return;
        }

        _avatarInfo.ShowAvatar(player);
        ShowLabel(_mainProfileLabel, 1);
        ShowLabel(_subProfileLabel, 2);

        void ShowLabel(ZRNProfileLabelItem label, int settingNo)
        {
            // Setting 1 fills the main label and 2 the sub label. A missing setting gives 0, which
            // shows the label in its empty form instead of hiding it.
            var labelId = player.ProfileLabelSettingInfoList.FirstOrDefault(setting => setting.SettingNo == settingNo)?.ProfileLabelInfoId ?? 0;
            label.Object.SetActive(true);
            if (labelId != 0)
            {
                label.Setup(labelId);
            }
            else
            {
                label.SetEmpty();
            }
        }
    }
}
