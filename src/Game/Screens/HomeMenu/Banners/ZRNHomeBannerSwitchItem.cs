using R3;
using Tempolane.Engine;

namespace Vay.HomeBanner;

/// <summary>A light under the banner strip; a tap goes to its banner.</summary>
public sealed partial class ZRNHomeBannerSwitchItem : Component
{
    [FromScene] private UIButton _button;
    [FromScene] private Graphic _lightImage;

    private int _index = -1;
    private Action<int>? _onClick;

    public void Init(int index, Action<int> onClick) => (_index, _onClick) = (index, onClick);

    public void SetLightColor(Color color) => _lightImage.Color = color;

    protected override void OnWake() => _button.OnAcceptedClickAsObservable().Subscribe(_ => _onClick?.Invoke(_index)).AddTo(this);
}
