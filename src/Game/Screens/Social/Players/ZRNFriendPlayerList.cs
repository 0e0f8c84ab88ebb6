/*
 * One panel serves four lists, and _type decides its texts, its controls and the request behind
 * it. Init must come first and wires the controls once; Setup then switches the type and starts a
 * load each time the panel is opened. Loaded rows pass through SetRows, which replaces the
 * contents of _datas and binds them to the scroller. Cells report clicks with their row index,
 * which is resolved against _datas.
 */
using PBCommonProfile;
using Tempolane.Engine;

namespace Vay;

/// <summary>The hub's panel for followed players, followers, search results and blocked players.</summary>
public sealed partial class ZRNFriendPlayerList : BackKeyPanel
{
    private const float DragUpdateThreshold = 200;

    private static readonly string[] SortDropdownOptionIds =
        ["TXT_UI@FF_SortCategory01", "TXT_UI@FF_SortCategory02", "TXT_UI@FF_SortCategory03", "TXT_UI@FF_SortCategory04", "TXT_UI@FF_SortCategory05", "TXT_UI@FF_SortCategory06"];

    private static readonly (string Title, string Empty)[] TextIds = [
        ("TXT_GEN@UI_Friend_0001", "TXT_UI@FF_FollowList_NotFound"), ("TXT_GEN@UI_Friend_0002", "TXT_UI@FF_FollowerList_NotFound"),
        ("TXT_UI@PlayerSearch", "TXT_UI@PlayerSearch_NotFound"), ("TXT_UI@BlockList", "TXT_UI@BlockList_NotFound")];

    [FromScene] private UITextPro _titleText;
    [FromScene] private UIButton _backButton;
    [FromScene] private UIButton _closeButton;
    [FromScene] private UIButton _searchButton;
    [FromScene] private UIButton _toTopButton;
    [FromScene] private UIButton _moreButton;
    [FromScene] private SceneObject _searchRoot;
    [FromScene] private EmptySign _blankListObject;
    [FromScene] private DropDown _sortDropdown;
    [FromScene] private TextField _searchInput;
    [FromScene] private ListScroller _scroller;
    [FromScene] private WheelAtEnds _wheel;
    [FromScene] private ZRNFriendPlayerListCell _cellTemplate;

    /// <summary>
    /// The rows in display order. The list object stays the same and only its contents are
    /// replaced.
    /// </summary>
    private readonly List<ProfileInfoFollow> _datas = [];
    private InputGuard _inputGuard = null!;
    private Type _type;
    private SortType _sortType;
    /// <summary>
    /// Starts at -1 so that the first cell gets index 0.
    /// </summary>
    private int _lastUsedAvatarIndex = -1;
    /// <summary>
    /// False from OnDisable until a load has finished, and the back key is ignored meanwhile.
    /// </summary>
    private bool _backButtonEnable;

    /// <summary>
    /// The values index TextIds, so the two orders must match.
    /// </summary>
    public enum Type { FollowList, FollowerList, PlayerSearch, BlockList }

    /// <summary>
    /// The values are the dropdown's option indexes and also index the tables in PlayerOrder, so
    /// all of these must change together.
    /// </summary>
    public enum SortType { LogInNewer, LogInOlder, FavoriteMore, FavoriteLess, AlphabeticalAsc, AlphabeticalDesc }

    /// <summary>Receives the row, the player id, the row's avatar index and whether to open the block options.</summary>
    public Action<int, long, int, bool>? OnClickShowProfile { get; set; }
    public Action<bool>? OnClickBackButton { get; set; }
    public Action? OnClickCloseButton { get; set; }

    public void Init(InputGuard networkInputGuard)
    {
        _inputGuard = networkInputGuard;
        ReadPageSizes();
        // Set before rows are bound, because a cell gets its avatar index and callbacks at this
        // point.
        _scroller.CellViewInstantiated = OnCellViewInstantiate;
        _scroller.Get<ScrollArea>()!.DragEnded.Add(_ => OnEndDragScroll());
        _wheel.PushedAtEnd = () => LoadMoreAsync().Forget("Loading more players");
        _sortDropdown.Options = [.. SortDropdownOptionIds.Select(id => new DropDownOption { Text = MasterManager.GetText(id) })];
        // The dropdown takes its value before the Changed handler is added, so setting it starts
        // no sort or load.
        _sortDropdown.SetSilently((int)_sortType);
        _sortDropdown.RefreshShownValue();
        _sortDropdown.Changed.Add(OnSelectedDropdown);
        _backButton.WhenClicked(() => OnClickBackButton?.Invoke(true));
        _closeButton.WhenClicked(() => OnClickCloseButton?.Invoke());
        _toTopButton.WhenClicked(OnClickToTopButton);
        _moreButton.WhenClicked(LoadMoreAsync);
        _searchButton.WhenClicked(OnClickSearchButton);
        _searchInput.SubmitsWith(_searchButton);
    }

    public void Setup(Type type)
    {
        // Must come before the load, which chooses its request by _type.
        ShowControlsOf(type);
        SetPlayerListAsync(isCalledOnOpenScreen: true).Forget("Loading a player list");
    }

