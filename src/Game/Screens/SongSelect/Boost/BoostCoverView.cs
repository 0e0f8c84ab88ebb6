using Tempolane.Engine;

namespace Vay;

/// <summary>What boost points cost in items, free money and paid money.</summary>
public sealed class BoostCoverView : Component
{
    [FromScene] private AmountChange _items;
    [FromScene] private AmountChange _freeMoney;
    [FromScene] private AmountChange _paidMoney;

    public void Show(BoostCover before, BoostCover after)
    {
        _items.Show(before.Items, after.Items, CountText.Of);
        _freeMoney.Show(before.FreeMoney, after.FreeMoney, CountText.Of);
        _paidMoney.Show(before.PaidMoney, after.PaidMoney, CountText.Of);
    }
}
