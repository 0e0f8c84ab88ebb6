using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Switches the effects of a post-processing profile, in their order, by toggles.</summary>
public sealed class PhotoARFilterManager : Component
{
    [FromScene] private PostVolume _postProcessVolume;
    [FromScene] private List<Toggle> _filterToggle = [];

    private PostProfile _profile = null!;

    protected override void OnFirstFrame()
    {
        _profile = _postProcessVolume.Profile;
        foreach (var (effect, toggle) in _profile.Effects.Zip(_filterToggle))
        {
            toggle.Values().Subscribe(isOn => effect.enabled.Override(isOn)).AddTo(this);
        }
    }
}
