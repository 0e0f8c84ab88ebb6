using Tempolane.Engine;

namespace Vay;

/// <summary>An effect over the whole screen for a combo.</summary>
public abstract partial class ComboEffectBase : Component
{
    public void Init()
    {
    }
}
