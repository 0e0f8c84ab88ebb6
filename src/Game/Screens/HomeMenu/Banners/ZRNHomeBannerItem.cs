/*
 * Shows one banner's picture in the strip and hands a tap on to its owner. The scroll view calls
 * Init and then Setup, and a click passes on the id that was set last.
 */
using R3;
using Tempolane.Engine;

namespace Vay.HomeBanner;

/// <summary>A cell of the banner strip.</summary>
public sealed partial class ZRNHomeBannerItem : ListScrollerCellView
{
    [FromScene] private Image _bannerImage;
    [FromScene] private UIButton _bannerButton;
    [FromScene] private PointedAt _pointedAt;

    private int _bannerId = int.MinValue;
    private Action<int>? _onClick;

    public float Width => Rect.Width;

    public bool IsPointedAt => _pointedAt.IsOn;

    public void Init(Action<int>? onClick) => _onClick = onClick;

    public void Setup(int bannerId, Sprite? sprite)
    {
        _bannerId = bannerId;
        _bannerImage.Sprite = sprite;
    }

    protected override void OnWake() => _bannerButton.OnAcceptedClickAsObservable().Subscribe(_ => _onClick?.Invoke(_bannerId)).AddTo(this);
}
