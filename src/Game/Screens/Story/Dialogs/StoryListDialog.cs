/*
 * Lets the player choose a story of one hero in two views that share the dialog. ShowView switches
 * between them through _selectedGroupId; a chosen group leads to SetupEpisode, and a chosen
 * episode to DecideAsync. That method only records the story and closes the dialog, and
 * OnCloseEndInternal then opens the story scene. Cells are kept when the player goes back and
 * forth, and episodes are rebuilt when the group changes.
 */
using R3;
using Tempolane.Engine;
using static Vay.HomeMenu.EntryParam;

namespace Vay;

/// <summary>A hero's stories: first the groups, then the episodes of one group.</summary>
public sealed class StoryListDialog : BaseDialog
{
    private const string GroupTitleId = "TXT_UI@Story_Select01";
    private const string EpisodeTitleId = "TXT_UI@Story_Select_Chapter01";

    [FromScene] private InputGuard _inputGuard;
    [FromScene] private UIButton _episodeCloseButton;
    [FromScene] private UIButton _episodeBackButton;
    [FromScene(Optional = true)] private SystemSe _button1SeOverride = SystemSe.Close;
    [FromScene(Optional = true)] private SystemSe _button2SeOverride = SystemSe.Tap;
    [FromScene] private SceneObject _groupListRoot;
    [FromScene] private SceneObject _episodeListRoot;
    [FromScene] private Transform _groupListContent;
    [FromScene] private Transform _episodeListContent;
    [FromScene] private StoryListGroupCell _groupCellPrefab;
    [FromScene] private StoryListEpisodeCell _episodeCellPrefab;
    [FromScene(Optional = true)] private ScrollArea? _storyListScrollView;
    [FromScene(Optional = true)] private SceneObject? _noStories;
    private HeroModel _model = HeroModel.Empty;
    /// <summary>
    /// 0 stands for the group view, so a real group needs another id.
    /// </summary>
    private int _selectedGroupId;
    /// <summary>
    /// The group whose episode cells were built last. Unlike _selectedGroupId, it survives a return
    /// to the group view.
    /// </summary>
    private int _prevSelectedGroupId;
    private RebuildScene _rebuildScene;
    /// <summary>
    /// Stays 0 until a story is chosen, so an ordinary close opens no scene.
    /// </summary>
    private int _selectedStoryId;
    private Func<Task>? _onPreGoToStorySceneAsync;

    public bool IsGroup => _selectedGroupId == 0;

    public bool IsEpisode => !IsGroup;

    /// <param name="storyInfoId">Opens on the episodes of this story's group; 0 opens on the groups.</param>
    /// <param name="onPreGoToStorySceneAsync">Awaited before the dialog closes for a story.</param>
    public void Setup(int heroId, int storyInfoId, RebuildScene rebuildScene, Func<Task>? onPreGoToStorySceneAsync)
    {
        _inputGuard.Deactivate();
        _model = HeroModel.Get(heroId);
        _rebuildScene = rebuildScene;
        _onPreGoToStorySceneAsync = onPreGoToStorySceneAsync;
        if (storyInfoId == 0)
        {
            SetupGroup();
        }
        else
        {
            SetupEpisode(StoryModel.Get(storyInfoId).GroupId);
        }
    }

    public void SetupGroup()
    {
        // The cells are built on the first visit; the back button comes through here again and
        // must not add them twice.
        if (_groupListContent.ChildCount == 0)
        {
            foreach (var group in _model.GetStoryGroups().OrderBy(group => group.ViewOrder))
            {
                var cell = _groupCellPrefab.Copy(_groupListContent);
                cell.Setup(group);
                cell.Init();
                cell.OnSelected.Subscribe(SetupEpisode).AddTo(cell);
            }
        }

        _noStories?.SetActive(_groupListContent.ChildCount == 0);
        ShowView(groupId: 0);
    }

    public void SetupEpisode(int groupId)
    {
        // Must come before the early return: choosing group 5, going back and choosing 5 again
        // reuses the cells, but still has to switch the view.
        ShowView(groupId);
        if (groupId == _prevSelectedGroupId)
        {
            return;
        }

        _prevSelectedGroupId = groupId;
        _episodeListContent.DestroyChildren();
        foreach (var story in _model.GetStories().Where(story => story.GroupId == groupId))
        {
            var cell = _episodeCellPrefab.Copy(_episodeListContent);
            // The cell gets Invalid because the dialog opens the scene itself, with its own
            // _rebuildScene, in OnCloseEndInternal.
            cell.Setup(story, RebuildScene.Invalid, isFirstStory: false);
            cell.Init();
            cell.OnDecideStory = id => DecideAsync(id).Forget("Opening a story");
        }

        // Reached just for newly built episodes, so returning to the same group keeps its scroll
        // position.
        _storyListScrollView?.VerticalPosition = 1;
    }

    public override void OnPressBackKey()
    {
        // The back button is tried first, so the key returns from episodes to groups; where
        // ShowView has hidden that button, the key falls through to the close button.
        if (IsButtonClickableState() && !EventSystemUtility.ClickIfUsable(_episodeBackButton))
        {
            EventSystemUtility.ClickIfUsable(_closeButton);
        }
    }

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        _episodeCloseButton.SetSE(_button1SeOverride);
        _episodeBackButton.SetSE(_button2SeOverride);
        _episodeBackButton.OnAcceptedClickAsObservable().Subscribe(_ => SetupGroup()).AddTo(this);
        _episodeCloseButton.OnAcceptedClickAsObservable().Subscribe(_ => OnButtonClicked(ButtonKind.Close)).AddTo(this);
    }

    protected override void OnCloseEndInternal()
    {
        if (_selectedStoryId > 0)
        {
            StoryListEpisodeCell.OpenStoryScene(_selectedStoryId, _rebuildScene);
        }
    }

    private void ShowView(int groupId)
    {
        // Must be set first, because IsGroup and IsEpisode below are derived from it.
        _selectedGroupId = groupId;
        SetTitleTextById(IsGroup ? GroupTitleId : EpisodeTitleId);
        _groupListRoot.SetActive(IsGroup);
        _closeButton!.SetActive(IsGroup);
        _episodeListRoot.SetActive(IsEpisode);
        _episodeCloseButton.SetActive(IsEpisode);
        _episodeBackButton.SetActive(IsEpisode);
    }

    private async Task DecideAsync(int storyId)
    {
        if (_onPreGoToStorySceneAsync != null)
        {
            // Input stays blocked while the callback runs, and the guard is released before Close.
            // If the callback throws, no story is recorded and the dialog stays open.
            using var guard = _inputGuard.Auto();
            await _onPreGoToStorySceneAsync();
        }

        // Recorded before Close, because OnCloseEndInternal reads it.
        _selectedStoryId = storyId;
        Close();
    }
}
