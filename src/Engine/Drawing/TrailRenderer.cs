/*
 * Records where its object has been and draws that path as a band whose width and colour change
 * with age. OnLateUpdate drops points older than Time and adds one when the object has moved by
 * Step; Collect turns the rest into strip points through Add and passes them to StripWriter. The
 * points stay in order from oldest to newest, on which both expiry and drawing rely.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>Leaves a fading band behind a moving object.</summary>
public sealed class TrailRenderer : Renderer
{
    private static readonly Material Default = new("Glow");
    private readonly List<(Vector3 Position, double Time)> _points = [];
    /// <summary>
    /// Refilled by each Collect, which passes on a span over the list's own storage: nothing may be
    /// added until Write returns.
    /// </summary>
    private readonly List<StripWriter.Point> _strip = [];

    /// <summary>Seconds until the trail has faded.</summary>
    [FromScene(Optional = true)] public float Time { get; set; } = 0.5f;

    [FromScene(Optional = true)] public float StartWidth { get; set; } = 0.3f;

    [FromScene(Optional = true)] public float EndWidth { get; set; }

    [FromScene(Optional = true)] public Color StartColor { get; set; } = Color.White;

    [FromScene(Optional = true)] public Color EndColor { get; set; } = Color.Clear;

    /// <summary>A new point follows after this way.</summary>
    [FromScene(Optional = true)] public float Step { get; set; } = 0.05f;

    /// <summary>Whether the trail grows; what is there fades on.</summary>
    [FromScene(Optional = true)] public bool Emitting { get; set; } = true;

    protected override Material DefaultMaterial => Default;

    public void Clear() => _points.Clear();

    protected internal override void OnLateUpdate()
    {
        var now = GameTime.Now;
        var old = 0;
        // Times only ascend, so the search can stop at the first point that is young enough.
        while (old < _points.Count && now - _points[old].Time > Time)
        {
            old++;
        }

        _points.RemoveRange(0, old);
        if (Emitting && (_points.Count == 0 || Vector3.DistanceSquared(_points[^1].Position, Transform.Position) >= Step * Step))
        {
            _points.Add((Transform.Position, now));
        }
    }

    protected override void OnDisable()
    {
        // Otherwise a trail enabled again within Time would stretch a band from the old place to
        // the new one.
        base.OnDisable();
        Clear();
    }

    protected internal override void Collect(DrawList list)
    {
        _strip.Clear();
        var now = GameTime.Now;
        for (var i = 0; i < _points.Count; i++)
        {
            // Age as a share of the lifetime: with a Time of 0.5, a point from 0.25 seconds ago
            // gets 0.5.
            Add(_points[i].Position, (float)((now - _points[i].Time) / Time));
        }

        // Ties the band to the object, which may have moved by almost Step since the last recorded
        // point.
        if (Emitting)
        {
            Add(Transform.Position, 0);
        }

        StripWriter.Write(list, CollectionsMarshal.AsSpan(_strip), Used, SortingOrder, Transform);
    }

    private void Add(Vector3 position, float age)
    {
        age = Math.Clamp(age, 0, 1);
        _strip.Add(new StripWriter.Point(position, float.Lerp(StartWidth, EndWidth, age), MeshVertex.Pack(Color.Lerp(StartColor, EndColor, age) * Color), age));
    }
}
