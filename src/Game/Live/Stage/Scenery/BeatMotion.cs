using System.Numerics;
using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Moves a piece of scenery by the song's beats, so that it keeps time, stands still in a pause and follows a jump.</summary>
public sealed class BeatMotion : Component
{
    /// <summary>Degrees a beat.</summary>
    [FromScene(Optional = true)] private Vector3 _spin;

    /// <summary>Degrees to either side.</summary>
    [FromScene(Optional = true)] private Vector3 _sway;

    /// <summary>How far it rises and sinks.</summary>
    [FromScene(Optional = true)] private Vector3 _float;

    /// <summary>Share of its size by which it swells on the beat.</summary>
    [FromScene(Optional = true)] private float _pulse;

    /// <summary>Beats from one end of a movement to the same end again, and between two swellings.</summary>
    [FromScene(Optional = true)] private float _beats = 4;

    /// <summary>Beats by which it lags behind.</summary>
    [FromScene(Optional = true)] private float _lag;

    private Vector3 _place;
    private Vector3 _angles;
    private Vector3 _scale;

    protected override void OnWake() => (_place, _angles, _scale) = (Transform.LocalPosition, Transform.LocalAngles, Transform.LocalScale);

    protected override void OnUpdate()
    {
        var beat = Surroundings.Beat - _lag;
        var swing = float.SinPi(beat * 2 / _beats);
        Transform.LocalAngles = _angles + _spin * beat + _sway * swing;
        Transform.LocalPosition = _place + _float * swing;
        if (_pulse != 0)
        {
            var since = beat / _beats - MathF.Floor(beat / _beats);
            Transform.LocalScale = _scale * (1 + _pulse * (1 - since) * (1 - since));
        }
    }
}
