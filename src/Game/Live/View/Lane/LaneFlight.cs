using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Flies over the lane behind the marker. The marker keeps its place in the picture, the view turns with the lane and leans
/// into its bends. All of it follows from the music second.
/// </summary>
public sealed class LaneFlight : Component
{
    private const int Samples = 6;

    [FromScene(Optional = true)] private float _distance = 1.5f;
    [FromScene(Optional = true)] private float _height = 0.9f;

    /// <summary>Degrees that the view looks down.</summary>
    [FromScene(Optional = true)] private float _pitch = 17;

    /// <summary>The stretch of the lane, in seconds around the marker, whose direction counts: a longer one turns more gently.</summary>
    [FromScene(Optional = true)] private float _turnsBehind = 0.6f;
    [FromScene(Optional = true)] private float _turnsAhead = 1.8f;

    /// <summary>Degrees of lean for each degree that the lane bends within that stretch.</summary>
    [FromScene(Optional = true)] private float _lean = 0.09f;

    /// <summary>How much higher it flies for each unit that the lane climbs within the next second, so that far notes do not leave the picture.</summary>
    [FromScene(Optional = true)] private float _climb;

    /// <summary>After the marker of this frame.</summary>
    protected override void OnLateUpdate()
    {
        if (NoteMarker.Current.Alive() is { Lane: { } lane } marker)
        {
            Place(lane, marker.Second);
        }
    }

    /// <summary>Goes where it stands at a music second.</summary>
    public void Place(LaneGraph lane, float second)
    {
        var (start, end) = lane.Span;
        if (end <= start)
        {
            return;
        }

        second = Math.Clamp(second, start, end);
        var way = Vector3.Zero;
        for (var i = 0; i < Samples; i++)
        {
            way += Flat(lane.GetDirection(Math.Clamp(second + float.Lerp(-_turnsBehind, _turnsAhead, i / (Samples - 1f)), start, end)));
        }

        if (way.LengthSquared() < 1e-6f)
        {
            return;
        }

        way = Vector3.Normalize(way);
        var here = Flat(lane.GetDirection(Math.Max(start, second - _turnsBehind)));
        var ahead = Flat(lane.GetDirection(Math.Min(end, second + _turnsAhead)));
        var bend = float.RadiansToDegrees(MathF.Atan2(here.Z * ahead.X - here.X * ahead.Z, Vector3.Dot(here, ahead)));
        var height = 0f;
        for (var i = 0; i < Samples; i++)
        {
            height += lane.GetWorldPosition(Math.Clamp(second + float.Lerp(-_turnsBehind, _turnsBehind, i / (Samples - 1f)), start, end)).Y / Samples;
        }

        height += Math.Max(0, lane.GetWorldPosition(Math.Min(end, second + 1)).Y - lane.GetWorldPosition(second).Y) * _climb;

        // It flies over the line, not over the notes: where the player has the lane shifted, they stand elsewhere in the picture.
        var at = lane.GetWorldPosition(second) with { Y = height - lane.RailToNotes.Y };
        Transform.Position = at - way * _distance + Vector3.UnitY * _height;
        Transform.Rotation = Angles.ToRotation(new Vector3(_pitch, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), -bend * _lean));
    }

    private static Vector3 Flat(Vector3 direction)
    {
        direction.Y = 0;
        return direction.LengthSquared() < 1e-8f ? Vector3.Zero : Vector3.Normalize(direction);
    }
}
