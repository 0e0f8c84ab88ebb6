/*
 * Decides which avatar parts the editor lists and in what order, through IsDisplayItem and
 * CheckSortOrder. Initialize loads the saved context and copies it into the controls, and must run
 * before the other calls. Both tests read the controls and fields directly, so changes count
 * before they are saved. Decide writes them into the context and stores it, while cancel copies
 * the context back over them.
 */
using ExcelAsset;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// The numbers are saved and also index the list of order settings, so a new order belongs at the
/// end, with its entry at the same place in that list.
/// </summary>
public enum SortOrderType
{
    OrderByDefault,
    OrderByNumber,
    OrderByObtain,
}

/// <summary>The avatar editor's filter and sort panel. Its settings are kept on the device in both modes.</summary>
public sealed class ZRNAvatarEditFilterView : Component, PlatformEvent.IBackKeyHandler
{
    private const string DocumentName = "AvatarEdit_FilterContext";

    [FromScene] private UIButton _sortOrderButton;
    [FromScene] private string _sortOrderTextIdAscending = "";
    [FromScene] private string _sortOrderTextIdDescending = "";
    [FromScene] private List<ZRNAvatarEditSortOrderSettingItem> _sortOrderSettings = [];
    [FromScene] private ZRNAvatarEditBrandFilterSetting _brandFilter;
    [FromScene] private Toggle _obtainedItemFilterSetting;
    [FromScene] private UIButton _decideButton;
    [FromScene] private UIButton _cancelButton;
    [FromScene] private UIButton _resetButton;
    private bool _isAscendingOrder = true;
    private SortOrderType _sortOrderType;
    private FilterContext? _context;

    /// <summary>Called when the panel was closed with new settings.</summary>
    public Action? OnClosed { get; set; }

    /// <summary>A brand filter is saved. "Owned only" does not count.</summary>
    public bool IsFilter => _context != null && _brandFilter.GetCurrentStatus().Zip(_context.brandFilterStatus).Any(brand => brand.Second);

    /// <summary>For another player on this device, whom the earlier one's filter would leave with an empty list.</summary>
    public static void ForgetSettings() => ServerDataSave.GenerateNewData(DocumentName);

    /// <summary>
    /// Meant to run once, as each call adds brand toggles and subscriptions.
    /// </summary>
    public void Initialize()
    {
        _context ??= ServerDataSave.Read<FilterContext>(DocumentName);
        _brandFilter.Initialize();
        // Needs the brand toggles from the line above, or the saved flags would have nothing to
        // land on.
        ApplyContext();
        _decideButton.OnAcceptedClickAsObservable().Subscribe(_ =>
        {
            // Saved before OnClosed runs, so a listener that asks IsFilter gets the new answer.
            SaveCurrentContext();
            Object.SetActive(false);
            OnClosed?.Invoke();
        }).AddTo(this);
        _cancelButton.OnAcceptedClickAsObservable().Subscribe(_ =>
        {
            // Puts the controls back to the last saved state. OnClosed is not called, since
            // nothing has changed.
            ApplyContext();
            Object.SetActive(false);
        }).AddTo(this);
        _resetButton.OnAcceptedClickAsObservable().Subscribe(_ => ResetFilterSettings()).AddTo(this);
        _sortOrderButton.OnAcceptedClickAsObservable().Subscribe(_ => SetSortOrderSetting(!_isAscendingOrder)).AddTo(this);
        // A chosen order only goes into the field here; it reaches the context with the decide
        // button.
        _sortOrderSettings.ForEach(item => item.OnSelectionChanged = type => _sortOrderType = type);
    }

    public void Open() => Object.SetActive(true);

    /// <summary>
    /// Goes through the cancel button, so that the back key drops unsaved changes too.
    /// </summary>
    public void OnPressBackKey() => EventSystemUtility.ClickIfUsable(_cancelButton);

    public bool IsDisplayItem(int avPartsInfoId) =>
        (!_obtainedItemFilterSetting.IsOn || AvatarPartsModel.Get(avPartsInfoId).Inventory.Owned) && _brandFilter.ApplyFilter(avPartsInfoId);

