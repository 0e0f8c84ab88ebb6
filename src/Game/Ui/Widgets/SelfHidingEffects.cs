using Tempolane.Engine;

namespace Vay;

/// <summary>Switches its object off a while after each time it was switched on.</summary>
public abstract class SelfHidingEffect : Component
{
    private double _end;

    protected abstract float Seconds { get; }

    protected override void OnEnable() => _end = GameTime.Now + Seconds;

    protected override void OnUpdate()
    {
        if (GameTime.Now >= _end)
        {
            Object.SetActive(false);
        }
    }
}

public sealed class DisableEffectController : SelfHidingEffect
{
    [FromScene(Optional = true)] private float _disableTime = 0.5f;

    protected override float Seconds => _disableTime;

    public void DisableEffect() => Object.SetActive(false);
}

/// <summary>Despite its name it only hides the object.</summary>
public sealed class DestroyEffect : SelfHidingEffect
{
    [FromScene(Optional = true)] public float fTime = 1;

    protected override float Seconds => fTime;
}
