using Tempolane.Engine;

namespace Vay;

/// <summary>An effect of two parts: the first can end earlier, and the whole follows a moment later.</summary>
public sealed class MeteoEffectController : Component
{
    [FromScene(Optional = true)] private SceneObject? _rootA;
    [FromScene(Optional = true)] private SceneObject? _rootB;
    [FromScene(Optional = true)] private float _remainTime = 0.5f;

    /// <summary>For the animation of the effect to call.</summary>
    public void DisableRootA()
    {
        _rootA?.SetActive(false);
        After(_remainTime, () => Object.SetActive(false));
    }

    protected override void OnEnable()
    {
        _rootA?.SetActive(true);
        _rootB?.SetActive(true);
    }
}
