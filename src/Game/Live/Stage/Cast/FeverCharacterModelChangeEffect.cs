/*
 * Setup takes the target and the particle system and has to come before Play, which starts the
 * particles and lifts the object by a tween from below to the height noted in Setup.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Rises at a hero and hides the change of the costume.</summary>
public sealed partial class FeverCharacterModelChangeEffect : Component
{
    private const float Below = -1;

    [FromScene(Optional = true)] private float _duration = 0.5f;
    [FromScene(Optional = true)] private float _adjustY;
    [FromScene(Optional = true)] private Curve _easeAnimation = Curve.From(Ease.OutCirc);
    private Transform? _target;
    private ParticleSystem? _particle;
    private float _targetPositionY;
    private Tween? _rise;

    public void Setup(Transform target)
    {
        _target = target;
        // Read once, so later movement of the target does not change where the rise ends.
        _targetPositionY = target.Position.Y;
        _particle = Get<ParticleSystem>();
    }

    public void Show(bool enable) => Object.SetActive(enable);

    public void Play()
    {
        if (!_particle.IsAlive() || !_target.IsAlive())
        {
            return;
        }

        _particle.Play();
        // Two running tweens would both set the height.
        _rise?.Stop();
        _rise = Tween.Float(Below, _targetPositionY + _adjustY, _duration, SetHeight).With(_easeAnimation).BoundTo(this);
        // Puts the object at the start height at once, without waiting for the tween's first step.
        SetHeight(Below);
    }

    private void SetHeight(float height) => Transform.Position = Transform.Position with { Y = height };
}
