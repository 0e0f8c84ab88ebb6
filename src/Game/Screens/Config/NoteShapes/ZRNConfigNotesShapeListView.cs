/*
 * Lists the available note looks in pages of five, reuses a fixed set of cells to show them, and
 * stores the chosen look in the config. Initialize has to come first, because paging and choosing
 * both index into the view models it builds. A click on a cell and the first selection both go
 * through ChangeNoteShapePattern, which stores the id, jumps to its page and redraws. The arrows
 * change only the page, so the choice stays as it was.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Pages through the available looks of the notes.</summary>
public sealed class ZRNConfigNotesShapeListView : Component
{
    public const int NoteUIButtonCountByPage = 5;

    [FromScene] private Transform _notesShapeCellRoot;
    [FromScene] private Transform _notesShapeCellPool;
    [FromScene] private UIButton _pageArrowL;
    [FromScene] private UIButton _pageArrowR;
    [FromScene] private ZRNConfigNoteShapeImage _notesShapeImage;
    [FromScene] private UITextPro _pageValue;
    private int _currentPage;
    private int _maxPage;
    private List<ZRNConfigNotesShapeCell> _notesShapeCells = [];
    private List<ZRNConfigNotesShapeCell.ViewModel> _notesPattarnViewModels = [];

    /// <summary>Hears the tap note of each look that is chosen, from the first one on.</summary>
    public Action<Sprite?>? OnLookChanged { get; set; }

    public void Initialize()
    {
        _notesPattarnViewModels = [.. NoteUIPatternModel.GetAll().Values.Where(look => look.IsAvailable()).OrderBy(look => look.SortOrder)
            .Select(look => new ZRNConfigNotesShapeCell.ViewModel(look.Id, _notesShapeImage.DataOf(look.Id).NoteUISprites.NormalTapNoteSprite))];
        // Division rounded up: 10 looks give 14 / 5 = 2 pages, 11 looks give 15 / 5 = 3.
        _maxPage = (_notesPattarnViewModels.Count + NoteUIButtonCountByPage - 1) / NoteUIButtonCountByPage;
        _pageArrowL.OnAcceptedClickAsObservable().Subscribe(_ => TurnPage(-1)).AddTo(this);
        _pageArrowR.OnAcceptedClickAsObservable().Subscribe(_ => TurnPage(1)).AddTo(this);
        _notesShapeCells = _notesShapeCellPool.Object.GetAllInChildren<ZRNConfigNotesShapeCell>(includeInactive: true);
        _notesShapeCells.ForEach(cell => cell.OnSelected.Subscribe(ChangeNoteShapePattern).AddTo(this));

        var config = ConfigDataModel.Get();
        // When neither saved id is on the list, the old one is replaced by the default, which the
        // call below then falls back to.
        if (IndexOf(config.NoteShapePattern) < 0 && IndexOf(config.NoteShapePatternOld) < 0)
        {
            config.NoteShapePatternOld = ZRNConfigSceneAsset.Instance!.NoteShapeDefaultPattern;
        }

        ChangeNoteShapePattern(IndexOf(config.NoteShapePattern) >= 0 ? config.NoteShapePattern : config.NoteShapePatternOld);
    }

    public void ChangeNoteShapePattern(int patternId)
    {
        ConfigDataModel.Get().NoteShapePattern = patternId;
        // The look at index 7 lies on page 7 / 5 = 1, the second one. An id that is not on the
        // list has index -1, and -1 / 5 is 0, so the first page shows.
        _currentPage = IndexOf(patternId) / NoteUIButtonCountByPage;
        _notesPattarnViewModels.ForEach(look => look.IsSelect = look.NotePatternId == patternId);
        _notesShapeImage.ChangeImage(patternId);
        OnLookChanged?.Invoke(_notesShapeImage.DataOf(patternId).NoteUISprites.NormalTapNoteSprite);
        UpdateView();
    }

    public void UpdateView()
    {
        foreach (var (index, cell) in _notesShapeCells.Index())
        {
            // On page 1, cell 2 takes look 1 * 5 + 2 = 7. Cells past the fifth, and places after
            // the last look, get null and go back to the pool.
            var look = index < NoteUIButtonCountByPage ? _notesPattarnViewModels.ElementAtOrDefault(_currentPage * NoteUIButtonCountByPage + index) : null;
            cell.Transform.SetParent(look != null ? _notesShapeCellRoot : _notesShapeCellPool, keepWorldPlace: false);
            if (look != null)
            {
                cell.Setup(look);
            }
        }

        _pageArrowL.SetActive(_currentPage > 0);
        _pageArrowR.SetActive(_currentPage + 1 < _maxPage);
        _pageValue.Text = $"{_currentPage + 1}/{_maxPage}";
    }

    private int IndexOf(int patternId) => _notesPattarnViewModels.FindIndex(look => look.NotePatternId == patternId);

    private void TurnPage(int step)
    {
        _currentPage = Math.Clamp(_currentPage + step, 0, _maxPage - 1);
        UpdateView();
    }
}
