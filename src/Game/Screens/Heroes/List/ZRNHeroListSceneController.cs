using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The row of heroes. Picking one opens the hero's page over it.</summary>
public sealed partial class ZRNHeroListSceneController : ZRNHomePartedSceneBase
{
    private const int FallbackHeroId = 1;

    private readonly CompositeDisposable _whileOpenCompositeDisposable = [];

    [FromScene] private SceneObject _root;
    [FromScene] private ZRNHeroListHeroListView _listView;
    [FromScene] private ZRNTutorialHeroListController _tutorialController;
    [FromScene] private Canvas _myCanvas;

    private bool _isOpened;

    public Func<Task>? OnPreGoToStorySceneAsync { get; set; }

    /// <summary>What the tutorial points at.</summary>
    public RectTransform? FirstCell => _listView.FirstCell;

    private static ZRNOutgameHeaderController Header => CommonUIManager.Instance!.CreateOutgameHeader();

    public override void Open(bool immediate)
    {
        if (_isOpened)
        {
            return;
        }

        _isOpened = true;
        _root.SetActive(true);
        Header.UpdateViewSetting(SceneKeyDef.HeroList);

        // Built here and not at the click: opening the list unloads all sub-scenes.
        var close = CloseAsObservable();
        Header.PushOnBackButtonClickedAsObservable().SelectMany(_ => close).Subscribe().AddTo(_whileOpenCompositeDisposable);
        GuardedScenes.RestoreHeaderAfterStore(SceneKeyDef.HeroList).AddTo(_whileOpenCompositeDisposable);
        if (!immediate)
        {
            GuardedScenes.Uncover().AddTo(_whileOpenCompositeDisposable);
        }

        _listView.Show();

        // While the player looks around, so that the first hero comes sooner.
        Assets.Load<AnimatorController>("HeroAnimator", this);
        HeroRehearsal.RunAsync().Forget("Preparing for heroes");
        if (!DebugSettingsAsset.IsOffline && !TutorialModel.Get(TutorialID.HeroDetail).Passed)
        {
            _tutorialController.Controller = this;
            _tutorialController.SetupAsync().Forget("The hero list's tutorial");
        }
    }

    /// <summary>Starts to unload all sub-scenes. A subscriber closes the list once that is done.</summary>
    public override Observable<Unit> CloseAsObservable() =>
        SceneSystem.Instance!.UnloadAllSubScenes().Take(1).TakeUntil(DestroyToken).AsUnitObservable().Do(onNext: _ => Close());

    /// <summary>After a story: shows the hero's page again, with the story list open.</summary>
    public void Rebuild(HomeMenu.EntryParam entryParam, ZRNHeroInformationSceneController information)
    {
        ShowHero(information, entryParam.Param.GetValueOrDefault("HeroInfoId", FallbackHeroId));
        information.Rebuild(entryParam);
    }

    protected override void OnWake() => Own(_whileOpenCompositeDisposable);

    protected override void OnFirstFrame() => _listView.OnHeroSelectedAsObservable().Subscribe(heroId => PickAsync(heroId).Forget("Opening a hero")).AddTo(this);

    private async Task PickAsync(int heroId)
    {
        if (await GuardedScenes.OpenAsync<ZRNHeroInformationSceneController>(SceneKeyDef.HeroInformation) is { } information)
        {
            GuardedScenes.LowerGuard();
            _tutorialController.onTapped = true;
            ShowHero(information, heroId);
            if (_tutorialController.Navigator.IsAlive())
            {
                // The hero's page ends the tutorial; until then there is no way back.
                CommonUIManager.Instance!.CreateOutgameHeader().SetBackButtonInteractable(false);
                await information.StartTutorialIfNeeded();
            }
        }
    }

    private void ShowHero(ZRNHeroInformationSceneController information, int heroId)
    {
        _myCanvas.Enabled = false;
        information.Setup(heroId, () => ComeBack(information.HeroInfoID), OnPreGoToStorySceneAsync);
    }

    private void ComeBack(int heroId)
    {
        if (this.IsAlive())
        {
            _myCanvas.Enabled = true;
            CommonUIManager.Instance.Alive()?.OutgameHeader?.UpdateViewSetting(SceneKeyDef.HeroList);
            _listView.ScrollPosition(heroId);
        }
    }

    private void Close()
    {
        if (!_isOpened)
        {
            return;
        }

        _isOpened = false;
        _listView.Hide();
        _root.SetActive(false);
        _whileOpenCompositeDisposable.Clear();
        OnClosedSubject.OnNext(Unit.Default);
    }
}
