/*
 * Gathers the items of one type that the player owns, cuts them into rows and binds the rows to a
 * scroller. The scroller passes each row's tickets to a cell, which hands them to its items one by
 * one.
 */
using PBCommonItem;
using Tempolane.Engine;

namespace Vay;

/// <summary>The owned tickets, several to a row.</summary>
public sealed class ZRNSongSelectPossessionTicketDialogListView : Component
{
    [FromScene] private ZRNSongSelectPossessionTicketDialogListCell _rowTemplate;
    [FromScene] private ListScroller _scrollView;
    [FromScene] private SceneObject _empty;
    [FromScene] private int _columnCount = 3;

    public void Setup(ItemType itemType)
    {
        var tickets = MasterManager.ItemInfoMaster.Records.Keys.Select(ItemModel.Get).Where(item => item.ItemType == itemType && item.count >= 1).ToList();
        // With 3 columns, 7 tickets become rows of 3, 3 and 1. Chunk throws for a size below 1, so
        // such a column count gives no rows instead.
        _scrollView.Bind(_columnCount > 0 ? tickets.Chunk(_columnCount).ToList() : [], _rowTemplate, (row, items) => row.Show(items));
        _empty.SetActive(tickets.Count == 0);
    }
}

public sealed class ZRNSongSelectPossessionTicketDialogListCell : ListScrollerCellView
{
    [FromScene] private List<ZRNSongSelectPossessionTicketDialogListItem> _items;

    public void Show(ItemModel[] tickets)
    {
        foreach (var (i, slot) in _items.Index())
        {
            // A short last row hides its spare slots. Tickets beyond the slots of a cell are not
            // drawn, so the column count must not exceed the number of slots.
            slot.Object.SetActive(i < tickets.Length);
            if (i < tickets.Length)
            {
                slot.Show(tickets[i]);
            }
        }
    }
}

public sealed class ZRNSongSelectPossessionTicketDialogListItem : Component
{
    [FromScene] private UIImage _image;
    [FromScene] private RichText _name;
    [FromScene] private RichText _num;

    public void Show(ItemModel ticket)
    {
        _image.LoadImage(ticket.ImageAsset);
        _name.Text = ticket.ItemName;
        _num.SetCount(ticket.count);
    }
}
