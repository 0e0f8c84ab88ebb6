/*
 * Moves an effect across the screen, frame by frame, until its time is up. Initialize must be
 * called for each flight: it places the object, picks the path and resets the clock, and OnUpdate
 * does the rest. A straight flight follows the target object, while arcs end at the fixed
 * _scorePos.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Flies from one object to another, straight or in an arc, and hides itself after a while.</summary>
public sealed class NoteNormalEffectOutController : Component
{
    private const float ArcSpeed = 0.4f;
    private const float LeftWidth = 1000;

    [FromScene(Optional = true)] public bool IsRandom = true;
    [FromScene(Optional = true)] public moveType type;
    [FromScene(Optional = true)] public float speed = 1;
    [FromScene(Optional = true)] public float leftFactor = 150;
    [FromScene(Optional = true)] public float rightFactor = -300;
    [FromScene(Optional = true)] private float _delayTime = 2;

    /// <summary>Where the arcs end, in the world.</summary>
    [FromScene(Optional = true)] private Vector3 _scorePos;

    private float _checkTime;
    private Vector3 _curveFactor;
    private Vector3 _startPos;
    private Vector3 _endPos;
    private SceneObject? _scorePosGo;

    public enum moveType
    {
        line,
        leftCurve,
        rightCurve,
    }

    public void Initialize(SceneObject initPositionObj, SceneObject targetPosObject)
    {
        _scorePosGo = targetPosObject;
        Object.SetActive(true);
        Transform.Position = initPositionObj.Transform.Position;
        _checkTime = 0;
        // A random choice overwrites the public field, so a type set in the scene holds only with
        // IsRandom off.
        type = IsRandom ? (moveType)Chance.Shared.Next(3) : type;
        _curveFactor = type switch
        {
            moveType.leftCurve => new Vector3(LeftWidth, leftFactor, 0),
            moveType.rightCurve => new Vector3(0, rightFactor, 0),
            _ => _curveFactor,
        };
        // Arcs turn around the point _curveFactor, so both ends are taken relative to it and
        // OnUpdate adds it back. From the origin with (1000, 150, 0) the start is (-1000, -150,
        // 0), and at t = 0 the sum is the origin again.
        _startPos = initPositionObj.Transform.Position - _curveFactor;
        _endPos = _scorePos - _curveFactor;
    }

    protected override void OnUpdate()
    {
        if (_scorePosGo is not { } target)
        {
            return;
        }

        _checkTime += GameTime.Delta;
        if (_checkTime > _delayTime)
        {
            _checkTime = 0;
            Object.SetActive(false);
        }

        // A line covers a share of the remaining way each frame, 2% at speed 1 and 0.02 seconds,
        // so it slows as it nears. An arc goes by elapsed time and would arrive after 2.5 seconds
        // at speed 1.
        Transform.Position = type == moveType.line
            ? Vector3.Lerp(Transform.Position, target.Transform.Position, Math.Clamp(speed * GameTime.Delta, 0, 1))
            : Swing(_startPos, _endPos, Math.Clamp(_checkTime * speed * ArcSpeed, 0, 1)) + _curveFactor;
    }

    /// <summary>Turns one vector into another at an even speed, its length going along.</summary>
    private static Vector3 Swing(Vector3 from, Vector3 to, float t)
    {
        var (start, end) = (from.Length(), to.Length());
        // A vector without length has no direction, and dividing by it would give NaN.
        if (start < 1e-5f || end < 1e-5f)
        {
            return Vector3.Lerp(from, to, t);
        }

        // Rounding can push the cosine just past 1, where Acos gives NaN.
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / (start * end), -1, 1));
        var sin = MathF.Sin(angle);
        // Parallel or opposite vectors make the sine nearly zero, which cannot be divided by
        // below.
        if (sin < 1e-4f)
        {
            return Vector3.Lerp(from, to, t);
        }

        // At a right angle and t = 0.5 both weights are about 0.707, which gives a unit vector at
        // 45 degrees. Lengths of 100 and 300 then make it 200 long.
        var direction = MathF.Sin((1 - t) * angle) / sin * (from / start) + MathF.Sin(t * angle) / sin * (to / end);
        return direction * float.Lerp(start, end, t);
    }
}
