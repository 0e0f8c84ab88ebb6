using System.Numerics;
using System.Runtime.InteropServices;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Turns the lanes of a chart into one path in the world: where on the lane a music second lies.</summary>
public partial class LaneGraph
{
    /// <summary>How far notes and markers stand above the rail when the player asks for it, in the flat mode.</summary>
    private const float RailOffset = 0.39f;

    private readonly List<LineVertex> _lineVertexes = [];
    private IReadOnlyList<LaneData> _lanes = [];
    private LaneRootObject? _rootObject;
    private float _offset;

    public LaneSetting? LaneSetting { get; private set; }

    /// <summary>The path as a line, each point with its music second.</summary>
    public IReadOnlyList<LineVertex> LineVertexes => _lineVertexes;

    /// <summary>Music seconds between which there is a lane; both 0 when there is none.</summary>
    public (float Start, float End) Span => _lanes.Count < 2 ? default : (_lanes[0].second, _lanes[^1].second);

    /// <param name="isFlat">The flat mode.</param>
    public void Init(LaneSetting laneSetting, IReadOnlyList<LaneData> lanes, LineRenderer? lineRenderer, float lineWidth, bool isFlat = false)
    {
        LaneSetting = laneSetting;
        _lanes = lanes;
        _rootObject = new LaneRootObject(lanes, laneSetting.StartPosition);
        _lineVertexes.Clear();
        _rootObject.AddLineVertexes(_lineVertexes);
        DrawRail(lineRenderer, lineWidth);
        _offset = isFlat && PlayerController.Player?.ConfigDataUseCase.Model is { RailPosition: true } ? RailOffset : 0;
    }

    public Vector3 GetWorldPosition(float second) => (_rootObject?.GetWorldPosition(second) ?? default) + RailToNotes;

    /// <summary>Which way the lane leads at a second; zero when it leads nowhere. At its end there is nothing ahead, so what lies behind counts.</summary>
    public Vector3 GetDirection(float second)
    {
        const float step = 0.01f;
        const float tooShort = 0.00001f;
        var way = second + step <= Span.End
            ? GetWorldPosition(second + step) - GetWorldPosition(second)
            : GetWorldPosition(second) - GetWorldPosition(second - step);
        return way.Length() <= tooShort ? Vector3.Zero : Vector3.Normalize(way);
    }

    /// <summary>Index of the first point of the line whose second is later.</summary>
    public int FindVertexAfter(float second)
    {
        var (low, high) = (0, _lineVertexes.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            (low, high) = _lineVertexes[middle].second > second ? (low, middle) : (middle + 1, high);
        }

        return low;
    }

    /// <summary>From a point of the line to where notes stand on it.</summary>
    internal Vector3 RailToNotes => new(0, _offset, 0);

    internal ReadOnlySpan<LineVertex> Vertexes => CollectionsMarshal.AsSpan(_lineVertexes);

    private void DrawRail(LineRenderer? rail, float width)
    {
        if (rail == null)
        {
            return;
        }

        rail.StartWidth = rail.EndWidth = width;
        rail.InWorld = true;
        rail.PointCount = _lineVertexes.Count;
        for (var i = 0; i < _lineVertexes.Count; i++)
        {
            rail.SetPoint(i, _lineVertexes[i].position);
        }
    }

    public readonly record struct LineVertex(Vector3 position, float second);
}
