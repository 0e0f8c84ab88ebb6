using Tempolane.Engine;

namespace Vay;

/// <summary>The shapes of a face that form its mouth.</summary>
public sealed class MeshMorph(SkinnedMesh mesh, IEnumerable<string> vowelShapes, IEnumerable<string> mouthShapes)
{
    private const float FullWeight = 100;
    private const string MouthMark = "_Mouth";
    private readonly int[] _vowels = [.. vowelShapes.Select(mesh.FindShape)];
    private readonly int[] _mouth = [.. mouthShapes.Select(mesh.FindShape)];

    /// <summary>Every shape that has to do with the mouth, also those of expressions.</summary>
    public List<int> MouthShapes { get; } =
        [.. Enumerable.Range(0, mesh.ShapeCount).Where(shape => mesh.ShapeName(shape).Contains(MouthMark, StringComparison.Ordinal))];

    public void Reset(List<int> shapes)
    {
        foreach (var shape in shapes)
        {
            mesh.SetWeight(shape, 0);
        }
    }

    /// <param name="vowels">Weights from 0 to 1 for a, i, u, e and o.</param>
    public void Apply(ReadOnlySpan<float> vowels) => Apply(vowels, _vowels);

    public void Apply(MouthShape mouth) => Apply([mouth.Width, mouth.Height, mouth.Tongue], _mouth);

    private void Apply(ReadOnlySpan<float> weights, int[] shapes)
    {
        for (var i = 0; i < Math.Min(weights.Length, shapes.Length); i++)
        {
            mesh.SetWeight(shapes[i], weights[i] * FullWeight);
        }
    }
}
