using Tempolane.Engine;

namespace Vay;

/// <summary>The boost points before and after a live, beside the button that starts it.</summary>
public abstract partial class BoostCostDisplay : Component
{
    [FromScene] private RichText _beforeBPValue;
    [FromScene] private RichText _afterBPValue;

    protected abstract int Cost { get; }

    protected override void OnFirstFrame() => Follow(() => (Held: BoostCover.HeldPoints, Cost), points =>
    {
        _beforeBPValue.Text = CountText.OfBoost(points.Held);
        _afterBPValue.Text = $"<color={(points.Held < points.Cost ? "red" : "blue")}>{CountText.OfBoost(points.Held - points.Cost)}</color>";
    });
}
