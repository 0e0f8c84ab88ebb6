/*
 * Shows the player's coins and the price in a dialog with two buttons. Set writes both numbers as
 * given and compares nothing, so the caller works them out beforehand.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Asks whether to buy the worn parts that the player lacks.</summary>
public sealed class ZRNAvatarEditItemPurchaseDialog : BaseDialog2Buttons
{
    [FromScene] private RichText _possessionValue;
    [FromScene] private RichText _consumeValue;

    public void Set(int possessionValue, int consumeValue)
    {
        _possessionValue.SetCount(possessionValue);
        _consumeValue.SetCount(consumeValue);
    }

    [Sample("AvatarPurchaseDialog")]
    private static async Task Sample(Preview preview) =>
        (await preview.DialogAsync<ZRNAvatarEditItemPurchaseDialog>()).Set(preview.Get("coins", 3000), preview.Get("price", 450));
}
