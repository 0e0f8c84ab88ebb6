using Tempolane.Engine;

namespace Vay;

/// <summary>An effect over the whole screen for a combo.</summary>
public abstract partial class ComboEffectBase : Component
{
    public void Init() => Object.SetActive(false);

    public void Play() => Object.SetActive(true);

    /// <summary>Called by the effect's animation.</summary>
    public void OnAnimFinished() => Object.SetActive(false);
}

/// <summary>For a round number of hits.</summary>
public sealed class ComboEffectCount : ComboEffectBase
{
    [FromScene(Optional = true)] private int _count;

    public int Count => _count;
}

/// <summary>For a live without a break.</summary>
public sealed class ComboEffectFull : ComboEffectBase;
