/*
 * Shows the owned cards as rows of five and lets the player filter and order them. ChangeFilter,
 * or OnLiveTutorialStart during the tutorial, fills _inventoryCardIds; Reload then makes the
 * scroller ask GetNumberOfCells and GetCellView for rows cut from that list. GetCellView records
 * each row in _cellDictionary, so that MarkRows can update the highlights without a reload.
 * SetUpList has to run before the first Reload, because it supplies the row height and the
 * scroller's delegate.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// The list of owned cards, with its filter and order.
public sealed partial class ZRNDeckEditSceneController : IListScrollerDelegate
{
    public const int UnitPerListCell = 5;

    private readonly List<int> _inventoryCardIds = [];
    private readonly Dictionary<int, ZRNDeckEditCardListCell> _cellDictionary = [];

    [FromScene] private ZRNDeckEditCardListCell _cellTemplate;
    [FromScene] private ScrollView _scrollView;
    [FromScene] private UIButton _filterButton;
    [FromScene] private UIButton _sortButton;
    [FromScene] private UITextPro _sortText;
    [FromScene] private SceneObject _sortUpObject;
    [FromScene] private SceneObject _sortDownObject;
    [FromScene] private Color _filterButtonFilteredColor;
    [FromScene] private SceneObject _filterMark;

    /// <summary>Fills the panel below the few cards of a beginner.</summary>
    [FromScene] private SceneObject _moreCards;

    private Color _filterButtonDefaultColor;
    private float _cellViewSize;
    private BaseDialog? _filterDialog;
    private BaseDialog? _sortDialog;

    /// <summary>
    /// Rounds up, so that a partly filled row still counts: 11 cards give (11 + 4) / 5 = 3 rows,
    /// and no cards give none.
    /// </summary>
    public int GetNumberOfCells(ListScroller scroller) => (_inventoryCardIds.Count + UnitPerListCell - 1) / UnitPerListCell;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellViewSize;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var row = _cellDictionary[cellIndex] = (ZRNDeckEditCardListCell)scroller.GetCellView(_cellTemplate);
        // The row reads five ids from this offset on: row 2 starts at card 10.
        row.Setup(_inventoryCardIds, dataIndex * UnitPerListCell, _songId);
        row.Mark(_deckCardIds, _baseCardId, _selectedCardId);
        // The handlers are assigned, not added, so a reused row doesn't call an earlier one as
        // well.
        row.OnCardSelected = Select;
        row.OnLongTapCard = unit => OpenCardDetailAsync(unit.CardModel, _isCardEditNg).Forget("Opening a card");
        return row;
    }

    /// <summary>Lists every other owned card, and holds the list still.</summary>
    public void OnLiveTutorialStart()
    {
        // Select ignores the base card, so it mustn't be the one the tutorial asks the player to
        // tap.
        CardModel.GetInventoryCardIds(_inventoryCardIds).Remove(_baseCardId);
        Reload();
        // Has to follow Reload, which clears the old rows. With no row 0 the button is null.
        _tutorialController.FirstCardButton = _cellDictionary.GetValueOrDefault(0)?.FirstButton;
        _scrollView.Enabled = false;
    }

    private void SetUpList()
    {
        _cellViewSize = _cellTemplate.Rect.Height;
        _scrollView.ListScrollerDelegate = this;
        _filterButtonDefaultColor = _filterButton.Get<Graphic>()!.Color;
        _filterButton.OnAcceptedClickAsObservable().Subscribe(_ => RelistAfter(_filterDialog = NewDialogManager.I.OpenCardListFilterDialog(Object))).AddTo(this);
        _sortButton.OnAcceptedClickAsObservable().Subscribe(_ => RelistAfter(_sortDialog = NewDialogManager.I.OpenCardListSortDialog(Object))).AddTo(this);
    }

    /// <summary>
    /// Relists only on OK, but forgets both dialogs whatever the button. A dialog that didn't open
    /// is skipped.
    /// </summary>
    private void RelistAfter(BaseDialog? dialog) => dialog?.OnSelected.Subscribe(kind =>
    {
        (_filterDialog, _sortDialog) = (null, null);
        if (kind == ButtonKind.Ok)
        {
            ChangeFilter();
        }
    }).AddTo(dialog);

    private void ChangeFilter()
    {
        var filter = CardListing.Apply(CardModel.GetInventoryCardIds(_inventoryCardIds));
        CardListing.ShowOrder(filter, _sortText, _sortUpObject, _sortDownObject);
        CardListing.ShowFilter(filter, _filterButton, _filterButtonDefaultColor, _filterButtonFilteredColor, _filterMark);
        Reload();
    }

    private void Reload()
    {
        // Cleared before the reload, because the reload brings in new rows through GetCellView.
        _cellDictionary.Clear();
        _scrollView.Reload();
        _moreCards.SetActive(_inventoryCardIds.Count is > 0 and <= UnitPerListCell && !CardFilterModel.Get().IsFiltered);
    }

    private void MarkRows()
    {
        foreach (var row in _cellDictionary.Values.Where(row => row.IsShown))
        {
            row.Mark(_deckCardIds, _baseCardId, _selectedCardId);
        }
    }
}
