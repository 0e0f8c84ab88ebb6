/*
 * Shows either the player's own replays or score ranking replays in one scroller, using the same
 * row template for both. Init hooks row creation, a SetDatas overload stores its list and binds
 * it, and a click comes back from the row as an index. ReplayType records which overload ran last
 * and so decides which stored list that index belongs to.
 */
using PBCommonReplay;
using PBCommonScoreRanking;
using Tempolane.Engine;

namespace Vay;

/// <summary>The rows of the replay screen.</summary>
public sealed class ZRNReplayList : Component
{
    [FromScene] private ListScroller _scroller;
    [FromScene] private ZRNReplayListItem _cellTemplate;
    [FromScene] private EmptySign _blankListObject;

    /// <summary>
    /// Each kind keeps its own list. Setting one leaves the other as it was, so these are only to
    /// be read according to ReplayType.
    /// </summary>
    private IReadOnlyList<ReplayInfo> _datas = [];
    private IReadOnlyList<ScoreRankingReplayData> _scoreRankingDatas = [];

    public ZRNReplaySceneController.ReplayType ReplayType { get; private set; }
    public Action<int, ReplayInfo>? OnRequestReplay { get; set; }
    public Action<int, ScoreRankingReplayData>? OnRequestScoreRankingReplay { get; set; }

    /// <summary>
    /// Has to run before the first SetDatas, since rows get their click handler in this callback.
    /// </summary>
    public void Init() => _scroller.CellViewInstantiated = OnCellViewInstantiate;

    /// <summary>
    /// Clears the view only; ReplayType and the stored lists stay. The empty sign is hidden as
    /// well, so it does not show while a load is still running.
    /// </summary>
    public void SetNothing()
    {
        _scroller.ClearAll();
        _blankListObject.Object.SetActive(false);
    }

    public void SetDatas(IReadOnlyList<ReplayInfo> datas)
    {
        (ReplayType, _datas) = (ZRNReplaySceneController.ReplayType.Normal, datas);
        _scroller.Bind(datas, _cellTemplate, (row, info) => row.Setup(info));
        ShowBlank(datas.Count == 0, "TXT_UI@Replay_EmptyHint");
    }

    public void SetDatas(IReadOnlyList<ScoreRankingReplayData> datas)
    {
        (ReplayType, _scoreRankingDatas) = (ZRNReplaySceneController.ReplayType.ScoreRanking, datas);
        _scroller.Bind(datas, _cellTemplate, (row, info) => row.Setup(info));
        ShowBlank(datas.Count == 0, "TXT_UI@Replay_EmptyRankingHint");
    }

    public void JumpToDataIndex(int dataIndex) => _scroller.JumpToDataIndex(dataIndex, useSpacing: false);

    private void ShowBlank(bool isBlank, string hintId)
    {
        _blankListObject.Explain("TXT_UI@Replay_Empty", hintId);
        _blankListObject.Show(isBlank);
    }

    /// <summary>
    /// The index is a position in the list that was bound last, which is why SetDatas changes
    /// ReplayType and the list together.
    /// </summary>
    private void OnClickReplayButton(int dataIndex)
    {
        if (ReplayType == ZRNReplaySceneController.ReplayType.Normal)
        {
            OnRequestReplay?.Invoke(dataIndex, _datas[dataIndex]);
        }
        else
        {
            OnRequestScoreRankingReplay?.Invoke(dataIndex, _scoreRankingDatas[dataIndex]);
        }
    }

    private void OnCellViewInstantiate(ListScroller scroller, ListScrollerCellView view)
    {
        var row = (ZRNReplayListItem)view;
        row.Init();
        row.OnClickReplayButton = OnClickReplayButton;
        row.SetEmpty();
    }
}
