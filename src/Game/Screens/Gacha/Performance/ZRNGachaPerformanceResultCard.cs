/*
 * Passes a press on the card to the callback from Setup, together with the index given there;
 * until Setup has run, a press does nothing.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A card of the result view that opens its details.</summary>
public sealed class ZRNGachaPerformanceResultCard : Component
{
    [FromScene] private ZRNCardImageView _imageView;
    [FromScene] private UIButton _tapButton;
    [FromScene(Optional = true)] private bool _tapInsteadLongPress = true;
    [FromScene(Optional = true)] private float _longPressSec = 0.5f;

    private int _resultIndex;
    private Action<int>? _onTap;

    public ZRNCardImageView ImageView => _imageView;

    public void Setup(int resultIndex, Action<int> onTap) => (_resultIndex, _onTap) = (resultIndex, onTap);

    protected override void OnWake()
    {
        // One gesture is chosen on waking. With the tap flag off, a press has to last
        // _longPressSec, 0.5 seconds by default.
        var presses = _tapInsteadLongPress ? _tapButton.OnAcceptedClickAsObservable() : _tapButton.OnAcceptedLongPressAsObservable(intervalSecond: _longPressSec);
        presses.Subscribe(_ => _onTap?.Invoke(_resultIndex)).AddTo(this);
    }
}
