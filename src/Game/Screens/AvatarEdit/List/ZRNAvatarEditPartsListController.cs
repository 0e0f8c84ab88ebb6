/*
 * Maps a flat list of entries onto the rows of a scroller and holds the helpers that build such a
 * list. Row n covers the entries from n * 6 to n * 6 + 5, and its height and prefab follow from
 * the first of them, so separators and padding must fill whole rows. Init keeps the caller's list
 * by reference: the owner refills it and then calls ReloadData. RefreshPartsView updates rows in
 * place, without a reload.
 */
using ExcelAsset;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Serves a flat list of cells to the scroller in rows of six. A row's first cell decides its kind.</summary>
public sealed class ZRNAvatarEditPartsListController : Component, IListScrollerDelegate
{
    public const int CellsPerRow = 6;

    [FromScene] private ListScroller _scroller;
    [FromScene] private ZRNAvatarEditPartsCellRow _cellRowPrefab;
    [FromScene] private ListScrollerCellView _inBrandSeparatorRowPrefab;
    [FromScene] private ListScrollerCellView _paddingRowPrefab;
    private List<ZRNAvatarEditPartsScrollData> _datas = [];
    private float _cellRowHeight;
    private float _inBrandSeparatorRowHeight;
    private float _paddingRowHeight;
    private AvatarContext _avatarContext = null!;
    private Action<int>? _onSelectParts;
    private Func<AvPartsTypeIndex, int> _colorOf = null!;

    public static void AddPaddingRow(List<ZRNAvatarEditPartsScrollData> datas) => datas.AddRange(Enumerable.Repeat(ZRNAvatarEditPartsScrollData.Padding, CellsPerRow));

    public static void AddInBrandSeparatorRow(List<ZRNAvatarEditPartsScrollData> datas) => datas.AddRange(Enumerable.Repeat(ZRNAvatarEditPartsScrollData.InBrandSeparator, CellsPerRow));

    /// <summary>
    /// With 8 entries this adds 4 to reach 12; an empty list or one that ends on a full row stays
    /// as it is.
    /// </summary>
    public static void FillRow(List<ZRNAvatarEditPartsScrollData> datas)
    {
        while (datas.Count % CellsPerRow != 0)
        {
            datas.Add(ZRNAvatarEditPartsScrollData.NonDisplay);
        }
    }

    /// <summary>Appends a brand's cell, its parts with a separator between rows, and a padding row.</summary>
    public static void AddBrand(List<ZRNAvatarEditPartsScrollData> datas, int brandId, IEnumerable<int> partIds)
    {
        // The list must end on a full row here, or the brand's cell would land in the middle of
        // one.
        datas.Add(new(AvatarEditCellType.Brand, brandId));
        foreach (var id in partIds)
        {
            // Never true for the first part, as the brand's cell has just been added. With 7
            // parts, the first row holds the brand and 5 parts, then come six separators and a row
            // that starts with the other 2.
            if (datas.Count % CellsPerRow == 0)
            {
                AddInBrandSeparatorRow(datas);
            }

            datas.Add(new(AvatarEditCellType.Parts, id));
        }

        // The last row of parts is filled up first, so that the padding, and with it the next
        // brand, starts on a new row.
        FillRow(datas);
        AddPaddingRow(datas);
    }

    public void Init(List<ZRNAvatarEditPartsScrollData> datas, AvatarContext avatarContext, Action<int> onSelectParts, Func<AvPartsTypeIndex, int> colorOf)
    {
        (_datas, _avatarContext, _onSelectParts, _colorOf) = (datas, avatarContext, onSelectParts, colorOf);
        _scroller.Delegate = this;
        _scroller.CellViewInstantiated = OnCellViewInstantiated;
        _cellRowHeight = _cellRowPrefab.CellHeight;
        _inBrandSeparatorRowHeight = _inBrandSeparatorRowPrefab.Rect.Height;
        _paddingRowHeight = _paddingRowPrefab.Rect.Height;
    }

    public void ReloadData() => _scroller.ReloadData();

    public void RefreshPartsView(AvatarContext avatarContext, bool isHeadAccessoryLock)
    {
        // Rows that are not active need no update, as GetCellView fills them from the avatar
        // context when they are next asked for.
        foreach (var row in _scroller.ActiveCellViews.OfType<ZRNAvatarEditPartsCellRow>())
        {
            row.RefreshPartsView(avatarContext, isHeadAccessoryLock);
        }
    }

    /// <summary>
    /// Rounds up, so that a partly filled last row counts: 13 entries make 3 rows.
    /// </summary>
    public int GetNumberOfCells(ListScroller scroller) => (_datas.Count + CellsPerRow - 1) / CellsPerRow;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _datas[dataIndex * CellsPerRow].cellType switch
    {
        AvatarEditCellType.InBrandSeparator => _inBrandSeparatorRowHeight,
        AvatarEditCellType.Padding => _paddingRowHeight,
        _ => _cellRowHeight,
    };

    /// <summary>
    /// The prefab must be chosen by the same rule as in GetCellViewSize, or a row would get the
    /// height of another kind. Separator and padding rows take no data.
    /// </summary>
    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var view = scroller.GetCellView(_datas[dataIndex * CellsPerRow].cellType switch
        {
            AvatarEditCellType.InBrandSeparator => _inBrandSeparatorRowPrefab,
            AvatarEditCellType.Padding => _paddingRowPrefab,
            _ => _cellRowPrefab,
        });
        (view as ZRNAvatarEditPartsCellRow)?.SetData(_datas, dataIndex * CellsPerRow, _avatarContext);
        return view;
    }

    private void OnCellViewInstantiated(ListScroller scroller, ListScrollerCellView cellView) => (cellView as ZRNAvatarEditPartsCellRow)?.Init(_onSelectParts, _colorOf);
}
