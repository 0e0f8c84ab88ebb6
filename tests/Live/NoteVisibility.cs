using System.Globalization;
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>
/// Checks that a player can count the notes of the next second: each is on the screen, large enough, and its centre is not
/// under another note. It needs only a chart, its lane and a camera, so it serves any stage.
/// </summary>
internal sealed class NoteVisibility(ChartDataAsset chart, LaneGraph lane)
{
    public const float SecondsAhead = 1;

    /// <summary>Height over distance at which a note has come out from under the song's title.</summary>
    public const float Highest = 0.35f;

    private static readonly Vector2 Screen = new(1280, 720);

    private readonly (float Second, float Radius)[] _notes = [.. chart.tracks.SelectMany(track => track.notes).SelectMany(PointsOf).OrderBy(point => point.Second)];
    private readonly List<(float Second, Vector2 Centre, Vector2 Radii)> _seen = [];

    /// <summary>Height of a note as a share of its width, as in the templates of the notes.</summary>
    public float Flatness { get; init; } = 0.62f;

    /// <summary>In pixels at 1280 x 720.</summary>
    public float SmallestWidth { get; init; } = 30;

    /// <summary>What is wrong at a music second, with the camera where it stands then; none when all is well.</summary>
    public string? FaultAt(float second, Camera camera)
    {
        var pixelsPerUnit = Screen.Y / 2 / MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        var view = camera.View;
        _seen.Clear();
        foreach (var note in _notes)
        {
            if (note.Second < second || note.Second > second + SecondsAhead)
            {
                continue;
            }

            var place = Vector3.Transform(lane.GetWorldPosition(note.Second), view);
            var zoom = pixelsPerUnit / -place.Z;
            var (centre, radius) = (new Vector2(place.X, place.Y) * zoom, note.Radius * lane.LaneSetting!.NoteScale * zoom);
            var fault = place.Y > Highest * -place.Z ? "is under the song's title"
                : zoom <= 0 || Math.Abs(centre.X) > Screen.X / 2 || Math.Abs(centre.Y) > Screen.Y / 2 ? "is off the screen"
                : radius * 2 < SmallestWidth ? "is too small"
                : FindCover(centre, radius);
            if (fault != null)
            {
                return string.Create(CultureInfo.InvariantCulture, $"at {second:0.00} s the note of {note.Second:0.00} s {fault}");
            }

            _seen.Add((note.Second, centre, new Vector2(radius, radius * Flatness)));
        }

        return null;
    }

    /// <summary>Heads and ends, with half the width of their pictures before they are scaled.</summary>
    private static IEnumerable<(float Second, float Radius)> PointsOf(NoteData note)
    {
        const float plain = 0.6f;
        const float star = 0.75f;
        yield return (note.second, note.isSkillJudgement ? star : plain);
        if (note.IsRangeNote)
        {
            yield return (note.EndSecond, plain);
        }
    }

    /// <summary>A lane may turn towards the camera, so either of two notes can be the one in front: the larger one is.</summary>
    private string? FindCover(Vector2 centre, float radius)
    {
        foreach (var other in _seen)
        {
            if (((centre - other.Centre) / Vector2.Max(other.Radii, new Vector2(radius, radius * Flatness))).Length() < 1)
            {
                return string.Create(CultureInfo.InvariantCulture, $"overlaps the centre of the note of {other.Second:0.00} s");
            }
        }

        return null;
    }
}
