/*
 * Connects a hero's page with the header, the arrows and the neighbouring heroes. StartMe wires
 * what lasts as long as the screen, while Setup runs for the first hero and again for each one
 * after it. Arrows and swipes share one path: OnDragged calls ReplaceHeroInfo, which clears the
 * old hero and calls Setup with the neighbour. OnBeforeUnload releases the view and frees the
 * header before it tells the opener that the page has ended.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One hero's page. A swipe or the arrows go on to the neighbours.</summary>
public sealed partial class ZRNHeroInformationSceneController : UIMenuControllerBase
{
    [FromScene] private ZRNHeroInformationMedalView _medalView;
    [FromScene] private UIImage BG;
    [FromScene] private ZRNHeroInformationMedalViewSwipeChecker _swipeChecker;
    [FromScene] private UIButton _previousButton;
    [FromScene] private UIButton _nextButton;

    [FromScene] private ZRNHeroInformationHeroImageView _heroPicture;

    private Action? _onSceneEnded;
    private int _heroInfoId;
    /// <summary>
    /// 0 stands for no neighbour, and ReplaceHeroInfo then ignores the swipe.
    /// </summary>
    private int _prevHeroId;
    private int _nextHeroId;

    public bool FinishMedalUse { get; set; }

    /// <summary>
    /// The hero shown now, who may differ from the one the page was opened with. The hero list
    /// reads it on the way back to scroll to the right place.
    /// </summary>
    public int HeroInfoID => _heroInfoId;

    private static ZRNOutgameHeaderController Header => CommonUIManager.Instance!.CreateOutgameHeader();

    /// <param name="onSceneEnded">Runs when the screen is unloaded.</param>
    /// <param name="onPreGoToStorySceneAsync">Awaited before a story starts.</param>
    public void Setup(int heroId, Action? onSceneEnded, Func<Task>? onPreGoToStorySceneAsync)
    {
        (_heroInfoId, _onSceneEnded) = (heroId, onSceneEnded);
        BG.LoadImage(MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId)?.BackGroundImageAssetName, isClear: false);
        BG.Object.SetActive(true);
        // Needs _heroInfoId already set, because the neighbours are looked up from it.
        InitSwipe(onPreGoToStorySceneAsync);
        SetHeaderUsable(true);
        _medalView.Setup(heroId, onPreGoToStorySceneAsync).Forget("Showing a hero");
    }

    /// <summary>After a story: opens the story list again and shows what reading has earned.</summary>
    public void Rebuild(HomeMenu.EntryParam entryParam)
    {
        // A missing entry gives 0, the same value the story button passes to open the list.
        var storyInfoId = entryParam.Param.GetValueOrDefault("StoryInfoId");
        _medalView.OpenStoryListDialog(storyInfoId);
        _medalView.GetStoryReward(storyInfoId);
    }

    public void InitializeMissionView() => _medalView.Initialize();

    public void CloseScene()
    {
        if (TryLeave(raiseGuard: false))
        {
            BackToPreviousScene(dontpop: false, changeInputGuard: false);
        }
    }

    /// <summary>Shows the hero's flat picture over the whole window.</summary>
    public void ShowPicture() => _heroPicture.Open(_heroInfoId);

    /// <summary>
    /// The flat picture lies over the page, so the first press closes only that and the next one
    /// leaves through the header.
    /// </summary>
    public override void OnPressBackKey()
    {
        if (_heroPicture.Object.ActiveSelf)
        {
            _heroPicture.Object.SetActive(false);
        }
        else
        {
            OnPressBackKeyForOutgameHeader();
        }
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        _medalView.Dispose();
        EndTutorial();
        SetHeaderUsable(true);
        CommonUIManager.Instance.Alive()?.OutgameHeader?.UpdateViewSetting(SceneKeyDef.HeroList);

        // Comes last because the hero list uses it to show itself again, which should find the
        // view released and the header usable.
        _onSceneEnded?.Invoke();
    }

    /// <summary>
    /// Does nothing when the common UI or its header is already gone, which can happen during
    /// unloading.
    /// </summary>
    internal static void SetHeaderUsable(bool isUsable)
    {
        var header = CommonUIManager.Instance.Alive()?.OutgameHeader.Alive();
        header?.SetBackButtonInteractable(isUsable);
        header?.SetButtonsInteractable(isUsable, isUsable, isUsable, isUsable);
    }

    protected override void StartMe()
    {
        base.StartMe();
        _medalView.Initialize();
        _heroPicture.Initialize();
        Header.PushOnBackButtonClickedAsObservable().Subscribe(_ => CloseScene()).AddTo(this);
        // Looks up OnDragged at each click, since every Setup assigns a new handler. The argument
        // true means the previous hero, false the next.
        _previousButton.OnAcceptedClickAsObservable().Subscribe(_ => _swipeChecker.OnDragged?.Invoke(true)).AddTo(this);
        _nextButton.OnAcceptedClickAsObservable().Subscribe(_ => _swipeChecker.OnDragged?.Invoke(false)).AddTo(this);
    }

    private void InitSwipe(Func<Task>? onPreGoToStorySceneAsync)
    {
        var order = HeroModel.GetAllModels().Where(hero => hero.IsShowList).OrderBy(hero => hero.ViewOrder).Select(hero => hero.Id).ToList();
        // At the ends Wrap receives an index outside the list: with three heroes the first passes
        // -1 and the last passes 3, and both must come back as 0 to 2. A hero who is not listed
        // leaves the two ids as they were.
        if (order.IndexOf(_heroInfoId) is >= 0 and var index)
        {
            (_prevHeroId, _nextHeroId) = (order[HeroPaging.Wrap(index - 1, order.Count)], order[HeroPaging.Wrap(index + 1, order.Count)]);
        }

        // Assigned rather than added, so a swipe moves on by one hero however often Setup has run.
        _swipeChecker.OnDragged = right => ReplaceHeroInfo(right, onPreGoToStorySceneAsync);
    }

    private void ReplaceHeroInfo(bool right, Func<Task>? onPreGoToStorySceneAsync)
    {
        var heroId = right ? _prevHeroId : _nextHeroId;
        if (_medalView.IsLoading || _medalView.IsCostume || heroId == 0)
        {
            return;
        }

        _medalView.UnloadCharacter();
        Header.UpdateViewSetting(SceneKeyDef.HeroInformation);
        FinishMedalUse = false;
        // Must come before Setup, which consumes the flag set here. Passing the present mode keeps
        // a flat picture flat for the next hero.
        _medalView.ResetCostumeView(heroId, _medalView.Is2DCharacter);
        Setup(heroId, _onSceneEnded, onPreGoToStorySceneAsync);
    }
}
