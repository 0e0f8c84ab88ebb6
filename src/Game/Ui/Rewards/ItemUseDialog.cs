/*
 * Shows an item's picture with two counts that the caller has already worked out; nothing is
 * subtracted here.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Asks before items are used, and shows how many will be left.</summary>
public sealed class ItemUseDialog : BaseDialog2Buttons
{
    [FromScene] private UITextPro _messageText;
    [FromScene] private UIImage _itemIcon;
    [FromScene] private ZRNCallItemDialog _callItemDialog;
    [FromScene] private RichText _amountCountText;
    [FromScene] private RichText _nowCountText;

    public void Setup(int nowCount, int remainingCount, ItemModel limitBreakItem)
    {
        _nowCountText.SetCount(nowCount);
        _amountCountText.SetCount(remainingCount);
        _itemIcon.LoadImage(limitBreakItem.ImageAsset);
        // With no rewardModel set, the explanation reads this text id when it opens, so a later
        // Setup still takes effect although Init wires the buttons once.
        _callItemDialog.itemId = limitBreakItem.ItemName;
        _callItemDialog.Init();
    }

    public void SetMessageText(string message) => _messageText.Text = message;
}
