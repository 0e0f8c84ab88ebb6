/*
 * Runs the avatar editor on the shared stage avatar at index 0. StartMe fetches that avatar
 * through ShowAvatar, remembers the saved look, wires the buttons and hands the avatar's
 * controller to the parts view. Leaving goes through Close, which either passes the edited context
 * to OnEditedAndCloseScene or puts the remembered look back, and then returns to the previous
 * scene. The global input guard is shared by saving, buying and random picks, and cancelling
 * respects it.
 */
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>The avatar editor. It changes stage avatar 0 in place, and puts the earlier look back when it is cancelled.</summary>
public sealed partial class ZRNAvatarEditSceneController : UIMenuControllerBase
{
    private const int MirrorTextureSize = 768;
    private const double RandomThrottleSeconds = 1;

    [FromScene] private SceneObject _page;
    [FromScene] private UITextPro _titleText;
    [FromScene] private ZRNAvatarEditPartsSelectView _partsSelectView;
    [FromScene] private ZRNAvatarEditFilterView _filterView;
    [FromScene] private ZRNAvatarEditItemPurchaseDialog _purchaseDialogPrefab;
    [FromScene] private SceneObject _loading;
    [FromScene] private ZRNAvatarImage _avatarImage;
    [FromScene] private UIButton _decideButton;
    [FromScene] private UIButton _cancelButton;
    [FromScene] private UIButton _randomButton;
    private ZRNAvatarController _avatarController = null!;
    private AvatarContext _beforeChangedAvatarContext = null!;
    /// <summary>
    /// Random clicks before this real time are dropped: a click accepted at 10.0 sets it to 11.0,
    /// so one at 10.6 does nothing.
    /// </summary>
    private double _nextRandomAt;

    /// <summary>Called with the new look when the editor is left with the edit kept.</summary>
    public Action<AvatarContext>? OnEditedAndCloseScene { get; set; }

    public Action? OnCloseScene { get; set; }

    private static InputGuard Guard => GlobalCanvasManager.Instance!.InputGuard;

    private AvatarContext Context => _avatarController.GetContext()!;

    /// <summary>
    /// The key goes through the cancel button, so it takes the same route as a click, and only
    /// while this scene is the latest menu.
    /// </summary>
    public override void OnPressBackKey()
    {
        if (GetLatestUIMenuControllerSceneKey() == SceneKey)
        {
            EventSystemUtility.ClickIfUsable(_cancelButton);
        }
    }

    public void Close(bool isEdited)
    {
        // Asked first, so that a refused leave changes nothing: no callback runs and the edit
        // stays on the avatar.
        if (!TryLeave())
        {
            return;
        }

        if (isEdited)
        {
            OnEditedAndCloseScene?.Invoke(Context);
        }
        else
        {
            _avatarController.SetContext(_beforeChangedAvatarContext, loadFromPool: false);
        }

        OnCloseScene?.Invoke();
        BackToPreviousScene(dontpop: false, changeInputGuard: true);
    }

    protected override void StartMe()
    {
        base.StartMe();
        ShowAvatar();
        _decideButton.OnAcceptedClickAsObservable().Subscribe(_ => OnDecided()).AddTo(this);
        _cancelButton.OnAcceptedClickAsObservable().Subscribe(_ => OnCanceled()).AddTo(this);
        _randomButton.OnAcceptedClickAsObservable().Where(_ => GameTime.RealNow >= _nextRandomAt).Subscribe(_ => OnRandom()).AddTo(this);

        if (EntryParam is ZRNAvatarEditSceneEntryParam { _isFirstEdit: true })
        {
            // Who still turns the story's pages with Enter gets another look, and sees that there is one to choose.
            KeyboardFocus.Set(_randomButton.Object);
            _titleText.TextId = "TXT_UI@ProfileCard_AvatarEdit_Start";
            _cancelButton.SetActive(false);
            _partsSelectView.HideFilterButtons();
            ZRNAvatarEditFilterView.ForgetSettings();
        }

        // Needs the controller that ShowAvatar fetched above; until then the field is null.
        _partsSelectView.Init(_avatarController, _filterView);
        _partsSelectView.OnClickFilterButton = _filterView.Open;
        _filterView.Object.SetActive(false);
        _filterView.Initialize();
        _filterView.OnClosed = () => _partsSelectView.RefreshCurrentCategoryPartsList(reloadImmediately: true);
        _partsSelectView.OnMainSceneInitedAsync().Forget("Filling the list of avatar parts");
    }

