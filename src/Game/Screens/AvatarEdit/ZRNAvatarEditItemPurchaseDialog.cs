using Tempolane.Engine;

namespace Vay;

/// <summary>Asks whether to buy the worn parts that the player lacks.</summary>
public sealed class ZRNAvatarEditItemPurchaseDialog : BaseDialog2Buttons
{
    [FromScene] private RichText _possessionValue;
    [FromScene] private RichText _consumeValue;

    public void Set(int possessionValue, int consumeValue)
    {
        _possessionValue.SetText(possessionValue);
        _consumeValue.SetText(consumeValue);
    }
}
