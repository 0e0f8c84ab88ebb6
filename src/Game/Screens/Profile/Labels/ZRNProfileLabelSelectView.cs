/*
 * Lets the player put usable labels into the profile's slots. Open copies the slots into
 * _selectedLabelIds and groups the labels by category; UpdateViewCellInfos then flattens the
 * groups into the rows that the scroller asks for. Pressing a slot starts edit mode, and a label,
 * another slot or the remove button completes it. Changes stay in the view until Decide writes
 * them to the profile, while Close drops them.
 */
using ExcelAsset;
using PBCommonProfile;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fills the two label slots: press a slot, then a label or the other slot.</summary>
public sealed class ZRNProfileLabelSelectView : BackKeyPanel, IListScrollerDelegate
{
    [FromScene] private UIButton _decideButton;
    [FromScene] private UIButton _cancelButton;
    [FromScene] private UIButton _removeButton;
    [FromScene] private List<ZRNProfileLabelSelectCell> _selectedLabels;
    [FromScene] private ScrollView _scrollView;
    [FromScene] private ZRNProfileLabelCategoryCell _categoryCellTemplate;
    [FromScene] private ZRNProfileLabelSelectRowCell _rowCellTemplate;
    [FromScene] private UITextPro _advice;

    private readonly Dictionary<ProfileLabelCategory, int[]> _categorizedLabelIds = [];
    private readonly Dictionary<ProfileLabelCategory, bool> _categoryExpanded = [];
    /// <summary>
    /// One entry per visible row, headings included. The scroller's indexes point into it, so a
    /// change here must be followed by a reload.
    /// </summary>
    private readonly List<CellInfo> _viewCellInfos = [];
    /// <summary>
    /// The label id of each slot, 0 for an empty one. The rows hold this same list, so it is
    /// cleared and refilled but not replaced.
    /// </summary>
    private readonly List<int> _selectedLabelIds = [];
    /// <summary>
    /// The slot being edited, or -1 outside edit mode.
    /// </summary>
    private int _editingLabelIndex = -1;
    private ProfileInfo? _profileInfo;

    private enum CellType { Category, Label }

    public Action? OnClosed { get; set; }
    public bool IsEditMode => _editingLabelIndex >= 0;

    public void Open(ProfileInfo profileInfo)
    {
        _profileInfo = profileInfo;
        Object.SetActive(true);
        SocialApi.GlobalGuard.Deactivate();
        _selectedLabelIds.Clear();
        for (var slot = 0; slot < _selectedLabels.Count; slot++)
        {
            _selectedLabelIds.Add(SocialControls.LabelInSlot(profileInfo, slot));
            _selectedLabels[slot].SetupForSelected(_selectedLabelIds[slot], slot);
        }

        // A label is usable if it is a default one or if the player has at least one. The sort
        // comes before the grouping, which keeps that order within each category.
        var usable = ProfileLabelModel.GetAll().Values.Where(label => label.IsDefaultLabel || label.Inventory.Count >= 1)
            .OrderBy(label => label.ViewOrder).ThenBy(label => label.Id).ToLookup(label => label.Category, label => label.Id);
        // Goes through the enum and not the groups, so that a category without labels gets an
        // empty array and its lookups do not fail. Opening also unfolds all categories.
        foreach (var category in Enum.GetValues<ProfileLabelCategory>())
        {
            (_categorizedLabelIds[category], _categoryExpanded[category]) = ([.. usable[category]], true);
        }

        SetEditingSlot(-1);
        // Has to come before the reload, which reads the row count from this list.
        UpdateViewCellInfos();
        _scrollView.Reload();
    }

    public void Decide()
    {
        var settings = _profileInfo!.ProfileLabelSettingInfoList;
        settings.Clear();
        // Slots are numbered before the empty ones are dropped, so a label keeps its place: ids 0
        // and 7 give a single setting with number 2.
        settings.AddRange(_selectedLabelIds.Select((id, slot) => new ProfileLabelSettingInfo { SettingNo = slot + 1, ProfileLabelInfoId = id }).Where(setting => setting.ProfileLabelInfoId != 0));
        // Comes last, because Close lets go of the profile.
        Close();
    }

    public void Close()
    {
        _profileInfo = null;
        OnCloseAnimationEnd();
    }

    public void OnCloseAnimationEnd()
    {
        Object.SetActive(false);
        SocialApi.GlobalGuard.Deactivate();
        OnClosed?.Invoke();
    }

    public void StartEditMode(int index)
    {
        if (!IsEditMode)
        {
            SetEditingSlot(index);
        }
    }

    /// <summary>Puts a label into the slot being edited; 0 empties it. A label from the other slot swaps the two.</summary>
    public void EditLabel(int labelId)
    {
        if (!IsEditMode)
        {
            return;
        }

        // If the label already sits in a slot, that slot first takes the label of the edited one,
        // so no label is held twice. With slots 3 and 7, editing the first and pressing 7 gives 7
        // and 3. Id 0 skips this, as emptying a slot must not move the other label.
        if (labelId > 0 && _selectedLabelIds.IndexOf(labelId) is >= 0 and var other)
        {
            SetSlot(other, _selectedLabelIds[_editingLabelIndex]);
        }

        SetSlot(_editingLabelIndex, labelId);
        EndEditMode();
    }

