using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>An effect at a hit. It lasts as long as its first clip, and can float upwards meanwhile.</summary>
public class NoteEffectController : Component
{
    private const float StartSpeed = 5;
    private const float SlowestSpeed = 1;
    private const float StepsPerSecond = 60;

    [FromScene(Optional = true)] private Animator? _animator;

    /// <summary>Says the grade.</summary>
    [FromScene(Optional = true)] private GradeWord? _word;

    /// <summary>All that it shows; the next hit hides it.</summary>
    [FromScene(Optional = true)] private SceneObject? _look;

    private bool _isMove;
    private float _moveSeconds;
    private float _moveLength;
    private float _speed;

    public GradeWord? Word => _word;

    public SceneObject? Look => _look;

    /// <summary>Seconds until it has ended.</summary>
    public float Length { get; private set; }

    /// <summary>Lets it rise from where it is. One that rises already goes on.</summary>
    public void Move(float animLength)
    {
        if (!_isMove)
        {
            (_isMove, _moveSeconds, _moveLength, _speed) = (true, 0, animLength, StartSpeed);
        }
    }

    protected override void OnEnable() => Length = Length > 0 ? Length : _animator?.Clips.FirstOrDefault()?.Duration ?? 0;

    protected override void OnUpdate()
    {
        if (!_isMove)
        {
            return;
        }

        _moveSeconds += GameTime.Delta;
        Transform.LocalPosition += Vector3.UnitY * (GameTime.Delta * _speed);
        if (_moveSeconds > _moveLength * 0.5f)
        {
            // Slows down by a tenth of its length at each sixtieth of a second.
            _speed = Math.Max(_speed - _moveLength * 0.5f / StartSpeed * GameTime.Delta * StepsPerSecond, SlowestSpeed);
        }
    }

    protected override void OnDisable() => _isMove = false;
}
