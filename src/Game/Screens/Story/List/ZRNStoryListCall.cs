using R3;
using Tempolane.Engine;
using RebuildScene = Vay.HomeMenu.EntryParam.RebuildScene;

namespace Vay;

/// <summary>A row of the story list: either banners of groups or episodes.</summary>
public sealed partial class ZRNStoryListCall : ListScrollerCellView
{
    [FromScene] private List<StoryListGroupCell> _unitsGroup = [];
    [FromScene] private List<StoryListEpisodeCell> _unitsEpisode = [];
    [FromScene] private SceneObject _group;
    [FromScene] private SceneObject _episode;

    /// <summary>True while the row shows episodes.</summary>
    private bool storyFlg;

    public InputGuard? _asyncInputGuard { get; set; }

    public Func<Task>? _onPreGoToStorySceneAsync { get; set; }

    /// <summary>Binds the units once; the row is filled again whenever it is recycled.</summary>
    public void Init()
    {
        foreach (var unit in _unitsEpisode)
        {
            unit.Init();
            unit.OnDecideStory = id => StartStoryAsync(id).Forget("Starting a story");
        }

        foreach (var unit in _unitsGroup)
        {
            unit.Init();
            unit.OnSelected.Subscribe(SetupEpisode).AddTo(this);
        }
    }

    /// <param name="count">Has no effect.</param>
    /// <param name="models">One story for each unit, or null where the row is not full.</param>
    public void SetUp(int count, List<StoryModel?> models, bool isEpisodePage)
    {
        ShowPage(isEpisodePage);
        foreach (var (i, story) in models.Index())
        {
            if (isEpisodePage)
            {
                _unitsEpisode[i].Object.SetActive(story != null);
                if (story != null)
                {
                    _unitsEpisode[i].Setup(story, RebuildScene.FromStoryList, isFirstStory: false);
                }
            }
            else
            {
                var record = story == null ? null : MasterManager.StoryGroupMaster.GetRecord(story.GroupId);
                _unitsGroup[i].Object.SetActive(record != null);
                _unitsGroup[i].Setup(record);
            }
        }
    }

    /// <summary>Turns the list to the episodes of a group.</summary>
    public void SetupEpisode(int groupId)
    {
        if (!storyFlg)
        {
            ShowPage(isEpisodePage: true);
            Object.GetInParents<ZRNStoryListSceneController>()!.SetUpEpisode(groupId);
        }
    }

    /// <summary>Gives the keyboard focus to the button of a unit.</summary>
    public void Focus(int unit)
    {
        if ((storyFlg ? _unitsEpisode[unit].Object : _unitsGroup[unit].Object).GetInChildren<UIButton>() is { } button)
        {
            KeyboardFocus.Set(button.Object);
        }
    }

    private void ShowPage(bool isEpisodePage)
    {
        storyFlg = isEpisodePage;
        _group.SetActive(!isEpisodePage);
        _episode.SetActive(isEpisodePage);
    }

    private async Task StartStoryAsync(int storyInfoId)
    {
        if (_onPreGoToStorySceneAsync is { } prepare)
        {
            using var guard = _asyncInputGuard?.Auto();
            await prepare();
        }

        StoryListEpisodeCell.OpenStoryScene(storyInfoId, RebuildScene.FromStoryList);
    }
}
