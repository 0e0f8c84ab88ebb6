/*
 * Builds the cell list of the open category and keeps tabs, colour rows and marks in step with the
 * avatar. Init must run first, as it fetches the avatar context and shares _datas with the list
 * controller. A chosen tab leads through ChangeItemsList to RefreshCurrentCategoryPartsList, which
 * refills _datas; a chosen cell leads to OnPartsSelected, which dresses the avatar and then
 * refreshes tabs, colours and marks. OnMainSceneInitedAsync makes the first filling.
 */
using ExcelAsset;
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>The choosing half of the avatar editor: category tabs, colour rows, and the parts of a category by brand.</summary>
public sealed partial class ZRNAvatarEditPartsSelectView : Component
{
    /// <summary>
    /// The list controller holds this same list, so it is cleared and refilled in place; another
    /// instance would not reach the scroller.
    /// </summary>
    private readonly List<ZRNAvatarEditPartsScrollData> _datas = [];
    [FromScene] private UIButton _filterButton;
    [FromScene] private Color _filterButtonFilteredColor;
    [FromScene] private Graphic _filterButtonImage;
    [FromScene] private UIButton _sortButton;
    [FromScene] private SceneObject _blankListText;
    [FromScene] private List<ZRNAvatarEditPartsTab> _tabs = [];
    [FromScene] private ZRNAvatarEditPartsListController _listController;
    [FromScene] private List<ZRNAvatarEditColorSetting> _colorSettings = [];
    private ZRNAvatarEditFilterView _filterView = null!;

    /// <summary>None until the first filling, so that this always builds the list.</summary>
    private AvPartsCategory? _currentCategory;
    private ZRNAvatarController _avatarController = null!;
    private AvatarContext _avatarContext = null!;
    private Color _filterButtonDefaultColor;

    public Action? OnClickFilterButton { get; set; }

    /// <summary>The worn hair leaves no room for a hat.</summary>
    public bool IsHeadAccessoryLock => _headaAccessoryDisableParts.Count > 0;

    /// <summary>Whether a part is listed under a category. Buying needs a server, so offline only the player's own parts are.</summary>
    public static bool CheckAvatarPartsAvailable(AvPartsCategory category, AvPartsInfoMasterRecord partsInfo) =>
        partsInfo.AvPartsCategory == category && ((partsInfo.IsBuyEnable && !DebugSettingsAsset.IsOffline) || AvatarPartsModel.Get(partsInfo.AvPartsInfoId).Inventory.Owned);

    public void Init(ZRNAvatarController avatarController, ZRNAvatarEditFilterView filterView)
    {
        (_avatarController, _filterView) = (avatarController, filterView);
        _avatarContext = avatarController.GetContext()!;
        _filterButton.OnAcceptedClickAsObservable().Merge(_sortButton.OnAcceptedClickAsObservable()).Subscribe(_ => OnClickFilterButton?.Invoke()).AddTo(this);
        // Must be read before the first list refresh overwrites it, as this is the colour to
        // return to when no filter is set.
        _filterButtonDefaultColor = _filterButtonImage.Color;
        _listController.Init(_datas, _avatarContext, id => OnPartsSelected(id).Forget("Putting on a part"), ColorOf);
        _colorSettings.ForEach(row => row.Init(OnColorChanged));
        // Parts worn from the start count towards sets and locks like those chosen later. This
        // comes before InitTabs, which hides the tab of other items according to what is recorded
        // here.
        foreach (var id in _avatarContext.avPartsInfoIds.Values)
        {
            TrackWorn(AvatarPartsModel.Get(id));
        }

        InitTabs();
    }

    public void SetTabInteractable(AvPartsCategory type, bool active)
    {
        foreach (var tab in _tabs.Where(tab => type == AvPartsCategory.AV_CATEGORY_ALL || tab.TargetCategory == type))
        {
            tab.SetInteractable(active);
            tab.Object.SetActive(active);
        }
    }

    public void HideFilterButtons()
    {
        _filterButton.SetActive(false);
        _sortButton.SetActive(false);
    }

    public async Task OnMainSceneInitedAsync()
    {
        // With no tab on, the first one decides. The entries are built now, but the scroller loads
        // them only once the object is active and a frame has passed.
        ChangeItemsList((_tabs.Find(tab => tab.IsOn) ?? _tabs[0]).TargetCategory, reloadImmediately: false);
        await Wait.Until(() => Object.IsActive, DestroyToken);
        await Wait.Frame(DestroyToken);
        _listController.ReloadData();
    }

