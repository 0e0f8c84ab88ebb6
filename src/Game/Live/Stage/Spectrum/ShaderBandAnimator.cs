using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Hands its value to every shader as one of <see cref="Surroundings.Bands"/>, for materials that many things share.</summary>
public sealed class ShaderBandAnimator : AnimatorBase
{
    /// <summary>0 for the bass to 3 for the treble.</summary>
    [FromScene] private int _place;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Show(Math.Clamp(currentValue, 0, 1));
    }

    protected override void OnDisable() => Show(0);

    private void Show(float value)
    {
        var bands = Surroundings.Bands;
        bands[_place] = value;
        Surroundings.Bands = bands;
    }
}
