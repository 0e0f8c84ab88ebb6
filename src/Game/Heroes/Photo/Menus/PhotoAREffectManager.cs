/*
 * Pairs effects with toggles by list position and passes each toggle's values to its effect's
 * active state; surplus entries of the longer list stay unbound.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows each effect while its toggle is on.</summary>
public sealed class PhotoAREffectManager : Component
{
    [FromScene] private List<SceneObject> _effectRoot = [];
    [FromScene] private List<Toggle> _effectToggle = [];

    protected override void OnFirstFrame()
    {
        foreach (var (effect, toggle) in _effectRoot.Zip(_effectToggle))
        {
            toggle.Values().Subscribe(effect.SetActive).AddTo(this);
        }
    }
}
