using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

/// <summary>Flies over the lane behind the marker and looks along the way that is to come.</summary>
public sealed class LaneCamera : Component
{
    /// <summary>Behind and above the marker, in units of the stage.</summary>
    [FromScene(Optional = true)] private float _distance = 2.6f;
    [FromScene(Optional = true)] private float _height = 2.2f;

    /// <summary>How far ahead on the lane the middle of the picture lies, in seconds.</summary>
    [FromScene(Optional = true)] private float _lookAhead = 0.9f;

    /// <summary>The way over which the direction is taken: a longer one turns more gently.</summary>
    [FromScene(Optional = true)] private float _turnSeconds = 1.6f;
    private LaneGraph? _lane;

    public void Follow(LaneGraph lane)
    {
        _lane = lane;
        Place();
    }

    /// <summary>After the markers and notes of this frame.</summary>
    protected override void OnLateUpdate() => Place();

    private void Place()
    {
        if (_lane == null || BeatSyncManager.Instance is not { } clock)
        {
            return;
        }

        var second = Math.Max(clock.CurrentMusicTime.Second, 0);
        var here = _lane.GetWorldPosition(second);
        var way = _lane.GetWorldPosition(second + _turnSeconds) - here;
        way.Y = 0;
        if (way.LengthSquared() < 1e-6f)
        {
            return;
        }

        Transform.Position = here - Vector3.Normalize(way) * _distance + Vector3.UnitY * _height;
        Transform.LookAt(Vector3.Lerp(here, _lane.GetWorldPosition(second + _turnSeconds), _lookAhead / _turnSeconds));
    }
}
