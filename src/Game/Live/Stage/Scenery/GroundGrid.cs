using System.Numerics;

namespace Vay.Ingame;

/// <summary>Points on the ground, sorted into squares, so that a look around a place needs no walk through all of them.</summary>
internal sealed class GroundGrid
{
    private readonly float _reach;
    private readonly Dictionary<(int, int), List<Vector2>> _squares = [];

    /// <param name="points">The height does not count.</param>
    /// <param name="reach">How far around a place it will be asked.</param>
    public GroundGrid(IEnumerable<Vector3> points, float reach)
    {
        _reach = reach;
        foreach (var point in points)
        {
            var square = SquareOf(point.X, point.Z);
            if (!_squares.TryGetValue(square, out var list))
            {
                _squares.Add(square, list = []);
            }

            list.Add(new Vector2(point.X, point.Z));
        }
    }

    public bool IsAnyNear(Vector3 place)
    {
        var (x, z) = SquareOf(place.X, place.Z);
        for (var i = 0; i < 9; i++)
        {
            if (!_squares.TryGetValue((x + i % 3 - 1, z + i / 3 - 1), out var list))
            {
                continue;
            }

            foreach (var point in list)
            {
                if (Vector2.DistanceSquared(point, new Vector2(place.X, place.Z)) < _reach * _reach)
                {
                    return true;
                }
            }
        }

        return false;
    }

    private (int, int) SquareOf(float x, float z) => ((int)MathF.Floor(x / _reach), (int)MathF.Floor(z / _reach));
}
