/*
 * Loads the rows for the chosen tab and adds further followed players when the list is pulled at
 * its end. StartUpdate runs UpdateViewStateAsync, which requests rows under an input guard, shows
 * them and, on the self tab, scrolls to the player. Paging is separate: OnEndDrag starts
 * AppendFollowsAsync, which extends the list in _rankings. Show replaces that list with a new one,
 * and paging relies on this to notice that its tab has been reloaded.
 */
using Tempolane.Engine;

namespace Vay;

// Fetching the rows of a tab, and paging the followed players.
public sealed partial class EventRankingDialog
{
    private const int VisibleRows = 5;

    private bool _isPaging;

    /// <summary>
    /// Pages only from the very end of a filled follow list, and one request at a time.
    /// </summary>
    public void OnEndDrag(PointerEvent eventData)
    {
        if (IsFollowRanking && !_isPaging && _rankings.Count > 0 && _scrollView.ListScroller.NormalizedScrollPosition >= 1)
        {
            AppendFollowsAsync().Forget("Paging the ranking");
        }
    }

    /// <summary>The first visible row that brings the player's row, <paramref name="distance"/> rows down, into the middle.</summary>
    internal static int SelfJumpIndex(int distance, int rowCount) => distance <= 3 ? 0 : Math.Max(0, rowCount - distance < VisibleRows ? rowCount - VisibleRows : distance - 2);

    protected override void OnUpdate()
    {
        // A mouse wheel ends no drag, so scrolling is passed on as one; only the list position
        // matters there.
        if (IsFollowRanking && Input.Events.Any(input => input.Kind == InputKind.Scroll))
        {
            OnEndDrag(new PointerEvent());
        }
    }

    private void StartUpdate() => UpdateViewStateAsync().Forget("Loading the ranking");

    private async Task UpdateViewStateAsync()
    {
        bool isSuccess;
        List<EventRankingModel> rows;
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            (isSuccess, rows) = await RequestRowsAsync();
        }

        // The dialog may have been closed while the request ran.
        if (!this.IsAlive())
        {
            return;
        }

        Show(rows, hasFailed: !isSuccess);
        if (rows.Count < 2)
        {
            return;
        }

        // The list knows its height only after a layout pass.
        await Wait.Frame(DestroyToken);
        if (IsSelfRanking)
        {
            // The distance is counted in ranks from the first row. Rank 40 in 30 rows that start
            // at rank 30 gives 10 and jumps to row 8, which puts the player third of five visible
            // rows. A distance of 27 would leave too few rows below, so it jumps to 25, the last
            // full view.
            JumpTo(SelfJumpIndex(_model.MyRanking.Rank - rows[0].Rank, rows.Count));
        }
    }

    private void Show(List<EventRankingModel> rows, bool hasFailed = false)
    {
        _rankings = rows;
        _blankText.Show(rows.Count == 0, hasFailed);
        _scrollRect.VerticalBar?.Object.SetActive(rows.Count > 0);
        _scrollView.Reload();
    }

    private async Task<(bool IsSuccess, List<EventRankingModel> Rankings)> RequestRowsAsync()
    {
        if (IsSelfRanking)
        {
            // Who has no place has nobody around it.
            return _model.MyRanking.Rank == 0 ? (true, []) : await _model.RequestRankingSelf();
        }

        if (!IsFollowRanking)
        {
            return await _model.RequestRankingTop();
        }

        if (await GameInstance.Instance!.UpdateFollowListAsync(DestroyToken) == GameInstance.UpdateResult.Failed)
        {
            return (false, []);
        }

        var (isSuccess, follows) = await _model.RequestRankingFollow();
        // The player's own row goes first. A failed request still shows the rows it brought, but
        // with none the list stays empty, without the own row.
        return (isSuccess, isSuccess || follows.Count > 0 ? [_model.MyRanking, .. follows] : []);
    }

    private async Task AppendFollowsAsync()
    {
        var (shown, count) = (_rankings, _rankings.Count);
        _isPaging = true;
        try
        {
            // The own row isn't a followed player, so 21 rows shown means asking from 20. The
            // answer is dropped if Show has put in another list meanwhile.
            var (_, rows) = await _model.RequestFollowRankingReload(count - 1);
            if (rows.Count > 0 && shown == _rankings && this.IsAlive())
            {
                _rankings.AddRange(rows);
                _scrollView.Reload();
                JumpTo(count);
            }
        }
        finally
        {
            // Reset even after an exception, or paging would stay blocked.
            _isPaging = false;
        }
    }

    private void JumpTo(int index) => _scrollView.ListScroller.JumpToDataIndex(index, ease: Ease.OutQuart);
}
