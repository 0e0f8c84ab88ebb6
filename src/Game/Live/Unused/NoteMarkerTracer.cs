/*
 * Looks for a living marker from the first frame on, trying again after each failure, then becomes
 * its child and moves with it.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Rides on the lane's marker once there is one.</summary>
public sealed class NoteMarkerTracer : Component
{
    private const float RetrySeconds = 1;

    private Transform? _noteMarker;

    protected override void OnFirstFrame() => GetMarker();

    private void GetMarker()
    {
        if (_noteMarker != null)
        {
            return;
        }

        if (NoteMarker.Current.Alive() is not { } marker)
        {
            After(RetrySeconds, GetMarker);
            return;
        }

        _noteMarker = marker.Transform;
        Transform.SetParent(_noteMarker);
        // Set after the change of parent, since a local position counts from the new one.
        Transform.LocalPosition = Vector3.Zero;
    }
}