    public void ChangeItemsList(AvPartsCategory category, bool reloadImmediately)
    {
        // Choosing the open category again does nothing, so a changed filter or sort order must go
        // through RefreshCurrentCategoryPartsList instead. The field is set before the two
        // refreshes because both read it.
        if (category != _currentCategory)
        {
            _currentCategory = category;
            RefreshColorSettingsStatus();
            RefreshCurrentCategoryPartsList(reloadImmediately);
        }
    }

    public void RefreshCurrentCategoryPartsList(bool reloadImmediately)
    {
        _filterButtonImage.Color = _filterView.IsFilter ? _filterButtonFilteredColor : _filterButtonDefaultColor;
        // Throws while _currentCategory is still null, so ChangeItemsList must have run once.
        var parts = Available(_currentCategory!.Value).Where(part => _filterView.IsDisplayItem(part.AvPartsInfoId)).ToList();
        if (_currentCategory == AvPartsCategory.AV_CATEGORY_SET)
        {
            // Each set gets a single cell, under the lowest part id that passed the filter: 12, 10
            // and 11 leave 10. OnPartsSelected finds the whole set again from that part.
            parts = [.. parts.GroupBy(part => part.AvSetInfoId).Select(set => set.MinBy(part => part.AvPartsInfoId)!)];
        }

        _datas.Clear();
        ZRNAvatarEditPartsListController.AddPaddingRow(_datas);
        // A brand that the master lacks sorts as 0. Brands with equal SortOrder keep the order in
        // which their first parts came, as OrderBy is stable.
        foreach (var brand in parts.GroupBy(part => part.AvBrandInfoId).OrderBy(brand => MasterManager.AvBrandInfoMaster.Records.GetValueOrDefault(brand.Key)?.SortOrder ?? 0))
        {
            ZRNAvatarEditPartsListController.AddBrand(_datas, brand.Key, brand.Select(part => part.AvPartsInfoId).Order(Comparer<int>.Create(_filterView.CheckSortOrder)));
        }

        // Counts the parts, because _datas holds a padding row even when there is nothing to list.
        _blankListText.SetActive(parts.Count == 0);
        if (reloadImmediately)
        {
            _listController.ReloadData();
        }
    }

    public void RefreshPartsViewStatus(bool isHeadAccessoryLock) => _listController.RefreshPartsView(_avatarContext, isHeadAccessoryLock);

    private static IEnumerable<AvPartsInfoMasterRecord> Available(AvPartsCategory category) =>
        MasterManager.AvPartsInfoMaster.Records.Values.Where(part => CheckAvatarPartsAvailable(category, part));

    private void InitTabs()
    {
        // The tabs are settled before their callbacks are attached; the first filling is left to
        // OnMainSceneInitedAsync.
        RefreshTabs();
        _tabs.ForEach(tab => tab.OnSelected = category => ChangeItemsList(category, reloadImmediately: true));
    }

    /// <summary>When the open tab goes, as that of the items under a full costume, the first one opens in its place.</summary>
    private void RefreshTabs()
    {
        foreach (var category in _tabs.Select(tab => tab.TargetCategory))
        {
            // A tab with nothing to list is hidden. That of AV_CATEGORY_OTHER also goes while
            // _otherTabDisableParts holds a type, even if the player owns such items.
            SetTabInteractable(category, Available(category).Any() && (category != AvPartsCategory.AV_CATEGORY_OTHER || _otherTabDisableParts.Count == 0));
        }

        // This also holds when no tab matches, as before the first filling, when _currentCategory
        // is null.
        if (_tabs.Find(tab => tab.TargetCategory == _currentCategory) is not { Object.ActiveSelf: true })
        {
            _tabs.Find(tab => tab.Object.ActiveSelf)?.SetIsOn();
        }
    }

    /// <summary>Shows the category's own colour row, if it has one, and moves the list's top below it.</summary>
    private void RefreshColorSettingsStatus()
    {
        // Stays 0 when no row belongs to the category, so that the list takes up the free space.
        // Rows for AV_CATEGORY_ALL keep their visibility and are not counted.
        var height = 0f;
        foreach (var row in _colorSettings)
        {
            if (row.TargetCategory != AvPartsCategory.AV_CATEGORY_ALL)
            {
                row.Object.SetActive(row.TargetCategory == _currentCategory);
                height = row.Object.ActiveSelf ? row.Height : height;
            }

            // Hidden rows follow too: a random colour that is on already would otherwise not be reported.
            row.RefreshStatus(_avatarContext);
        }

        _listController.Rect.OffsetMax = _listController.Rect.OffsetMax with { Y = -height };
    }

    private void OnColorChanged(AvPartsTypeIndex type, int colorIndex)
    {
        _avatarController.SetPartsColorId(type, colorIndex);
        // The previews of faces and hairstyles take their colours from ColorOf, so the cells on
        // show must be coloured again after the change.
        RefreshPartsViewStatus(IsHeadAccessoryLock);
    }
}
