using Tempolane.Engine;

namespace Vay;

/// <summary>Keeps a marker at the point of the room that the centre of the view looks at.</summary>
public sealed class ViewPointTracer : Component
{
    private const float rayDistance = 100;
    private const int RoomLayerMask = 0x4000;

    [FromScene(Optional = true)] private SceneObject? _traceObj;

    public SceneObject? TraceObj => _traceObj;

    protected override void OnUpdate()
    {
        if (_traceObj != null && Camera.Main?.Transform is { } eye && ViewBox.Raycast(eye.Position, eye.Forward, rayDistance, RoomLayerMask) is { } point)
        {
            _traceObj.Transform.Position = point;
        }
    }
}
