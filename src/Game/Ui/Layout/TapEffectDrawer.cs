using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Answers every touch with a little burst, and a held one with sparks that follow it, above everything else.
/// The effects lie on a canvas of their own, so that nothing else is drawn anew for them, and nothing at all while nobody touches.
/// </summary>
public sealed partial class TapEffectDrawer : Component
{
    private const int PoolSize = 10;

    [FromScene] private ParticleSystem _tapEffectTemplate;
    [FromScene] private ParticleSystem _stationaryEffectTemplate;
    private readonly ObjectPool<ParticleSystem> _pool = new();
    private ParticleSystem _stationaryEffect = null!;

    protected override void OnFirstFrame()
    {
        _pool.CreatePool(_tapEffectTemplate, Transform, PoolSize);
        _stationaryEffect = _stationaryEffectTemplate.Copy(Transform);
        _stationaryEffect.Object.SetActive(true);
    }

    protected override void OnUpdate()
    {
        var touches = Input.Touches;
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            switch (touch.Phase)
            {
                case TouchPhase.Began:
                    PlayTap(touch.Position);
                    Follow(touch.Position);
                    _stationaryEffect.Play();
                    break;
                case TouchPhase.Moved or TouchPhase.Stationary:
                    Follow(touch.Position);
                    break;
                case TouchPhase.Ended or TouchPhase.Cancelled:
                    _stationaryEffect.Stop();
                    break;
            }
        }
    }

    /// <summary>The burst switches itself off when it has ended, which gives it back. Its picture is mirrored in the left half.</summary>
    private void PlayTap(Vector2 position)
    {
        var effect = _pool.GetObject();
        effect.StopAction = ParticleStopAction.Deactivate;
        effect.Transform.LocalPosition = ToCanvas(position);
        effect.Transform.LocalScale = new Vector3(position.X < Canvas.ScreenSize.X / 2 ? -1 : 1, 1, 1);
        effect.Play();
    }

    private void Follow(Vector2 position) => _stationaryEffect.Transform.LocalPosition = ToCanvas(position);

    private Vector3 ToCanvas(Vector2 position) => new((position - Canvas.ScreenSize / 2) / Rect.Canvas!.Scale, 0);
}
