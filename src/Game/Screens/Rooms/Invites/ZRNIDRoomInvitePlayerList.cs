using PBCommon;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The rows of the invite dialog, with their check marks.</summary>
public sealed class ZRNIDRoomInvitePlayerList : Component
{
    private const float DragUpdateThreshold = 200;

    /// <summary>Indexed by <see cref="Mode"/>.</summary>
    private static readonly string[] BlankTextIds =
    [
        "TXT_UI@IDRoom_Invitation_ListBlank01", "TXT_UI@IDRoom_Invitation_ListBlank02", "TXT_UI@IDRoom_Invitation_ListBlank03", "TXT_UI@IDRoom_Invitation_ListBlank04",
    ];

    [FromScene] private ScrollArea _scrollRect;
    [FromScene] private ListScroller _scroller;
    [FromScene] private WheelAtEnds _wheel;
    [FromScene] private ZRNIDRoomInvitePlayerListCell _cellTemplate;
    [FromScene] private SceneObject _blankList;
    [FromScene] private UITextPro _blankListText;
    [FromScene] private SceneObject _waiting;

    private List<InfoModel> _datas = [];
    private View _view;
    private Mode _mode;
    private int _lastUsedAvatarIndex = -1;

    public enum View { Leader, Invitee }

    public enum Mode { RecentPlay, MutualFollow, InviteIDRoom, InviteLetsPlay }

    public Action? OnRequestLoadMoreMutualFollowList { get; set; }

    /// <summary>Gets whether any row is checked.</summary>
    public Action<bool>? OnToggleCheckBox { get; set; }

    public Action<int, int>? OnClickJoinButton { get; set; }

    /// <summary>Players who are here first, favourites first among them, then by the latest login.</summary>
    public static List<InfoModel> MutualFollowListSorter(IEnumerable<InfoModel> rows) =>
        [.. rows.OrderByDescending(row => (row.IsOnline, row.IsFavorite, row.LastLoginDt))];

    public void Init()
    {
        _scroller.CellViewInstantiated = (_, cell) => OnCellViewInstantiate((ZRNIDRoomInvitePlayerListCell)cell);
        _scrollRect.DragEnded.AsObservable().Where(_ => _scroller.ScrollPosition > _scroller.ScrollSize + DragUpdateThreshold).Subscribe(_ => LoadMore()).AddTo(this);
        _wheel.PushedAtEnd = LoadMore;
    }

    /// <summary>Shows the waiting sign until the next rows come.</summary>
    public void SetEmpty() => Show([], isWaiting: true);

    public void SetDatas(List<InfoModel> rows, View view, Mode mode)
    {
        (_view, _mode) = (view, mode);
        _blankListText.TextId = BlankTextIds[(int)mode];
        Show(Prepare(rows), isWaiting: false);
    }

    public void AddDatas(List<InfoModel> rows)
    {
        var offset = _datas.Count;
        if (rows.Count == 0)
        {
            return;
        }

        Show([.. _datas, .. Prepare(rows)], isWaiting: false);
        if (offset >= 2)
        {
            _scroller.JumpToDataIndex(offset - 1, scrollerOffset: 1, cellOffset: 1);
        }
    }

    public List<long> GetSelectedPlayerIds() => [.. _datas.Where(row => row.IsSelected).Select(row => row.PlayerId)];

    private static List<InfoModel> Prepare(List<InfoModel> rows)
    {
        rows.ForEach(row => (row.IsFavorite, row.IsSelected) = (PlayerController.Player.PlayerInfoUseCase.IsFavorite(row.PlayerId), false));
        return rows;
    }

    private void Show(List<InfoModel> rows, bool isWaiting)
    {
        _datas = _mode == Mode.MutualFollow ? MutualFollowListSorter(rows) : rows;
        _scroller.Bind(_datas, _cellTemplate, (cell, row) => cell.Setup(row, _view));
        _waiting.SetActive(isWaiting);
        _blankList.SetActive(!isWaiting && rows.Count == 0);
    }

    private void LoadMore()
    {
        if (_mode == Mode.MutualFollow)
        {
            OnRequestLoadMoreMutualFollowList?.Invoke();
        }
    }

    private void OnCellViewInstantiate(ZRNIDRoomInvitePlayerListCell cell)
    {
        cell.Init(++_lastUsedAvatarIndex);
        cell.OnClickJoinButton = (teamNo, group) => OnClickJoinButton?.Invoke(teamNo, group);
        cell.OnToggleSelection = (index, isOn) =>
        {
            _datas[index].IsSelected = isOn;
            OnToggleCheckBox?.Invoke(_datas.Exists(row => row.IsSelected));
        };
    }

    public sealed class InfoModel
    {
        public long PlayerId { get; init; }

        public string PlayerName { get; init; } = "";

        public PBCommonAvatar.AvatarInfo? AvatarInfo { get; init; }

        public PlayerOnlineStatus OnlineStatus { get; set; }

        public bool IsOnline => OnlineStatus == PlayerOnlineStatus.PosOnline;

        public bool IsFavorite { get; set; }

        public bool IsSelected { get; set; }

        public long LastLoginDt { get; init; }

        public int TeamNo { get; init; }

        public int LiveGroupIndex { get; init; } = TeamManager.InvalidLetsPlayGroupIndex;
    }
}
