using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Rows of spectators around the front of the stage, in one mesh. Their material draws and moves them.</summary>
public sealed class AudienceRows : Renderer
{
    private static readonly Material Default = new("Unlit");
    private static readonly Vector2[] Corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];

    [FromScene(Optional = true)] private int _rows = 8;
    [FromScene(Optional = true)] private float _radius = 8;

    /// <summary>How much farther out and higher up each row stands.</summary>
    [FromScene(Optional = true)] private Vector2 _step = new(1, 0);
    [FromScene(Optional = true)] private float _spacing = 0.7f;

    /// <summary>From and to, in degrees from the front (-Z).</summary>
    [FromScene(Optional = true)] private Vector2 _arc = new(-90, 90);

    /// <summary>Off for far rows, of which only the lights are seen.</summary>
    [FromScene(Optional = true)] private bool _hasBodies = true;
    private Mesh? _mesh;

    protected override Material DefaultMaterial => Default;

    protected override void OnWake()
    {
        var random = new Random(_rows);
        var (vertices, indices) = (new List<MeshVertex>(), new List<int>());
        for (var row = 0; row < _rows; row++)
        {
            var radius = _radius + row * _step.X;
            for (var angle = _arc.X; angle < _arc.Y; angle += float.RadiansToDegrees(_spacing / radius) * (0.7f + 0.6f * random.NextSingle()))
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
                var feet = new Vector3(sin, 0, -cos) * (radius + _step.X * 0.6f * random.NextSingle()) + Vector3.UnitY * (row * _step.Y + 0.2f * random.NextSingle());
                var (colorPick, movePick) = (random.NextSingle(), random.NextSingle());
                for (var part = _hasBodies ? 0 : 1; part < 2; part++)
                {
                    // All corners stand at the feet; the normal tells body (0) from light (1) and carries two random numbers.
                    indices.AddRange(((int[])[0, 1, 2, 0, 2, 3]).Select(corner => vertices.Count + corner));
                    vertices.AddRange(Corners.Select(corner => new MeshVertex(feet, new Vector3(part, colorPick, movePick), corner)));
                }
            }
        }

        _mesh = new Mesh("Audience", [.. vertices], [.. indices]);
        _mesh.SetBounds(Vector3.Zero, _radius + _rows * (_step.X + _step.Y) + 3);
        Own(_mesh);
    }

    protected override void Collect(DrawList list)
    {
        if (_mesh != null)
        {
            list.Add(_mesh, 0, SharedMaterial ?? Default, Transform, Color, new Vector4(0, 0, 1, 1), order: SortingOrder);
        }
    }
}
