using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A cell of the news list, as high as its texts need.</summary>
public sealed partial class HighlightItem : ListScrollerCellView
{
    [FromScene] private RectTransform _uiRect;
    [FromScene] private RichText _title;
    [FromScene] private RichText _desc;
    [FromScene] private UIImage _banner;
    [FromScene] private UIButton _bannerButton;

    /// <summary>The height of everything but the description.</summary>
    [FromScene] private float _frameHeight;
    [FromScene] private float _smallestHeight;

    private InformationData? _model;

    public void Setup(InformationData model)
    {
        SetTexts(model);
        if (model != _model)
        {
            _model = model;
            _banner.Enabled = false;
            _banner.LoadImageUrlAsync(model.BannerUrl, () => _banner.Enabled = true).Forget(Object.Path);
        }
    }

    /// <summary>Fills the cell for measuring, without loading its picture.</summary>
    public void SetTexts(InformationData model)
    {
        _title.Text = model.Title;
        _desc.Text = model.Description;
    }

    public float CalcHeight()
    {
        LayoutPass.Rebuild(_uiRect);
        return Math.Max(_smallestHeight, _frameHeight + _desc.PreferredHeight);
    }

    protected override void OnWake() => _bannerButton.OnAcceptedClickAsObservable().Subscribe(_ => _model?.Action()).AddTo(this);
}