    [Sample("ZRNAvatarEdit")]
    private static async Task Sample(Preview preview)
    {
        var editor = await preview.OverHomeAsync<ZRNAvatarEditSceneController>(new ZRNAvatarEditSceneEntryParam { _isFirstEdit = preview.Get("first", false) });
        if (preview.Get("filter", false))
        {
            await Wait.Seconds(0.5);
            editor._filterView.Open();
        }
    }

    /// <summary>Not what the body wears: a newcomer who had to start over still wears a look that was never saved.</summary>
    private static AvatarContext SavedLook() =>
        PlayerInfoModel.Get().Profile.Avatar is { AvatarInfo.FaceAvPartsInfoId: > 0 } saved ? AvatarContext.Create(saved) : AvatarContext.GetDefault();

    private void ShowAvatar()
    {
        var manager = ZRNAvatarManager.Instance;
        // An empty stage gets one avatar, so that index 0 exists before it is fetched.
        if (manager.AvatarCount == 0)
        {
            manager.SetAvatarNum(1);
        }

        _avatarController = manager.GetAvatarController(0)!;
        _beforeChangedAvatarContext = SavedLook();
        // An avatar already in use keeps what it wears, which may differ from the remembered look.
        // SendAvatarChangeAsync then finds a difference and saves it even when nothing was touched
        // here.
        if (!_avatarController.IsUsing)
        {
            _avatarController.SetContext(_beforeChangedAvatarContext, loadFromPool: false);
        }

        _avatarController.IsBeingEdited = true;
        // Bound to the controller's lifetime, so the mark is cleared however the scene goes away.
        Disposable.Create(() => _avatarController.IsBeingEdited = false).AddTo(this);
        _avatarController.SetDirection(Direction.Left);
        _avatarController.StartAnim(AnimationType.Normal, isKeep: false);
        _avatarImage.Initialize(0, isOutlineOn: false, isForUI: false, isForSpUI: false);

        // The home stops drawing its avatars while another screen covers it, and shows them much smaller.
        var root = manager.FindAvatar(manager.GetRenderTexture(0))!;
        // Read before the enlargement, because the disposable below writes it back when this
        // controller goes away.
        var usualSize = root.TextureSize;
        root.SetRenderingEnable(true);
        root.TextureSize = MirrorTextureSize;
        Disposable.Create(() => root.TextureSize = usualSize).AddTo(this);
    }

    private void OnCanceled()
    {
        // While a save, a purchase request or a random pick holds the guard, cancelling is
        // ignored, so the old look is not put back in the middle of it.
        if (!Guard.IsActive)
        {
            Close(isEdited: false);
        }
    }

    private void OnRandom()
    {
        // Set before the work starts, so the second counts from the click and not from the end of
        // the change.
        _nextRandomAt = GameTime.RealNow + RandomThrottleSeconds;
        OnRandomInternalAsync().Forget("A random avatar");
    }

    private async Task OnRandomInternalAsync()
    {
        // The guard is released and the loading sign hidden even when the random pick throws;
        // otherwise the screen would stay blocked.
        using var guard = Guard.Auto();
        _loading.SetActive(true);
        try
        {
            await _partsSelectView.RandomAsync();
        }
        finally
        {
            _loading.SetActive(false);
        }
    }
}