    /// <summary>
    /// Changes the row in place and redraws its cell if the scroller has one; otherwise the new
    /// values appear when the row is next bound. FollowInfo is cloned because toggling a favourite
    /// later writes to the row's copy. An index outside the list is ignored.
    /// </summary>
    public void UpdateCellData(int cellDataIndex, ZRNProfileController.SocialStatus socialStatus)
    {
        if (_datas.ElementAtOrDefault(cellDataIndex) is { } row)
        {
            (row.FollowInfo, row.FollowerCount) = (socialStatus.FollowInfo?.Clone(), socialStatus.FollowerCount);
            (_scroller.GetCellViewAtDataIndex(cellDataIndex) as ZRNFriendPlayerListCell)?.Setup(row, _type);
        }
    }

    public override void OnPressBackKey()
    {
        if (_backButtonEnable)
        {
            EventSystemUtility.ClickIfUsable(_backButton);
        }
    }

    /// <summary>
    /// Shows the given rows without a request, so it has to enable the back key itself.
    /// </summary>
    internal void ShowSample(IEnumerable<ProfileInfoFollow> rows)
    {
        ShowControlsOf(Type.FollowList);
        SetRows(rows);
        _backButtonEnable = true;
    }

    protected override void OnUpdate()
    {
        _toTopButton.SetActive(_type != Type.PlayerSearch && _scroller.NormalizedScrollPosition > 0.001f);
        // The button appears within one unit of the end: with a scroll size of 1000, from position
        // 999.
        _moreButton.SetActive(_mayHaveMore && _scroller.ScrollPosition >= _scroller.ScrollSize - 1);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _backButtonEnable = false;
        _followInfoSortList.Clear();
        _searchInput.SetSilently("");
    }

    private void ShowControlsOf(Type type)
    {
        _type = type;
        _searchRoot.SetActive(type == Type.PlayerSearch);
        _sortDropdown.Object.SetActive(type is Type.FollowList or Type.PlayerSearch);
        var (title, empty) = TextIds[(int)type];
        _titleText.TextId = title;
        // The follow lists have a second text, whose id is the first with "Hint" appended.
        _blankListObject.Explain(empty, type is Type.FollowList or Type.FollowerList ? empty + "Hint" : "");
        // Hidden until the load has ended and it is known whether there are rows.
        _blankListObject.Show(isEmpty: false);
    }

    private void OnClickToTopButton() => _scroller.JumpToDataIndex(0);

    /// <summary>Only search results are sorted here; pages keep the order in which they came.</summary>
    private List<ProfileInfoFollow> SortDataList(IEnumerable<ProfileInfoFollow> rows) => _type == Type.PlayerSearch ? PlayerOrder.Sort(rows, _sortType) : [.. rows];

    /// <summary>Null keeps the rows that are shown.</summary>
    private void SetRows(IEnumerable<ProfileInfoFollow>? rows)
    {
        if (rows == null)
        {
            return;
        }

        // Must be a finished copy before _datas is cleared, since rows can be _datas itself or a
        // lazy query over it, which would then come out empty.
        var ordered = SortDataList(rows);
        _datas.Clear();
        _datas.AddRange(ordered);
        _scroller.Bind(_datas, _cellTemplate, (cell, row) => cell.Setup(row, _type));
    }

    private void OnSelectedDropdown(int selectedIndex)
    {
        _sortType = (SortType)selectedIndex;
        // Only some follow pages may be loaded, so a new order needs the keys re-sorted and the
        // first page fetched again. Search results are complete and are sorted where they are.
        if (_type == Type.FollowList)
        {
            SetPlayerListAsync(isCalledOnOpenScreen: false).Forget("Sorting a player list");
        }
        else
        {
            SetRows(_datas);
        }
    }

    private void OnEndDragScroll()
    {
        // Asks for a page only after a pull well past the end: with a scroll size of 1000,
        // position 1201 loads and 1200 does not.
        if (_scroller.ScrollPosition - _scroller.ScrollSize > DragUpdateThreshold)
        {
            LoadMoreAsync().Forget("Loading more players");
        }
    }

    private void OnCellViewInstantiate(ListScroller scroller, ListScrollerCellView view)
    {
        var avatars = ZRNAvatarManager.Instance;
        // Uses up the existing avatars before adding one. With two available, the first cells take
        // 0 and 1, and the third takes the index returned for a new avatar.
        _lastUsedAvatarIndex = _lastUsedAvatarIndex + 1 < avatars.AvatarCountForUI ? _lastUsedAvatarIndex + 1 : avatars.AddAvatarObjectForUI();
        var cell = (ZRNFriendPlayerListCell)view;
        cell.Init(_lastUsedAvatarIndex);
        // The property is read when the cell is clicked, so its handler may be set or replaced
        // after the cell was created.
        cell.OnShowProfile = (row, playerId, avatarIndex, isBlockOption) => OnClickShowProfile?.Invoke(row, playerId, avatarIndex, isBlockOption);
        cell.OnFollow = (row, playerId) => FollowAsync(row, playerId).Forget("Following a player");
        cell.OnToggleFavorite = (row, playerId, isFavorite, onSuccess) => OnToggleFavoriteAsync(row, playerId, isFavorite, onSuccess).Forget("Changing a favourite");
    }
}
