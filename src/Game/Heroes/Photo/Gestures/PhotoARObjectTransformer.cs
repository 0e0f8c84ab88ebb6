/*
 * Turns pan, rotation and pinch amounts into changes of this object's own transform. OnWake stores
 * the starting pose, which ResetTransform needs later, and looks for the tracer on the main
 * camera. Rotate and Scale share Pivot: with a marker they also shift the position, so that the
 * marked point stays put, and without one they work about the object's own origin.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Gesture handlers that move, turn and scale the room or one hero slot.</summary>
public sealed class PhotoARObjectTransformer : Component
{
    private const float _moveSpeed = 0.001f;
    private const float _minScaleLimit = 0.1f;
    private const float _scalePow = 0.4f;
    private const float ScalePerPinch = 0.2f;

    [FromScene] private bool _atViewCenter;

    private Camera? _arCamera;
    private ViewPointTracer? _tracer;
    private Vector3 _initialPosition;
    private Vector3 _initialEulerAngles;

    /// <summary>
    /// At scale 1 a pan of 1000 moves 1 unit; at scale 0.1 it moves about 0.4, so a small object
    /// does not race away.
    /// </summary>
    private float Speed => _moveSpeed * MathF.Pow(Transform.LocalScale.X, _scalePow);
    private Transform? Pivot => _atViewCenter ? _tracer?.TraceObj?.Transform : null;

    /// <summary>Slides level with the floor, as the camera faces, by the whole length of the drag.</summary>
    public void Move(Vector2 pan)
    {
        var way = Vector3.TransformNormal(new Vector3(pan.X, 0, pan.Y), _arCamera?.Transform.ToWorld ?? Matrix4x4.Identity);
        var level = way with { Y = 0 };
        // With the camera looking straight down, a vertical drag has no level direction, and
        // normalising it would give NaN.
        if (level.Length() > 1e-5f * Math.Max(1, way.Length()))
        {
            Transform.Position += Vector3.Normalize(level) * way.Length() * Speed;
        }
    }

    public void MoveY(Vector2 pan) => Transform.Position += Vector3.UnitY * pan.Y * Speed;

    public void Rotate(float rotation)
    {
        var turn = Angles.ToRotation(new Vector3(0, rotation, 0));
        if (Pivot is { Position: var center })
        {
            (Transform.Position, Transform.Rotation) = (center + Vector3.Transform(Transform.Position - center, turn), turn * Transform.Rotation);
        }
        else
        {
            // Here the turn is about the object's own Y axis; normalising keeps rounding errors
            // from building up over many small turns.
            Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * turn);
        }
    }

    public void Scale(float pinch)
    {
        var before = Transform.LocalScale.X;
        var scale = Math.Max(_minScaleLimit, before + pinch * ScalePerPinch);
        if (Pivot is { } pivot)
        {
            // The distance to the marker grows by the same ratio as the scale: from 1 to 1.2, 2
            // units become 2.4.
            Transform.Position = pivot.ToWorldPoint(pivot.ToLocalPoint(Transform.Position) * scale / before);
        }

        Transform.LocalScale = new Vector3(scale);
    }

    /// <summary>
    /// The scale returns to one, whatever it was at waking.
    /// </summary>
    public void ResetTransform() => (Transform.LocalPosition, Transform.LocalAngles, Transform.LocalScale) = (_initialPosition, _initialEulerAngles, Vector3.One);

    protected override void OnWake()
    {
        (_initialPosition, _initialEulerAngles, _arCamera) = (Transform.LocalPosition, Transform.LocalAngles, Camera.Main);
        _tracer = _arCamera?.Get<ViewPointTracer>();
    }
}
