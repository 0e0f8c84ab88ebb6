using Tempolane.Engine;

namespace Vay.SLAEditor;

/// <summary>Keeps an object on while any clip has weight. Nothing is restored at the end.</summary>
public sealed class SLAActivationMixerPlayable : TimelineBehaviour
{
    public SceneObject? BoundObject { get; set; }

    public bool WasActive { get; private set; }

    public static SLAActivationMixerPlayable Create() => new();

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        if (BoundObject == null && bound is SceneObject found)
        {
            (BoundObject, WasActive) = (found, found.ActiveSelf);
        }

        var isOn = false;
        foreach (var input in node.ActiveInputs)
        {
            isOn |= input.Weight > 0;
        }

        BoundObject?.SetActive(isOn);
    }
}
