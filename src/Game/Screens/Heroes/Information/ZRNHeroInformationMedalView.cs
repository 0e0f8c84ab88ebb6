/*
 * Fills a hero's panel in two stages: Initialize wires the buttons and child views once, and Setup
 * then shows a hero and runs again for the next one. The toggle drives SwitchPage, which chooses
 * between the medal and costume pages and works with the _heroInfoId that Setup stored. Setup
 * shows what is at hand first and awaits the hearts' points last, so their answer can come after
 * another hero has been set. Before such a change ResetCostumeView must run, because it leaves
 * _isSwipe for the next Setup.
 */
using PBAApiHeroFavoGet;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The main panel of a hero's page: the hero, name and hearts, and the medal and costume pages.</summary>
public sealed partial class ZRNHeroInformationMedalView : Component
{
    private const string MenuWindowUp = "MenuWindowUp";
    /// <summary>
    /// ShowFavo uses this both as the threshold step between hearts and as the divisor for the
    /// number beside them.
    /// </summary>
    private const int PointsPerHeart = 1000;

    /// <summary>
    /// Assigning a new subscription disposes the one before, so a Setup replaces the previous
    /// hero's watcher instead of adding a second.
    /// </summary>
    private readonly SerialDisposable _costumeSeen = new();

    [FromScene] private UIButton _menuWindowUpDownButton;
    [FromScene] private Animator _menuWindowAnimator;
    [FromScene] private ZRNHeroInformationMedalListView _medalView;
    [FromScene] private ZRNHeroInformationCostumeListView _costumeView;
    [FromScene] private SceneObject _heroNameLabel;
    [FromScene] private RichText _heroName;
    [FromScene(Optional = true)] private UIButton? _costumeButton;
    [FromScene] private UIButton _switch2D3DButton;
    [FromScene] private UIButton _3DModelScaleButton;
    [FromScene] private Toggle _menuSwitchToggle;
    [FromScene] private RichText _menuSwitchText;
    [FromScene] private SceneObject _noticeObject;
    [FromScene] private RichText _heroFavoText;
    [FromScene] private List<SceneObject> _heroHartObject = [];
    [FromScene] private ZRNHeroInformationSceneController _sceneController;

    /// <summary>The arrows to the neighbouring heroes, which the costume page does not offer.</summary>
    [FromScene] private SceneObject _heroArrows;

    private int _heroInfoId;
    private bool _isCostume;
    /// <summary>
    /// Set by ResetCostumeView and cleared by the Setup that follows, so it counts for one change
    /// of hero only.
    /// </summary>
    private bool _isSwipe;
    private bool _isMenuWindowUp;
    /// <summary>
    /// Becomes true at the end of Initialize. Until then SwitchPage stays silent, and afterwards a
    /// repeated Initialize wires nothing twice.
    /// </summary>
    private bool isInitialize;
    private HeroCostumeData heroCostumeData = new();
    private Func<Task>? _onPreGoToStorySceneAsync;

    static ZRNHeroInformationMedalView() => Statics.OnReset(() => Instance = null);

    /// <summary>The view initialised last. It may be gone: check before use.</summary>
    public static ZRNHeroInformationMedalView? Instance { get; private set; }

    public bool IsCostume => _isCostume;

    /// <summary>
    /// Without a costume button in the scene this stream neither emits nor completes, so
    /// subscribers need no check of their own.
    /// </summary>
    public Observable<Unit> OnTapCostumeButton => _costumeButton?.OnAcceptedClickAsObservable() ?? Observable.Never<Unit>();

    /// <summary>
    /// May be called repeatedly, as StartMe and InitializeMissionView of the scene controller both
    /// do. Instance is set before the early return, so a repeated call still makes this view the
    /// current one.
    /// </summary>
    public void Initialize()
    {
        Instance = this;
        if (isInitialize)
        {
            return;
        }

        Own(_costumeSeen);
        Bind(_3DModelScaleButton, ToggleZoom);
        Bind(_switch2D3DButton, () => Switch2D3DCharacter(_is2DCharacter = !_is2DCharacter));
        Bind(_heroInfoButton, OpenHeroInfoDialog);
        Bind(_voiceButton, OpenVoiceDialog);
        Bind(_storyButton, () => OpenStoryListDialog(0));
        Bind(_menuWindowUpDownButton, () => SetMenuWindowUp(!_isMenuWindowUp));

        _medalView.Initialize();
        _medalView.OnFinishedUseMedal.Subscribe(use => OnFinishedUseMedal(use.Rewards, use.NoteBonusIds).Forget("Showing what medals brought")).AddTo(this);
        _medalView.OnHoldReward.Subscribe(step => OpenRewardDetalDialog(step).Forget("Showing a medal step")).AddTo(this);
        _costumeView.Initialize();
        // The mode is read at the moment of the tap, so one subscription serves both modes and
        // taps on the flat picture are ignored.
        _hero3DImage.OnTappedAsObservable().Where(_ => !_is2DCharacter).Subscribe(_ => StartHeroTapAction()).AddTo(this);

        _noticeObject.SetActive(false);
        _voiceNoticeObject.SetActive(false);
        _storyNoticeObject.SetActive(false);
        // Prepend hands over the toggle's present state at once, so SwitchPage runs during this
        // line. It therefore comes after both child views are initialised, and before isInitialize
        // is set, which keeps the tap sound out.
        _menuSwitchToggle.Changed.AsObservable().Prepend(_menuSwitchToggle.IsOn).Subscribe(SwitchPage).AddTo(this);
        _heroName.Text = "";
        Switch2D3DCharacter(_is2DCharacter);
        isInitialize = true;
    }

