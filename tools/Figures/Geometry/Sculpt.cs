namespace Tempolane.Figures;

internal readonly record struct Vertex(Vector3 Position, Vector3 Normal, Vector2 Uv, Vector4 Color, Pull Pull);

/// <summary>A colour, multiplied with the texture at a point.</summary>
internal readonly record struct Paint(Vector4 Color, Vector2 Uv)
{
    public static implicit operator Paint(Tone tone) => new(tone.Rgba(), Atlas.Plain);
}

/// <summary>A ring of a turned shape: its radius, its height and its colour. The same ring twice makes a sharp change of colour.</summary>
internal readonly record struct Ring(float Radius, float Height, Tone Tone);

/// <summary>A mesh under construction, and the solids that are added to it.</summary>
internal sealed class Sculpt
{
    public List<Vertex> Vertices { get; } = [];

    public List<int> Indices { get; } = [];

    /// <summary>Which bones move what is added next.</summary>
    public Func<Vector3, Pull> Bones { get; set; } = _ => "Head";

    /// <summary>Changes the normals of what is added next, from the point and its true normal.</summary>
    public Func<Vector3, Vector3, Vector3>? Shading { get; set; }

    public void Follow(string bone) => Bones = _ => bone;

    /// <summary>Spans a smooth skin over rows of points. It finds its outside by itself.</summary>
    /// <param name="paint">By point, row and column.</param>
    /// <param name="isClosed">The last point of a row joins the first.</param>
    public void Loft(IEnumerable<IEnumerable<Vector3>> rows, Func<Vector3, int, int, Paint> paint, bool isClosed = true)
    {
        var grid = rows.Select(row => row.ToArray()).ToArray();
        var (width, points) = (grid[0].Length, grid.SelectMany(row => row).ToArray());
        var faces = new List<(int A, int B, int C)>();
        for (var row = 0; row + 1 < grid.Length; row++)
        {
            for (var column = 0; column < (isClosed ? width : width - 1); column++)
            {
                var (a, b) = (row * width + column, row * width + (column + 1) % width);
                faces.AddRange([(a, b, b + width), (a, b + width, a + width)]);
            }
        }

        faces.RemoveAll(face => Area(face).Length() < 0.05f);
        var centre = points.Aggregate(Vector3.Add) / points.Length;
        if (faces.Sum(face => Vector3.Dot(Area(face), points[face.A] - centre)) < 0)
        {
            faces = faces.ConvertAll(face => (face.A, face.C, face.B));
        }

        // Points in one place share a normal: poles, seams and changes of colour stay smooth.
        var normals = new Dictionary<Vector3, Vector3>();
        foreach (var face in faces)
        {
            foreach (var corner in (int[])[face.A, face.B, face.C])
            {
                normals[Place(corner)] = normals.GetValueOrDefault(Place(corner)) + Vector3.Normalize(Area(face));
                Indices.Add(Vertices.Count + corner);
            }
        }

        foreach (var (i, point) in points.Index())
        {
            var normal = Vector3.Normalize(normals.GetValueOrDefault(Place(i)) + new Vector3(0, 1e-4f, 0));
            var (color, uv) = paint(point, i / width, i % width);
            Vertices.Add(new Vertex(point, Vector3.Normalize(Shading?.Invoke(point, normal) ?? normal), uv, color, Bones(point)));
        }

        Vector3 Area((int A, int B, int C) face) => Vector3.Cross(points[face.B] - points[face.A], points[face.C] - points[face.A]);

        Vector3 Place(int point) => Vector3.Round(points[point] * 7.3f) + Vector3.Zero;
    }

    /// <summary>Turns a profile about the Y axis of a place.</summary>
    public void Lathe(Matrix4x4 place, int sides, params Ring[] profile) => Loft(
        profile.Select(ring => Around(sides).Select(angle => Vector3.Transform(new Vector3(Sin(angle) * ring.Radius, ring.Height, Cos(angle) * ring.Radius), place))),
        (_, row, _) => profile[row].Tone);

    /// <summary>A ball of radius 1 in its place.</summary>
    public void Ball(Matrix4x4 place, Tone tone, int sides = 8, int rows = 5) =>
        Lathe(place, sides, [.. Steps(0, 180, rows + 1).Select(angle => new Ring(Sin(angle), Cos(angle), tone))]);

    /// <summary>A tube along a smooth curve, with one ring for each radius.</summary>
    /// <param name="flatness">Its depth along Z, as a share of its width.</param>
    public void Tube(Vector3[] path, float[] radii, int sides, Func<Vector3, int, int, Paint> paint, float flatness = 1) => Loft(
        Steps(0, 1, radii.Length).Select((t, row) =>
        {
            var along = Vector3.Normalize(Spline(path, Math.Min(t + 0.01f, 1)) - Spline(path, Math.Max(t - 0.01f, 0)));
            var across = Vector3.Normalize(Vector3.Cross(along, new Vector3(0.001f, 0.002f, 1)));
            var deep = Vector3.Cross(across, along) * flatness;
            return Around(sides).Select(angle => Spline(path, t) + (across * Sin(angle) + deep * Cos(angle)) * radii[row]);
        }),
        paint);

    /// <summary>A flat outline in the XY plane of a place, puffed up towards the origin on both sides.</summary>
    public void Cushion(Matrix4x4 place, IEnumerable<Vector2> outline, float thickness, Tone tone) => Loft(
        ((float[])[-1, 0, 1]).Select(z => outline.Select(point => Vector3.Transform(new Vector3(z == 0 ? point : default, z * thickness), place))),
        (_, row, _) => row == 2 ? tone.Mix(Tone.White, 0.25) : tone);

    /// <summary>Angles around a circle, the first to the front.</summary>
    public static IEnumerable<float> Around(int sides) => Enumerable.Range(0, sides).Select(i => 360f * i / sides);
}
