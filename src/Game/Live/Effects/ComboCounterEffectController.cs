using Tempolane.Engine;

namespace Vay;

/// <summary>An effect around the combo counter, lit while the combo is on its level.</summary>
public sealed partial class ComboCounterEffectController : Component
{
    public void Initialize(SceneObject targetObj)
    {
    }

    public void Activate()
    {
    }

    public void Deactivate()
    {
    }
}
