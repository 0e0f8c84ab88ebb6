/*
 * Drives the two pages of the story list through one scroller. _pageFlg selects the page and
 * _selectedGroupId the group; SetUpEpisode and SetUpGroup change this state and then call
 * GetStory, which refills the model lists, the heading and the scroller. The scroller asks back
 * through the delegate methods, which read Entries, so the flag must be set before a reload. Init
 * has to run before Open, because it sets the delegate. After an episode, Rebuild goes straight to
 * the page of its group.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The story list inside the home: first the groups as banners, then the episodes of one group, two to a row.</summary>
public sealed partial class ZRNStoryListSceneController : ZRNHomePartedSceneBase, IListScrollerDelegate
{
    private const string StoryRewardTitleId = "TXT_UI@Story_Reward01";
    private const string StoryRewardMessageId = "TXT_UI@Mission_ConfirmText";
    private const int STORY_LIST_CALL = 2;

    /// <summary>
    /// On the page of episodes this holds the stories of the chosen group; on the banner page it
    /// holds all stories, from which _model_G is made.
    /// </summary>
    private readonly List<StoryModel> _model_S = [];
    private readonly List<StoryModel> _model_G = [];
    /// <summary>
    /// Holds the header's back subscription while episodes show; assigning a new value disposes the
    /// old one.
    /// </summary>
    private readonly SerialDisposable _onBackDisposable = new();

    [FromScene] private ListScroller _scroller;
    [FromScene] private ZRNStoryListCall _storyTemplate;
    [FromScene] private UIButton _buckButton;
    [FromScene] private InputGuard _asyncInputGuard;
    [FromScene] private RichText _heading;
    [FromScene] private UIImage _groupPicture;
    [FromScene] private SceneObject _empty;

    /// <summary>True on the page of episodes.</summary>
    private bool _pageFlg;
    /// <summary>
    /// On the banner page a value other than 0 is the group to scroll back to; GetStory resets it
    /// once used.
    /// </summary>
    private int _selectedGroupId;

    /// <summary>Awaited before an episode starts.</summary>
    public Func<Task>? onPreGoToStorySceneAsync { get; set; }

    private static ZRNOutgameHeaderController Header => CommonUIManager.Instance!.CreateOutgameHeader();

    private List<StoryModel> Entries => _pageFlg ? _model_S : _model_G;

    public void Init()
    {
        _scroller.Delegate = this;
        // Rows are bound once when created, since recycling only fills them again through SetUp.
        _scroller.CellViewInstantiated = (_, row) => ((ZRNStoryListCall)row).Init();
    }

    public override void Open(bool immediate)
    {
        if (!TryBegin(immediate))
        {
            return;
        }

        _asyncInputGuard.Deactivate();
        (_selectedGroupId, _pageFlg) = (0, false);
        Header.OnStoreCloseAction = GetStory;
        GuardedScenes.RestoreHeaderAfterStore(SceneKeyDef.StoryList).AddTo(LeaveToken);
        _buckButton.OnAcceptedClickAsObservable().Where(_ => _pageFlg).Subscribe(_ => SetUpGroup()).AddTo(LeaveToken);
        GetStory();
    }

    /// <summary>After an episode: opens the page of its group and shows what reading it has earned.</summary>
    public void Rebuild(HomeMenu.EntryParam entryParam)
    {
        var storyInfoId = entryParam.Param.GetValueOrDefault("StoryInfoId");
        // SetUpEpisode returns at once while the flag is true, so it is cleared first.
        _pageFlg = false;
        SetUpEpisode(StoryModel.Get(storyInfoId).GroupId);
        GetStoryReward(storyInfoId).Forget("Showing the reward of a story");
    }

    public void SetUpEpisode(int groupId)
    {
        if (_pageFlg)
        {
            return;
        }

        (_pageFlg, _selectedGroupId) = (true, groupId);
        _onBackDisposable.Disposable = Header.PushOnBackButtonClickedAsObservable().Subscribe(_ => SetUpGroup());
        GetStory();
    }

    /// <summary>Returns to the banners, scrolled to the group that was just left.</summary>
    public void SetUpGroup()
    {
        _pageFlg = false;
        _onBackDisposable.Disposable = null;
        GetStory();
    }

    /// <summary>Fills the present page.</summary>
    public void GetStory()
    {
        _model_S.Clear();
        _model_G.Clear();
        if (_pageFlg)
        {
            StoryModel.GetAllModelsByGroupId(_selectedGroupId, _model_S);
        }
        else
        {
            _model_S.AddRange(StoryModel.GetAll().Values);
            _model_G.AddRange(FirstOfEachGroup(_model_S));
        }

        _buckButton.Interactable = _pageFlg;
        _buckButton.SetActive(_pageFlg);
        _heading.Text = MasterManager.GetText(_pageFlg ? MasterManager.StoryGroupMaster.GetRecord(_selectedGroupId)?.StoryGroupNameTextId : "TXT_UI@StoryList_Choose");
        ShowEpisodePicture();
        _empty.SetActive(Entries.Count == 0);
        _scroller.ReloadData();
        // On the page of episodes _model_G is empty, so the index is -1 and the selected group is
        // kept for the way back. On the banner page, index 5 gives row 5 / 2 = 2, and FocusAsync
        // then takes unit 5 % 2 = 1.
        var index = _model_G.FindIndex(story => story.GroupId == _selectedGroupId);
        if (index >= 0)
        {
            _scroller.JumpToDataIndex(index / STORY_LIST_CALL);
            _selectedGroupId = 0;
        }

        FocusAsync(Math.Max(index, 0)).Forget();
    }

    /// <summary>Shows a delivered reward, once.</summary>
    public async Task GetStoryReward(int storyInfoId)
    {
        // The checks run from left to right, so no dialog opens for id 0 or without a reward.
        if (storyInfoId == 0 || StoryModel.Get(storyInfoId).DeliveredReward.Get() is not { } reward || NewDialogManager.I.OpenItemGetDialog(Object)?.EndWith(LeaveToken) is not { } dialog)
        {
            return;
        }

        dialog.SetTitleTextById(StoryRewardTitleId);
        dialog.SetMessageById(StoryRewardMessageId);
        dialog.SetItem(reward.ToCommonObject(), isNewLine: false);
        await dialog.AwaitClosedAsync(LeaveToken);
    }

    /// <summary>
    /// Rounds up, so that 5 entries give (5 + 2 - 1) / 2 = 3 rows and no entries give 0.
    /// </summary>
    public int GetNumberOfCells(ListScroller scroller) => (Entries.Count + STORY_LIST_CALL - 1) / STORY_LIST_CALL;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _storyTemplate.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var row = scroller.GetCellViewCast<ZRNStoryListCall>(_storyTemplate)!;
        (row._asyncInputGuard, row._onPreGoToStorySceneAsync) = (_asyncInputGuard, onPreGoToStorySceneAsync);
        // Positions past the end become null, which SetUp hides: with 5 entries, row 2 asks for 4
        // and 5 and gets one story and one null.
        row.SetUp(0, [.. Enumerable.Range(dataIndex * STORY_LIST_CALL, STORY_LIST_CALL).Select(Entries.ElementAtOrDefault)], _pageFlg);
        return row;
    }

    protected override void OnWake() => Own(_onBackDisposable);

    protected override void OnClosed()
    {
        _onBackDisposable.Disposable = null;
        _scroller.ClearAll();
        // An action set by another screen must stay; delegates are equal when target and method
        // are the same. Reading OutgameHeader also avoids Header, which calls CreateOutgameHeader.
        if (CommonUIManager.Instance?.OutgameHeader is { } header && header.OnStoreCloseAction == GetStory)
        {
            header.OnStoreCloseAction = null;
        }
    }

    /// <summary>The first story of each group, in the order of the groups. The opening belongs to none, and so has no banner.</summary>
    private static IEnumerable<StoryModel> FirstOfEachGroup(List<StoryModel> stories) => stories
        .Where(story => MasterManager.StoryGroupMaster.GetRecord(story.GroupId) != null).DistinctBy(story => story.GroupId)
        .OrderBy(story => story.GroupViewOrder).ThenBy(story => story.GroupId);

    /// <summary>Starts the keyboard on an entry, once its row has been laid out.</summary>
    private async Task FocusAsync(int entry)
    {
        await Wait.Frame(LeaveToken);
        (_scroller.GetCellViewAtDataIndex(entry / STORY_LIST_CALL) as ZRNStoryListCall)?.Focus(entry % STORY_LIST_CALL);
    }

    /// <summary>Behind the episodes stands the picture of the first one.</summary>
    private void ShowEpisodePicture()
    {
        // An empty group has no first story, so the picture is hidden as on the banner page.
        var picture = _pageFlg ? _model_S.FirstOrDefault()?.ImageAsset : null;
        _groupPicture.Object.SetActive(picture != null);
        if (picture != null)
        {
            _groupPicture.LoadImage(picture);
        }
    }
}
