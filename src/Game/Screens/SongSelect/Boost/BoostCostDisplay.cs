using Tempolane.Engine;

namespace Vay;

/// <summary>The boost points before and after a live, beside the button that starts it. They are refreshed while points come back.</summary>
public abstract partial class BoostCostDisplay : Component
{
    private const double RefreshSeconds = 0.5;

    [FromScene] private RichText _beforeBPValue;
    [FromScene] private RichText _afterBPValue;

    private int reduceValue;
    private IDisposable? _updateDisposable;

    protected abstract int Cost { get; }

    protected override void OnEnable()
    {
        reduceValue = Cost;
        Refresh();
    }

    protected override void OnDisable() => _updateDisposable?.Dispose();

    private void Refresh()
    {
        var held = BoostCover.HeldPoints;
        _beforeBPValue.Text = CountText.OfBoost(held);
        _afterBPValue.Text = $"<color={(held < reduceValue ? "red" : "blue")}>{CountText.OfBoost(held - reduceValue)}</color>";
        _updateDisposable = After(RefreshSeconds, Refresh);
    }
}