    public void SwapSelectedLabel(int index)
    {
        if (!IsEditMode)
        {
            return;
        }

        // Both ids are read before either slot is written. Pressing the edited slot itself writes
        // its own id back and so merely ends edit mode.
        var (edited, other) = (_selectedLabelIds[_editingLabelIndex], _selectedLabelIds[index]);
        SetSlot(index, edited);
        SetSlot(_editingLabelIndex, other);
        EndEditMode();
    }

    public void EndEditMode()
    {
        SetEditingSlot(-1);
        // Lets the rows update their slot marks after the ids have changed.
        _scrollView.Refresh();
    }

    public void UpdateViewCellInfos()
    {
        _viewCellInfos.Clear();
        foreach (var category in Enum.GetValues<ProfileLabelCategory>())
        {
            // For a heading, id0 carries the category and id1 is unused.
            _viewCellInfos.Add(new(CellType.Category, (int)category, 0));
            if (_categoryExpanded[category])
            {
                // Labels go in pairs: five labels make three rows, and the last has 0 as its
                // second id.
                _viewCellInfos.AddRange(_categorizedLabelIds[category].Chunk(2).Select(pair => new CellInfo(CellType.Label, pair[0], pair.ElementAtOrDefault(1))));
            }
        }
    }

    public int GetNumberOfCells(ListScroller scroller) => _viewCellInfos.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => TemplateOf(dataIndex).Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        // What id0 means depends on the row type, so just the one of the two casts below that
        // matches hands it on.
        var (_, id0, id1) = _viewCellInfos[dataIndex];
        var cell = scroller.GetCellView(TemplateOf(dataIndex));
        (cell as ZRNProfileLabelSelectRowCell)?.Setup(id0, id1);
        (cell as ZRNProfileLabelCategoryCell)?.Setup((ProfileLabelCategory)id0, _categoryExpanded[(ProfileLabelCategory)id0]);
        return cell;
    }

    /// <summary>Lets go of a chosen slot first, as neither button works meanwhile.</summary>
    public override void OnPressBackKey()
    {
        if (IsEditMode)
        {
            EndEditMode();
        }
        else
        {
            EventSystemUtility.ClickIfUsable(_cancelButton);
        }
    }

    protected override void OnWake()
    {
        _scrollView.ListScrollerDelegate = this;
        _scrollView.CellViewInstantiated = OnCellViewInstantiated;
        _decideButton.WhenClicked(Decide, autoGuard: true);
        _cancelButton.WhenClicked(Close, autoGuard: true);
        _removeButton.WhenClicked(() => EditLabel(0));
        foreach (var (slot, cell) in _selectedLabels.Index())
        {
            // The reported label id is ignored in favour of the slot number, since two empty slots
            // would both report 0.
            cell.OnClickedAsObservable().Subscribe(_ => OnSlotClicked(slot)).AddTo(this);
        }
    }

    private ListScrollerCellView TemplateOf(int dataIndex) => _viewCellInfos[dataIndex].CellType == CellType.Category ? _categoryCellTemplate : _rowCellTemplate;

    private void OnSlotClicked(int slot)
    {
        if (IsEditMode)
        {
            SwapSelectedLabel(slot);
        }
        else
        {
            StartEditMode(slot);
        }
    }

    private void OnCellViewInstantiated(ListScroller scroller, ListScrollerCellView cell)
    {
        (cell as ZRNProfileLabelCategoryCell)?.OnClickedAsObservable().Subscribe(OnCategoryClicked).AddTo(cell);
        if (cell is ZRNProfileLabelSelectRowCell row)
        {
            row.SelectedLabelIds = _selectedLabelIds;
            // A press outside edit mode arrives too, but EditLabel ignores it.
            row.OnClickedAsObservable().Subscribe(EditLabel).AddTo(row);
        }
    }

    private void OnCategoryClicked(ZRNProfileLabelCategoryCell cell)
    {
        // The cell has already flipped its state by now, so it is copied and not flipped again.
        // Storing it here keeps the fold when the cell is used for another row.
        _categoryExpanded[cell.Category] = cell.IsExpanded;
        UpdateViewCellInfos();
        // Keeps the scroll position, so that the pressed heading does not jump away.
        _scrollView.ReloadKeepScrollPosition();
    }

    /// <summary>
    /// Writes the id to the list and to the slot's cell in one step, which keeps the two from
    /// drifting apart.
    /// </summary>
    private void SetSlot(int slot, int labelId) => _selectedLabels[slot].SetLabel(_selectedLabelIds[slot] = labelId);

    private void SetEditingSlot(int index)
    {
        _editingLabelIndex = index;
        foreach (var (slot, cell) in _selectedLabels.Index())
        {
            cell.SetEditingCursorVisible(slot == index);
        }

        _removeButton.Interactable = IsEditMode;
        // Decide and cancel are off during editing, so a half-finished choice must be completed or
        // dropped first.
        _decideButton.Interactable = _cancelButton.Interactable = !IsEditMode;
        _advice.TextId = IsEditMode ? "TXT_UI@ProfileEdit_PickLabel" : "TXT_UI@ProfileEdit_PickSlot";
    }

    private readonly record struct CellInfo(CellType CellType, int id0, int id1);
}
