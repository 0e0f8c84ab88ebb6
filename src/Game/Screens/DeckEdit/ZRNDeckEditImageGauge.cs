/*
 * Lights pips to match Value, which owners may set at any time; MaxValue is 0 until the first
 * frame has collected the pips.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A row of pips without numbers or effects.</summary>
public sealed class ZRNDeckEditImageGauge : Component
{
    private ZRNCardDetailImageGaugeElement[] _elements = [];

    public ReactiveProperty<int> Value { get; } = new();

    public int MaxValue => _elements.Length;

    protected override void OnFirstFrame()
    {
        // Must precede the subscription, which at once delivers the current value.
        _elements = [.. Object.GetAllInChildren<ZRNCardDetailImageGaugeElement>()];
        Value.Subscribe(value => ZRNCardDetailImageGaugeElement.Light(_elements, value)).AddTo(this);
    }
}
