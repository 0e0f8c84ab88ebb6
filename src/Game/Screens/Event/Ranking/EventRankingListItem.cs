/*
 * Shows one player's rank, points and avatar, and opens the profile on a tap. The dialog sets
 * AvatarIndex once when the row is created, then sets the past-event flag and calls Setup each
 * time the row gets another player. A tap goes through OpenProfileAsync, which loads the profile
 * scene and raises the opening event; the closing event follows when that scene closes.
 */
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>A player in the event ranking; a tap opens the profile.</summary>
public sealed class EventRankingListItem : ListScrollerCellView
{
    private readonly Subject<EventRankingListItem> _onOpeningProfile = new();
    private readonly Subject<EventRankingListItem> _onClosedProfile = new();

    [FromScene] private UIButton _bgButton;
    [FromScene] private SceneObject _rank1panel;
    [FromScene] private SceneObject _rank2panel;
    [FromScene] private SceneObject _rank3panel;
    [FromScene] private SceneObject _noramlpanel;
    [FromScene] private UITextPro _name;
    [FromScene] private RichText _rank;
    [FromScene] private UITextPro _rankValue;
    [FromScene] private UITextPro _norank;
    [FromScene] private UITextPro _point;
    [FromScene] private SceneObject _selfCursor;
    [FromScene] private RawImage _avatarImage;
    [FromScene] private SceneObject _playerCursor;

    private ZRNAvatarController? _avatarController;
    private EventRankingModel _model = null!;

    /// <summary>
    /// Has to be set before Setup, which gets the avatar controller and its texture by this index;
    /// -1 means no slot yet.
    /// </summary>
    public int AvatarIndex { get; set; } = -1;

    internal bool _pastEvantFlg { get; set; }

    internal long _playerId { get; set; }

    public Observable<EventRankingListItem> OnOpeningProfileAsObservable() => _onOpeningProfile;

    public Observable<EventRankingListItem> OnClosedProfileAsObservable() => _onClosedProfile;

    public void Setup(EventRankingModel model)
    {
        _model = model;
        _avatarController = ZRNAvatarManager.Instance.GetAvatarControllerForUI(AvatarIndex);
        _avatarImage.Texture = ZRNAvatarManager.Instance.GetRenderTextureForUI(AvatarIndex);
        // Blanks the avatar first, so that a reused row doesn't go on showing its former player
        // while the new avatar loads.
        _avatarController?.SetWhite(cacheUnloadParts: true);
        _avatarController?.SetContext(model.Profile.Avatar, loadFromPool: true);

        var rank = model.Rank;
        _rank1panel.SetActive(rank == 1);
        _rank2panel.SetActive(rank == 2);
        _rank3panel.SetActive(rank == 3);
        // Rank 0 means no place: the row uses the normal panel, hides the rank number and shows
        // the no-rank label. Rank 2 lights only the second panel, and rank 4 the normal one with
        // its number.
        _noramlpanel.SetActive(rank is 0 or > 3);
        _name.Text = model.Profile.Name;
        _rank.Enabled = rank != 0;
        _rankValue.Object.SetActive(rank != 0);
        _norank.Object.SetActive(rank == 0);
        _rankValue.Text = CountText.Of(rank);
        _point.Text = CountText.Of(model.Point);
        _selfCursor.SetActive(model.IsSelf);
        _playerCursor.SetActive(false);
    }

    /// <summary>
    /// The flag is checked at each tap, not on waking, because the dialog sets it later.
    /// </summary>
    protected override void OnWake() =>
        _bgButton.OnAcceptedClickAsObservable().Where(_ => !_pastEvantFlg).Subscribe(_ => OpenProfileAsync().Forget("Opening a profile")).AddTo(this);

    private async Task OpenProfileAsync()
    {
        var scenes = SceneSystem.Instance!;
        ZRNProfileController? profile;
        // Input is blocked only while the scene loads, not while the profile is open.
        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            profile = (await scenes.LoadSubSceneAsync<ZRNProfileController>(SceneKeyDef.ProfileMenu, new UIMenuEntryParamBase(), scenes.CurrentMainScene))?.LoadedScene;
        }

        // Returns before the opening event, since without a profile no closing event would follow
        // and the dialog's background would stay off.
        if (profile == null)
        {
            return;
        }

        _onOpeningProfile.OnNext(this);
        // The profile gets this row's avatar slot along with the player.
        profile.Setup(_model.PlayerId, ZRNProfileController.OpenController.UI, AvatarIndex, ZRNProfileController.OpenFlag.None);
        profile.OnCloseController = _ => _onClosedProfile.OnNext(this);
    }
}