    public async Task Setup(int heroInfoId, Func<Task>? onPreGoToStorySceneAsync)
    {
        (_heroInfoId, _onPreGoToStorySceneAsync) = (heroInfoId, onPreGoToStorySceneAsync);
        var hero = HeroModel.Get(heroInfoId);
        Switch2D3DCharacter(_is2DCharacter);
        heroCostumeData = HeroCostumeDataModel.Get().GetCostume(heroInfoId);
        _noticeObject.SetActive(heroCostumeData.newCostume && !DebugSettingsAsset.IsOffline);
        // Prepend runs the handler immediately, which clears and saves the flag. The notice above
        // must therefore be set from newCostume first; it then stays lit until SwitchPage opens
        // the costume page.
        _costumeSeen.Disposable = _menuSwitchToggle.Changed.AsObservable().Prepend(false).Subscribe(_ =>
        {
            heroCostumeData.newCostume = false;
            HeroCostumeDataModel.SaveLocalData();
        });

        SetAndLoadCharacter(heroInfoId, heroCostumeData.selectCostumeId).Forget("Loading a hero");
        // A player who was looking at a flat picture gets the next hero as a picture too. The flag
        // is dropped here so that a later Setup does not force the picture again.
        if (_isSwipe)
        {
            (_is2DCharacter, _isSwipe) = (true, false);
            AsyncSwitch2D3DCharacter(is2D: true).Forget("Showing a hero's picture");
        }

        _heroInfoButton.SetActive(hero.HeroFriend.Count > 0 && !string.IsNullOrEmpty(hero.DetailBackImage));
        _storyButton.SetActive(hero.GetStories().Count > 0 && hero.GetStoryGroups().Count > 0);

        var favo = await GetFavoAsync(heroInfoId);
        // The panel may be gone or show another hero after the await. If the player goes from hero
        // 3 to hero 4 while the points of 3 are fetched, _heroInfoId is 4 and the late answer is
        // dropped.
        if (this.IsAlive() && _heroInfoId == heroInfoId)
        {
            ShowFavo(favo);
            SetMenuWindowUp(true);
            _medalView.Open(heroInfoId);
            // Follows _isCostume as it is now, since the toggle may have moved during the await.
            _medalView.Object.SetActive(!_isCostume);
        }
    }

    /// <summary>Prepares for another hero.</summary>
    /// <param name="is2D">The next hero shows as a picture too.</param>
    public void ResetCostumeView(int heroId, bool is2D)
    {
        _isSwipe = is2D;
        _costumeView.ResetCostume(heroId);
        _medalView.CancelCountUp();
        _medalView.ResetCurrentConsumeMedalSpeed();
        SetDoingReaction(false);
    }

    public void UpdateMedalUse() => _medalView.UpdateMedalUse().Forget("Using medals");

    public void HeroNameBarActive(bool activeFlag) => _heroNameLabel.SetActive(activeFlag);

    public void Dispose()
    {
        UnloadCharacter();
        _hero2DImage.CancelAndReleaseAll();
    }

    /// <summary>
    /// With 2350 points the hearts at places 0 and 1 need 1000 and 2000 and light up, the one at
    /// place 2 needs 3000 and stays dark, and the text shows 350. At exactly 2000 the text shows 0.
    /// </summary>
    internal void ShowFavo(long favo)
    {
        foreach (var (place, heart) in _heroHartObject.Index())
        {
            heart.SetActive(favo >= (place + 1) * PointsPerHeart);
        }

        _heroFavoText.SetText(favo % PointsPerHeart);
    }

    /// <summary>
    /// Offline the points come from the saved play log, otherwise from the server. A hero without
    /// an entry and a failed request both give 0, so callers cannot tell them apart.
    /// </summary>
    private static async Task<long> GetFavoAsync(int heroInfoId)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return ServerDataSave.GetDocument("PlayLog").Items("heroFavoList").Where(hero => hero.Int("heroInfoId") == heroInfoId).Select(hero => hero.Long("favoPointHero")).FirstOrDefault();
        }

        var result = await GameHttp.I.Send(new PBAApiHeroFavoGetReq { HeroInfoId = heroInfoId });
        return result is { Succeeded: true, Resp.HeroFavo: { } favo } ? favo.FavoPointHero : 0;
    }

    private void Bind(UIButton button, Action action) => button.OnAcceptedClickAsObservable().Subscribe(_ => action()).AddTo(this);

    /// <summary>
    /// Stores the state together with the animator's flag, because the button computes its next
    /// state from the field.
    /// </summary>
    private void SetMenuWindowUp(bool isUp) => _menuWindowAnimator.SetBool(MenuWindowUp, _isMenuWindowUp = isUp);

    private void SwitchPage(bool isCostume)
    {
        _isCostume = isCostume;
        if (isInitialize)
        {
            UIButton.PlaySE(SystemSe.Tap);
        }

        _medalView.Object.SetActive(!isCostume);
        _costumeView.Object.SetActive(isCostume);
        if (isCostume)
        {
            _noticeObject.SetActive(false);
            _costumeView.Open(_heroInfoId);
        }

        _heroArrows.SetActive(!isCostume);
        _switch2D3DButton.SetActive(!isCostume);
        _3DModelScaleButton.SetActive(isCostume);
        // The label names the page that the toggle leads to, not the one being shown.
        _menuSwitchText.Text = MasterManager.GetFixedText(isCostume ? "メダル" : "衣装変更");
        SetFittingMode(isCostume);
    }
}
