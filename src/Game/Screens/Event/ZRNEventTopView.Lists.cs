/*
 * Fills and switches the two panels of the event screen, point rewards and stories. The two
 * UpdateViewState methods switch through ShowPanel and then reload their scroller. This class is
 * the delegate for both scrollers: it compares the one asking with _pointScroller and treats any
 * other as the story list. PointCell and StoryCell then prepare the row.
 */
using Tempolane.Engine;
using RebuildScene = Vay.HomeMenu.EntryParam.RebuildScene;

namespace Vay;

// The two panels: point rewards and stories.
public sealed partial class ZRNEventTopView : IListScrollerDelegate
{
    [FromScene] private UITextPro _ranking;
    [FromScene] private UITextPro _rankingUnit;
    [FromScene(Optional = true)] private UITextPro? _rankingAggregating;
    [FromScene] private UITextPro _point;
    [FromScene] private UITextPro _blankText;
    [FromScene] private Transform _pointList;
    [FromScene] private UITextPro _pointListMessage;
    [FromScene] private Transform _pointPanel;
    [FromScene] private Transform _storyPanel;
    [FromScene] private ListScroller _pointScroller;
    [FromScene] private ListScroller _storyScroller;
    [FromScene] private ZRNEventPointRewardListCell _pointRewardListCellPrefab;
    [FromScene] private StoryListEpisodeCell _storyListEpisodeCellPrefab;

    /// <summary>
    /// The active flag of the panel is the only record of which one is shown.
    /// </summary>
    public bool IsViewPointPanel => _pointPanel.Object.ActiveSelf;

    public bool IsViewStoryPanel => _storyPanel.Object.ActiveSelf;

    public void UpdateViewStatePointPanel()
    {
        ShowPanel(isStory: false);
        _storyButton.SetActive(Model.Stories.Count > 0);
        var rewards = Model.PointRewards;
        _blankText.Object.SetActive(rewards.Count == 0);
        _pointListMessage.Object.SetActive(rewards.Count == 0);
        _pointList.Object.SetActive(rewards.Count > 0);
        // Reloaded before the jump, so that the row index refers to the current list.
        _pointScroller.ReloadData();
        if (rewards.Count > 0)
        {
            // Looked up in the list, because one step can give several rewards and so have several rows.
            var next = rewards.IndexOf(Model.NextPointReward);
            // When the next reward is not in the list, IndexOf gives -1 and the last row is shown,
            // index 11 of 12 rows.
            _pointScroller.JumpToDataIndex(next >= 0 ? next : rewards.Count - 1);
        }
    }

    public void UpdateViewStateStoryPanel()
    {
        ShowPanel(isStory: true);
        _storyScroller.ReloadData();
    }

    public int GetNumberOfCells(ListScroller scroller) => scroller == _pointScroller ? Model.PointRewards.Count : Model.Stories.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => scroller == _pointScroller ? _pointRewardListCellPrefab.Rect.Height : _storyListEpisodeCellPrefab.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex) =>
        scroller == _pointScroller ? PointCell(Model.PointRewards[dataIndex]) : StoryCell(Model.Stories[dataIndex]);

    /// <summary>
    /// Used by both panels, so each switch also refreshes rank and points. A rank of 0 means that
    /// there is none and shows as a dash. The header may be missing and is then skipped.
    /// </summary>
    private void ShowPanel(bool isStory)
    {
        // Rank and points stand above both panels, and after a story the screen opens on the second.
        _ranking.Text = Model.MyRanking.Rank == 0 ? "-" : CountText.Of(Model.MyRanking.Rank);
        _point.Text = CountText.Of(Model.MyRanking.PointTotal);
        _pointPanel.Object.SetActive(!isStory);
        _storyPanel.Object.SetActive(isStory);
        var header = CommonUIManager.Instance?.OutgameHeader;
        header?.SetShowStory(isStory);
        header?.SetTitle(isStory ? "TXT_UI@Event_StoryView_Title" : "TXT_UI@Event_Title");
    }

    /// <summary>
    /// The order of the checks matters. Points that are already reached come first, so at a total
    /// of 500 the row for 500 says received or not, even for a prime reward. Only rows still ahead
    /// can show the prime lock, and the rest are Next or Ahead.
    /// </summary>
    private ZRNEventPointRewardListCell PointCell(EventModel.PointReward entry)
    {
        var cell = (ZRNEventPointRewardListCell)_pointScroller.GetCellView(_pointRewardListCellPrefab);
        cell.Setup(entry.Reward, entry.IsPrime);
        cell.Point.Text = CountText.Of(entry.Point);
        var state = ZRNEventPointRewardListCell.State.Disabled;
        if (entry.Point <= Model.MyRanking.PointTotal)
        {
            cell.DisableText.TextId = entry.Reward.Received ? "TXT_UI@Event_reward_txt01" : "TXT_UI@Event_reward_txt02";
        }
        else if (entry.IsPrime && !PrimeOffer.IsPrime)
        {
            cell.DisableText.TextId = "TXT_UI@Event_reward_txt03";
        }
        else
        {
            // Compares points, not entries: if the next step is 1000 and gives two rewards, both
            // rows are marked Next and one at 1500 is Ahead. Outside the running period no row is
            // Next.
            state = Model.IsRunning && entry.Point == Model.NextPointReward.Point ? ZRNEventPointRewardListCell.State.Next : ZRNEventPointRewardListCell.State.Ahead;
        }

        cell.Switcher.SwitchActive((int)state);
        return cell;
    }

    private StoryListEpisodeCell StoryCell(StoryModel story)
    {
        var cell = (StoryListEpisodeCell)_storyScroller.GetCellView(_storyListEpisodeCellPrefab);
        cell.Setup(story, RebuildScene.FromEvent, isFirstStory: false);
        // Assigned, not added, so a cell that is set up again keeps a single handler.
        cell.OnDecideStory = storyId => OpenStoryAsync(storyId).Forget("Opening an event story");
        return cell;
    }

    private async Task OpenStoryAsync(int storyId)
    {
        if (_onPreGoToStorySceneAsync != null)
        {
            // The guard ends with this block, so input is held only during the preparation and is
            // released before the story scene opens.
            using var guard = _asyncInputGuard?.Auto();
            await _onPreGoToStorySceneAsync();
        }

        StoryListEpisodeCell.OpenStoryScene(storyId, RebuildScene.FromEvent);
    }
}
