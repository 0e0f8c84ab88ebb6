using Tempolane.Engine;

namespace Vay;

/// <summary>An effect around the combo counter, lit while the combo is on its level.</summary>
public sealed class ComboCounterEffectController : Component
{
    [FromScene(Optional = true)] private ControlType _controlType;

    private ParticleSystem[] _particles = [];

    public enum ControlType
    {
        /// <summary>Stops the birth of particles; those that fly go on.</summary>
        Emissive,

        /// <summary>Hides the object.</summary>
        Active,
    }

    public void Initialize(SceneObject targetObj)
    {
        Transform.Position = targetObj.Transform.Position;
        Object.SetActive(_controlType == ControlType.Emissive);
        _particles = [.. Object.GetAllInChildren<ParticleSystem>(includeInactive: true)];
        Deactivate();
    }

    public void Activate() => Switch(on: true);

    public void Deactivate() => Switch(on: false);

    private void Switch(bool on)
    {
        if (_controlType == ControlType.Active)
        {
            Object.SetActive(on);
            return;
        }

        foreach (var particle in _particles)
        {
            particle.Emission = on;
        }
    }
}
