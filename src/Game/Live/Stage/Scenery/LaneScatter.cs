using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Sets many flat things along the lane, once it is known: houses, lamps, rain. Only those around the marker are drawn, all in
/// one go. The same lane always gets the same ones.
/// </summary>
public sealed class LaneScatter : Renderer
{
    private static readonly Material Default = new("Glow");

    /// <summary>Units of the lane between one set and the next, and how many there are in a set.</summary>
    [FromScene(Optional = true)] private float _every = 0.8f;
    [FromScene(Optional = true)] private int _count = 2;

    /// <summary>Each of these is picked between its two numbers. Sides take turns.</summary>
    [FromScene(Optional = true)] private Vector2 _side = new(1, 1.4f);
    [FromScene(Optional = true)] private Vector2 _height;
    [FromScene(Optional = true)] private Vector2 _size = Vector2.One;
    [FromScene(Optional = true)] private List<Color> _colors = [];

    /// <summary>Nothing stands nearer than this to another bend of the lane.</summary>
    [FromScene(Optional = true)] private float _clearance;

    /// <summary>How far behind the marker and ahead of it they are drawn, in units of the lane.</summary>
    [FromScene(Optional = true)] private float _behind = 2;
    [FromScene(Optional = true)] private float _ahead = 20;
    [FromScene(Optional = true)] private int _seed = 1;

    private readonly List<float> _places = [];

    // Written out corner by corner: where the processor draws, each copy of a mesh costs as much as a call of its own.
    private readonly List<MeshVertex> _corners = [];
    private LaneGraph? _lane;
    private int _from, _to;
    private float[] _lengths = [];

    protected override Material DefaultMaterial => Default;

    protected override void OnLateUpdate()
    {
        if (NoteMarker.Current.Alive() is not { Lane: { } lane } marker)
        {
            return;
        }

        if (lane != _lane && lane.LineVertexes.Count > 1)
        {
            _lane = lane;
            Scatter(lane);
        }

        Window(lane, marker.Second);
    }

    protected override void Collect(DrawList list)
    {
        var count = _to - _from;
        if (count <= 0)
        {
            return;
        }

        var corners = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_corners).Slice(_from * 4, count * 4);
        list.AddTriangles(SharedMaterial ?? Default, count * 4, count * 6, corners[^1].Position, out var vertices, out var indices, order: SortingOrder, place: Transform);
        corners.CopyTo(vertices);
        for (var i = 0; i < count; i++)
        {
            // The far ones first, so that near ones lie over them.
            var (corner, at) = ((count - 1 - i) * 4, i * 6);
            (indices[at], indices[at + 1], indices[at + 2]) = (corner, corner + 1, corner + 2);
            (indices[at + 3], indices[at + 4], indices[at + 5]) = (corner, corner + 2, corner + 3);
        }
    }

    private void Window(LaneGraph lane, float second)
    {
        if (_lengths.Length == 0)
        {
            return;
        }

        var next = Math.Clamp(lane.FindVertexAfter(second), 1, _lengths.Length - 1);
        var (from, to) = (lane.LineVertexes[next - 1].second, lane.LineVertexes[next].second);
        var here = float.Lerp(_lengths[next - 1], _lengths[next], to > from ? Math.Clamp((second - from) / (to - from), 0, 1) : 1);
        while (_from < _places.Count && _places[_from] < here - _behind)
        {
            _from++;
        }

        while (_from > 0 && _places[_from - 1] >= here - _behind)
        {
            _from--;
        }

        _to = Math.Max(_to, _from);
        while (_to < _places.Count && _places[_to] <= here + _ahead)
        {
            _to++;
        }

        while (_to > _from && _places[_to - 1] > here + _ahead)
        {
            _to--;
        }
    }

    private void Scatter(LaneGraph lane)
    {
        _places.Clear();
        _corners.Clear();
        (_from, _to) = (0, 0);
        var points = lane.LineVertexes;
        _lengths = new float[points.Count];
        var random = new Random(_seed);
        var taken = _clearance > 0 ? new GroundGrid(Walk(points, _clearance / 2), _clearance) : null;
        var next = 0f;
        for (var i = 1; i < points.Count; i++)
        {
            var (from, to) = (points[i - 1].position, points[i].position);
            var length = Vector3.Distance(from, to);
            _lengths[i] = _lengths[i - 1] + length;
            for (; next <= _lengths[i] && length > 0; next += Math.Max(_every, 0.01f))
            {
                var middle = Vector3.Lerp(from, to, (next - _lengths[i - 1]) / length);
                var forward = (to - from) with { Y = 0 };
                AddSet(taken, middle, forward.LengthSquared() > 0 ? Vector3.Normalize(forward) : Vector3.UnitZ, next, random);
            }
        }
    }

    /// <summary>Places along the lane, close enough that straight lanes have no gaps.</summary>
    private static IEnumerable<Vector3> Walk(IReadOnlyList<LaneGraph.LineVertex> points, float step)
    {
        for (var i = 1; i < points.Count; i++)
        {
            var (from, to) = (points[i - 1].position, points[i].position);
            var steps = 1 + (int)(Vector3.Distance(from, to) / step);
            for (var at = 0; at < steps; at++)
            {
                yield return Vector3.Lerp(from, to, (float)at / steps);
            }
        }
    }

    private void AddSet(GroundGrid? taken, Vector3 middle, Vector3 forward, float along, Random random)
    {
        var right = Vector3.Cross(Vector3.UnitY, forward);
        for (var i = 0; i < _count; i++)
        {
            var way = (i & 1) == 0 ? 1 : -1;
            var place = middle + right * (Pick(_side) * way) + Vector3.UnitY * Pick(_height);
            place += forward * (_count > 2 ? (random.NextSingle() - 0.5f) * _every : 0);
            var size = Pick(_size);
            var color = _colors.Count == 0 ? Color.White : _colors[random.Next(_colors.Count)];
            var pick = random.NextSingle();
            if (taken?.IsAnyNear(place) != true)
            {
                _places.Add(along);
                AddCorners(place, new Vector3(size, pick, way), MeshVertex.Pack(color));
            }
        }

        float Pick(Vector2 range) => float.Lerp(range.X, range.Y, random.NextSingle());
    }

    /// <summary>All four stand at the place itself; the shader spreads them by their size and their part of the picture.</summary>
    private void AddCorners(Vector3 place, Vector3 sizePickSide, uint color)
    {
        _corners.Add(new MeshVertex(place, sizePickSide, new Vector2(0, 0), color));
        _corners.Add(new MeshVertex(place, sizePickSide, new Vector2(0, 1), color));
        _corners.Add(new MeshVertex(place, sizePickSide, new Vector2(1, 1), color));
        _corners.Add(new MeshVertex(place, sizePickSide, new Vector2(1, 0), color));
    }
}
