/*
 * Opens the hero list, and over it the page of the hero who is picked. PickAsync and Rebuild both
 * go through ShowHero, which hides the list's canvas and gives the page a callback. When the page
 * unloads, that callback runs ComeBack, which shows the canvas again and scrolls to the hero seen
 * last. The list itself stays open underneath all the while.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The row of heroes. Picking one opens the hero's page over it.</summary>
public sealed partial class ZRNHeroListSceneController : ZRNHomePartedSceneBase
{
    private const int FallbackHeroId = 1;

    [FromScene] private ZRNHeroListHeroListView _listView;
    [FromScene] private ZRNTutorialHeroListController _tutorialController;
    [FromScene] private Canvas _myCanvas;

    public Func<Task>? OnPreGoToStorySceneAsync { get; set; }

    /// <summary>What the tutorial points at.</summary>
    public RectTransform? FirstCell => _listView.FirstCell;

    public override void Open(bool immediate)
    {
        if (!TryBegin(immediate))
        {
            return;
        }

        // Tied to LeaveToken, so it ends when this screen is left.
        GuardedScenes.RestoreHeaderAfterStore(SceneKeyDef.HeroList).AddTo(LeaveToken);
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

    /// <summary>After a story: shows the hero's page again, with the story list open.</summary>
    public void Rebuild(HomeMenu.EntryParam entryParam, ZRNHeroInformationSceneController information)
    {
        // Without a hero id in the parameters the page opens with FallbackHeroId. Setup must come
        // before the page's own Rebuild, which opens the stories of the hero already set.
        ShowHero(information, entryParam.Param.GetValueOrDefault("HeroInfoId", FallbackHeroId));
        information.Rebuild(entryParam);
    }

    protected override void OnFirstFrame() => _listView.OnHeroSelectedAsObservable().Subscribe(heroId => PickAsync(heroId).Forget("Opening a hero")).AddTo(this);

    protected override void OnClosed()
    {
        _listView.Hide();
        _tutorialController.onTapped = true;
    }

    private async Task PickAsync(int heroId)
    {
        // Null means that the page did not open; the list then stays visible and usable.
        if (await GuardedScenes.OpenAsync<ZRNHeroInformationSceneController>(SceneKeyDef.HeroInformation) is { } information)
        {
            GuardedScenes.LowerGuard();
            _tutorialController.onTapped = true;
            ShowHero(information, heroId);
            // Comes after ShowHero, because the page's Setup makes the header usable and would
            // undo the disabling below.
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
        // Only the canvas is switched off, so ComeBack can show the list without opening it anew.
        _myCanvas.Enabled = false;
        // The id is read when the page ends, not now: a player who opens hero 3 and swipes to hero
        // 5 returns to hero 5.
        information.Setup(heroId, () => ComeBack(information.HeroInfoID), OnPreGoToStorySceneAsync);
    }

    private void ComeBack(int heroId)
    {
        // The list may have been destroyed before the page unloads.
        if (this.IsAlive())
        {
            _myCanvas.Enabled = true;
            CommonUIManager.Instance.Alive()?.OutgameHeader?.UpdateViewSetting(SceneKeyDef.HeroList);
            // Also reloads the list, so the medal marks take account of what was used on the page.
            _listView.ScrollPosition(heroId);
        }
    }
}
