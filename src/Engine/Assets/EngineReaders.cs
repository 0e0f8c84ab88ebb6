namespace Tempolane.Engine;

/// <summary>The kinds of files that the engine reads by itself. The game adds its own with <see cref="Assets.Register"/>.</summary>
internal static class EngineReaders
{
    public static IEnumerable<IAssetReader> All =>
    [
        new TextureReader(),
        new SpriteReader(),
        new ShaderReader(),
        new MaterialReader(),
        new ModelReader(),
        new MeshReader(),
        new SceneFile.Reader(),
        new SceneTemplate.Reader(),
        new VideoClip.Reader(),
        new DataFile(),
    ];
}
