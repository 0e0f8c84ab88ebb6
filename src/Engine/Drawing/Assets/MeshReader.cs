namespace Tempolane.Engine;

/// <summary>Meshes by name: a model file's first mesh, or one of the simple shapes, one unit large.</summary>
internal sealed class MeshReader : IAssetReader
{
    private readonly ModelReader _models = new();

    public Type Kind => typeof(Mesh);

    public IReadOnlyList<string> Endings => _models.Endings;

    public object Read(string path) => _models.Read(path);

    public object Finish(string key, object read) =>
        ((Model)_models.Finish(key, read)).Nodes.Select(node => node.Mesh).FirstOrDefault(mesh => mesh != null) ?? throw new InvalidDataException("the model has no mesh");

    public object? BuiltIn(string key) => EnumText.TryParse<ShapeKind>(key, out var shape) ? new ShapeRenderer { Shape = shape }.Mesh : null;
}
