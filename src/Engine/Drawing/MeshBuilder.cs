using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Builds a mesh from parametric grids.</summary>
public sealed class MeshBuilder
{
    private readonly List<MeshVertex> _vertices = [];
    private readonly List<int> _indices = [];

    /// <summary>Adds a grid whose corners are placed by a function of x and y from 0 to 1. Its front is where x runs right and y runs up.</summary>
    public MeshBuilder Grid(int columns, int rows, Func<float, float, MeshVertex> corner)
    {
        var first = _vertices.Count;
        for (var y = 0; y <= rows; y++)
        {
            for (var x = 0; x <= columns; x++)
            {
                _vertices.Add(corner((float)x / columns, (float)y / rows));
            }
        }

        for (var y = 0; y < rows; y++)
        {
            for (var x = 0; x < columns; x++)
            {
                var at = first + y * (columns + 1) + x;
                _indices.AddRange([at, at + columns + 1, at + columns + 2, at, at + columns + 2, at + 1]);
            }
        }

        return this;
    }

    public Mesh Build(string name) => new(name, [.. _vertices], [.. _indices]);
}
