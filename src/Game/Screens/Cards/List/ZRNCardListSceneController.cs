/*
 * Keeps a filtered and sorted list of card ids and serves it to the scroller as rows of several
 * cards. Init must run before Open, since the row count is divided by the cards per row that Init
 * reads from the template. Open binds the buttons and builds the list, and the filter and sort
 * dialogs rebuild it. Selecting a card opens the detail scene; the message that this scene has
 * unloaded brings control back to OnCardDetailClosed.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The player's cards as a grid, filtered and sorted. A card opens its detail.</summary>
public sealed partial class ZRNCardListSceneController : ZRNHomePartedSceneBase, IListScrollerDelegate
{
    private readonly List<int> _cardIds = [];

    [FromScene] private ZRNCardListListCell _cellTemplate;
    [FromScene] private ScrollView _scrollView;
    [FromScene] private UIButton _filterButton;
    [FromScene] private Color _filterButtonFilteredColor;
    [FromScene] private SceneObject _filterMark;
    [FromScene] private SceneObject _blankListText;
    [FromScene] private UIButton _sortButton;
    [FromScene] private UITextPro _sortText;
    [FromScene] private SceneObject _sortUpObject;
    [FromScene] private SceneObject _sortDownObject;
    [FromScene] private BarGauge _collection;
    [FromScene] private ZRNTutorialCardListController _tutorialController;

    private Color _filterButtonDefaultColor;
    private int _unitPerListCell;
    private float _cellViewSize;
    private ZRNCardListListCellUnit? _selectedCellUnit;

    public ZRNTutorialCardListController TutorialController => _tutorialController;

    public void Init()
    {
        // Taken before the first ChangeFilter, which may recolour the button and needs this colour
        // to restore it.
        _filterButtonDefaultColor = _filterButton.Get<Graphic>()!.Color;
        _unitPerListCell = _cellTemplate.UnitPerListCell;
        _cellViewSize = _cellTemplate.Rect.Height;
    }

    public override void Open(bool immediate)
    {
        if (!TryBegin())
        {
            return;
        }

        // Set before ChangeFilter below, whose Reload relies on this delegate for row counts and
        // cells.
        _scrollView.ListScrollerDelegate = this;
        _scrollView.CellViewInstantiated = OnCellViewInstantiated;
        _filterButton.OnAcceptedClickAsObservable().Subscribe(_ => RebuildAfter(NewDialogManager.I.OpenCardListFilterDialog())).AddTo(LeaveToken);
        _sortButton.OnAcceptedClickAsObservable().Subscribe(_ => RebuildAfter(NewDialogManager.I.OpenCardListSortDialog())).AddTo(LeaveToken);
        GuardedScenes.OnUnloaded(SceneKeyDef.CardDetail).Subscribe(_ => OnCardDetailClosed()).AddTo(LeaveToken);
        GuardedScenes.RestoreHeaderAfterStore(SceneKeyDef.CardList).AddTo(LeaveToken);
        ChangeFilter();
        _scrollView.ListScroller.FocusRow(0);
        if (_tutorialController.TutorialActive)
        {
            StartTutorial();
        }
    }

    public void ChangeFilter()
    {
        // Starts again from the full list, since an earlier pass or the tutorial may have left it
        // narrowed.
        CardModel.GetAllCardIds(_cardIds);
        // Must come before Apply, which changes _cardIds in place: the gauge compares the cards
        // owned with all cards, not with the filtered ones.
        _collection.SetValue(CardModel.GetInventoryCardCount(), _cardIds.Count);
        var filter = CardListing.Apply(_cardIds);
        _blankListText.SetActive(_cardIds.Count == 0);
        CardListing.ShowOrder(filter, _sortText, _sortUpObject, _sortDownObject);
        CardListing.ShowFilter(filter, _filterButton, _filterButtonDefaultColor, _filterButtonFilteredColor, _filterMark);
        _scrollView.Reload();
    }

    public void OnCardSelected(ZRNCardListListCellUnit unit) => OpenCardAsync(unit).Forget("Opening a card");

    /// <summary>
    /// Rounds up so that a partly filled last row counts: at 4 per row, 9 cards need 3 rows, 8 need
    /// 2 and an empty list needs none.
    /// </summary>
    public int GetNumberOfCells(ListScroller scroller) => (_cardIds.Count + _unitPerListCell - 1) / _unitPerListCell;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellViewSize;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var row = (ZRNCardListListCell)scroller.GetCellView(_cellTemplate);
        // At 4 per row, row 2 starts at card index 8.
        row.Setup(_cardIds, dataIndex * _unitPerListCell);
        return row;
    }

    protected override void OnClosed()
    {
        // Must precede ClearAll: StartTutorial puts the tutorial's area under a card, and it would
        // go with the rows.
        ReleaseTutorial();
        _scrollView.ClearAll();
        _tutorialController.ReturnedHome = true;
    }

    /// <summary>
    /// Assigned once when a row is created, which holds however often GetCellView fills that row
    /// again. A long press does the same as a click.
    /// </summary>
    private void OnCellViewInstantiated(ListScroller scroller, ListScrollerCellView cell)
    {
        var row = (ZRNCardListListCell)cell;
        row.OnUnitSelected = row.OnUnitLongPress = OnCardSelected;
    }

    /// <summary>
    /// Closing the dialog with another button leaves the list as it is, and a null dialog is
    /// ignored.
    /// </summary>
    private void RebuildAfter(BaseDialog? dialog) =>
        dialog?.EndWith(LeaveToken).OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ => ChangeFilter()).AddTo(dialog);

    private async Task OpenCardAsync(ZRNCardListListCellUnit unit)
    {
        _selectedCellUnit = unit;
        // Read before the await, because the unit may show another card by the time the scene has
        // loaded.
        var cardId = unit.CardModel.id;
        if (await GuardedScenes.OpenAsync<ZRNCardDetailSceneController>(SceneKeyDef.CardDetail) is { } detail)
        {
            detail.TutorialController.Navigator = _tutorialController.Navigator;
            detail.Setup(cardId, _tutorialController.TutorialActive, ZRNCardDetailSceneController.CantEditCard.NONE);
        }
    }

    private void OnCardDetailClosed()
    {
        CommonUIManager.Instance!.CreateOutgameHeader().UpdateViewSetting(SceneKeyDef.CardList);
        // The unit can be destroyed while the detail is open, so it is tested for being alive, not
        // just for null.
        if (_selectedCellUnit.IsAlive())
        {
            // Confirmed before the redraw, which reads the card's new mark.
            _selectedCellUnit.CardModel.ConfirmNewCard(save: true);
            _selectedCellUnit.UpdateViewState();
        }

        _selectedCellUnit = null;
        // In the tutorial the guard is not lowered here; BackTutorial carries on instead.
        if (_tutorialController.TutorialActive)
        {
            BackTutorial();
        }
        else
        {
            GuardedScenes.LowerGuard();
        }
    }
}
