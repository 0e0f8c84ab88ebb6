using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Travels beside a lane that leads along +Z, so that it crosses the picture from left to right below the heroes. It never
/// turns: the marker keeps its place whatever the stage's camera does.
/// </summary>
public sealed class LaneSideView : Component
{
    private const int Samples = 9;

    /// <summary>Seconds of lane ahead of the marker whose middle is kept at one height of the picture.</summary>
    [FromScene(Optional = true)] private float _ahead = 1.2f;

    /// <summary>Goes where it stands at a music second.</summary>
    public void Place(LaneGraph lane, float second)
    {
        var (start, end) = lane.Span;
        var middle = Vector3.Zero;
        for (var i = 0; i < Samples; i++)
        {
            middle += lane.GetWorldPosition(Math.Clamp(second + _ahead * (1.5f * i / (Samples - 1) - 0.5f), start, end)) / Samples;
        }

        Transform.Position = middle with { Z = lane.GetWorldPosition(Math.Clamp(second, start, end)).Z };
    }

    protected override void OnLateUpdate()
    {
        if (NoteMarker.Current.Alive() is { Lane: { } lane } marker)
        {
            Place(lane, marker.Second);
        }
    }
}