    /// <summary>Negative when A comes first. The direction never moves owned or branded parts behind the others.</summary>
    public int CheckSortOrder(int avPartsInfoId_A, int avPartsInfoId_B)
    {
        var (a, b) = (AvatarPartsModel.Get(avPartsInfoId_A), AvatarPartsModel.Get(avPartsInfoId_B));
        var direction = _isAscendingOrder ? 1 : -1;
        // The guarded cases come first and ignore the direction. By default, descending, brands 3,
        // 5 and 0 come out as 5, 3, 0: between 5 and 3 the direction turns the difference of 2
        // into -2, while 0 means no brand and stays last. By obtaining, owned parts lead and the
        // number order decides within each group.
        return _sortOrderType switch
        {
            SortOrderType.OrderByObtain when a.Inventory.Owned != b.Inventory.Owned => a.Inventory.Owned ? -1 : 1,
            SortOrderType.OrderByObtain or SortOrderType.OrderByNumber => direction * CalcSortValueByOrder(a, b),
            SortOrderType.OrderByDefault when (a.AvBrandInfoId == 0) != (b.AvBrandInfoId == 0) => a.AvBrandInfoId != 0 ? -1 : 1,
            SortOrderType.OrderByDefault => direction * CalcSortValueByDefault(a, b),
            _ => 0,
        };
    }

    /// <summary>
    /// The panel takes the back key only while it is shown.
    /// </summary>
    protected override void OnEnable() => PlatformEvent.PushBackKeyHandler(this);

    protected override void OnDisable() => PlatformEvent.RemoveBackKeyHandler(this);

    /// <summary>
    /// Groups parts by brand id, and orders them within a brand as by number.
    /// </summary>
    private static int CalcSortValueByDefault(AvatarPartsModel a, AvatarPartsModel b) =>
        a.AvBrandInfoId == b.AvBrandInfoId ? CalcSortValueByOrder(a, b) : a.AvBrandInfoId - b.AvBrandInfoId;

    private static int CalcSortValueByOrder(AvatarPartsModel a, AvatarPartsModel b)
    {
        // Two whole sets compare by the order in the set table. Otherwise parts of the same set
        // compare by their own order, so 3 and 7 give -4 and the first leads, and parts of
        // different sets by set id.
        return a.Category == AvPartsCategory.AV_CATEGORY_SET && b.Category == AvPartsCategory.AV_CATEGORY_SET ? SetOrder(a) - SetOrder(b)
            : a.AvSetInfoId == b.AvSetInfoId ? a.SortOrder - b.SortOrder
            : a.AvSetInfoId - b.AvSetInfoId;

        // A set without a row in the table counts as order 0.
        static int SetOrder(AvatarPartsModel part) => MasterManager.AvSetInfoMaster.Records.GetValueOrDefault(part.AvSetInfoId)?.SortOrder ?? 0;
    }

    private void ApplyContext()
    {
        // A saved number that is no known order falls back to the default, which also keeps the
        // list index in SelectSortOrder valid.
        SelectSortOrder(Enum.IsDefined((SortOrderType)_context!.sortOrderStatus) ? (SortOrderType)_context.sortOrderStatus : SortOrderType.OrderByDefault);
        _obtainedItemFilterSetting.IsOn = _context.isObtainedFilterOn;
        _brandFilter.ApplyStataus(_context.brandFilterStatus);
        SetSortOrderSetting(_context.isAscendingOrder);
    }

    private void SelectSortOrder(SortOrderType type)
    {
        _sortOrderType = type;
        // The list in the scene must follow the enum: type 2 switches on the third entry.
        _sortOrderSettings[(int)type].SetOn();
    }

    private void SetSortOrderSetting(bool isAscending)
    {
        _isAscendingOrder = isAscending;
        _sortOrderButton.SetButtonTextById(isAscending ? _sortOrderTextIdAscending : _sortOrderTextIdDescending);
    }

    private void SaveCurrentContext()
    {
        // The context is changed in place, so it is also what IsFilter reads and what a later
        // cancel restores.
        _context!.isAscendingOrder = _isAscendingOrder;
        _context.sortOrderStatus = (int)_sortOrderType;
        _context.isObtainedFilterOn = _obtainedItemFilterSetting.IsOn;
        _context.brandFilterStatus = _brandFilter.GetCurrentStatus();
        ServerDataSave.UpdateJson(_context, DocumentName);
    }

    /// <summary>
    /// Resets the controls only. The saved settings stay until the player decides, and cancel
    /// brings them back.
    /// </summary>
    private void ResetFilterSettings()
    {
        SetSortOrderSetting(isAscending: true);
        SelectSortOrder(SortOrderType.OrderByDefault);
        _brandFilter.ResetSettings();
        _obtainedItemFilterSetting.IsOn = false;
    }

    public sealed class FilterContext
    {
        public bool isObtainedFilterOn;
        public bool isNotObtainedFilterOn;

        /// <summary>One flag for each brand, in the order of the table.</summary>
        public List<bool> brandFilterStatus = [];

        /// <summary>A <see cref="SortOrderType"/>.</summary>
        public int sortOrderStatus;
        public bool isAscendingOrder = true;
    }
}
