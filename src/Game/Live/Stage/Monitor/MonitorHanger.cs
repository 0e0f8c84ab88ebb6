using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Holds the monitor up close until the song begins, then hangs it where it leaves the view to the notes.</summary>
public sealed class MonitorHanger : Component
{
    private static readonly int BeforeTheLane = Layers.Number("Notes");
    private static readonly int BehindTheLane = Layers.Number("Monitor");

    [FromScene] private BackgroundPlayer _stage = null!;
    [FromScene] private SceneObject _screen = null!;
    [FromScene] private Vector3 _near;
    [FromScene] private Vector3 _far;
    [FromScene(Optional = true)] private float _farScale = 0.5f;
    [FromScene(Optional = true)] private float _seconds = 0.6f;
    private float _way;

    protected override void OnWake() => Place();

    protected override void OnUpdate()
    {
        var target = _stage.IsCountDownEnded ? 1 : 0;
        if (_way != target)
        {
            var step = GameTime.Delta / _seconds;
            _way = _way < target ? Math.Min(_way + step, target) : Math.Max(_way - step, target);
            Place();
        }
    }

    private void Place()
    {
        var eased = _way * _way * (3 - 2 * _way);
        Transform.LocalPosition = Vector3.Lerp(_near, _far, eased);
        _screen.Layer = _way < 0.3f ? BeforeTheLane : BehindTheLane;
        Transform.LocalScale = new Vector3(float.Lerp(1, _farScale, eased));
    }
}
