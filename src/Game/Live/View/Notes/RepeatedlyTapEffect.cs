/*
 * Plays a particle burst whose size and emission follow how far the taps have come. OnWake puts it
 * at its smallest and darkest, and Setup sets both values for one tap before it starts the
 * particles.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A burst for one of many taps: it grows and brightens with their number. It switches itself off and is free again.</summary>
public sealed class RepeatedlyTapEffect : Component
{
    private static readonly int EmissionLerp = ShaderProperty.Id("_EmissionLerp");

    [FromScene] private ParticleSystem _rootPs;
    [FromScene(Optional = true)] private ParticleSystem[] _psRenderers = [];
    [FromScene(Optional = true)] private float _scaleMin = 0.3f;
    [FromScene(Optional = true)] private float _scaleMax = 1;

    public void Setup(int currentTapCount, int maxTapCount)
    {
        // Of 5 taps the first gives 0, the third 0.5 and the fifth 1. A maximum below 2 gives 1,
        // which avoids dividing by zero. A sixth tap gives 1.25: the size is clamped, the emission
        // gets the full value.
        var part = maxTapCount < 2 ? 1 : currentTapCount < 1 ? 0 : (currentTapCount - 1f) / (maxTapCount - 1);
        Transform.LocalScale = new Vector3(float.Lerp(_scaleMin, _scaleMax, Math.Clamp(part, 0, 1)));
        SetEmissionLerp(part);
        _rootPs.StopAction = ParticleStopAction.Deactivate;
        _rootPs.Play();
    }

    public void SetEmissionLerp(float value)
    {
        foreach (var renderer in _psRenderers)
        {
            renderer.Material!.SetFloat(EmissionLerp, value);
        }
    }

    protected override void OnWake()
    {
        Transform.LocalScale = new Vector3(_scaleMin);
        SetEmissionLerp(0);
    }
}
