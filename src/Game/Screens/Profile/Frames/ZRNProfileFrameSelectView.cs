/*
 * Shows the owned frames in a grid and previews the pressed one on the player's avatar. Open
 * copies the profile's frame into a selection that the view and its rows share. ChangeFrame alters
 * this selection, Decide writes it to the profile, and Close drops it. The scroller asks the view
 * for the number, size and content of rows, so the id list must be built before it is reloaded.
 */
using PBCommonItem;
using PBCommonProfile;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Chooses the frame of the name plate among those that the player owns.</summary>
public sealed class ZRNProfileFrameSelectView : BackKeyPanel, IListScrollerDelegate
{
    /// <summary>
    /// Ids are cut into rows of this size. A row with fewer cells than this would leave its last
    /// ids unshown.
    /// </summary>
    private const int ColumnCount = 5;

    [FromScene] private UIButton _decideButton;
    [FromScene] private ZRNAvatarFrame _selectedFrame;
    [FromScene] private ScrollView _scrollView;
    [FromScene] private ZRNProfileFrameSelectRowCell _rowCellTemplate;

    private readonly SelectContext _selectContext = new();
    private ProfileInfo _profileInfo = null!;
    private List<int> _frameIds = [];

    public Action? OnClosed { get; set; }

    public void Open(ProfileInfo profileInfo)
    {
        _profileInfo = profileInfo;
        // The choice lives in the context until Decide, so closing leaves the profile as it was.
        _selectContext.selectedFrameId = profileInfo.FavoInfo.FrameItemInfoId;
        _frameIds = [.. ItemModel.GetAll().Values.Where(item => item.count >= 1 && item.ItemType == ItemType.Frame).Select(item => item.id)];
        Object.SetActive(true);
        _selectedFrame.SetCanvasOverride(false);
        _selectedFrame.SetPlayerData(profileInfo, showLabel: false, showIconIfSelf: true);
        SocialApi.GlobalGuard.Deactivate();
        _scrollView.Reload();
    }

    public void ChangeFrame(int frameId)
    {
        // Pressing the chosen frame again changes nothing, so preview and rows are left alone.
        if (frameId != _selectContext.selectedFrameId)
        {
            _selectContext.selectedFrameId = frameId;
            _selectedFrame.SetFrame(frameId);
            _scrollView.Refresh();
        }
    }

    public void Decide()
    {
        _profileInfo.FavoInfo.FrameItemInfoId = _selectContext.selectedFrameId;
        OnCloseAnimationEnd();
    }

    public void Close() => OnCloseAnimationEnd();

    public void OnCloseAnimationEnd()
    {
        Object.SetActive(false);
        SocialApi.GlobalGuard.Deactivate();
        OnClosed?.Invoke();
    }

    /// <summary>
    /// Rounds up so that a part-filled row counts: 11 frames give (11 + 4) / 5 = 3 rows, and none
    /// give 0.
    /// </summary>
    public int GetNumberOfCells(ListScroller scroller) => (_frameIds.Count + ColumnCount - 1) / ColumnCount;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _rowCellTemplate.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var row = (ZRNProfileFrameSelectRowCell)scroller.GetCellView(_rowCellTemplate);
        // Row 2 skips 10 ids and takes the next five; the last row may get fewer.
        row.Setup(_profileInfo.PlayerId, _profileInfo.PlayerName, _profileInfo.FavoInfo.FavoPoint, [.. _frameIds.Skip(dataIndex * ColumnCount).Take(ColumnCount)]);
        return row;
    }

    public override void OnPressBackKey() => Close();

    protected override void OnWake()
    {
        _scrollView.ListScrollerDelegate = this;
        _scrollView.CellViewInstantiated = (_, cell) =>
        {
            var row = (ZRNProfileFrameSelectRowCell)cell;
            // Replaces the row's own context with the view's, without which the row would compare
            // its cells with a selection that never changes.
            row.SelectContext = _selectContext;
            // Subscribed here and not in GetCellView, where a row that is used again would gather
            // one more subscription each time.
            row.OnClickedAsObservable().Subscribe(ChangeFrame).AddTo(row);
        };

        _decideButton.WhenClicked(Decide, autoGuard: true);
    }

    /// <summary>The selection, shared by the view and its rows.</summary>
    public sealed class SelectContext
    {
        public int selectedFrameId { get; set; }
    }
}
