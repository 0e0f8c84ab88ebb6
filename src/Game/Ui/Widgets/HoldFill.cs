using Tempolane.Engine;

namespace Vay;

/// <summary>Fills the button that it lies on while that is held, so that a long press shows when it will count. A short press shows nothing.</summary>
public sealed class HoldFill : Component
{
    private const float ShortPress = 0.2f;

    [FromScene] private RectTransform _bar;

    private UIButton? _button;

    protected override void OnWake() => _button = Transform.Parent?.Object.Get<UIButton>();

    /// <summary>Below the button's text.</summary>
    protected override void OnFirstFrame() => Transform.SetAsFirstSibling();

    protected override void OnUpdate()
    {
        var share = Math.Clamp(((_button?.HoldShare ?? 0) - ShortPress) / (1 - ShortPress), 0, 1);
        if (share != _bar.AnchorMax.X)
        {
            _bar.AnchorMax = _bar.AnchorMax with { X = share };
        }
    }
}
