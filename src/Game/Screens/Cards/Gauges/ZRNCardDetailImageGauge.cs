/*
 * Drives a row of child pips and two texts from reactive properties. OnWake collects the pips and
 * writes their number, and Initialize then subscribes; from there on, setting Value or
 * EffectEnabled is enough to redraw.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A row of pips, of which the first <see cref="Value"/> are lit.</summary>
public sealed class ZRNCardDetailImageGauge : Component
{
    [FromScene] private RichText _valueText;
    [FromScene] private RichText _maxValueText;

    private ZRNCardDetailImageGaugeElement[] _elements = [];
    private bool _initialized;

    public ReactiveProperty<int> Value { get; } = new();

    public ReactiveProperty<bool> EffectEnabled { get; } = new();

    public int MaxValue => _elements.Length;

    public void Initialize()
    {
        // OnEnable runs at each activation, and a second pass would double the subscriptions.
        if (_initialized)
        {
            return;
        }

        _initialized = true;
        // Subscribing emits the current value at once, so a Value set earlier is drawn here.
        Value.Subscribe(value =>
        {
            _valueText.SetText(value);
            ZRNCardDetailImageGaugeElement.Light(_elements, value);
        }).AddTo(this);
        EffectEnabled.Subscribe(isEnabled => Array.ForEach(_elements, element => element.EffectEnabled = isEnabled)).AddTo(this);
    }

    protected override void OnWake()
    {
        _elements = [.. Object.GetAllInChildren<ZRNCardDetailImageGaugeElement>()];
        _maxValueText.SetText(MaxValue);
    }

    protected override void OnEnable() => Initialize();
}
