/*
 * Tells whether solid stage geometry lies on the straight line between two points. The constructor
 * gathers the visible, opaque shapes of the stage and of the song's set once and turns them into
 * triangles in world space, sorted by their least Z. Part walks through that sorted array and asks
 * each piece, which tries its bounding box first and its triangles only if the boxes overlap.
 * Shapes that move after construction are not followed.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Tempolane.Songs.Shows;

/// <summary>The solid pieces of the stage with a song's set on it: a camera that runs into one, or behind it, sees nothing else.</summary>
internal sealed class StagePieces
{
    /// <summary>What lies no higher than this above the floor hides nobody.</summary>
    private const float Floor = 0.05f;

    /// <summary>From the audience's side on: most cameras have all of them behind the heroes.</summary>
    private readonly Piece[] _pieces;

    public StagePieces(int song)
    {
        var (stage, set) = (Root("LiveShowStage"), Root(SongSet.KeyOf(song)));
        // Hides is matched against the names of the groups' children, so a hidden child also drops
        // the shapes beneath it.
        var plain = new[] { "Set", "Monitor" }.SelectMany(name => stage.Transform.Find(name)!.Children).Where(piece => !set.Get<SongSet>()!.Hides.Contains(piece.Name));
        // A shape without a material counts as solid, because the pattern rejects only a material
        // that is transparent. The order by Front is what lets Part stop early.
        _pieces = [.. plain.Append(set.Transform).SelectMany(piece => piece.Object.GetAllInChildren<ShapeRenderer>())
            .Where(shape => shape is { Enabled: true, SharedMaterial: not { IsTransparent: true } }).Select(shape => new Piece(shape)).Where(piece => piece.Top > Floor).OrderBy(piece => piece.Front)];

        static SceneObject Root(string key) => Assets.Get<SceneTemplate>(key)?.Root ?? throw new FormatException($"there is no template {key}");
    }

    /// <summary>Whether something stands on the straight way between two points.</summary>
    public bool Part(Vector3 one, Vector3 other)
    {
        var farther = Math.Max(one.Z, other.Z);
        foreach (var piece in _pieces)
        {
            // The pieces are sorted by Front, so once one begins beyond the farther point, the
            // rest do too. For a line from Z -3 to 2, a piece that begins at 2.5 ends the search.
            if (piece.Front > farther)
            {
                return false;
            }

            if (piece.Meets(one, other - one))
            {
                return true;
            }
        }

        return false;
    }

    private sealed class Piece
    {
        private readonly Vector3[] _corners;
        private readonly Vector3 _least, _most;

        public Piece(ShapeRenderer shape)
        {
            // Corners are written out in index order, so three in a row form one triangle; Meets
            // steps through them by three.
            _corners = [.. shape.Mesh.Indices.Select(index => Vector3.Transform(shape.Mesh.Vertices[index].Position, shape.Transform.ToWorld))];
            (_least, _most) = (_corners.Aggregate(Vector3.Min), _corners.Aggregate(Vector3.Max));
        }

        public float Top => _most.Y;

        public float Front => _least.Z;

        public bool Meets(Vector3 from, Vector3 way)
        {
            var to = from + way;
            // Two boxes overlap if on each axis the larger minimum is no greater than the smaller
            // maximum: 1 to 3 and 2 to 5 share 2 to 3. Min and Max of both ends make the direction
            // of the line irrelevant.
            if (!Vector3.LessThanOrEqualAll(Vector3.Max(_least, Vector3.Min(from, to)), Vector3.Min(_most, Vector3.Max(from, to))))
            {
                return false;
            }

            for (var i = 0; i < _corners.Length; i += 3)
            {
                if (MeetsTriangle(from, way, _corners[i], _corners[i + 1] - _corners[i], _corners[i + 2] - _corners[i]))
                {
                    return true;
                }
            }

            return false;
        }

        /// <summary>
        /// The Möller–Trumbore test: u and v place the hit within the triangle, share places it
        /// along the way. From (0.2, 0.2, -1) along (0, 0, 2), with the corner at the origin and
        /// sides along X and Y, u and v are 0.2 and share is 0.5. Triangles are hit from either
        /// face, and touching one with an end point does not count. If the way is parallel to the
        /// triangle, scale is infinite and the comparisons fail.
        /// </summary>
        private static bool MeetsTriangle(Vector3 from, Vector3 way, Vector3 corner, Vector3 side, Vector3 otherSide)
        {
            var normal = Vector3.Cross(way, otherSide);
            var scale = 1 / Vector3.Dot(side, normal);
            var fromCorner = from - corner;
            var across = Vector3.Cross(fromCorner, side);
            var (u, v, share) = (Vector3.Dot(fromCorner, normal) * scale, Vector3.Dot(way, across) * scale, Vector3.Dot(otherSide, across) * scale);
            return u >= 0 && v >= 0 && u + v <= 1 && share is > 0 and < 1;
        }
    }
}
