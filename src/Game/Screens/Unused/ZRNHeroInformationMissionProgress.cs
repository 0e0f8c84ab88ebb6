/*
 * Follows the values of the slider on the same object and recolours a graphic with each one: the
 * cleared colour once the value reaches the slider's maximum, the normal colour below it.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Colours the progress bar on its object when it is full.</summary>
public sealed class ZRNHeroInformationMissionProgress : Component
{
    [FromScene] private Graphic _progressImage;
    [FromScene(Optional = true)] private Color _progressColorCleared = Color.White;
    [FromScene(Optional = true)] private Color _progressColorNormal = Color.White;

    private Slider _slider = null!;

    protected override void OnFirstFrame()
    {
        _slider = Get<Slider>()!;
        _slider.Values().Subscribe(value => _progressImage.Color = value >= _slider.Max ? _progressColorCleared : _progressColorNormal).AddTo(this);
    }
}
