using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Shrinks a control while it is pressed and lets it spring back.</summary>
internal sealed class PressMotion(Control control) : Motion
{
    private const float Stiffness = 900;
    private const float Damping = 34;
    private const float Sunk = 0.94f;
    private Vector3 _rest = Vector3.One;
    private float _scale = 1;
    private float _speed;
    private bool _isResting = true;

    public void Follow()
    {
        if (_isResting)
        {
            _rest = control.Transform.LocalScale;
            _isResting = false;
        }

        Start();
    }

    /// <summary>What lies under a point while the control has its full size.</summary>
    public SceneObject? CastAtRest(Vector2 point)
    {
        var shown = control.Transform.LocalScale;
        control.Transform.LocalScale = _isResting ? shown : _rest;
        var over = UiRay.Cast(point);
        control.Transform.LocalScale = shown;
        return over;
    }

    protected override bool Step(float seconds)
    {
        if (!control.IsAlive())
        {
            return false;
        }

        var goal = control.IsPressed ? Sunk : 1;

        // Small steps, so that a slow frame does not shake the control.
        for (var left = MathF.Min(seconds, 0.1f); left > 0; left -= 0.004f)
        {
            var step = MathF.Min(left, 0.004f);
            _speed += ((goal - _scale) * Stiffness - _speed * Damping) * step;
            _scale += _speed * step;
        }

        if (goal == 1 && MathF.Abs(_scale - 1) < 0.001f && MathF.Abs(_speed) < 0.01f)
        {
            _scale = 1;
            _speed = 0;
            _isResting = true;
        }

        control.Transform.LocalScale = _rest * new Vector3(_scale, _scale, 1);
        return !_isResting;
    }
}
