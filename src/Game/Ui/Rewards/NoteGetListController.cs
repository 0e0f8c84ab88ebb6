/*
 * Lists received note bonuses by id. Init must run before SetData, as it sets the scroller's
 * delegate and the row height; SetData filters the ids and reloads, and GetCellView looks each one
 * up again through Describe.
 */
using PBCommon;
using Tempolane.Engine;

namespace Vay;

/// <summary>Feeds a list with received note bonuses.</summary>
public sealed class NoteGetListController : Component, IListScrollerDelegate
{
    /// <summary>The record with the icon and name of each kind of bonus.</summary>
    public static readonly IReadOnlyDictionary<NoteBonusType, int> NoteBonusConfigIds = new Dictionary<NoteBonusType, int>
    {
        [NoteBonusType.Invalid] = 0,
        [NoteBonusType.Tap] = 10001,
        [NoteBonusType.Same] = 10002,
        [NoteBonusType.Flick] = 10003,
        [NoteBonusType.Long] = 10004,
        [NoteBonusType.Mash] = 10005,
    };

    [FromScene] private ListScroller _scroller;
    [FromScene] private NoteGetCell _cellPrefab;
    private List<int>? _datas;
    private float _cellHeight;

    public bool IsInited { get; private set; }

    /// <summary>Icon and name of a bonus; none when the tables do not know it.</summary>
    public static (string Icon, string Name)? Describe(int noteBonusId)
    {
        // Both lookups must succeed: the bonus by its id, then its icon record by the bonus's
        // type. A type missing from the dictionary gives 0, the same record number as Invalid.
        if (MasterManager.NoteBonusInfoMaster.GetInfo(noteBonusId) is not { } bonus
            || MasterManager.ConfigImageAssetMaster.GetRecord(NoteBonusConfigIds.GetValueOrDefault(bonus.NoteBonusType)) is not { } look)
        {
            return null;
        }

        // A stored value of 100000 is 100 percent, so 2500 gives 2.5; the double 100.0 keeps the
        // fraction.
        var percent = bonus.NoteBonusValue * 100.0 / 100000;
        return (look.ImageAsset, TextFormat.Of(look.NameTextId, percent));
    }

    public void Init()
    {
        if (!IsInited)
        {
            _scroller.Delegate = this;
            _cellHeight = _cellPrefab.CellHeight;
            IsInited = true;
        }
    }

    /// <summary>Unknown ids get no row.</summary>
    public void SetData(IEnumerable<int> datas)
    {
        // Copied into a list at once, so row indexes stay fixed whatever the caller's sequence
        // does later.
        _datas = [.. datas.Where(id => Describe(id) != null)];
        _scroller.ReloadData();
    }

    public int GetNumberOfCells(ListScroller scroller) => _datas?.Count ?? 0;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellHeight;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (NoteGetCell)scroller.GetCellView(_cellPrefab);
        // SetData kept only ids that Describe could resolve, so the empty default is not expected
        // here.
        var (icon, name) = Describe(_datas![dataIndex]).GetValueOrDefault();
        cell.SetItem(icon, name);
        return cell;
    }
}
